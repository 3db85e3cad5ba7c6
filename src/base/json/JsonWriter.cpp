/*
 * Builds JSON text through a rapidjson writer, and keeps its own record of which piece may come
 * next. Each public method passes through State::Next() or State::Close(), which throw before the
 * writer is touched if the piece is out of place. ToString() hands out the text once a single
 * top-level value is complete, and ToIndentedString() parses that text again to lay it out.
 */
#include "base/json/JsonWriter.h"

#include <rapidjson/memorystream.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/reader.h>
#include <rapidjson/stringbuffer.h>

#include <cmath>
#include <vector>

#include "base/json/JsonError.h"
#include "base/text/Utf.h"

namespace base {
namespace {

using rapidjson::SizeType;
using rapidjson::StringBuffer;

std::string TextOf(const StringBuffer& buffer) { return {buffer.GetString(), buffer.GetSize()}; }

void CheckUtf8(std::string_view text) {
    if (!IsUtf8(text)) throw JsonError("A text to be written as JSON isn't valid UTF-8");
}

// What must come next. Where a name is due, the object may end instead; where a value is due in an
// array, the array may end.
enum class Due { Nothing, Name, Value };

const char* ReasonFor(Due due) {
    switch (due) {
        case Due::Nothing:
            return "The JSON text is already complete";
        case Due::Name:
            return "The name of a member or the end of the object is due in the JSON text";
        case Due::Value:
            break;
    }
    return "A value is due in the JSON text";
}

// Writes numbers unchanged. The base class would put them in quotes.
struct Indenter : rapidjson::PrettyWriter<StringBuffer> {
    using PrettyWriter::PrettyWriter;
    // Hides the inherited method rather than overriding it, which works because Parse() is given
    // an Indenter itself.
    bool RawNumber(const char* digits, SizeType length, bool) {
        return RawValue(digits, length, rapidjson::kNumberType);
    }
};

}  // namespace

struct JsonWriter::State {
    StringBuffer buffer;
    // Refers to the buffer, so it is declared after it. Moving a JsonWriter moves only the pointer
    // to the State, and this reference stays valid.
    rapidjson::Writer<StringBuffer> writer{buffer};
    Due due = Due::Value;
    // The piece that may follow a complete value at each open level: a name in objects, a value in arrays.
    std::vector<Due> levels{Due::Nothing};

    // Returns the writer if this piece may come next. Otherwise throws.
    rapidjson::Writer<StringBuffer>& Next(Due piece) {
        if (due != piece) throw JsonError(ReasonFor(due));
        // A name calls for its value. Any value completes a step of the enclosing level: after the
        // 1 in [1, a value is due again, and after a top-level value, nothing.
        due = piece == Due::Name ? Due::Value : levels.back();
        return writer;
    }

    void Open(Due wanted) {
        levels.push_back(wanted);
        due = wanted;
    }

    rapidjson::Writer<StringBuffer>& Close(Due wanted) {
        // Both tests count. After a name in an object a value is due, as in an array, but the
        // level still says Name, so EndArray() is refused. EndObject() is refused there because a
        // value is due.
        if (due != wanted || levels.back() != wanted) throw JsonError(ReasonFor(due));
        levels.pop_back();
        due = levels.back();
        return writer;
    }
};

JsonWriter::JsonWriter() : state(std::make_unique<State>()) {}
JsonWriter::JsonWriter(JsonWriter&&) noexcept = default;
JsonWriter& JsonWriter::operator=(JsonWriter&&) noexcept = default;
JsonWriter::~JsonWriter() = default;

void JsonWriter::StartObject() {
    state->Next(Due::Value).StartObject();
    // Must follow Next(), which has just set what is due after the whole object in the enclosing
    // level.
    state->Open(Due::Name);
}

void JsonWriter::EndObject() { state->Close(Due::Name).EndObject(); }

void JsonWriter::StartArray() {
    state->Next(Due::Value).StartArray();
    state->Open(Due::Value);
}

void JsonWriter::EndArray() { state->Close(Due::Value).EndArray(); }

void JsonWriter::Name(std::string_view name) {
    CheckUtf8(name);
    state->Next(Due::Name).Key(name.data(), static_cast<SizeType>(name.size()));
}

void JsonWriter::Null() { state->Next(Due::Value).Null(); }

void JsonWriter::Value(std::string_view text) {
    CheckUtf8(text);
    state->Next(Due::Value).String(text.data(), static_cast<SizeType>(text.size()));
}

void JsonWriter::Boolean(bool value) { state->Next(Due::Value).Bool(value); }

void JsonWriter::Long(int64_t value) { state->Next(Due::Value).Int64(value); }

void JsonWriter::UnsignedLong(uint64_t value) { state->Next(Due::Value).Uint64(value); }

void JsonWriter::Double(double value) {
    // Checked before Next(), so that a refused number leaves the state as it was and another value
    // can take its place.
    if (!std::isfinite(value)) throw JsonError("JSON has no form for an infinite or undefined number");
    state->Next(Due::Value).Double(value);
}

std::string JsonWriter::ToString() const {
    if (state->due != Due::Nothing) throw JsonError("The JSON text isn't complete");
    return TextOf(state->buffer);
}

std::string JsonWriter::ToIndentedString() const {
    const std::string text = ToString();
    rapidjson::MemoryStream stream(text.data(), text.size());
    StringBuffer buffer;
    Indenter indenter(buffer);
    // Numbers pass through as their original digits instead of being converted and formatted anew.
    // The iterative parser doesn't recurse, so deep nesting doesn't use up the call stack.
    rapidjson::Reader().Parse<rapidjson::kParseNumbersAsStringsFlag | rapidjson::kParseIterativeFlag>(
        stream, indenter);
    return TextOf(buffer);
}

}  // namespace base
