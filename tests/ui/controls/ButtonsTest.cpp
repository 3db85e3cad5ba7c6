/*
 * Plays touches on buttons and on the controls built around them, and checks what they report, how
 * they move and which settings they change. Callbacks append words to the shared log, so one
 * comparison covers both which events came and their order. Presses, highlights and delays run
 * over time, which is why many checks follow a Wait.
 */
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Image.h"
#include "engine/storage/Preferences.h"
#include "foundation/settings/StoredValues.h"
#include "ui/UiTest.h"
#include "ui/controls/FirstGlance.h"
#include "ui/controls/PressFeel.h"
#include "ui/controls/SlidingInk.h"
#include "ui/controls/UIToggle.h"
#include "ui/controls/UIToggleSlider.h"
#include "ui/graphics/UIHitBox.h"

namespace ui {
namespace {

// The center of the 400 x 600 canvas, where the templates with a "center" rect are placed.
constexpr glm::vec2 middle{200, 300};

struct ButtonsTest : UiTest {
    // Preferences are opened before a test creates a BoolParam or an IntParam.
    ButtonsTest() { foundation::OpenPreferences(":memory:"); }

    // Each of the four events writes its own word. A full tap reads "down up click clicked ", and
    // a tap that moves the button without counting as a click reads "down up ".
    UIButton& MakeButton() {
        auto& button = Make<UIButton>(R"({ "rect": "center 100 50", "Image": {}, "UIButton": {} })");
        button.m_OnButtonDown.Add(nullptr, [this] { log += "down "; });
        button.m_OnButtonUp.Add(nullptr, [this] { log += "up "; });
        button.m_OnClick.Add(nullptr, [this] { log += "click "; });
        button.eventClick.Add(nullptr, [this](UIButton&) { log += "clicked "; });
        return button;
    }
};

TEST_F(ButtonsTest, AButtonGivesWayAndSpringsBack) {
    const UIButton& button = MakeButton();
    Press(middle);
    Wait(0.3f);
    // Both sides lose the same 5 units, not the same share: 100 becomes 95 and 50 becomes 45.
    EXPECT_FLOAT_EQ(button.GetRect().GetLocalScale().x, 0.95f);
    EXPECT_FLOAT_EQ(button.GetRect().GetLocalScale().y, 0.9f);
    EXPECT_EQ(TakeLog(), "down ");
    Release(middle);
    EXPECT_EQ(TakeLog(), "up click clicked ");
    // This press is released after a single step, long before the button has finished shrinking,
    // and it still has to return to exactly its full size.
    Press(middle);
    Release(middle);
    Wait(0.5f);
    EXPECT_EQ(button.GetRect().GetLocalScale(), glm::vec3(1));
    // Drops the words of the second press, so that the check below is about the tap with pointer
    // -1 alone, which must not reach the button.
    TakeLog();
    Tap(middle, -1);
    EXPECT_EQ(TakeLog(), "");
}

// After it is shown, a button with FirstGlance gives way to touches but doesn't click for a while.
// The first tap comes after 0.8 seconds and is too early. That tap takes two steps of 0.02, so
// after another 0.3 the second begins at 1.14 and counts.
TEST_F(ButtonsTest, WhatCostsSomethingIsSeenBeforeItIsTouched) {
    // The delay has to run on unscaled time. If it followed this scale, the 1.14 seconds would
    // count as 0.114 and the second tap would still be refused.
    engine.time.scale = 0.1f;
    UIButton& button = MakeButton();
    auto& glance = button.GetSceneObject().AddComponent<FirstGlance>();
    const auto touch = [&] {
        Tap(middle);
        return TakeLog();
    };
    // Three ways to start the delay: adding the component, which has just happened and needs no
    // further call, calling Begin, and showing the object again. Each round ends with a tap that
    // clicks, so the next one proves that the delay has started anew.
    const std::function<void()> shows[] = {[] {}, [&] { glance.Begin(); },
                                           [&] {
                                               button.GetSceneObject().SetActive(false);
                                               button.GetSceneObject().SetActive(true);
                                           }};
    for (const auto& show : shows) {
        show();
        Wait(0.8f);
        EXPECT_EQ(touch(), "down up ");
        Wait(0.3f);
        EXPECT_EQ(touch(), "down up click clicked ");
    }
}

// Clicks can be withheld by the button itself or by a group above it. In both cases the button
// still reports down and up.
TEST_F(ButtonsTest, WhatIsSwitchedOffOnlyMoves) {
    UIButton& button = MakeButton();
    button.interactable = false;
    Tap(middle);
    EXPECT_EQ(TakeLog(), "down up ");
    button.interactable = true;
    auto& group = canvas.AddComponent<engine::CanvasGroup>();
    group.SetInteractable(false);
    Tap(middle);
    EXPECT_EQ(TakeLog(), "down up ");
    // A group on the button that ignores its parents lifts the block of the canvas, which itself
    // stays switched off.
    button.GetSceneObject().AddComponent<engine::CanvasGroup>().SetIgnoreParentGroups(true);
    Tap(middle);
    EXPECT_EQ(TakeLog(), "down up click clicked ");
    // Destroyed at once, so the new button is alone under the finger. It has no group of its own
    // and falls under the canvas group again, although it was made after that was switched off.
    engine::DestroyNow(&button.GetSceneObject());
    MakeButton();
    Tap(middle);
    EXPECT_EQ(TakeLog(), "down up ");
}

// The button is only 40 high, but the hit box is at least 100, so it reaches 50 up from the
// middle: a tap at 49 counts and one at 51 misses.
TEST_F(ButtonsTest, AFingerNeedsNoAim) {
    auto& button = Make<UIButton>(R"({ "rect": "center 200 40", "Image": {}, "UIButton": { "downSize": 16 },
        "PressFeel": { "light": 0.5, "area": "Finger" },
        "children": { "Finger": { "rect": "fill", "FingerHitBox": { "minSize": 100 } } } })");
    button.m_OnClick.Add(nullptr, [this] { log += "click "; });
    const auto light = [&] {
        return button.GetSceneObject().FindComponent<engine::Image>()->GetRenderer().light;
    };
    // A point at the very edge of the area. The button shrinks away from it while it is pressed.
    const glm::vec2 edge = middle + glm::vec2(0, 49);
    Press(edge);
    Wait(0.3f);
    EXPECT_EQ(light(), 0.5f);
    Release(edge);
    EXPECT_EQ(TakeLog(), "click ");
    EXPECT_EQ(light(), 1);
    Tap(middle + glm::vec2(0, 51));
    EXPECT_EQ(TakeLog(), "");
    // A button larger than the minimum keeps its own size as its area: 120 high reaches 60, so 59
    // still hits.
    button.GetRect().SetSizeDelta({200, 120});
    Tap(middle + glm::vec2(0, 59));
    EXPECT_EQ(TakeLog(), "click ");
    // The page is closed while the button is pressed.
    Press(middle);
    Wait(0.3f);
    // No release arrives here. The light has to be back at once, without a step in between.
    button.GetSceneObject().SetActive(false);
    EXPECT_EQ(light(), 1);
    // The object stays inactive during this wait, so its scale has to recover without being shown
    // again.
    Wait(0.5f);
    EXPECT_EQ(button.GetRect().GetLocalScale(), glm::vec3(1));
}

// The slider first covers the left 100 units, where A stands, and is then moved by 100 onto B. The
// ink is black, so a red of 0 marks the covered letter and 1 the one that keeps its own color.
TEST_F(ButtonsTest, LettersTakeAnotherColorOnAHighlight) {
    auto& ink = Make<SlidingInk>(R"({ "rect": "center 300 50",
        "SlidingInk": { "slider": "Slider", "texts": "Texts", "ink": "#000000" },
        "children": { "Slider": { "rect": "leftCenter 100 50" }, "Texts": { "rect": "fill", "children": {
            "A": { "rect": "left 100", "Text": "A" }, "B": { "rect": "center 100 50", "Text": "B" } } } } })");
    const auto red = [&](const char* name) {
        return ink.GetSceneObject().FindChild(name)->FindComponent<engine::Text>()->GetColor().r;
    };
    // One step is needed before the colors follow the place of the slider, here and after it has
    // moved.
    Wait(0.02f);
    EXPECT_EQ(red("Texts/A"), 0);
    EXPECT_EQ(red("Texts/B"), 1);
    static_cast<engine::RectTransform&>(ink.GetSceneObject().FindChild("Slider")->GetTransform())
        .SetAnchoredPosition({100, 0});
    Wait(0.02f);
    EXPECT_EQ(red("Texts/A"), 1);
    EXPECT_EQ(red("Texts/B"), 0);
}

TEST_F(ButtonsTest, AToggleFollowsItsSetting) {
    auto& toggle = Make<UIToggle>(R"({ "rect": "center 100 50",
        "UIToggle": { "button": "Button", "objectOn": "On", "objectOff": "Off" },
        "children": { "Button": { "rect": "fill", "Image": {}, "UIButton": {} }, "On": {}, "Off": {} } })");
    toggle.Changed.Add(nullptr, [this](bool value) { log += value ? "on " : "off "; });
    // Without a setting there is nothing to switch, so the tap reports nothing.
    Tap(middle);
    EXPECT_EQ(TakeLog(), "");
    foundation::BoolParam setting("Toggled", true);
    // Attaching a setting reports its current value at once.
    toggle.SetData(&setting);
    EXPECT_EQ(TakeLog(), "on ");
    Tap(middle);
    EXPECT_EQ(TakeLog(), "off ");
    EXPECT_FALSE(setting.Value());
    EXPECT_TRUE(toggle.GetSceneObject().FindChild("Off")->IsActive());
    EXPECT_FALSE(toggle.GetSceneObject().FindChild("On")->IsActive());

    toggle.GetSceneObject().SetActive(false);
    // A hidden toggle stays silent when its setting changes and reports the value when it is shown
    // again.
    setting.SetValue(true);
    EXPECT_EQ(TakeLog(), "");
    // Showing it repeatedly must give one report each time. If every activation added another
    // listener to the setting, the tap below would log "off " more than once.
    for (int i = 0; i < 3; ++i) {
        toggle.GetSceneObject().SetActive(false);
        toggle.GetSceneObject().SetActive(true);
    }
    EXPECT_EQ(TakeLog(), "on on on ");
    Tap(middle);
    EXPECT_EQ(TakeLog(), "off ");
    // The setting is a local variable and ends before the toggle, which lives on the canvas of the
    // fixture, so it has to be detached first.
    toggle.SetData(nullptr);
}

TEST_F(ButtonsTest, AHighlightSlidesToTheChosenButton) {
    // Registered before the slider is made, because the children of its template refer to it by
    // this name.
    Add("Segment", R"({ "rect": "left 100", "Image": {}, "UIButton": {} })");
    auto& slider = Make<UIToggleSlider>(
        R"({ "rect": "center 300 50", "HorizontalLayoutGroup": { "expandWidth": true, "expandHeight": true },
        "UIToggleSlider": { "group": ".", "sliderRect": "Mark", "arrayUIButton": ["A", "B", "C"] },
        "children": { "A": "Segment", "B": "Segment", "C": { "extends": "Segment",
                          "UIToggleSliderItem": { "minWidth": 20, "maxWidth": 60 } },
                      "Mark": { "rect": "left 10", "LayoutElement": { "ignoresLayout": true } } } })");
    foundation::IntParam setting("Chosen", 1);
    // The setting is attached while the slider is hidden, so the chosen button has to be picked up
    // when it is shown. The callback is added only afterwards and doesn't log this first choice.
    slider.GetSceneObject().SetActive(false);
    slider.SetData(&setting);
    slider.GetSceneObject().SetActive(true);
    slider.OnValueChanged.Add(nullptr, [this](int index) { log += std::to_string(index) + ' '; });
    Wait(0.1f);
    const auto& mark =
        static_cast<engine::RectTransform&>(slider.GetSceneObject().FindChild("Mark")->GetTransform());
    const auto at = [&](const char* name) {
        const auto* object = slider.GetSceneObject().FindChild(name);
        return static_cast<engine::RectTransform&>(object->GetTransform()).GetAnchoredPosition();
    };
    EXPECT_EQ(setting.Value(), 1);
    EXPECT_EQ(mark.GetAnchoredPosition(), at("B"));
    // Three buttons share 300 units, so each is 100 wide. B sets no limits and the mark takes its
    // full width.
    EXPECT_EQ(mark.GetSize().x, 100);
    // B is already chosen, so tapping it isn't a change and reports nothing.
    Tap(middle);
    EXPECT_EQ(TakeLog(), "");
    Tap(middle + glm::vec2(100, 0));
    EXPECT_EQ(TakeLog(), "2 ");
    // The callback comes with the tap, but the setting still has its old value then and follows
    // within the next 0.3 seconds.
    EXPECT_EQ(setting.Value(), 1);
    Wait(0.3f);
    EXPECT_EQ(setting.Value(), 2);
    EXPECT_EQ(mark.GetAnchoredPosition(), at("C"));
    // C is 100 wide as well, but its item limits the mark to between 20 and 60.
    EXPECT_EQ(mark.GetSize().x, 60);
    slider.SetData(nullptr);
    // With no setting attached, an index beyond the three buttons is reported as 2, the last one.
    slider.SetSlider(7, false, true);
    EXPECT_EQ(TakeLog(), "2 ");
}

}  // namespace
}  // namespace ui
