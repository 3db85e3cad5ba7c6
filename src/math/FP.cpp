/*
 * Holds the parts of FP that need formatting, serialization or exceptions.
 */
#include "math/FP.h"

#include <fmt/format.h>

#include <stdexcept>

#include "base/serialization/IReader.h"
#include "base/serialization/IWriter.h"

namespace math {

std::string FP::ToString() const { return fmt::format("{}", AsFloat()); }

std::string FP::ToStringInternal() const {
    // Negating as unsigned also works for MinValue, whose magnitude of 2^63 doesn't fit in
    // int64_t.
    const uint64_t magnitude =
        RawValue < 0 ? 0 - static_cast<uint64_t>(RawValue) : static_cast<uint64_t>(RawValue);
    // 1.5 has the raw value 98304 and gives "1.32768".
    return fmt::format("{}{}.{:0{}}", RawValue < 0 ? "-" : "", magnitude >> 16, magnitude & 0xFFFF,
                       FRACTIONS_COUNT);
}

void FP::Write(base::IWriter& writer) const { writer.Write(RawValue); }

void FP::Read(base::IReader& reader) { RawValue = reader.ReadLong(); }

void FP::Overflow() { throw std::overflow_error("The number is too large for a fixed-point value"); }

}  // namespace math
