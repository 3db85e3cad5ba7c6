/*
 * Checks the screen that celebrates a new level, from its opening to the moment its gold is added
 * to the amount the player sees. Open prepares the account as the server would leave it, with the
 * gold paid but held back. The tests then step through time and watch the parts of the screen, the
 * lock of the dialog stack and the visible gold.
 */
#include "battle_host/brokers/UIBroker.h"
#include "shell/popups/UILevelUpScreen.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/rewards/BarFixture.h"

namespace shell {
namespace {

struct LevelUpTest : widgets::BarFixture {
    LevelUpTest() {
        services->RegisterSingleton<ui::IUIBroker, battle_host::UIBroker>();
        stack = &engine::Instantiate(engine.resources.Load<ui::UIControlStack>("Dialogs/Stack"));
        ui::UIControlStack::ChangeActive(stack.Get(), false);
    }
    // Opens the screen. The server has already paid the reward, and the account has reserved it.
    UILevelUpScreen& Open(int32_t gold) {
        net::SimpleReward reward;
        reward.Gold = gold;
        // The account owns the reward already, but the reserve hides it. With 250 gold, 1250 less
        // 250 leaves 1000 to be seen.
        Mine().goldController.UpdateValue(1000 + gold);
        Mine().goldController.Reserv(gold);
        UILevelUpScreen::Open(5, 7, reward);
        return *stack->GetControl<UILevelUpScreen>();
    }
    static bool IsSeen(const UILevelUpScreen& screen, const char* part) {
        return screen.GetSceneObject().FindDeepChild(part)->IsActiveInHierarchy();
    }
    int64_t Shown() { return Mine().goldController.Visual(); }

    engine::Ref<ui::UIControlStack> stack;
};

TEST_F(LevelUpTest, CelebratesStepByStepAndLeavesItsRewardBehind) {
    const engine::Ref<UILevelUpScreen> screen = &Open(250);
    const auto* number = screen->GetSceneObject().FindDeepChild("Level")->FindComponent<engine::Text>();
    // The screen shows one more than the level passed to it, so 5 and 7 appear as 6 and 8.
    EXPECT_EQ(number->GetText(), "6");
    EXPECT_FALSE(IsSeen(*screen, "Gems"));
    Wait(0.3f);
    EXPECT_FALSE(IsSeen(*screen, "Go"));
    Wait(1.2f);
    EXPECT_EQ(number->GetText(), "8");
    Wait(0.5f);
    EXPECT_TRUE(IsSeen(*screen, "Go"));
    EXPECT_TRUE(stack->IsInterfaceLocked());

    screen->Hide();
    Wait(0.6f);
    EXPECT_FALSE(screen);
    EXPECT_FALSE(stack->IsInterfaceLocked());
    // The screen has gone, but its gold is still withheld and appears only later.
    EXPECT_EQ(Shown(), 1000);
    Wait(0.8f);
    EXPECT_EQ(Shown(), 1250);
}

TEST_F(LevelUpTest, LosesNoRewardWhateverEndsIt) {
    // Ends the screen at 14 moments from 0 to about 2.99 seconds. The last five hide it first, and
    // of these the last three also wait half a second before it is destroyed.
    for (float moment = 0; moment < 3; moment += 0.23f) {
        const engine::Ref<UILevelUpScreen> screen = &Open(300);
        Wait(moment);
        if (moment > 2) screen->Hide();
        if (moment > 2.5f) Wait(0.5f);
        if (screen) engine::DestroyNow(&screen->GetSceneObject());
        stack->HideAll(false);
        Wait(3);
        // Open sets the amount afresh, so the sum doesn't grow from round to round.
        EXPECT_EQ(Shown(), 1300) << moment;
        stack->UnlockInterface();
    }
}

}  // namespace
}  // namespace shell
