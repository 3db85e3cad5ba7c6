/*
 * Runs the tweens that show and hide an object by opacity, scale or position, and checks what they
 * look like at the start, on the way and at the end. A tween activates its object when it begins
 * to show, reports completion through a callback, and normally deactivates the object after
 * hiding. The fixture logs the two callbacks, so the tests can tell a completed tween from one
 * that was reversed or had nothing to do. The last test covers TweenShow and TweenHide, which look
 * for such a tween on a button.
 */
#include "ui/controls/UITweens.h"

#include "ui/UiTest.h"
#include "ui/controls/TweenExtensions.h"

namespace ui {
namespace {

struct UITweensTest : UiTest {
    // The object always has an Image and a CanvasGroup, so the tests can read color and opacity
    // whatever the kind of tween. Its height of 200 is also the distance that a slide from the
    // bottom covers.
    UITween& MakeTween(const std::string& tween) {
        auto& made =
            Make<UITween>(R"({ "rect": "center 100 200", "Image": {}, "CanvasGroup": {}, )" + tween + " }");
        made.EventShowComplete.Set(nullptr, [this] { log += "shown "; });
        made.EventHideComplete.Set(nullptr, [this] { log += "hidden "; });
        return made;
    }
};

TEST_F(UITweensTest, ShowAndHide) {
    for (const char* kind : {R"("AlphaTween": {})", R"("AlphaScaleTween": {})", R"("ScaleTween": {})",
                             R"("PositionTween": { "side": "FromLeft" })"}) {
        SCOPED_TRACE(kind);
        UITween& tween = MakeTween(kind);
        const engine::SceneObject& object = tween.GetSceneObject();
        // TryToggle tells whether it changed the direction. A new tween counts as shown, so a
        // request to show it is refused.
        EXPECT_FALSE(tween.TryToggle(true, true));
        EXPECT_TRUE(tween.TryToggle(false, true));
        EXPECT_TRUE(tween.IsHiding());
        EXPECT_FALSE(tween.TryToggle(false, true));
        EXPECT_TRUE(tween.TryToggle(true, true)) << "a fade-out can be reversed";
        EXPECT_FALSE(tween.IsHiding());
        // This turns the tween round once more. Neither the first hide nor the reversed show was
        // completed, so the log gets a single "hidden ".
        tween.Hide(true);
        Wait(0.4f);
        EXPECT_FALSE(object.IsActive());
        // Hiding what is already hidden doesn't call the callback again.
        tween.Hide(false);
        EXPECT_EQ(TakeLog(), "hidden ");
        tween.Show(true);
        EXPECT_TRUE(object.IsActive());
        EXPECT_FALSE(tween.IsShowed());
        Wait(0.4f);
        EXPECT_TRUE(tween.IsShowed());
        tween.Hide(false);
        tween.Show(false);
        EXPECT_EQ(TakeLog(), "shown hidden shown ");
        engine::DestroyNow(&tween.GetSceneObject());
    }
}

TEST_F(UITweensTest, EachHasItsOwnWay) {
    auto& slide = MakeTween(R"("PositionTween": { "side": "FromBottom", "showDelay": 0.1 })");
    slide.Show(true);
    // The slide takes its starting place, one height below, before its delay of 0.1 seconds has
    // passed.
    EXPECT_EQ(slide.GetRect().GetAnchoredPosition(), glm::vec2(0, -200));
    Wait(0.2f);
    // Switching off a slide half way puts it at its end, so it doesn't stay displaced.
    slide.GetSceneObject().SetActive(false);
    EXPECT_EQ(slide.GetRect().GetAnchoredPosition(), glm::vec2(0));

    auto& growth = MakeTween(R"("ScaleTween": { "xAxis": false, "zAxis": false })");
    growth.Show(true);
    // The axes that are switched off keep the scale 1, and y alone starts at 0.1.
    EXPECT_EQ(growth.GetRect().GetLocalScale(), glm::vec3(1, 0.1f, 1));
    Wait(0.2f);
    // Unlike the slide, a scale doesn't jump when its own object is switched off. The next test
    // switches off the parent and back on, and there it does reach 1.
    growth.GetSceneObject().SetActive(false);
    EXPECT_LT(growth.GetRect().GetLocalScale().y, 0.9f);

    auto& fade = MakeTween(R"("AlphaTween": { "autoDisable": false })");
    fade.Hide(true);
    Wait(0.4f);
    // Without autoDisable the hidden object stays active and is merely transparent.
    EXPECT_TRUE(fade.GetSceneObject().IsActive());
    EXPECT_EQ(fade.GetSceneObject().FindComponent<engine::CanvasGroup>()->GetAlpha(), 0);
}

// A tween jumps to its end if its page is deactivated meanwhile.
TEST_F(UITweensTest, WhatWasLeftIsAtItsEnd) {
    for (const char* kind : {R"("AlphaTween": {})", R"("AlphaScaleTween": {})", R"("ScaleTween": {})"}) {
        SCOPED_TRACE(kind);
        UITween& tween = MakeTween(kind);
        const engine::SceneObject& object = tween.GetSceneObject();
        engine::SceneObject& page = *object.GetParent();
        // Both values are compared for every kind, so a kind that changes one of them must also
        // leave the other at 1.
        const auto look = [&] {
            return std::pair(tween.GetRect().GetLocalScale().x,
                             object.FindComponent<engine::CanvasGroup>()->GetAlpha());
        };
        // Leaves the page after 0.1 seconds, well within a tween, and returns at once.
        const auto leaveDuring = [&](bool isShow) {
            tween.Toggle(isShow, true);
            Wait(0.1f);
            page.SetActive(false);
            page.SetActive(true);
        };
        tween.Hide(false);
        leaveDuring(true);
        EXPECT_EQ(look(), std::pair(1.0f, 1.0f));
        leaveDuring(false);
        EXPECT_FALSE(object.IsActive());
        tween.Show(false);
        // The two tweens that were cut short report their completion exactly once, like the two
        // immediate ones around them.
        EXPECT_EQ(TakeLog(), "hidden shown hidden shown ");
        engine::DestroyNow(&tween.GetSceneObject());
    }
}

TEST_F(UITweensTest, ABlinkComesAndGoes) {
    auto& blink = MakeTween(R"("BlinkTween": {})");
    const auto& image = *blink.GetSceneObject().FindComponent<engine::Graphic>();
    // A blink fades in and out by itself: the object ends up inactive though the test never calls
    // Hide.
    blink.Show(true);
    EXPECT_EQ(image.GetColor().a, 0);
    Wait(0.5f);
    EXPECT_EQ(image.GetColor().a, 1);
    blink.Show(true);
    Wait(0.4f);
    EXPECT_LT(image.GetColor().a, 1);
    EXPECT_TRUE(blink.GetSceneObject().IsActive());
    Wait(0.2f);
    EXPECT_FALSE(blink.GetSceneObject().IsActive());
}

TEST_F(UITweensTest, AButtonNeedsATween) {
    auto& plain = Make<UIButton>(R"({ "rect": "center 100 100", "UIButton": {} })");
    EXPECT_THROW(TweenShow(plain, true, true), std::logic_error);
    auto& moving = Make<UIButton>(R"({ "rect": "center 100 100", "UIButton": {}, "ScaleTween": {} })");
    // The exception comes after the tween was started, so whoever catches it has a button that is
    // already hiding.
    EXPECT_THROW(TweenHide(moving, true, true, true), std::logic_error);
    EXPECT_TRUE(moving.GetSceneObject().FindComponent<UITween>()->IsHiding());
    TweenHide(moving, false, true, false);
    EXPECT_FALSE(moving.IsEnabled());
    TweenShow(moving, false, true);
    EXPECT_TRUE(moving.IsActive());
}

}  // namespace
}  // namespace ui
