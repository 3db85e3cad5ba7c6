/*
 * Checks the tournaments of an account, both the one for players and the one for clans. Profile
 * updates drive the state, while the requests go through Check, which is given an action, the
 * expected command, the reply and the expected trace. Updates change the existing tournament until
 * a null removes it.
 */
#include "net/events/Tournament.h"

#include "base/json/JsonDocument.h"
#include "net/CommandFixture.h"
#include "net/clans/Clan.h"
#include "net/events/ClanData.h"
#include "net/events/TournamentPlayerData.h"

namespace net {
namespace {

struct TournamentTest : CommandFixture {
    void Update(const char* text) {
        const base::JsonDocument profile(text);
        Account::Instance->UpdateProfile(profile.Root());
    }
    Tournament& Stars() { return *Account::Instance->starsTournament; }
};

TEST_F(TournamentTest, GoesThroughItsStates) {
    // The rows run in order on one account. The null in the fifth drops the tournament, so the
    // last row starts afresh: state 1 gives ACTIVE in the second row, where "started" was told,
    // but the invite screen here.
    const struct {
        const char* tournament;
        TournamentEventState state;
        bool isActive;
    } cases[] = {
        {R"({"starsTournament":{"time":1000}})", TournamentEventState::SHOULD_SHOW_INVITE_SCREEN, false},
        {R"({"starsTournament":{"started":true,"state":1}})", TournamentEventState::ACTIVE, true},
        {R"({"starsTournament":{"reward":true,"state":2}})", TournamentEventState::HAS_REWARD, true},
        {R"({"starsTournament":{"reward":false,"state":3}})", TournamentEventState::RESULT_TIME, false},
        {R"({"starsTournament":null})", {}, false},
        {R"({"starsTournament":{"state":1}})", TournamentEventState::SHOULD_SHOW_INVITE_SCREEN, false},
    };
    for (const auto& [text, state, isActive] : cases) {
        Update(text);
        // After the null there is nothing to ask, so the state and the flag in that row are not
        // compared.
        if (!Account::Instance->starsTournament) continue;
        EXPECT_EQ(Stars().State, state) << text;
        EXPECT_EQ(Stars().IsActive(), isActive) << text;
    }
}

TEST_F(TournamentTest, HidesOnceItsRewardWasClaimed) {
    Update(R"({"starsTournament":{"time":1000,"started":true,"stars":5,"points":7,"place":2,"reward":true,
        "rewards":[{"gold":5},{"gems":6}]}})");
    EXPECT_EQ(Stars().Points(), 7);
    // Places count from 1 and rewards from 0: place 2 takes index 1, the 6 gems.
    EXPECT_EQ(Stars().GetReward(Stars().Place() - 1)->Count, 6);
    Stars().ShouldHideTournamentUI = true;
    // The reward is asked for twice before the reply, the second time with an empty callback. One
    // command is expected, and the 6 at the end of the trace is the text that the first callback
    // returns.
    Check({[&] {
               Stars().GetMyRewardRequest(CallWith<const std::optional<SimpleReward>&>(
                   [](const std::optional<SimpleReward>& reward) {
                       return reward ? std::to_string(reward->Gems) : "-";
                   }));
               Stars().GetMyRewardRequest({});
           },
           R"({"cmd":"StarsTournamentGetReward"})", R"({"reward":{"gems":6},"profile":{"gold":6}})", "PEC6"});
    // The same time means the same tournament, which stays hidden after its claim. Another time
    // makes it active again.
    Update(R"({"starsTournament":{"time":1000}})");
    EXPECT_FALSE(Stars().IsActive());
    Update(R"({"starsTournament":{"time":2000}})");
    EXPECT_TRUE(Stars().IsActive());
}

TEST_F(TournamentTest, RanksPlayersAndClans) {
    // Writes the id of each row and marks the player's own row with an exclamation mark.
    const auto rows = CallWith<const ContainerData&>([](const ContainerData& ranking) {
        std::string text;
        for (const ModelItem& row : ranking.list) text += row.data->GetID() + (row.isMy ? "! " : " ");
        return text;
    });
    Update(R"({"clanStarsTournament":{"id":"t"}})");
    ClanStarsTournament& clans = *Account::Instance->clanStarsTournament;
    // A profile may come as an object or as a bare id. The bare "7" is the player himself, hence
    // the mark.
    Check({[&] { clans.GetPlayersListRequest(rows); }, R"({"cmd":"ClanStarsTournamentGetUsersList"})",
           R"({"list":[{"profile":{"id":"3"},"place":1,"stars":9},{"profile":"7"}],"me":{"profile":"7"}})",
           "C3 7! "});
    Check({[&] { clans.GetClanListRequest(rows); }, R"({"cmd":"ClanStarsTournamentGetList"})",
           R"({"list":[{"clan":{"id":"a"},"place":1,"stars":4},{"clan":{"id":"b"}}]})", "Ca b "});
    Check(
        {[&] { clans.TournamentStartRequest(C()); }, R"({"cmd":"ClanStarTournamentStart"})", profile, "PEC"});
}

}  // namespace
}  // namespace net
