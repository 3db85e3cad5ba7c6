/*
 * Builds a RapidJSON tree, but with ReadJson() as the parser. Tree forwards each parsing event to
 * the document's own handler methods, which stack up values until the end of an object or array
 * folds them into one. The constructor turns the offset of a JsonMistake into a line and column
 * for JsonError.
 */
#include "base/json/JsonDocument.h"

#include <fmt/format.h>
#include <rapidjson/document.h>

#include <algorithm>

namespace base {

// Builds the values of the document from the events of ReadJson().
class JsonDocument::Tree : public rapidjson::Document, private IJsonHandler {
public:
    void Read(std::string_view text, JsonSyntax syntax) {
        const auto read = [&](rapidjson::Document&) {
            ReadJson(text, syntax, *this);
            return true;
        };
        // Populate() runs the generator, then takes the finished root off the stack.
        Populate(read);
    }

private:
    using Values = rapidjson::Document;
    using Length = rapidjson::SizeType;

    void Null() override { Values::Null(); }
    void Flag(bool value) override { Values::Bool(value); }
    void Whole(int64_t value) override { Values::Int64(value); }
    void Real(double value) override { Values::Double(value); }
    void Text(std::string_view value) override {
        // The last argument makes the document copy the characters, so the tree doesn't depend on
        // the source text.
        Values::String(value.data(), static_cast<Length>(value.size()), true);
    }
    void StartObject() override { Values::StartObject(); }
    void Name(std::string_view name) override {
        Values::Key(name.data(), static_cast<Length>(name.size()), true);
    }
    void EndObject(uint32_t count) override { Values::EndObject(count); }
    void StartArray() override { Values::StartArray(); }
    void EndArray(uint32_t count) override { Values::EndArray(count); }
};

JsonDocument::JsonDocument(std::string_view text, JsonSyntax syntax) : tree(std::make_unique<Tree>()) {
    try {
        tree->Read(text, syntax);
    } catch (const JsonMistake& mistake) {
        const std::string_view before = text.substr(0, mistake.offset);
        const auto line = std::ranges::count(before, '\n') + 1;
        // On the first line rfind() returns npos, and npos + 1 wraps to 0. For offset 4 in "{\n
        // x" the line starts at 2, so the column is 4 - 2 + 1 = 3.
        const size_t column = mistake.offset - (before.rfind('\n') + 1) + 1;
        throw JsonError(fmt::format("JSON line {}, column {}: {}", line, column, mistake.what()));
    }
}

JsonDocument::JsonDocument(JsonDocument&&) noexcept = default;
JsonDocument& JsonDocument::operator=(JsonDocument&&) noexcept = default;
JsonDocument::~JsonDocument() = default;

JsonValue JsonDocument::Root() const& { return JsonValue(*tree); }

}  // namespace base
