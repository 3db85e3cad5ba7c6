/*
 * Drives UIControl through its transitions and compares the order of its events, its opacity and
 * its active state. Show and Hide report their beginning at once, and a fader on the same object
 * later brings about the completion, which for a hide also deactivates the object. The fixture
 * writes the events to a shared log that TakeLog reads, so a test compares whole sequences and
 * notices surplus events as well as missing ones. The later tests cover pages that are inactive,
 * taps during a fade, delays, delayed destruction and the flight out of a button.
 */
#include "ui/controls/UIControl.h"

#include "engine/canvas/CanvasGroup.h"
#include "ui/UiTest.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UIControlFaders.h"
#include "ui/graphics/UIHitBox.h"

namespace ui {
namespace {

// Records the events of a control: "show", "shown", "hide", "hidden", with a dot if it isn't animated.
struct UIControlTest : UiTest {
    // The argument is spliced in after a comma as the last members of the JSON object, so it needs
    // at least one "key": value pair and no comma at its end.
    UIControl& MakeControl(const std::string& fader) {
        auto& control = Make<UIControl>(R"({ "rect": "center 200 200", "UIControl": {}, )" + fader + " }");
        Listen(control);
        return control;
    }
    void Listen(UIControl& control) {
        const auto note = [this](std::string word) {
            // The handler holds its own copy of the word, because it is called long after Listen
            // has returned.
            return [this, word](UIControl&, bool animated) { log += word + (animated ? " " : ". "); };
        };
        control.ShowBeginSystemEvent.Add(nullptr, note("show"));
        control.ShowCompleteSystemEvent.Add(nullptr, note("shown"));
        control.HideBeginSystemEvent.Add(nullptr, note("hide"));
        control.HideCompleteSystemEvent.Add(nullptr, note("hidden"));
    }
    static float GetAlpha(const UIControl& control) {
        // The result of the search isn't checked, so this may only be used on a control whose
        // object has a CanvasGroup.
        return control.GetSceneObject().FindComponent<engine::CanvasGroup>()->GetAlpha();
    }
};

TEST_F(UIControlTest, FadersEndTheTransitions) {
    for (const char* fader : {R"("UIControlFader": {})", R"("UIControlFaderScale": {})",
                              R"("UIControlFaderScalePosition": {})"}) {
        SCOPED_TRACE(fader);
        UIControl& control = MakeControl(fader);
        control.Show();
        EXPECT_EQ(TakeLog(), "show ");
        // The fader applies its starting value within Show, so the control isn't seen at full
        // opacity for a frame.
        EXPECT_EQ(GetAlpha(control), 0);
        Wait(0.5f);
        EXPECT_EQ(TakeLog(), "shown ");
        EXPECT_EQ(GetAlpha(control), 1);

        control.Hide();
        // A second Hide during the transition changes nothing: the log below has a single "hide ".
        control.Hide();
        Wait(0.1f);
        // The object has to stay active while it fades, and is switched off on completion.
        EXPECT_TRUE(control.GetSceneObject().IsActive());
        EXPECT_EQ(TakeLog(), "hide ");
        Wait(0.5f);
        EXPECT_EQ(TakeLog(), "hidden ");
        EXPECT_FALSE(control.GetSceneObject().IsActive());

        // Without animation both events come before the call returns, so no wait is needed.
        control.Show(false);
        control.Hide(false);
        EXPECT_EQ(TakeLog(), "show. shown. hide. hidden. ");

        // An interrupted transition is never reported as complete, and doesn't deactivate the control.
        control.Show();
        Wait(0.1f);
        control.Hide();
        Wait(0.1f);
        control.Show();
        // This is long enough for the earlier show and hide to have ended too, so a completion
        // that wasn't cancelled would appear in the log.
        Wait(0.6f);
        EXPECT_EQ(TakeLog(), "show hide show shown ");
        EXPECT_TRUE(control.GetSceneObject().IsActive());
        engine::DestroyNow(&control.GetSceneObject());
    }
}

// A page may show and hide its parts while it is being enabled, or while the player looks at another page.
TEST_F(UIControlTest, PartsOfAPageThatIsAwayShowAndHideToo) {
    for (const std::string fader :
         {"UIControlFader", "UIControlFaderScale", "UIControlFaderScalePosition", "UIControlHider"}) {
        SCOPED_TRACE(fader);
        engine::SceneObject& page = Make<engine::RectTransform>(
                                        R"({ "rect": "fill", "active": false, "children": {
                     "Part": { "rect": "fill", "CanvasGroup": {}, "UIControl": {}, ")" +
                                        fader + R"(": {} } } })")
                                        .GetSceneObject();
        // The page is inactive at this point, so a search of active objects alone wouldn't find
        // the part.
        UIControl& part = *page.FindComponentBelow<UIControl>(engine::Look::InactiveToo);
        // Activates the page, lets a transition run out and tells whether the part can be seen.
        // Both conditions count, since a part may be active but still transparent.
        const auto comeBack = [&] {
            page.SetActive(true);
            Wait(0.5f);
            return part.GetSceneObject().IsActive() && GetAlpha(part) == 1;
        };
        // The page has never been active here, so the part must remember a call that comes before
        // its first activation.
        part.Hide(false);
        EXPECT_FALSE(comeBack()) << "a part that was hidden before the page's first activation";
        page.SetActive(false);
        part.Show(false);
        EXPECT_TRUE(comeBack());
        // Each pass starts with the page active and the part shown. The animated pass matters
        // most, as a fade has no frames to run in while the page is away.
        for (const bool animated : {false, true}) {
            page.SetActive(false);
            part.Hide(animated);
            EXPECT_FALSE(comeBack());
            part.Show(false);
            // The part is shown again while it still fades out.
            part.Hide(animated);
            // There is no wait after Hide, so the page leaves before the fade has got anywhere.
            page.SetActive(false);
            part.Show(false);
            EXPECT_TRUE(comeBack());
        }
        engine::DestroyNow(&page);
    }
}

TEST_F(UIControlTest, WhatClosesTakesNoTaps) {
    const auto count = [this](UIButton& button, const char* word) {
        button.eventClick.Add(nullptr, [this, word](UIButton&) { log += word; });
    };
    // This button fills the screen under the control and logs "below " if a tap falls through.
    count(Make<UIButton>(R"({ "rect": "fill", "UIHitBox": {}, "UIButton": {} })"), "below ");
    for (const char* fader : {"UIControlFader", "UIControlFaderScale", "UIControlFaderScalePosition"}) {
        SCOPED_TRACE(fader);
        auto& control = Make<UIControl>(R"({ "rect": "center 200 200", "UIControl": {}, ")" +
                                        std::string(fader) + R"(": {}, "children": {
            "Buy": { "rect": "fill", "UIHitBox": {}, "UIButton": {} } } })");
        count(*control.GetSceneObject().FindComponentBelow<UIButton>(), "bought ");
        control.Show(false);
        Wait(0.02f);
        Tap({200, 300});
        control.Hide();
        // These taps hit the middle of the fading control. They must neither buy again nor reach
        // the button below, so the closing control still has to catch them.
        for (int i = 0; i < 3; ++i) Tap({200, 300});
        EXPECT_EQ(TakeLog(), "bought ");
        // Showing the control in the middle of its fade-out makes its buttons answer again at
        // once.
        control.Show(false);
        Tap({200, 300});
        EXPECT_EQ(TakeLog(), "bought ");
        engine::DestroyNow(&control.GetSceneObject());
    }
}

TEST_F(UIControlTest, AShowCanWaitAndBeHurried) {
    UIControl& control = MakeControl(R"("UIControlFader": { "showDelay": 0.5 })");
    control.Show();
    Wait(0.45f);
    EXPECT_EQ(GetAlpha(control), 0);
    auto& fader = *control.GetSceneObject().FindComponent<ControlFaderBase>();
    // Skips the rest of the delay and the whole fade. The log entry is "shown " without a dot, so
    // the transition still counts as animated.
    fader.FastComplete();
    EXPECT_EQ(TakeLog(), "show shown ");
    EXPECT_EQ(GetAlpha(control), 1);
    // With no transition running there is nothing to complete, and no second event may follow.
    fader.FastComplete();
    EXPECT_EQ(TakeLog(), "");
}

TEST_F(UIControlTest, WithoutAFaderItStaysHalfShown) {
    // An ordinary property takes the place of the fader, since MakeControl needs some member to
    // splice in.
    UIControl& control = MakeControl(R"("active": true)");
    control.Show();
    Wait(1);
    EXPECT_EQ(TakeLog(), "show ");
    control.WillDestroyOnHide = true;
    control.DestroyDelay = 0.5f;
    const engine::Ref<UIControl> link(&control);
    control.Hide(false);
    // Nothing else would end this hide, so the test reports the completion itself. That starts the
    // delay of 0.5 seconds: the control still exists after 0.4 and is gone after 0.6.
    control.RiseHideComplete(false);
    Wait(0.4f);
    EXPECT_TRUE(link);
    Wait(0.2f);
    EXPECT_FALSE(link);
}

TEST_F(UIControlTest, FliesOutOfAButton) {
    auto& fader = Make<UIControlFaderScalePosition>(
        R"({ "rect": "center 100 100", "UIControl": {}, "UIControlFaderScalePosition": {} })");
    auto& button = engine::SceneObject::Create("Button", &canvas);
    static_cast<engine::RectTransform&>(button.GetTransform()).SetAnchoredPosition({100, 200});
    fader.attachTransform = &button.GetTransform();
    fader.SetNormalizedValue(0);
    EXPECT_EQ(fader.GetRect().GetAnchoredPosition(), glm::vec2(100, 200));
    // Half way between the button at 100, 200 and the control's own place at 0, 0 lies 50, 100.
    fader.SetNormalizedValue(0.5f);
    EXPECT_EQ(fader.GetRect().GetAnchoredPosition(), glm::vec2(50, 100));
    EXPECT_FLOAT_EQ(fader.GetRect().GetLocalScale().x, 0.85f);
    // The value is stored as given, but its effect ends at 1. Otherwise the control would
    // overshoot to -20, -40.
    fader.SetNormalizedValue(1.2f);
    EXPECT_EQ(fader.GetNormalizedValue(), 1.2f);
    EXPECT_EQ(fader.GetRect().GetAnchoredPosition(), glm::vec2(0));
    EXPECT_FLOAT_EQ(fader.GetRect().GetLocalScale().x, 1);
}

}  // namespace
}  // namespace ui
