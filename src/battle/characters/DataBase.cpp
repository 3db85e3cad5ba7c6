/*
 * Reads a typed entry of the settings database: its type code decides how the value is read and
 * which alternative of the variant holds it.
 */
#include "battle/characters/DataBase.h"

#include <fmt/format.h>

#include <stdexcept>

#include "base/json/JsonExtensions.h"
#include "battle/characters/ParseNumber.h"

namespace battle {
namespace {

// The type of "reader" selects the overload of base::GetInt and the like that writes to a
// reference.
template <class T>
DataBase Read(const base::JsonValue& entry, void (*reader)(base::JsonValue, std::string_view, T&)) {
    T value{};
    reader(entry, "value", value);
    return {value};
}

}  // namespace

DataBase DataBase::Deserialize(const base::JsonValue& entry) {
    const int32_t type = base::GetInt(entry, "type", 0);
    switch (static_cast<DataType>(type)) {
        case DataType::Int:
            return Read<int32_t>(entry, base::GetInt);
        case DataType::String:
            return Read<std::string>(entry, base::GetString);
        case DataType::Float:
            // The database holds a float as text, so it is read as a string first.
            return {ParseDecimal(std::get<std::string>(Read<std::string>(entry, base::GetString).value))};
        case DataType::Bool:
            return Read<bool>(entry, base::GetBool);
        case DataType::Long:
            return Read<int64_t>(entry, base::GetLong);
    }
    // Reached for an unknown code, since each known case returns.
    throw std::out_of_range(fmt::format("The settings database has no type {}", type));
}

}  // namespace battle
