/*
 * Checks how a RectTransform gets its size and place from its parent, its anchors and its pivot.
 * Most tests build a parent of 400 x 200 and one child, change one property and read the others,
 * which must follow immediately, without a step of the engine. The last test describes places in
 * words, once in a template and once through SetPlace, and expects the same corners from both.
 */
#include "engine/canvas/RectTransform.h"

#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/canvas/Masks.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"

namespace engine {
namespace {

// Anchors and pivot keep their defaults, which are in the middle of the parent and of the
// rectangle. The size delta is then the size itself.
RectTransform& AddRect(SceneObject* parent, const glm::vec2& size) {
    auto& rect = SceneObject::Create("Rect", parent).AddComponent<RectTransform>();
    rect.SetSizeDelta(size);
    return rect;
}

TEST(RectTransformTest, StretchesBetweenItsAnchors) {
    Engine engine;
    RectTransform& parent = AddRect(nullptr, {400, 200});
    RectTransform& child = AddRect(&parent.GetSceneObject(), {-20, -10});
    child.SetAnchorMin({0, 0});
    child.SetAnchorMax({1, 1});
    // With anchors at the parent's corners the delta is added to the parent's size: 400 - 20 = 380
    // and 200 - 10 = 190. Half of the difference goes to each side.
    EXPECT_EQ(child.GetSize(), glm::vec2(380, 190));
    EXPECT_EQ(child.GetOffsetMin(), glm::vec2(10, 5));
    EXPECT_EQ(child.GetOffsetMax(), glm::vec2(-10, -5));
    const float right = child.GetWorldCorners()[2].x;
    // Moves the left edge only: 400 - 30 - 10 = 360 remain, and the right edge stays where it was.
    child.SetOffsetMin({30, 5});
    EXPECT_EQ(child.GetSize().x, 360);
    EXPECT_EQ(child.GetWorldCorners()[2].x, right);

    parent.SetSizeDelta({500, 200});
    EXPECT_EQ(child.GetSize().x, 460) << "the child is resized immediately";
    // The first argument is the axis, 0 for x. The delta has to make up for the parent's width:
    // 100 - 500 = -400.
    child.SetSize(0, 100);
    EXPECT_EQ(child.GetSize().x, 100);
    EXPECT_EQ(child.GetSizeDelta().x, -400);
}

TEST(RectTransformTest, APlaceInTheWorldMovesTheAnchoredPosition) {
    Engine engine;
    RectTransform& parent = AddRect(nullptr, {400, 200});
    parent.SetPivot({0, 0});
    RectTransform& child = AddRect(&parent.GetSceneObject(), {50, 50});
    child.SetAnchorMin({1, 1});
    child.SetAnchorMax({1, 1});
    EXPECT_EQ(child.GetPosition(), glm::vec3(400, 200, 0));
    child.SetPosition({390, 180, 7});
    // Measured from the anchor, the parent's top right corner at (400, 200). Depth has no part in
    // it and stays in the local position.
    EXPECT_EQ(child.GetAnchoredPosition(), glm::vec2(-10, -20));
    EXPECT_EQ(child.GetLocalPosition(), glm::vec3(390, 180, 7));
    parent.SetPivot({0.5f, 0.5f});
    // The pivot moved by half the parent's size, so 390 - 200 = 190 and 180 - 100 = 80.
    EXPECT_EQ(child.GetLocalPosition(), glm::vec3(190, 80, 7))
        << "positions are relative to the parent's pivot";
}

TEST(RectTransformTest, TakesThePlaceOfAPlainTransform) {
    Engine engine;
    SceneObject& object = SceneObject::Create("Object");
    object.GetTransform().SetPosition({50, 0, 10});
    // The mask needs a rectangle, so the object gets one of the default size in place of its plain
    // transform and keeps its position.
    const RectTransform& rect = object.AddComponent<RectMask>().GetRect();
    EXPECT_EQ(rect.GetSize(), glm::vec2(100, 100));
    EXPECT_EQ(rect.GetPosition(), glm::vec3(50, 0, 10));
    EXPECT_EQ(rect.GetAnchoredPosition(), glm::vec2(50, 0));
}

class SizeWatcher : public Component {
public:
    void OnRectSizeChanged() override {
        ++changes;
        // Reads the size during the call, which shows that the new size is already set by then.
        // The cast is right only on objects that have a RectTransform.
        seen = static_cast<RectTransform&>(GetTransform()).GetSize();
    }
    int changes = 0;
    glm::vec2 seen{0};

    ENGINE_CLASS(SizeWatcher, (Component))
};
ENGINE_TYPE(SizeWatcher);

TEST(RectTransformTest, TellsItsComponentsWhenItsOwnSizeChanges) {
    Engine engine;
    RectTransform& parent = AddRect(nullptr, {400, 200});
    RectTransform& child = AddRect(&parent.GetSceneObject(), {50, 50});
    auto& watcher = child.GetSceneObject().AddComponent<SizeWatcher>();
    parent.SetSizeDelta({500, 200});
    EXPECT_EQ(watcher.changes, 0) << "the child has a fixed size";
    // The anchors now span the right half of the parent, so the width goes from 50 to 50 + 250 =
    // 300.
    child.SetAnchorMax({1, 0.5f});
    EXPECT_EQ(watcher.changes, 1);
    parent.SetSizeDelta({300, 200});
    EXPECT_EQ(watcher.changes, 2);
    // The width is 50 + 300 / 2 = 200, while the anchors in y still coincide and leave the height
    // at 50.
    EXPECT_EQ(watcher.seen, glm::vec2(200, 50));
}

TEST(RectTransformTest, IsPlacedInATemplateByAFewWords) {
    Engine engine;
    const struct {
        const char* place;
        Rect inParent;  // from the lower left corner of the 400 x 200 parent
    } cases[] = {
        {"fill", {0, 0, 400, 200}},
        {"fill 10", {10, 10, 380, 180}},
        {"fill 1 2 3 4", {1, 2, 396, 194}},
        {"top 50", {0, 150, 400, 50}},
        {"bottom 50 5", {0, 5, 400, 50}},
        {"left 30", {0, 0, 30, 200}},
        {"right 30 10", {360, 0, 30, 200}},
        {"center 100 50", {150, 75, 100, 50}},
        {"topRight 40 20 -5 -5", {355, 175, 40, 20}},
    };
    for (const auto& [place, expected] : cases) {
        // A pivot of 0 puts the parent's lower left corner at the origin, so world corners can be
        // compared with places in the parent.
        const std::string text = std::string(R"({"rect": {"sizeDelta": [400, 200], "pivot": 0},
            "children": {"Child": {"rect": ")") +
                                 place + "\"}}}";
        engine.resources.Add(place, [text] { return text; });
        SceneObject& made = Instantiate(engine.resources.Load<SceneObject>(place));
        const auto& child = static_cast<RectTransform&>(made.GetChildren()[0]->GetTransform());
        const glm::vec3 corner = child.GetWorldCorners()[0];
        EXPECT_EQ((Rect{corner.x, corner.y, child.GetSize().x, child.GetSize().y}), expected) << place;
        // A child created under a rectangle has a RectTransform from the start, which this cast
        // relies on.
        auto& sibling = static_cast<RectTransform&>(SceneObject::Create("Sibling", &made).GetTransform());
        sibling.SetPlace(place);
        EXPECT_EQ(sibling.GetWorldCorners(), child.GetWorldCorners()) << place;
    }
}

}  // namespace
}  // namespace engine
