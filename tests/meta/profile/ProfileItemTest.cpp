/*
 * Checks that a player's row follows updates for its own id, including the level shown as one more
 * than the number sent (7 becomes 8), while a neighbouring row keeps its text.
 */
#include "shell/SceneFixture.h"

namespace meta {
namespace {

using ProfileItemTest = SceneFixture;

TEST_F(ProfileItemTest, FollowsWhatBecomesKnownOfItsPlayer) {
    Open("players");
    EXPECT_TRUE(See("First").starts_with("7\nRook\n4090\n")) << See("First");
    EXPECT_NE(See("First").find("online"), std::string::npos);
    EXPECT_NE(See("Third").find("offline"), std::string::npos);
    const std::string others = See("Second");
    Update(R"({"otherProfiles":[{"id":"1003","name":"Castle","level":7,"online":false}]})");
    EXPECT_TRUE(See("First").starts_with("8\nCastle\n4090\noffline\n")) << See("First");
    EXPECT_EQ(See("Second"), others);
}

}  // namespace
}  // namespace meta
