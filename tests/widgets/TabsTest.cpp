/*
 * Selects tabs of a window in code and by clicks, and checks their pages, highlights and events.
 * The fixture registers the prefabs, creates a window with tabs A and B and collects the reported
 * indices in one string. See sums up the state of both tabs in another, which makes a whole state
 * comparable at once.
 */
#include "engine/resources/Resources.h"
#include "net/AccountFixture.h"
#include "widgets/UITabsWindow.h"

namespace widgets {
namespace {

struct TabsTest : net::AccountFixture {
    TabsTest() {
        engine.resources.Add("Tab", [] {
            return R"({ "rect": "center 100 100",
                "UITab": { "button": ".", "iconImage": "Icon", "backImage": "Off", "selectedBackCanvasGroup": "On", "window": "Page" },
                "UIButton": { "m_OnClick": "Click" },
                "children": { "Off": { "rect": "fill", "Image": {} }, "On": { "rect": "fill", "CanvasGroup": {} },
                              "Icon": { "rect": "fill", "Image": {} }, "Page": {} } })";
        });
        engine.resources.Add("Shine", [] { return R"({ "Material": { "shader": "UIShine" } })"; });
        engine.resources.Add("Tabs", [] {
            // B is the same tab with one more component, so whatever only B does comes from that.
            return R"({ "UITabsWindow": { "tabs": ["A", "B"] }, "children": {
                "A": "Tab", "B": { "extends": "Tab", "UISpecialGameTab": { "fxMaterial": "Shine" } } } })";
        });
        tabs = &engine::Instantiate(engine.resources.Load<UITabsWindow>("Tabs"));
        tabs->eventTabSelected.Add(nullptr, [this](int index) { selected += std::to_string(index); });
        engine.Step(0.02f);
    }

    // Returns the pages that are shown, and the highlight of each tab from 0 to 10.
    std::string See() const {
        // For example, "0-B10" means that A has no highlight and its "Off" picture is shown, while
        // B shows its page at full highlight. "A100-" reads as "A10" and then "0-".
        std::string seen;
        for (const auto& tab : tabs->GetTabs()) {
            const engine::SceneObject& object = tab->GetSceneObject();
            if (object.FindChild("Page")->IsActive()) seen += object.name;
            seen += std::to_string(
                std::lround(10 * object.FindChild("On")->FindComponent<engine::CanvasGroup>()->GetAlpha()));
            if (object.FindChild("Off")->IsActive()) seen += '-';
        }
        return seen;
    }
    void Wait(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.02f) engine.Step(0.02f);
    }

    engine::Ref<UITabsWindow> tabs;
    std::string selected;
};

TEST_F(TabsTest, OneIsSelected) {
    // No page is shown at first, although the active tab is already given as 0.
    EXPECT_EQ(See(), "0-0-");
    EXPECT_EQ(tabs->GetActiveTab(), 0);
    // Indices outside 0 and 1 are ignored and not reported.
    tabs->SetActiveTab(-1, true);
    tabs->SetActiveTab(2, true);
    EXPECT_EQ(selected, "");
    tabs->SetActiveTab(1, false);
    EXPECT_EQ(See(), "0-B10");
    tabs->GetTabs()[0]->Click();
    tabs->GetTabs()[0]->Click();
    // Tab 1, then tab 0. The second click on the selected tab reports nothing.
    EXPECT_EQ(selected, "10");
    Wait(0.5f);
    EXPECT_EQ(See(), "A100-");
    // Selects a tab again while it still fades out.
    tabs->SetActiveTab(1, true);
    Wait(0.1f);
    tabs->SetActiveTab(0, false);
    // Long enough for the interrupted fade to end. If it went on running, it would take the
    // highlight of A away again.
    Wait(0.5f);
    EXPECT_EQ(See(), "A100-");
}

TEST_F(TabsTest, ASpecialOneShinesUntilItIsSelected) {
    const auto& back = *tabs->GetTabs()[1]->GetSceneObject().FindChild("Off")->FindComponent<engine::Image>();
    EXPECT_TRUE(back.GetMaterial());
    tabs->SelectTab(1, false);
    // The same picture loses its material on selection and gets it back when another tab is
    // selected.
    EXPECT_FALSE(back.GetMaterial());
    tabs->SelectTab(0, false);
    EXPECT_TRUE(back.GetMaterial());
}

}  // namespace
}  // namespace widgets
