/*
 * Maps an ease and a time to progress. Each family supplies only its "in" shape, from which
 * Evaluate() derives the other two by mirroring.
 */
#include "engine/tweens/Ease.h"

#include <cmath>
#include <iterator>
#include <numbers>

namespace engine {

namespace {

constexpr float pi = std::numbers::pi_v<float>;

template <int Power>
float In(float t) {
    float result = t;
    for (int i = 1; i < Power; ++i) result *= t;
    return result;
}
float InSine(float t) { return 1 - std::cos(t * pi / 2); }
// Gives about 0.001 at 0, so Evaluate() has to handle the start itself.
float InExpo(float t) { return std::exp2(10 * (t - 1)); }
float InCirc(float t) { return 1 - std::sqrt(1 - t * t); }

// Stays below 0 until t reaches overshoot / (overshoot + 1), about 0.63 for InBack, and ends at 1.
float Back(float t, float overshoot) { return t * t * ((overshoot + 1) * t - overshoot); }
float InBack(float t) { return Back(t, 1.70158f); }
float InBackOfTwo(float t) { return Back(t, 1.70158f * 1.525f); }

float Elastic(float t, float period) {
    return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * pi / period);
}
float InElastic(float t) { return Elastic(t, 0.3f); }
float InElasticOfTwo(float t) { return Elastic(t, 0.45f); }

float OutBounce(float t) {
    struct Hop {
        float end, middle, height;
    };
    // Ends and middles are in units of 1/2.75. As 7.5625 is 2.75 squared, each parabola meets its
    // neighbour at 1. For t = 0.5 the second hop applies and gives about 0.766.
    constexpr Hop hops[] = {{1, 0, 0}, {2, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}, {2.75f, 2.625f, 0.984375f}};
    const Hop* hop = hops;
    while (hop != std::end(hops) - 1 && t >= hop->end / 2.75f) ++hop;
    const float away = t - hop->middle / 2.75f;
    return 7.5625f * away * away + hop->height;
}
float InBounce(float t) { return 1 - OutBounce(1 - t); }

// The functions of a family of eases: "in" for In and Out, "half" for each half of InOut.
struct Family {
    float (*in)(float);
    float (*half)(float);
};
// Must keep the order of the enum, where each family takes three values in a row after Linear.
constexpr Family families[] = {
    {In<2>, In<2>},       {In<3>, In<3>},        {In<4>, In<4>},
    {In<5>, In<5>},       {InSine, InSine},      {InExpo, InExpo},
    {InCirc, InCirc},     {InBack, InBackOfTwo}, {InElastic, InElasticOfTwo},
    {InBounce, InBounce},
};

}  // namespace

float Evaluate(Ease ease, float time) {
    // Written this way so that NaN gives 0 as well.
    if (!(time > 0)) return 0;
    if (time >= 1) return 1;
    const int index = static_cast<int>(ease) - 1;
    // Linear and Custom fall outside the table and return the time unchanged. InOutCubic has index
    // 5, hence family 1 and the last case.
    if (index < 0 || index >= 3 * static_cast<int>(std::size(families))) return time;
    const auto [in, half] = families[index / 3];
    switch (index % 3) {
        case 0:
            return in(time);
        case 1:
            return 1 - in(1 - time);
        default:
            return time < 0.5f ? half(2 * time) / 2 : 1 - half(2 - 2 * time) / 2;
    }
}

}  // namespace engine
