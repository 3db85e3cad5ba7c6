/*
 * Represents rotations as fixed-point quaternions, and combines, inverts and applies them.
 * Directions enter through LookRotation, which builds a matrix with FPMatrix::LookAt and converts
 * it in CreateFromMatrix. Turning a vector assumes unit length, and products aren't normalized
 * again, so callers must start from unit quaternions.
 */
#pragma once

#include <string>

#include "math/FPMatrix.h"
#include "math/FPVector3.h"

namespace math {

// A rotation. Keep the order of all operations: the low bits of the results depend on it.
struct FPQuaternion {
    FP X, Y, Z, W;

    static const FPQuaternion Identity;

    constexpr FPQuaternion() = default;
    constexpr FPQuaternion(FP x, FP y, FP z, FP w) : X(x), Y(y), Z(z), W(w) {}

    friend constexpr bool operator==(const FPQuaternion&, const FPQuaternion&) = default;

    // The product turns by l first and then by r, so (l * r) * v equals r * (l * v). With l as 90
    // degrees about X and r as 90 degrees about Y, Up goes to Forward and then to Right. Swapping
    // the operands changes the result.
    static constexpr FPQuaternion Multiply(const FPQuaternion& l, const FPQuaternion& r) {
        const FP x = l.X * r.W + l.W * r.X + l.Z * r.Y - l.Y * r.Z;
        const FP y = l.Y * r.W + l.W * r.Y + l.X * r.Z - l.Z * r.X;
        const FP z = l.Z * r.W + l.W * r.Z + l.Y * r.X - l.X * r.Y;
        const FP w = l.W * r.W - (l.X * r.X + l.Y * r.Y + l.Z * r.Z);
        return {x, y, z, w};
    }
    friend constexpr FPQuaternion operator*(const FPQuaternion& l, const FPQuaternion& r) {
        return Multiply(l, r);
    }
    // Scales all four components, so the result is generally not of unit length. RotateTowards
    // uses this and Add for its weighted sum.
    static constexpr FPQuaternion Multiply(const FPQuaternion& q, FP scale) {
        return {q.X * scale, q.Y * scale, q.Z * scale, q.W * scale};
    }
    static constexpr FPQuaternion Add(const FPQuaternion& a, const FPQuaternion& b) {
        return {a.X + b.X, a.Y + b.Y, a.Z + b.Z, a.W + b.W};
    }
    friend constexpr FPQuaternion operator+(const FPQuaternion& a, const FPQuaternion& b) {
        return Add(a, b);
    }

    static constexpr FPQuaternion Conjugate(const FPQuaternion& q) { return {-q.X, -q.Y, -q.Z, q.W}; }
    static constexpr FP Dot(const FPQuaternion& a, const FPQuaternion& b) {
        return a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;
    }
    // Dividing by the squared length makes this correct for other lengths too, where the conjugate
    // alone isn't. A zero quaternion has no inverse: the divisor would be 0.
    static constexpr FPQuaternion Inverse(const FPQuaternion& q) {
        return Multiply(Conjugate(q), FP::_1 / Dot(q, q));
    }

    // The vector turned by q.
    friend constexpr FPVector3 operator*(const FPQuaternion& q, const FPVector3& v) {
        // These are the terms of the rotation matrix, with the factor 2 already included. For a
        // half turn about Y, (0, 1, 0, 0), yy is 2, so Forward becomes (0, 0, -1).
        const FP a = q.X * 2, b = q.Y * 2, c = q.Z * 2;
        const FP xx = q.X * a, yy = q.Y * b, zz = q.Z * c;
        const FP xy = q.X * b, xz = q.X * c, yz = q.Y * c;
        const FP wx = q.W * a, wy = q.W * b, wz = q.W * c;
        return {(1 - (yy + zz)) * v.X + (xy - wz) * v.Y + (xz + wy) * v.Z,
                (xy + wz) * v.X + (1 - (xx + zz)) * v.Y + (yz - wx) * v.Z,
                (xz - wy) * v.X + (yz + wx) * v.Y + (1 - (xx + yy)) * v.Z};
    }

    // In degrees, at most 180.
    static FP Angle(const FPQuaternion& a, const FPQuaternion& b);

    // The rotation that turns FPVector3::Forward to this direction.
    static FPQuaternion LookRotation(const FPVector3& forward, const FPVector3& upwards = FPVector3::Up) {
        return CreateFromMatrix(FPMatrix::LookAt(forward, upwards));
    }
    static FPQuaternion CreateFromMatrix(const FPMatrix& m);
    static void CreateFromMatrix(const FPMatrix& m, FPQuaternion& result) { result = CreateFromMatrix(m); }

    // Goes from one rotation toward the other, the shorter way round, by at most maxDegreesDelta.
    static FPQuaternion RotateTowards(const FPQuaternion& from, FPQuaternion to, FP maxDegreesDelta);

    std::string ToString() const;

    void Write(base::IWriter& writer) const;
    void Read(base::IReader& reader);
};

inline constexpr FPQuaternion FPQuaternion::Identity{0, 0, 0, 1};

}  // namespace math
