/*
 * Reads optional members of JSON values, and writes objects and arrays around callbacks. A typical
 * reader looks up the member, converts it with one of the functions ending in "Of", and lets
 * Assign(), Call() or value_or() decide what happens without a result. The readers of arrays share
 * Walk(). The overloads of WriteObject() and WriteArray() each lead to one that writes the start,
 * runs the action and writes the end. CopyValue() connects both sides by passing a value that was
 * read to a writer.
 */
#include "base/json/JsonExtensions.h"

#include <fmt/format.h>

#include <stdexcept>
#include <utility>

namespace base {
inline namespace JsonExtensions {
namespace {

// Each of these functions converts a value to one type, or returns nullopt if the value doesn't fit.

std::optional<int32_t> IntOf(JsonValue value) {
    // A Long is refused rather than cut to 32 bits.
    if (value.Type() != JsonType::Int) return std::nullopt;
    return value.AsInt();
}

std::optional<int64_t> LongOf(JsonValue value) {
    if (value.Type() != JsonType::Int && value.Type() != JsonType::Long) return std::nullopt;
    return value.AsLong();
}

std::optional<double> DoubleOf(JsonValue value) {
    if (value.Type() == JsonType::Double) return value.AsDouble();
    // The optional converts as a whole, so nullopt stays nullopt. Integers beyond 2^53 may be
    // rounded, because a double can't hold them all.
    return LongOf(value);
}

std::optional<bool> BoolOf(JsonValue value) {
    if (value.Type() == JsonType::Boolean) return value.AsBool();
    // Only an Int is accepted in place of a Boolean. A Long or a Double gives nullopt, whatever
    // its value.
    if (value.Type() == JsonType::Int) return value.AsInt() != 0;
    return std::nullopt;
}

std::optional<std::string_view> StringOf(JsonValue value) {
    if (value.Type() != JsonType::String) return std::nullopt;
    return value.AsString();
}

std::optional<std::string> AnyTextOf(JsonValue value) {
    switch (value.Type()) {
        case JsonType::String:
            return std::string(value.AsString());
        case JsonType::Int:
        case JsonType::Long:
            return fmt::to_string(value.AsLong());
        case JsonType::Double:
            // fmt writes the shortest text that reads back as the same double, so 0.1 becomes
            // "0.1".
            return fmt::to_string(value.AsDouble());
        case JsonType::Boolean:
            return value.AsBool() ? "True" : "False";
        // Null, arrays and objects count as unsuitable, so they leave the caller's variable
        // unchanged.
        default:
            return std::nullopt;
    }
}

std::optional<JsonValue> CollectionOf(JsonValue value) {
    if (value.Type() != JsonType::Array && value.Type() != JsonType::Object) return std::nullopt;
    return value;
}

// Returns the member as converted by "of", or nullopt if the member is missing or doesn't fit.
template <class T>
std::optional<T> Read(JsonValue data, std::string_view key, std::optional<T> (*of)(JsonValue)) {
    // The result doesn't tell a missing member from one of the wrong type. A reader that needs the
    // difference, such as GetBoolValue(), has to call Find() itself.
    const auto member = data.Find(key);
    return member ? of(*member) : std::nullopt;
}

// The variable has its own type parameter, so that a string_view can be assigned to a std::string
// or to an optional one.
template <class T, class Variable>
void Assign(const std::optional<T>& value, Variable& variable) {
    if (value) variable = *value;
}

template <class T, class Argument>
void Call(const std::optional<T>& value, FunctionRef<void(Argument)> callback) {
    if (value) callback(*value);
}

// Visits the items by position and passes that position on, not the number of the step: for three
// items in reverse, the callback gets 2, 1, 0. An empty collection causes no calls.
template <class Callback>
void Walk(JsonValue items, bool inverse, Callback callback) {
    const int32_t count = items.Count();
    for (int32_t step = 0; step < count; step++) {
        const int32_t index = inverse ? count - 1 - step : step;
        callback(items[index], index);
    }
}

// For an empty collection onEmpty is the only callback that runs, because Walk() then has no
// steps.
void WalkOrReportEmpty(JsonValue items, ValueCallback callback, OptionalCallback onEmpty, bool inverse) {
    if (items.Count() == 0 && onEmpty) (*onEmpty)();
    Walk(items, inverse, [&](JsonValue item, int32_t) { callback(item); });
}

}  // namespace

void GetInt(JsonValue data, std::string_view key, int32_t& variable) {
    Assign(Read(data, key, IntOf), variable);
}

void GetInt(JsonValue data, std::string_view key, int32_t& variable, int32_t defaultValue) {
    variable = Read(data, key, IntOf).value_or(defaultValue);
}

void GetIntValue(JsonValue data, std::string_view key, FunctionRef<void(int32_t)> callback) {
    Call(Read(data, key, IntOf), callback);
}

void GetLong(JsonValue data, std::string_view key, int64_t& variable) {
    Assign(Read(data, key, LongOf), variable);
}

void GetLong(JsonValue data, std::string_view key, int64_t& variable, int64_t defaultValue) {
    variable = Read(data, key, LongOf).value_or(defaultValue);
}

void GetDouble(JsonValue data, std::string_view key, double& variable) {
    Assign(Read(data, key, DoubleOf), variable);
}

void GetBool(JsonValue data, std::string_view key, bool& variable) {
    Assign(Read(data, key, BoolOf), variable);
}

void GetBool(JsonValue data, std::string_view key, bool& variable, bool defaultValue) {
    variable = Read(data, key, BoolOf).value_or(defaultValue);
}

// A missing member calls neither function. If the member exists, 1 calls callback(true), while
// null or "yes" calls isNullCallback, if there is one.
void GetBoolValue(JsonValue data, std::string_view key, FunctionRef<void(bool)> callback,
                  OptionalCallback isNullCallback) {
    const auto member = data.Find(key);
    if (!member) return;
    if (const auto value = BoolOf(*member)) {
        callback(*value);
    } else if (isNullCallback) {
        (*isNullCallback)();
    }
}

void GetString(JsonValue data, std::string_view key, std::string& variable) {
    Assign(Read(data, key, StringOf), variable);
}

void GetString(JsonValue data, std::string_view key, std::optional<std::string>& variable) {
    // If nothing suitable is found, a string that the optional already holds stays. It isn't reset
    // to nullopt.
    Assign(Read(data, key, StringOf), variable);
}

void GetString(JsonValue data, std::string_view key, std::string& variable, std::string_view defaultValue) {
    variable = Read(data, key, StringOf).value_or(defaultValue);
}

void GetStringValue(JsonValue data, std::string_view key, FunctionRef<void(std::string_view)> callback) {
    Call(Read(data, key, StringOf), callback);
}

void GetStringAnyway(JsonValue data, std::string_view key, std::string& variable) {
    Assign(Read(data, key, AnyTextOf), variable);
}

void GetStringValueAnyway(JsonValue data, std::string_view key,
                          FunctionRef<void(std::string_view)> callback) {
    // For this reader the string_view points into a temporary string, so the callback must copy
    // the text if it is needed later.
    Call(Read(data, key, AnyTextOf), callback);
}

void GetTime(JsonValue data, std::string_view key, DateTime& variable) {
    // The assignment comes after the conversion, so the variable keeps its value if
    // UnixTimeToDateTime() throws.
    if (const auto milliseconds = Read(data, key, LongOf)) variable = UnixTimeToDateTime(*milliseconds);
}

DateTime UnixTimeToDateTime(int64_t milliseconds) {
    using std::chrono::floor;
    using Milliseconds = std::chrono::milliseconds;
    // Negative numbers lie before 1970: -1 is the last millisecond of 1969. The limits are rounded
    // down to whole milliseconds, so a time in the same millisecond as MaxDateTime still passes.
    const std::chrono::sys_time<Milliseconds> time{Milliseconds(milliseconds)};
    // Compared in milliseconds: in ticks a far-off time would overflow.
    if (time < floor<Milliseconds>(MinDateTime) || time > floor<Milliseconds>(MaxDateTime))
        throw std::out_of_range("The time lies outside the years 1 to 9999");
    // Converts to the ticks of DateTime, which the range check has to precede.
    return time;
}

void GetObject(JsonValue data, std::string_view key, ValueCallback callback) {
    if (const auto member = data.Find(key)) callback(*member);
}

void GetObject(JsonValue data, std::string_view key, ValueCallback callback,
               FunctionRef<void()> isNullCallback) {
    // The inner GetObject() skips the lambda if the member is missing, so neither callback runs
    // then. Only a member that is present and null reaches isNullCallback.
    GetObject(data, key, [&](JsonValue member) {
        member.Type() == JsonType::Null ? isNullCallback() : callback(member);
    });
}

// Ignores anything but an array, even without calling onEmptyArrayCallback. The overloads with a
// key use CollectionOf() instead, which lets objects through as well.
void GetArray(JsonValue value, ValueCallback callback, OptionalCallback onEmptyArrayCallback, bool inverse) {
    if (value.Type() != JsonType::Array) return;
    WalkOrReportEmpty(value, callback, onEmptyArrayCallback, inverse);
}

void GetArray(JsonValue data, std::string_view key, ValueCallback callback,
              OptionalCallback onEmptyArrayCallback, bool inverse) {
    const auto items = Read(data, key, CollectionOf);
    if (items) WalkOrReportEmpty(*items, callback, onEmptyArrayCallback, inverse);
}

void GetArray(JsonValue data, std::string_view key, FunctionRef<void(JsonValue, int32_t)> callback,
              bool inverse) {
    if (const auto items = Read(data, key, CollectionOf)) Walk(*items, inverse, callback);
}

void GetArrayWithInit(JsonValue data, std::string_view key, FunctionRef<void(int32_t)> initCallback,
                      ValueCallback callback, bool inverse) {
    const auto items = Read(data, key, CollectionOf);
    if (!items) return;
    // Comes before the first element, so the callback can prepare storage for that many. No
    // callback for an empty collection is passed on, because this one already learns of a count of
    // 0.
    initCallback(items->Count());
    WalkOrReportEmpty(*items, callback, {}, inverse);
}

// Treats a lone value as a list of one: 5 and [5] both lead to a single call with 5. Null isn't an
// array either, so it reaches the callback too. onEmptyArrayCallback can run only for [].
void GetArrayOrItem(JsonValue value, ValueCallback callback, OptionalCallback onEmptyArrayCallback,
                    bool inverse) {
    if (value.Type() == JsonType::Array) {
        GetArray(value, callback, onEmptyArrayCallback, inverse);
    } else {
        callback(value);
    }
}

void GetArrayOrItem(JsonValue data, std::string_view key, ValueCallback callback,
                    OptionalCallback onEmptyArrayCallback, bool inverse) {
    GetObject(data, key,
              [&](JsonValue member) { GetArrayOrItem(member, callback, onEmptyArrayCallback, inverse); });
}

JsonWriter& WriteObject(JsonWriter& writer, std::string_view name) {
    // The lambda has no parameter, which selects the overload for FunctionRef<void()>.
    return WriteObject(writer, name, [] {});
}

JsonWriter& WriteObject(JsonWriter& writer, std::string_view name, FunctionRef<void()> action) {
    writer.Name(name);
    return WriteObject(writer, action);
}

JsonWriter& WriteObject(JsonWriter& writer, std::string_view name, FunctionRef<void(JsonWriter&)> action) {
    writer.Name(name);
    return WriteObject(writer, action);
}

// Adapts the action to the overload below, so that the start and end are written in one place. The
// temporary lambda lives until that call returns, and the action has run by then.
JsonWriter& WriteObject(JsonWriter& writer, FunctionRef<void()> action) {
    return WriteObject(writer, [&](JsonWriter&) { action(); });
}

// The action must write a name before each value and close whatever it opens, because EndObject()
// has to match this StartObject(). Returning the writer lets calls be chained.
JsonWriter& WriteObject(JsonWriter& writer, FunctionRef<void(JsonWriter&)> action) {
    writer.StartObject();
    action(writer);
    writer.EndObject();
    return writer;
}

JsonWriter& WriteArray(JsonWriter& writer, std::string_view name, FunctionRef<void()> action) {
    return WriteArray(writer, name, [&](JsonWriter&) { action(); });
}

// The name has to come before the array starts, so this suits a member of an object. Inside the
// action, elements are written without names.
JsonWriter& WriteArray(JsonWriter& writer, std::string_view name, FunctionRef<void(JsonWriter&)> action) {
    writer.Name(name);
    writer.StartArray();
    action(writer);
    writer.EndArray();
    return writer;
}

// Writes one complete value at the writer's current position, so inside an object the caller must
// write the name first. Arrays and objects recurse, and the use of the stack grows with the depth
// of nesting.
void CopyValue(JsonWriter& writer, const JsonValue& value) {
    switch (value.Type()) {
        case JsonType::Null:
            return writer.Null();
        case JsonType::String:
            return writer.Value(value.AsString());
        case JsonType::Int:
        case JsonType::Long:
            // An Int widens to 64 bits without loss, so both integer types share this call.
            return writer.Value(value.AsLong());
        case JsonType::Double:
            return writer.Value(value.AsDouble());
        case JsonType::Boolean:
            return writer.Value(value.AsBool());
        case JsonType::Array:
            writer.StartArray();
            for (int32_t i = 0; i < value.Count(); i++) CopyValue(writer, value[i]);
            return writer.EndArray();
        case JsonType::Object:
            writer.StartObject();
            for (const auto& [name, member] : value.Members()) {
                // Each name goes directly before its value, which may itself be a whole object or
                // array.
                writer.Name(name);
                CopyValue(writer, member);
            }
            return writer.EndObject();
    }
}

}  // namespace JsonExtensions

}  // namespace base
