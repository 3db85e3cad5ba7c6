#pragma once

#include <span>

// The loudness of a recording, in dB relative to the loudest possible sound.
struct Loudness {
    double usual = 0;       // the median of all seconds that aren't silent
    double loudest = 0;     // of the loudest second
    int cutOffSeconds = 0;  // in which more than a few samples are clipped

    void Print() const;
};

// Expects interleaved stereo samples.
Loudness MeasureLoudness(std::span<const float> heard);
