/*
 * Plays the tutorial on the running game and checks which message is visible, where the hand
 * points and whether the interface is locked. Return puts the game at a chosen step; Frames lets
 * messages be typed and windows move; Tap at FindHand does what the player is told to do. Account
 * data given through Change decide which message or hint is due. Frame counts matter, because
 * touches made before a message is typed don't count.
 */
#include "base/json/JsonDocument.h"
#include "engine/input/Input.h"
#include "foundation/formatting/Terms.h"
#include "meta/barrack/UIInventoryWindow.h"
#include "meta/daily/TasksAndRewardsDialog.h"
#include "meta/heroes/UIUpgradeControl.h"
#include "meta/tutorial/TutorialMenu.h"
#include "meta/tutorial/UIHelloDialog.h"
#include "net/account/Events.h"
#include "net/heroes/HeroManager.h"
#include "net/tutorial/TutorialManager.h"
#include "shell/GameFixture.h"

namespace shell {
namespace {

using net::Account, net::TutorialManager;
using ui::UIControlStack;

// The account is prepared so that the steps can be played in order: five open quests for the five
// towers, and 2 stars, exactly the price of the chest. A test that changes the stars or the heroes
// changes which step is possible.
struct TutorialTest : GameFixture {
    TutorialTest() {
        Change(R"({ "chests": [{ "type": 0, "heroes": 5, "price": { "t": 2, "v": 2 } }],
            "profile": { "stars": 2, "bonuses": { "list": [] }, "quests": [
                { "id": "1", "name": "1", "state": "OPEN" }, { "id": "2", "name": "2", "state": "OPEN" },
                { "id": "3", "name": "3", "state": "OPEN" }, { "id": "4", "name": "4", "state": "OPEN" },
                { "id": "5", "name": "5", "state": "OPEN" }] } })");
        // Waits until the balloon has left the map, because there are no bonus levels.
        Main().GoToMapWindow();
        Frames(300);
    }

    static meta::TutorialMenu& Menu() { return *meta::TutorialMenu::Instance; }
    static UIControlStack& Stack() { return *UIControlStack::GetActive(); }
    // The event has to follow the change, since it is what tells the screens and the tutorial to
    // look at the account again.
    static void Change(std::string_view account) {
        const base::JsonDocument document(account);
        Player::Change(document.Root());
        net::Events::EventAccountUpdated();
    }
    static engine::SceneObject& Part(const char* path) {
        return *Menu().GetSceneObject().FindDeepChild(path);
    }

    // Returns to the main screen after this step of the tutorial.
    void Return(int step) {
        // Clears windows, messages and the lock of an earlier step before the new step is set, so
        // that a test can call this repeatedly. MoveToWindow then brings up what belongs to the
        // step.
        Stack().HideAll(false);
        Menu().HideAll();
        Stack().UnlockInterface();
        Account::Instance->tutorialStep = step;
        Menu().MoveToWindow();
        Frames(2);
    }
    // The names of the visible messages.
    static std::string See() {
        // Names are joined without a separator, so comparing with one name also proves that no
        // second message is visible, and an empty string means there is none.
        std::string seen;
        for (const auto& message : Part("Messages").GetChildren())
            if (message->IsActive()) seen += message->name;
        return seen;
    }
    void Tap(const glm::vec2& place) {
        // Press and release get a frame each, so that the game sees the finger down before it is
        // lifted.
        for (const auto kind :
             {engine::WindowEvent::Kind::PointerDown, engine::WindowEvent::Kind::PointerUp}) {
            engine.input.Add({.kind = kind, .position = place});
            Frames(1);
        }
    }
    static glm::vec2 FindHand() {
        return ui::RectTransformExtension::GetScreenPosition(Part("Hand").GetTransform());
    }
};

// The table maps the last finished step to the message that must follow. Steps 1 and 2 share one
// message because both still lead to the campaign. Step 11 is the end: no message, and the
// interface is free.
TEST_F(TutorialTest, ShowsTheFirstStepThatIsntDone) {
    constexpr struct {
        int done;
        const char* message;
        bool isOnMap;
    } cases[] = {
        {1, "ChooseCampaign", false}, {2, "ChooseCampaign", false}, {3, "Tower1", true}, {4, "Tower2", true},
        {5, "Chest", true},           {6, "Tower3", true},          {7, "Tower4", true}, {8, "Chest2", true},
        {9, "Tower5", true},          {10, "Finish", true},         {11, "", true}};
    Return(0);
    EXPECT_TRUE(Stack().HasControl<meta::UIHelloDialog>());
    for (const auto& [done, message, isOnMap] : cases) {
        SCOPED_TRACE(done);
        Return(done);
        EXPECT_EQ(See(), message);
        EXPECT_EQ(Main().IsInCampaign(), isOnMap);
        EXPECT_EQ(Stack().IsInterfaceLocked(), done < 11);
    }
}

TEST_F(TutorialTest, LetsOnlyTheRightTouchThroughOnceItIsTold) {
    Return(1);
    Tap(FindHand());
    EXPECT_TRUE(Main().IsInPlayMode()) << "taps don't count before the message is typed";
    EXPECT_FALSE(Part("Dark").IsActive());
    Frames(90);
    // A corner far from the hand stands for a wrong touch. It darkens the screen around the target
    // but must not trigger anything.
    Tap({10, 10});
    EXPECT_TRUE(Part("Dark").IsActive());
    EXPECT_TRUE(Main().IsInPlayMode());
    Tap(FindHand());
    EXPECT_TRUE(Main().IsInCampaign());
    EXPECT_FALSE(Part("Dark").IsActive());
    // Entering the campaign settles both steps that ask for it, so the count goes from 1 to 3 and
    // the first tower is next.
    EXPECT_EQ(Account::Instance->tutorialStep, 3);
    Frames(1);
    EXPECT_EQ(See(), "Tower1");
}

TEST_F(TutorialTest, CanWaitWithTheHandForTheFirstWrongTouch) {
    Return(11);
    // At step 11 the tutorial no longer locks the interface, so the test does it to create the
    // conditions for a guided touch.
    Stack().LockInterface();
    Main().GoToMapWindow();
    bool isTapped = false;
    // With false as the last argument the hand stays hidden until a touch misses the tower. The
    // callback must run only after the tower itself is tapped.
    ASSERT_TRUE(Menu().ShowHandOnTower(0, {nullptr, [&] { isTapped = true; }}, 0, false));
    Frames(2);
    EXPECT_FALSE(Part("Hand").IsActive());
    Tap({10, 10});
    EXPECT_TRUE(Part("Hand").IsActive());
    Frames(2);
    Tap(FindHand());
    Frames(30);
    EXPECT_TRUE(isTapped);
}

TEST_F(TutorialTest, BringsBackATowerThatAFingerPullsAway) {
    Return(3);
    Menu().HideAll();
    const auto& screen = engine.GetScreen();
    // Takes the height as a share of the screen, at a fifth of its width, so the drag doesn't
    // depend on the resolution.
    const auto move = [&](engine::WindowEvent::Kind kind, float share) {
        engine.input.Add(
            {.kind = kind, .position = glm::vec2(0.2f, share) * glm::vec2(screen.width, screen.height)});
        Frames(1);
    };
    move(engine::WindowEvent::Kind::PointerDown, 0.7f);
    // The finger is already down when the unlock lets the tutorial return, so the map is still
    // being dragged while the message for the tower appears.
    Stack().UnlockInterface();
    for (const float share : {0.6f, 0.4f, 0.2f, 0.1f, 0.0f})
        move(engine::WindowEvent::Kind::PointerMoved, share);
    move(engine::WindowEvent::Kind::PointerUp, 0);
    ASSERT_EQ(See(), "Tower1");
    Frames(180);
    // The tower must have been brought back into view: on a screen 1000 high, the hand has to be
    // above 150.
    EXPECT_GT(FindHand().y, 0.15f * static_cast<float>(screen.height));
}

TEST_F(TutorialTest, LeadsBackWhoeverHasGoneElsewhereInBetween) {
    Return(4);
    Menu().HideAll();
    Main().GoToBarrack();
    // The player is in the barrack while the step belongs to the map. After the unlock, two frames
    // must suffice to lead him back and show the message.
    Stack().UnlockInterface();
    Frames(2);
    EXPECT_TRUE(Main().IsInCampaign());
    EXPECT_EQ(See(), "Tower2");
}

TEST_F(TutorialTest, ShowsNothingOnTheWayToABattle) {
    Return(3);
    Menu().HideAll();
    // The loading screen stands for the start of a battle. Neither the unlock nor a changed state
    // may then bring up a message or lock the interface.
    ui::ScreenLoad::ShowNow(true);
    Stack().UnlockInterface();
    TutorialManager::eventStateChanged();
    EXPECT_FALSE(Stack().IsInterfaceLocked());
    EXPECT_EQ(See(), "");
}

TEST_F(TutorialTest, CanBeSkippedByAdministrators) {
    Return(3);
    EXPECT_FALSE(Part("Skip").IsActive());
    Account::SetRole(1);
    Frames(1);
    // The button appears with role 1 and is tapped at the centre of its rectangle.
    Tap(ui::RectTransformExtension::GetScreenRect(*Part("Skip").FindComponent<engine::RectTransform>(),
                                                  nullptr)
            .GetCenter());
    EXPECT_FALSE(TutorialManager::IsTutorialActive());
    EXPECT_FALSE(Stack().IsInterfaceLocked());
    EXPECT_FALSE(Part("Skip").IsActive());
}

TEST_F(TutorialTest, EndsForWhoeverCantGoOn) {
    // The chest of step 5 costs 2 stars, so with 1 star the player couldn't do what he is told.
    // The tutorial ends instead of keeping the interface locked.
    Change(R"({ "profile": { "stars": 1 } })");
    Return(5);
    EXPECT_FALSE(TutorialManager::IsTutorialActive());
    EXPECT_EQ(See(), "");
    EXPECT_FALSE(Stack().IsInterfaceLocked());
}

// In the current campaign no hero is held captive so early.
TEST_F(TutorialTest, TeachesHowAHeroIsFreed) {
    // Axeman is tied to quest 3, whose turn comes after step 6. The usual message would be
    // "Tower3", but freeing the hero goes first.
    Change(R"({ "profile": { "heroes": [{ "id": "Axeman", "level": -1, "locked": { "quest": "3" } }] } })");
    const base::JsonDocument replies(
        R"({ "UnlockHero": { "profile": { "heroes": [{ "id": "Axeman", "level": 0, "locked": {} }] } } })");
    player->server->AddReplies(replies.Root());
    Return(6);
    EXPECT_EQ(See(), "UnlockHero1");
    Frames(200);
    Tap(FindHand());
    Frames(120);
    ASSERT_TRUE(Stack().HasControl<meta::UIUpgradeControl>());
    const auto& axeman = *Account::Instance->heroManager->GetHeroByType(battle::HeroEnum::Axeman);
    const auto& card = *Stack().GetControl<meta::UIUpgradeControl>();
    // The window may be drawn by a camera of its own, so the button's rectangle is converted with
    // that camera before its centre is tapped.
    const auto tap = [this](const ui::UIButton& button) {
        using namespace ui::RectTransformExtension;
        Tap(GetScreenRect(button.GetRect(), FindCamera(button.GetSceneObject())).GetCenter());
    };
    // Closing is tried before the hero is free and must have no effect. The same tap works at the
    // end, once the reply has removed the lock and its animation is over.
    tap(card.CloseButton());
    Frames(60);
    ASSERT_TRUE(Stack().HasControl<meta::UIUpgradeControl>()) << "the tutorial only allows the unlock button";
    tap(card.UnlockButton());
    Frames(420);
    EXPECT_FALSE(axeman.IsLocked());
    tap(card.CloseButton());
    Frames(60);
    EXPECT_FALSE(Stack().HasControl<meta::UIUpgradeControl>());
    EXPECT_EQ(See(), "Tower3");
}

TEST_F(TutorialTest, EachMessageIsShortAndSoonTyped) {
    for (const char* const language : {"en", "ru"}) {
        foundation::Terms::SetLanguage(language);
        for (const auto& message : Part("Messages").GetChildren()) {
            SCOPED_TRACE(message->name);
            // Each message gets 90 frames to be typed, the time that other tests wait before they
            // tap, and at most two lines, in both languages.
            bool isTyped = false;
            Menu().HideAll();
            Menu().ShowMessage(message->name, 0, false);
            message->FindComponent<meta::TutorialMessage>()->AllAnimationsHaveCompleted.Add(
                nullptr, [&](meta::TutorialMessage&) { isTyped = true; });
            Frames(90);
            EXPECT_TRUE(isTyped);
            EXPECT_LE(message->FindComponentBelow<engine::Text>()->GetLineCount(), 2);
        }
    }
}

TEST_F(TutorialTest, ShowsChallengeAndBalloonOnceEach) {
    using Hint = Account::Hint;
    Return(11);
    Change(R"({ "profile": { "challenges": [{ "id": "c1", "name": "1", "type": 1, "state": "OPEN" }],
        "bonuses": { "list": [{ "chest": 0 }] } } })");
    // Both hints are due at the same time, yet only one may be visible. Its flag is set by the tap
    // and not by showing it, and hiding the opened window clears the way for the next one.
    for (const auto& [hint, message] :
         {std::pair(Hint::Challenge, "Challenge"), std::pair(Hint::Baloon, "Baloon")}) {
        Frames(240);
        EXPECT_EQ(See(), message);
        EXPECT_FALSE(Account::Instance->IsHint(hint));
        Tap(FindHand());
        Frames(30);
        EXPECT_TRUE(Account::Instance->IsHint(hint));
        EXPECT_EQ(See(), "");
        Stack().HideAll(false);
    }
    // Waits as long as a hint was given to appear before, to show that neither returns.
    Frames(240);
    EXPECT_EQ(See(), "");
}

TEST_F(TutorialTest, BringsTheCardIntoViewThatItPointsAt) {
    Return(11);
    Main().GoToBarrack();
    Frames(2);
    auto& list =
        *meta::UIInventoryWindow::Instance->GetSceneObject().FindComponentBelow<ui::SimpleScrollView>();
    // The list is put at one end and left moving, so the tutorial has to overcome the scrolling as
    // well as the position before it can point at the card.
    list.SetNormalizedPosition(0);
    list.SetVelocity({0, 500});
    Change(R"({ "hintUpgrade": 1, "profile": { "gold": 99999,
        "heroes": [{ "id": "Knight", "agent": "Knight", "level": 1, "exp": 999 }] } })");
    Frames(120);
    ASSERT_EQ(See(), "UpgradeHero");
    EXPECT_LT(FindHand().y, static_cast<float>(engine.GetScreen().height));
    Tap(FindHand());
    Frames(30);
    EXPECT_TRUE(Stack().GetControl<meta::UIUpgradeControl>());
}

TEST_F(TutorialTest, BringsACardIntoViewOnAPageThatHasJustOpened) {
    Return(11);
    // Gold and experience are plentiful, so the upgrade is possible. The player isn't in the
    // barrack yet: the first tap on the hand leads there, and the list must then be scrolled on a
    // page that was opened just before.
    Change(R"({ "hintUpgrade": 1, "profile": { "gold": 99999,
        "heroes": [{ "id": "ElfHealer", "agent": "ElfHealer", "level": 1, "exp": 999 }] } })");
    Frames(120);
    Tap(FindHand());
    ASSERT_TRUE(Main().IsInBarrack());
    Frames(120);
    // A position of 0 or less would put the hand below the screen's lower edge, where the card
    // can't be tapped.
    EXPECT_GT(FindHand().y, 0);
}

TEST_F(TutorialTest, LeadsFromTheMapToTheArenaAndToTheDaysTasks) {
    using Hint = Account::Hint;
    Return(11);
    Change(R"({ "profile": { "activities": { "OPEN_ARENA": 0 }, "showArenaHint": true } })");
    Frames(120);
    ASSERT_EQ(See(), "CloseButton");
    Tap(FindHand());
    Frames(60);
    EXPECT_TRUE(Main().IsInPlayMode());
    EXPECT_TRUE(Account::Instance->IsHint(Hint::CloseButton));
    EXPECT_EQ(See(), "");

    // All three tasks are complete, with progress equal to what is required, so there is a reward
    // to collect.
    Change(R"({ "profile": { "tasks": [
        { "id": "STARS", "name": "STARS", "progress": 3, "required": 3, "reward": { "gold": 50 } },
        { "id": "KILL_ENEMIES", "name": "KILL_ENEMIES", "progress": 25, "required": 25, "reward": { "gold": 50 } },
        { "id": "DUELS_WIN", "name": "DUELS_WIN", "progress": 1, "required": 1, "reward": { "gold": 50 } }] } })");
    Frames(120);
    ASSERT_EQ(See(), "Tasks");
    Tap(FindHand());
    Frames(180);
    EXPECT_TRUE(Account::Instance->IsHint(Hint::Tasks));
    // Opening the dialog and collecting the reward are separate hints: the first tap settles only
    // Tasks.
    EXPECT_FALSE(Account::Instance->IsHint(Hint::CollectTask));
    ASSERT_TRUE(Stack().HasControl<meta::TasksAndRewardsDialog>());
    std::string sent;
    // Added just before the last tap, so that sent holds nothing from the steps before it.
    player->server->told.Add(nullptr, [&](std::string_view, std::string_view what) { sent += what; });
    Tap(FindHand());
    Frames(30);
    EXPECT_TRUE(Account::Instance->IsHint(Hint::CollectTask));
    EXPECT_NE(sent.find("CompleteTask"), std::string::npos) << sent;
    EXPECT_FALSE(Stack().IsInterfaceLocked());
}

}  // namespace
}  // namespace shell
