/*
 * Checks lookups in both directions of a BiDictionary and how it treats missing and duplicate
 * entries.
 */
#include "base/collections/BiDictionary.h"

#include <cstdint>
#include <typeindex>

namespace base {
namespace {

enum class Code : uint16_t { Int, Text };

TEST(BiDictionaryTest, FindsBothWaysAndRefusesDuplicatesWhole) {
    BiDictionary<std::type_index, Code> types;
    types.Add(typeid(int), Code::Int);
    EXPECT_EQ(types[typeid(int)], Code::Int);
    EXPECT_EQ(types.GetReversed(Code::Int), typeid(int));
    EXPECT_EQ(types.TryGetValue(typeid(int)), Code::Int);
    EXPECT_EQ(types.TryGetValueReversed(Code::Int), typeid(int));

    // Either half of a pair may be the duplicate. The other half is new in both calls, and the
    // lookups below show that it wasn't left behind by the failed Add().
    EXPECT_THROW(types.Add(typeid(int), Code::Text), std::invalid_argument);
    EXPECT_THROW(types.Add(typeid(char), Code::Int), std::invalid_argument);
    EXPECT_EQ(types.TryGetValue(typeid(char)), std::nullopt);
    EXPECT_EQ(types.TryGetValueReversed(Code::Text), std::nullopt);
    // For a missing entry the plain lookups throw, while the Try forms return nullopt.
    EXPECT_THROW(types[typeid(char)], std::out_of_range);
    EXPECT_THROW(types.GetReversed(Code::Text), std::out_of_range);
}

}  // namespace
}  // namespace base
