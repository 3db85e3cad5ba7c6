#include "base/json/JsonReader.h"

#include <rapidjson/error/en.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/reader.h>

#include <algorithm>
#include <charconv>
#include <limits>
#include <system_error>

#include "base/text/Utf.h"

namespace base {
namespace {

// Limits the recursion of the parser, and of code that walks through the values.
constexpr int maxDepth = 256;

// Whether a number outside the range of a double is too close to 0, rather than too large.
bool IsTiny(std::string_view number) {
    const size_t mark = std::min(number.find_first_of("eE"), number.size());
    const std::string_view digits = number.substr(0, mark);
    int64_t exponent = 0;
    if (mark < number.size()) {
        const char* first = number.data() + mark + 1;
        if (*first == '+') ++first;
        if (std::from_chars(first, number.data() + number.size(), exponent).ec != std::errc())
            return *first == '-';
    }
    const auto point = static_cast<int64_t>(std::min(digits.find('.'), digits.size()));
    const auto leading = static_cast<int64_t>(digits.find_first_of("123456789"));
    return point - leading + exponent < 0;
}

class Events {
public:
    Events(const rapidjson::MemoryStream& stream, IJsonHandler& handler) : stream(stream), handler(handler) {}

    bool Null() { return Tell(&IJsonHandler::Null); }
    bool Bool(bool value) { return Tell(&IJsonHandler::Flag, value); }
    // Numbers come as strings, because the parser's own exact conversion may read out of bounds.
    bool RawNumber(const char* digits, rapidjson::SizeType length, bool) {
        const char* const end = digits + length;
        int64_t whole = 0;
        const auto [wholeEnd, error] = std::from_chars(digits, end, whole);
        if (wholeEnd == end && error == std::errc()) return Tell(&IJsonHandler::Whole, whole);
        double number = 0;
        if (std::from_chars(digits, end, number).ec == std::errc()) return Tell(&IJsonHandler::Real, number);
        if (IsTiny({digits, length})) return Tell(&IJsonHandler::Real, 0.0);
        return Refuse("The number is out of range.");
    }
    bool String(const char* text, rapidjson::SizeType length, bool) {
        if (!IsUtf8({text, length})) return Refuse("The text isn't valid UTF-8.");
        return Tell(&IJsonHandler::Text, std::string_view(text, length));
    }
    bool Key(const char* text, rapidjson::SizeType length, bool) {
        if (!IsUtf8({text, length})) return Refuse("The text isn't valid UTF-8.");
        return Tell(&IJsonHandler::Name, std::string_view(text, length));
    }
    bool StartObject() { return Enter() && Tell(&IJsonHandler::StartObject); }
    bool StartArray() { return Enter() && Tell(&IJsonHandler::StartArray); }
    bool EndObject(rapidjson::SizeType count) { return Leave(&IJsonHandler::EndObject, count); }
    bool EndArray(rapidjson::SizeType count) { return Leave(&IJsonHandler::EndArray, count); }

    // Required by the parser, but never called, because RawNumber() receives all numbers.
    bool Int(int) { return false; }
    bool Uint(unsigned) { return false; }
    bool Int64(int64_t) { return false; }
    bool Uint64(uint64_t) { return false; }
    bool Double(double) { return false; }

    const char* refusal = nullptr;

private:
    template <class... Parameters, class... Arguments>
    bool Tell(void (IJsonHandler::*what)(Parameters...), Arguments... arguments) {
        handler.offset = stream.Tell();
        (handler.*what)(arguments...);
        return true;
    }
    bool Enter() { return ++depth <= maxDepth || Refuse("The values are nested too deeply."); }
    bool Leave(void (IJsonHandler::*what)(uint32_t), uint32_t count) {
        depth--;
        // Set the offset behind the closing bracket, which isn't read yet if a comma precedes it.
        const char last = stream.src_[-1];
        handler.offset = stream.Tell() + (last == '}' || last == ']' ? 0 : 1);
        (handler.*what)(count);
        return true;
    }
    bool Refuse(const char* reason) {
        refusal = reason;
        return false;
    }

    const rapidjson::MemoryStream& stream;
    IJsonHandler& handler;
    int depth = 0;
};

template <unsigned Flags>
void Read(std::string_view text, IJsonHandler& handler) {
    rapidjson::MemoryStream stream(text.data(), text.size());
    rapidjson::Reader reader;
    Events events(stream, handler);
    const auto result = reader.Parse<Flags | rapidjson::kParseNumbersAsStringsFlag>(stream, events);
    if (events.refusal) throw JsonMistake(result.Offset(), events.refusal);
    if (!result) throw JsonMistake(result.Offset(), rapidjson::GetParseError_En(result.Code()));
    // The parser stops at a zero byte, as if the text ended there.
    if (stream.Tell() < text.size()) throw JsonMistake(stream.Tell(), "Invalid value.");
}

}  // namespace

void ReadJson(std::string_view text, JsonSyntax syntax, IJsonHandler& handler) {
    if (syntax == JsonSyntax::Strict)
        Read<rapidjson::kParseNoFlags>(text, handler);
    else
        Read<rapidjson::kParseCommentsFlag | rapidjson::kParseTrailingCommasFlag>(text, handler);
}

}  // namespace base
