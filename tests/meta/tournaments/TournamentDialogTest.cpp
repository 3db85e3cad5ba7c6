/*
 * Checks when a tournament's dialog closes by itself and when it has to stay. Profile updates play
 * the server's part: they end a tournament, announce the next one or remove it with null. The
 * dialog must keep the old ranking until the player leaves it or the tournament is gone.
 */
#include <fmt/format.h>

#include "shell/SceneFixture.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {
namespace {

struct TournamentDialogTest : SceneFixture {
    static bool IsOpen() { return !ui::UIControlStack::GetActive()->IsEmpty(); }
    // The data goes into the profile as raw JSON, so "null" removes the tournament. The wait gives
    // the dialog time to react.
    void Tell(const char* tournament, const char* data) {
        Update(fmt::format(R"({{"profile":{{"{}":{}}}}})", tournament, data));
        Wait(1);
    }
};

TEST_F(TournamentDialogTest, ClosesWithItsTournament) {
    const struct {
        const char *scene, *tournament, *next;
    } cases[] = {{"tournament", "survivalTournament", R"({"time":1,"state":1,"started":false,"place":0})"},
                 {"tournament-clans", "clanStarsTournament", R"({"id":"w2","state":1,"place":0})"},
                 {"tournament-begin", "starsTournament", R"({"time":1})"}};
    for (const auto& [scene, tournament, next] : cases) {
        SCOPED_TRACE(scene);
        Open(scene);
        // State 2 comes first, so that the text remembered below is that of the finished
        // tournament.
        Tell(tournament, R"({"state":2})");
        const std::string before = See("Screen");
        Tell(tournament, next);
        EXPECT_EQ(See("Screen"), before) << "the ranking of the last tournament stays visible";
        EXPECT_TRUE(IsOpen());
        Tell(tournament, "null");
        EXPECT_FALSE(IsOpen());
    }
}

// The dialog can also be closed if no tournament follows the one whose prize the player has claimed.
TEST_F(TournamentDialogTest, LetsThePlayerGoOnceHeHasHisPrize) {
    Open("tournament-won");
    // One reply brings the prize and also removes the tournament. The ranking must survive this,
    // and the dialog may close only when the player touches its button.
    const base::JsonDocument replies(
        R"({"StarsTournamentGetReward":{"reward":{"gold":300},"profile":{"gold":600,"starsTournament":null}}})");
    player->server->AddReplies(replies.Root());
    Do("touch Prize/Own/Claim");
    Wait(5);
    EXPECT_NE(See("Page/Players").find("Adalbert"), std::string::npos);
    Do("touch Head/Close");
    Wait(1);
    EXPECT_FALSE(IsOpen());
}

}  // namespace
}  // namespace meta
