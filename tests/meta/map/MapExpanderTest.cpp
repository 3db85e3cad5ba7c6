/*
 * Drives the campaign map with pointer events, jumps and profile updates, and checks where it
 * comes to rest, what it shows and which requests it sends. The fixture opens a scene, waits and
 * throws away the requests sent so far, so that a test sees its own. Tests move time on with
 * engine.Step and Wait, which lets them look at an animation at a chosen moment. Two derived
 * fixtures open other scenes: one adds a locked hero for the clouds, the other writes the whole
 * map as a short string.
 */
#include <fmt/format.h>

#include "base/json/JsonDocument.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/input/Input.h"
#include "meta/map/MapExpander.h"
#include "shell/SceneFixture.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {
namespace {

using engine::WindowEvent;
using net::Account, net::Campaign;
using Kind = WindowEvent::Kind;

struct MapExpanderTest : SceneFixture {
    // Opens the map, with all towers open.
    explicit MapExpanderTest(const std::string& scene = "map",
                             std::string (*change)(const std::string& text) = nullptr) {
        Open(scene, change);
        Wait(0.2f);
        TakeSent();
    }

    MapExpander& Map() const { return *MapExpander::Instance; }
    Campaign& Model() const { return *Account::Instance->campaign; }
    // Towers are counted from 1 here and from 0 in the model: Tower(1) is GetTower(0). The tower
    // must have an item on the map, because the pointer is dereferenced.
    QuestMapItem& Tower(int number) const { return *Map().FindQuestMapItem(Model().GetTower(number - 1)); }
    // The map's vertical position. 100 units fill the height of the screen.
    float Place() const { return Map().GetTransform().GetLocalPosition().y; }

    // Sends a pointer event at this height, in percent of the screen.
    void Touch(Kind kind, float height) {
        // One percent of 2208 pixels is 22.08, so a height of 50 becomes y = 1104. This only fits
        // a screen of that height. The step afterwards sets the events 0.02 seconds apart, which
        // gives a drag its speed.
        engine.input.Add({.kind = kind, .pointer = finger, .position = {900, height * 22.08f}});
        engine.Step(0.02f);
    }
    // The id of the pointer that Touch sends. A test changes it to play another finger.
    int finger = 0;
    // Moves in equal steps and leaves the finger down, so the caller has to send PointerUp. Fewer
    // steps make a faster drag: 70 units in 4 steps are 17.5 units per 0.02 seconds.
    void Drag(float from, float to, int steps) {
        Touch(Kind::PointerDown, from);
        for (int i = 1; i <= steps; ++i)
            Touch(Kind::PointerMoved, from + (to - from) * static_cast<float>(i) / static_cast<float>(steps));
    }
};

TEST_F(MapExpanderTest, FollowsTheFingerAndGivesWayLessPastItsEnds) {
    constexpr float padding = 15;
    const float end = Place();
    Drag(80, 50, 10);
    EXPECT_NEAR(Place(), end - 30, 0.01f);
    Touch(Kind::PointerUp, 50);
    Map().MoveDown(false);
    // The finger goes 25 units past the end, but the map yields only 7.5. At 95 the finger is 75
    // units past it and the map 14.7, still short of the padding of 15.
    Drag(20, 45, 10);
    EXPECT_NEAR(Place(), end + padding / 2, 0.01f);
    for (const float height : {60.0f, 95.0f}) Touch(Kind::PointerMoved, height);
    EXPECT_NEAR(Place(), end + padding * 49 / 50, 0.01f);
    Touch(Kind::PointerUp, 95);
    Wait(1);
    EXPECT_NEAR(Place(), end, 0.01f);
    EXPECT_FALSE(Map().IsMoving());
}

TEST_F(MapExpanderTest, GlidesOnAndBouncesAtItsEnd) {
    const float end = Place();
    Drag(90, 20, 4);
    Touch(Kind::PointerUp, 20);
    EXPECT_TRUE(Map().IsMoving());
    // The 100 only lets the first step pass. After that a step may be at most 0.02 longer than the
    // one before, so the glide has to slow down, and it may never turn back.
    float last = Place(), lastStep = 100;
    while (Map().IsMoving()) {
        engine.Step(0.02f);
        const float step = last - Place();
        ASSERT_GE(step, 0);
        ASSERT_LE(step, lastStep + 0.02f);
        last = Place();
        lastStep = step;
    }
    // The drag itself accounts for 70 units. The rest must come from the glide.
    EXPECT_LT(last, end - 300);

    Map().MoveToTower(Tower(9), false);
    Drag(10, 80, 4);
    Touch(Kind::PointerUp, 80);
    // Records the highest point of the bounce during 100 steps, or 2 seconds, after which the map
    // must be back at its end.
    float highest = Place();
    for (int i = 0; i < 100; ++i) {
        engine.Step(0.02f);
        highest = std::max(highest, Place());
    }
    EXPECT_GT(highest, end + 5);
    EXPECT_LT(highest, end + 15);
    EXPECT_NEAR(Place(), end, 0.01f);
}

TEST_F(MapExpanderTest, AJumpTakesOverTheSpeedOfAFling) {
    for (const bool isStopped : {false, true}) {
        Map().MoveToTower(Tower(1), false);
        Drag(80, 20, 4);
        Touch(Kind::PointerUp, 20);
        Wait(0.5f);
        const float before = Place();
        engine.Step(0.02f);
        const float step = before - Place();
        ASSERT_GT(step, 1);
        // The button that scrolls to the balloon calls CancelMoving() first.
        if (isStopped) Map().CancelMoving();
        Map().MoveToTower(Tower(1), true);
        engine.Step(0.02f);
        // The jump began at before - step, so the left side is the way covered by its first step.
        // With before = 500 and step = 3, a next place of 495 gives 2, which is less than 3: the
        // jump must not speed the fling up.
        EXPECT_LT(before - step - Place(), step) << isStopped;
        Wait(2);
    }
}

TEST_F(MapExpanderTest, LetsGoWhenThePlayerLooksElsewhere) {
    Touch(Kind::PointerDown, 50);
    // The finger is lifted while the app has no focus, so no event arrives.
    engine.SetFocused(false);
    engine.SetFocused(true);
    // The press of finger 0 never ended, so the map must forget it before it can follow finger 1
    // for the full 30 units.
    finger = 1;
    const float before = Place();
    Drag(80, 50, 10);
    EXPECT_NEAR(Place(), before - 30, 0.01f);
    Touch(Kind::PointerUp, 50);
    // Another page covers the map while it scrolls.
    Map().GetSceneObject().SetActive(false);
    Map().GetSceneObject().SetActive(true);
    const float left = Place();
    Wait(0.5f);
    EXPECT_NEAR(Place(), left, 0.01f);
    // The next scroll starts without the speed of the interrupted one.
    Map().MoveToTower(Tower(1), true);
    engine.Step(0.02f);
    // The fling went down, so a rise in the very first step shows that none of its speed is left.
    EXPECT_GT(Place(), left);
}

TEST_F(MapExpanderTest, OnlyAShortPressOfAnOpenTowerBeginsItsBattle) {
    Update(R"({ "profile": { "quests": [
        { "id": "6", "name": "6", "state": "DIG_0" }, { "id": "7", "name": "7", "starsForOpen": 9999 }] } })");
    // The pixels are the length of the slip between press and release. At this screen size 39
    // still count as a tap and 45 don't. Tower 6 is in the state DIG_0 and tower 7 needs 9999
    // stars, so even a still finger begins nothing there.
    const struct {
        int tower;
        float pixels;
        bool begins;
        // True if the tutorial has locked the interface by the time the battle would begin.
        bool isLate = false;
    } cases[] = {{5, 0, true},  {5, 39, true}, {5, 45, false},
                 {6, 0, false}, {7, 0, false}, {5, 0, false, true}};
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    for (const auto& [tower, pixels, begins, isLate] : cases) {
        SCOPED_TRACE(fmt::format("{} {}", tower, pixels));
        Map().MoveToTower(Tower(tower), false);
        engine::PointerEvent event;
        Tower(tower).OnPointerDown(event);
        event.delta = {0, pixels};
        Tower(tower).OnDrag(event);
        Tower(tower).OnPointerUp(event);
        // The battle only begins after the animation of the tapped tower.
        EXPECT_EQ(TakeSent(), "");
        // Locks the interface after the tap but before the tower's animation ends, so the lock has
        // to be respected at the moment when the battle would begin.
        if (isLate) stack.LockInterface();
        Wait(0.2f);
        stack.UnlockInterface();
        EXPECT_EQ(TakeSent().find("GetGameInfo") != std::string::npos, begins);
        Wait(1);
    }
    // A finger slips by more pixels on a sharper display.
    engine.SetScreen({.width = 2484, .height = 4416});
    engine::PointerEvent slip;
    Tower(5).OnPointerDown(slip);
    // With twice the resolution, 70 pixels are as long as 35 on the smaller screen, which is less
    // than the 39 accepted above.
    slip.delta = {0, 70};
    Tower(5).OnDrag(slip);
    Tower(5).OnPointerUp(slip);
    Wait(0.2f);
    EXPECT_NE(TakeSent().find("GetGameInfo"), std::string::npos);
    engine.SetScreen({.width = 1242, .height = 2208});
    Wait(1);
    const auto beginsWithTap = [&](int tower) {
        engine::PointerEvent event;
        Tower(tower).OnPointerDown(event);
        // The step between press and release gives the map time to react to the press.
        engine.Step(0.02f);
        Tower(tower).OnPointerUp(event);
        Wait(0.2f);
        return TakeSent().find("GetGameInfo") != std::string::npos;
    };
    // A tap that stops the map doesn't begin a battle either.
    Drag(60, 50, 2);
    Touch(Kind::PointerUp, 50);
    EXPECT_FALSE(beginsWithTap(5));
    // A map that was pulled past its end comes to rest again.
    Map().MoveDown(false);
    Drag(20, 45, 10);
    Touch(Kind::PointerUp, 45);
    Wait(0.3f);
    EXPECT_TRUE(beginsWithTap(1));
}

TEST_F(MapExpanderTest, AJumpToANewTowerEndsWithItsFlag) {
    const auto hasFlag = [](QuestMapItem& item) {
        return item.GetSceneObject().FindDeepChild("Flag")->IsActive();
    };
    Update(R"({ "profile": { "quests": [{ "id": "120", "name": "120", "completionStatus": 0 }] } })");
    EXPECT_TRUE(hasFlag(Tower(120)));
    Map().MoveToTower(Tower(120), true);
    EXPECT_FALSE(hasFlag(Tower(120)));
    // The jump takes between 0.9 and 1.1 seconds: the flag is still hidden at the first moment and
    // back at the second.
    Wait(0.9f);
    EXPECT_TRUE(Map().IsAnimating());
    EXPECT_FALSE(hasFlag(Tower(120)));
    Wait(0.2f);
    EXPECT_TRUE(hasFlag(Tower(120)));
    EXPECT_FALSE(Map().IsAnimating());

    Map().MoveToTower(Tower(120), true);
    // The second jump cuts the first one short. The flag must come back at once, since the first
    // jump no longer reaches its end.
    Map().MoveToTower(Tower(1), true);
    EXPECT_TRUE(hasFlag(Tower(120)));
}

TEST_F(MapExpanderTest, TheBalloonIsWhereThePlayerIs) {
    // This reference turns false when its object is destroyed. It shows that the balloon lives on
    // for a while after its bonus is gone, although GetBonusItem() is already empty.
    const engine::Ref first = Map().GetBonusItem();
    const auto away = [&] {
        return std::abs(Map().GetBonusItem()->GetTransform().GetPosition().y -
                        Tower(120).GetTransform().GetPosition().y);
    };
    EXPECT_LT(away(), 60);
    Update(R"({ "profile": { "bonuses": { "list": [] } } })");
    EXPECT_FALSE(Map().GetBonusItem());
    EXPECT_TRUE(first);
    Wait(3);
    EXPECT_FALSE(first);
    Update(R"({ "profile": { "bonuses": { "list": [{ "chest": {} }] } } })");
    EXPECT_LT(away(), 60);
}

TEST_F(MapExpanderTest, EndsWhereTheServersTowersDo) {
    // Goes to the last tower first, which leaves the map at its upper limit. If the other tower is
    // held back by the same limit, the place is exactly equal, so the floats can be compared with
    // ==.
    const auto hasEndAt = [&](int tower) {
        Map().MoveToTower(Tower(120), false);
        const float end = Place();
        Map().MoveToTower(Tower(tower), false);
        return end == Place();
    };
    const auto isSeen = [&](int tower) {
        engine.Step(0.02f);
        return Tower(tower).GetSceneObject().FindChild("Look")->IsActive();
    };
    EXPECT_FALSE(hasEndAt(50));
    Update(R"({ "campaignTowers": 50 })");
    EXPECT_TRUE(hasEndAt(52));
    EXPECT_FALSE(hasEndAt(48));
    EXPECT_TRUE(isSeen(50));
    EXPECT_FALSE(isSeen(52));
    Update(R"({ "campaignTowers": 120 })");
    EXPECT_FALSE(hasEndAt(52));
}

TEST_F(MapExpanderTest, TheLastTowerStandsInTheMiddle) {
    for (const engine::Screen& screen :
         {engine::Screen{.width = 1242, .height = 2208}, engine::Screen{.width = 1080, .height = 2520},
          engine::Screen{.width = 1536, .height = 2048}}) {
        engine.SetScreen(screen);
        Wait(0.2f);
        // World height 0 is the middle of the screen, so the tower may be at most 3 percent away
        // from it.
        Map().MoveToTower(Tower(120), false);
        // In percent of the screen's height.
        EXPECT_NEAR(Tower(120).GetTransform().GetPosition().y, 0, 3) << screen.width << " " << screen.height;
    }
}

// The Archer waits at tower 25, behind the clouds. The Healer's tower is below them.
struct MapCloudsTest : MapExpanderTest {
    // The scene's text must contain the list in exactly this spelling and with at least one hero:
    // the Healer goes right behind the bracket, and his comma joins him to the next entry. The
    // lambda captures nothing, so it can be passed as a plain function pointer.
    MapCloudsTest()
        : MapExpanderTest("map-next-hero", [](const std::string& text) {
              const std::string_view heroes = R"("heroes": [)";
              return std::string(text).insert(
                  text.find(heroes) + heroes.size(),
                  R"({ "id": "Healer", "agent": "Healer", "level": -1, "locked": { "quest": "22" } },)");
          }) {}
};

TEST_F(MapCloudsTest, ShowTheFirstHeroWhoIsHidden) {
    EXPECT_FALSE(Map().IsInClouds(Model().GetTower(21)));
    EXPECT_TRUE(Map().IsInClouds(Model().GetTower(24)));
    // The Healer is first in the list, but his tower 22 is not in the clouds, so only the Archer
    // of tower 25 may be shown here.
    const auto& above = Map().GetSceneObject().FindDeepChild("NextHero")->FindChild("Place")->GetChildren();
    ASSERT_EQ(above.size(), 1u);
    EXPECT_EQ(above.front()->name, "Archer");
}

TEST_F(MapExpanderTest, ShowsTheSameTowerOnAnotherScreen) {
    Map().MoveToTower(Tower(60), false);
    // The screen's size changes while another page is shown.
    Map().GetSceneObject().SetActive(false);
    engine.SetScreen({.width = 1536, .height = 2048});
    Map().GetSceneObject().SetActive(true);
    Wait(1);
    EXPECT_NEAR(Tower(60).GetTransform().GetPosition().y, 0, 0.1f);
    // The map is as wide as the screen, on a tablet, too.
    EXPECT_NEAR(Map().GetTransform().GetLocalScale().x, 73.3f, 0.1f);
}

TEST_F(MapExpanderTest, WhatIsOutOfSightCostsNothing) {
    engine::GraphicsDevice device(1242, 2208);
    engine.renderer.SetDevice(&device);
    const auto countSeen = [&] {
        return std::ranges::count_if(Map().GetSceneObject().FindChild("Towers")->GetChildren(),
                                     [](const auto& tower) { return tower->FindChild("Look")->IsActive(); });
    };
    Drag(95, 5, 3);
    Touch(Kind::PointerUp, 5);
    while (Map().IsMoving()) {
        engine.Step(0.02f);
        ASSERT_LE(countSeen(), 8);
        ASSERT_LE(device.GetStatistics().drawCalls, 30);
        ASSERT_LE(device.GetStatistics().vertices, 40'000);
    }
    EXPECT_GE(countSeen(), 4);
    // The device is local to this test, so the renderer must not keep its address.
    engine.renderer.SetDevice(nullptr);
}

// Lists what is shown at each tower and gate. Grey towers are left out.
struct MapTruthTest : MapExpanderTest {
    MapTruthTest() : MapExpanderTest("map-tablet") {}

    // Builds a string such as "1**Coin 2*** 6/18": each tower's number, stars and visible parts,
    // then the count at each locked gate. The substr(6) cuts off "Tower " and leaves the number.
    std::string See() const {
        std::string seen;
        const auto isShown = [](const engine::SceneObject& item, const std::string& part) {
            const auto* const object = item.FindDeepChild(part);
            return object && object->IsActive();
        };
        for (const auto& item : Map().GetSceneObject().FindChild("Towers")->GetChildren()) {
            std::string tower;
            for (const char* star : {"On1", "On2", "On3"})
                if (isShown(*item, star)) tower += "*";
            for (const char* part : {"Flag", "Coin", "OgreBoss1"})
                if (isShown(*item, part)) tower += part;
            if (!tower.empty()) seen += item->name.substr(6) + tower + " ";
        }
        for (const auto& gate : Map().GetSceneObject().FindChild("Gates")->GetChildren())
            if (isShown(*gate, "Lock"))
                seen += gate->FindDeepChild("Count")->FindComponent<engine::Text>()->GetText();
        return seen;
    }
};

TEST_F(MapTruthTest, TellsWhatTheAccountHolds) {
    EXPECT_EQ(See(), "1Flag ");
    // The first victory, and then the tower that it opens.
    Update(
        R"({ "profile": { "quests": [{ "id": "1", "name": "1", "state": "COMPLETE", "completionStatus": 2 }] } })");
    EXPECT_EQ(See(), "1** ");
    const base::JsonDocument opened(R"([{ "id": "2", "name": "2", "state": "OPEN" }])");
    Model().UpdateFromNewQuests(opened.Root());
    EXPECT_EQ(See(), "1** 2Flag ");
    Update(R"({
        "questsLocks": [{ "id": "Gate1", "starsForOpen": 18 }, { "id": "Gate2", "starsForOpen": 5 }],
        "campaignBosses": [{ "name": "OgreBoss1", "quest": 4, "chest": 10 }],
        "profile": { "quests": [
            { "id": "1", "state": "DIG_2", "completionStatus": 2 }, { "id": "2", "completionStatus": 3 },
            { "id": "3", "name": "3", "completionStatus": 1 }, { "id": "4", "name": "4", "starsForOpen": 7 }] }
    })");
    // The towers hold 2 + 3 + 1 = 6 stars. Gate2 needs 5 and has lost its lock, while Gate1 needs
    // 18 and shows 6/18. Tower 4 needs 7 stars, so it has its boss but no flag.
    const std::string later = "1**Coin 2*** 3* 4OgreBoss1 6/18";
    EXPECT_EQ(See(), later);
    // After a restart of the game, the map shows the same.
    Open("map-tablet");
    EXPECT_EQ(See(), later);
}

TEST_F(MapTruthTest, CoinsAreGoneOnlyWhenTheServerGivesThem) {
    Update(
        R"({ "profile": { "quests": [{ "id": "1", "name": "1", "state": "DIG_2", "completionStatus": 2 }] } })");
    Wait(1);
    Do("touch Tower 1");
    EXPECT_NE(TakeSent().find("QuestGather"), std::string::npos);
    // The server refuses the request.
    Wait(0.1f);
    EXPECT_EQ(See(), "1**Coin ");
}

TEST_F(MapTruthTest, ADoubleTapOnCoinsStartsNoBattle) {
    const base::JsonDocument replies(R"({ "QuestGather": {} })");
    // The reply must be in place before the first tap, or the request would be refused as in the
    // test above.
    player->server->AddReplies(replies.Root());
    Update(
        R"({ "profile": { "quests": [{ "id": "1", "name": "1", "state": "DIG_2", "completionStatus": 2 }] } })");
    Wait(1);
    const auto tap = [&] {
        Do("touch Tower 1");
        Wait(0.3f);
        return TakeSent();
    };
    EXPECT_EQ(tap(), R"({"cmd":"QuestGather","questID":"1"})"
                     "\n");
    // The second tap comes 0.3 seconds after the first and must do nothing. The third, another 0.3
    // seconds later, asks for the battle.
    EXPECT_EQ(tap(), "");
    EXPECT_NE(tap().find("GetGameInfo"), std::string::npos);
}

}  // namespace
}  // namespace meta
