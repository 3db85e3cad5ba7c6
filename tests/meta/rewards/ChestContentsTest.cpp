/*
 * Checks what chests say about their contents, where the button for details is offered, and when a
 * price accepts a tap. The tests open a scene, touch its controls and read labels, active states
 * or sent commands.
 */
#include "meta/rewards/UIChestsControl.h"
#include "meta/store/BuyDialogs.h"
#include "shell/SceneFixture.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/hints/ChestHint.h"

namespace meta {
namespace {

using ChestContentsTest = SceneFixture;

TEST_F(ChestContentsTest, TellsWhatIsInAChestAndHowLikelyItIs) {
    Open("contents");
    EXPECT_EQ(See("Grey"), "x5\n50-90\n5\n");
    EXPECT_EQ(See("Blue"), "x12\n400-600\n30-50\n");
    Do("touch Info");
    const auto& chances = Find<widgets::ChestHint>().GetSceneObject();
    const auto rows = chances.FindComponentsBelow<widgets::ChestHintElement>();
    // Stops the test here if the count differs, because the next line reads the second row by
    // index.
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[1]->GetSceneObject().FindChild("Percent")->FindComponent<engine::Text>()->GetText(),
              "30%");
}

TEST_F(ChestContentsTest, OffersNoWordOnAChestThatPromisesNoSpells) {
    Open("chest-shop");
    const engine::SceneObject& shop = Find<UIChestsControl>().GetSceneObject();
    EXPECT_FALSE(shop.FindDeepChild("Chests/Star/Info")->IsActive());
    Do("touch Tabs/Epic");
    Wait(1);
    // The page must be open too: this looks at the parents of the button as well as the button
    // itself.
    EXPECT_TRUE(shop.FindDeepChild("Chests/Epic/Info")->IsActiveInHierarchy());
}

// If a dialog has covered the prices, taps on them are ignored for a second after it closes.
TEST_F(ChestContentsTest, WhatLayOverAPriceLeavesASecondToSeeIt) {
    Open("chest-shop");
    Do("touch Tabs/Rare");
    Wait(1.2f);
    auto& over = ui::UIControlStack::GetActive()->Create<BuyGemsDialog>(ui::DialogMode::Popup);
    Wait(0.5f);
    over.Hide();
    // The first tap comes 0.6 seconds after the dialog is told to hide and must send nothing. The
    // second comes at 1.2 seconds, past the pause, and buys the chest.
    for (const char* const sent : {"", "{\"cmd\":\"BuyChest\",\"type\":2}\n"}) {
        Wait(0.6f);
        Do("touch Rare/Buy");
        EXPECT_EQ(TakeSent(), sent);
    }
}

}  // namespace
}  // namespace meta
