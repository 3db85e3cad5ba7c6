/*
 * Walks a JSON document with short-lived readers on the stack, one for each value being read, and
 * reports mistakes as exceptions that name their place. ReadFile() makes the root reader; Each(),
 * Members() and the header's templates make children, which point to their parent and share its
 * context. Find(), Each() and Members() note what was asked for, and Open() compares that with
 * what is there once the read function has returned. Place() climbs the parent pointers, so a
 * reader must not outlive its parent.
 */
#include "server/TableReader.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <stdexcept>

#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"

namespace server {

using base::JsonType;
using base::JsonValue;

std::string ToText(const JsonValue& value) {
    base::JsonWriter writer;
    CopyValue(writer, value);
    return writer.ToString();
}

// An error whose message already names the place in the table.
class TableReader::Mistake : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

void TableReader::ReadFile(const std::filesystem::path& file, Context& context,
                           base::FunctionRef<void(TableReader&)> read) {
    // The reader's key is only a view of this string, so the string has to outlive the reader.
    const std::string path = file.string();
    TableReader reader(path, context);
    // Declared outside the lambda because Open() looks at the value again after the lambda has
    // returned. Loading and parsing happen inside, so that Open() puts the path before their error
    // messages too.
    std::optional<base::JsonDocument> document;
    reader.Open([&] {
        reader.value = document.emplace(base::ReadFile(path), base::JsonSyntax::Relaxed).Root();
        read(reader);
    });
}

void TableReader::Each(base::FunctionRef<void(TableReader&)> read) {
    Expect(value.Type() == JsonType::Array, "a list in []");
    knownElements = value.Count();
    for (int32_t i = 0; i < knownElements; i++) {
        TableReader element(*this, i, value[i]);
        element.Open([&] { read(element); });
    }
}

void TableReader::Members(base::FunctionRef<void(std::string_view, TableReader&)> read) {
    Expect(value.Type() == JsonType::Object, "an object in {}");
    for (const auto& member : value.Members()) {
        known.push_back(member.name);
        TableReader reader(*this, member.name, member.value);
        reader.Open([&] { read(member.name, reader); });
    }
}

void TableReader::CheckRange(double number, double least, double most) const {
    if (number < least) Refuse(fmt::format("{} is too small, the minimum is {}", Text(), least));
    if (number > most) Refuse(fmt::format("{} is too large, the maximum is {}", Text(), most));
}

void TableReader::Refuse(std::string_view reason) const {
    throw Mistake(fmt::format("{}: {}", Place(), reason));
}

void TableReader::CheckLater(std::string_view reason, std::function<bool(const Tables&)> check) const {
    // The message is built now, because this reader and its parents are gone once the file is
    // read.
    context.checks.emplace_back(fmt::format("{}: {}", Place(), reason), std::move(check));
}

void TableReader::Open(base::FunctionRef<void()> read) {
    try {
        read();
    } catch (const Mistake&) {
        // The message already has its place; Refuse() would put this reader's place in front as
        // well.
        throw;
    } catch (const std::exception& error) {
        Refuse(error.what());
    }
    // Runs only after a complete read. One that threw midway would leave later keys unnoted, and
    // they would be called unknown.
    RefuseRest();
}

void TableReader::RefuseRest() const {
    // If only elements 0 and 1 of a list of three were read, the message is "there are 3 values
    // instead of 2".
    if (value.Type() == JsonType::Array && value.Count() > knownElements)
        Refuse(fmt::format("there are {} values instead of {}", value.Count(), knownElements));
    if (value.Type() != JsonType::Object) return;
    std::vector<std::string_view> names;
    for (const auto [name, member] : value.Members()) {
        // Optional names are in the list even if the object lacks them, because Find() notes a
        // name before looking it up.
        if (!std::ranges::count(known, name)) RefuseName(name, known);
        if (std::ranges::count(names, name)) Refuse(fmt::format("\"{}\" is there twice", name));
        names.push_back(name);
    }
}

void TableReader::RefuseMissing(Key missing) const {
    if (missing.index >= 0) Refuse(fmt::format("there are only {} values", value.Count()));
    Refuse(fmt::format("\"{}\" is missing", missing.name));
}

void TableReader::RefuseName(std::string_view name, const std::vector<std::string_view>& names) const {
    constexpr size_t mostListed = 20;
    std::string reason = fmt::format("\"{}\" is unknown", name);
    if (names.size() <= mostListed) reason += fmt::format(", there are only {}", fmt::join(names, ", "));
    Refuse(reason);
}

void TableReader::Expect(bool isRight, std::string_view type) const {
    if (isRight) return;
    constexpr size_t mostQuoted = 60;
    const std::string text = Text();
    Refuse(fmt::format("{} should be {}", text.size() > mostQuoted ? "this" : text, type));
}

std::optional<JsonValue> TableReader::Find(Key wanted) {
    if (wanted.index >= 0) {
        Expect(value.Type() == JsonType::Array, "a list in []");
        // The highest index counts, so elements can be read in any order: after index 2, then 0,
        // it stays 3.
        knownElements = std::max(knownElements, wanted.index + 1);
        return wanted.index < value.Count() ? std::optional(value[wanted.index]) : std::nullopt;
    }
    Expect(value.Type() == JsonType::Object, "an object in {}");
    known.push_back(wanted.name);
    return value.Find(wanted.name);
}

std::string_view TableReader::Word() const {
    Expect(value.Type() == JsonType::String, "a string in quotes");
    return value.AsString();
}

void TableReader::Take(bool& variable) const {
    Expect(value.Type() == JsonType::Boolean, "true or false");
    variable = value.AsBool();
}

void TableReader::Take(int32_t& variable) const {
    using Limits = std::numeric_limits<int32_t>;
    // Read with 64 bits first, so that 3000000000 is refused as too large instead of being cut to
    // another number.
    int64_t number = 0;
    Take(number);
    CheckRange(static_cast<double>(number), Limits::min(), Limits::max());
    variable = static_cast<int32_t>(number);
}

void TableReader::Take(int64_t& variable) const {
    Expect(value.Type() == JsonType::Int || value.Type() == JsonType::Long, "a whole number");
    variable = value.AsLong();
}

void TableReader::Take(double& variable) const {
    Expect(value.Type() == JsonType::Double || value.Type() == JsonType::Int, "a number");
    variable = value.AsDouble();
}

void TableReader::Take(std::string& variable) const { variable = Word(); }

// Returns the place of the value for error messages, like: account.json: heroes #2 ("hero": "Axeman")
std::string TableReader::Place() const {
    if (!parent) return std::string(key.name);
    if (key.index < 0) return fmt::format("{}: {}", parent->Place(), key.name);
    std::string place = fmt::format("{} #{}", parent->Place(), key.index + 1);
    // An object in a list is easier to find by its first member than by its number, but a nested
    // first member would make the message too long.
    if (value.Type() != JsonType::Object || value.Count() == 0) return place;
    const auto [name, first] = value.MemberAt(0);
    if (first.Type() == JsonType::Object || first.Type() == JsonType::Array) return place;
    return fmt::format("{} (\"{}\": {})", place, name, ToText(first));
}

}  // namespace server
