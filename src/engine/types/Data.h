#pragma once

#include <cstdint>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A value of a data file, with its file and line.
struct Data {
    enum class Kind : uint8_t { None, Flag, Whole, Real, Text, List, Map };

    Kind kind = Kind::None;
    bool flag = false;
    int64_t whole = 0;
    double real = 0;  // also set for whole numbers
    std::string text;
    std::vector<Data> items;  // of a list, or of a map in the order of the file
    std::string name;         // key in the map that holds it

    const std::string* file = nullptr;
    int line = 0;

    const Data* Find(std::string_view itemName) const;
    bool IsNumber() const { return kind == Kind::Whole || kind == Kind::Real; }
};

// An error in a data file. The message begins with the file and line.
struct DataError : std::runtime_error {
    DataError(const Data& place, std::string_view message);
};

// Reads JSON, with comments and trailing commas allowed. Throws DataError.
Data ParseData(std::string_view file, std::string_view text);

// Describes a kind of value for error messages, for example "a text".
std::string_view Describe(Data::Kind kind);

// Returns the candidate that is most similar to the name, or an empty string without candidates.
std::string_view FindNearest(std::string_view name, std::span<const std::string_view> candidates);

// Throws an error such as: unknown field of Image "colour"; did you mean "color"?
[[noreturn]] void FailUnknown(const Data& place, std::string_view what, std::string_view name,
                              std::span<const std::string_view> candidates);

}  // namespace engine
