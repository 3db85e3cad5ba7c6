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
    // Whoever stores it keeps a curve beside it.
    Custom = 37,
};
// clang-format on
BOOST_DESCRIBE_ENUM(Ease, Linear, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart,
                    OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InSine, OutSine, InOutSine, InExpo,
                    OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack, InElastic,
                    OutElastic, InOutElastic, InBounce, OutBounce, InOutBounce, Custom)

constexpr Ease defaultEase = Ease::OutQuad;

// Progress at a share of the time. Exactly 0 at the start and 1 at the end; some eases leave 0..1 between.
float Evaluate(Ease ease, float time);

}  // namespace engine
