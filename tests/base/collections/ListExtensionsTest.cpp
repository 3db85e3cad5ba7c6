/*
 * Checks the deep copying of lists and the tags that tell a few simple types from all others.
 */
#include "base/collections/ListExtensions.h"

#include <memory>

namespace base {
namespace {

struct Item {
    int value;
    // Returns a unique_ptr although the lists hold shared_ptr, so cloning has to convert between
    // them.
    std::unique_ptr<Item> Clone() const { return std::make_unique<Item>(*this); }
};

TEST(ListExtensionsTest, ClonesEveryItem) {
    FastList<std::shared_ptr<Item>> items(20);
    for (int i = 0; i < 9; i++) items.Add(std::make_shared<Item>(Item{i}));

    const auto clones = ListExtensions::Clone(items);
    const auto vectorOfClones = ListExtensions::Clone(items.ToArray());
    // The source's capacity of 20 is not taken over; the clone of nine items has 16.
    EXPECT_EQ(clones.Capacity, 16);
    ASSERT_EQ(clones.Count(), 9);
    ASSERT_EQ(vectorOfClones.size(), 9);
    for (int i = 0; i < 9; i++) {
        EXPECT_EQ(clones[i]->value, i);
        EXPECT_NE(clones[i], items[i]);
        EXPECT_EQ(vectorOfClones[i]->value, i);
        EXPECT_NE(vectorOfClones[i], items[i]);
    }

    // A null item cannot be cloned and makes the whole call throw, rather than leaving a null in
    // the copy.
    items.Add(nullptr);
    EXPECT_THROW(ListExtensions::Clone(items), std::invalid_argument);
}

TEST(ListExtensionsTest, TagsOnlyTheExactSimpleTypes) {
    // Kind is stored as an int32_t, yet must get tag 0 and not the tag 1 of int32_t.
    enum class Kind : int32_t { First };
    using Value = std::variant<std::monostate, int32_t, int64_t, bool, std::string, double, int16_t, Kind>;
    const std::pair<Value, int32_t> cases[] = {
        {int32_t{5}, 1}, {int64_t{5}, 2}, {true, 3},        {std::string(), 4},
        {5.0, 0},        {int16_t{5}, 0}, {Kind::First, 0}, {std::monostate(), 0},
    };
    for (const auto& [value, tag] : cases)
        EXPECT_EQ(ListExtensions::GetSimpleType(value), tag) << value.index();
    // A plain value is accepted as well as a variant, and its tag is known at compile time.
    static_assert(ListExtensions::GetSimpleType(int64_t{5}) == 2);
}

}  // namespace
}  // namespace base
