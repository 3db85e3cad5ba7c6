/*
 * Taps the button for the replay speed and compares two things: the text on the label, which is
 * the chosen speed, and `speed`, at which the battle really runs. The fixture puts its own account
 * and stored speed into the services before it opens the control, and the tests then change those
 * two objects directly.
 */
#include "battle_ui/DisplayTest.h"
#include "battle_ui/controls/UIReplayControl.h"

namespace battle_ui {
namespace {

struct Spectator : NoAccount {
    bool IsEditor() override { return isEditor; }
    bool IsAdmin() override { return isAdmin; }
    bool IsAdsFree() override { return isAdsFree; }
    bool isEditor = false, isAdmin = false, isAdsFree = false;
};

struct StoredSpeed : PlainSettings {
    int RecoverSpeed(const battle::QuestGame&) override { return stored; }
    void SaveSpeed(const battle::QuestGame&, int value) override { stored = value; }
    int stored = 3;
};

struct SpeedTest : DisplayTest {
    SpeedTest() {
        services->Delete<INetworkBroker>();
        services->Delete<foundation::ISettingsBroker>();
        services->RegisterSingleton<INetworkBroker>(player);
        services->RegisterSingleton<foundation::ISettingsBroker>(choice);
        control = &Open<UIReplayControl>("Battle/Speed");
        label = control->GetSceneObject().FindChild("Button/Label")->FindComponent<engine::Text>();
    }

    Spectator player;
    StoredSpeed choice;
    engine::Ref<UIReplayControl> control;
    engine::Ref<engine::Text> label;
};

TEST_F(SpeedTest, StepsThroughWhatThePlayerHas) {
    struct Case {
        // A pointer to member lets one loop grant a right, try it and take it back.
        bool Spectator::*right;
        std::string steps;
    };
    const auto tapAround = [this] {
        std::string steps;
        control->SetDefaultSpeed(false);
        // The text is noted before the tap, so a round begins with X1 and ends just before X1
        // comes back.
        do {
            steps += label->GetText() + " ";
            control->ClickChangeSpeed();
        } while (label->GetText() != "X1");
        return steps;
    };
    EXPECT_EQ(tapAround(), "X1 X2 1/2 ");
    for (const auto& [right, steps] :
         {Case{&Spectator::isAdsFree, "X1 X2 X4 1/2 "}, Case{&Spectator::isAdmin, "X1 X2 X4 1/2 "},
          Case{&Spectator::isEditor, "X1 X2 X4 X8 1/2 "}}) {
        player.*right = true;
        EXPECT_EQ(tapAround(), steps);
        player.*right = false;
    }

    // The stored speed isn't available any more, because the player has lost the right to use it.
    choice.stored = 3;
    // A 3 means X4, as SetSpeed(3) shows in the next test. Without a right to it, the player gets
    // X2.
    control->RecoverSpeed();
    EXPECT_EQ(label->GetText(), "X2");
    EXPECT_EQ(speed, 2);

    // With true, a tap changes neither the speed nor the stored 3.
    control->SetDefaultSpeed(true);
    control->ClickChangeSpeed();
    EXPECT_EQ(speed, 1);
    EXPECT_EQ(choice.stored, 3);
}

TEST_F(SpeedTest, APausedBattleStandsAtNormalSpeedAndGoesOnAtTheChosenOne) {
    player.isAdsFree = true;
    control->SetSpeed(3);
    Pause(true);
    // The second pause must not take the paused speed of 1 for the chosen one.
    Pause(true);
    EXPECT_EQ(speed, 1);
    EXPECT_EQ(label->GetText(), "X4");
    Pause(false);
    Pause(false);
    EXPECT_EQ(speed, 4);
    Pause(true);
    control->ClickChangeSpeed();
    EXPECT_EQ(speed, 1);
    EXPECT_EQ(label->GetText(), "1/2");
    Pause(false);
    EXPECT_EQ(speed, 0.5f);
}

TEST_F(SpeedTest, WhatFollowsAFastBattleIsNoFaster) {
    control->SetSpeed(2);
    // The argument is a step and not a factor: 2 leads to speed 2, but 3 leads to 4.
    EXPECT_EQ(speed, 2);
    battle.game.LS_CompleteGameNoContinue();
    battle.game.Simulate();
    hub->GameComplete();
    EXPECT_EQ(speed, 1);
}

}  // namespace
}  // namespace battle_ui
