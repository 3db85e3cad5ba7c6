/*
 * Checks the JSON parser and the values it gives access to. A JsonDocument parses its text on
 * construction and throws a JsonError that names the place of the mistake. Its Root() leads to the
 * values, which are reached by key or by position and refer to what the document holds. Strict
 * syntax is the default, and the relaxed one adds comments and trailing commas.
 */
#include "base/json/JsonDocument.h"

#include <stdexcept>
#include <string>
#include <type_traits>
#include <vector>

#include "base/json/JsonError.h"

namespace base {
namespace {

// Returns the message of the JsonError, or "none" if the text is accepted; any other exception
// passes through and fails the test.
std::string ErrorOf(std::string_view text, JsonSyntax syntax = JsonSyntax::Strict) {
    try {
        JsonDocument document(text, syntax);
        return "none";
    } catch (const JsonError& error) {
        return error.what();
    }
}

// Nested(2) is "[[]]".
std::string Nested(int levels) { return std::string(levels, '[') + std::string(levels, ']'); }

TEST(JsonDocumentTest, TypesNumbersByTheirFormAndSize) {
    struct Number {
        const char* text;
        JsonType type;
        double value;
    };
    // Whole numbers take the smallest type that holds them, so each limit stands beside its
    // neighbour: 2147483647 is an Int and 2147483648 a Long. A fraction or an exponent makes a
    // Double, even in 5.0. The last two lie just below and just above 2^53 + 1, the middle between
    // two neighbouring doubles, so their last digits decide the rounding.
    const Number numbers[] = {
        {"5", JsonType::Int, 5},
        {"-0", JsonType::Int, 0},
        {"2147483647", JsonType::Int, 2147483647},
        {"2147483648", JsonType::Long, 2147483648},
        {"-2147483648", JsonType::Int, -2147483648.0},
        {"-2147483649", JsonType::Long, -2147483649.0},
        {"9223372036854775807", JsonType::Long, 0x1p63},
        {"9223372036854775808", JsonType::Double, 0x1p63},
        {"-9223372036854775808", JsonType::Long, -0x1p63},
        {"-9223372036854775809", JsonType::Double, -0x1p63},
        {"18446744073709551616", JsonType::Double, 0x1p64},
        {"5.0", JsonType::Double, 5},
        {"5e0", JsonType::Double, 5},
        {"0.1", JsonType::Double, 0.1},
        {"5e-324", JsonType::Double, 0x1p-1074},
        {"9007199254740992.99999999999999999999999", JsonType::Double, 0x1p53},
        {"9007199254740993.00000000000000000000001", JsonType::Double, 0x1p53 + 2},
    };
    for (const auto& [text, type, value] : numbers) {
        const JsonDocument document(text);
        EXPECT_EQ(document.Root().Type(), type) << text;
        EXPECT_EQ(document.Root().AsDouble(), value) << text;
    }
    // As a double this number becomes 2^63, so the exact value has to be checked through AsLong().
    const JsonDocument largest("9223372036854775807");
    EXPECT_EQ(largest.Root().AsLong(), INT64_MAX);
}

TEST(JsonDocumentTest, RefusesWhatIsNoJsonAndSaysWhere) {
    struct Broken {
        std::string text;
        const char* place;
    };
    // Columns count from 1, and a text that ends too early is reported just behind its last
    // character: "[1, 2" has five characters and fails at column 6. A number out of range is
    // reported at its start, a bad escape at its backslash. The text with a zero byte needs its
    // explicit length, or the string would end at that byte.
    const Broken texts[] = {
        {"", "line 1, column 1:"},
        {"{\"a\": 1,\n \"b\" 2}", "line 2, column 6:"},
        {"[1, 2", "line 1, column 6:"},
        {"{\"a\": \"text", "line 1, column 12:"},
        {"[1] 2", "line 1, column 5:"},
        {std::string("[1]\0[2]", 7), "line 1, column 4:"},
        {"[1,]", "line 1, column 4:"},
        {"[01]", "line 1, column 3:"},
        {"[NaN]", "line 1, column 2:"},
        {"[\"\\x\"]", "line 1, column 3:"},
        {"[\"\\ud83d!\"]", "line 1, column 3:"},
        {"[\"\\ude00\"]", "UTF-8"},
        {"[\"\xC0\xAF\"]", "UTF-8"},
        {"{\"\xED\xA0\x80\": 1}", "UTF-8"},
        {"[1e400]", "line 1, column 2:"},
        {"[1.8e308]", "line 1, column 2:"},
        {"[" + std::string(400, '9') + "]", "line 1, column 2:"},
        {Nested(257), "line 1, column 258: The values are nested too deeply"},
        {std::string(1'000'000, '['), "nested too deeply"},
    };
    for (const auto& [text, place] : texts) {
        // Shortened, because one of the texts has a million characters.
        EXPECT_NE(ErrorOf(text).find(place), std::string::npos) << text.substr(0, 40) << "\n"
                                                                << ErrorOf(text);
    }
    // 256 levels are the most that is accepted; 257 are refused above.
    EXPECT_EQ(ErrorOf(Nested(256)), "none");
}

// RapidJSON's exact conversion would read out of bounds for the first of these numbers.
TEST(JsonDocumentTest, WhatIsTooSmallForADoubleIsZero) {
    const auto read = [](const std::string& number) {
        const JsonDocument document(number);
        return document.Root().AsDouble();
    };
    const std::string zeros(400, '0');
    // The zero byte count matters here only as digits: with 400 zeros, "5e20" still means 5e-381,
    // below the smallest double of about 4.9e-324. The second number gives zero whatever its sign,
    // since -0.0 equals 0. The last exponent does not even fit into 64 bits.
    for (const std::string& number : {std::string("1.2345678901234567e-340"), "-0." + zeros + "1",
                                      "0." + zeros + "5e20", std::string("2e-99999999999999999999")})
        EXPECT_EQ(read(number), 0) << number;
}

TEST(JsonDocumentTest, TakesCommentsAndTrailingCommasOnlyWhenRelaxed) {
    const char* text = "// ours\n{\"list\": [1, 2,], /* all */}";
    const JsonDocument document(text, JsonSyntax::Relaxed);
    EXPECT_EQ(document.Root()["list"].Count(), 2);
    EXPECT_NE(ErrorOf(text), "none");
    // Relaxed syntax permits a single comma at the end, not an empty item.
    EXPECT_NE(ErrorOf("[1,,]", JsonSyntax::Relaxed), "none");
}

TEST(JsonDocumentTest, ValuesAreFoundByKeyAndByPlace) {
    // The key "b" occurs twice: Members() and positions keep both entries in the order of the
    // text, while a lookup by key finds the last one.
    const JsonDocument document(R"({"b": "\u0000\ud83d\ude00", "a": [true, null], "b": 2, "": 3})");
    const JsonValue root = document.Root();
    std::vector<std::string_view> names;
    for (const auto& [name, value] : root.Members()) names.push_back(name);
    EXPECT_EQ(names, (std::vector<std::string_view>{"b", "a", "b", ""}));
    // The zero byte takes one byte and the surrogate pair becomes one character of four, five in
    // all. The length is given because the view would otherwise end at the zero byte.
    EXPECT_EQ(root[0].AsString(), std::string_view("\0\xF0\x9F\x98\x80", 5));
    EXPECT_EQ(root["b"].AsInt(), 2);
    EXPECT_EQ(root[""].AsInt(), 3);
    EXPECT_TRUE(root["a"][0].AsBool());
    EXPECT_EQ(root["a"][1].Type(), JsonType::Null);
    EXPECT_EQ(root.Find("c"), std::nullopt);
    // Find() gives nothing for a value that is not an object, where the operator with a key
    // throws.
    EXPECT_EQ(root["a"].Find("c"), std::nullopt);
}

TEST(JsonDocumentTest, AskingForWhatIsNotThereThrows) {
    const JsonDocument document(R"({"text": "5", "long": 3000000000, "list": [1]})");
    const JsonValue root = document.Root();
    EXPECT_THROW(root["missing"], JsonError);
    EXPECT_THROW(root["list"]["key"], JsonError);
    EXPECT_THROW(root["text"].AsInt(), JsonError);
    EXPECT_THROW(root["long"].AsInt(), JsonError);
    EXPECT_THROW(root["long"].AsString(), JsonError);
    EXPECT_THROW(root["text"].Count(), JsonError);
    EXPECT_THROW(root["list"].Members(), JsonError);
    // Positions outside the range throw std::out_of_range, unlike missing keys and wrong types,
    // which throw JsonError.
    EXPECT_THROW(root["list"][1], std::out_of_range);
    EXPECT_THROW(root[-1], std::out_of_range);
    // A default JsonValue belongs to no document and behaves as null.
    EXPECT_THROW(JsonValue().AsBool(), JsonError);
    EXPECT_EQ(JsonValue().Type(), JsonType::Null);
}

TEST(JsonDocumentTest, ValuesSurviveAMoveOfTheirDocument) {
    JsonDocument first(R"(["short"])");
    // Taken before the move and used after it. The text is short because a std::string stores
    // short texts within itself, so moving such a string would leave the value pointing at the old
    // place.
    const JsonValue value = first.Root()[0];
    const JsonDocument second = std::move(first);
    EXPECT_EQ(value.AsString(), "short");
}

}  // namespace
}  // namespace base
