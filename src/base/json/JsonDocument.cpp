#include "base/json/JsonDocument.h"

#include <fmt/format.h>
#include <rapidjson/document.h>
#include <rapidjson/error/en.h>
#include <rapidjson/memorystream.h>

#include <algorithm>
#include <charconv>
#include <system_error>

#include "base/json/JsonError.h"
#include "base/text/IsUtf8.h"

namespace base {
namespace {

// The parser, and whoever walks the values, follow the nesting by recursion.
constexpr int maxDepth = 256;

[[noreturn]] void Fail(std::string_view text, size_t offset, std::string_view reason) {
    const std::string_view before = text.substr(0, offset);
    const auto line = std::ranges::count(before, '\n') + 1;
    const size_t lineStart = before.rfind('\n') + 1;
    throw JsonError(fmt::format("JSON line {}, column {}: {}", line, offset - lineStart + 1, reason));
}

}  // namespace

// Collects what RapidJSON's parser finds, and stops it at what it lets through.
class JsonDocument::Tree : public rapidjson::Document {
public:
    template <unsigned Flags>
    void Parse(std::string_view text) {
        rapidjson::MemoryStream stream(text.data(), text.size());
        rapidjson::Reader reader;
        // Numbers come as text: RapidJSON's exact conversion reads out of bounds for some tiny ones.
        const auto parse = [&](rapidjson::Document&) {
            return !reader.Parse<Flags | rapidjson::kParseNumbersAsStringsFlag>(stream, *this).IsError();
        };
        Populate(parse);
        if (refusal) Fail(text, reader.GetErrorOffset(), refusal);
        if (reader.HasParseError())
            Fail(text, reader.GetErrorOffset(), rapidjson::GetParseError_En(reader.GetParseErrorCode()));
        // A zero byte looks like the end to the parser.
        if (stream.Tell() < text.size()) Fail(text, stream.Tell(), "Invalid value.");
    }

    bool RawNumber(const char* digits, rapidjson::SizeType length, bool) {
        const char* end = digits + length;
        int64_t whole = 0;
        const auto [wholeEnd, error] = std::from_chars(digits, end, whole);
        if (wholeEnd == end && error == std::errc()) return Int64(whole);
        double number = 0;
        if (std::from_chars(digits, end, number).ec == std::errc()) return Double(number);
        return Refuse("The number is out of range.");
    }

    bool String(const char* text, rapidjson::SizeType length, bool copy) {
        if (!IsUtf8({text, length})) return Refuse("The text isn't valid UTF-8.");
        return rapidjson::Document::String(text, length, copy);
    }
    bool Key(const char* text, rapidjson::SizeType length, bool copy) { return String(text, length, copy); }

    bool StartObject() { return Enter() && rapidjson::Document::StartObject(); }
    bool StartArray() { return Enter() && rapidjson::Document::StartArray(); }
    bool EndObject(rapidjson::SizeType count) {
        depth--;
        return rapidjson::Document::EndObject(count);
    }
    bool EndArray(rapidjson::SizeType count) {
        depth--;
        return rapidjson::Document::EndArray(count);
    }

private:
    bool Enter() { return ++depth <= maxDepth || Refuse("The values are nested too deeply."); }
    bool Refuse(const char* reason) {
        refusal = reason;
        return false;
    }

    int depth = 0;
    const char* refusal = nullptr;
};

JsonDocument::JsonDocument(std::string_view text, JsonSyntax syntax) : tree(std::make_unique<Tree>()) {
    if (syntax == JsonSyntax::Strict) {
        tree->Parse<rapidjson::kParseNoFlags>(text);
    } else {
        tree->Parse<rapidjson::kParseCommentsFlag | rapidjson::kParseTrailingCommasFlag>(text);
    }
}

JsonDocument::JsonDocument(JsonDocument&&) noexcept = default;
JsonDocument& JsonDocument::operator=(JsonDocument&&) noexcept = default;
JsonDocument::~JsonDocument() = default;

JsonValue JsonDocument::Root() const& { return JsonValue(*tree); }

}  // namespace base
