/*
 * Checks that clearing raw memory stays within the given size.
 */
#include "base/diagnostics/Native.h"

namespace base {
namespace {

TEST(NativeTest, ZeroClearsOnlyThatManyBytes) {
    auto* bytes = static_cast<uint8_t*>(Native::Alloc(4));
    std::memset(bytes, 7, 4);
    // A size of zero or less leaves the memory alone; taken as unsigned, -1 would be a huge size.
    Native::Zero(bytes, 0);
    Native::Zero(bytes, -1);
    EXPECT_EQ(bytes[0], 7);
    Native::Zero(bytes, 3);
    EXPECT_EQ(bytes[0] + bytes[1] + bytes[2], 0);
    EXPECT_EQ(bytes[3], 7);
    Native::Free(bytes);
}

}  // namespace
}  // namespace base
