/*
 * Drives lists with pages, free scroll views and a sliding sheet through simulated fingers, frame
 * by frame, and checks where they come to rest. Drag and the small move functions queue pointer
 * events and step the engine after each, so the speed of a finger follows from distance and frame
 * time. Place reads the offset of the moving part, and the log tells which events came and in what
 * order. Many tests wait after a drag, because a list needs time to settle before its place means
 * anything.
 */
#include "engine/input/EventSystem.h"
#include "ui/UiTest.h"
#include "ui/lists/FacadeUIHitBoxScrollSnap.h"
#include "ui/lists/SimpleScrollView.h"
#include "ui/lists/UISliderMenuControl.h"

namespace ui {
namespace {

constexpr glm::vec2 middle{200, 300};

struct ScrollTest : UiTest {
    // Drags for a few frames, then holds the finger still for some seconds.
    void Drag(const glm::vec2& way, float seconds = 0) {
        Press(middle);
        for (int i = 1; i <= 4; ++i) {
            // Each quarter of the way gets a frame of its own, so the movement takes 0.08 s and
            // the finger has a speed at its end. Holding it still before the release turns a flick
            // into a slow drag.
            engine.input.Add({.kind = engine::WindowEvent::Kind::PointerMoved,
                              .position = middle + way * (static_cast<float>(i) / 4)});
            engine.Step(0.02f);
        }
        Wait(seconds);
        Release(middle + way);
    }
    // The view is as large as the screen, 400 x 600, so both contents hold four pages: 1600 / 400
    // and 2400 / 600. Text passed as more lands inside the description and must end with a comma.
    SimpleScrollSnap& MakePages(const std::string& direction, const std::string& more = "") {
        const bool isLevel = direction == "Horizontal";
        auto& snap = Make<SimpleScrollSnap>(R"({ "rect": "fill", "UIHitBox": {}, )" + more +
                                            R"( "SimpleScrollSnap": { "content": "Pages", "direction": ")" +
                                            direction + R"(" }, "children": { "Pages": { "rect": )" +
                                            (isLevel ? R"("left 1600")" : R"("top 2400")") + " } } }");
        // Page 1 is logged with a space when the change is reported as animated, and with a dot
        // and a space when it isn't.
        snap.PageChangedFix.Add(nullptr, [this](int page, bool animated) {
            log += std::to_string(page) + (animated ? " " : ". ");
        });
        Wait(0.04f);
        return snap;
    }
    // Page n rests at -400 * n on the x axis of a horizontal list and at 600 * n on the y axis of
    // a vertical one.
    static float Place(const SimpleScrollSnap& snap, int axis) {
        return snap.GetContent()->GetAnchoredPosition()[axis];
    }
};

TEST_F(ScrollTest, AQuickDragTurnsAPage) {
    // With a higher threshold, movements of 8 or 16 could pass for a tap.
    engine.eventSystem.dragThreshold = 0;
    for (const auto& [direction, way, axis] :
         {std::tuple("Horizontal", glm::vec2(-1, 0), 0), {"Vertical", glm::vec2(0, 1), 1}}) {
        SCOPED_TRACE(direction);
        auto& snap = MakePages(direction);
        const float size = axis == 0 ? -400 : 600;
        EXPECT_EQ(snap.GetPagesCount(), 4);
        // A flick over 8 is too short to turn the page, while 16 is enough. The same 16 with the
        // finger held still at the end leads back to the nearest page.
        Drag(way * 8.0f);
        EXPECT_EQ(snap.GetActivePage(), 0);
        Drag(way * 16.0f);
        Wait(1);
        EXPECT_EQ(snap.GetActivePage(), 1);
        EXPECT_EQ(Place(snap, axis), size);
        Drag(way * 16.0f, 0.3f);
        Wait(1);
        EXPECT_EQ(Place(snap, axis), size);
        // A drag over more than half a page turns exactly one.
        Drag(way * 390.0f);
        Wait(1);
        EXPECT_EQ(Place(snap, axis), 2 * size);
        Drag(way * -16.0f);
        Wait(1);
        EXPECT_EQ(Place(snap, axis), size);
        // Drags that fall back to the page they started from call no event.
        EXPECT_EQ(TakeLog(), "1 2 1 ");
        // Otherwise two lists would fill the screen in the next round.
        engine::DestroyNow(&snap.GetSceneObject());
    }
}

TEST_F(ScrollTest, APageFollowsOneOfTwoFingers) {
    const auto& snap = MakePages("Horizontal");
    const auto move = [&](engine::WindowEvent::Kind kind, int finger, float x) {
        engine.input.Add({.kind = kind, .pointer = finger, .position = {x, middle.y}});
        engine.Step(0.02f);
    };
    using enum engine::WindowEvent::Kind;
    move(PointerDown, 0, 350);
    move(PointerMoved, 0, 320);
    // The second finger takes over once it drags. After that, 5 to the left by finger 0 move
    // nothing, and 10 by finger 1 move the content by 10.
    move(PointerDown, 1, 100);
    move(PointerMoved, 1, 70);
    const float place = Place(snap, 0);
    move(PointerMoved, 0, 315);
    move(PointerUp, 0, 315);
    EXPECT_EQ(Place(snap, 0), place);
    move(PointerMoved, 1, 60);
    EXPECT_EQ(Place(snap, 0), place - 10);
}

TEST_F(ScrollTest, WhoStopsATurningPageChoosesNothing) {
    Add("Card", R"({ "rect": "center 300 300", "UIHitBox": {}, "UIButton": {} })");
    auto& snap = MakePages("Horizontal");
    int clicks = 0;
    // The card hangs on the view and not on the content, so it stays under the finger while pages
    // turn.
    engine::Instantiate(engine.resources.Load<UIButton>("Card"), &snap.GetViewRect())
        .eventClick.Add(nullptr, [&](UIButton&) { clicks++; });
    snap.ChangePage(1, true);
    // After 0.06 s the page is still turning, so the tap just stops it. The second tap finds the
    // list at rest.
    Wait(0.06f);
    Tap({200, 300});
    EXPECT_EQ(clicks, 0);
    Wait(0.4f);
    Tap({200, 300});
    EXPECT_EQ(clicks, 1);
}

TEST_F(ScrollTest, PagesHaveLimitsAndMayGoRound) {
    auto& snap = MakePages("Horizontal");
    // There are four pages, so 9 becomes 3. The second call changes nothing and therefore calls no
    // event.
    snap.ChangePage(9, false);
    snap.ChangePage(9, false);
    EXPECT_EQ(TakeLog(), "3. ");
    // Page 1 is now the lowest that can be reached, by a call as well as by a drag.
    snap.SetLimitPage(true, 1, 2);
    snap.ChangePage(0, false);
    EXPECT_EQ(Place(snap, 0), -400);
    Drag({390, 0}, 0.3f);
    Wait(1);
    EXPECT_EQ(Place(snap, 0), -400);
    // The last page is a copy of page 1.
    snap.SetLimitPage(false, 0, 0);
    snap.ChangePage(3, false);
    TakeLog();
    // Page 3 looks like page 1, so the content can jump there unseen. The second call finds the
    // list on page 1 and does nothing. The event reports an animation although the content jumps.
    snap.RewindToFirstNonPhantomElement();
    snap.RewindToFirstNonPhantomElement();
    EXPECT_EQ(Place(snap, 0), -400);
    EXPECT_EQ(TakeLog(), "1 ");
    Wait(0.02f);
    snap.ChangePage(0, false);
    // Page 0 is likewise a copy of page 2, hence -800.
    snap.RewindToLastNonPhantomElement();
    EXPECT_EQ(Place(snap, 0), -800);
    EXPECT_EQ(snap.GetActivePage(), 2);

    engine.SetScreen({.width = 800, .height = 600});
    Wait(0.02f);
    // The page is kept when the view changes its width, so the content has to move. The width is
    // read from the view instead of being assumed.
    EXPECT_EQ(Place(snap, 0), -snap.GetViewRect().GetSize().x * static_cast<float>(snap.GetActivePage()));
    // Without a size there are no pages.
    snap.GetRect().SetPlace("center 0 0");
    Wait(0.02f);
    EXPECT_EQ(snap.GetPagesCount(), 0);
    EXPECT_EQ(snap.GetVisiblePage(), 0);
}

TEST_F(ScrollTest, TheNextPageIsSeenWhenTheLastOneGoes) {
    auto& snap = MakePages("Horizontal");
    snap.ChangePage(3, false);
    TakeLog();
    // 1200 / 400 leaves three pages, so the list goes from page 3 to page 2 without an animation.
    snap.GetContent()->SetSize(0, 1200);
    Wait(0.02f);
    EXPECT_EQ(Place(snap, 0), -800);
    EXPECT_EQ(TakeLog(), "2. ");
}

TEST_F(ScrollTest, ADragOnTheWayToAPageMayLeadBack) {
    engine.eventSystem.dragThreshold = 0;
    MakePages("Horizontal");
    Drag({-100, 0});
    // The flick before chose page 1, but this touch comes while the content is still nearer to
    // page 0. Held still, the finger has no speed at the end, so the nearest page wins.
    Drag({5, 0}, 0.3f);
    Wait(1);
    EXPECT_EQ(TakeLog(), "1 0 ");
}

// However quickly drags follow each other, the list never rests on the copies at its ends.
TEST_F(ScrollTest, ARoundListRestsOnPagesOfItsOwn) {
    engine.eventSystem.dragThreshold = 0;
    const auto& snap = Make<SimpleScrollSnap>(R"({ "rect": "fill", "UIHitBox": {},
        "SimpleScrollSnap": { "content": "Pages" }, "RoundPages": { "list": ".", "dot": "Dot" }, "children": {
            "Pages": { "rect": { "anchorMin": 0, "anchorMax": 1, "pivot": [0, 0.5], "sizeDelta": 0 }, "children": {
                "First": { "rect": "fill" }, "Second": { "rect": "fill" }, "Third": { "rect": "fill" } } },
            "Dot": { "active": false, "rect": "center 10 10", "UIButton": {}, "Image": {}, "ImageFromArray": {} } } })");
    Wait(0.04f);
    // The 60 rounds start wherever the list last came to rest, so they cover different pages. The
    // second drag begins while the page is still turning.
    for (const float first : {-180.0f, -60.0f, 60.0f, 180.0f})
        for (const float second : {-100.0f, -20.0f, 0.5f, 20.0f, 100.0f})
            for (int drags = 0; drags < 3; ++drags) {
                SCOPED_TRACE(testing::Message() << first << " then " << second);
                Drag({first, 0});
                Drag({second, 0});
                Wait(1);
                const int page = snap.GetActivePage();
                // Three pages with a copy at each end are numbered 0 to 4, so 1 to 3 are the
                // list's own.
                EXPECT_TRUE(page >= 1 && page <= 3) << page;
                EXPECT_NEAR(Place(snap, 0), static_cast<float>(page) * -400, 1);
            }
}

TEST_F(ScrollTest, AButtonBelowAListIsClickedWhenNobodyDrags) {
    auto& snap = MakePages("Horizontal");
    auto& button = engine::SceneObject::Create("Button", snap.GetContent()).AddComponent<UIButton>();
    button.GetSceneObject().AddComponent<UIHitBox>();
    button.GetRect().SetPlace("fill");
    button.m_OnClick.Add(nullptr, [this] { log += "click "; });
    // The facade is made last and covers the list. It has to hand drags to the list given to Init
    // and taps to the button below.
    auto& facade = Make<FacadeUIHitBoxScrollSnap>(
        R"({ "rect": "fill", "UIHitBox": {}, "FacadeUIHitBoxScrollSnap": {} })");
    facade.Init(snap);
    Tap(middle);
    EXPECT_EQ(TakeLog(), "click ");
    Drag({-300, 0});
    EXPECT_EQ(TakeLog(), "1 ");
    // A tap on the moving list only stops it, whichever way it moves.
    Tap(middle);
    EXPECT_EQ(TakeLog(), "");
    Wait(1);
    Drag({300, 0});
    Tap(middle);
    EXPECT_EQ(TakeLog(), "0 ");
}

// Without a mask the dot could be part of the moving pages, so a tap only stops them.
TEST_F(ScrollTest, ADotBesideAListIsClickedWhileThatMoves) {
    // The text is put in front of the children in the description, so it ends with a comma.
    for (const std::string mask : {R"("RectMask": {}, )", ""}) {
        auto& snap = Make<SimpleScrollSnap>(R"({ "rect": "fill",
            "SimpleScrollSnap": { "content": "View/Pages", "viewport": "View" }, "children": {
                "View": { "rect": "top 100", )" +
                                            mask + R"("children": { "Pages": { "rect": "left 1600" } } },
                "Dot": { "rect": "bottom 400", "UIHitBox": {}, "UIButton": {} } } })");
        auto& dot = *snap.GetSceneObject().FindChild("Dot")->FindComponent<UIButton>();
        dot.m_OnClick.Add(nullptr, [this] { log += "click "; });
        Wait(0.04f);
        snap.ChangePage(1, true);
        Wait(0.04f);
        // The view covers the upper 100 of the screen and the dot the lower 400, so a tap at a
        // height of 300 hits the dot.
        Tap(middle);
        EXPECT_EQ(TakeLog(), mask.empty() ? "" : "click ");
        engine::DestroyNow(&snap.GetSceneObject());
    }
}

TEST_F(ScrollTest, ListsInEachOtherTakeTheirOwnDirection) {
    auto& outer =
        Make<SimpleScrollView>(R"({ "rect": "fill", "UIHitBox": {}, "SimpleScrollView": { "content": "Rows" },
        "children": { "Rows": { "rect": "top 2000", "children": { "Inner": {
            "rect": "fill", "UIHitBox": {}, "SimpleScrollView": { "content": "Items", "direction": "Horizontal" },
            "children": { "Items": { "rect": "left 2000" } } } } } } })");
    const auto& inner = *outer.GetSceneObject().FindChild("Rows/Inner")->FindComponent<SimpleScrollView>();
    Wait(0.02f);
    const auto places = [&] {
        return glm::vec2(inner.GetContent()->GetAnchoredPosition().x,
                         outer.GetContent()->GetAnchoredPosition().y);
    };
    // 100 upwards outweigh 40 to the left, so the outer list takes this drag and the inner one
    // stays at 0.
    Drag({-40, 100});
    EXPECT_EQ(places().x, 0);
    EXPECT_GT(places().y, 50);
    // A list may glide on after a drag. It must be at rest before its place can serve for
    // comparison.
    Wait(3);
    const float rest = places().y;
    Drag({-100, 40});
    EXPECT_LT(places().x, -50);
    EXPECT_EQ(places().y, rest);
    // The finger moves upwards in the frame in which the drag begins, but the drag is horizontal.
    Wait(3);
    const glm::vec2 before = places();
    Press(middle);
    // The second step alone goes 2 to the left and 12 up, but measured from the start it is 22
    // against 12. The whole way decides the direction, not the last step.
    for (const glm::vec2 way : {glm::vec2(-20, 0), {-22, 12}, {-80, 12}}) {
        engine.input.Add({.kind = engine::WindowEvent::Kind::PointerMoved, .position = middle + way});
        engine.Step(0.02f);
    }
    Release(middle + glm::vec2(-80, 12));
    EXPECT_LT(places().x, before.x - 50);
    EXPECT_EQ(places().y, before.y);
    // 1 is the top of the content, where its offset is 0.
    outer.SetNormalizedPosition(1);
    EXPECT_FLOAT_EQ(outer.GetNormalizedPosition(), 1);
    EXPECT_NEAR(places().y, 0, 0.01f);
}

struct SheetTest : ScrollTest {
    SheetTest() {
        sheet.onClick.Add(nullptr, [this] { log += "click "; });
        sheet.onLowPosition.Add(nullptr, [this] { log += "low "; });
        sheet.onHightPosition.Add(nullptr, [this] { log += "high "; });
        sheet.GetSceneObject().FindChild("Button")->FindComponent<UIButton>()->m_OnClick.Add(
            nullptr, [this] { log += "button "; });
        Wait(0.02f);
    }
    // Hides the Place of ScrollTest. The raised sheet is at 0 and the lowered one at -200.
    float Place() const { return sheet.GetRect().GetAnchoredPosition().y; }

    UISliderMenuControl& sheet = Make<UISliderMenuControl>(R"({ "rect": "center 400 600", "UIHitBox": {},
        "UISliderMenuControl": { "selfHitBox": ".", "movingRoot": ".", "isLowOnStart": true, "innerButtonRects": ["Button"],
                                 "lowPosition": 100, "highPosition": 0 },
        "children": { "Button": { "rect": "topCenter 100 50", "UIHitBox": {}, "UIButton": {} } } })");
};

TEST_F(SheetTest, IsTappedDraggedAndFlicked) {
    EXPECT_EQ(Place(), -200);  // the sheet's middle is 100 above the lower edge
    // The lowered sheet reaches up to 400 on the screen. At x = 30 the tap misses the button,
    // which spans 150 to 250.
    Tap({30, 100});
    Wait(0.7f);
    EXPECT_EQ(TakeLog(), "click high ");
    EXPECT_EQ(Place(), 0);
    // The finger rests for a second, so this is no flick, and the sheet returns to the top.
    Drag({0, -100}, 1);
    Wait(0.3f);
    EXPECT_EQ(TakeLog(), "high ");
    Drag({0, -250}, 1);
    Wait(0.7f);
    EXPECT_EQ(TakeLog(), "high ");
    EXPECT_EQ(Place(), 0);
    // The sheet is lowered at once, without an animation. From now on a slow drag of 120 is enough
    // to lower it, while 250 were not before.
    sheet.SetPositions(0, 100);
    EXPECT_EQ(Place(), -200);
    Tap({30, 100});
    Wait(0.7f);
    TakeLog();
    Drag({0, -120}, 1);
    Wait(0.7f);
    EXPECT_EQ(TakeLog(), "low ");
    Drag({0, 0});
}

TEST_F(SheetTest, IsTappedAndFlickedByAFingerOnAFastDisplay) {
    constexpr float frame = 1 / 144.0f;
    const auto move = [&](engine::WindowEvent::Kind kind, float height) {
        engine.input.Add({.kind = kind, .position = {30, height}});
        engine.Step(frame);
    };
    using enum engine::WindowEvent::Kind;
    move(PointerDown, 100);
    // A finger is never quite still: 8 units between down and up have to count as a tap.
    move(PointerMoved, 108);
    move(PointerUp, 108);
    Wait(0.7f);
    EXPECT_EQ(TakeLog(), "click high ");
    move(PointerDown, 400);
    // 12 steps of 8 units make 96 in a twelfth of a second. A slow drag of 100 doesn't lower the
    // sheet, so here the speed decides.
    for (int i = 1; i <= 12; i++) move(PointerMoved, 400 - 8 * static_cast<float>(i));
    // The speed of this frame alone would be 0, so the flick is recognized only if earlier frames
    // count too.
    engine.Step(frame);  // the finger is lifted a frame after its last movement
    move(PointerUp, 304);
    Wait(0.7f);
    EXPECT_EQ(TakeLog(), "low ");
}

TEST_F(SheetTest, ItsButtonsWorkBelowIt) {
    // The button of the lowered sheet lies between 350 and 400. It hears the tap alone: the sheet
    // logs no click and doesn't rise.
    Tap({200, 380});
    EXPECT_EQ(TakeLog(), "button ");
    EXPECT_EQ(sheet.GetState(), UISliderMenuControl::State::low);
}

}  // namespace
}  // namespace ui
