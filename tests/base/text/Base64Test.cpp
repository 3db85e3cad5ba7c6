/*
 * Checks Base64 with padding in both directions, and that only the one exact form of a text is
 * accepted.
 */
#include "base/text/Base64.h"

#include "base/serialization/StreamError.h"

namespace base {
namespace {

TEST(Base64Test, EncodesAndDecodes) {
    const std::pair<std::string, std::string> cases[] = {
        {"", ""},        {"f", "Zg=="},        {"fo", "Zm8="},
        {"foo", "Zm9v"}, {"foob", "Zm9vYg=="}, {"\xFB\xEF\xBE\xFF", "++++/w=="},
    };
    for (const auto& [plain, text] : cases) {
        const std::vector<uint8_t> bytes(plain.begin(), plain.end());
        EXPECT_EQ(ToBase64(bytes), text);
        EXPECT_EQ(FromBase64(text), bytes);
    }
}

// "Zh==" and "Zm9=" have the right shape, but their last letter carries bits that belong to no
// byte and aren't zero.
TEST(Base64Test, RefusesEverythingElse) {
    for (const char* text : {"Zg", "Zg=", "Zm9vY", "Zm9v\n", "Zm 9",
                             "Zg==Zg==", "Z===", "====", "=Zg=", "Zm-_", "Zh==", "Zm9="}) {
        EXPECT_THROW(FromBase64(text), StreamError) << text;
    }
}

}  // namespace
}  // namespace base
