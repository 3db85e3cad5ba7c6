#pragma once

#include <boost/describe/enum.hpp>

namespace engine {

// How a tween's progress runs from 0 to 1.
// clang-format off
enum class Ease {
    Linear,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InSine, OutSine, InOutSine,
    InExpo, OutExpo, InOutExpo,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
    // In data, selects a curve that is stored in another field.
    Custom = 37,
};
// clang-format on
BOOST_DESCRIBE_ENUM(Ease, Linear, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart,
                    OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InSine, OutSine, InOutSine, InExpo,
                    OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack, InElastic,
                    OutElastic, InOutElastic, InBounce, OutBounce, InOutBounce, Custom)

constexpr Ease defaultEase = Ease::OutQuad;

// Returns the progress at a time from 0 to 1. Exactly 0 and 1 at the ends; some eases overshoot between.
float Evaluate(Ease ease, float time);

}  // namespace engine
