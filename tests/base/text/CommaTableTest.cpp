/*
 * Checks how text is split into rows and cells, and which texts are refused.
 */
#include "base/text/CommaTable.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace base {
namespace {

using Table = std::vector<std::vector<std::string>>;

// Any line break ends a row, but one at the very end starts no new row. Within quotes, \r\n
// becomes \n.
TEST(CommaTableTest, KnowsCellsByCommasAndQuotes) {
    const std::pair<const char*, Table> cases[] = {
        {"", {}},
        {"a,b\nc,\n", {{"a", "b"}, {"c", ""}}},
        {"a,\"b,\"\"c\"\"\r\nd\"\re\r\n,f", {{"a", "b,\"c\"\nd"}, {"e"}, {"", "f"}}},
        {"\"\",a\"b", {{"", "a\"b"}}},
    };
    for (const auto& [text, table] : cases) EXPECT_EQ(ReadCommaTable(text), table) << text;
    try {
        ReadCommaTable("a\nb,\"c\nd");
        FAIL();
    } catch (const std::runtime_error& error) {
        EXPECT_STREQ(error.what(), "The quote in line 2 is never closed");
    }
    EXPECT_EQ(ReadCommaTable(std::string(2 << 20, 'a')).size(), 1u);
    EXPECT_THROW(ReadCommaTable(std::string((2 << 20) + 1, ',')), std::runtime_error);
}

}  // namespace
}  // namespace base
