#pragma once

#include <span>

// How a recording sounds, in dB below the loudest that a loudspeaker gives.
struct Loudness {
    double usual = 0;       // that of half the seconds in which anything is heard
    double loudest = 0;     // of the loudest second
    int cutOffSeconds = 0;  // those in which more than a few samples are too loud

    void Print() const;
};

// Of two channels that take turns.
Loudness MeasureLoudness(std::span<const float> heard);
