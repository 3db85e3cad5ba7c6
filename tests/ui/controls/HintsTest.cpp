/*
 * Checks hints and dialogs that appear over the page: bubbles with an arrow, floating messages, a
 * booster panel and simple dialogs. The bubble tests share a fixture with a fixed screen, show a
 * bubble beside a target and compare its frame in screen pixels. The others register a small
 * template under the name that the control loads, call its static Show function or animation, and
 * look at which objects are alive, active and in what place. Callbacks write to the log, which
 * shows whether and in what order they ran.
 */
#include "engine/scene/ComponentLists.h"
#include "ui/UiTest.h"
#include "ui/controls/BoosterAnimator.h"
#include "ui/controls/BubbleBase.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/FlowTooltipBase.h"
#include "ui/controls/UIButton.h"
#include "ui/controls/UISimpleDialog.h"

namespace ui {
namespace {

using engine::Rect;
using RectTransformExtension::Edge;
using RectTransformExtension::GetScreenRectWithPadding;

// A bubble of 120 x 60 units and its targets, on a screen with two pixels for each unit.
struct BubbleTest : UiTest {
    // The safe area is 1020 pixels high and 800 wide against a reference of 510 by 400, which
    // gives the scale of two. The canvas itself spans the whole 1200 pixels, so its middle lies at
    // y = 600.
    BubbleTest() {
        engine.referenceSize = {400, 510};
        engine.SetScreen({.width = 800, .height = 1200, .safeBottom = 80, .safeHeight = 1020});
        Add("UIBubble/BubbleBase", R"({
            "Canvas": {}, "CanvasRaycaster": {},
            "BubbleBase": { "tooltipImage": "Frame", "bubbleContainer": "Frame/Inside/Content" },
            "children": { "Frame": {
                "UIControl": {}, "UIControlFader": {}, "BubbleImage": { "offsetsContainer": "Inside" },
                "children": { "Inside": { "rect": "fill", "children": { "Content": { "rect": "center 120 60" } } } } } } })");
    }
    // The tests measure the frame right after this returns, so size and place must be final by
    // then, without a frame passing.
    BubbleBase& Show(const BubbleBase::Settings& settings) {
        auto& bubble = BubbleBase::Create<BubbleBase>(settings);
        bubble.SetSize();
        bubble.SetBubble();
        bubble.Show();
        return bubble;
    }
    // The result is in pixels, so the content of 120 x 60 units measures 240 x 120.
    static Rect GetFrame(const BubbleBase& bubble) {
        return GetScreenRectWithPadding(bubble.GetSceneObject().FindComponentBelow<BubbleImage>()->GetRect());
    }
};

TEST_F(BubbleTest, StaysInItsAreaBesideEachTarget) {
    auto& area = Make<engine::RectTransform>(R"({ "rect": "fill 20 60 20 70" })");
    const Rect room = GetScreenRectWithPadding(area);
    using Preset = BubbleBase::Settings::Preset;
    for (const Preset preset :
         {Preset::Base, Preset::ByEdge, Preset::ByEdgeAndCenterView, Preset::AligmentByCenter}) {
        // Anchors and pivot are all set to the same corner value, which puts the target flush
        // against that corner, edge or inner point of the area.
        for (const glm::vec2 corner : {glm::vec2(0, 0), {0, 0.5f}, {0, 1}, {0.5f, 1}, {1, 1}, {0.9f, 0.2f}}) {
            SCOPED_TRACE(testing::Message()
                         << corner.x << ' ' << corner.y << ' ' << static_cast<int>(preset));
            auto& rect = Make<engine::RectTransform>(R"({ "rect": "center 40 40" })");
            rect.GetSceneObject().SetParent(&area, false);
            rect.SetAnchorMin(corner);
            rect.SetAnchorMax(corner);
            rect.SetPivot(corner);
            for (const auto axis : {BubbleBase::Axis::Vertical, BubbleBase::Axis::Horizontal}) {
                BubbleBase::Settings settings(preset, &area, &rect, false);
                settings.axis = axis;
                settings.arrowOffset = 10;
                const auto& bubble = Show(settings);
                const Rect frame = GetFrame(bubble);
                // The index of the coordinate in which the bubble can slide past its target: x if
                // it stands above or below, y if it stands at a side. The arrow moves along the
                // same coordinate.
                const int along = axis == BubbleBase::Axis::Vertical ? 0 : 1;
                EXPECT_NEAR(frame.GetSize()[along], along == 0 ? 240 : 120, 0.1f);
                EXPECT_GE(frame.GetPosition()[along], room.GetPosition()[along] - 0.1f);
                EXPECT_LE(frame.GetPosition()[along] + frame.GetSize()[along],
                          room.GetPosition()[along] + room.GetSize()[along] + 0.1f);
                // The arrow is where the target is.
                const float arrow =
                    bubble.GetSceneObject().FindComponentBelow<BubbleImage>()->GetArrowAbsolutePosition();
                // The arrow's position is a share of the frame's length, so it is turned back into
                // pixels before it is compared with the target's middle.
                EXPECT_NEAR(frame.GetPosition()[along] + frame.GetSize()[along] * arrow,
                            GetScreenRectWithPadding(rect).GetCenter()[along], 0.1f);
            }
            // Each target is removed before the next is made, as all of them share one area.
            engine::DestroyNow(&rect.GetSceneObject());
        }
    }
}

TEST_F(BubbleTest, PointsAtWhatStandsAtItsAreasEnd) {
    auto& area = Make<engine::RectTransform>(R"({ "rect": "center 200 500" })");
    auto& target = Make<engine::RectTransform>(R"({ "rect": "center 10 10 95 0" })");
    BubbleBase::Settings settings(BubbleBase::Settings::Preset::Base, &area, &target, false);
    settings.arrowOffset = 30;
    const auto& bubble = Show(settings);
    const float arrow = bubble.GetSceneObject().FindComponentBelow<BubbleImage>()->GetArrowAbsolutePosition();
    // The arrow keeps 30 units, or 60 pixels, from the frame's end, which is a quarter of 240. It
    // therefore can't go beyond 0.75.
    EXPECT_FLOAT_EQ(arrow, 0.75f);
    // The target's middle is at 400 + 2 * 95 = 590. With the arrow at 0.75 the frame runs from 410
    // to 650, which is 50 pixels past the area's end at 600: pointing at the target comes before
    // staying in the area.
    EXPECT_NEAR(GetFrame(bubble).x + 240 * arrow, 590, 0.1f);
    // The bubble never leaves the screen to reach its target.
    target.SetAnchoredPosition({195, 0});
    // The target is now at 790, and an exact arrow would need the frame to end at 850. It stops at
    // 780 instead, 20 pixels short of the screen's edge.
    EXPECT_NEAR(GetFrame(Show(settings)).GetRight(), 780, 0.1f);
}

TEST_F(BubbleTest, GoesWhereItFits) {
    // A bar hides the lowest 80 pixels.
    auto& target = Make<engine::RectTransform>(R"({ "rect": "center 40 40 0 -150" })");
    BubbleBase::Settings settings(BubbleBase::Settings::Preset::ByEdge, nullptr, &target, false);
    // The target covers 260 to 340. Below it the bubble takes 140 to 260, which is clear of the
    // bar.
    EXPECT_NEAR(GetFrame(Show(settings)).GetTop(), 260, 0.1f);
    target.SetAnchoredPosition({0, -190});
    // The target now covers 180 to 260. Below it the bubble would begin at 60, under the bar, so
    // it goes on top, with its lower edge at 260.
    EXPECT_NEAR(GetFrame(Show(settings)).y, 260, 0.1f);
}

TEST_F(BubbleTest, ATouchClosesItOnceItIsThere) {
    auto& target = Make<engine::RectTransform>(R"({ "rect": "center 40 40" })");
    auto& replaced = Show({BubbleBase::Settings::Preset::Base, nullptr, &target, false});
    // This handler must stay silent: a bubble that gives way to another doesn't raise its hide
    // event.
    replaced.BubbleHideEvent.Add(nullptr, [this] { log += "replaced "; });
    auto& bubble = Show({BubbleBase::Settings::Preset::Base, nullptr, &target, false});
    bubble.BubbleHideEvent.Add(nullptr, [this] { log += "hidden "; });
    // The reference turns false when the bubble is destroyed, so it can be tested after the tap,
    // when the bubble itself may no longer be used.
    const engine::Ref link(&bubble);
    Wait(0.1f);
    const glm::vec2 place = GetFrame(bubble).GetCenter();
    // A tap 0.1 seconds after the bubble appears leaves it open. The same tap half a second later
    // closes it.
    Tap(place);
    EXPECT_TRUE(link);
    Wait(0.5f);
    Tap(place);
    EXPECT_FALSE(link);
    EXPECT_EQ(TakeLog(), "hidden ");
}

TEST_F(UiTest, AnArrowStandsAnywhereOnItsEdge) {
    engine::Texture texture(100, 100, engine::TextureFormat::Color);
    engine::Sprite sprite(texture, glm::vec4(20));
    Add("Frame", R"({ "rect": "center 200 100", "TooltipImage": { "arrowPosition": "down" } })");
    // The using declaration opens the inherited field to this test. The member pointer formed
    // through it still belongs to TooltipImage, so it can be applied to the frame without a cast.
    struct Frame : TooltipImage {
        using TooltipImage::mainSprite;
    };
    auto& frame = engine::Instantiate(engine.resources.Load<TooltipImage>("Frame"), &canvas);
    frame.*& Frame::mainSprite = &sprite;
    frame.SetArrowAbsolutePosition(0.25f);
    // The sprite was written straight into the field, so the image has to be told to rebuild its
    // mesh.
    frame.MarkAll();
    Wait(0.02f);
    const auto vertices = frame.GetRenderer().mesh.GetVertices();
    // These are 11 quads of four vertices: the nine of a sliced sprite, with the lower edge's
    // middle split into three to make room for the arrow.
    ASSERT_EQ(vertices.size(), 44);
    // The arrow is the fifth quad: 20 units wide, with its middle at a quarter of the lower edge.
    EXPECT_EQ(glm::vec2(vertices[16].position), glm::vec2(-60, -50));
    // The frame spans x from -100 to 100, so a quarter is at -50 and the arrow reaches from -60 to
    // -40. Its height is the border of 20, from -50 up to -30.
    EXPECT_EQ(glm::vec2(vertices[18].position), glm::vec2(-40, -30));
    // The borders take 20 of the texture's 100 pixels at each side, so the arrow shows what lies
    // between 0.2 and 0.8.
    EXPECT_EQ(vertices[16].uv0.x, 0.2f);
    EXPECT_EQ(vertices[18].uv0.x, 0.8f);
}

TEST_F(UiTest, AMessageFloatsUpAndAway) {
    Add("UIControls/FlowTooltip", R"({ "Canvas": {}, "CanvasGroup": {},
        "FlowTooltip": { "mainRect": ".", "targetRect": "Line", "canvasGroup": ".", "messageText": "Line" },
        "children": { "Line": { "rect": "center 300 50", "Text": "" } } })");
    const engine::Ref shown(&FlowTooltip::ShowHint("First"));
    const auto& line = *shown->GetSceneObject().FindChild("Line");
    const auto height = [&] {
        return static_cast<engine::RectTransform&>(line.GetTransform()).GetLocalPosition().y;
    };
    Wait(0.5f);
    EXPECT_GT(height(), 100);
    FlowTooltip::ShowHint("High", glm::vec2(50, 700));
    EXPECT_EQ(height(), 300);
    // A message shown while one is still up takes over the same object with a new text and place,
    // instead of adding a second.
    EXPECT_EQ(&FlowTooltip::ShowHint("Second", glm::vec2(50, 400)), shown.Get());
    EXPECT_EQ(line.FindComponent<engine::Text>()->GetText(), "Second");
    EXPECT_EQ(height(), 100);
    // A faster battle doesn't shorten the message.
    engine.time.scale = 4;
    // The checks at 1.9 and 2.1 seconds enclose the moment when the message goes, counted from the
    // last ShowHint().
    Wait(1.9f);
    EXPECT_TRUE(shown->GetSceneObject().IsActive());
    Wait(0.2f);
    EXPECT_FALSE(shown->GetSceneObject().IsActive());
    Add("Other", R"({ "extends": "UIControls/FlowTooltip" })");
    FlowTooltip::ShowHint("Third", {}, true, false, "Other");
    Wait(0.02f);
    // Another template can't reuse the object, so the old one is destroyed, not just hidden.
    EXPECT_FALSE(shown);
}

TEST_F(UiTest, SeveralThingsFloatOverOneDark) {
    Add("Layer",
        R"({ "rect": "center 10 10", "CanvasGroup": {}, "FlowTooltipLayer": { "canvasGroup": ".", "back": "Back" },
        "children": { "Back": { "CanvasGroup": { "alpha": 0 } } } })");
    Add("UIControls/FlowTooltipBase",
        R"({ "Canvas": {}, "FlowTooltipBase": { "canvas": ".", "flowTooltipLayerTemplate": "Layer" } })");
    FlowTooltipBase* base = nullptr;
    for (int i = 0; i < 3; ++i) {
        auto& content = Make<engine::RectTransform>(R"({ "rect": "center 10 10" })");
        base = &FlowTooltipBase::ShowFlowTooltip(content, 50, {}, true, true);
        Wait(0.3f);
    }
    // A reference to the live list of children, so the last check sees the layers that have gone
    // in the meantime.
    const auto& layers = base->GetSceneObject().GetChildren();
    ASSERT_EQ(layers.size(), 3);
    // Each layer has its own dark back, but only the newest one shows it. Otherwise the page would
    // get darker with every layer.
    for (size_t i = 0; i < 3; ++i)
        EXPECT_EQ(layers[i]->FindChild("Back")->FindComponent<engine::CanvasGroup>()->GetAlpha(),
                  i == 2 ? 1 : 0);
    Wait(2);
    EXPECT_EQ(layers.size(), 0);
}

TEST_F(UiTest, ABoosterSlidesOutOfItsBadge) {
    auto& animator = Make<BoosterAnimator>(R"({ "active": false, "rect": "center 300 100",
        "BoosterAnimator": { "maskRect": "Mask", "circleRect": "Circle", "circleGroup": "Circle", "planeRect": "Plane" },
        "children": { "Plane": { "rect": "center 200 50" }, "Mask": { "active": false, "rect": "center 200 50" },
                      "Circle": { "rect": "center 50 50", "CanvasGroup": {} } } })");
    const engine::SceneObject& object = animator.GetSceneObject();
    animator.Animate(true);
    // While it moves, the plane is a child of the mask, which cuts off what is outside.
    EXPECT_TRUE(object.FindChild("Mask/Plane"));
    // Reverses the animation before it has had a single frame. The plane must still come back to
    // its old parent and to the first place among the children, or it would be drawn over its
    // siblings.
    animator.Animate(false);
    Wait(1);
    EXPECT_FALSE(object.IsActive());
    ASSERT_TRUE(object.FindChild("Plane"));
    EXPECT_EQ(object.FindChild("Plane")->GetSiblingIndex(), 0);
}

TEST_F(UiTest, ASimpleDialogNeedsNothingElse) {
    Add("UIControls/UISimpleDialog", R"({ "UISimpleDialog": {}, "children": {
        "Box": { "children": { "textMessage": { "Text": "" }, "buttonClose": { "UIButton": {} } } } } })");
    // Makes an event whose handler logs the word. The word is kept as a pointer, which is fine for
    // the literals passed here.
    const auto note = [this](const char* word) {
        return engine::Event<>(nullptr, [this, word] { log += word; });
    };
    UISimpleDialog::ShowExclusive("Oh", "No network", "Again", note("a"));
    // The second exclusive call doesn't open another dialog but joins the first, so one click
    // below runs both handlers, in the order of the calls.
    UISimpleDialog::ShowExclusive("Oh", "No server", "Again", note("b"));
    // Show() opens a dialog of its own. It is destroyed without a click, and its "c" never gets
    // into the log.
    auto& other = UISimpleDialog::Show("Oh", "Third", "Again", note("c"));
    EXPECT_EQ(other.GetSceneObject().FindDeepChild("textMessage")->FindComponent<engine::Text>()->GetText(),
              "Third");
    engine::DestroyNow(&other.GetSceneObject());
    engine::PointerEvent click;
    // Finds the object of the first button still alive, or null if there is none, which the
    // assertion then reports.
    const auto* dialog = [&]() -> engine::SceneObject* {
        for (const auto* button : engine.components.Find<UIButton>()) return &button->GetSceneObject();
        return nullptr;
    }();
    ASSERT_TRUE(dialog);
    dialog->FindComponent<UIButton>()->OnPointerClick(click);
    EXPECT_EQ(TakeLog(), "ab");
    UISimpleDialog::DestroyDialog();
    EXPECT_TRUE(engine.components.Find<UIButton>().empty());

    Add("UIControls/UISimpleDialogTwoButtons",
        R"({ "UISimpleDialogTwoButtons": {}, "children": { "Box": { "children": {
        "textMessage": { "Text": "" }, "buttonYes": { "UIButton": {} }, "buttonNo": { "UIButton": {} } } } } })");
    UISimpleDialogTwoButtons::Show("Oh", "Which one?", "This", "That", note("1"), note("2"));
    const auto buttons = engine.components.Find<UIButton>();
    ASSERT_EQ(buttons.size(), 2u);
    // The list is taken before the first click, so that click must leave the other button alive
    // and its handler in place. The expected "12" also relies on the yes button being found first.
    for (auto* button : buttons) button->OnPointerClick(click);
    EXPECT_EQ(TakeLog(), "12");
    UISimpleDialogTwoButtons::DestroyDialog();
    EXPECT_TRUE(engine.components.Find<UIButton>().empty());
}

}  // namespace
}  // namespace ui
