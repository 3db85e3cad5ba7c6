#pragma once

#include <cstddef>
#include <cstdint>
#include <string_view>

#include "base/json/JsonError.h"

namespace base {

// Relaxed also accepts comments and trailing commas, for files that are written by hand.
enum class JsonSyntax { Strict, Relaxed };

// Receives the values of a JSON text in order. An exception from a handler ends the parsing.
class IJsonHandler {
public:
    virtual ~IJsonHandler() = default;

    virtual void Null() = 0;
    virtual void Flag(bool value) = 0;
    virtual void Whole(int64_t value) = 0;
    // Called for whole numbers beyond 64 bits, too. A number too small for a double becomes 0.
    virtual void Real(double value) = 0;
    virtual void Text(std::string_view value) = 0;
    virtual void StartObject() = 0;
    virtual void Name(std::string_view name) = 0;
    virtual void EndObject(uint32_t count) = 0;
    virtual void StartArray() = 0;
    virtual void EndArray(uint32_t count) = 0;

    // The end of the current value, as a byte offset in the text.
    size_t offset = 0;
};

// A syntax error, with its byte offset in the text.
struct JsonMistake : JsonError {
    JsonMistake(size_t offset, const char* reason) : JsonError(reason), offset(offset) {}
    size_t offset;
};

// Throws JsonMistake for a text that isn't JSON or UTF-8, has a number too large for a double, or is nested
// over 256 levels deep.
void ReadJson(std::string_view text, JsonSyntax syntax, IJsonHandler& handler);

}  // namespace base
