#pragma once

#include <span>

namespace meta {

// A step of a pass: what it needs, and how high its middle lies above the foot of the track.
struct PassMark {
    int value = 0;
    float center = 0;
};

// How high the bar beside the track stands for a value: it goes straight from step to step, and never quite
// to an end of the track.
float FindPassFill(std::span<const PassMark> marks, float height, int value);

// Where a track has to be scrolled to, from 0 at its foot to 1, so that a height is in the middle of the
// view.
float FindPassScroll(float height, float track, float view);

}  // namespace meta
