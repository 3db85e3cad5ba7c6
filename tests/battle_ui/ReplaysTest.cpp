/*
 * Checks how a replay is requested, watched and left, from the tips dialog, from a row in a list
 * and from the question at its end. Fakes take the place of the battle host and the account: the
 * host writes each order into a string, and the account holds back its reply until the test gives
 * it. So a test can look at the screen between a click and the answer.
 */
#include "battle_ui/DisplayTest.h"
#include "battle_ui/controls/UIPauseControl.h"
#include "battle_ui/controls/UIReplayEndControl.h"
#include "battle_ui/replays/ReplayListItem.h"
#include "battle_ui/replays/TipsDialogNew.h"
#include "battle_ui/replays/UIReplayGameController.h"
#include "engine/scene/Scene.h"
#include "foundation/TestGamePlayer.h"
#include "ui/dialogs/ScreenLoad.h"

namespace battle_ui {
namespace {

// Each order adds a word and a space to "done", so one comparison shows which orders came, in what
// order and how often.
struct Host : foundation::TestGamePlayer {
    void Restart() override { done += "restart "; }
    void ExitGame() override { done += "exit "; }
    void StartReplay(std::shared_ptr<battle::ReplayInfo> replay) override {
        done += "replay " + replay->questID.value_or("") + " ";
    }
    std::string GetQuestID() const override { return "7"; }
    std::string done;
};

// An account that can watch a victory of another player.
struct Helped : NoAccount {
    // Replies at once with a single replay that has no log yet; the log has to be asked for with
    // GetReplay.
    void QuestGetHelpReplays(std::string_view, engine::Event<const Replays&> callback) override {
        callback({std::make_shared<battle::ReplayInfo>()});
    }
    void GetReplay(std::shared_ptr<battle::ReplayInfo> replay, engine::Event<> callback) override {
        ++requests;
        // Read when the request is made, not when it is answered, so a test has to set hasLog
        // before the click.
        if (hasLog) replay->replay.emplace();
        // Keeps the callback instead of calling it. The test plays the server's reply by calling
        // "answer".
        answer = std::move(callback);
    }
    int requests = 0;
    bool hasLog = false;
    engine::Event<> answer;
};

struct Tower : NoReports {
    bool ViewHintQuest(std::string_view) override { return true; }
};

struct ReplaysTest : DisplayTest {
    ReplaysTest() {
        services->Delete<INetworkBroker>();
        services->RegisterSingleton<INetworkBroker>(helped);
        services->RegisterSingleton<foundation::IGamePlayer>(host);
        services->RegisterSingleton<ui::IUIBroker, NoMenus>();
        services->RegisterSingleton<foundation::IAdsManagerBroker, NoAds>();
        services->RegisterSingleton<IAnalyticsManagerBroker, Tower>();
        services->RegisterSingleton<IEnableInvulnerableRequest, Vulnerable>();
        // The tests later reach the pause and end dialogs through the active stack, so one has to
        // be made active here.
        auto& stack = engine::Instantiate(engine.resources.Load<ui::UIControlStack>("Dialogs/Stack"));
        ui::UIControlStack::ChangeActive(&stack, false);
    }
    // The loading screen has to unsubscribe from the settings before they are destroyed.
    ~ReplaysTest() override { engine.scenes.Close(); }

    Host host;
    Helped helped;
};

TEST_F(ReplaysTest, WithoutALogTheBattleGoesOn) {
    // The case without a log has to come first: "done" isn't cleared between the rounds, and the
    // second round also expects it to be empty before the reply.
    for (const bool hasLog : {false, true}) {
        helped.hasLog = hasLog;
        // The dialog is for quest 3 while the host's own is 7, so "replay 3 " shows that the
        // dialog's quest was used.
        TipsDialogNew& dialog = *TipsDialogNew::CreateAndShow("3");
        Wait(0.5f);
        dialog.UIShowClick();
        EXPECT_TRUE(ui::ScreenLoad::IsActive());
        EXPECT_EQ(host.done, "") << "the battle isn't left before the server replies";
        helped.answer();
        EXPECT_EQ(dialog.IsSuccess(), hasLog);
        EXPECT_EQ(host.done, hasLog ? "replay 3 " : "");
        EXPECT_TRUE(dialog.IsHidden());
        Wait(2);
        // If the replay has a log, the loading screen stays until the battle host begins the replay.
        EXPECT_EQ(ui::ScreenLoad::IsActive(), hasLog);
    }
}

// Leaving the app also pauses the replay, even while the loading tips fade out.
TEST_F(ReplaysTest, APauseWhileTheTipsAreHidingKeepsTheControls) {
    auto& screen = Open<UIReplayGameController>("UIControls/UIClanBossReplayGameController");
    hub->gameEnter();
    hub->GameStarted();
    Wait(1);
    const auto isShown = [&] { return screen.EnergyBar().GetSceneObject().IsActive(); };
    ASSERT_TRUE(isShown());
    screen.HideControls(true);
    TipsDialogNew& tips = *TipsDialogNew::CreateAndShow("3");
    // Without the pause, the end of the fading would bring the controls back. Here it comes while
    // the pause dialog is open, so the controls must stay hidden then.
    tips.HideCompleteEvent.Add(&screen, [&](ui::UIControl&) { screen.ShowControls(true); });
    Wait(1);
    tips.Hide();
    Wait(0.1f);
    // Only 0.1 seconds after the tips began to hide, so that they finish hiding during the pause.
    screen.UIPauseClick();
    Wait(1);
    EXPECT_FALSE(isShown());
    // Closing the pause dialog has to bring the controls back, although the tips asked for them
    // earlier.
    ui::UIControlStack::GetActive()->GetControl<UIPauseControl>()->Hide();
    Wait(1);
    EXPECT_TRUE(isShown());
}

// The second click comes while the first request is open, so it must not send another. A reply
// without a log closes the loading screen and leaves the row ready for a new click.
TEST_F(ReplaysTest, ARowAsksOnceUntilItIsAnswered) {
    auto& row = Open<ReplayListItem>("Battle/HelpReplay");
    row.UpdateData(std::make_shared<battle::ReplayInfo>());
    row.UIShowClick();
    row.UIShowClick();
    EXPECT_EQ(helped.requests, 1);
    helped.answer();
    Wait(1);
    EXPECT_FALSE(ui::ScreenLoad::IsActive());
    helped.hasLog = true;
    row.UIShowClick();
    helped.answer();
    EXPECT_EQ(host.done, "replay 7 ") << "the replay is shown for the battle's tower";
}

TEST_F(ReplaysTest, TheQuestionAtItsEndCountsOnce) {
    // Plays a replay to its end and does the same thing to the dialog twice, as a double tap
    // would. The result must still hold a single order.
    const auto answer = [this](auto act) {
        auto& screen = Open<UIReplayGameController>("UIControls/UIClanBossReplayGameController");
        hub->gameEnter();
        hub->GameStarted();
        hub->GameComplete();
        auto* const dialog = ui::UIControlStack::GetActive()->GetControl<UIDuelsReplayEndControl>();
        act(*dialog);
        act(*dialog);
        Wait(2);
        // Each round opens its own screen, so the old one is removed, with a short wait before the
        // next round begins.
        engine::Destroy(&screen.GetSceneObject());
        Wait(0.1f);
        // Returns the orders and empties the string, so the next round starts from nothing.
        return std::exchange(host.done, {});
    };
    EXPECT_EQ(answer([](auto& dialog) { dialog.UIRewatchClick(); }), "restart ");
    EXPECT_EQ(answer([](auto& dialog) { dialog.UIGoHome(); }), "exit ");
    EXPECT_EQ(answer([](auto& dialog) { dialog.Hide(); }), "exit ") << "closed without an answer";
}

}  // namespace
}  // namespace battle_ui
