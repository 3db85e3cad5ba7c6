#include "engine/types/Data.h"

#include <fmt/format.h>
#include <rapidjson/error/en.h>
#include <rapidjson/reader.h>

#include <algorithm>
#include <cctype>
#include <limits>
#include <mutex>
#include <unordered_set>

namespace engine {

namespace {

constexpr size_t deepest = 200;

// Names of files are kept for the whole run, so that each value can point at its own.
const std::string* Intern(std::string_view file) {
    static auto* files = new std::unordered_set<std::string>;
    static std::mutex lock;
    const std::scoped_lock guard(lock);
    return &*files->emplace(file).first;
}

struct Builder {
    rapidjson::MemoryStream& stream;
    std::string_view text;
    const std::string* file;
    Data root;
    std::vector<Data*> open;
    std::string name;
    std::string mistake;
    size_t counted = 0;
    int line = 1;

    int CountLine() {
        // A value is told when its last character has been read.
        const auto end = std::min(text.size(), std::max<size_t>(stream.Tell(), 1) - 1);
        for (; counted < end; ++counted) line += text[counted] == '\n';
        return line;
    }
    Data* Append(Data::Kind kind) {
        Data* value = &root;
        if (!open.empty()) {
            if (open.size() > deepest) {
                mistake = "too many levels";
                return nullptr;
            }
            value = &open.back()->items.emplace_back();
            value->name = std::move(name);
        }
        value->kind = kind;
        value->file = file;
        value->line = CountLine();
        return value;
    }

    bool Null() { return Append(Data::Kind::None) != nullptr; }
    bool Bool(bool flag) {
        Data* value = Append(Data::Kind::Flag);
        if (value) value->flag = flag;
        return value != nullptr;
    }
    bool Int(int number) { return Int64(number); }
    bool Uint(unsigned number) { return Int64(number); }
    bool Int64(int64_t number) {
        Data* value = Append(Data::Kind::Whole);
        if (!value) return false;
        value->whole = number;
        value->real = static_cast<double>(number);
        return true;
    }
    bool Uint64(uint64_t number) {
        return number <= static_cast<uint64_t>(std::numeric_limits<int64_t>::max())
                   ? Int64(static_cast<int64_t>(number))
                   : Double(static_cast<double>(number));
    }
    bool Double(double number) {
        Data* value = Append(Data::Kind::Real);
        if (value) value->real = number;
        return value != nullptr;
    }
    bool RawNumber(const char*, rapidjson::SizeType, bool) { return false; }
    bool String(const char* characters, rapidjson::SizeType length, bool) {
        Data* value = Append(Data::Kind::Text);
        if (value) value->text.assign(characters, length);
        return value != nullptr;
    }
    bool Key(const char* characters, rapidjson::SizeType length, bool) {
        name.assign(characters, length);
        if (!open.back()->Find(name)) return true;
        mistake = fmt::format("\"{}\" stands here twice", name);
        return false;
    }
    bool Open(Data::Kind kind) {
        Data* value = Append(kind);
        if (value) open.push_back(value);
        return value != nullptr;
    }
    bool Close() {
        open.pop_back();
        return true;
    }
    bool StartObject() { return Open(Data::Kind::Map); }
    bool EndObject(rapidjson::SizeType) { return Close(); }
    bool StartArray() { return Open(Data::Kind::List); }
    bool EndArray(rapidjson::SizeType) { return Close(); }
};

size_t Distance(std::string_view a, std::string_view b) {
    const auto differ = [](char x, char y) {
        // A wrong case is half a mistake.
        if (x == y) return 0;
        return std::tolower(static_cast<unsigned char>(x)) == std::tolower(static_cast<unsigned char>(y)) ? 1
                                                                                                          : 2;
    };
    std::vector<size_t> row(b.size() + 1);
    for (size_t j = 0; j < row.size(); ++j) row[j] = 2 * j;
    for (size_t i = 0; i < a.size(); ++i) {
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
    if (kind != Kind::Map) return nullptr;
    const auto found = std::ranges::find(items, itemName, &Data::name);
    return found == items.end() ? nullptr : &*found;
}

DataError::DataError(const Data& place, std::string_view message)
    : std::runtime_error(fmt::format("{}:{}: {}", place.file ? *place.file : "data", place.line, message)) {}

Data ParseData(std::string_view file, std::string_view text) {
    constexpr unsigned flags = rapidjson::kParseCommentsFlag | rapidjson::kParseTrailingCommasFlag |
                               rapidjson::kParseFullPrecisionFlag | rapidjson::kParseIterativeFlag;
    rapidjson::MemoryStream stream(text.data(), text.size());
    Builder builder{stream, text, Intern(file), {}, {}, {}, {}};
    rapidjson::Reader reader;
    if (const auto result = reader.Parse<flags>(stream, builder); !result) {
        Data place;
        place.file = builder.file;
        const auto offset = std::min(result.Offset(), text.size());
        place.line = 1 + static_cast<int>(std::count(text.begin(), text.begin() + offset, '\n'));
        throw DataError(
            place, builder.mistake.empty() ? rapidjson::GetParseError_En(result.Code()) : builder.mistake);
    }
    return std::move(builder.root);
}

std::string_view Describe(Data::Kind kind) {
    static constexpr std::string_view names[] = {"nothing", "true or false", "a whole number", "a number",
                                                 "a text",  "a list",        "a map"};
    return names[static_cast<size_t>(kind)];
}

std::string_view FindNearest(std::string_view name, std::span<const std::string_view> candidates) {
    const auto distance = [name](std::string_view candidate) { return Distance(name, candidate); };
    const auto nearest = std::ranges::min_element(candidates, {}, distance);
    return nearest == candidates.end() ? std::string_view() : *nearest;
}

void FailUnknown(const Data& place, std::string_view what, std::string_view name,
                 std::span<const std::string_view> candidates) {
    const auto nearest = FindNearest(name, candidates);
    const auto hint = nearest.empty()   ? ""
                      : nearest == name ? "; several have this name, so write it with its namespace"
                                        : fmt::format("; did you mean \"{}\"?", nearest);
    throw DataError(place, fmt::format("unknown {} \"{}\"{}", what, name, hint));
}

}  // namespace engine
