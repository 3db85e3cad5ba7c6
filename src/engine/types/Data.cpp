/*
 * Turns JSON text into a tree of Data values that know their file and line, and words the errors
 * about such data. ParseData() runs a Builder, whose handler methods the parser calls in the order
 * of the text, and a stack of open lists and maps decides where the next value goes. Syntax
 * mistakes and repeated names both leave as a DataError. For unknown names, FailUnknown() picks
 * the closest candidate by an edit distance.
 */
#include "engine/types/Data.h"

#include <fmt/format.h>

#include <algorithm>
#include <cctype>
#include <mutex>
#include <unordered_set>

#include "base/json/JsonReader.h"

namespace engine {

namespace {

// Returns a copy of a file name that is never freed, so that each value of the file can point to it.
const std::string* Intern(std::string_view file) {
    // The elements of this set keep their address when it grows, so pointers handed out earlier
    // stay valid.
    static auto* files = new std::unordered_set<std::string>;
    static std::mutex lock;
    const std::scoped_lock guard(lock);
    return &*files->emplace(file).first;
}

// Builds the tree of values, each with its line.
class Builder : public base::IJsonHandler {
public:
    Builder(std::string_view file, std::string_view text) : file(Intern(file)), text(text) {}

    Data Read() {
        try {
            base::ReadJson(text, base::JsonSyntax::Relaxed, *this);
        } catch (const base::JsonMistake& mistake) {
            Data place;
            place.file = file;
            const auto before = text.substr(0, mistake.offset);
            place.line = 1 + static_cast<int>(std::ranges::count(before, '\n'));
            throw DataError(place, mistake.what());
        }
        // A member isn't moved on return by itself. This takes the tree out of the Builder, so
        // Read() works once.
        return std::move(root);
    }

private:
    Data& Append(Data::Kind kind) {
        // Only the innermost open container grows, and its earlier items are closed by then, so
        // the pointers in "open" survive a reallocation of the items.
        Data& value = open.empty() ? root : open.back()->items.emplace_back();
        value.name = std::move(name);
        value.kind = kind;
        value.file = file;
        value.line = CountLine();
        return value;
    }
    // Continues from the last count, so the whole text is scanned once at most. For a 5 that
    // follows "[" and a line break, the offset is 3, so two characters are counted and the line is
    // 2.
    int CountLine() {
        // The parser reports a value after its last character, so the offset already points past it.
        const auto end = std::min(text.size(), std::max<size_t>(offset, 1) - 1);
        for (; counted < end; ++counted) line += text[counted] == '\n';
        return line;
    }

    void Null() override { Append(Data::Kind::None); }
    void Flag(bool value) override { Append(Data::Kind::Flag).flag = value; }
    void Whole(int64_t value) override {
        Data& added = Append(Data::Kind::Whole);
        added.whole = value;
        // Lets code that wants any number read "real" alone. Beyond 2^53 it may be rounded, while
        // "whole" stays exact.
        added.real = static_cast<double>(value);
    }
    void Real(double value) override { Append(Data::Kind::Real).real = value; }
    void Text(std::string_view value) override { Append(Data::Kind::Text).text = value; }
    void StartObject() override { open.push_back(&Append(Data::Kind::Map)); }
    void Name(std::string_view value) override {
        name = value;
        // The value of this name isn't in the map yet, so a match is an earlier entry.
        if (!open.back()->Find(name)) return;
        Data place;
        place.file = file;
        place.line = CountLine();
        throw DataError(place, fmt::format("\"{}\" stands here twice", name));
    }
    void EndObject(uint32_t) override { open.pop_back(); }
    void StartArray() override { open.push_back(&Append(Data::Kind::List)); }
    void EndArray(uint32_t) override { open.pop_back(); }

    const std::string* file;
    std::string_view text;
    Data root;
    std::vector<Data*> open;
    std::string name;
    size_t counted = 0;
    int line = 1;
};

// Edit distance in half mistakes: adding, removing or replacing a letter costs 2, and changing its
// case 1. "Colour" and "color" are 3 apart, 1 for the C and 2 for the u. One row is enough: row[j]
// is the distance between the letters of a handled so far and the first j letters of b.
size_t Distance(std::string_view a, std::string_view b) {
    const auto differ = [](char x, char y) {
        // A letter in the wrong case counts as half a mistake.
        if (x == y) return 0;
        return std::tolower(static_cast<unsigned char>(x)) == std::tolower(static_cast<unsigned char>(y)) ? 1
                                                                                                          : 2;
    };
    std::vector<size_t> row(b.size() + 1);
    for (size_t j = 0; j < row.size(); ++j) row[j] = 2 * j;
    for (size_t i = 0; i < a.size(); ++i) {
        // Holds what row[j] was before this pass overwrote it, which is the cost that a
        // replacement builds on.
        size_t diagonal = row[0];
        row[0] = 2 * (i + 1);
        for (size_t j = 0; j < b.size(); ++j) {
            const size_t replaced = diagonal + differ(a[i], b[j]);
            diagonal = row[j + 1];
            row[j + 1] = std::min({replaced, row[j] + 2, row[j + 1] + 2});
        }
    }
    return row.back();
}

}  // namespace

const Data* Data::Find(std::string_view itemName) const {
    // Items of a list have no keys, so a search in anything but a map finds nothing.
    if (kind != Kind::Map) return nullptr;
    const auto found = std::ranges::find(items, itemName, &Data::name);
    return found == items.end() ? nullptr : &*found;
}

DataError::DataError(const Data& place, std::string_view message)
    : std::runtime_error(fmt::format("{}:{}: {}", place.file ? *place.file : "data", place.line, message)) {}

Data ParseData(std::string_view file, std::string_view text) { return Builder(file, text).Read(); }

std::string_view Describe(Data::Kind kind) {
    // Must follow the order of Data::Kind, whose value is the index.
    static constexpr std::string_view names[] = {"nothing", "true or false", "a whole number", "a number",
                                                 "a text",  "a list",        "a map"};
    return names[static_cast<size_t>(kind)];
}

std::string_view FindNearest(std::string_view name, std::span<const std::string_view> candidates) {
    const auto distance = [name](std::string_view candidate) { return Distance(name, candidate); };
    // Among equally near candidates, the first one wins.
    const auto nearest = std::ranges::min_element(candidates, {}, distance);
    return nearest == candidates.end() ? std::string_view() : *nearest;
}

void FailUnknown(const Data& place, std::string_view what, std::string_view name,
                 std::span<const std::string_view> candidates) {
    const auto nearest = FindNearest(name, candidates);
    // If a candidate equals the name, the lookup has refused it although it exists, which the
    // message puts down to ambiguity.
    const auto hint = nearest.empty()   ? ""
                      : nearest == name ? "; several have this name, so write it with its namespace"
                                        : fmt::format("; did you mean \"{}\"?", nearest);
    throw DataError(place, fmt::format("unknown {} \"{}\"{}", what, name, hint));
}

}  // namespace engine
