/*
 * Pins down the behavior of FastList that callers can observe: how its capacity grows, which order
 * it keeps, and what remains in the array behind the counted items. Several tests look beyond
 * Count() on purpose, because the index operator is limited by the capacity instead.
 */
#include "base/collections/FastList.h"

#include <stdexcept>
#include <vector>

namespace base {
namespace {

// Adds the items singly, so the capacity is the one that Add() arrives at, not AddRange().
FastList<int> ListOf(const std::vector<int>& items) {
    FastList<int> list;
    for (int item : items) list.Add(item);
    return list;
}

TEST(FastListTest, GrowsByDoublingOrToTheNeededSize) {
    FastList<int> list = ListOf({1, 2, 3, 4, 5, 6, 7, 8});
    EXPECT_EQ(list.Capacity, 8);
    list.Add(9);
    EXPECT_EQ(list.Capacity, 16);

    FastList<int> empty(0);
    // From a capacity of 0, the first item makes room for 1, and then the capacity doubles
    // whenever it is full: the fourth item still fits into 4, the fifth needs 8.
    for (int capacity : {1, 2, 4, 4, 8}) {
        empty.Add(0);
        EXPECT_EQ(empty.Capacity, capacity);
    }

    FastList<int> seven, eight;
    seven.AddRange(ListOf({1, 2, 3, 4, 5, 6, 7}));
    eight.AddRange(ListOf({1, 2, 3, 4, 5, 6, 7, 8}));
    EXPECT_EQ(seven.Capacity, 8);
    // Eight single additions end at a capacity of 8, but one AddRange() of eight ends at 16.
    EXPECT_EQ(eight.Capacity, 16);
    // The list is its own source here, and its eight items must be appended once, not endlessly.
    eight.AddRange(eight);
    EXPECT_EQ(eight.Count(), 16);
    EXPECT_EQ(eight[15], 8);
}

TEST(FastListTest, RemovalsAndInsertionsKeepTheOrder) {
    FastList<int> list = ListOf({1, 2, 1, 3});
    EXPECT_TRUE(list.Remove(1));
    EXPECT_FALSE(list.Remove(7));
    EXPECT_EQ(list.ToArray(), (std::vector{2, 1, 3}));
    list.Insert(0, 4);
    // An index equal to the count appends. With three items left, index 5 is refused below.
    list.Insert(4, 5);
    EXPECT_EQ(list.ToArray(), (std::vector{4, 2, 1, 3, 5}));

    std::vector<int> asked;
    list.RemoveAll([&](int item) {
        asked.push_back(item);
        return item % 2 == 0;
    });
    // The predicate is asked from the last item to the first, which matters if it has side
    // effects.
    EXPECT_EQ(asked, (std::vector{5, 3, 1, 2, 4}));
    EXPECT_EQ(list.ToArray(), (std::vector{1, 3, 5}));
    EXPECT_THROW(list.RemoveAt(3), std::out_of_range);
    EXPECT_THROW(list.Insert(5, 0), std::out_of_range);
}

TEST(FastListTest, OldItemsStayReadableUpToTheCapacity) {
    FastList<int> list = ListOf({1, 2, 3});
    list.RemoveAt(0);
    // The items are now 2 and 3, but the slot behind them still holds the old 3.
    EXPECT_EQ(list[2], 3);
    list.RemoveAt(1);
    // Removing the last item resets its slot to 0. IndexOf() doesn't find that 0, since it
    // searches only the counted items.
    EXPECT_EQ(list[1], 0);
    EXPECT_EQ(list.IndexOf(0), -1);
    list.Clear();
    EXPECT_EQ(list.Count(), 0);
    EXPECT_EQ(list[0], 2);
    EXPECT_THROW(list[8], std::out_of_range);
    EXPECT_THROW(list[-1], std::out_of_range);
}

TEST(FastListTest, ClearLetsGoOfObjects) {
    auto object = std::make_shared<int>(5);
    FastList<std::shared_ptr<int>> list;
    list.Add(object);
    // FastClear() keeps the reference in the array, so the object has two owners until Clear()
    // drops it.
    list.FastClear();
    EXPECT_EQ(object.use_count(), 2);
    list.Clear();
    EXPECT_EQ(object.use_count(), 1);
}

TEST(FastListTest, SharesTheArrayItWasBuiltFromUntilItGrows) {
    auto array = std::make_shared<int[]>(2);
    FastList<int> list(array, 2);
    list[1] = 6;
    EXPECT_EQ(array[1], 6);
    // The third item doesn't fit into the array of two, so the list moves to its own. The later
    // write of 5 no longer reaches the shared array.
    list.Add(7);
    list[0] = 5;
    EXPECT_EQ(array[0], 0);
    EXPECT_EQ(list.ToArray(), (std::vector{5, 6, 7}));
}

TEST(FastListTest, AWalkVisitsItemsAddedOnTheWay) {
    FastList<int> list(std::make_shared<int[]>(1), 1);
    int sum = 0;
    for (const int& item : list) {
        if (item < 4) list.Add(item + 1);
        // Add() may have reallocated the array; the item must stay valid.
        sum += item;
    }
    // Each item below 4 adds its successor during the walk, so the single 0 grows to five items.
    EXPECT_EQ(sum, 0 + 1 + 2 + 3 + 4);
    EXPECT_EQ(list.ToString(), "FastList: 0, 1, 2, 3, 4");
}

TEST(FastListTest, NamesItselfAndItsItems) {
    EXPECT_EQ(FastList<int>().ToString(), "FastList");
    FastList<float> floats;
    floats.Add(0.1f);
    floats.Add(100000);
    EXPECT_EQ(floats.ToString(), "FastList: 0.1, 100000");
    FastList<std::shared_ptr<FastList<float>>> objects;
    objects.Add(nullptr);
    objects.Add(std::make_shared<FastList<float>>(floats));
    // A null pointer is written as nothing, which leaves the space and comma in a row.
    EXPECT_EQ(objects.ToString(), "FastList: , FastList: 0.1, 100000");
}

}  // namespace
}  // namespace base
