/*
 * Checks that secret members are masked whatever type their value has, and that text which can't
 * be parsed is replaced by its length.
 */
#include "base/json/Secrets.h"

#include <gtest/gtest.h>

namespace base {
namespace {

TEST(SecretsTest, StayOutOfLogs) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"cmd":"Auth","pass":"x","gmt":3600.5})", R"({"cmd":"Auth","pass":"***","gmt":3600.5})"},
        {R"({"a":[{"PassWord":{"b":[1,{}]},"c":1}]})", R"({"a":[{"PassWord":"***","c":1}]})"},
        {R"({"idToken":["x"],"tokens":2,"Signature":null,"d":true})",
         R"({"idToken":"***","tokens":2,"Signature":"***","d":true})"},
        {"pass=x", "[6 bytes]"},
        {R"({"pass":"x)", "[10 bytes]"},
        {"", "[0 bytes]"},
    };
    // "tokens" stays readable although "idToken" is masked, so containing a secret word is not
    // enough.
    for (const auto& [text, shown] : cases) EXPECT_EQ(WithoutSecrets(text), shown);
}

}  // namespace
}  // namespace base
