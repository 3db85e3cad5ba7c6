/*
 * Tests a scroll view by calling its drag and scroll handlers directly, and once through real
 * pointer input on a list built from templates. The fixture gives it content that is 600 pixels
 * larger on both axes and counts the reported changes. Drag, Release and Wait play a finger and
 * the passing of frames, after which the tests compare the content's anchored position, which
 * grows to the right and upwards. The last test covers the damping and rubber functions by
 * themselves.
 */
#include "engine/scroll/ScrollView.h"

#include <gtest/gtest.h>

#include "engine/Probe.h"
#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "engine/input/Raycasters.h"
#include "engine/layout/ContentSizeFitter.h"
#include "engine/layout/LinearLayoutGroup.h"
#include "engine/resources/Resources.h"
#include "engine/scroll/Motion.h"

namespace engine {
namespace {

constexpr float frameTime = 1.0f / 60;

// A view of 400 x 400 pixels whose content is 1000 x 1000, its upper left corner in that of the view.
struct ScrollViewTest : testing::Test {
    ScrollViewTest() {
        view.SetContent(&content);
        auto& rect = static_cast<RectTransform&>(view.GetTransform());
        rect.SetSizeDelta({400, 400});
        content.SetAnchorMin({0, 1});
        content.SetAnchorMax({0, 1});
        content.SetPivot({0, 1});
        content.SetSizeDelta({1000, 1000});
        // With anchors and pivot in the upper left corner, (0, 0) is the start of both axes.
        // Scrolling to the end leads to (-600, 600).
        content.SetAnchoredPosition({0, 0});
        view.valueChanged.Add(&view, [this](const glm::vec2& value) {
            ++changes;
            last = value;
        });
        engine.Step(frameTime);
    }

    // The first call after a release only begins a drag, without OnDrag, so tests start with a way
    // of 0. The position adds up over the whole test, across drags.
    void Drag(const glm::vec2& way) {
        event.delta = way;
        event.position += way;
        if (!event.isDragging) {
            event.isDragging = true;
            view.OnPotentialDrag(event);
            view.OnBeginDrag(event);
        } else {
            view.OnDrag(event);
        }
        engine.Step(frameTime);
    }
    void Release() {
        event.isDragging = false;
        view.OnEndDrag(event);
    }
    void Wait(float seconds) {
        // The sum of floats may fall just short of the given time, so one frame more can run.
        for (float time = 0; time < seconds; time += frameTime) engine.Step(frameTime);
    }

    Engine engine;
    // At the world's origin and without a canvas, so that units are pixels.
    ScrollView& view = SceneObject::Create("View").AddComponent<ScrollView>();
    // The cast isn't checked, so the object's transform must be a RectTransform.
    RectTransform& content =
        static_cast<RectTransform&>(SceneObject::Create("Content", &view.GetSceneObject()).GetTransform());
    PointerEvent event;
    int changes = 0;
    glm::vec2 last{0};
};

TEST_F(ScrollViewTest, FollowsThePointerAndGlidesOn) {
    Drag({0, 0});
    for (int i = 0; i < 20; ++i) Drag({-5, 5});
    EXPECT_EQ(content.GetAnchoredPosition(), glm::vec2(-100, 100));
    // One change for each of the 20 moves; beginning the drag reports none.
    EXPECT_EQ(changes, 20);
    EXPECT_NEAR(last.x, 100.0f / 600, 0.0001f);
    // The vertical value is 1 at the top and 0 at the end: 1 - 100 / 600 = 500 / 600.
    EXPECT_NEAR(last.y, 500.0f / 600, 0.0001f);
    Release();
    const float speed = view.GetVelocity().y;
    // 5 pixels in each frame of 1/60 s are 300 a second.
    EXPECT_NEAR(speed, 300, 15);
    Wait(1);
    // A second of gliding leaves about 0.135 of the speed, here some 40 pixels a second. The speed
    // later becomes exactly 0, not just small, and the changes end with it.
    EXPECT_NEAR(view.GetVelocity().y, speed * 0.135f, 2);
    Wait(5);
    EXPECT_EQ(view.GetVelocity(), glm::vec2(0));
    changes = 0;
    Wait(1);
    EXPECT_EQ(changes, 0);
}

TEST_F(ScrollViewTest, LastFingerLeadsWithoutAJump) {
    Drag({0, 0});
    Drag({-50, 50});
    PointerEvent other;
    other.pointer = 1;
    other.position = {100, -100};
    // A second finger that only rests changes nothing.
    view.OnPotentialDrag(other);
    Drag({-10, 10});
    EXPECT_EQ(content.GetAnchoredPosition(), glm::vec2(-60, 60));
    Drag({10, -10});
    view.OnBeginDrag(other);
    // The second finger leads since its drag began, so this way of 30 isn't followed. Its own
    // OnDrag hasn't moved either, and the content stays at -50.
    Drag({-30, 30});
    view.OnDrag(other);
    EXPECT_EQ(content.GetAnchoredPosition(), glm::vec2(-50, 50));
    Release();
    // The finger that was lifted wasn't the leading one, so the drag goes on until the other ends
    // it.
    EXPECT_TRUE(view.IsDragging());
    view.OnEndDrag(other);
    EXPECT_FALSE(view.IsDragging());

    // A drag by another finger in between doesn't end the first one.
    Drag({0, 0});
    view.OnBeginDrag(other);
    view.OnEndDrag(other);
    Drag({0, 0});
    Drag({-10, 10});
    EXPECT_EQ(content.GetAnchoredPosition(), glm::vec2(-60, 60));
}

TEST_F(ScrollViewTest, StretchesPastAnEndAndComesBack) {
    view.horizontal = false;
    Drag({0, 0});
    Drag({50, -200});
    EXPECT_EQ(content.GetAnchoredPosition().x, 0);
    // The content goes less far than the finger. For a way of 200 in a view of 400 the rubber
    // gives 400 * (1 - 1 / 1.275), about 86 pixels.
    EXPECT_NEAR(content.GetAnchoredPosition().y, -RubberDelta(200, 400), 0.01f);
    Release();
    Wait(3);
    EXPECT_NEAR(content.GetAnchoredPosition().y, 0, 0.01f);
    changes = 0;
    Wait(0.5f);
    EXPECT_EQ(changes, 0);
    // Content that is thrown past its end comes back, too.
    view.SetVelocity({0, 5000});
    Wait(3);
    // The lower end is at 1000 - 400 = 600, where the normalised value is 0.
    EXPECT_NEAR(content.GetAnchoredPosition().y, 600, 0.01f);
    EXPECT_NEAR(view.GetNormalisedPosition().y, 0, 0.0001f);
}

TEST_F(ScrollViewTest, LetsWhoStopsItPressOnlyWhatLiesOverIt) {
    SceneObject& over = SceneObject::Create("Over", &view.GetSceneObject());
    SceneObject& row = SceneObject::Create("Row", &content.GetSceneObject());
    // Makes the content the viewport, so that the row lies inside it and the other object doesn't,
    // though both are below the view.
    view.SetViewport(&content);
    for (SceneObject* const pressed : {&over, &row}) {
        // A press stops the view and may take the click away, so both have to be set again for
        // each object.
        view.SetVelocity({0, 500});
        event.clickTarget = pressed;
        event.isEligibleForClick = true;
        view.OnPotentialDrag(event);
        // Pressing a row of a moving view only stops it. What lies over the view keeps its click,
        // though the view stops just the same.
        EXPECT_EQ(event.isEligibleForClick, pressed == &over);
        EXPECT_FALSE(view.IsMoving());
    }
}

TEST_F(ScrollViewTest, ReachesTheEndOfRowsThatWereJustAdded) {
    content.GetSceneObject().AddComponent<VerticalLayoutGroup>().SetControl(1, false);
    content.GetSceneObject().AddComponent<ContentSizeFitter>().SetVerticalFit(FitMode::PreferredSize);
    for (int i = 0; i < 30; ++i) SceneObject::Create("Row", &content.GetSceneObject());
    view.SetNormalisedPosition(1, 0);
    // No frame has run since the rows were made, so the call itself must bring the layout up to
    // date. 30 rows of 100 less the view's 400 are 2600.
    EXPECT_EQ(content.GetAnchoredPosition().y, 2600);
    view.SetNormalisedPosition(1, 1);
    EXPECT_EQ(content.GetAnchoredPosition().y, 0);
    event.scrollDelta = {0, -1};
    view.OnScroll(event);
    // A wheel turned by -1 moves on towards the end by one unit of sensitivity.
    EXPECT_EQ(content.GetAnchoredPosition().y, view.scrollSensitivity);
}

TEST_F(ScrollViewTest, RestsWhenTheContentIsSmaller) {
    content.SetSizeDelta({100, 100});
    Drag({0, 0});
    Drag({40, -40});
    // Content smaller than the view can still be pulled, but it has nowhere to scroll and returns
    // to its start.
    EXPECT_GT(content.GetAnchoredPosition().x, 0);
    Release();
    Wait(3);
    EXPECT_NEAR(content.GetAnchoredPosition().x, 0, 0.01f);
    EXPECT_NEAR(content.GetAnchoredPosition().y, 0, 0.01f);
}

TEST(ScrollListTest, IsWrittenInATemplateAndDraggedByItsRows) {
    Engine engine;
    engine.SetScreen({.width = 1242, .height = 2208});
    engine.resources.Add("List", [] {
        return R"({
            "RectTransform": "fill 100",
            "RectMask": {},
            "Image": { "color": "#00000000" },
            "ScrollView": { "content": "Rows", "horizontal": false },
            "children": { "Rows": {
                "RectTransform": "top 0",
                "VerticalLayoutGroup": { "spacing": 10, "padding": 20, "expandWidth": true },
                "ContentSizeFitter": { "verticalFit": "PreferredSize" }
            } }
        })";
    });
    engine.resources.Add("Row", [] {
        return R"({ "RectTransform": "fill", "Image": {}, "LayoutElement": { "preferredSize": [-1, 190] } })";
    });
    SceneObject& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>().GetSceneObject();
    canvas.AddComponent<CanvasRaycaster>();
    const auto& view = Instantiate(engine.resources.Load<ScrollView>("List"), &canvas);
    RectTransform& rows = *view.GetContent();
    for (int i = 0; i < 50; ++i)
        Instantiate(engine.resources.Load<SceneObject>("Row"), &rows.GetSceneObject());
    engine.Step(frameTime);
    // The width is 1242 less 100 on each side. The height is 50 rows of 190, 49 gaps of 10 and a
    // padding of 20 at both ends: 9500 + 490 + 40 = 10030.
    EXPECT_EQ(rows.GetSize(), glm::vec2(1042, 50 * 200 + 30));
    const auto& last = static_cast<RectTransform&>(rows.GetSceneObject().GetChildren()[49]->GetTransform());
    EXPECT_EQ(last.GetSize(), glm::vec2(1002, 190));

    const auto send = [&](WindowEvent::Kind kind, float y) {
        engine.input.Add({.kind = kind, .position = {600, y}});
        engine.Step(frameTime);
    };
    send(WindowEvent::Kind::PointerDown, 500);
    // This movement only begins the drag; the content follows from 530 on, so the next one moves
    // it by 100.
    send(WindowEvent::Kind::PointerMoved, 530);
    send(WindowEvent::Kind::PointerMoved, 630);
    EXPECT_NEAR(rows.GetAnchoredPosition().y, 100, 0.01f);
    send(WindowEvent::Kind::PointerUp, 630);
    EXPECT_FALSE(view.IsDragging());
    engine.Step(frameTime);
    EXPECT_GT(rows.GetAnchoredPosition().y, 101);

    // On a slow device, a whole swipe may arrive in one frame.
    send(WindowEvent::Kind::PointerDown, 500);
    // Read after the press, which has stopped the glide from before.
    const float before = rows.GetAnchoredPosition().y;
    for (const float y : {505.0f, 550.0f})
        engine.input.Add({.kind = WindowEvent::Kind::PointerMoved, .position = {600, y}});
    send(WindowEvent::Kind::PointerUp, 600);
    // The first move, to 505, begins the drag, and the rest counts in full although it came in the
    // same frame: 600 - 505 = 95.
    EXPECT_NEAR(rows.GetAnchoredPosition().y, before + 95, 0.01f);
}

// A handler may destroy the content when its size changes. A view without content isn't an error.
TEST_F(ScrollViewTest, GoesOnWhenItsContentIsTakenAway) {
    const auto resize = [&](const std::function<void()>& look) {
        RectTransform& rows =
            SceneObject::Create("Rows", &view.GetSceneObject()).AddComponent<RectTransform>();
        view.SetContent(&rows);
        rows.GetSceneObject().AddComponent<VerticalLayoutGroup>().SetControl(1, false);
        rows.GetSceneObject().AddComponent<ContentSizeFitter>().SetVerticalFit(FitMode::PreferredSize);
        // The two rows added below change the content's height at its next layout, and the handler
        // then destroys the content at once, in the middle of the call to the view. The reference
        // to it is dead after look().
        rows.GetSceneObject().AddComponent<Probe>().On(
            "rectSizeChanged", [](Probe& probe) { DestroyNow(&probe.GetSceneObject()); });
        for (int i = 0; i < 2; ++i) SceneObject::Create("Row", &rows.GetSceneObject());
        look();
        EXPECT_FALSE(view.GetContent());
    };
    const ErrorLog log;
    // The layout runs inside this call, and in the next case inside the late update, so the view
    // loses its content at two different points.
    resize([&] { view.SetNormalisedPosition({0, 0}); });
    resize([&] { view.OnLateUpdate(); });
    Drag({0, 0});
    Drag({40, -40});
    Release();
    event.scrollDelta = {0, -1};
    view.OnScroll(event);
    Wait(0.1f);
    // Without content, both axes report 0.
    EXPECT_EQ(view.GetNormalisedPosition(), glm::vec2(0));
    EXPECT_TRUE(log.errors.empty());
}

// A dialog may open with a scale of 0.
TEST_F(ScrollViewTest, CountsInItsOwnUnitsHoweverSmallItIsDrawn) {
    view.GetTransform().SetLocalScale({0, 0, 0});
    Wait(0.1f);
    EXPECT_EQ(content.GetAnchoredPosition(), glm::vec2(0, 0));
    view.SetNormalisedPosition({1, 0});
    // At this scale all world positions coincide, so the way of 600 can only come from the view's
    // local sizes.
    EXPECT_EQ(content.GetAnchoredPosition(), glm::vec2(-600, 600));
}

TEST(MotionTest, DampsWithoutPassingTheTarget) {
    float velocity = 0;
    float value = 0;
    for (int i = 0; i < 60; ++i) {
        // The velocity is passed by reference and carries the motion from call to call. It has to
        // be set to 0 before an unrelated motion begins.
        const float next = SmoothDamp(value, 100, velocity, 0.1f, frameTime);
        EXPECT_GE(next, value);
        EXPECT_LE(next, 100);
        value = next;
    }
    EXPECT_NEAR(value, 100, 0.01f);
    // No time passes, so the value stays as it is, whatever the velocity.
    EXPECT_EQ(SmoothDamp(5, 100, velocity, 0.1f, 0), 5);
    // With a limit of 200 a second, the value stays below 100 for half a second.
    velocity = 0;
    value = 0;
    for (int i = 0; i < 30; ++i) value = SmoothDamp(value, 1000, velocity, 0.1f, frameTime, 200);
    EXPECT_LT(value, 100);
    EXPECT_GT(value, 70);
    // The angle rises from 350 through 360 instead of falling through 180.
    velocity = 0;
    EXPECT_GT(SmoothDampAngle(350, 10, velocity, 0.1f, frameTime), 350);
    EXPECT_EQ(RubberDelta(0, 400), 0);
    EXPECT_NEAR(RubberDelta(-200, 400), -400 * (1 - 1 / 1.275f), 0.001f);
}

}  // namespace
}  // namespace engine
