/*
 * Holds a 3x3 fixed-point matrix, which FPQuaternion::LookRotation uses as the step between two
 * directions and a quaternion.
 */
#pragma once

#include <cstdint>
#include <string>

#include "math/FPVector3.h"

namespace math {

// A rotation whose rows are the right, up and forward directions.
struct FPMatrix {
    // The first digit is the row: M31, M32 and M33 are the X, Y and Z of forward.
    FP M11, M12, M13;
    FP M21, M22, M23;
    FP M31, M32, M33;

    // Defined below the struct, because a constexpr member needs its complete type.
    static const FPMatrix Zero, Identity;

    friend constexpr bool operator==(const FPMatrix&, const FPMatrix&) = default;

    static FPMatrix LookAt(const FPVector3& forward, const FPVector3& upwards);
    static void LookAt(const FPVector3& forward, const FPVector3& upwards, FPMatrix& result) {
        result = LookAt(forward, upwards);
    }

    constexpr bool Equals(const FPMatrix& other) const { return *this == other; }
    int32_t GetHashCode() const;
    std::string ToString() const;
};

inline constexpr FPMatrix FPMatrix::Zero{};
inline constexpr FPMatrix FPMatrix::Identity{1, 0, 0, 0, 1, 0, 0, 0, 1};

}  // namespace math
