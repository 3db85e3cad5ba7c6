/*
 * Checks how a map is read from a bit stream: a count, then each key followed by its value, with
 * an upper limit on the count.
 */
#include "base/collections/OrderedMap.h"

#include <gtest/gtest.h>

#include "base/serialization/BitStreamReader.h"
#include "base/serialization/BitStreamWriter.h"
#include "base/serialization/Fields.h"

namespace base {
namespace {

using Map = OrderedMap<int32_t, int32_t>;

// Writes a map with the keys from "count" down to 1, and reads it back.
Map Stored(int32_t count) {
    BitStreamWriter writer;
    writer.Write(count);
    for (int32_t key = count; key > 0; key--) {
        writer.Write(key);
        // The negated value would reveal a key and a value read in the wrong order.
        writer.Write(-key);
    }
    BitStreamReader reader(writer.GetSerializedData());
    Map map;
    ReadFields(reader, map);
    return map;
}

TEST(OrderedMapTest, IsStoredInItsOrderUpToALimit) {
    Map expected;
    // Inserted in the order in which Stored(2) writes them, 2 before 1.
    expected[2] = -2;
    expected[1] = -1;
    EXPECT_EQ(Stored(2), expected);
    // The limit itself is still accepted; one more entry throws.
    EXPECT_EQ(Stored(Map::maxStored).Count(), Map::maxStored);
    EXPECT_THROW(Stored(Map::maxStored + 1), StreamError);
}

}  // namespace
}  // namespace base
