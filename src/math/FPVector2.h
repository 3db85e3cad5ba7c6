#pragma once

#include <concepts>
#include <cstdint>
#include <string>

#include "math/FP.h"
#include "math/FPMath.h"

namespace math {

struct FPVector3;

// A position or direction on the ground. Lengths above 46341 wrap when they are squared.
struct FPVector2 {
    FP X, Y;

    static const FPVector2 Zero, One, Right, Left, Up, Down;

    constexpr FPVector2() = default;
    constexpr FPVector2(FP x, FP y) : X(x), Y(y) {}
    // Takes raw values.
    constexpr explicit FPVector2(std::same_as<int64_t> auto x, std::same_as<int64_t> auto y) : X(x), Y(y) {}

    friend constexpr bool operator==(FPVector2, FPVector2) = default;
    friend constexpr FPVector2 operator+(FPVector2 a, FPVector2 b) { return {a.X + b.X, a.Y + b.Y}; }
    friend constexpr FPVector2 operator-(FPVector2 a, FPVector2 b) { return {a.X - b.X, a.Y - b.Y}; }
    friend constexpr FPVector2 operator*(FPVector2 v, FP s) { return {v.X * s, v.Y * s}; }
    friend constexpr FPVector2 operator/(FPVector2 v, FP s) { return {v.X / s, v.Y / s}; }

    static constexpr FP Dot(FPVector2 a, FPVector2 b) { return a.X * b.X + a.Y * b.Y; }
    static constexpr FP Cross(FPVector2 a, FPVector2 b) { return a.X * b.Y - a.Y * b.X; }
    static constexpr FP DistanceSquared(FPVector2 a, FPVector2 b) { return (a - b).SqrMagnitude(); }
    static FP Distance(FPVector2 a, FPVector2 b) { return (a - b).Magnitude(); }

    constexpr FP SqrMagnitude() const { return Dot(*this, *this); }
    // Throws std::out_of_range when the square has wrapped below 0.
    FP Magnitude() const { return FPMath::Sqrt(SqrMagnitude()); }

    // Returns zero if the square is 0, or has wrapped below 0. The latter logs an error.
    static FPVector2 Normalize(FPVector2 v) { return v.Normalized(); }
    static FPVector2 Normalize(FPVector2 v, FP& magnitude) {
        magnitude = v.SqrMagnitude();
        if (magnitude <= 0) {
            if (magnitude < 0) v.ReportWrapped();
            return Zero;
        }
        magnitude = FPMath::Sqrt(magnitude);
        return v / magnitude;
    }
    FPVector2 Normalized() const {
        FP magnitude;
        return Normalize(*this, magnitude);
    }

    // The same point in space, at height 0. Needs FPVector3.h.
    constexpr FPVector3 AsFPVector3() const;

    // Turns this vector clockwise.
    constexpr void Rotate(FP cos, FP sin) { *this = {X * cos + Y * sin, -X * sin + Y * cos}; }
    static FPVector2 CreateRotation(FP angle) { return {FPMath::Cos(angle), FPMath::Sin(angle)}; }

    // These two swap X and Y: an angle of 0 is (1, 0) as a rotation, and Up, (0, 1), as a direction.
    constexpr FPVector2 ToDirection() const { return {Y, X}; }
    constexpr FPVector2 ToRotation() const { return {Y, X}; }

    constexpr bool Equals(FPVector2 other) const { return *this == other; }
    int32_t GetHashCode() const;
    std::string ToString() const;

    void Write(base::IWriter& writer) const;
    void Read(base::IReader& reader);

private:
    void ReportWrapped() const;
};

inline constexpr FPVector2 FPVector2::Zero{0, 0}, FPVector2::One{1, 1};
inline constexpr FPVector2 FPVector2::Right{1, 0}, FPVector2::Left{-1, 0};
inline constexpr FPVector2 FPVector2::Up{0, 1}, FPVector2::Down{0, -1};

}  // namespace math
