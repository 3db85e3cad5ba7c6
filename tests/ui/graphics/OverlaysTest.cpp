/*
 * Checks layers that lie over the screen: a dark one with a hole, a lock that lets touches through
 * to a target, and a blocker that closes a window. The hole is tested by its vertices, the others
 * by tapping and comparing the log that their events write in order. TakeLog empties this log, so
 * an expectation covers what happened since the last one.
 */
#include "ui/UiTest.h"
#include "ui/controls/UIButton.h"
#include "ui/graphics/BackWithHole.h"
#include "ui/graphics/UILockScreenEx.h"
#include "ui/graphics/UIScreenBlocker.h"

namespace ui {
namespace {

constexpr glm::vec2 middle{200, 300};

TEST_F(UiTest, ADarkLayerLeavesAHole) {
    auto& back = Make<BackWithHole>(
        R"({ "rect": "fill", "BackWithHole": { "gradientRadius": 20, "textEdge": 0.25 } })");
    Wait(0.02f);
    const auto& vertices = back.GetRenderer().mesh;
    ASSERT_EQ(vertices.GetVertexCount(), 80);
    back.SetFollowRect([] { return engine::Rect{150, 290, 40, 10}; });
    Wait(0.04f);
    const auto at = [&](int vertex) { return glm::vec2(vertices.GetVertices()[vertex].position); };
    const auto uv = [&](int vertex) { return glm::vec2(vertices.GetVertices()[vertex].uv0); };
    // The lower left corner of the soft edge, then the lower left quarter of the hole.
    EXPECT_EQ(at(0), glm::vec2(-90, -35));
    EXPECT_EQ(uv(0), glm::vec2(0, 1));
    // The middle of the rect is 170, 295 on the screen and thus -30, -5 here. Its size of 40 x 10
    // counts to each side, which gives -70, -15, and the soft edge of 20 leads to -90, -35.
    EXPECT_EQ(at(2), glm::vec2(-70, -15));
    // textEdge moves the rim of the hole along the gradient: 1 - 0.25 = 0.75 and 0.25.
    EXPECT_EQ(uv(2), glm::vec2(0.75f, 0.25f));
    EXPECT_EQ(at(50), glm::vec2(-30, -5));
    EXPECT_EQ(uv(50), glm::vec2(1, 0));
    // Vertices that would lie outside are moved to the edge.
    back.SetFollowRect([] { return engine::Rect{900, 290, 40, 10}; });
    Wait(0.02f);
    for (int i = 0; i < 64; ++i) EXPECT_EQ(at(i).x, 200);
}

struct LockTest : UiTest {
    // The button and the lock are declared below but exist before this body runs. The lock is made
    // second, so it lies in front.
    LockTest() {
        target.m_OnButtonDown.Add(nullptr, [this] { log += "down "; });
        target.m_OnButtonUp.Add(nullptr, [this] { log += "up "; });
        target.m_OnClick.Add(nullptr, [this] { log += "click "; });
        lock.onMissClick.Add(nullptr, [this] { log += "miss "; });
    }
    engine::Event<> Note(std::string word) {
        return {nullptr, [this, word = std::move(word)] { log += word + ' '; }};
    }

    UIButton& target = Make<UIButton>(R"({ "rect": "center 100 50", "UIHitBox": {}, "UIButton": {} })");
    UILockScreenEx& lock = Make<UILockScreenEx>(
        R"({ "rect": "fill", "UIHitBox": {}, "UILockScreenEx": { "redirect": "Redirect" },
             "children": { "Redirect": { "rect": "center 0 0", "UIHitBox": {}, "PointerEventRedirect": {} } } })");
};

TEST_F(LockTest, OnlyTheTargetHearsOfTouches) {
    // With true, the lock holds back even the target until Unlock is called. Both taps are
    // swallowed, and the one outside is logged as a miss.
    lock.EnableLock(&target.GetSceneObject(), target.GetRect(), Note("after"), true, Note("before"));
    Tap(middle);
    Tap({10, 10});
    EXPECT_EQ(TakeLog(), "miss ");
    lock.Unlock();
    Tap(middle);
    // Unlock doesn't remove the lock, which still calls its events around the click and catches
    // misses.
    EXPECT_EQ(TakeLog(), "down up before click after ");
    // The lock follows its target, and stays at its last position when the target is destroyed.
    target.GetRect().SetAnchoredPosition({0, 200});
    Wait(0.02f);
    Tap(middle);
    Tap(middle + glm::vec2(0, 200));
    EXPECT_EQ(TakeLog(), "miss down up before click after ");
    // The reference target must not be used from here on.
    engine::DestroyNow(&target.GetSceneObject());
    Wait(0.02f);
    Tap(middle);
    Tap(middle + glm::vec2(0, 200));
    EXPECT_EQ(TakeLog(), "miss before after ");
}

TEST_F(LockTest, WithoutATargetAnyTouchCounts) {
    lock.EnableLock(Note("after"), false, Note("before"));
    Tap(middle);
    EXPECT_EQ(TakeLog(), "before after ");
    // Without arguments the lock swallows touches silently, and the events of the call before are
    // gone.
    lock.EnableLock();
    Tap(middle);
    EXPECT_EQ(TakeLog(), "");
}

TEST_F(UiTest, ATapBesideAScreenHidesIt) {
    auto& below = Make<UIButton>(R"({ "rect": "fill", "UIHitBox": {}, "UIButton": {} })");
    below.m_OnClick.Add(nullptr, [this] { log += "below "; });
    auto& blocker = Make<UIScreenBlocker>(R"({ "rect": "center 50 50", "UIScreenBlocker": { "target": "." },
        "UIControl": {}, "UIControlHider": {} })");
    blocker.onClosed.Set(nullptr, [this] { log += "closed "; });
    Tap({10, 10});
    // The button below hears nothing of this tap. It gets the next one, as the blocker is inactive
    // by then.
    EXPECT_EQ(TakeLog(), "closed ");
    EXPECT_FALSE(blocker.GetSceneObject().IsActive());
    Tap({10, 10});
    EXPECT_EQ(TakeLog(), "below ");
}

}  // namespace
}  // namespace ui
