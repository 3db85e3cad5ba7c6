#pragma once

#include <rapidjson/fwd.h>

#include <cstdint>
#include <iterator>
#include <optional>
#include <string_view>

namespace base {

// A whole number is an Int when 32 bits hold it, a Long when 64 bits do, else a Double.
enum class JsonType { Null, Object, Array, String, Int, Long, Double, Boolean };

struct JsonMember;
class JsonMembers;

// A value inside a JsonDocument: as light as a pointer, and valid as long as the document. By default JSON
// null. Access to a missing value or a wrong type throws JsonError, except through JsonExtensions.
class JsonValue {
public:
    JsonValue() = default;
    explicit JsonValue(const rapidjson::Value& value) : value(&value) {}

    JsonType Type() const;

    // The number of elements or members.
    int32_t Count() const;
    // The element, or the value of the member, at this index.
    JsonValue operator[](int32_t index) const;

    JsonValue operator[](std::string_view key) const;
    // Returns nullopt if this isn't an object with that key. The last of several equal keys counts.
    std::optional<JsonValue> Find(std::string_view key) const;
    // Returns nullopt if the member is missing or has another type.
    std::optional<JsonValue> Find(std::string_view key, JsonType type) const;
    // Iterates in the order of the text: for (auto [name, value] : data.Members()).
    JsonMembers Members() const;
    JsonMember MemberAt(int32_t index) const;

    int32_t AsInt() const;
    int64_t AsLong() const;
    double AsDouble() const;
    bool AsBool() const;
    // The text is valid as long as the document.
    std::string_view AsString() const;

private:
    const rapidjson::Value* value = nullptr;
};

struct JsonMember {
    std::string_view name;
    JsonValue value;
};

class JsonMembers {
public:
    explicit JsonMembers(JsonValue object) : object(object), count(object.Count()) {}

    JsonMembers begin() const { return *this; }
    std::default_sentinel_t end() const { return {}; }

    JsonMember operator*() const { return object.MemberAt(index); }
    JsonMembers& operator++() {
        index++;
        return *this;
    }
    bool operator==(std::default_sentinel_t) const { return index == count; }

private:
    JsonValue object;
    int32_t index = 0;
    int32_t count;
};

}  // namespace base
