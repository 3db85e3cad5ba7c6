/*
 * Checks that a chest is clickable and shows its full picture when it is both available and open,
 * and that a click reaches the listener. The fixture builds the button from JSON, and the test
 * drives it through SetState.
 */
#include "widgets/ChestButton.h"

#include "ui/UiTest.h"

namespace widgets {
namespace {

using foundation::ChestTypeEnum;

struct ChestButtonTest : ui::UiTest {
    ChestButtonTest() {
        // Both are registered before the button is made, since its JSON refers to them by name.
        Add("Player", R"({ "UISoundPlayer": {} })");
        Add("Sprites", R"({ "ChestsSprites": {} })");
        chest = &Make<ChestButton>(R"({
            "rect": "center 100 100",
            "ChestButton": { "soundPlayer": "Player", "chestsSprites": "Sprites", "chestImage": "Chest", "fullChestImageObject": "Full" },
            "children": {
                "Chest": { "Image": {} },
                "Full": { "active": false, "rect": "fill", "CanvasGroup": {}, "AlphaTweenChestButton": { "alphaGroup": "." } }
            } })");
    }
    bool IsFullShown() const { return chest->GetSceneObject().FindChild("Full")->IsActive(); }

    engine::Ref<ChestButton> chest;
};

TEST_F(ChestButtonTest, OpensOnlyWhenItIsFull) {
    const auto set = [&](bool isAvailable, bool isOpen, bool animated) {
        chest->SetState(ChestTypeEnum::StarGray, isAvailable, isOpen, animated);
        return chest->isClickable;
    };
    EXPECT_FALSE(set(false, true, true));
    EXPECT_FALSE(IsFullShown());
    EXPECT_TRUE(set(true, true, true));
    EXPECT_TRUE(IsFullShown());
    // The full chest is hidden immediately, although an animation was requested.
    EXPECT_FALSE(set(true, false, true));
    EXPECT_FALSE(IsFullShown());

    // The chest was left unclickable above, but ClickOpen doesn't depend on isClickable. This
    // first call finds no listener, so the log holds a single "open".
    chest->ClickOpen();
    chest->onClick.Add(nullptr, [this] { log += "open"; });
    chest->ClickOpen();
    EXPECT_EQ(TakeLog(), "open");
}

}  // namespace
}  // namespace widgets
