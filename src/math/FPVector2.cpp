/*
 * Provides hashing, text and serialization for ground vectors, and the error report that Normalize
 * makes before it returns zero.
 */
#include "math/FPVector2.h"

#include <fmt/format.h>

#include "base/diagnostics/Log.h"

namespace math {

int32_t FPVector2::GetHashCode() const {
    // Unsigned arithmetic wraps on overflow, where signed overflow would be undefined. Component
    // hashes of 1 and 2 give 31 + 2 + 16337 = 16370.
    const auto x = static_cast<uint32_t>(X.GetHashCode()), y = static_cast<uint32_t>(Y.GetHashCode());
    return static_cast<int32_t>(31 * x + y + 16337);
}

std::string FPVector2::ToString() const { return fmt::format("({}, {})", X.ToString(), Y.ToString()); }

void FPVector2::Write(base::IWriter& writer) const {
    for (FP component : {X, Y}) component.Write(writer);
}

// Must keep the order of Write.
void FPVector2::Read(base::IReader& reader) {
    for (FP* component : {&X, &Y}) component->Read(reader);
}

void FPVector2::ReportWrapped() const {
    base::Log::Error("FPVector2.Normalize: Sqr Magnitude for ({0}, {1}) returned {2}.", X.ToStringInternal(),
                     Y.ToStringInternal(), SqrMagnitude().ToStringInternal());
}

}  // namespace math
