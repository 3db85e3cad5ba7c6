#include "Walking.h"

#include <algorithm>
#include <cmath>

namespace art {
namespace {

// Columns of a picture: the left foot begins at "left", and the right one ends before "right".
struct Feet {
    int left = 0, middle = 0, right = 0;
};

Feet FindFeet(const Picture& picture, const Rect& figure) {
    constexpr int depth = 5;
    const int reach = figure.height / 3, center = picture.width / 2, bottom = figure.y + figure.height;
    const auto soles = [&](int x) {
        int count = 0;
        for (int y = std::max(0, bottom - depth); y < bottom; ++y) count += picture.At(x, y).a > 127;
        return count;
    };

    int sum = 0, total = 0;
    for (int x = std::max(0, center - reach); x < std::min(picture.width, center + reach); ++x) {
        sum += x * soles(x);
        total += soles(x);
    }
    const int middle = total ? sum / total : center;
    // Crosses the gap between the feet and follows the foot to its end, ignoring gaps of one pixel.
    const auto findEnd = [&](int step) {
        const int last = std::clamp(middle + step * figure.height / 2, 0, picture.width - 1);
        int x = middle;
        while (x != last && !soles(x)) x += step;
        while (x != last && (soles(x) || soles(x + step))) x += step;
        return x;
    };
    return {findEnd(-1), middle, findEnd(1) + 1};
}

}  // namespace

Picture LiftFoot(const Picture& picture, int pixels) {
    const Rect figure = VisibleRect(picture);
    const Feet feet = FindFeet(picture, figure);
    const int leg = figure.height * 3 / 10, shin = leg * 2 / 3, lift = std::min(std::abs(pixels), shin / 2);
    const int knee = figure.y + figure.height - leg;
    Picture result = picture;
    for (int x = pixels > 0 ? feet.left : feet.middle; x < (pixels > 0 ? feet.middle : feet.right); ++x) {
        for (int y = 0; y < leg; ++y) {
            const int from = y < shin - lift ? y * shin / (shin - lift) : y + lift;
            result.At(x, knee + y) = from < leg ? picture.At(x, knee + from) : Pixel{};
        }
    }
    return result;
}

}  // namespace art
