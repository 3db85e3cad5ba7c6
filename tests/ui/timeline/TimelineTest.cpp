/*
 * Plays small timelines, written as JSON, on two objects and checks how the clips change them and
 * which actions run. MakeTimeline builds the composer and remembers both objects. A test then
 * builds the sequence with UpdateSequence where it needs to, starts it with Play and lets time
 * pass with Wait, and reads alpha, scale and position straight from the objects. The waits are
 * chosen to end inside a clip or just past it, so a changed time in the JSON needs changed waits
 * too.
 */
#include "ui/UiTest.h"
#include "ui/controls/UIButton.h"
#include "ui/timeline/Clips.h"
#include "ui/timeline/SequenceComposerTresset.h"

namespace ui::timeline {
namespace {

struct TimelineTest : UiTest {
    // Creates a timeline with these clips, and two objects for it to animate.
    SequenceComposerTresset& MakeTimeline(const std::string& clips, const std::string& more = "") {
        // The text in more is pasted in front of the "clips" entry, so it has to end with its own
        // comma.
        auto& composer = Make<SequenceComposerTresset>(
            R"({ "rect": "fill", "SequenceComposerTresset": { "isAutoPlay": false, )" + more +
            R"( "clips": [)" + clips + R"(] }, "children": {
            "Card": { "rect": "center 100 50 0 30", "CanvasGroup": {}, "UIButton": { "m_OnClick": [] } },
            "Other": { "rect": "center 100 50", "CanvasGroup": {}, "UIButton": {} } } })");
        card = composer.GetSceneObject().FindChild("Card");
        other = composer.GetSceneObject().FindChild("Other");
        return composer;
    }
    static float GetAlpha(const engine::SceneObject* object) {
        return object->FindComponent<engine::CanvasGroup>()->GetAlpha();
    }
    static glm::vec2 GetPlace(const engine::SceneObject* object) {
        return static_cast<engine::RectTransform&>(object->GetTransform()).GetAnchoredPosition();
    }

    engine::SceneObject* card = nullptr;
    engine::SceneObject* other = nullptr;
};

TEST_F(TimelineTest, PlaysItsClipsAtTheirTimes) {
    auto& composer = MakeTimeline(R"(
        { "FadeTween": { "startTime": 0, "endTime": 1, "isFrom": true, "startValue": 0, "endValue": 1, "animatedObject": "Card" } },
        { "ScaleTween": { "startTime": 0.5, "endTime": 2, "useFloat": true, "endScale": 4, "animatedObject": "Card" } })",
                                  R"("delay": 0.3,)");
    // Asked with false, the duration is the end of the last clip. The delay of 0.3 isn't in it.
    EXPECT_EQ(composer.GetDuration(false), 2);
    // As part of another sequence, the timeline can be stretched to any duration.
    EXPECT_FLOAT_EQ(composer.GetSecuence(4).GetDuration(), 4);
    Wait(1);
    // Nothing has called Play and isAutoPlay is false, so it is the sequence returned by
    // GetSecuence that has moved the alpha.
    EXPECT_NEAR(GetAlpha(card), 0.75f, 0.03f);
    composer.UpdateSequence();
    for (int run = 0; run < 2; ++run) {
        // The previous pass left the scale at 4, and the clip names no start scale. The checks
        // below expect it to climb from 1.
        card->GetTransform().SetLocalScale(glm::vec3(1));
        composer.Play(false);
        EXPECT_EQ(GetAlpha(card), 0);
        Wait(0.3f + 0.5f);
        EXPECT_NEAR(GetAlpha(card), 0.5f, 0.03f);
        EXPECT_NEAR(card->GetTransform().GetLocalScale().x, 1, 0.05f);
        Wait(0.76f);
        // 1.56 s have passed, 0.3 of them as delay. The scale clip is at (1.26 - 0.5) / 1.5, about
        // 0.5, which gives 1 + 3 * 0.5 = 2.5.
        EXPECT_NEAR(card->GetTransform().GetLocalScale().x, 2.5f, 0.1f);
        // Animated objects stand still while their timeline is inactive.
        composer.GetSceneObject().SetActive(false);
        Wait(1);
        EXPECT_NEAR(card->GetTransform().GetLocalScale().x, 2.5f, 0.1f);
        composer.GetSceneObject().SetActive(true);
        EXPECT_TRUE(composer.IsPlaying());
        // Without the inactive second the run gets to 0.8 + 0.76 + 0.8 = 2.36 s, just past its end
        // at 2.3.
        Wait(0.8f);
        EXPECT_EQ(card->GetTransform().GetLocalScale(), glm::vec3(4));
        EXPECT_FALSE(composer.IsPlaying());
    }
}

TEST_F(TimelineTest, FliesInFromTheEdges) {
    engine.SetScreen({.width = 800, .height = 1200});
    auto& composer = MakeTimeline(R"(
        { "MoveAnchorTween": { "endTime": 1, "isFrom": true, "edgeStart": "left", "animatedObject": "Card" } },
        { "MoveAnchorTween": { "endTime": 1, "edgeEnd": "down", "animatedObject": "Other" } })");
    composer.UpdateSequence();
    // The canvas is 400 by 600 here. The card starts 200 + 50 left of the middle, its own half
    // width beyond the edge, and keeps its height of 30. Likewise the other object ends at 300 +
    // 25 below.
    EXPECT_EQ(GetPlace(card), glm::vec2(-250, 30));
    EXPECT_EQ(GetPlace(other), glm::vec2(0));
    composer.Play(true);
    Wait(1.1f);
    EXPECT_EQ(GetPlace(card), glm::vec2(0, 30));
    EXPECT_EQ(GetPlace(other), glm::vec2(0, -325));
    EXPECT_TRUE(card->IsActive());
    // An object that flew out is switched off at the end, while one that flew in stays active.
    EXPECT_FALSE(other->IsActive());
}

TEST_F(TimelineTest, TellsWhatHappens) {
    auto& composer = MakeTimeline(R"(
        { "FadeTween": { "endTime": 0.1, "loops": 2, "animatedObject": "Card", "key": "hero",
            "onStart": [{ "key": "hero", "target": "Card", "methodPath": "UIButton/SetInteractable", "parameter": false },
                        { "target": "Card", "methodPath": "UIButton/Nonsense" }],
            "onComplete": [{ "methodPath": "UIButton/SetInteractable", "key": "hero", "parameter": true }] } },
        { "FadeTween": { "startTime": 0.2, "endTime": 0.3 } })");
    auto& button = *card->FindComponent<UIButton>();
    // One action asks for a method called Nonsense, and the last clip names no object. The run has
    // to get past both.
    composer.Play(true);
    Wait(0.06f);
    EXPECT_FALSE(button.interactable);
    Wait(0.3f);
    EXPECT_FALSE(button.interactable);  // the second action has no target yet

    // The key "hero" refers to the other object from now on.
    button.interactable = true;
    auto& second = *other->FindComponent<UIButton>();
    composer.CastReference("", *other);
    composer.CastReference("hero", *other);
    composer.CastEndValue("hero", 0.25f);
    // The fade uses the number and isn't disturbed by a vector under the same key: it ends at
    // 0.25.
    composer.CastEndValue("hero", glm::vec2(9));
    composer.UpdateSequence();
    composer.Play(true);
    Wait(0.06f);
    // The key wins over the target written in the action, which is still Card.
    EXPECT_FALSE(second.interactable);
    Wait(0.3f);
    EXPECT_TRUE(second.interactable);
    EXPECT_TRUE(button.interactable);
    // A clip that has found its component keeps it.
    EXPECT_EQ(GetAlpha(card), 0.25f);
    EXPECT_EQ(GetAlpha(other), 1);
}

TEST_F(TimelineTest, ARunThatIsCutShortCompletesOrNot) {
    auto& composer =
        MakeTimeline(R"({ "FadeTween": { "endTime": 1, "endValue": 0, "animatedObject": "Card" } })",
                     R"("onComplete": { "target": "Other", "method": "SetActive", "argument": false },)");
    composer.Play(true);
    Wait(0.5f);
    // Drops the run where it stands: alpha keeps its halfway value and onComplete isn't called.
    composer.UpdateSequence();
    EXPECT_NEAR(GetAlpha(card), 0.5f, 0.03f);
    EXPECT_TRUE(other->IsActive());
    composer.Play(true);
    Wait(0.1f);
    // Play(true) finishes the run in progress first. Just 0.1 s of it has passed, yet alpha gets
    // its end value and onComplete switches the other object off.
    composer.Play(true);
    EXPECT_EQ(GetAlpha(card), 0);
    EXPECT_FALSE(other->IsActive());
}

}  // namespace
}  // namespace ui::timeline
