/*
 * Wraps an int64_t with the Write and Read methods that lists in a stream need of their elements.
 */
#pragma once

#include <cstdint>

#include "base/serialization/IReader.h"
#include "base/serialization/IWriter.h"

namespace base {

// A serialisable number.
struct Number {
    int64_t value = 0;

    Number() = default;
    // Not explicit, so plain integers can be added to a list of Number.
    Number(int64_t value) : value(value) {}

    void Write(IWriter& writer) const { writer.Write(value); }
    void Read(IReader& reader) { value = reader.ReadLong(); }

    friend bool operator==(const Number&, const Number&) = default;
};

}  // namespace base
