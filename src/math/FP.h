/*
 * Stores a number as an integer scaled by 65536 and calculates with integers only, so equal inputs
 * give equal bits on all machines. Sums, differences and products go through Bits into unsigned
 * arithmetic and come back through Wrap, while quotients go through Divide. Floating-point values
 * enter through FromDouble_UNSAFE alone. The constants are declared in the struct and defined
 * below it, in an order where each uses only earlier ones.
 */
#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <string>

namespace base {
class IReader;
class IWriter;
}  // namespace base

namespace math {

// A fixed-point number of 64 bits, 16 of them fraction. Overflow wraps, and a division by zero gives 0.
struct FP {
    static constexpr int64_t RAW_ONE = 65536;
    static constexpr int64_t RAW_ZERO = 0;
    static constexpr int FRACTIONS_COUNT = 5;

    int64_t RawValue = 0;

    constexpr FP() = default;
    // Takes a raw value: FP(int64_t{1}) is 1/65536, whereas FP(1) with an int is 1.0.
    constexpr explicit FP(int64_t raw) : RawValue(raw) {}
    // A template, because with a plain int parameter a double would be converted, too, and lose its fraction.
    constexpr FP(std::same_as<int> auto n) : RawValue(static_cast<int64_t>(n) * RAW_ONE) {}
    constexpr explicit FP(float value) : FP(FromFloat_UNSAFE(value)) {}
    constexpr explicit FP(double value) : FP(FromDouble_UNSAFE(value)) {}

    static constexpr FP FromRaw(int64_t raw) { return FP(raw); }
    static constexpr FP FromFloat_UNSAFE(float value) { return FromDouble_UNSAFE(value); }
    // Truncates toward zero. Throws std::overflow_error from 2^47 on.
    static constexpr FP FromDouble_UNSAFE(double value);

    // The shift rounds down, so -1.5 gives -2. The cast keeps only the low 32 bits of a larger
    // whole part.
    constexpr int AsInt() const { return static_cast<int>(RawValue >> 16); }
    constexpr explicit operator int() const { return AsInt(); }
    // A float has 24 significant bits, so numbers beyond 256 can lose the last bits of their
    // fraction.
    constexpr float AsFloat() const { return static_cast<float>(RawValue) * (1.0f / 65536.0f); }

    static constexpr int64_t RawMultiply(FP x, FP y) { return (x * y).RawValue; }
    static constexpr bool MoreThanEpsilon(FP f1);
    // Despite its name, returns the sine of 90 degrees.
    static FP GetDegree90();

    constexpr int CompareTo(FP other) const { return (*this > other) - (*this < other); }
    constexpr bool Equals(FP other) const { return *this == other; }
    constexpr int32_t GetHashCode() const { return static_cast<int32_t>(RawValue ^ (RawValue >> 32)); }

    std::string ToString() const;
    // The exact value, with the fraction in units of 1/65536.
    std::string ToStringInternal() const;

    void Write(base::IWriter& writer) const;
    void Read(base::IReader& reader);

    friend constexpr bool operator==(FP, FP) = default;
    friend constexpr std::strong_ordering operator<=>(FP, FP) = default;

    // MinValue has no positive counterpart, so its negation wraps to MinValue again.
    friend constexpr FP operator-(FP a) { return Wrap(0 - Bits(a)); }
    friend constexpr FP operator+(FP a, FP b) { return Wrap(Bits(a) + Bits(b)); }
    friend constexpr FP operator-(FP a, FP b) { return Wrap(Bits(a) - Bits(b)); }
    // The product has 32 fraction bits until the shift, so it wraps as soon as the true result
    // reaches 2^31: 65536 * 32768 gives -2147483648. The shift rounds down, also for negative
    // results.
    friend constexpr FP operator*(FP a, FP b) { return FP(Wrap(Bits(a) * Bits(b)).RawValue >> 16); }
    // Shifting the dividend first keeps 16 fraction bits: 1 / 3 is (65536 << 16) / 196608 = 21845
    // raw. Dividends from 2^31 on lose their top bits in that shift.
    friend constexpr FP operator/(FP a, FP b) { return FP(Divide(Wrap(Bits(a) << 16).RawValue, b.RawValue)); }
    friend constexpr FP operator%(FP a, FP b) {
        // Returns the dividend here, unlike a division by zero, which gives 0.
        if (b.RawValue == 0) return a;
        // The result takes the sign of the dividend: -5 % 3 is -2.
        return FP(b.RawValue == -1 ? 0 : a.RawValue % b.RawValue);
    }

    // Multiplying by an int needs no shift, so the result is exact.
    friend constexpr FP operator*(FP a, std::same_as<int> auto n) {
        return Wrap(Bits(a) * static_cast<uint64_t>(static_cast<int64_t>(n)));
    }
    friend constexpr FP operator*(std::same_as<int> auto n, FP a) { return a * n; }
    // Needs no shift either, so a large dividend doesn't wrap as it would with an FP divisor.
    friend constexpr FP operator/(FP a, std::same_as<int> auto n) { return FP(Divide(a.RawValue, n)); }

    constexpr FP& operator+=(FP b) { return *this = *this + b; }
    constexpr FP& operator-=(FP b) { return *this = *this - b; }

    // A struct can't define constexpr members of its own type before it is complete, so these are
    // only declared.
    static const FP Epsilon, EN1, EN2, EN3, EN4, EN5, MinValue, MaxValue;
    static const FP HalfCircle, Pi, PiInv, PiTimes2, PiOver2, PiOver2Inv, PiOver4, Pi3Over4, Deg2Rad, Rad2Deg;
    static const FP _0, _1, _2, _3, _4, _5, _6, _7, _8, _9, _10, _90, _99, _100, _200, _1000, _10000;
    static const FP _ExpValue, _0_01, _0_02, _0_03, _0_04, _0_05, _0_10, _0_20, _0_25, _0_33, _0_50, _0_75;
    static const FP _0_99, _1_10, Minus_1, Rad_180, Rad_90, Rad_45, Rad_22_50;

private:
    // Signed overflow is undefined in C++, but unsigned arithmetic wraps.
    static constexpr uint64_t Bits(FP a) { return static_cast<uint64_t>(a.RawValue); }
    static constexpr FP Wrap(uint64_t bits) { return FP(static_cast<int64_t>(bits)); }
    // A divisor of -1 is handled separately, because dividing the smallest value by it would end the process.
    static constexpr int64_t Divide(int64_t dividend, int64_t divisor) {
        if (divisor == 0) return 0;
        if (divisor == -1) return Wrap(0 - static_cast<uint64_t>(dividend)).RawValue;
        return dividend / divisor;
    }
    // It isn't constexpr, so a constant that is too large fails to compile.
    [[noreturn]] static void Overflow();
};

constexpr FP FP::FromDouble_UNSAFE(double value) {
    constexpr double limit = 9223372036854775808.0;
    const double scaled = value * 65536.0;
    // Only NaN differs from itself. It becomes 0, because casting it to an integer would be
    // undefined.
    if (scaled != scaled) return FP();
    if (scaled >= limit) Overflow();
    // The two ends differ: too large a value throws, but one that is too small becomes MinValue.
    if (scaled <= -limit) return MinValue;
    return FP(static_cast<int64_t>(scaled));
}

inline constexpr FP FP::MinValue = FromRaw(INT64_MIN);
inline constexpr FP FP::MaxValue = FromRaw(INT64_MAX);

// These are 0, despite their names. Other values would change all battles and need a new client version.
inline constexpr FP FP::Epsilon, FP::EN1, FP::EN2, FP::EN3, FP::EN4, FP::EN5, FP::PiInv, FP::PiOver2Inv;

// With Epsilon at 0, this is true for every value except 0.
constexpr bool FP::MoreThanEpsilon(FP f1) { return f1 > Epsilon || f1 < Epsilon; }

inline constexpr FP FP::HalfCircle = 180;
inline constexpr FP FP::Pi = FromRaw(205887);
// Exactly twice the raw Pi. Sin and Cos reduce angles by this value and index tables that span -Pi
// to Pi, so the two must stay in step.
inline constexpr FP FP::PiTimes2 = FromRaw(411774);
inline constexpr FP FP::PiOver2 = FromRaw(102943);
inline constexpr FP FP::PiOver4 = FromRaw(51471);
inline constexpr FP FP::Pi3Over4 = FromRaw(154415);
// Cut down from about 1143.8, so 180 degrees times this gives 205740 raw, not the 205887 of Pi.
inline constexpr FP FP::Deg2Rad = FromRaw(1143);
inline constexpr FP FP::Rad2Deg = FromRaw(3754936);

inline constexpr FP FP::_0 = 0, FP::_1 = 1, FP::_2 = 2, FP::_3 = 3, FP::_4 = 4, FP::_5 = 5;
inline constexpr FP FP::_6 = 6, FP::_7 = 7, FP::_8 = 8, FP::_9 = 9, FP::_10 = 10;
inline constexpr FP FP::_90 = 90, FP::_99 = 99, FP::_100 = 100;
inline constexpr FP FP::_200 = 200, FP::_1000 = 1000, FP::_10000 = 10000;

inline constexpr FP FP::_ExpValue = FromFloat_UNSAFE(2.7182817f);
// 65536 / 100 is cut to 655, and the multiples carry that error on: _0_05 is 3275 raw, while _5 /
// _100 would give 3276. Rewriting such a formula changes the bits.
inline constexpr FP FP::_0_01 = _1 / _100;
inline constexpr FP FP::_0_02 = _2 * _0_01, FP::_0_03 = _3 * _0_01;
inline constexpr FP FP::_0_04 = _4 * _0_01, FP::_0_05 = _5 * _0_01;
inline constexpr FP FP::_0_10 = _1 / _10;
inline constexpr FP FP::_0_20 = _1 / _5;
inline constexpr FP FP::_0_25 = _1 / _4;
inline constexpr FP FP::_0_33 = _1 / _3;
inline constexpr FP FP::_0_50 = _1 / _2;
inline constexpr FP FP::_0_75 = _0_25 * _3;
inline constexpr FP FP::_0_99 = _1 - _0_01;
inline constexpr FP FP::_1_10 = _0_10 + _1;
inline constexpr FP FP::Minus_1 = -_1;

inline constexpr FP FP::Rad_180 = Pi;
// Each half rounds down, which gives 102943, 51471 and 25735 raw for the three.
inline constexpr FP FP::Rad_90 = Rad_180 * _0_50;
inline constexpr FP FP::Rad_45 = Rad_90 * _0_50;
inline constexpr FP FP::Rad_22_50 = Rad_45 * _0_50;

}  // namespace math
