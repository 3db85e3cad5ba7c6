#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>

#include "base/json/JsonError.h"

namespace base {

// Relaxed takes comments and trailing commas too: for the files that we write by hand.
enum class JsonSyntax { Strict, Relaxed };

// Hears the values of a JSON text in their order. What a handler throws ends the reading.
class IJsonHandler {
public:
    virtual ~IJsonHandler() = default;

    virtual void Null() = 0;
    virtual void Flag(bool value) = 0;
    virtual void Whole(int64_t value) = 0;
    // Also for whole numbers beyond 64 bits. What is too small for a double is 0.
    virtual void Real(double value) = 0;
    virtual void Text(std::string_view value) = 0;
    virtual void StartObject() = 0;
    virtual void Name(std::string_view name) = 0;
    virtual void EndObject(uint32_t count) = 0;
    virtual void StartArray() = 0;
    virtual void EndArray(uint32_t count) = 0;

    // Where the value that is told ends, in bytes of the text.
    size_t offset = 0;
};

// Where a text isn't JSON, and why.
struct JsonMistake : JsonError {
    JsonMistake(size_t offset, const char* reason) : JsonError(reason), offset(offset) {}
    size_t offset;
};

// Throws JsonMistake for a text that isn't JSON or UTF-8, has a number too large for a double, or is nested
// over 256 levels deep.
void ReadJson(std::string_view text, JsonSyntax syntax, IJsonHandler& handler);

}  // namespace base
