/*
 * Turns a JSON entry into a typed value, with the entry's type number choosing how its value is
 * read.
 */
#include "battle/world/DataBase.h"

#include <fmt/format.h>

#include <stdexcept>

#include "battle/world/ParseNumber.h"
#include "math/json/JsonExtensions.h"

namespace battle {
namespace {

// The type of the function pointer picks the overload of GetInt() or GetString() that takes a JSON
// value, a name and a result.
template <class T>
DataBase Read(const math::JsonValue& entry, void (*reader)(math::JsonValue, std::string_view, T&)) {
    T value{};
    reader(entry, "value", value);
    return {value};
}

}  // namespace

DataBase DataBase::Deserialize(const math::JsonValue& entry) {
    const int32_t type = math::GetInt(entry, "type", 0);
    switch (static_cast<DataType>(type)) {
        case DataType::Int:
            return Read<int32_t>(entry, math::GetInt);
        case DataType::String:
            return Read<std::string>(entry, math::GetString);
        case DataType::Float:
            // This number is stored as text, so it is read as a string and then parsed.
            return {ParseDecimal(std::get<std::string>(Read<std::string>(entry, math::GetString).value))};
        case DataType::Bool:
            return Read<bool>(entry, math::GetBool);
        case DataType::Long:
            return Read<int64_t>(entry, math::GetLong);
    }
    throw std::out_of_range(fmt::format("The settings database has no type {}", type));
}

}  // namespace battle
