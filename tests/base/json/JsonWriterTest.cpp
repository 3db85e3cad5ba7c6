/*
 * Drives a JsonWriter through whole documents and through wrong calls, and compares the text it
 * gives. The writer takes one piece at a time and knows from the pieces before whether a name, a
 * value or an end may follow. Doubles also go through JsonDocument, so that writer and reader are
 * checked against each other. A wrong piece has to throw a JsonError and leave the writer usable,
 * as if the call had never happened.
 */
#include "base/json/JsonWriter.h"

#include <bit>
#include <cmath>
#include <limits>
#include <random>
#include <vector>

#include "base/json/JsonDocument.h"
#include "base/json/JsonError.h"

namespace base {
namespace {

using Steps = void (*)(JsonWriter&);

TEST(JsonWriterTest, WritesCompactTextInOrder) {
    JsonWriter writer;
    writer.StartObject();
    writer.Name("z\"\n");
    writer.Value("\xC3\xA9\x01");
    writer.Name("a");
    writer.StartArray();
    writer.Value(true);
    writer.Value(uint8_t{7});
    writer.Value(INT64_MIN);
    writer.Value(UINT64_MAX);
    // Has to come out as 5.0 and not as 5, since the fraction tells a reader that this is a
    // double.
    writer.Value(5.0);
    writer.Value(static_cast<const char*>(nullptr));
    writer.Value(std::optional<std::string>("text"));
    writer.EndArray();
    writer.EndObject();
    EXPECT_EQ(writer.ToString(),
              "{\"z\\\"\\n\":\"\xC3\xA9\\u0001\","
              "\"a\":[true,7,-9223372036854775808,18446744073709551615,5.0,null,\"text\"]}");
}

TEST(JsonWriterTest, IndentsForPeople) {
    JsonWriter writer;
    writer.StartObject();
    writer.Name("a");
    writer.StartArray();
    writer.Value(0.1);
    writer.Value("1");
    writer.EndArray();
    writer.EndObject();
    EXPECT_EQ(writer.ToIndentedString(), "{\n    \"a\": [\n        0.1,\n        \"1\"\n    ]\n}");
}

// The first values are the hard ones: the negative zero, the smallest and the largest double, a
// fraction without an exact binary form, and whole numbers, which must still read back as Double.
TEST(JsonWriterTest, DoublesReadBackBitForBit) {
    std::vector<double> values = {-0.0, 5e-324, std::numeric_limits<double>::max(), 0.1, 1e21, 123456789.0};
    std::mt19937_64 random(7);
    while (values.size() < 10'000) {
        // Random bits, unlike random numbers from a range, reach all magnitudes. Some of them form
        // infinities or NaN, which JSON can't express, so these are left out. The fixed seed gives
        // the same values in each run.
        const double value = std::bit_cast<double>(random());
        if (std::isfinite(value)) values.push_back(value);
    }
    JsonWriter writer;
    writer.StartArray();
    for (double value : values) writer.Value(value);
    writer.EndArray();

    const JsonDocument document(writer.ToString());
    for (int32_t i = 0; i < document.Root().Count(); i++) {
        const JsonValue read = document.Root()[i];
        ASSERT_EQ(read.Type(), JsonType::Double);
        // Compares bits because -0.0 == 0.0 would hide a lost sign.
        ASSERT_EQ(std::bit_cast<uint64_t>(read.AsDouble()), std::bit_cast<uint64_t>(values[i])) << values[i];
    }
}

TEST(JsonWriterTest, APieceOutOfPlaceThrowsAndWritesNothing) {
    // "before" brings the writer into a state, "wrong" must throw in it, and "after" completes the
    // document. The final text shows that nothing of the wrong piece was kept, neither in the
    // output nor in the state.
    struct Misuse {
        const char* name;
        Steps before, wrong, after;
        const char* text;
    };
    const Steps startObject = [](JsonWriter& writer) { writer.StartObject(); };
    const Steps endObject = [](JsonWriter& writer) { writer.EndObject(); };
    const Steps startArray = [](JsonWriter& writer) { writer.StartArray(); };
    const Steps endArray = [](JsonWriter& writer) { writer.EndArray(); };
    const Steps name = [](JsonWriter& writer) { writer.Name("a"); };
    const Steps text = [](JsonWriter& writer) { writer.Value("b"); };
    const Steps startMember = [](JsonWriter& writer) {
        writer.StartObject();
        writer.Name("a");
    };
    // Completes what startMember began. The value 1 is accepted only if the name "a" is still
    // waiting for it after the wrong call.
    const Steps endMember = [](JsonWriter& writer) {
        writer.Value(1);
        writer.EndObject();
    };
    const Misuse misuses[] = {
        {"a text where a name is due", startObject, text, endObject, "{}"},
        {"an array where a name is due", startObject, startArray, endObject, "{}"},
        {"a name where a value is due", startMember, name, endMember, "{\"a\":1}"},
        {"an end where a value is due", startMember, endObject, endMember, "{\"a\":1}"},
        {"the end of an array where a value is due", startMember, endArray, endMember, "{\"a\":1}"},
        {"a name in an array", startArray, name, endArray, "[]"},
        {"the end of an object in an array", startArray, endObject, endArray, "[]"},
        {"the end of an array in an object", startObject, endArray, endObject, "{}"},
        {"a second text", text, text, [](JsonWriter&) {}, "\"b\""},
        {"an end too many", text, endArray, [](JsonWriter&) {}, "\"b\""},
        {"a number without a form", startArray, [](JsonWriter& writer) { writer.Value(std::nan("")); },
         endArray, "[]"},
        {"an infinite number", startArray, [](JsonWriter& writer) { writer.Value(-HUGE_VAL); }, endArray,
         "[]"},
        {"broken UTF-8", startArray, [](JsonWriter& writer) { writer.Value("a\xE2\x82"); }, endArray, "[]"},
        {"an unfinished text", startArray, [](JsonWriter& writer) { (void)writer.ToString(); }, endArray,
         "[]"},
    };
    for (const Misuse& misuse : misuses) {
        JsonWriter writer;
        misuse.before(writer);
        EXPECT_THROW(misuse.wrong(writer), JsonError) << misuse.name;
        misuse.after(writer);
        EXPECT_EQ(writer.ToString(), misuse.text) << misuse.name;
    }
}

}  // namespace
}  // namespace base
