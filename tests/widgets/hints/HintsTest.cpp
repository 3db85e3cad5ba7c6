/*
 * Shows hints, which are bubbles with an arrow to a place on the screen, and checks their texts,
 * size, position and lifetime. Make registers a prefab for a hint and creates it, the test calls
 * one of its Initialize methods, and Wait or Touch then moves time on. See and Frame read back the
 * rows and the bubble. The last two tests do without hints: they watch how a tutorial bubble grows
 * and when its text is typed.
 */
#include <cmath>

#include "engine/input/Input.h"
#include "engine/resources/Resources.h"
#include "engine/text/Localization.h"
#include "net/AccountFixture.h"
#include "net/clans/Clan.h"
#include "net/events/ClanBossEvent.h"
#include "ui/controls/RectTransformExtension.h"
#include "widgets/hints/ConfirmationHint.h"
#include "widgets/hints/MedalHint.h"
#include "widgets/hints/TutorialBubbleShowAnimHelper.h"
#include "widgets/hints/TutorialBubbleShower.h"

namespace widgets {
namespace {

struct HintsTest : net::AccountFixture {
    HintsTest() {
        engine.SetScreen({.width = 1242, .height = 2208});
        engine.resources.Add("Line", [] {
            return R"({ "rect": "center 100 50", "HintLine": { "text": "Text", "stripe": "Stripe" },
                "children": { "Stripe": { "Image": {} }, "Text": { "rect": "fill", "Text": "" } } })";
        });
    }

    template <class T>
    T& Make(const std::string& component, const std::string& rows = "textParentRect") {
        // A new number gives each prefab a name of its own, since one test may create several
        // hints. The lambda copies both strings because it is kept after this call returns. The
        // component has to name the type T, or Load finds nothing to return.
        engine.resources.Add("Hint" + std::to_string(++made), [component, rows] {
            return R"({ "Canvas": {}, "CanvasRaycaster": {}, ")" + component +
                   R"(": { "tooltipImage": "Frame", "bubbleRect": "Frame", ")" + rows +
                   R"(": "Frame/Rows", "textLineTemplate": "Line" },
                "children": { "Around": { "rect": "fill", "UIHitBox": {} },
                    "Frame": { "rect": { "anchorMin": 0.5, "anchorMax": 0.5, "pivot": [0.5, 0], "sizeDelta": [400, 100] },
                               "UIControl": {}, "TooltipImage": {},
                               "children": { "Rows": { "rect": "fill", "children": { "Left": { "rect": "fill" }, "Right": { "rect": "fill" } } } } } } })";
        });
        return engine::Instantiate(engine.resources.Load<T>("Hint" + std::to_string(made)));
    }
    void Wait(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.02f) engine.Step(0.02f);
    }
    void Touch() {
        // Press and release get a frame each. The point is in a corner, outside the bubble.
        engine.input.Add({.kind = engine::WindowEvent::Kind::PointerDown, .position = {10, 10}});
        engine.Step(0.02f);
        engine.input.Add({.kind = engine::WindowEvent::Kind::PointerUp, .position = {10, 10}});
        engine.Step(0.02f);
    }
    // Returns the texts of all rows. "=" marks a row with a visible stripe behind it.
    static std::string See(const SimpleHint& hint) {
        std::string seen;
        for (const HintLine* const line : hint.GetSceneObject().FindComponentsBelow<HintLine>())
            seen += (line->Stripe().GetSceneObject().IsActive() ? "=" : "") + line->Label().GetText() + "\n";
        return seen;
    }
    static const engine::RectTransform& Frame(const HintBase& hint) {
        return hint.GetSceneObject().FindChild("Frame")->FindComponent<ui::UIControl>()->GetRect();
    }

    int made = 0;
};

TEST_F(HintsTest, ThereIsOneAndATouchClosesItOnceItHasAppeared) {
    const engine::Ref first(&Make<SimpleHint>("SimpleHint"));
    first->Initialize(std::vector<std::string>{"One"}, {500, 500}, false);
    const engine::Ref second(&Make<SimpleHint>("SimpleHint"));
    second->Initialize(std::vector<std::string>{}, {500, 500}, false);
    // The second hint has replaced the first, whose reference is now empty.
    EXPECT_FALSE(first);
    // This touch comes while the hint is still appearing, so it must not close it.
    Touch();
    ASSERT_TRUE(second);
    // Even without texts the bubble has a height.
    EXPECT_EQ(Frame(*second).GetSize().y, 250);
    Wait(0.6f);
    Touch();
    EXPECT_FALSE(second);
    // There is no hint left at this point, and Clear has to cope with that.
    HintBase::Clear();
}

TEST_F(HintsTest, TheArrowPointsAtTheAnchorAndStaysInsideTheBubble) {
    constexpr struct {
        // The distance of the anchor from the middle of the screen, and where the arrow is
        // expected along the bubble, from 0 to 1. With a width of 400, a distance of 100 gives 0.5
        // + 100 / 400 = 0.75. For -180 it would be 0.05, which is held at 0.2 to keep the arrow
        // off the corner.
        float x, arrow;
    } cases[] = {{0, 0.5f}, {100, 0.75f}, {-180, 0.2f}, {-400, 0.2f}, {400, 0.8f}};
    for (const auto& [x, arrow] : cases) {
        auto& hint = Make<SimpleHint>("SimpleHint");
        hint.Initialize(std::vector<std::string>{}, {621 + x, 500}, false);
        EXPECT_NEAR(Frame(hint).GetPivot().x, arrow, 0.001f) << x;
        // The pivot moves along with the arrow, so the bubble stays centred while the arrow can
        // reach the anchor: for 100 it spans -200 to 200. Beyond that it follows the anchor: for
        // -400 it spans -480 to -80.
        EXPECT_NEAR(Frame(hint).GetLocalPosition().x, x, 0.1f);
        EXPECT_EQ(hint.GetSceneObject()
                      .FindChild("Frame")
                      ->FindComponent<ui::TooltipImage>()
                      ->GetArrowAbsolutePosition(),
                  Frame(hint).GetPivot().x);
    }
}

TEST_F(HintsTest, LiesWholeOnTheScreenWhereverItsAnchorIs) {
    engine.referenceSize = {1242, 2000};
    // The safe area reaches from 60 to 2060, which are the limits checked below.
    engine.SetScreen({.width = 1242, .height = 2208, .safeBottom = 60, .safeHeight = 2000});
    for (const glm::vec2 anchor :
         {glm::vec2(621, 1200), {30, 1200}, {1212, 1200}, {30, 1900}, {1212, 90}, {621, 2050}}) {
        auto& hint = Make<SimpleHint>("SimpleHint");
        hint.Initialize(std::vector<std::string>(5, "Line"), {anchor.x, anchor.y}, false);
        // The bubble grows until it is as high as its list.
        Wait(0.6f);
        const engine::Rect bubble = ui::RectTransformExtension::GetScreenRectWithPadding(Frame(hint));
        SCOPED_TRACE(testing::Message() << anchor.x << ' ' << anchor.y);
        // With this height, a bubble fits above an anchor up to 2060 - 750 = 1310. So the one at
        // 1200 has room above it, and the one at 1900 hasn't.
        EXPECT_EQ(bubble.height, 750);
        EXPECT_GE(bubble.x, 0);
        EXPECT_GE(bubble.y, 60);
        EXPECT_LE(bubble.GetRight(), 1242);
        EXPECT_LE(bubble.GetTop(), 2060);
        // The bubble is above its anchor, or below it if there is no room. The arrow is as near to the anchor
        // as the corners allow.
        EXPECT_NEAR(anchor.y < 1300 ? bubble.y : bubble.GetTop(), anchor.y, 0.1f);
        const float arrow =
            Frame(hint).GetSceneObject().FindComponent<ui::TooltipImage>()->GetArrowAbsolutePosition();
        // The arrow gets no closer than 90 to either side of the screen. For the anchors at 30 and
        // 1212 it is therefore expected at 90 and 1152.
        EXPECT_NEAR(bubble.x + bubble.width * arrow, std::clamp(anchor.x, 90.0f, 1152.0f), 0.1f);
    }
}

TEST_F(HintsTest, MarksTheLevelsOfTheClansBoss) {
    Mine().clanBossEvent = std::make_shared<net::ClanBossEvent>();
    Mine().clanBossEvent->BossLevel = 3;
    auto& hint = Make<SimpleHint>("SimpleHint", "gridParentRect");
    hint.InitializeForClanBoss({"1", "2", "3", "4", "5", "6", "7"}, {500, 500}, false);
    // Levels below the boss's are marked as passed and its own gets the pointer. The rows are
    // split into two columns, 1 to 3 and 4 to 7, and the stripes start anew in the second, so 3
    // and 4 both have one.
    EXPECT_EQ(See(hint),
              "=<sprite name=\"PassMark\"/> 1\t   \n<sprite name=\"PassMark\"/> 2\t   \n"
              "=<sprite name=\"Pointer\"/> 3\t   \n=4\n5\n=6\n7\n");
    engine.Step(0.02f);
    EXPECT_EQ(Frame(hint).GetSize().y, 920);
}

TEST_F(HintsTest, ListsTheMedalsOfPlaces) {
    engine.localization.SetLanguage("en", {{"LIST_RANK", "Place"}});
    // This hint needs a header, which the prefab from Make doesn't have.
    engine.resources.Add("Medals", [] {
        return R"({ "Canvas": {}, "MedalHint": { "bubbleRect": "Frame", "textParentRect": "Frame", "textLineTemplate": "Line", "headerText": "Head" },
            "children": { "Head": { "Text": "" }, "Frame": { "rect": "center 400 100", "UIControl": {} } } })";
    });
    auto& hint = engine::Instantiate(engine.resources.Load<MedalHint>("Medals"));
    hint.Initialize({{1, 1, 100}, {4, 10, 20}}, {500, 500}, net::MedalType::Arena, false);
    // A range of one place is written as a single number. The word comes from the localization and
    // is put in lower case.
    EXPECT_EQ(
        See(hint),
        "=1 place : <sprite name=\"ArenaMedals\"> 100\n4 - 10 place : <sprite name=\"ArenaMedals\"> 20\n");
}

TEST_F(HintsTest, ABubbleGrowsFirstInHeightThenInWidth) {
    engine.resources.Add("Bubble", [] {
        return R"({ "Canvas": {}, "children": { "Bubble": { "rect": "center 400 100", "UIControl": {},
            "TutorialBubbleShower": { "showDelay": 1 } } } })";
    });
    auto& canvas = engine::Instantiate(engine.resources.Load<engine::SceneObject>("Bubble"));
    auto& control = *canvas.FindComponentBelow<ui::UIControl>();
    int shown = 0;
    control.ShowCompleteEvent.Add(nullptr, [&](ui::UIControl&) { shown++; });
    const auto size = [&] {
        const glm::vec2 now = control.GetRect().GetSize();
        return std::pair(std::lround(now.x), std::lround(now.y));
    };
    control.Show();
    Wait(0.9f);
    // Still within the delay of 1 s: the bubble waits, invisible, at a fifth of its size.
    EXPECT_EQ(size(), std::pair(80L, 20L));
    EXPECT_EQ(control.GetSceneObject().FindComponent<engine::CanvasGroup>()->GetAlpha(), 0);
    // Showing it again must not restart the delay. At 0.9 + 0.46 = 1.36 s the bubble has then been
    // growing for 0.36 s, enough for its height but not for its width.
    control.Show();
    Wait(0.46f);
    EXPECT_EQ(size().second, 100);
    EXPECT_LT(size().first, 300);
    // A bubble that was hidden while it grew has its full size the next time.
    control.Hide();
    Wait(0.5f);
    EXPECT_FALSE(control.GetSceneObject().IsActive());
    // The interrupted growth is never reported as complete.
    EXPECT_EQ(shown, 0);
    control.Show();
    // Covers the delay of 1 s, which applies again, and the whole growth.
    Wait(1.8f);
    EXPECT_EQ(size(), std::pair(400L, 100L));
    EXPECT_EQ(shown, 1);
}

TEST_F(HintsTest, ABubbleTypesItsTextOnceItHasGrown) {
    engine.resources.Add("Typed", [] {
        return R"({ "Canvas": {}, "children": { "Bubble": { "rect": "center 400 100", "UIControl": {},
            "TutorialBubbleShower": {}, "TutorialBubbleShowAnimHelper": { "textAnimator": "Text" },
            "children": { "Text": { "rect": "fill", "Text": "Here", "TextAnimator": {} } } } } })";
    });
    auto& canvas = engine::Instantiate(engine.resources.Load<engine::SceneObject>("Typed"));
    const auto& text = *canvas.FindDeepChild("Text");
    const auto& typed = *text.FindComponent<engine::Text>();
    Wait(0.6f);
    // The text stays switched off while the bubble grows, so nothing is typed out of sight.
    EXPECT_FALSE(text.IsActiveInHierarchy());
    Wait(0.4f);
    EXPECT_TRUE(text.IsActiveInHierarchy());
    // The text is visible now, but not yet typed to its end.
    EXPECT_NE(typed.GetText(), "Here");
    Wait(1);
    EXPECT_EQ(typed.GetText(), "Here");
}

}  // namespace
}  // namespace widgets
