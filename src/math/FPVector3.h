/*
 * Provides fixed-point arithmetic for vectors in space, with lengths, unit vectors, angles and
 * conversion to and from ground vectors. Lengths, unit vectors and angles all build on
 * SqrMagnitude, so they share its limit: a square too large for FP wraps. Angles are taken between
 * normalized copies, so the lengths of the inputs needn't match.
 */
#pragma once

#include <cstdint>
#include <string>

#include "math/FP.h"
#include "math/FPMath.h"
#include "math/FPVector2.h"

namespace math {

// A position or direction in space. Y is the height: the ground's Y is Z here.
struct FPVector3 {
    FP X, Y, Z;

    static const FPVector3 Zero, One, Left, Right, Up, Down, Back, Forward, MinValue, MaxValue;

    constexpr FPVector3() = default;
    constexpr FPVector3(FP x, FP y, FP z) : X(x), Y(y), Z(z) {}

    friend constexpr bool operator==(const FPVector3&, const FPVector3&) = default;
    friend constexpr FPVector3 operator+(const FPVector3& a, const FPVector3& b) {
        return {a.X + b.X, a.Y + b.Y, a.Z + b.Z};
    }
    friend constexpr FPVector3 operator-(const FPVector3& a, const FPVector3& b) {
        return {a.X - b.X, a.Y - b.Y, a.Z - b.Z};
    }
    friend constexpr FPVector3 operator*(const FPVector3& v, FP s) { return {v.X * s, v.Y * s, v.Z * s}; }
    friend constexpr FPVector3 operator/(const FPVector3& v, FP s) { return {v.X / s, v.Y / s, v.Z / s}; }

    static constexpr FP Dot(const FPVector3& a, const FPVector3& b) {
        return a.X * b.X + a.Y * b.Y + a.Z * b.Z;
    }
    // The order of the operands sets the sign: Cross(Forward, Right) is Up, and Cross(Right,
    // Forward) is Down.
    static constexpr FPVector3 Cross(const FPVector3& a, const FPVector3& b) {
        return {a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X};
    }
    // Takes no root, so it suits comparisons, as long as the limit is squared too.
    static constexpr FP DistanceSquared(const FPVector3& a, const FPVector3& b) {
        return (a - b).SqrMagnitude();
    }
    static FP Distance(const FPVector3& a, const FPVector3& b) { return (a - b).Magnitude(); }

    constexpr FP SqrMagnitude() const { return Dot(*this, *this); }
    // Throws std::out_of_range when the square has wrapped below 0, as does Normalize.
    FP Magnitude() const { return FPMath::Sqrt(SqrMagnitude()); }

    // Multiplies by the reciprocal, so the low bits differ from those of FPVector2::Normalize().
    static FPVector3 Normalize(const FPVector3& value) {
        const FP square = value.SqrMagnitude();
        // A zero vector has no direction and stays zero, which also avoids dividing by 0.
        return square == 0 ? Zero : value * (FP::_1 / FPMath::Sqrt(square));
    }
    FPVector3 Normalized() const { return Normalize(*this); }

    // In degrees.
    static FP Angle(const FPVector3& a, const FPVector3& b) {
        // A zero vector normalizes to zero, so its dot product is 0 and the angle comes out as
        // about 90 degrees.
        return FP::Rad2Deg * FPMath::Acos(Dot(a.Normalized(), b.Normalized()));
    }
    // In degrees, negative when the turn goes against the axis.
    static FP SignedAngle(const FPVector3& from, const FPVector3& to, const FPVector3& axis) {
        // Only the side of the axis matters, not its length. About Up, the angle from Forward to
        // Right is 90, and from Forward to Left it is -90.
        return FPMath::Sign(Dot(axis, Cross(from, to))) * Angle(from, to);
    }

    static FPVector3 MoveTowards(const FPVector3& from, const FPVector3& to, FP maxDelta) {
        const FPVector3 way = to - from;
        const FP length = way.Magnitude();
        // Returns the target itself once it is within reach, so the movement neither overshoots
        // nor misses it by rounding. With a maxDelta of 3, going from X = 0 to X = 10 gives 3, and
        // going from 8 gives 10. The test for 0 protects the division when maxDelta is negative.
        return length <= maxDelta || length == 0 ? to : from + way / length * maxDelta;
    }

    // Reverses this vector.
    constexpr void Inverse() { *this = {-X, -Y, -Z}; }

    // The point on the ground below.
    constexpr FPVector2 AsFPVector2() const { return {X, Z}; }

    constexpr bool Equals(const FPVector3& other) const { return *this == other; }
    int32_t GetHashCode() const;
    std::string ToString() const;

    void Write(base::IWriter& writer) const;
    void Read(base::IReader& reader);
};

inline constexpr FPVector3 FPVector3::Zero{0, 0, 0}, FPVector3::One{1, 1, 1};
inline constexpr FPVector3 FPVector3::Left{-1, 0, 0}, FPVector3::Right{1, 0, 0};
inline constexpr FPVector3 FPVector3::Up{0, 1, 0}, FPVector3::Down{0, -1, 0};
inline constexpr FPVector3 FPVector3::Back{0, 0, -1}, FPVector3::Forward{0, 0, 1};
inline constexpr FPVector3 FPVector3::MinValue{FP::MinValue, FP::MinValue, FP::MinValue};
inline constexpr FPVector3 FPVector3::MaxValue{FP::MaxValue, FP::MaxValue, FP::MaxValue};

// Defined here because FPVector2.h only declares FPVector3. The ground point (3, 5) becomes (3, 0,
// 5), and AsFPVector2 turns it back.
constexpr FPVector3 FPVector2::AsFPVector3() const { return {X, FP::_0, Y}; }

}  // namespace math
