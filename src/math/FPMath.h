#pragma once

#include <algorithm>
#include <cstdint>
#include <span>
#include <vector>

#include "math/FP.h"
#include "math/FPLut.h"

// Mathematical functions for FP. Angles are in radians; a full turn has the raw value 411774.
namespace math::FPMath {

inline FP Sin(FP x) {
    constexpr int64_t halfTurn = FP::Pi.RawValue;
    int64_t angle = (x % FP::PiTimes2).RawValue;
    if (angle < -halfTurn) {
        angle = -halfTurn - angle;
    } else if (angle > halfTurn) {
        angle = halfTurn - angle;
    }
    return FPLut::sin_lut[angle + halfTurn];
}

inline FP Cos(FP x) {
    constexpr int64_t halfTurn = FP::Pi.RawValue;
    int64_t angle = (x % FP::PiTimes2).RawValue;
    if (angle < -halfTurn) {
        angle += 2 * halfTurn;
    } else if (angle > halfTurn) {
        angle = 2 * halfTurn - angle;
    }
    return FPLut::cos_lut[angle + halfTurn];
}

// Outside -1.0 to 1.0 returns FP::MinValue. Converted to degrees, that wraps to 0.
inline FP Acos(FP num) {
    if (num < FP::Minus_1 || num > FP::_1) return FP::MinValue;
    return FPLut::acos_lut[num.RawValue + FP::RAW_ONE];
}

[[noreturn]] void RootOfNegative();

// The square root of a raw value, as a raw value. Throws std::out_of_range for a negative one.
inline int64_t SqrtRaw(int64_t x) {
    if (x < 0) RootOfNegative();
    if (x == 0) return 0;
    const bool belowOne = x < FP::RAW_ONE;
    int64_t number = belowOne ? x << 16 : x;
    // Dividing a number by 4 halves its root. Repeat that until the number lies in the table.
    int halvings = 0;
    for (; number > 4 * FP::RAW_ONE; number >>= 2) halvings++;
    // 4.0 itself shares the last entry.
    const int64_t index = std::min<int64_t>((number - FP::RAW_ONE) / 3, 65535);
    const int64_t root = FPLut::sqrt_aprox_lut[index].RawValue << halvings;
    return belowOne ? root >> 8 : root;
}

inline FP Sqrt(FP x) { return FP(SqrtRaw(x.RawValue)); }

// Returns 1.0 for 0, too.
constexpr FP Sign(FP num) { return num >= 0 ? FP::_1 : FP::Minus_1; }
constexpr FP Abs(FP value) { return value < 0 ? -value : value; }

// Rounds halves up: -2.5 gives -2.
constexpr int RoundToInt(FP num) { return (num + FP::_0_50).AsInt(); }
constexpr int FloorToInt(FP num) { return num.AsInt(); }
constexpr int CeilToInt(FP num) { return (num + FP::FromRaw(FP::RAW_ONE - 1)).AsInt(); }
constexpr FP Ceiling(FP value) {
    return FP((value + FP::FromRaw(FP::RAW_ONE - 1)).RawValue & ~(FP::RAW_ONE - 1));
}

constexpr FP Max(FP val1, FP val2) { return val1 > val2 ? val1 : val2; }
constexpr FP Min(FP val1, FP val2) { return val1 < val2 ? val1 : val2; }
FP Max(std::span<const FP> numbers);

constexpr FP Clamp(FP value, FP min, FP max) { return value < min ? min : value > max ? max : value; }
constexpr int Clamp(int num, int min, int max) { return num < min ? min : num > max ? max : num; }
constexpr FP Clamp01(FP value) { return Clamp(value, FP::_0, FP::_1); }

constexpr FP Lerp(FP start, FP end, FP t) { return start + (end - start) * Clamp01(t); }

constexpr FP Deg2Rad(FP deg) { return FP::Pi / FP::HalfCircle * deg; }
// A little more exact than the constant FP::Rad2Deg: the two don't give the same bits.
constexpr FP Rad2Deg(FP rad) { return FP::HalfCircle / FP::Pi * rad; }

constexpr FP MoveTowards(FP from, FP to, FP maxAmount) {
    if (from < to) return Min(from + maxAmount, to);
    if (from > to) return Max(from - maxAmount, to);
    return from;
}

// Rounds the power up to a whole number. Returns 1.0 if it isn't positive.
constexpr FP Pow(FP value, FP power) {
    FP result = FP::_1;
    for (FP i = FP::_0; i < power; i += FP::_1) result = result * value;
    return result;
}

constexpr FP Exp(FP x) { return Pow(FP::_ExpValue, x); }

// Shares that add up to about 1.0, the greater the value the greater its share.
std::vector<FP> Softmax(std::span<const FP> values);

}  // namespace math::FPMath
