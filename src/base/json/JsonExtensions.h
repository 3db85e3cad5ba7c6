#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "base/FunctionRef.h"
#include "base/json/JsonValue.h"
#include "base/json/JsonWriter.h"
#include "base/text/DateTime.h"
#include "base/text/EnumNames.h"

namespace base {

// These functions read and write JSON. The comment of each reader names the types that it accepts. If "data"
// has no member of such a type, the variable keeps its value or gets the default, and no callback is called.
// The namespace is inline, so that callers can write GetInt(data, "level", level) without a prefix.
inline namespace JsonExtensions {

using ValueCallback = FunctionRef<void(JsonValue)>;
using OptionalCallback = std::optional<FunctionRef<void()>>;

// Reads an Int.
void GetInt(JsonValue data, std::string_view key, int32_t& variable);
void GetInt(JsonValue data, std::string_view key, int32_t& variable, int32_t defaultValue);
[[nodiscard]] int32_t GetInt(JsonValue data, std::string_view key,
                             const std::same_as<int32_t> auto& defaultValue) {
    int32_t value = defaultValue;
    GetInt(data, key, value);
    return value;
}
void GetIntValue(JsonValue data, std::string_view key, FunctionRef<void(int32_t)> callback);

// Reads an Int or a Long.
void GetLong(JsonValue data, std::string_view key, int64_t& variable);
void GetLong(JsonValue data, std::string_view key, int64_t& variable, int64_t defaultValue);

// Reads any number.
void GetDouble(JsonValue data, std::string_view key, double& variable);

// Reads a Boolean, or an Int, where only 0 is false.
void GetBool(JsonValue data, std::string_view key, bool& variable);
void GetBool(JsonValue data, std::string_view key, bool& variable, bool defaultValue);
// Calls isNullCallback if the member has another type.
void GetBoolValue(JsonValue data, std::string_view key, FunctionRef<void(bool)> callback,
                  OptionalCallback isNullCallback = {});

// Reads a String.
void GetString(JsonValue data, std::string_view key, std::string& variable);
void GetString(JsonValue data, std::string_view key, std::optional<std::string>& variable);
void GetString(JsonValue data, std::string_view key, std::string& variable, std::string_view defaultValue);
void GetStringValue(JsonValue data, std::string_view key, FunctionRef<void(std::string_view)> callback);

// Reads a String, or the text of a number or Boolean ("True", "False").
void GetStringAnyway(JsonValue data, std::string_view key, std::string& variable);
void GetStringValueAnyway(JsonValue data, std::string_view key, FunctionRef<void(std::string_view)> callback);

// Reads a String that names an enumerator, in its exact case.
template <DescribedEnum E>
void GetEnum(JsonValue data, std::string_view key, E& variable) {
    GetStringValue(data, key, [&](std::string_view name) {
        if (const auto value = EnumFromName<E>(name)) variable = *value;
    });
}
template <DescribedEnum E>
void GetEnumValue(JsonValue data, std::string_view key, FunctionRef<void(E)> callback) {
    GetStringValue(data, key, [&](std::string_view name) {
        if (const auto value = EnumFromName<E>(name)) callback(*value);
    });
}
// Returns false, and sets the variable to its zero value, if the value names no enumerator.
template <DescribedEnum E>
bool GetEnumValue(JsonValue value, E& variable) {
    const auto read = value.Type() == JsonType::String ? EnumFromName<E>(value.AsString()) : std::nullopt;
    variable = read.value_or(E{});
    return read.has_value();
}

// Reads an Int or a Long, in milliseconds since 1970. Throws like UnixTimeToDateTime.
void GetTime(JsonValue data, std::string_view key, DateTime& variable);
// Throws std::out_of_range outside the years 1 to 9999.
DateTime UnixTimeToDateTime(int64_t milliseconds);

// Reads a value of any type. For null, the second overload calls isNullCallback instead.
void GetObject(JsonValue data, std::string_view key, ValueCallback callback);
void GetObject(JsonValue data, std::string_view key, ValueCallback callback,
               FunctionRef<void()> isNullCallback);

// Calls back for each element of an array, in reverse order if "inverse" is set.
void GetArray(JsonValue value, ValueCallback callback, OptionalCallback onEmptyArrayCallback = {},
              bool inverse = false);
// These two also accept an object, and call back for the values of its members.
void GetArray(JsonValue data, std::string_view key, ValueCallback callback,
              OptionalCallback onEmptyArrayCallback = {}, bool inverse = false);
void GetArray(JsonValue data, std::string_view key, FunctionRef<void(JsonValue, int32_t index)> callback,
              bool inverse = false);
// Calls initCallback with the count first, even if that is 0.
void GetArrayWithInit(JsonValue data, std::string_view key, FunctionRef<void(int32_t count)> initCallback,
                      ValueCallback callback, bool inverse = false);

// Calls back for each element of an array, or for the value itself if it isn't an array.
void GetArrayOrItem(JsonValue value, ValueCallback callback, OptionalCallback onEmptyArrayCallback = {},
                    bool inverse = false);
void GetArrayOrItem(JsonValue data, std::string_view key, ValueCallback callback,
                    OptionalCallback onEmptyArrayCallback = {}, bool inverse = false);

// Writes a value that was read, with everything nested in it.
void CopyValue(JsonWriter& writer, const JsonValue& value);

// Writes a number, bool or string. An absent string becomes null.
template <class T>
JsonWriter& WriteProperty(JsonWriter& writer, std::string_view name, const T& value) {
    writer.Name(name);
    writer.Value(value);
    return writer;
}

JsonWriter& WriteObject(JsonWriter& writer, std::string_view name);
JsonWriter& WriteObject(JsonWriter& writer, std::string_view name, FunctionRef<void()> action);
JsonWriter& WriteObject(JsonWriter& writer, std::string_view name, FunctionRef<void(JsonWriter&)> action);
// These two write an object without a name: an element of an array, or the whole text.
JsonWriter& WriteObject(JsonWriter& writer, FunctionRef<void()> action);
JsonWriter& WriteObject(JsonWriter& writer, FunctionRef<void(JsonWriter&)> action);

JsonWriter& WriteArray(JsonWriter& writer, std::string_view name, FunctionRef<void()> action);
JsonWriter& WriteArray(JsonWriter& writer, std::string_view name, FunctionRef<void(JsonWriter&)> action);

}  // namespace JsonExtensions
}  // namespace base
