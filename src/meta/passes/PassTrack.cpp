#include "meta/passes/PassTrack.h"

#include <algorithm>

namespace meta {

float FindPassFill(std::span<const PassMark> marks, float height, int value) {
    constexpr float toEnd = 50;
    const auto keepInside = [&](float fill) {
        return std::clamp(fill, toEnd, std::max(height - toEnd, toEnd));
    };
    if (marks.size() < 2) return keepInside(marks.empty() ? 0 : marks.front().center);
    if (value >= marks.back().value) return keepInside(height);
    // Values below the first step are extrapolated from the first two steps.
    const auto next =
        std::max(std::ranges::upper_bound(marks, value, {}, &PassMark::value), marks.begin() + 1);
    const PassMark &from = *(next - 1), &to = *next;
    if (from.value == to.value) return keepInside(from.center);
    const float share = static_cast<float>(value - from.value) / static_cast<float>(to.value - from.value);
    return keepInside(from.center + (to.center - from.center) * share);
}

float FindPassScroll(float height, float track, float view) {
    const float way = track - view;
    return way <= 0 ? 0 : std::clamp(height - view / 2, 0.0f, way) / way;
}

}  // namespace meta
