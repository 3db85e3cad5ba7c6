/*
 * Builds rotation matrices from directions, and derives hashes and debug text from the nine
 * entries.
 */
#include "math/FPMatrix.h"

#include <fmt/format.h>

namespace math {

FPMatrix FPMatrix::LookAt(const FPVector3& forward, const FPVector3& upwards) {
    const FPVector3 z = forward.Normalized();
    // The directions mustn't be parallel: their cross product would be zero, and so would the
    // first two rows.
    const FPVector3 x = FPVector3::Cross(upwards, z).Normalized();
    // Already of unit length, because z and x are perpendicular unit vectors.
    const FPVector3 y = FPVector3::Cross(z, x);
    return {x.X, x.Y, x.Z, y.X, y.Y, y.Z, z.X, z.Y, z.Z};
}

int32_t FPMatrix::GetHashCode() const {
    int32_t hash = 0;
    for (FP m : {M11, M12, M13, M21, M22, M23, M31, M32, M33}) hash ^= m.GetHashCode();
    return hash;
}

std::string FPMatrix::ToString() const {
    return fmt::format("{}|{}|{}|{}|{}|{}|{}|{}|{}", M11.RawValue, M12.RawValue, M13.RawValue, M21.RawValue,
                       M22.RawValue, M23.RawValue, M31.RawValue, M32.RawValue, M33.RawValue);
}

}  // namespace math
