/*
 * Plays the arena's pages as a player would, and checks what they show and which commands they
 * send. Open starts a prepared scene, Update changes the account by JSON, Do taps and Wait lets
 * time pass; See and TakeSent then read the results. Unless a test adds a reply, the server
 * refuses its requests, and several tests rely on that to see whether a page recovers.
 */
#include <fmt/format.h>

#include "base/text/EnumNames.h"
#include "battle/characters/HeroUtils.h"
#include "engine/scene/ComponentLists.h"
#include "meta/duels/DuelItemsListController.h"
#include "meta/duels/Duels.h"
#include "meta/duels/DuelsControl.h"
#include "meta/passes/BasePassItem.h"
#include "shell/SceneFixture.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/graphics/BubbleFrame.h"

namespace shell {
namespace {

using meta::DuelItemsListController, meta::DuelsEnemyItem, meta::Duels;

struct ArenaTest : SceneFixture {
    void OpenArena(const char* scene) {
        Open(scene);
        Do("touch DuelsCard");
        Wait(0.5f);
        // Drops what was sent while the page opened, so that a test's first comparison holds just
        // its own commands.
        TakeSent();
    }
    // Puts "more" directly behind the list of heroes, so it has to be empty or begin with a comma,
    // as in ', "stars": 3'. Doubled braces are how fmt writes single ones.
    static std::string Opponent(const char* name, const char* more, const std::string& heroes = "") {
        return fmt::format(
            R"({{ "id": "{0}", "profile": {{ "id": "{0}", "name": "{0}" }}, "heroes": [{2}]{1} }})", name,
            more, heroes);
    }
    // Passes the opponents in the order given here; the page may show them in another one, which
    // Names tells.
    void Offer(const std::vector<std::string>& opponents) {
        Update(fmt::format(R"({{ "profile": {{ "duels": {{ "enemies": [{}] }} }} }})",
                           fmt::join(opponents, ",")));
    }
    // The opponents' names, from top to bottom.
    std::string Names() const {
        std::string names;
        // Items without data are left out, since they show no opponent.
        for (auto* item :
             Find<DuelItemsListController>().GetSceneObject().FindComponentsBelow<DuelsEnemyItem>())
            if (item->GetDuelData()) names += item->GetDuelData()->profile->name + " ";
        return names;
    }
};

// The gallery's server refuses this claim, because the test has prepared no reply.
TEST_F(ArenaTest, OffersARefusedRewardAgain) {
    Open("arena-pass");
    TakeSent();
    const std::string before = See("Steps");
    // The second round proves that the button works again after a refusal.
    for (int i = 0; i < 2; ++i) {
        Do("touch Take");
        Wait(1);
        EXPECT_EQ(TakeSent(), "{\"cmd\":\"DuelsPassGetReward\",\"id\":\"p6\"}\n");
        EXPECT_EQ(See("Steps"), before);
    }
    // No star may remain counted on the screen that the account doesn't have.
    EXPECT_EQ(net::Account::Instance->starsController.Visual(),
              net::Account::Instance->starsController.Real());
}

TEST_F(ArenaTest, CountsARewardWhenItHasFlownThere) {
    Open("arena-pass");
    const base::JsonDocument replies(
        R"({ "DuelsPassGetReward": { "reward": { "stars": 2 }, "profile": { "stars": 2, "duelsPassDone": ["p6"] } } })");
    // Has to come before the tap, or the claim would be refused.
    player->server->AddReplies(replies.Root());
    Do("touch Take");
    Wait(0.2f);
    const net::CurrencyController& stars = net::Account::Instance->starsController;
    // Soon after the tap the account already has the 2 stars, but the number on the screen waits
    // until they have arrived.
    EXPECT_EQ(stars.Real(), 2);
    EXPECT_EQ(stars.Visual(), 0);
    Wait(4);
    EXPECT_EQ(stars.Visual(), 2);
}

TEST_F(ArenaTest, TellsOfAChestWhereTheScreenHasRoom) {
    Open("arena-pass");
    Update(R"({ "chests": [{ "type": 4, "heroes": 5, "price": { "t": 2, "v": 8 } },
                           { "type": 5, "heroes": 5, "price": { "t": 2, "v": 8 } }] })");
    const auto heightOf = [](const engine::RectTransform& rect) {
        return ui::RectTransformExtension::GetScreenRectWithPadding(rect).GetCenter().y;
    };
    std::string sides;
    for (meta::PassChest* const chest : engine.components.Find<meta::PassChest>()) {
        const float height = heightOf(chest->GetRect());
        // Leaves out chests beyond the screen's edges. The middle is 2208 / 2 = 1104, and y grows
        // upwards: a chest at 500 has more room above it, so its bubble must appear there.
        if (height < 0 || height > 2208) continue;
        chest->ClickItem();
        const bool isAbove = heightOf(Find<ui::BubbleImage>().GetRect()) > height;
        EXPECT_EQ(isAbove, height < 1104) << height;
        sides += isAbove ? "above " : "below ";
    }
    // Both cases must have occurred; otherwise the loop might have checked one side, or no chest
    // at all.
    EXPECT_NE(sides.find("above"), sides.npos);
    EXPECT_NE(sides.find("below"), sides.npos);
}

TEST_F(ArenaTest, KeepsACrownChestThatIsRefused) {
    OpenArena("arena-master");
    for (int i = 0; i < 2; ++i) {
        Do("touch Gains/Chest");
        Wait(1);
        EXPECT_EQ(TakeSent(), "{\"cmd\":\"DuelsOpenChest\"}\n");
        // The crowns on the screen must not be spent by a refused request, neither the first time
        // nor the second.
        EXPECT_EQ(Duels().chestCrownProgress.Visual(), 85);
    }
    // The next league's chest can't be opened yet.
    Update(R"({ "chests": [{ "type": 9, "heroes": 5, "price": { "t": 2, "v": 8 } }] })");
    EXPECT_NE(See("Gains/Chest"), "");
    constexpr auto next = static_cast<int>(battle::LeagueType::MASTER_I);
    // Shows a league that the player hasn't reached: the chest's label disappears, and a tap on it
    // sends nothing.
    meta::DuelsControl::Instance->Chest().ShowLeague(*Duels().GetLeagueInfo(next), false);
    EXPECT_EQ(See("Gains/Chest"), "");
    Do("touch Gains/Chest");
    EXPECT_EQ(TakeSent(), "");
}

TEST_F(ArenaTest, ShowsTheLastFightFirst) {
    OpenArena("arena");
    Do("touch Duels/List");
    Wait(1.5f);
    constexpr const char *won = R"(, "stars": 3)", *ad = R"(, "withAD": true)";
    Offer({Opponent("a", won), Opponent("b", ""), Opponent("c", ad)});
    EXPECT_EQ(Names(), "a b c ");
    // Since the first offer b has won stars, so it moves ahead of a, which had them before, and of
    // d, which arrives with them. Then c, still without stars, stands before them all.
    Offer({Opponent("a", won), Opponent("b", won), Opponent("c", ad), Opponent("d", won)});
    EXPECT_EQ(Names(), "c b a d ");
    Do("touch DuelsEnemiesDialog/New");
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"DuelsReset\"}\n");
    Wait(0.5f);
    EXPECT_EQ(Names(), "c b a d ") << "the opponents stay when the request is refused";
}

TEST_F(ArenaTest, AnImpatientFingerPaysOnceForOthers) {
    OpenArena("arena");
    Do("touch Duels/List");
    // New opponents may also arrive by themselves, just before the tap.
    for (const char* const profile : {"{}", R"({ "duels": { "resetReady": true } })"}) {
        // The second round expects a command again, so the button has to recover from the first
        // within this pause.
        Wait(1.5f);
        Update(fmt::format(R"({{ "profile": {} }})", profile));
        // Three taps follow each other by 0.2 seconds, and exactly one of them may send the
        // request.
        for (int i = 0; i < 3; ++i) {
            Wait(0.2f);
            Do("touch DuelsEnemiesDialog/New");
        }
        EXPECT_EQ(TakeSent(), "{\"cmd\":\"DuelsReset\"}\n");
    }
}

TEST_F(ArenaTest, AnOpponentsCardHoldsAllHeroesThatThereAre) {
    OpenArena("arena");
    Do("touch Duels/List");
    std::vector<std::string> squad;
    for (const battle::HeroEnum kind : battle::HeroUtils::AllHeroes())
        squad.push_back(fmt::format(
            R"({{ "type": "{0}", "x": 0, "y": 0, "level": 3, "abilityPower": 100, "id": "{0}" }})",
            base::EnumName(kind)));
    // The sizes go from a single hero to all kinds at once. There must be at least 11 kinds, or
    // the range taken from the squad would pass its end.
    for (const size_t count : {size_t{1}, size_t{8}, size_t{11}, squad.size()}) {
        SCOPED_TRACE(count);
        Offer({Opponent("a", "", fmt::format("{}", fmt::join(squad.begin(), squad.begin() + count, ",")))});
        Find<DuelItemsListController>().SetMode(true, 0, false);
        Wait(0.1f);
        const engine::SceneObject& card = Find<DuelsEnemyItem>().GetSceneObject();
        // The cast is valid only for objects that are laid out by a RectTransform, as those of the
        // card are.
        const auto find = [](const engine::SceneObject& object) {
            return ui::RectTransformExtension::GetScreenRectWithPadding(
                static_cast<const engine::RectTransform&>(object.GetTransform()));
        };
        const engine::Rect room = find(*card.FindChild("Squad"));
        std::vector<engine::Rect> heroes;
        for (const auto& hero : card.FindChild("Squad/Heroes")->GetChildren()) heroes.push_back(find(*hero));
        EXPECT_EQ(heroes.size(), count);
        for (const engine::Rect& hero : heroes) {
            // For an upright rectangle, two opposite corners within the room mean that all of it
            // is.
            EXPECT_TRUE(room.Contains(hero.GetPosition()) && room.Contains({hero.GetRight(), hero.GetTop()}));
            // A hero's rectangle contains its own centre, so a count of 1 means that no other hero
            // covers it.
            EXPECT_EQ(
                std::ranges::count_if(
                    heroes, [&](const engine::Rect& other) { return other.Contains(hero.GetCenter()); }),
                1);
        }
    }
}

TEST_F(ArenaTest, ItsHeadTakesThePlaceOfThePagesTitle) {
    OpenArena("arena");
    EXPECT_EQ(See("Head/Title"), "");
    Wait(1.5f);
    EXPECT_EQ(See("Duels/LeagueHead"), "Blue II\n");
    // Going back and opening another card shows that the title is hidden for the arena alone, and
    // returns afterwards.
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
    // Marks the cup as done, as though the 30 duels had been won; from then on the medals are
    // shown.
    Update(R"({"profile":{"cups":[{"name":"ARENA","active":false,"done":true,"count":1}]}})");
    EXPECT_EQ(See("Notes/Medals"), "140\n");
}

}  // namespace
}  // namespace shell
