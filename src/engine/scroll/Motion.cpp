/*
 * Computes how scrolled content yields to a pull and how values glide to a target. The functions
 * keep no state of their own: the caller holds the velocity between steps.
 */
#include "engine/scroll/Motion.h"

#include <algorithm>
#include <cmath>

namespace engine {

float RubberDelta(float overStretching, float viewSize) {
    if (viewSize <= 0) return 0;
    // A pull of 100 in a view of 100 gives 0.55 and moves the content by about 35.5. However long
    // the pull, the result stays below viewSize.
    const float stretched = std::abs(overStretching) * 0.55f / viewSize;
    return std::copysign(viewSize * (1 - 1 / (stretched + 1)), overStretching);
}

float RubberPull(float delta, float viewSize) {
    const float left = viewSize - std::abs(delta);
    return left > 0 ? viewSize * delta / (0.55f * left) : delta;
}

float SmoothDamp(float current, float target, float& velocity, float smoothTime, float seconds,
                 float maxSpeed) {
    if (seconds <= 0) return current;
    smoothTime = std::max(smoothTime, 0.0001f);
    const float rate = 2 / smoothTime;
    const float x = rate * seconds;
    // Approximates exp(-x) and stays between 0 and 1, so that even a long frame can't make the
    // spring swing wildly.
    const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    const float most = maxSpeed * smoothTime;
    const float way = std::clamp(current - target, -most, most);
    const float pull = (velocity + rate * way) * seconds;
    velocity = (velocity - rate * pull) * decay;
    const float next = current - way + (way + pull) * decay;
    const bool isPast = current < target ? next > target : current > target && next < target;
    if (!isPast) return next;
    velocity = 0;
    return target;
}

float SmoothDampAngle(float current, float target, float& velocity, float smoothTime, float seconds,
                      float maxSpeed) {
    // From 350 to 10 degrees the way is 20, so the step aims at 370. The result may thus lie
    // outside 0 to 360.
    const float way = std::remainder(target - current, 360.0f);
    return SmoothDamp(current, current + way, velocity, smoothTime, seconds, maxSpeed);
}

}  // namespace engine
