#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <variant>

namespace base {
class JsonValue;
}

namespace battle {

// The type codes of the settings database.
enum class DataType : int32_t { Int = 0, String = 1, Float = 2, Bool = 3, Long = 4 };

// The value of a parameter. A fixed-point number is stored as an int64_t, its RawValue.
struct DataBase {
    std::variant<int32_t, std::string, float, bool, int64_t> value;

    DataType type() const { return static_cast<DataType>(value.index()); }

    // The value when it is of type T, else null.
    template <class T>
    const T* Get() const {
        return std::get_if<T>(&value);
    }

    // Reads an entry of the settings database. Throws for an unknown type.
    static DataBase Deserialize(const base::JsonValue& entry);

    friend bool operator==(const DataBase&, const DataBase&) = default;
};

namespace DataFactory {

inline DataBase Create(int32_t value) { return {value}; }
inline DataBase Create(int64_t value) { return {value}; }
inline DataBase Create(float value) { return {value}; }
inline DataBase Create(bool value) { return {value}; }
inline DataBase Create(std::string_view value) { return {std::string(value)}; }
// Without this overload a string literal would become a bool.
inline DataBase Create(const char* value) { return {std::string(value)}; }

}  // namespace DataFactory

}  // namespace battle
