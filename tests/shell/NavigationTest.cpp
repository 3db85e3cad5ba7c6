/*
 * Runs the main screen of the whole game through its navigation calls, the back key, push messages
 * and queued dialogs, and checks which tab, mode and dialogs result. The tests act on the
 * fixture's game and on the active UIControlStack: a step calls a method or adds an input event,
 * and Frames() then gives fades and postponed work time before the expectations look at the stack.
 * The flags of OpenedPush and the state of ScreenLoad are static, so a step has to see them used
 * up or clear them before the next one can rely on them.
 */
#include "battle_host/GamePlayer.h"
#include "engine/input/Input.h"
#include "foundation/battle/GlobalEvents.h"
#include "meta/chat/ChatControl.h"
#include "meta/map/MapExpander.h"
#include "meta/profile/OpenProfile.h"
#include "meta/profile/UIProfileDialog.h"
#include "meta/rewards/UIConfirmBuyKey.h"
#include "meta/rewards/UIOpenChestControl.h"
#include "net/chests/ChestKeysManager.h"
#include "net/shell/OpenedPush.h"
#include "net/tutorial/TutorialManager.h"
#include "shell/GameFixture.h"
#include "shell/main/RewardScreens.h"
#include "shell/popups/UIDeletionConfirmDialog.h"
#include "shell/settings/UISettingsControl.h"
#include "ui/controls/KeyController.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/dialogs/UIConfirmationDialog.h"
#include "widgets/rewards/ResourcePanel.h"
#include "widgets/rewards/UIResourceWindow.h"

namespace shell {
namespace {

using NavigationTest = GameFixture;
using Mode = ModeWindow::ScreenMode;
using ui::UIControlStack;

// Each way is taken twice, from another tab and from the destination itself. Coming from another
// tab must close an open popup in every case; "alwaysCloses" only decides about the second call.
TEST_F(NavigationTest, LeadsToEachPlace) {
    struct Case {
        const char* name;
        void (MainController::*go)();
        MainController::Tab tab;
        Mode mode;
        // Whether dialogs are closed even if the player is already on this page.
        bool alwaysCloses = false;
    };
    // A row without the last value gets false: "map" must leave a popup open when the map is
    // already shown, while "clan" must close it even on the clan's own page.
    const Case cases[] = {
        {"gems", &MainController::GoToGemsStore, MainController::Store, Mode::MAIN, true},
        {"gold", &MainController::GoToGoldStore, MainController::Store, Mode::MAIN, true},
        {"play", &MainController::GoToPlayWindow, MainController::Play, Mode::MAIN},
        {"map", &MainController::GoToMapWindow, MainController::Play, Mode::CAMPAIGN},
        {"duels", &MainController::GoToDuels, MainController::Play, Mode::DUELS},
        {"survival", &MainController::GoToSurvivalWindow, MainController::Play, Mode::SURVIVAL},
        {"barrack", &MainController::GoToBarrack, MainController::Barrack, Mode::MAIN},
        {"talents", &MainController::GoToTalents, MainController::Talents, Mode::MAIN},
        {"clan", &MainController::GoToClan, MainController::Clan, Mode::MAIN, true},
        {"tournament", &MainController::GoToClanTournament, MainController::Play, Mode::MAIN, true},
    };
    UIControlStack& stack = *UIControlStack::GetActive();
    for (const Case& one : cases) {
        SCOPED_TRACE(one.name);
        // Sets the tab directly, so that the start doesn't depend on the methods under test. The
        // popup is a probe: whether it is still on the stack afterwards tells if the call has
        // closed the dialogs. No frames run before the checks, so tab and mode have to change at
        // once.
        const auto goFrom = [&](MainController::Tab tab) {
            Main().Canvas().Tabs().SetActiveTab(tab, false);
            stack.Create<ui::UIConfirmationDialog>(ui::DialogMode::Popup);
            (Main().*one.go)();
            EXPECT_EQ(Main().Canvas().Tabs().GetActiveTab(), one.tab);
            EXPECT_EQ(Main().Canvas().Modes().GetMode(), one.mode);
        };
        // The start has to differ from the destination. Talents serves for all cases except its
        // own, which starts from Clan.
        goFrom(one.tab == MainController::Talents ? MainController::Clan : MainController::Talents);
        EXPECT_TRUE(stack.IsEmpty());
        // The mode is still the one that the first call has set, so restoring the tab puts the
        // player exactly on the destination page.
        goFrom(one.tab);
        EXPECT_EQ(stack.IsEmpty(), one.alwaysCloses);
        // Removes the popup that a case without "alwaysCloses" has left, or the next case would
        // find two.
        stack.HideAll(false);
    }
}

TEST_F(NavigationTest, PlayLeadsToTheNextTower) {
    meta::MapExpander& map = *meta::MapExpander::Instance;
    map.MoveDown(false);
    // Makes sure that the map really is away from the last quest. Otherwise a distance of 0 at the
    // end would prove nothing.
    EXPECT_GT(map.GetWayTo(*map.FindLastQuestMapItem()), 0);
    Main().Canvas().Modes().ShowCampaign();
    EXPECT_EQ(map.GetWayTo(*map.FindLastQuestMapItem()), 0);
}

// The result screen is the only way to leave the battle.
TEST_F(NavigationTest, LeavesABattlesResultWhereItIs) {
    using Dialog = ui::UIConfirmationDialog;
    Main().GoToTalents();
    // From here on the game takes itself to be in a battle. The stack is asked for after this
    // event, so that it is the one that is active during the battle.
    battle_host::GamePlayer::GetGlobalEvents()->gameCreated();
    UIControlStack& battles = *UIControlStack::GetActive();
    const auto& result = battles.Create<Dialog>(ui::DialogMode::FullscreenTransparentWithPanel);
    // Puts a popup over the result and then takes the given way. The popup must be closed, but the
    // result must stay the first item. It is compared by address, so a new dialog of the same type
    // in its place wouldn't pass.
    const auto leaveBy = [&](const std::function<void()>& way) {
        battles.Create<UIDeletionConfirmDialog>(ui::DialogMode::Popup);
        way();
        Frames(60);
        EXPECT_EQ(battles.GetFirstItem()->Owner, &result);
        EXPECT_FALSE(battles.HasControl<UIDeletionConfirmDialog>());
    };
    leaveBy([&] { Main().GoToClan(); });
    // The page behind the result changes all the same, although the result still covers it.
    EXPECT_EQ(Main().Canvas().Tabs().GetActiveTab(), MainController::Clan);
    leaveBy([&] { Main().GoToBarrack(); });
    net::ChestKeysManager& keys = *net::Account::Instance->chestKeysManager;
    // This way starts from a button in a dialog instead of a direct call. The price is far beyond
    // an ordinary balance, so that confirming it leads on to getting gems instead of buying the
    // key.
    keys.recomendedKeys = 1;
    keys.keysPrice = foundation::PriceInfo(foundation::PriceInfo::CurrencyType::Gems, 99'999'999);
    leaveBy([&] {
        // The dialog has to open within this call, because the next line uses it without running a
        // frame.
        keys.ShowBuyDialog();
        battles.GetControl<meta::UIConfirmBuyKey>()->OkClick();
    });
}

// The panel fades with the main screen. If it went first, the landscape would show through for a moment.
TEST_F(NavigationTest, KeepsTheResourcePanelUntilAPageCoversIt) {
    UIControlStack& stack = *UIControlStack::GetActive();
    const auto bar = widgets::UIResourceWindow::Instance;
    const auto openPage = [&](bool isAnimation) -> UISettingsControl& {
        return stack.Create<UISettingsControl>(ui::DialogMode::Fullscreen, true, isAnimation);
    };
    // Being active isn't enough: the panel can be active and still lie below a page. It is on top
    // only if its own camera has a greater depth than the last canvas of the stack.
    const auto liesOver = [&] {
        const auto* const camera = bar->GetSceneObject().FindDeepChild("Camera");
        return bar->IsActive() && camera->FindComponent<engine::Camera>()->depth > stack.GetLastCanvasDepth();
    };
    // Taps the place on the screen where the chest is, instead of calling its button, so that a
    // page above the panel can catch the tap. Press and release are added in this order, and two
    // frames let the chest control open.
    const auto opensChests = [&] {
        const auto& chest = *bar->GetSceneObject().FindDeepChild("Stars/Chest");
        const glm::vec2 place = ui::RectTransformExtension::GetScreenPosition(chest.GetTransform());
        for (const auto kind : {engine::WindowEvent::Kind::PointerDown, engine::WindowEvent::Kind::PointerUp})
            engine.input.Add({.kind = kind, .position = place});
        Frames(2);
        return stack.HasControl("UIChestsControl");
    };

    auto& page = openPage(true);
    // After 10 frames the page is still fading in, so the panel is active but already below it.
    // The 2 frames of the tap and 30 more complete the fade, and only then is the panel switched
    // off.
    Frames(10);
    EXPECT_TRUE(bar->IsActive());
    EXPECT_FALSE(liesOver());
    EXPECT_FALSE(opensChests()) << "the tap was meant for the page";
    Frames(30);
    EXPECT_FALSE(bar->IsActive());
    page.Hide();
    Frames(30);

    // A page that closes before it has covered the panel doesn't hide it later.
    auto& closed = openPage(true);
    // Six frames are too few to cover the panel. The 40 after Hide() are about as many as the
    // whole fade took above, so hiding that was still pending would have happened by then.
    Frames(6);
    closed.Hide();
    Frames(40);
    EXPECT_TRUE(bar->IsActive());

    // Neither does a page take the panel from a dialog that has opened above it in the meantime.
    openPage(true);
    Frames(6);
    stack.Create<ui::UIConfirmationDialog>(ui::DialogMode::PopupWithPanel);
    Frames(40);
    // The first page has finished its fade below the dialog by now, and still mustn't switch off
    // the panel that the dialog has brought along.
    EXPECT_TRUE(liesOver());
    // Without the animation there is nothing to wait for, so the panel must be gone before another
    // frame runs.
    openPage(false);
    EXPECT_FALSE(bar->IsActive());

    // A closing popup returns the panel below the page. It still slides in over the page for a claimed prize.
    stack.Create<ui::UIConfirmationDialog>(ui::DialogMode::Popup).Hide(false);
    // The resting height is read before the panel is called. Right after the call "Slide" must
    // have a greater y, which shows that it moves in instead of appearing in its place.
    const engine::Transform& slide = bar->GetSceneObject().FindDeepChild("Slide")->GetTransform();
    const float place = slide.GetPosition().y;
    widgets::ShowResourceWindow({.interactable = false, .changeLayer = true});
    EXPECT_TRUE(liesOver());
    EXPECT_GT(slide.GetPosition().y, place);
    Frames(40);
    stack.HideAll(false);
    Frames(2);
    // The same tap that the page caught earlier reaches the chest once all pages are closed.
    EXPECT_TRUE(opensChests());
}

// The main screen and the play tab both handle the back key.
TEST_F(NavigationTest, GoesBackOneStepWithEachPress) {
    UIControlStack& stack = *UIControlStack::GetActive();
    // One key press and a single frame. If both handlers acted on the same press, the player would
    // go back two steps at once, which the checks after each press would show.
    const auto pressBack = [&] {
        engine.input.Add({.kind = engine::WindowEvent::Kind::KeyDown, .key = ui::KeyController::escape});
        Frames(1);
    };
    // Uses the duels page, because no hint opens there by itself.
    Main().GoToDuels();
    stack.Create<UIDeletionConfirmDialog>(ui::DialogMode::Popup);
    // Lets the dialog finish opening. The same pause follows each change below, so that a press
    // isn't lost to an animation.
    Frames(60);
    ui::ScreenLoad::ShowNow(false);
    pressBack();
    EXPECT_FALSE(stack.IsEmpty()) << "the loading may wait for this dialog";
    ui::ScreenLoad::HideNow();
    Frames(60);
    pressBack();
    EXPECT_TRUE(stack.IsEmpty());
    Frames(60);
    // The dialog is closed now, so the next step back would lead from the duels to the play page.
    // The press must have no effect while the loading screen is up.
    ui::ScreenLoad::ShowNow(true);
    pressBack();
    EXPECT_FALSE(Main().IsInPlayMode()) << "a battle is loading";
    ui::ScreenLoad::HideNow();
    Frames(60);
    // The first press leaves the duels without asking anything. The second finds no page to go
    // back to, so it asks whether to quit, and Ok() ends the game.
    pressBack();
    EXPECT_TRUE(Main().IsInPlayMode());
    EXPECT_TRUE(stack.IsEmpty());
    pressBack();
    ASSERT_TRUE(stack.GetControl<ui::UIConfirmationDialog>());
    stack.GetControl<ui::UIConfirmationDialog>()->Ok();
    Frames(60);
    EXPECT_TRUE(engine.IsQuitting());
}

TEST_F(NavigationTest, LeadsToWhatAPushWasAbout) {
    using Push = net::OpenedPush;
    // Reconnecting runs the whole start again. The flags are set before it, as if the player had
    // launched the game by tapping a push message.
    const auto startAgain = [&] {
        told.clear();
        Link().Reconnect();
        RunUntil(&IsOnMainScreen);
        return told;
    };
    const auto isOpen = [](std::string_view screen) {
        return UIControlStack::GetActive()->HasControl(screen);
    };
    // A start without any flag shows that the support desk doesn't open by itself, so the later
    // check means something.
    startAgain();
    EXPECT_FALSE(isOpen("SupportDeskScreen"));
    Push::isAboutSupportDesk = true;
    startAgain();
    EXPECT_TRUE(isOpen("SupportDeskScreen"));
    // The screen may be open a little before the flag is cleared, hence the extra frames.
    Frames(3);
    EXPECT_FALSE(Push::isAboutSupportDesk);
    Push::isAboutChat = true;
    startAgain();
    EXPECT_TRUE(Main().IsOpenedChatControl());
    EXPECT_FALSE(Push::isAboutChat);
    Push::Clean();
    // If a push message doesn't say what it is about, the account decides where it leads.
    Push::isReceived = true;
    startAgain();
    EXPECT_TRUE(Main().IsInPlayMode());
    EXPECT_FALSE(isOpen("SupportDeskScreen"));
    EXPECT_FALSE(Push::isAboutClanBoss);
    // All flags must be used up, or the next start would follow the same message again.
    EXPECT_FALSE(Push::isReceived);
    Push::Clean();
}

TEST_F(NavigationTest, APushWaitsForWhateverHoldsThePlayer) {
    using Push = net::OpenedPush;
    const UIControlStack& stack = *UIControlStack::GetActive();
    Main().GoToBarrack();
    const auto chest = RewardScreens().ShowOpenChest(net::OpenNextEnum::Stars);
    // The flag is set before the event, so that whoever handles the event finds out what the
    // message is about.
    const auto openPush = [&] {
        Push::isAboutClanBoss = true;
        Push::eventOpened();
        Frames(3);
    };
    openPush();
    EXPECT_TRUE(stack.GetControl<meta::UIOpenChestControl>());
    EXPECT_TRUE(Main().IsInBarrack());
    // The event isn't repeated here. The player still gets to the play page, so the message was
    // kept while the chest was open, and followed after it closed.
    chest->HideNow();
    Frames(3);
    EXPECT_TRUE(Main().IsInPlayMode());

    Main().GoToBarrack();
    // A locked interface holds the message back in the same way. Each lock needs its unlock, or
    // the last check would wait in vain.
    ui::UIControlStack::GetActive()->LockInterface();
    openPush();
    EXPECT_TRUE(Main().IsInBarrack());
    ui::UIControlStack::GetActive()->UnlockInterface();
    Frames(3);
    EXPECT_TRUE(Main().IsInPlayMode());

    // During the tutorial push messages open no page.
    net::Account::Instance->tutorialStep = static_cast<int32_t>(net::TutorialStep::Chest);
    // Starts on the map, because there a message that was followed would be noticed by the change
    // of mode. IsKnown() must be false as well: the message is dropped, not kept until the
    // tutorial ends.
    Main().GoToMapWindow();
    openPush();
    EXPECT_TRUE(Main().IsInCampaign());
    EXPECT_FALSE(Push::IsKnown());
}

// The player may have opened a search, a clan's card and its members from the chat.
TEST_F(NavigationTest, ShowsAConversationOverWhatLedToIt) {
    UIControlStack& stack = *UIControlStack::GetActive();
    stack.Create<UIDeletionConfirmDialog>(ui::DialogMode::Popup);
    Main().ShowChatMain();
    stack.Create<ui::UIConfirmationDialog>(ui::DialogMode::Popup);
    meta::ShowOwnProfile();
    Frames(30);
    stack.GetControl<meta::UIProfileDialog>()->OnClickedButtonChat();
    Frames(30);
    // Four dialogs were open before the click: the one from before the chat, the chat, another
    // popup and the profile. Two remain with the chat on top, so what had been opened from the
    // chat is closed and what lay below it stays.
    EXPECT_EQ(stack.GetStack(true).size(), 2u);
    EXPECT_EQ(stack.GetLastItem()->Owner, stack.GetControl<meta::ChatControl>());
}

TEST_F(NavigationTest, OpensWhatWaitsOneAfterTheOther) {
    using Dialog = ui::UIConfirmationDialog;
    UIControlStack& stack = *UIControlStack::GetActive();
    int opened = 0;
    // Returns whether the dialog was accepted into the queue. "opened" is counted by the callback,
    // which runs when a dialog opens and not when it is queued.
    const auto queue = [&](bool isUnique) {
        return Main().LazyCreateDialog<Dialog>(ui::DialogMode::Popup, [&](Dialog&) { opened++; },
                                               {.isLocking = true, .isUnique = isUnique});
    };
    // The second request is refused, because it is unique and an equal one already waits. The
    // third doesn't ask to be unique, so two dialogs wait in the end.
    EXPECT_TRUE(queue(true));
    EXPECT_FALSE(queue(true));
    EXPECT_TRUE(queue(false));
    EXPECT_EQ(opened, 0);
    Frames(3);
    // Only one has opened in three frames, because the other has to wait until it is closed.
    EXPECT_EQ(opened, 1);
    // A unique request is accepted again now that the first one has left the queue. Two wait once
    // more, but closing the open dialog lets just one of them follow, so the count goes from 1 to
    // 2.
    EXPECT_TRUE(queue(true));
    stack.GetControl<Dialog>()->Hide(false);
    Frames(3);
    EXPECT_EQ(opened, 2);
}

}  // namespace
}  // namespace shell
