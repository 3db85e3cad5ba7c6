#include <fmt/format.h>

#include "meta/duels/DuelItemsListController.h"
#include "meta/duels/Duels.h"
#include "shell/SceneFixture.h"

namespace shell {
namespace {

using meta::DuelItemsListController, meta::DuelsEnemyItem, meta::Duels;

struct ArenaTest : SceneFixture {
    void OpenArena(const char* scene) {
        Open(scene);
        Do("touch DuelsCard");
        Wait(0.5f);
        TakeSent();
    }
    static std::string Opponent(const char* name, const char* more) {
        return fmt::format(
            R"({{ "id": "{0}", "profile": {{ "id": "{0}", "name": "{0}" }}, "heroes": []{1} }})", name, more);
    }
    void Offer(const std::vector<std::string>& opponents) {
        Update(fmt::format(R"({{ "profile": {{ "duels": {{ "enemies": [{}] }} }} }})",
                           fmt::join(opponents, ",")));
    }
    // As they stand below each other.
    std::string Names() const {
        std::string names;
        for (auto* item :
             Find<DuelItemsListController>().GetSceneObject().FindComponentsBelow<DuelsEnemyItem>())
            if (item->GetDuelData()) names += item->GetDuelData()->profile->name + " ";
        return names;
    }
};

// Nobody answers in these scenes: all is refused.
TEST_F(ArenaTest, OffersARefusedRewardAgain) {
    Open("arena-pass");
    TakeSent();
    const std::string before = See("Steps");
    for (int i = 0; i < 2; ++i) {
        Do("touch Take");
        Wait(1);
        EXPECT_EQ(TakeSent(), "{\"cmd\":\"DuelsPassGetReward\",\"id\":\"p6\"}\n");
        EXPECT_EQ(See("Steps"), before);
    }
    EXPECT_EQ(net::Account::Instance->starsController.Visual(),
              net::Account::Instance->starsController.Real());
}

TEST_F(ArenaTest, CountsARewardWhenItHasFlownThere) {
    Open("arena-pass");
    const base::JsonDocument replies(
        R"({ "DuelsPassGetReward": { "reward": { "stars": 2 }, "profile": { "stars": 2, "duelsPassDone": ["p6"] } } })");
    player->server->AddReplies(replies.Root());
    Do("touch Take");
    Wait(0.2f);
    const net::CurrencyController& stars = net::Account::Instance->starsController;
    EXPECT_EQ(stars.Real(), 2);
    EXPECT_EQ(stars.Visual(), 0);
    Wait(4);
    EXPECT_EQ(stars.Visual(), 2);
}

TEST_F(ArenaTest, KeepsACrownChestThatIsRefused) {
    OpenArena("arena-master");
    for (int i = 0; i < 2; ++i) {
        Do("touch Gains/Chest");
        Wait(1);
        EXPECT_EQ(TakeSent(), "{\"cmd\":\"DuelsOpenChest\"}\n");
        EXPECT_EQ(Duels().chestCrownProgress.Visual(), 85);
    }
}

TEST_F(ArenaTest, ShowsTheLastFightFirst) {
    OpenArena("arena");
    Do("touch Duels/List");
    Wait(0.5f);
    constexpr const char *won = R"(, "stars": 3)", *ad = R"(, "withAD": true)";
    Offer({Opponent("a", won), Opponent("b", ""), Opponent("c", ad)});
    EXPECT_EQ(Names(), "a b c ");
    Offer({Opponent("a", won), Opponent("b", won), Opponent("c", ad), Opponent("d", won)});
    EXPECT_EQ(Names(), "c b a d ");
    Do("touch DuelsEnemiesDialog/New");
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"DuelsReset\"}\n");
    Wait(0.5f);
    EXPECT_EQ(Names(), "c b a d ") << "they are still there";
}

TEST_F(ArenaTest, ItsHeadTakesThePlaceOfThePagesTitle) {
    OpenArena("arena");
    EXPECT_EQ(See("Head/Title"), "");
    Wait(1.5f);
    EXPECT_EQ(See("Duels/LeagueHead"), "Blue II\n");
    Do("touch Head/Back");
    Wait(0.5f);
    Do("touch SurvivalCard");
    Wait(0.5f);
    EXPECT_NE(See("Head/Title"), "");
}

TEST_F(ArenaTest, MedalsHaveToWaitForTheCup) {
    OpenArena("cup-button");
    EXPECT_EQ(See("Notes/Medals"), "");
    Do("touch Duels/Cup");
    Wait(0.5f);
    EXPECT_EQ(See("UICupControl/Page/Open"), "Win 30 duels\n12/30\n");
    Do("touch UICupControl/Page/Head/Close");
    Wait(0.5f);
    Update(R"({"profile":{"cups":[{"name":"ARENA","active":false,"done":true,"count":1}]}})");
    EXPECT_EQ(See("Notes/Medals"), "140\n");
}

}  // namespace
}  // namespace shell
