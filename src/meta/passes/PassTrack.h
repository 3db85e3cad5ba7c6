#pragma once

#include <span>

namespace meta {

// The value that a step requires, and the height of its center above the lower end of the track.
struct PassMark {
    int value = 0;
    float center = 0;
};

// Returns the height of the bar for a value. Heights between the steps are interpolated, and the bar never
// quite reaches either end of the track.
float FindPassFill(std::span<const PassMark> marks, float height, int value);

// Returns the scroll position (0 is the bottom, 1 the top) at which "height" is in the center of the view.
float FindPassScroll(float height, float track, float view);

}  // namespace meta
