/*
 * Implements the quaternion operations that need roots or trigonometry, along with text and
 * serialization. Angle and RotateTowards both rely on the scalar part, or dot product, of unit
 * quaternions being the cosine of half the angle between them.
 */
#include "math/FPQuaternion.h"

#include <fmt/format.h>

#include "math/FPMath.h"

namespace math {

FP FPQuaternion::Angle(const FPQuaternion& a, const FPQuaternion& b) {
    const FP angle = FP::Rad2Deg * FPMath::Acos((b * Inverse(a)).W) * 2;
    // A quaternion and its negation are the same rotation. If W is -0.5, the arc cosine is 120
    // degrees and the doubled angle 240, which is folded back to 120.
    return angle > 180 ? 360 - angle : angle;
}

FPQuaternion FPQuaternion::CreateFromMatrix(const FPMatrix& m) {
    const auto half = [](FP root) { return FP(root.RawValue >> 1); };
    const FP trace = m.M11 + m.M22 + m.M33;
    // Each case divides by another component, so that the divisor is never small.
    if (trace > 0) {
        // The root is twice W, so k is 1 / (4 * W). The identity has a trace of 3, which gives a
        // root of 2 and a W of 1.
        const FP root = FPMath::Sqrt(trace + FP::_1), k = FP::_0_50 / root;
        return {(m.M23 - m.M32) * k, (m.M31 - m.M13) * k, (m.M12 - m.M21) * k, half(root)};
    }
    if (m.M11 >= m.M22 && m.M11 >= m.M33) {
        const FP root = FPMath::Sqrt(FP::_1 + m.M11 - m.M22 - m.M33), k = FP::_0_50 / root;
        return {half(root), (m.M12 + m.M21) * k, (m.M13 + m.M31) * k, (m.M23 - m.M32) * k};
    }
    if (m.M22 > m.M33) {
        const FP root = FPMath::Sqrt(FP::_1 + m.M22 - m.M11 - m.M33), k = FP::_0_50 / root;
        return {(m.M21 + m.M12) * k, half(root), (m.M32 + m.M23) * k, (m.M31 - m.M13) * k};
    }
    const FP root = FPMath::Sqrt(FP::_1 + m.M33 - m.M11 - m.M22), k = FP::_0_50 / root;
    return {(m.M31 + m.M13) * k, (m.M32 + m.M23) * k, half(root), (m.M12 - m.M21) * k};
}

FPQuaternion FPQuaternion::RotateTowards(const FPQuaternion& from, FPQuaternion to, FP maxDegreesDelta) {
    FP cosine = Dot(from, to);
    if (cosine < 0) {
        // Negating keeps the rotation but selects the shorter way.
        to = Multiply(to, FP::Minus_1);
        cosine = -cosine;
    }
    const FP halfAngle = FPMath::Acos(cosine), angle = halfAngle * 2;
    const FP step = maxDegreesDelta * FP::Deg2Rad;
    // Ends exactly on the target, and keeps equal rotations from dividing by an angle of 0 below.
    if (angle <= step) return to;
    const FP share = step / angle;
    // For 90 degrees and a delta of 30, share is 1/3 and the weights are the sines of 30 and 15
    // degrees, divided by that of 45.
    const FPQuaternion sum =
        Multiply(from, FPMath::Sin((1 - share) * halfAngle)) + Multiply(to, FPMath::Sin(share * halfAngle));
    return Multiply(sum, 1 / FPMath::Sin(halfAngle));
}

std::string FPQuaternion::ToString() const {
    return fmt::format("({:.1f}, {:.1f}, {:.1f}, {:.1f})", X.AsFloat(), Y.AsFloat(), Z.AsFloat(),
                       W.AsFloat());
}

void FPQuaternion::Write(base::IWriter& writer) const {
    for (FP component : {X, Y, Z, W}) component.Write(writer);
}

void FPQuaternion::Read(base::IReader& reader) {
    for (FP* component : {&X, &Y, &Z, &W}) component->Read(reader);
}

}  // namespace math
