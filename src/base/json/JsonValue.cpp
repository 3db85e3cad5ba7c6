/*
 * Gives typed, checked access to the values of a parsed rapidjson tree without copying them.
 * Accessors that need a certain type call Expect(), which asks Type() and throws before the
 * pointer is followed. A default JsonValue holds a null pointer, which Type() reports as Null, a
 * type that no caller of Expect() accepts. Lookups by key end in Find(), while iteration goes
 * through MemberAt().
 */
#include "base/json/JsonValue.h"

#include <fmt/format.h>
#include <rapidjson/document.h>

#include <algorithm>
#include <initializer_list>

#include "base/diagnostics/ILHelper.h"
#include "base/json/JsonError.h"
#include "base/text/EnumNames.h"

namespace base {

BOOST_DESCRIBE_ENUM(JsonType, Null, Object, Array, String, Int, Long, Double, Boolean)

namespace {

std::string_view TextOf(const rapidjson::Value& value) {
    return {value.GetString(), value.GetStringLength()};
}

// The first accepted type is the one named in the message, so callers list their main type first
// and never pass an empty list.
void Expect(JsonValue value, std::initializer_list<JsonType> accepted) {
    const JsonType type = value.Type();
    if (std::ranges::find(accepted, type) != accepted.end()) return;
    throw JsonError(
        fmt::format("The JSON value has the type {}, not {}", EnumName(type), EnumName(*accepted.begin())));
}

}  // namespace

JsonType JsonValue::Type() const {
    if (!value) return JsonType::Null;
    switch (value->GetType()) {
        case rapidjson::kNullType:
            return JsonType::Null;
        case rapidjson::kFalseType:
        case rapidjson::kTrueType:
            return JsonType::Boolean;
        case rapidjson::kObjectType:
            return JsonType::Object;
        case rapidjson::kArrayType:
            return JsonType::Array;
        case rapidjson::kStringType:
            return JsonType::String;
        case rapidjson::kNumberType:
            break;
    }
    // The narrowest type wins: 5 is an Int, 3000000000 a Long, and 9223372036854775808, one beyond
    // the signed 64-bit range, a Double.
    return value->IsInt() ? JsonType::Int : value->IsInt64() ? JsonType::Long : JsonType::Double;
}

int32_t JsonValue::Count() const {
    Expect(*this, {JsonType::Array, JsonType::Object});
    return static_cast<int32_t>(value->IsArray() ? value->Size() : value->MemberCount());
}

JsonValue JsonValue::operator[](int32_t index) const {
    // Count() also rejects values that are neither array nor object, but it isn't reached for a
    // negative index.
    if (index < 0 || index >= Count()) ILHelper::ArrayOutOfRange();
    return value->IsArray() ? JsonValue(value->Begin()[index]) : MemberAt(index).value;
}

JsonValue JsonValue::operator[](std::string_view key) const {
    // Find() returns nullopt for a wrong type as well, so without this check the error would blame
    // a missing key.
    Expect(*this, {JsonType::Object});
    const auto member = Find(key);
    if (!member) throw JsonError(fmt::format("The JSON object lacks \"{}\"", key));
    return *member;
}

std::optional<JsonValue> JsonValue::Find(std::string_view key) const {
    if (Type() != JsonType::Object) return std::nullopt;
    // Searches backwards, so {"a":1,"a":2} gives 2 for "a". Each lookup is linear in the number of
    // members.
    for (auto member = value->MemberEnd(); member != value->MemberBegin();) {
        --member;
        if (TextOf(member->name) == key) return JsonValue(member->value);
    }
    return std::nullopt;
}

std::optional<JsonValue> JsonValue::Find(std::string_view key, JsonType type) const {
    const auto member = Find(key);
    // The match is exact, unlike in AsLong(): asking for a Long doesn't find 5, which is an Int.
    return member && member->Type() == type ? member : std::nullopt;
}

JsonMembers JsonValue::Members() const {
    Expect(*this, {JsonType::Object});
    return JsonMembers(*this);
}

JsonMember JsonValue::MemberAt(int32_t index) const {
    Expect(*this, {JsonType::Object});
    if (index < 0 || index >= Count()) ILHelper::ArrayOutOfRange();
    const auto member = value->MemberBegin() + index;
    return {TextOf(member->name), JsonValue(member->value)};
}

int32_t JsonValue::AsInt() const {
    Expect(*this, {JsonType::Int});
    return value->GetInt();
}

int64_t JsonValue::AsLong() const {
    Expect(*this, {JsonType::Long, JsonType::Int});
    return value->GetInt64();
}

double JsonValue::AsDouble() const {
    // Whole numbers beyond 53 bits are rounded: 9007199254740993 becomes 9007199254740992.
    Expect(*this, {JsonType::Double, JsonType::Int, JsonType::Long});
    return value->GetDouble();
}

bool JsonValue::AsBool() const {
    Expect(*this, {JsonType::Boolean});
    return value->GetBool();
}

std::string_view JsonValue::AsString() const {
    Expect(*this, {JsonType::String});
    return TextOf(*value);
}

}  // namespace base
