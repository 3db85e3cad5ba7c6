/*
 * Checks the resource panel as a whole: its place among dialogs, its sliding in and out, and its
 * counters when reward icons land. ShowResourceWindow, HideResourceWindow and ReturnResourcePanel
 * start the movements, and Wait carries them to a chosen moment, so many expectations depend on
 * how long an animation runs. Balances have two sides, the controller's Visual value, which
 * changes when an icon lands, and the label, which counts up to it afterwards.
 */
#include "engine/input/Input.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/INavigation.h"
#include "widgets/rewards/BarFixture.h"
#include "widgets/rewards/ResourcePanel.h"
#include "widgets/rewards/RewardItemCreator.h"

using ui::VisibilityEnum;

namespace widgets {
namespace {

struct ResourceWindowTest : BarFixture {
    float DepthOf(const char* camera) const {
        return bar->GetSceneObject().FindChild(camera)->FindComponent<engine::Camera>()->depth;
    }
};

TEST_F(ResourceWindowTest, LiesWhereADialogWantsIt) {
    struct Case {
        VisibilityEnum mode;
        float bar, chest, over;
        bool isInteractable;
    };
    // Depths are relative to the dialog's 5. UnderLayer puts all three cameras below it; the other
    // modes lift the bar and the chest above it, but the last two leave OverCamera below at 4.7.
    for (const Case& test : {Case{VisibilityEnum::UnderLayer, 3.7f, 3.8f, 3.9f, false},
                             Case{VisibilityEnum::OverLayerAndEnable, 5.1f, 5.2f, 5.3f, true},
                             Case{VisibilityEnum::OverLayerAndDisable, 5.1f, 5.2f, 5.3f, false},
                             Case{VisibilityEnum::OverLayerWithoutButton, 5.1f, 5.2f, 4.7f, false},
                             Case{VisibilityEnum::None, 5.1f, 5.2f, 4.7f, false}}) {
        bar->SetVisibility(test.mode, 5);
        EXPECT_FLOAT_EQ(DepthOf("Camera"), test.bar);
        EXPECT_FLOAT_EQ(DepthOf("ChestCamera"), test.chest);
        EXPECT_FLOAT_EQ(DepthOf("OverCamera"), test.over);
        EXPECT_EQ(bar->IsInteractable(), test.isInteractable);
        EXPECT_EQ(bar->GetSceneObject().FindDeepChild("Gold/More")->IsActive(), test.isInteractable);
    }
    bar->ReturnToPreviousVisibility();
    EXPECT_FLOAT_EQ(DepthOf("OverCamera"), 4.7f);
}

TEST_F(ResourceWindowTest, CanBeTouchedOnceItHasSlidIn) {
    ShowResourceWindow();
    // The panel is still sliding in, and touches are accepted only when it has arrived.
    EXPECT_FALSE(bar->IsInteractable());
    Wait(0.5f);
    EXPECT_TRUE(bar->IsInteractable());
    ShowResourceWindow();
    EXPECT_TRUE(bar->IsInteractable()) << "the panel is already visible";

    HideResourceWindow(false, {}, false);
    ShowResourceWindow();
    // This comes during the slide. Its end must not switch touching back on against the dialog's
    // wish.
    bar->SetVisibility(VisibilityEnum::OverLayerAndDisable, 7);
    Wait(0.5f);
    EXPECT_FALSE(bar->IsInteractable()) << "a dialog has disabled the panel in the meantime";
    ShowResourceWindow();
    EXPECT_TRUE(bar->GetSceneObject().FindDeepChild("Gold/More")->IsActive());
}

TEST_F(ResourceWindowTest, TellsWhenItHasGone) {
    int gone = 0;
    HideResourceWindow(false, {nullptr, [&] { gone++; }}, true);
    Wait(0.2f);
    // The callback waits for the end of the animation, which lies between 0.2 and 0.5 seconds.
    EXPECT_EQ(gone, 0);
    Wait(0.3f);
    EXPECT_EQ(gone, 1);
    EXPECT_FALSE(bar->IsActive());
    // The panel is already hidden, so there is nothing to wait for and the callback runs inside
    // the call.
    HideResourceWindow(false, {nullptr, [&] { gone++; }}, true);
    EXPECT_EQ(gone, 2);

    ShowResourceWindow({.animated = false});
    HideResourceWindow(false, {nullptr, [&] { gone++; }}, true);
    Wait(0.1f);
    // Cuts off the animated hiding that began 0.1 seconds earlier. Its callback and the new one
    // both run now: 2 + 2 = 4.
    HideResourceWindow(false, {nullptr, [&] { gone++; }}, false);
    EXPECT_EQ(gone, 4) << "hiding without animation calls all waiting callbacks";
    EXPECT_FALSE(bar->IsActive());
    // The balance changes while the panel is inactive, so showing it must bring the label up to
    // date at once.
    Mine().goldController.UpdateValue(123456);
    ShowResourceWindow({.animated = false});
    EXPECT_EQ(Read("Gold/Amount"), "123K");

    // The main screen may return while the panel is still hiding.
    HideResourceWindow(false, {nullptr, [&] { gone++; }}, true);
    // The earlier hiding still has to report its end, or whoever waits for it would be stuck. Only
    // the next call, after that, is expected to put the panel in place.
    ReturnResourcePanel(false);
    Wait(0.5f);
    EXPECT_EQ(gone, 5);
    ReturnResourcePanel(false);
    EXPECT_TRUE(bar->IsInPlace());
}

TEST_F(ResourceWindowTest, NumbersRiseWhenTheIconLands) {
    Mine().goldController.UpdateValue(1080);
    for (const int amount : {50, 30})
        RewardItemCreator::CreateGold(amount)->StartAnimation(amount == 30, TypeStartAnimation::ScaleFade,
                                                              true);
    Mine().goldController.UpdateValue(1100);
    // The two icons hold back 50 + 30 = 80, so 1100 - 80 = 1020 is shown.
    EXPECT_EQ(Read("Gold/Amount"), "1020");
    Wait(1.3f);
    // The icon with 30 was started with true and lands first, so only 50 is still held: 1100 - 50
    // = 1050. The other follows within 0.35 seconds.
    EXPECT_EQ(Mine().goldController.Visual(), 1050);
    EXPECT_NE(Read("Gold/Amount"), "1050") << "the counter is still running";
    Wait(0.35f);
    EXPECT_EQ(Mine().goldController.Visual(), 1100);
    Wait(1.3f);
    EXPECT_EQ(Read("Gold/Amount"), "1100");
}

TEST_F(ResourceWindowTest, KeepsNoEffectOfAStarThatArrivesWhileItIsHidden) {
    RewardItemCreator::CreateStar(3, false)->StartAnimation(true, TypeStartAnimation::Static, true);
    // The star lands while the panel is inactive. Its 3 stars must still be returned, but the
    // burst must not be left over for the next time the panel appears.
    bar->GetSceneObject().SetActive(false);
    Wait(1.2f);
    EXPECT_EQ(Mine().starsController.Visual(), 40) << "the star has arrived";
    bar->GetSceneObject().SetActive(true);
    EXPECT_FALSE(bar->GetSceneObject().FindDeepChild("Burst")->IsActive());
}

TEST_F(ResourceWindowTest, CountsExperienceThroughALevelAndThenLetsItBeCelebrated) {
    const auto& star = bar->ExpProgressBar();
    Update(R"({ "level": 4, "exp": 30, "nextLevelExp": 120 })");
    RewardItemCreator::CreateExp(70)->StartAnimation(true, TypeStartAnimation::Static, true);
    // This static flag stays set through the flight and the filling of the bar, and is cleared
    // only when both are over.
    EXPECT_TRUE(ExpProgressBarResources::IsProcess);
    // The star shows the account's level plus one: "4" for level 3, and "5" once the bar has
    // passed into level 4.
    EXPECT_EQ(Read("Star/Level"), "4");
    Wait(1.1f);
    EXPECT_TRUE(ExpProgressBarResources::IsProcess);
    Wait(2);
    EXPECT_FALSE(ExpProgressBarResources::IsProcess);
    EXPECT_EQ(Read("Star/Level"), "5");
    EXPECT_EQ(Read("Experience/Label"), "30/120");
    EXPECT_EQ(star.GetFullValue(), 120);

    // IsProcess must also be reset if the panel or the icon is gone before the end.
    Update(R"({ "exp": 60 })");
    RewardItem* item = RewardItemCreator::CreateExp(30);
    item->StartAnimation(true, TypeStartAnimation::Static, true);
    Wait(1);
    bar->GetSceneObject().SetActive(false);
    EXPECT_FALSE(ExpProgressBarResources::IsProcess) << "the panel was deactivated while the bar was filling";
    RewardItemCreator::CreateExp(30);
    engine::DestroyNow(&bar->GetSceneObject());
    // The icon has not had a frame yet; a step of zero length lets its destruction finish without
    // moving time on.
    engine.Step(0);
    EXPECT_FALSE(ExpProgressBarResources::IsProcess) << "the icon was destroyed before its flight";
}

TEST_F(ResourceWindowTest, SaysThatThereIsNoHigherLevel) {
    // A nextLevelExp of -1 means that no level follows, so the message takes the place of the
    // label.
    Update(R"({ "level": 59, "exp": 5, "nextLevelExp": -1 })");
    bar->ExpProgressBar().SimpleUpdateExp(true);
    Wait(0.1f);
    const auto* message = bar->GetSceneObject().FindDeepChild("Experience/Top");
    EXPECT_TRUE(message->IsActive());
    EXPECT_FALSE(bar->ExpProgressBar().GetLabel()->GetSceneObject().IsActive());
}

}  // namespace
}  // namespace widgets
