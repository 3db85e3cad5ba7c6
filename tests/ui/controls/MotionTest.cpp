/*
 * Checks animated controls: typed text, spins, flashes, shines, sliding panels and size fitting.
 * Each test starts a motion, lets a set time pass and compares the state midway or at the end,
 * above all that borrowed things such as materials, parents and positions are given back. Several
 * tests interrupt one motion with another to see that the later call wins. For typed text the
 * fixture plays the whole animation and returns the distinct texts it passed through.
 */
#include "engine/core/Names.h"
#include "ui/UiTest.h"
#include "ui/controls/PanelTweens.h"
#include "ui/controls/Shines.h"
#include "ui/controls/SizeFitters.h"
#include "ui/controls/Spins.h"
#include "ui/controls/TextAnimator.h"

namespace ui {
namespace {

struct MotionTest : UiTest {
    // Returns each text that is seen during the typing. The last letter is in brackets while it is faint.
    std::vector<std::string> Type(const std::string& text, const std::string& rect = "center 300 300") {
        auto& animator = Make<TextAnimator>(
            R"({ "rect": ")" + rect +
            R"(", "Text": { "text": "", "size": 20 }, "TextAnimator": { "fullAnimationTimeMode": false } })");
        animator.TextAnimationComplete.Add(nullptr, [this] { log += "done "; });
        animator.TextUpdate.Add(nullptr, [this](engine::Text&) { log += "update "; });
        animator.SetText(text);
        const auto& label = *animator.GetSceneObject().FindComponent<engine::Text>();
        // The typing must go on while the game's time stands still, so the whole animation is
        // played at scale 0.
        engine.time.scale = 0;
        animator.Animate();
        std::vector<std::string> steps;
        for (int i = 0; i < 200; ++i) {
            std::string step = label.GetText();
            for (const auto& [from, to] : {std::pair("<color=#ffffff99>", "["), {"</color>", "]"}})
                if (const size_t at = step.find(from); at != step.npos)
                    step.replace(at, std::string_view(from).size(), to);
            // Many frames show the same text, so only changes are kept. The 200 frames of 0.026
            // seconds give just over five seconds.
            if (steps.empty() || steps.back() != step) steps.push_back(step);
            engine.Step(0.026f);
        }
        engine.time.scale = 1;
        engine::DestroyNow(&animator.GetSceneObject());
        return steps;
    }
};

using Steps = std::vector<std::string>;

TEST_F(MotionTest, ATextIsTypedLetterByLetter) {
    // A tagged part appears in one piece with the letter after it, so no step ever shows half a
    // tag.
    EXPECT_EQ(Type("ab<b>cd</b>ef"), (Steps{"a[b]", "ab<b>cd</b>[e]", "ab<b>cd</b>e[f]", "ab<b>cd</b>ef"}));
    EXPECT_TRUE(TakeLog().ends_with("update done "));
    // The accented letter takes two bytes in UTF-8 and must not be split.
    EXPECT_EQ(Type("<b>a</b>é!"), (Steps{"<b>a</b>[é]", "<b>a</b>é[!]", "<b>a</b>é!"}));
    EXPECT_EQ(Type("a<sprite name=Gold>b"), (Steps{"a<sprite name=Gold>[b]", "a<sprite name=Gold>b"}));
    // A bracket that is never closed isn't a tag and is typed like any letter.
    EXPECT_EQ(Type("a<b"), (Steps{"a[<]", "a<[b]", "a<b"}));
    TakeLog();
    EXPECT_EQ(Type("x"), Steps{"x"});
    EXPECT_EQ(TakeLog(), "update done ");
}

TEST_F(MotionTest, AWordThatWontFitBeginsItsLineAtOnce) {
    const Steps steps = Type("aaaa bbbb", "center 75 300");
    // Without the early break the word would begin on the first line and jump down once it got too
    // long. The break stands in for the space during the typing only, and the final text is the
    // original.
    EXPECT_EQ(steps.at(4), "aaaa\n[b]");
    EXPECT_EQ(steps.back(), "aaaa bbbb");
    // No break is added where the text has one itself.
    EXPECT_EQ(Type("ab\ncd e"),
              (Steps{"a[b]", "ab[\n]", "ab\n[c]", "ab\nc[d]", "ab\ncd[ ]", "ab\ncd [e]", "ab\ncd e"}));
}

TEST_F(MotionTest, ASpinBrakesToTheNextRest) {
    for (const bool reverse : {false, true}) {
        auto& spin = Make<RotateAnimationWithBreaking>(
            std::string(R"({ "RotateAnimationWithBreaking": { "speed": 100, "reverse": )") +
            (reverse ? "true" : "false") + " } }");
        // The sign is dropped so that both directions can be held against the same numbers.
        const auto angle = [&] {
            return std::abs(engine::GetAngles(spin.GetTransform().GetLocalRotation()).z);
        };
        spin.StartRotate();
        Wait(1.7f);
        EXPECT_NEAR(angle(), 170, 3);
        spin.StopRotate();
        Wait(4);
        // At 100 degrees a second the spin is near 170 after 1.7 seconds, and it rolls on to 180
        // before it rests.
        EXPECT_NEAR(angle(), 180, 0.01f);
        spin.StartRotate();
        Wait(0.3f);
        spin.StopRotate();
        Wait(6);
        // From 180 it gets to about 210, past the last rest, so it goes on to the full turn, which
        // reads as 0.
        EXPECT_NEAR(angle(), 0, 0.01f);
    }
}

TEST_F(MotionTest, AFlashGivesTheMaterialBack) {
    Add("Flash", R"({ "Material": { "shader": "UIFlash" } })");
    auto& blink = Make<BlinkAndScaleImage>(
        R"({ "Image": {}, "BlinkAndScaleImage": { "image": ".", "material": "Flash" } })");
    const auto& image = *blink.GetSceneObject().FindComponent<engine::Image>();
    blink.Animate();
    Wait(0.1f);
    ASSERT_TRUE(image.GetMaterial());
    EXPECT_GT(image.GetMaterial()->GetFloat(engine::GetNameId("_Intensity")), 0.5f);
    Wait(0.1f);
    // The image had no material of its own, so none may remain after the flash.
    EXPECT_EQ(image.GetMaterial(), nullptr);
    EXPECT_EQ(image.GetTransform().GetLocalScale(), glm::vec3(1));
}

TEST_F(MotionTest, OneItemShinesAtATime) {
    Add("Item", R"({ "Image": {}, "CharacterItemEffectHelper": {} })");
    auto& manager = Make<CharacterItemEffectHelperManager>(
        R"({ "CharacterItemEffectHelperManager": {}, "children": { "A": "Item", "B": "Item", "C": "Item" } })");
    for (int pick = 0; pick < 4; ++pick) {
        Wait(2.1f);
        int shining = 0;
        for (const auto* image : manager.GetSceneObject().FindComponentsBelow<engine::Image>())
            shining += image->GetMaterial()->IsOn(engine::GetNameId("SHINE_WAVE"));
        // All three items come from one template. A count of one also shows that the effect isn't
        // switched on in a material they share.
        EXPECT_EQ(shining, 1);
    }
}

TEST_F(MotionTest, AChestsButtonDropsIntoItsPlace) {
    auto& button = Make<AlphaTweenChestButton>(
        R"({ "active": false, "rect": "center 100 50 0 40", "CanvasGroup": {}, "AlphaTweenChestButton": { "alphaGroup": "." } })");
    button.Show(true);
    // The button starts 50 units above its place at 40 and falls to it.
    EXPECT_EQ(button.GetRect().GetAnchoredPosition(), glm::vec2(0, 90));
    Wait(0.4f);
    EXPECT_EQ(button.GetRect().GetAnchoredPosition(), glm::vec2(0, 40));
    EXPECT_TRUE(button.IsShowed());
    button.Hide(true);
    // Shows the button while it is still being hidden. The wait then proves that the abandoned
    // hiding doesn't switch it off later.
    button.Show(false);
    Wait(0.5f);
    EXPECT_TRUE(button.GetSceneObject().IsActive());
    button.Hide(false);
    EXPECT_FALSE(button.GetSceneObject().IsActive());
}

TEST_F(MotionTest, APanelSlidesThroughAMask) {
    auto& tween = Make<BoosterPanelTween>(
        R"({ "active": false, "rect": "center 300 100", "BoosterPanelTween": { "maskRect": "Mask", "planeRect": "Plane" },
        "children": { "Plane": { "rect": "center 200 50" }, "Mask": { "active": false, "rect": "center 200 50" } } })");
    const engine::SceneObject& object = tween.GetSceneObject();
    tween.Show(true);
    // The plane is moved into the mask for the slide and is a direct child again once it has
    // ended.
    EXPECT_TRUE(object.FindChild("Mask/Plane"));
    Wait(0.4f);
    EXPECT_TRUE(object.FindChild("Plane"));
    EXPECT_FALSE(tween.IsInProgress());
    tween.Hide(true);
    Wait(0.4f);
    EXPECT_FALSE(object.IsActive());
}

TEST_F(MotionTest, SizesFollowWhatIsInside) {
    // Pairs of preferred and resulting width: below the minimum, in between, and above the
    // maximum. The height stays 10, as only the width is fitted.
    for (const auto& [wanted, expected] : {std::pair(50, 100), {250, 250}, {900, 400}}) {
        auto& fitter = Make<ContentSizeFitterClamped>(
            R"({ "rect": "center 10 10", "LayoutElement": { "preferredSize": )" + std::to_string(wanted) +
            R"( }, "ContentSizeFitterClamped": { "horizontalFit": "PreferredSize", "minWidth": 100, "maxWidth": 400 } })");
        Wait(0.02f);
        EXPECT_EQ(fitter.GetRect().GetSize(), glm::vec2(expected, 10));
    }
    auto& scaler = Make<UIChildContentScaler>(
        R"({ "rect": "bottomLeft 200 50", "UIChildContentScaler": { "child": "Child" }, "children": { "Child": { "rect": "bottomLeft 100 100" } } })");
    Wait(0.02f);
    // The child is stretched on each axis by itself: 200 / 100 = 2 and 50 / 100 = 0.5.
    EXPECT_EQ(scaler.GetSceneObject().FindChild("Child")->GetTransform().GetLocalScale(),
              glm::vec3(2, 0.5f, 1));
}

}  // namespace
}  // namespace ui
