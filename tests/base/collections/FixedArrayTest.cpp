/*
 * Checks arrays that have a fixed number of slots and a separate Count of items in use. Get, Set
 * and TryGet reach every slot below MaxSize, while Insert and the searches are bounded by Count.
 * What does not fit is ignored instead of throwing. ArrayOf fills an array through Add, and Slots
 * exposes the whole storage.
 */
#include "base/collections/FixedArray.h"

#include <type_traits>
#include <vector>

#include "base/serialization/BitStreamReader.h"
#include "base/serialization/BitStreamWriter.h"
#include "base/serialization/Number.h"

namespace base {
namespace {

// Fails to compile if a member is added that needs its own copying or destruction.
static_assert(std::is_trivially_copyable_v<FixedArray12<int>>);

template <class Array>
Array ArrayOf(const std::vector<int>& items) {
    Array array;
    for (int item : items) array.Add(item);
    return array;
}

// Returns all slots, even those past Count, where removed items might be left.
template <class Array>
std::vector<int> Slots(const Array& array) {
    std::vector<int> slots;
    for (int i = 0; i < Array::MaxSize; i++) slots.push_back(array.Get(i));
    return slots;
}

TEST(FixedArrayTest, IgnoresWhatDoesNotFit) {
    auto array = ArrayOf<FixedArray4<int>>({1, 2, 3, 4, 5});
    EXPECT_EQ(array.Count, 4);
    array.Set(4, 9);
    array.Set(-1, 9);
    array.Insert(0, 9);
    EXPECT_EQ(Slots(array), (std::vector{1, 2, 3, 4}));
    EXPECT_EQ(array.Get(4), 0);
    EXPECT_EQ(array.Get(-1), 0);
}

TEST(FixedArrayTest, ReachesSlotsBehindTheCount) {
    auto array = ArrayOf<FixedArray8<int>>({5});
    int value = 1;
    EXPECT_TRUE(array.TryGet(2, value));
    EXPECT_EQ(value, 0);
    array.Set(2, 6);
    EXPECT_EQ(array.Get(2), 6);
    EXPECT_EQ(array.Count, 1);
    // Set to 1 again, so that the 0 below must come from the failed call.
    value = 1;
    EXPECT_FALSE(array.TryGet(8, value));
    EXPECT_EQ(value, 0);
}

TEST(FixedArrayTest, RemovesTheFirstMatchAndLeavesEmptySlots) {
    auto array = ArrayOf<FixedArray8<int>>({3, 5, 3});
    const auto isZero = [](int item) { return item == 0; };
    // Slots 3 to 7 hold 0, so a search running past Count would find a match here.
    array.Remove(isZero);
    EXPECT_EQ(array.IndexOf(isZero), -1);
    EXPECT_EQ(array.Count, 3);

    const auto isThree = [](int item) { return item == 3; };
    array.Remove(isThree);
    // Only the first 3 goes; 5 and the other 3 move down by one, and the vacated slot is zeroed.
    EXPECT_EQ(Slots(array), (std::vector{5, 3, 0, 0, 0, 0, 0, 0}));
    EXPECT_EQ(array.Count, 2);
    EXPECT_EQ(array.IndexOf(isThree), 1);
    EXPECT_TRUE(array.Contains(isThree));

    array.Clear();
    EXPECT_EQ(array.Count, 0);
    EXPECT_EQ(Slots(array), std::vector<int>(8));
}

TEST(FixedArrayTest, InsertsUpToTheCount) {
    auto array = ArrayOf<FixedArray12<int>>({1, 2});
    // With two items, position 3 would leave a gap and is ignored; later, with three items,
    // position 3 equals Count and appends.
    array.Insert(3, 9);
    array.Insert(-1, 9);
    array.Insert(0, 3);
    array.Insert(3, 4);
    EXPECT_EQ(array.Count, 4);
    EXPECT_EQ(Slots(array), (std::vector{3, 1, 2, 4, 0, 0, 0, 0, 0, 0, 0, 0}));
}

TEST(FixedArrayTest, ReadsPastWhatItCannotHold) {
    BitStreamWriter writer;
    writer.WriteIntArray(std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9, 10});
    writer.Write(ArrayOf<FixedArray4<Number>>({11, 12}));

    BitStreamReader reader(writer.GetSerializedData());
    // The two nines must be gone afterwards, because reading replaces the items instead of
    // appending to them.
    auto ints = ArrayOf<FixedArray8<int>>({9, 9});
    ints.Read(reader);
    EXPECT_EQ(ints.Count, 8);
    EXPECT_EQ(Slots(ints), (std::vector{1, 2, 3, 4, 5, 6, 7, 8}));
    // This succeeds only if the read before has also consumed 9 and 10, the two numbers that did
    // not fit.
    const auto numbers = reader.Read<FixedArray4<Number>>();
    EXPECT_EQ(numbers.Count, 2);
    EXPECT_EQ(numbers.Get(1), 12);
    EXPECT_EQ(reader.BitsLeft(), 0);
}

}  // namespace
}  // namespace base
