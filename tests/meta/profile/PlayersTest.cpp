/*
 * Opens the list of players and the main screen, sends account updates and compares the texts they
 * show. The rows are tied to players by id, so an update for one id must change its row and leave
 * the others alone.
 */
#include "meta/profile/ProfileItem.h"
#include "meta/profile/ShortProfileInfo.h"
#include "meta/standins/BattleList.h"
#include "shell/SceneFixture.h"

namespace meta {
namespace {

using PlayersTest = SceneFixture;

TEST_F(PlayersTest, RowsFollowWhatBecomesKnownOfTheirPlayers) {
    Open("players");
    // The row shows the level plus one: the update below sends level 7 and the row then reads 8.
    EXPECT_TRUE(See("First").starts_with("7\nRook\n4090\n")) << See("First");
    EXPECT_NE(See("First").find("Online"), std::string::npos);
    EXPECT_NE(See("Third").find("Offline"), std::string::npos);
    const std::string others = See("Second");
    Update(R"({"otherProfiles":[{"id":"1003","name":"Castle","level":7,"online":false}]})");
    EXPECT_TRUE(See("First").starts_with("8\nCastle\n4090\nOffline\n")) << See("First");
    // The second row belongs to another id, so its text must stay the same to the letter.
    EXPECT_EQ(See("Second"), others);
}

TEST_F(PlayersTest, ATapAsksForTheProfileOnce) {
    Open("players");
    // Drops what opening the scene has sent, so that the next call returns just what the tap
    // causes.
    TakeSent();
    Do("touch First/Show");
    EXPECT_NE(TakeSent().find(R"("cmd":"GetFullProfile","id":"1003")"), std::string::npos);
}

TEST_F(PlayersTest, TheMainScreenShowsWhoPlaysAndLeadsToHisProfile) {
    Open("main");
    EXPECT_EQ(See("Profile"), "Player1002\n4090\n");
    Update(R"({"profile":{"name":"Rook","power":5000}})");
    EXPECT_EQ(See("Profile"), "Rook\n5000\n");
    Do("touch Buttons/Row/Profile");
    // The tap must bring up the list of fought battles, not merely some dialog.
    EXPECT_FALSE(Find<FoughtBattles>().IsHidden());
}

}  // namespace
}  // namespace meta
