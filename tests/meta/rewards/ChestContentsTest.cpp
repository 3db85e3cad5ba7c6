#include "meta/rewards/UIChestsControl.h"
#include "shell/SceneFixture.h"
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
    EXPECT_TRUE(shop.FindDeepChild("Chests/Epic/Info")->IsActiveInHierarchy());
}

}  // namespace
}  // namespace meta
