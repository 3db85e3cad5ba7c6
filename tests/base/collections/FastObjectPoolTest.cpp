/*
 * Checks a pool that hands out spare objects in last-in, first-out order, and a growing stack with
 * the same order.
 */
#include "base/collections/FastObjectPool.h"

#include <stdexcept>
#include <vector>

namespace base {
namespace {

TEST(FastObjectPoolTest, HandsOutWhatWasReturnedLastThenNewObjects) {
    int made = 0;
    FastObjectPool<int> pool([&] { return std::make_unique<int>(++made); }, 2);
    EXPECT_EQ(made, 2);

    std::vector<std::unique_ptr<int>> objects;
    // The pool starts with 1 and 2, so 2 comes out first; the third Get() finds it empty and has
    // to create 3.
    for (int expected : {2, 1, 3}) {
        objects.push_back(pool.Get());
        EXPECT_EQ(*objects.back(), expected);
    }
    for (auto& object : objects) pool.Return(std::move(object));
    // Returned in the order 2, 1, 3, the objects come out reversed, and the fourth call creates 4.
    for (int expected : {3, 1, 2, 4}) EXPECT_EQ(*pool.Get(), expected);
}

TEST(FastStackTest, GrowsByDoublingAndKeepsItsItems) {
    FastStack<std::unique_ptr<int>> stack(0);
    // A full stack doubles its capacity; 0 has to become 1, since doubling it would make no room.
    for (int capacity : {1, 2, 4, 4, 8}) {
        stack.Push(std::make_unique<int>(stack.Count));
        EXPECT_EQ(stack.Capacity, capacity);
    }
    for (int expected : {4, 3, 2, 1, 0}) EXPECT_EQ(*stack.Pop(), expected);
    EXPECT_THROW(stack.Pop(), std::out_of_range);
}

TEST(FastStackTest, ListsItsItemsFromTheBottom) {
    FastStack<int> stack(2);
    EXPECT_EQ(stack.ToString(), "FastStack");
    stack.Push(1);
    stack.Push(2);
    EXPECT_EQ(stack.ToString(), "FastStack: 1, 2");
    stack.FastClear();
    EXPECT_EQ(stack.ToString(), "FastStack");
}

}  // namespace
}  // namespace base
