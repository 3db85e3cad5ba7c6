/*
 * Checks that the handler's offset already lies just past the closing bracket when EndObject or
 * EndArray is called.
 */
#include "base/json/JsonReader.h"

#include <gtest/gtest.h>

#include <vector>

namespace base {
namespace {

// Notes where each object and list ends.
struct Ends : IJsonHandler {
    void Null() override {}
    void Flag(bool) override {}
    void Whole(int64_t) override {}
    void Real(double) override {}
    void Text(std::string_view) override {}
    void StartObject() override {}
    void Name(std::string_view) override {}
    void StartArray() override {}
    void EndObject(uint32_t) override { offsets.push_back(offset); }
    void EndArray(uint32_t) override { offsets.push_back(offset); }

    std::vector<size_t> offsets;
};

// Ends are noted from the inside out. In the second text the list closes at index 8 and the object
// at index 11, so 9 and 12 are due. The bracket within the comment of the third text must not
// count as an end.
TEST(JsonReaderTest, TellsWhereValuesEndAlsoAfterATrailingComma) {
    const struct {
        std::string_view text;
        std::vector<size_t> ends;
    } cases[] = {
        {R"({"a":[1]})", {8, 9}},
        {R"({"a":[1,], })", {9, 12}},
        {R"({"a":{"b":1, /* } */ }})", {22, 23}},
        {R"([{},{}])", {3, 6, 7}},
    };
    for (const auto& [text, ends] : cases) {
        Ends handler;
        ReadJson(text, JsonSyntax::Relaxed, handler);
        EXPECT_EQ(handler.offsets, ends) << text;
    }
}

}  // namespace
}  // namespace base
