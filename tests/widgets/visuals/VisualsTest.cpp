/*
 * Builds small scenes from text and checks how visual components react to a setting, to another
 * object's activity, to calls and to a changed scale. Make turns the text into a live object, and
 * Wait lets time pass where something moves. Where a test looks without a step in between, the
 * reaction has to be immediate.
 */
#include "engine/resources/Resources.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/AccountFixture.h"
#include "widgets/HighQualityObject.h"
#include "widgets/WindowPopupTopPanel.h"
#include "widgets/visuals/FakeBlurMaterialHelper.h"
#include "widgets/visuals/ObjectProxies.h"
#include "widgets/visuals/ViewRotate.h"

namespace widgets {
namespace {

struct VisualsTest : net::AccountFixture {
    // Each call registers its text under the same name and loads it right away. The step gives the
    // new components a frame before the test looks at them.
    engine::SceneObject& Make(const std::string& text) {
        engine.resources.Add("Made", [text] { return text; });
        auto& object = engine::Instantiate(engine.resources.Load<engine::SceneObject>("Made"));
        engine.Step(0.02f);
        return object;
    }
    void Wait(float seconds) {
        // Time passes in short frames instead of one long step, so a turn goes through its middle
        // positions.
        for (float passed = 0; passed < seconds; passed += 0.02f) engine.Step(0.02f);
    }
};

TEST_F(VisualsTest, StrongDevicesShowMore) {
    using foundation::ApplicationSettings::IsUltraQuality;
    // Set before the object exists, so that the component starts from a known value.
    IsUltraQuality.SetValue(false);
    // The null among the targets checks that an empty place in the list doesn't disturb the
    // others.
    auto& object =
        Make(R"({ "HighQualityObject": { "targets": ["Smoke", null] }, "children": { "Smoke": {} } })");
    const auto& smoke = *object.FindChild("Smoke");
    EXPECT_FALSE(smoke.IsActive());
    IsUltraQuality.SetValue(true);
    EXPECT_TRUE(smoke.IsActive());
}

TEST_F(VisualsTest, SomethingElsewhereGoesAndComesWithAnObject) {
    auto& object = Make(R"({ "children": { "A": { "UITurnActiveProxy": { "target": "B" } }, "B": {} } })");
    object.FindChild("A")->SetActive(false);
    EXPECT_FALSE(object.FindChild("B")->IsActive());
    object.FindChild("A")->SetActive(true);
    EXPECT_TRUE(object.FindChild("B")->IsActive());
}

TEST_F(VisualsTest, APanelTurnsRoundAndBackFromWhereverItIs) {
    auto& object = Make(R"({ "rect": "center 10 10", "ViewRotate": { "target1": "A", "target2": "B" },
        "children": { "A": { "rect": "fill" }, "B": { "rect": "fill", "active": false } } })");
    auto& panel = *object.FindComponent<ViewRotate>();
    const auto see = [&] {
        return std::string(object.FindChild("A")->IsActive() ? "A" : "") +
               (object.FindChild("B")->IsActive() ? "B" : "");
    };
    panel.Rotate();
    Wait(0.1f);
    EXPECT_EQ(see(), "A");
    // The first turn is still under way, with A in view, so this call comes in the middle of it.
    panel.Rotate();
    Wait(0.5f);
    EXPECT_EQ(see(), "B");
    // w is the cosine of half the angle, so 1 means that the side isn't turned at all.
    EXPECT_NEAR(object.FindChild("B")->GetTransform().GetLocalRotation().w, 1, 0.001f);
    panel.RotateBack();
    Wait(0.5f);
    EXPECT_EQ(see(), "A");
    EXPECT_NEAR(object.FindChild("A")->GetTransform().GetLocalRotation().w, 1, 0.001f);
}

TEST_F(VisualsTest, GlassKnowsTheGroundBehindIt) {
    engine.resources.Add("Glass", [] { return R"({ "Material": { "shader": "UIShine" } })"; });
    auto& object = Make(R"({ "rect": "center 40 20", "FakeBlurMaterialHelper": "Glass" })");
    const auto* const glass = engine.resources.Load<engine::Material>("Glass");
    const int ground = engine::GetNameId("_BackgroundRect");
    // The lower left and the upper right corner: 40 by 20 around the center reaches from -20 to 20
    // and from -10 to 10.
    EXPECT_EQ(glass->GetVector(ground), glm::vec4(-20, -10, 20, 10));
    object.GetTransform().SetLocalScale(glm::vec3(2));
    engine.Step(0.02f);
    EXPECT_EQ(glass->GetVector(ground), glm::vec4(-40, -20, 40, 20));
}

TEST_F(VisualsTest, WhoeverOpensAPopupClosesIt) {
    auto& object = Make(R"({ "WindowPopupTopPanel": { "title": "Title", "closeButton": "Close" },
        "children": { "Title": { "Text": "" }, "Close": { "rect": "center 9 9", "UIButton": {} } } })");
    int closed = 0;
    object.FindComponent<WindowPopupTopPanel>()->Init("Gifts", {nullptr, [&](ui::UIButton&) { closed++; }});
    EXPECT_EQ(object.FindChild("Title")->FindComponent<engine::Text>()->GetText(), "Gifts");
    auto& button = *object.FindChild("Close")->FindComponent<ui::UIButton>();
    button.eventClick(button);
    EXPECT_EQ(closed, 1);
}

}  // namespace
}  // namespace widgets
