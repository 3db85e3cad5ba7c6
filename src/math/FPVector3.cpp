/*
 * Provides hashing, text and serialization for vectors in space, with components handled in the
 * order X, Y, Z.
 */
#include "math/FPVector3.h"

#include <fmt/format.h>

namespace math {

int32_t FPVector3::GetHashCode() const {
    const auto x = static_cast<uint32_t>(X.GetHashCode()), y = static_cast<uint32_t>(Y.GetHashCode()),
               z = static_cast<uint32_t>(Z.GetHashCode());
    // Different factors make the order of components count. The sum is unsigned, so that overflow
    // wraps instead of being undefined.
    return static_cast<int32_t>(961 * x + 31 * y + z + 506447);
}

std::string FPVector3::ToString() const {
    return fmt::format("({}, {}, {})", X.ToStringInternal(), Y.ToStringInternal(), Z.ToStringInternal());
}

void FPVector3::Write(base::IWriter& writer) const {
    for (FP component : {X, Y, Z}) component.Write(writer);
}

void FPVector3::Read(base::IReader& reader) {
    for (FP* component : {&X, &Y, &Z}) component->Read(reader);
}

}  // namespace math
