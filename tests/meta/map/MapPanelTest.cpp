/*
 * Tests the campaign map together with the buttons that lie over it. The balloon and coins buttons
 * first scroll the map to their target and only act on a further tap, so the tests tap, wait and
 * tap again. Profile updates play the server's part and change tasks, bosses, quests and locks;
 * the outcome is read from labels, states and sent requests. The fixture drops the requests of the
 * opening, so they don't mix with those of a test.
 */
#include <fmt/format.h>

#include "base/files/Files.h"
#include "engine/resources/Resources.h"
#include "meta/map/MapControl.h"
#include "meta/map/MapExpander.h"
#include "meta/map/UIBaloonScreen.h"
#include "shell/SceneFixture.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/dialogs/UIControlStack.h"

#include <Paths.h>

namespace meta {
namespace {

using net::Account;

struct MapPanelTest : SceneFixture {
    MapPanelTest() {
        Open("map-panel");
        TakeSent();
    }

    MapExpander& Map() const { return *MapExpander::Instance; }
    static bool IsBalloonOpen() { return ui::UIControlStack::GetActive()->HasControl<UIBaloonScreen>(); }
    // Takes a whole JSON object, braces included, as the new members of the profile.
    void UpdateProfile(const std::string& members) { Update(R"({ "profile": )" + members + " }"); }
    template <class T>
    std::string Read() const {
        return Find<T>().GetSceneObject().template FindComponentBelow<engine::Text>()->GetText();
    }
    // The towers whose numbers have faded in, including towers outside the screen.
    std::string SeeTitles() const {
        std::string titles;
        for (int i = 0; i < net::Campaign::QUESTS_TOTAL; i++) {
            const QuestMapItem* const item = Map().FindQuestMapItem(Account::Instance->campaign->GetTower(i));
            const auto* const number = item->GetSceneObject().FindDeepChild("Number");
            // A number that is less than half faded in doesn't count. Each title is followed by
            // one space, so counting spaces counts towers.
            if (number->FindComponent<engine::Text>()->GetColor().a > 0.5f)
                titles += std::to_string(i + 1) + " ";
        }
        return titles;
    }
};

TEST_F(MapPanelTest, TheBalloonButtonLeadsToTheBalloonAndThenOpensIt) {
    // Goes to tower 1 first, which leaves the balloon out of sight. With the balloon on the
    // screen, the first tap would already open it.
    Map().MoveToItem(*Map().FindQuestMapItem(Account::Instance->campaign->GetTower(0)), false);
    Do("touch Panel/Balloon");
    Wait(2);
    EXPECT_FALSE(IsBalloonOpen());
    EXPECT_TRUE(Map().IsBaloonOnScreen());
    EXPECT_TRUE(Account::Instance->IsHint(Account::Hint::Baloon));
    Do("touch Panel/Balloon");
    Wait(0.5f);
    EXPECT_TRUE(IsBalloonOpen());
}

// Wherever the map stops, no button may cover a tower that can be tapped.
TEST_F(MapPanelTest, WhatIsTappedOnTheMapLiesBetweenTheButtons) {
    std::string bosses;
    // Puts a boss at towers 10, 15, 20 and so on. Doubled braces in the format string stand for
    // single ones, so the first entry reads { "name": "RedDragon", "quest": 10 }, with its comma.
    for (int tower = 10; tower <= net::Campaign::QUESTS_TOTAL; tower += 5)
        bosses += fmt::format(R"({{ "name": "RedDragon", "quest": {} }},)", tower);
    Update(R"({ "campaignBosses": [)" + bosses + "] }");
    for (const engine::Screen& screen :
         {engine::Screen{.width = 1242, .height = 2208}, engine::Screen{.width = 1536, .height = 2048}}) {
        engine.SetScreen(screen);
        Wait(0.2f);
        const auto place = [&](const char* button) {
            const auto* const object = Find<MapControl>().GetSceneObject().FindDeepChild(button);
            return ui::RectTransformExtension::GetScreenRectWithPadding(
                *object->FindComponent<engine::RectTransform>());
        };
        // The free column runs from the rightmost edge of the buttons on the left to the leftmost
        // edge of those on the right. Heights aren't compared, because scrolling changes them.
        const float left = std::max(place("Hero").GetRight(), place("Task").GetRight());
        const float right = std::min({place("Balloon").x, place("Coins").x, place("Adventure").x});
        const auto check = [&](const BaseMapItem& item) {
            const engine::Rect seen = item.ScreenRect();
            EXPECT_GE(seen.x, left) << item.GetSceneObject().name;
            EXPECT_LE(seen.GetRight(), right) << item.GetSceneObject().name;
        };
        // Measures the figure's hit box apart from the tower's own rectangle. Each edge lies half
        // the width from the centre, in the figure's own space, and is then taken through the
        // world to the screen. A centre of 0 and a width of 2 give -1 and 1 before that.
        const auto checkFigure = [&](const BaseQuestMapItem& item) {
            const auto& figure =
                *item.GetSceneObject().FindDeepChild("Figure")->FindComponent<engine::HitBox>();
            // A disabled hit box takes no taps, so it may lie under a button.
            if (!figure.IsEnabled()) return;
            const auto findEdge = [&](float side) {
                const glm::vec3 edge = figure.center + side * glm::vec3(figure.size.x / 2, 0, 0);
                return Map().GetCamera().GetView().WorldToScreen(figure.GetTransform().ToWorld(edge)).x;
            };
            EXPECT_GE(findEdge(-1), left) << item.GetSceneObject().name;
            EXPECT_LE(findEdge(1), right) << item.GetSceneObject().name;
        };
        // Inactive objects are included, because what is hidden at this place can show up after
        // scrolling.
        for (const auto* const tower :
             Map().GetSceneObject().FindComponentsBelow<BaseQuestMapItem>(engine::Look::InactiveToo)) {
            check(*tower);
            checkFigure(*tower);
        }
        check(*Map().GetBonusItem());
    }
}

TEST_F(MapPanelTest, SideButtonsTellWhatTheyWaitFor) {
    UpdateProfile(R"({ "bonuses": { "list": [] } })");
    struct {
        const char* button;
        const char* lock;
        const char* locked;
        const char* pending;
    } cases[] = {
        {"Balloon", "OPEN_BALOON", "Win tower 40 first", "The next balloon is on its way"},
        {"Coins", "OPEN_TOWER_COINS", "Win tower 40 first", "Your towers are still gathering coins"}};
    for (const auto& [button, lock, locked, pending] : cases) {
        SCOPED_TRACE(button);
        Do(std::string("touch Panel/") + button);
        Wait(0.5f);
        EXPECT_EQ(Read<widgets::SimpleHint>(), pending);
        widgets::HintBase::Clear();
        Wait(1);
        // Each button is tried twice: first without a lock, when it tells what is pending, and
        // then with its lock set to 40, the tower that the tooltip names.
        UpdateProfile(std::string(R"({ "activities": { ")") + lock + R"(": 40 } })");
        Do(std::string("touch Panel/") + button);
        Wait(0.1f);
        EXPECT_EQ(Read<ui::FlowTooltip>(), locked);
        Wait(3);
    }
}

TEST_F(MapPanelTest, TheTaskIsTheNextBossAndThenHisChest) {
    Do("touch Content/Chest");
    Wait(0.5f);
    EXPECT_EQ(Read<widgets::SimpleHint>(), "Beat the boss of tower 15, and his chest is yours");
    // The task has no label until it is complete. Only then does "Open" appear, and a tap on it
    // asks for the chest.
    EXPECT_EQ(See("Task"), "");
    widgets::HintBase::Clear();
    UpdateProfile(R"({ "campaign": { "mainTask": { "quest": 15, "complete": true } } })");
    Wait(1);
    EXPECT_EQ(See("Task"), "Open\n");
    Do("touch Content/Open");
    Wait(0.1f);
    EXPECT_EQ(TakeSent(), "{\"cmd\":\"CampaignOpenChest\"}\n");
    UpdateProfile(R"({ "campaign": {} })");
    EXPECT_EQ(See("Task"), "");
}

TEST_F(MapPanelTest, OnlyTheNextBossHasHisOwnColors) {
    const auto seeStates = [&] {
        std::string states;
        for (const auto* const boss :
             Find<BossRoadmap>().GetSceneObject().FindComponentsBelow<BossRoadmapThumbnail>())
            states += std::to_string(static_cast<int>(boss->GetModel().state));
        return states;
    };
    // One digit for each boss: 2 before the next one, 1 for the next one itself and 0 after him.
    // Without a main task all get 2, like the bosses already passed.
    EXPECT_EQ(seeStates(), "21000");
    UpdateProfile(R"({ "campaign": {} })");
    EXPECT_EQ(seeStates(), "22222");
}

TEST_F(MapPanelTest, TheStripShowsTheBossesAroundTheNextOne) {
    Update(R"({ "campaignBosses": [
        { "name": "Yeti", "quest": 35, "chest": 11 }, { "name": "RedDragon", "quest": 40, "chest": 12 },
        { "name": "Kelgon", "quest": 45, "chest": 12 }] })");
    // The strip holds five bosses. From quest 10 to quest 25 it moves on by one boss, and at quest
    // 45 it stops with Kelgon, the last. Without a task it stays at that end.
    const struct {
        const char* task;
        const char* names;
    } cases[] = {{R"("mainTask": { "quest": 10 })", "OgreBoss1 OgreBoss3 GolemBoss Yeti GenieBoss "},
                 {R"("mainTask": { "quest": 25 })", "OgreBoss3 GolemBoss Yeti GenieBoss Yeti "},
                 {R"("mainTask": { "quest": 45 })", "Yeti GenieBoss Yeti RedDragon Kelgon "},
                 {"", "Yeti GenieBoss Yeti RedDragon Kelgon "}};
    for (const auto& [task, names] : cases) {
        UpdateProfile(fmt::format(R"({{ "campaign": {{ {} }} }})", task));
        std::string seen;
        for (const auto* const boss :
             Find<BossRoadmap>().GetSceneObject().FindComponentsBelow<BossRoadmapThumbnail>())
            seen += boss->GetModel().name + " ";
        EXPECT_EQ(seen, names) << task;
    }
}

TEST_F(MapPanelTest, TheCoinsButtonLeadsToTheCoinsAndThenCollectsThemAll) {
    const base::JsonDocument replies(R"({ "QuestGatherAll": { "reward": { "gold": 50 } } })");
    player->server->AddReplies(replies.Root());
    UpdateProfile(
        R"({ "quests": [{ "id": "1", "state": "DIG_2" }, { "id": "2", "state": "DIG_2" }, { "id": "3", "state": "DIG_2" }] })");
    // This tap only scrolls and sends nothing. Of the two taps further down, the first sends one
    // request for all three towers and the second adds none.
    Do("touch Panel/Coins");
    Wait(2);
    EXPECT_EQ(TakeSent(), "");
    // Only the first tap counts.
    Do("touch Panel/Coins");
    Do("touch Panel/Coins");
    EXPECT_EQ(TakeSent(), R"({"cmd":"QuestGatherAll","questIDs":["1","2","3"]})"
                          "\n");
    Wait(0.2f);
    EXPECT_EQ(Account::Instance->campaign->CoinsCount, 0);
}

TEST_F(MapPanelTest, TheStripOfBossesPassesDragsToTheMapButNoTaps) {
    const engine::Rect strip =
        ui::RectTransformExtension::GetScreenRectWithPadding(Find<BossRoadmap>().GetRect());
    const BaseMapItem& tower = *Map().FindQuestMapItem(Account::Instance->campaign->GetTower(11));
    const float x = tower.ScreenRect().GetCenter().x;
    // Scrolls the tower to this height and taps it. 100 units fill the height of the screen.
    const auto startsBattleAt = [&](float height) {
        // Turns the distance from pixels into map units: 552 pixels are 25 of the 100 units that
        // make 2208 pixels.
        Map().GotoY((tower.ScreenRect().GetCenter().y - height) * 100 / 2208, false);
        Wait(0.1f);
        Do(fmt::format("touch {} {}", x, height));
        Wait(0.3f);
        return !TakeSent().empty();
    };
    const float height = strip.GetCenter().y;
    EXPECT_FALSE(startsBattleAt(height));
    const float before = tower.ScreenRect().y;
    // The drag begins on the strip, where the tap had no effect, and must still move the map. The
    // tower needn't follow by the full 200 pixels; more than 100 are enough.
    Do(fmt::format("drag {0} {1} to {0} {2} in 0.2", x, height, height + 200));
    EXPECT_GT(tower.ScreenRect().y, before + 100);
    EXPECT_TRUE(startsBattleAt(height + 200));
}

TEST_F(MapPanelTest, TheHeroButtonShowsWhoComesNext) {
    const auto& button = Find<HeroButton>().GetSceneObject();
    const auto isLit = [&] {
        const auto* const light = button.FindDeepChild("Effect");
        return light && light->IsActive();
    };
    ASSERT_TRUE(button.FindDeepChild("Healer"));
    EXPECT_FALSE(isLit());
    UpdateProfile(R"({ "quests": [{ "id": "16", "name": "16" }] })");
    EXPECT_TRUE(isLit());
    UpdateProfile(R"({ "tooltips": 3 })");
    EXPECT_FALSE(button.IsActiveInHierarchy());
    // The button stays hidden while the interface is locked. Afterwards all buttons appear in turn.
    ui::UIControlStack::GetActive()->LockInterface();
    UpdateProfile(R"({ "tooltips": 11 })");
    // Three seconds would be enough for the button to appear, as the same wait after unlocking
    // shows.
    Wait(3);
    EXPECT_FALSE(button.IsActiveInHierarchy());
    ui::UIControlStack::GetActive()->UnlockInterface();
    Wait(3);
    EXPECT_TRUE(button.IsActiveInHierarchy());
    UpdateProfile(R"({ "heroes": [{ "id": "Healer", "locked": {} }] })");
    // IsActive() asks for the button's own switch, whereas IsActiveInHierarchy() also depends on
    // its parents. Here the button itself is switched off, now that the hero's lock names no
    // quest.
    EXPECT_FALSE(button.IsActive());
}

TEST_F(MapPanelTest, NumbersLightUpAlongTheWay) {
    const auto goTo = [&](int number, float seconds) {
        Map().MoveToTower(Account::Instance->campaign->GetTower(number - 1), true);
        Wait(seconds);
    };
    EXPECT_EQ(SeeTitles(), "15 ");
    goTo(5, 0.9f);
    const std::string trail = SeeTitles();
    // The way from 15 to 5 has 11 towers, both ends included, so no more than that may be lit.
    EXPECT_GT(std::ranges::count(trail, ' '), 3) << trail;
    EXPECT_LE(std::ranges::count(trail, ' '), 11) << trail;
    // The titles are in ascending order, so this also proves that no number above 15 is lit. The
    // leading space rules out a number such as 115.
    EXPECT_TRUE(trail.ends_with(" 15 ")) << trail;
    goTo(15, 4);
    EXPECT_EQ(SeeTitles(), "15 ");
    UpdateProfile(R"({ "quests": [{ "id": "16", "name": "16" }] })");
    EXPECT_EQ(SeeTitles(), "16 ");
}

// Loads all figures of the map, because most of them only appear late in the campaign.
TEST_F(MapPanelTest, EveryFigureIsWhole) {
    // The resource name is the folder plus the file's name without its extension. Directories are
    // skipped, since Gold/ lies within HeroesButtons/ and has its own turn.
    for (const char* folder : {"Map/Heroes/", "Map/HeroesButtons/", "Map/HeroesButtons/Gold/"})
        for (const auto& file : std::filesystem::directory_iterator(paths::Assets("/map/") + folder))
            EXPECT_TRUE(file.is_directory() ||
                        engine.resources.Load<engine::SceneObject>(folder + file.path().stem().string()));
}

}  // namespace
}  // namespace meta
