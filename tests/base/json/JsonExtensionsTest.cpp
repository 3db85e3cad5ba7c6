/*
 * Checks the helper functions that read members of JSON objects into variables or pass them to
 * callbacks, and those that write nested JSON. The readers do not throw for a missing key or a
 * wrong type: they leave the variable alone, use a default or skip the callback. A time out of
 * range is the exception and does throw. Most tests are tables of inputs and expected results;
 * Read and Calls turn what a reader did into a value that can be compared.
 */
#include "base/json/JsonExtensions.h"

#include <stdexcept>
#include <string>
#include <vector>

#include "base/json/JsonDocument.h"

// Outside of namespace base, like most callers, so that the functions have to be found from there.
namespace game {

// None is declared first but Revive has the value 0, so a test can tell the first enumerator from
// the zero value.
enum class Booster { None = -2, Revive = 0, Heal = 1 };
// Makes the names known to Boost.Describe, and has to stand in the namespace of the enumeration.
// An enumerator missing from this list has no name there.
BOOST_DESCRIBE_ENUM(Booster, None, Revive, Heal)

namespace {

using base::DateTime;
using base::JsonDocument;
using base::JsonValue;
using base::JsonWriter;
using std::nullopt;

// Reads the member "a" into "first" and "second", which differ. If both are equal afterwards, it was read.
template <class T, class Reader>
std::optional<T> Read(JsonValue data, T first, T second, Reader reader) {
    // With the starts 1 and 2, a member 5 leaves 5 in both, while a skipped one leaves them
    // different. Two starts are needed because a single one could equal the member by chance.
    reader(data, "a", first);
    reader(data, "a", second);
    return first == second ? std::optional<T>(first) : nullopt;
}

TEST(JsonExtensionsTest, ReadersTakeTheirTypesAndLeaveTheRest) {
    // An empty optional means that the reader must leave its variable unchanged.
    struct Case {
        const char* data;
        std::optional<int32_t> asInt;
        std::optional<int64_t> asLong;
        std::optional<double> asDouble;
        std::optional<bool> asBool;
        std::optional<std::string> asString;
        std::optional<std::string> anyway;
    };
    // An Int is taken by the readers for int, long, double and bool, where 0 is false. A Long is
    // no bool, and 5.0 is a double but no int, even though it is whole. GetStringAnyway also turns
    // numbers and bools into text, with "False" capitalized and 5.0 shortened to "5", but takes
    // neither null nor lists.
    const Case cases[] = {
        {R"({"a": 5})", 5, 5, 5.0, true, nullopt, "5"},
        {R"({"a": 0})", 0, 0, 0.0, false, nullopt, "0"},
        {R"({"a": -3000000000})", nullopt, -3000000000, -3e9, nullopt, nullopt, "-3000000000"},
        {R"({"a": 5.0})", nullopt, nullopt, 5.0, nullopt, nullopt, "5"},
        {R"({"a": 0.1})", nullopt, nullopt, 0.1, nullopt, nullopt, "0.1"},
        {R"({"a": 9223372036854775808})", nullopt, nullopt, 0x1p63, nullopt, nullopt,
         "9.223372036854776e+18"},
        {R"({"a": "5"})", nullopt, nullopt, nullopt, nullopt, "5", "5"},
        {R"({"a": ""})", nullopt, nullopt, nullopt, nullopt, "", ""},
        {R"({"a": false})", nullopt, nullopt, nullopt, false, nullopt, "False"},
        {R"({"a": null})", {}, {}, {}, {}, {}, {}},
        {R"({"a": [5]})", {}, {}, {}, {}, {}, {}},
        {R"({"b": 5})", {}, {}, {}, {}, {}, {}},
        {R"(["a", 5])", {}, {}, {}, {}, {}, {}},
        {R"("a")", {}, {}, {}, {}, {}, {}},
        {R"(null)", {}, {}, {}, {}, {}, {}},
    };
    for (const Case& expected : cases) {
        SCOPED_TRACE(expected.data);
        const JsonDocument document(expected.data);
        const JsonValue data = document.Root();
        // These are strings and not literals, because Read deduces the type of its result from
        // them.
        const std::string one = "one", two = "two";
        // The readers are wrapped in lambdas because an overloaded function cannot be passed by
        // its name alone. The references let the reader change the variable inside Read.
        EXPECT_EQ(Read(data, 1, 2, [](auto&... a) { GetInt(a...); }), expected.asInt);
        EXPECT_EQ(Read(data, int64_t{1}, int64_t{2}, [](auto&... a) { GetLong(a...); }), expected.asLong);
        EXPECT_EQ(Read(data, 1.0, 2.0, [](auto&... a) { GetDouble(a...); }), expected.asDouble);
        EXPECT_EQ(Read(data, false, true, [](auto&... a) { GetBool(a...); }), expected.asBool);
        EXPECT_EQ(Read(data, one, two, [](auto&... a) { GetString(a...); }), expected.asString);
        EXPECT_EQ(Read(data, one, two, [](auto&... a) { GetStringAnyway(a...); }), expected.anyway);
    }
}

TEST(JsonExtensionsTest, DefaultsStandInForWhatIsNotTaken) {
    const JsonDocument document(R"({"number": 5, "text": "t", "null": null})");
    const JsonValue data = document.Root();
    int32_t number = 1;
    int64_t large = 1;
    bool flag = false;
    std::string text = "1";

    GetInt(data, "number", number, 7);
    EXPECT_EQ(number, 5);
    // With a default, a member of the wrong type replaces the 5 read before; without one the
    // variable would keep it.
    GetInt(data, "text", number, 7);
    EXPECT_EQ(number, 7);
    // A constant cannot be a variable to read into, so these calls use the form that returns the
    // result and takes the default as its third argument.
    constexpr int32_t DefaultLevel = 9;
    EXPECT_EQ(GetInt(data, "number", DefaultLevel), 5);
    EXPECT_EQ(GetInt(data, "null", DefaultLevel), 9);
    // This default does not fit into 32 bits, which would show if it were narrowed on the way.
    GetLong(data, "null", large, int64_t{1} << 40);
    EXPECT_EQ(large, int64_t{1} << 40);
    GetBool(data, "text", flag, true);
    EXPECT_TRUE(flag);
    GetString(data, "text", text, "default");
    EXPECT_EQ(text, "t");
    // The value is null and not an object, which counts like a missing key.
    GetString(JsonValue(), "text", text, "default");
    EXPECT_EQ(text, "default");
}

TEST(JsonExtensionsTest, EnumerationsAreReadByTheirExactName) {
    const JsonDocument document(R"({"known": "Heal", "unknown": "heal", "empty": "", "number": 1})");
    const JsonValue data = document.Root();
    Booster booster = Booster::None;
    for (const char* key : {"unknown", "empty", "number", "absent"}) {
        GetEnum(data, key, booster);
        EXPECT_EQ(booster, Booster::None) << key;
        // Fails the test if the callback is run for a member that names no enumerator.
        GetEnumValue<Booster>(data, key, [&](Booster) { ADD_FAILURE() << key; });
    }
    GetEnum(data, "known", booster);
    EXPECT_EQ(booster, Booster::Heal);
    // The variable holds Heal, so the first call with Heal sets None, and a second call would set
    // Heal again. None at the end therefore proves a single call with the right value.
    GetEnumValue<Booster>(data, "known",
                          [&](Booster value) { booster = value == booster ? Booster::None : value; });
    EXPECT_EQ(booster, Booster::None);

    EXPECT_TRUE(GetEnumValue(data["known"], booster));
    EXPECT_EQ(booster, Booster::Heal);
    for (const char* key : {"unknown", "empty", "number"}) {
        // Set to None so that the Revive expected below must come from the failed call. Unlike
        // GetEnum, this form overwrites the variable on failure, with the value 0.
        booster = Booster::None;
        EXPECT_FALSE(GetEnumValue(data[key], booster)) << key;
        EXPECT_EQ(booster, Booster::Revive) << key;
    }
}

TEST(JsonExtensionsTest, TimesAreMillisecondsSince1970) {
    using namespace std::chrono;
    struct Moment {
        int64_t milliseconds;
        DateTime time;
    };
    // The last two are the limits of the range: the start of year 1 and the last millisecond of
    // year 9999. 86'400'001 is one day and one millisecond.
    const Moment moments[] = {
        {0, sys_days(1970y / 1 / 1)},
        {86'400'001, sys_days(1970y / 1 / 2) + 1ms},
        {-62'135'596'800'000, base::MinDateTime},
        {253'402'300'799'999, sys_days(9999y / 12 / 31) + 24h - 1ms},
    };
    for (const auto& [milliseconds, time] : moments)
        EXPECT_EQ(base::UnixTimeToDateTime(milliseconds), time) << milliseconds;
    // The first two lie one millisecond outside of the limits; the other two are the extremes of
    // the type.
    for (int64_t outside : {-62'135'596'800'001, 253'402'300'800'000, INT64_MIN, INT64_MAX})
        EXPECT_THROW(base::UnixTimeToDateTime(outside), std::out_of_range) << outside;

    const JsonDocument document(R"({"time": 86400000, "late": 1000000000000000, "text": "0"})");
    DateTime time = base::MinDateTime;
    GetTime(document.Root(), "text", time);
    EXPECT_EQ(time, base::MinDateTime);
    // A number too large for a time throws, whereas the text above is skipped like any other wrong
    // type.
    EXPECT_THROW(GetTime(document.Root(), "late", time), std::out_of_range);
    GetTime(document.Root(), "time", time);
    EXPECT_EQ(time, sys_days(1970y / 1 / 2));
}

// Records the callbacks of the readers with their arguments.
class Calls {
public:
    // One entry for each call in the order of the calls, separated by spaces; empty if there was
    // none.
    std::string text;

    auto Value() {
        // The callback keeps a pointer to this object, which therefore has to outlive the read.
        return [this](JsonValue value) { Add(TextOf(value)); };
    }
    auto ValueAt() {
        // The second parameter is what makes GetArray pass the index as well.
        return [this](JsonValue value, int32_t index) { Add(TextOf(value) + "@" + std::to_string(index)); };
    }
    auto Number() {
        // Also used for bools, which convert to 0 or 1, so true is recorded as "(1)".
        return [this](int64_t number) { Add("(" + std::to_string(number) + ")"); };
    }
    auto Text() {
        return [this](std::string_view value) { Add("'" + std::string(value) + "'"); };
    }
    auto Nothing() {
        return [this] { Add("nothing"); };
    }

private:
    void Add(const std::string& call) { text += (text.empty() ? "" : " ") + call; }
    static std::string TextOf(JsonValue value) {
        // Only an Int is written out; null, lists and objects all appear as "other".
        return value.Type() == base::JsonType::Int ? std::to_string(value.AsInt()) : "other";
    }
};

TEST(JsonExtensionsTest, CallbacksGetWhatTheReaderTakes) {
    const JsonDocument document(R"({
        "list": [1, 2, null], "none": [], "object": {"x": 1, "y": 2}, "7": 7, "null": null, "text": "t",
        "flag": true, "half": 0.5
    })");
    const JsonValue data = document.Root();
    struct Case {
        const char* name;
        // A plain function pointer is enough, as the lambdas in the table capture nothing and get
        // the recorder as an argument.
        void (*read)(JsonValue data, const char* key, Calls& calls);
        std::vector<std::pair<const char*, const char*>> expected;
    };
    // Each row pairs a key with the calls expected for it. An absent key leads to no call at all,
    // not even of the callback for nothing. That one stands for a wrong type in GetBoolValue, for
    // null in GetObject and for an empty list in the array readers. GetArray with a key also walks
    // through the values of an object, but given the value itself it skips objects. Reading
    // inversely changes the order of the calls, while each item keeps its index: "other@2 2@1
    // 1@0".
    const Case cases[] = {
        {"GetIntValue",
         [](auto data, auto key, auto& calls) { GetIntValue(data, key, calls.Number()); },
         {{"7", "(7)"}, {"half", ""}, {"flag", ""}, {"null", ""}, {"absent", ""}}},
        {"GetBoolValue",
         [](auto data, auto key, auto& calls) { GetBoolValue(data, key, calls.Number(), calls.Nothing()); },
         {{"7", "(1)"}, {"flag", "(1)"}, {"half", "nothing"}, {"null", "nothing"}, {"absent", ""}}},
        {"GetBoolValue without a second callback",
         [](auto data, auto key, auto& calls) { GetBoolValue(data, key, calls.Number()); },
         {{"flag", "(1)"}, {"null", ""}}},
        {"GetStringValue",
         [](auto data, auto key, auto& calls) { GetStringValue(data, key, calls.Text()); },
         {{"text", "'t'"}, {"7", ""}, {"null", ""}, {"absent", ""}}},
        {"GetStringValueAnyway",
         [](auto data, auto key, auto& calls) { GetStringValueAnyway(data, key, calls.Text()); },
         {{"text", "'t'"}, {"7", "'7'"}, {"half", "'0.5'"}, {"flag", "'True'"}, {"null", ""}, {"list", ""}}},
        {"GetObject",
         [](auto data, auto key, auto& calls) { GetObject(data, key, calls.Value()); },
         {{"7", "7"}, {"object", "other"}, {"null", "other"}, {"absent", ""}}},
        {"GetObject with a callback for null",
         [](auto data, auto key, auto& calls) { GetObject(data, key, calls.Value(), calls.Nothing()); },
         {{"7", "7"}, {"null", "nothing"}, {"absent", ""}}},
        {"GetArray",
         [](auto data, auto key, auto& calls) { GetArray(data, key, calls.Value(), calls.Nothing()); },
         {{"list", "1 2 other"},
          {"none", "nothing"},
          {"object", "1 2"},
          {"7", ""},
          {"null", ""},
          {"absent", ""}}},
        {"GetArray, inverse",
         [](auto data, auto key, auto& calls) { GetArray(data, key, calls.Value(), {}, true); },
         {{"list", "other 2 1"}, {"none", ""}}},
        {"GetArray with the index",
         [](auto data, auto key, auto& calls) { GetArray(data, key, calls.ValueAt()); },
         {{"list", "1@0 2@1 other@2"}, {"none", ""}, {"text", ""}}},
        {"GetArray with the index, inverse",
         [](auto data, auto key, auto& calls) { GetArray(data, key, calls.ValueAt(), true); },
         {{"list", "other@2 2@1 1@0"}}},
        {"GetArrayWithInit",
         [](auto data, auto key, auto& calls) { GetArrayWithInit(data, key, calls.Number(), calls.Value()); },
         {{"list", "(3) 1 2 other"}, {"none", "(0)"}, {"object", "(2) 1 2"}, {"7", ""}, {"absent", ""}}},
        {"GetArrayOrItem",
         [](auto data, auto key, auto& calls) {
             // Whatever is not a list counts as a single item, so an object or null is passed on
             // whole, and the inverse order matters to lists alone.
             GetArrayOrItem(data, key, calls.Value(), calls.Nothing(), true);
         },
         {{"list", "other 2 1"},
          {"none", "nothing"},
          {"object", "other"},
          {"7", "7"},
          {"null", "other"},
          {"absent", ""}}},
        {"GetArray without a key",
         [](auto data, auto key, auto& calls) { GetArray(data[key], calls.Value(), calls.Nothing()); },
         {{"list", "1 2 other"}, {"none", "nothing"}, {"object", ""}, {"7", ""}, {"null", ""}}},
        {"GetArrayOrItem without a key",
         [](auto data, auto key, auto& calls) { GetArrayOrItem(data[key], calls.Value()); },
         {{"list", "1 2 other"}, {"none", ""}, {"object", "other"}, {"7", "7"}}},
    };
    for (const Case& reader : cases) {
        for (const auto& [key, expected] : reader.expected) {
            // A new recorder for each key, so that no calls from the read before remain in the
            // text.
            Calls calls;
            reader.read(data, key, calls);
            EXPECT_EQ(calls.text, expected) << reader.name << " of " << key;
        }
    }
}

TEST(JsonExtensionsTest, WritersNestAndReturnTheWriter) {
    const std::string name = "Ann";
    JsonWriter writer;
    // WriteObject closes the object after the callback has returned, so whatever the callback
    // writes ends up inside it.
    JsonWriter& returned = WriteObject(writer, [&] {
        WriteProperty(writer, "text", "t");
        WriteProperty(writer, "name", name);
        // An empty optional keeps its key and is written as null.
        WriteProperty(writer, "absent", std::optional<std::string>());
        WriteProperty(writer, "int", -5);
        // Larger than any int64_t, so it must not pass through a signed type, which would turn it
        // into -1.
        WriteProperty(writer, "unsigned", UINT64_MAX);
        WriteProperty(writer, "flag", true);
        // Written as 1.0 and not as 1, so that the parser types it as a Double again.
        WriteProperty(writer, "double", 1.0);
        WriteObject(writer, "empty");
        // The callback may take the writer as a parameter or, as in the array below, capture it.
        WriteObject(writer, "object", [](JsonWriter& inner) { WriteProperty(inner, "x", 1); });
        WriteArray(writer, "array", [&] {
            // Without a key, as items of an array have none.
            WriteObject(writer, [](JsonWriter&) {});
            writer.Value(2);
        });
    });
    EXPECT_EQ(&returned, &writer);
    EXPECT_EQ(writer.ToString(),
              R"({"text":"t","name":"Ann","absent":null,"int":-5,"unsigned":18446744073709551615,)"
              R"("flag":true,"double":1.0,"empty":{},"object":{"x":1},"array":[{},2]})");
}

// GetInt() and Value() must not accept other types through an implicit conversion.
template <class T>
concept ReadsAsInt = requires(JsonValue data, T& variable) {
    // Holds only if some form of GetInt takes a variable of exactly this type; a form that
    // converted a default implicitly would let others in.
    GetInt(data, "a", variable);
};
template <class T>
concept Writable = requires(JsonWriter& writer, T value) {
    // A pointer converts to bool implicitly, so without a restriction an int* would be written as
    // true.
    writer.Value(value);
};
static_assert(ReadsAsInt<int32_t> && !ReadsAsInt<int64_t> && !ReadsAsInt<bool> && !ReadsAsInt<Booster>);
// const char* is a pointer too, but has to be accepted as text.
static_assert(Writable<const char*> && !Writable<int*> && !Writable<Booster>);

}  // namespace
}  // namespace game
