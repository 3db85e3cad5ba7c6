/*
 * Reads counts and the arrays that follow them, and checks each count against the rest of the
 * stream before memory is taken for it.
 */
#include "base/serialization/IReader.h"

#include <fmt/format.h>

#include "base/serialization/StreamError.h"

namespace base {

int32_t IReader::ReadCount(int64_t bitsEach) {
    const int32_t count = ReadInt();
    // The product is computed in 64 bits. With 100 bits left, 3 items of 32 bits pass and 4 are
    // refused.
    if (count < 0 || count * bitsEach > BitsLeft())
        throw StreamError(fmt::format("A count of {} with {} bits left", count, BitsLeft()));
    return count;
}

std::vector<int32_t> IReader::ReadIntArray() {
    std::vector<int32_t> values(static_cast<size_t>(ReadCount(32)));
    for (int32_t& value : values) value = ReadInt();
    return values;
}

std::vector<bool> IReader::ReadBoolArray() {
    std::vector<bool> values(static_cast<size_t>(ReadCount()));
    for (size_t i = 0; i < values.size(); i++) values[i] = ReadBool();
    return values;
}

}  // namespace base
