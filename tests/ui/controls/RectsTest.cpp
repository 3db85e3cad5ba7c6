/*
 * Checks rectangle conversions, safe-area panels, shared text sizes and the shine effect against
 * numbers worked out by hand. The tests set a screen in pixels, build objects from JSON in canvas
 * units and compare the results. Expected values therefore depend on the ratio between the two,
 * which is 2 in the first two tests and 1 in the last.
 */
#include "engine/text/Text.h"
#include "ui/UiTest.h"
#include "ui/controls/FullScreenPanels.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/controls/RectUtils.h"
#include "ui/controls/UIGroupTextSize.h"
#include "ui/graphics/TextShineEffect.h"

namespace ui {
namespace {

using engine::Rect;

TEST_F(UiTest, RectanglesOnTheScreen) {
    engine.SetScreen({.width = 800, .height = 1200});
    auto& rect = Make<engine::RectTransform>(R"({ "rect": "bottomLeft 50 30 10 20" })");
    namespace Extension = RectTransformExtension;
    // At 2 pixels per unit the position 10, 20 becomes 20, 40 and the size 50 x 30 becomes 100 x
    // 60.
    EXPECT_EQ(Extension::GetScreenRectWithPadding(rect), Rect(20, 40, 100, 60));
    const Extension::RectOffset padding{.left = 1, .right = 2, .top = 3, .bottom = 4};
    // Padding counts in pixels and isn't scaled: x = 20 + 1, y = 40 + 4 from the bottom, width =
    // 100 - 1 - 2, height = 60 - 3 - 4.
    EXPECT_EQ(Extension::GetScreenRectWithPadding(rect, padding), Rect(21, 44, 97, 53));
    EXPECT_EQ(Extension::GetPositionCenterEdgeOnScreen(rect, Extension::Edge::Top), glm::vec2(70, 100));

    // Converts a screen rectangle to local units and back.
    auto& layer = Make<engine::RectTransform>(R"({ "rect": "fill", "children": { "Over": {} } })");
    // Local units count from the middle of the 400 x 600 layer, so x = 20 / 2 - 200 = -190 and y =
    // 40 / 2 - 300 = -280.
    const Rect local = RectUtils::ScreenRect2LocalRect(layer, {20, 40, 100, 60}, nullptr);
    EXPECT_EQ(local, Rect(-190, -280, 50, 30));
    auto& over =
        static_cast<engine::RectTransform&>(layer.GetSceneObject().FindChild("Over")->GetTransform());
    RectUtils::SetRect(over, local);
    EXPECT_EQ(Extension::GetScreenRectWithPadding(over), Rect(20, 40, 100, 60));
    // The corner stays in place and the longer side, 50, is used for both.
    EXPECT_EQ(RectUtils::ToMaxSquare({5, 5, 30, 50}), Rect(5, 5, 50, 50));
}

TEST_F(UiTest, PanelsReachUnderTheNotch) {
    engine.referenceSize = {400, 1110};
    // The safe area leaves 80 pixels below and 2400 - 80 - 2220 = 100 above, which are 40 and 50
    // units.
    engine.SetScreen({.width = 800, .height = 2400, .safeBottom = 80, .safeHeight = 2220});
    const auto height = [&](const char* panel) { return Make<engine::RectTransform>(panel).GetSize().y; };
    EXPECT_FLOAT_EQ(height(R"({ "rect": "top 100", "UITopPanel": {} })"), 150);
    EXPECT_FLOAT_EQ(height(R"({ "rect": "bottom 100", "UIBottomPanel": {} })"), 140);
    const auto& content = Make<engine::RectTransform>(R"({ "rect": "fill", "UIContentPanel": {} })");
    EXPECT_NEAR(content.GetOffsetMax().y, -50, 1e-3f);
    EXPECT_NEAR(content.GetOffsetMin().y, 40, 1e-3f);
    const auto& safe = Make<engine::RectTransform>(R"({ "rect": "fill", "SafeAreaRect": {} })");
    Wait(0.02f);
    EXPECT_NEAR(safe.GetSize().y, 1110, 1e-3f);
}

TEST_F(UiTest, TextsShareTheSmallestSize) {
    auto& group = Make<UIGroupTextSize>(R"({ "rect": "center 300 300",
        "UIGroupTextSize": { "texts": ["A", "B", "C"], "maxSize": 50 },
        "children": { "A": { "Text": { "text": "a", "size": 40.5 } }, "B": { "Text": { "text": "b", "size": 45 } },
                      "C": { "active": false, "Text": { "text": "c", "size": 20 } } } })");
    // The inactive C doesn't take part in the choice, or its 20 would win, but it still receives
    // the result. The smallest active size, 40.5, loses its fraction.
    group.UpdateSizeText();
    for (const char* name : {"A", "B", "C"})
        EXPECT_EQ(group.GetSceneObject().FindChild(name)->FindComponent<engine::Text>()->GetFontSize(), 40);
}

TEST_F(UiTest, AShineKnowsWhereTheTextIs) {
    engine.referenceSize = {1000, 500};
    engine.SetScreen({.width = 1000, .height = 500});
    auto& text = Make<engine::Text>(
        R"({ "rect": "bottomLeft 200 60 100 200", "Text": { "text": "a\nb", "size": 20 }, "TextShineEffect": {} })");
    Wait(0.04f);
    const auto& material = *text.GetMeshes().at(0).material;
    EXPECT_TRUE(material.IsOn(engine::GetNameId("UNDERLAY_ON")));
    const glm::vec4 place = material.GetVector(engine::GetNameId("_TextRect"));
    // The first two numbers are the text's corner as a share of the screen: 100 / 1000 and 200 /
    // 500.
    const glm::vec4 expected(0.1f, 0.4f, 0.06f, 0.2f);
    for (int i = 0; i < 4; ++i) EXPECT_FLOAT_EQ(place[i], expected[i]);

    text.GetSceneObject().FindComponent<TextShineEffect>()->SetEnabled(false);
    Wait(0.04f);
    EXPECT_FALSE(text.GetMeshes().at(0).material->IsOn(engine::GetNameId("UNDERLAY_ON")));
}

}  // namespace
}  // namespace ui
