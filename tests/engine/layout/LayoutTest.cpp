/*
 * Builds small trees of rectangles under a canvas, lets layout groups and fitters arrange them,
 * and compares sizes and positions. A change to a rectangle or component takes effect in the next
 * engine.Step, or at once through RebuildLayoutNow. Step(0) therefore serves to lay out without
 * letting time pass. Axis 0 is horizontal and axis 1 vertical in all calls. The two small
 * component classes count layout passes and disturb them from within.
 */
#include <fmt/format.h>
#include <gtest/gtest.h>

#include "engine/Engine.h"
#include "engine/Probe.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/layout/AspectRatioFitter.h"
#include "engine/layout/ContentSizeFitter.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/LinearLayoutGroup.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"

namespace engine {
namespace {

// Counts how often its layout is calculated.
class Counter : public LayoutElement {
public:
    // Adding the axis counts the vertical calculation as one and the horizontal one as zero, so a
    // full pass over both axes raises the count by exactly one.
    void CalculateLayoutInput(int axis) override { count += axis; }
    int count = 0;

private:
    ENGINE_CLASS(Counter, (LayoutElement))
};
ENGINE_TYPE(Counter);

// The cast is unchecked: it holds for objects whose transform is a RectTransform, such as those
// made here beneath the canvas.
RectTransform& RectOf(const SceneObject& object) {
    return static_cast<RectTransform&>(object.GetTransform());
}

// Returns a child's size, and its position relative to the parent's upper left corner.
Rect PlaceOf(const SceneObject& child) {
    const Rect rect = RectOf(child).GetRect();
    const Rect parent = RectOf(*child.GetParent()).GetRect();
    // A rectangle is given relative to its own pivot, so the local position is added to get the
    // child's lower left corner in the parent's space.
    const glm::vec2 low = glm::vec2(RectOf(child).GetLocalPosition()) + rect.GetPosition();
    // Turns y around, as the engine counts upwards. In a parent 100 high with its top at 50, a
    // child 40 high whose lower edge is at 5 gets 50 - 5 - 40 = 5.
    return {low.x - parent.x, parent.GetTop() - low.y - rect.height, rect.width, rect.height};
}

struct LayoutTest : testing::Test {
    // Must stay above the canvas: members are initialized in this order, and the canvas is created
    // in the engine's scene.
    Engine engine;
    SceneObject& canvas = SceneObject::Create("Canvas").AddComponent<Canvas>().GetSceneObject();

    SceneObject& Load(const std::string& json) {
        // Each instance becomes a child of the canvas, so the number of children gives the next
        // template a new name.
        const std::string name = fmt::format("Template{}", canvas.GetChildren().size());
        engine.resources.Add(name, [json] { return json; });
        return Instantiate(engine.resources.Load<SceneObject>(name), &canvas);
    }
    // Creates a child with one component of type T. The size is set after the component is added,
    // and a parent group that controls sizes may replace it later.
    template <class T>
    T& AddChild(SceneObject& parent, const glm::vec2& size = {100, 100}) {
        auto& added = SceneObject::Create("Child", &parent).AddComponent<T>();
        RectOf(added.GetSceneObject()).SetSizeDelta(size);
        return added;
    }
};

TEST_F(LayoutTest, RowSharesItsRoom) {
    // Expected places follow from a row of 300 by 100. In the second case 300 - 10 - 10 leaves
    // 280, so each child gets 140. In the third, 280 lies midway between the minimum sum 160 and
    // the preferred sum 400, which gives 200 and 80. In the fourth, 210 of content leaves 45 on
    // each side.
    const struct {
        // Fields inside the group's braces, while first and second are whole LayoutElement
        // objects. In them -1 leaves a value unset.
        const char* group;
        const char* first;
        const char* second;
        Rect places[2];
    } cases[] = {
        // The flexible child gets the remaining width.
        {R"("spacing": 10, "padding": 5)",
         R"({ "preferredSize": [100, 40] })",
         R"({ "preferredSize": [100, 20], "flexibleSize": [1, -1] })",
         {{5, 5, 100, 40}, {115, 5, 180, 20}}},
        {R"("spacing": 10, "padding": [5, 0, 5, 0], "expandWidth": true, "alignment": "BottomLeft")",
         R"({ "preferredSize": [100, 40] })",
         R"({ "preferredSize": [100, 20] })",
         {{5, 60, 140, 40}, {155, 80, 140, 20}}},
        // Too little room: halfway between the minimum and the preferred sizes.
        {R"("spacing": 20)",
         R"({ "preferredSize": [300, 40], "minSize": [100, -1] })",
         R"({ "preferredSize": [100, 40], "minSize": [60, -1], "flexibleSize": [-1, 1] })",
         {{0, 0, 200, 40}, {220, 0, 80, 100}}},
        {R"("spacing": 10, "alignment": "Center")",
         R"({ "preferredSize": [100, 40] })",
         R"({ "preferredSize": [100, 20] })",
         {{45, 30, 100, 40}, {155, 40, 100, 20}}},
        // The group sets the positions of its children, but not their sizes.
        {R"("alignment": "RightCenter", "controlWidth": false, "controlHeight": false)",
         R"({ "preferredSize": [1, 1] })",
         R"({ "preferredSize": [1, 1] })",
         {{200, 25, 50, 50}, {250, 25, 50, 50}}},
    };
    // The first case traced: 300 less padding of 10 and spacing of 10 leaves 280. The first child
    // takes 100, the flexible one 180, starting at 5 + 100 + 10 = 115.
    for (const auto& [group, first, second, places] : cases) {
        // Doubled braces come out of fmt::format as single ones; the three plain pairs take the
        // fragments of the case.
        SceneObject& row = Load(fmt::format(
            R"({{ "RectTransform": "center 300 100", "HorizontalLayoutGroup": {{ {} }}, "children": {{
                "First": {{ "RectTransform": "center 50 50", "LayoutElement": {} }},
                "Second": {{ "RectTransform": "center 50 50", "LayoutElement": {} }} }} }})",
            group, first, second));
        engine.Step(0);
        for (const int i : {0, 1}) {
            const Rect place = PlaceOf(*row.GetChildren()[i]);
            EXPECT_NEAR(place.x, places[i].x, 0.001f) << group << i;
            EXPECT_NEAR(place.y, places[i].y, 0.001f) << group << i;
            EXPECT_NEAR(place.width, places[i].width, 0.001f) << group << i;
            EXPECT_NEAR(place.height, places[i].height, 0.001f) << group << i;
        }
    }
}

TEST_F(LayoutTest, ListFollowsWhateverChangesInIt) {
    auto& list = AddChild<VerticalLayoutGroup>(canvas);
    // The group leaves the heights of its children alone and just stacks them, while the fitter
    // makes the list as high as their sum.
    list.SetControl(1, false);
    list.GetSceneObject().AddComponent<ContentSizeFitter>().SetVerticalFit(FitMode::PreferredSize);
    const auto height = [&] {
        engine.Step(0);
        return list.GetRect().GetSize().y;
    };
    EXPECT_EQ(height(), 0);
    SceneObject& row = SceneObject::Create("Row", &list.GetSceneObject());
    SceneObject& last = SceneObject::Create("Last", &list.GetSceneObject());
    EXPECT_EQ(height(), 200);
    // No call marks the layout as changed. The new height alone must reach the list: 30 + 100 =
    // 130.
    RectOf(row).SetSize(1, 30);
    EXPECT_EQ(height(), 130);
    EXPECT_EQ(PlaceOf(last).y, 30);
    // Another pivot changes what the child's position means, so the group must place it anew to
    // keep it 30 below the top.
    RectOf(last).SetPivot({0, 0});
    EXPECT_EQ(height(), 130);
    EXPECT_EQ(PlaceOf(last).y, 30);
    row.SetActive(false);
    EXPECT_EQ(height(), 100);
    row.SetActive(true);
    auto& element = last.AddComponent<LayoutElement>();
    // An ignored child stays active but adds nothing, which leaves the 30 of the other row.
    element.SetIgnoresLayout(true);
    EXPECT_EQ(height(), 30);
    element.SetIgnoresLayout(false);
    // Leaving the list must update the old parent too, where the 100 of the last row remains.
    row.SetParent(&canvas);
    EXPECT_EQ(height(), 100);
    DestroyNow(&last);
    EXPECT_EQ(height(), 0);
}

TEST_F(LayoutTest, PlacesWhatSizesItselfInTheSamePass) {
    auto& list = AddChild<VerticalLayoutGroup>(canvas);
    list.SetControl(1, false);
    auto& bubble = AddChild<VerticalLayoutGroup>(list.GetSceneObject());
    bubble.GetSceneObject().AddComponent<ContentSizeFitter>().SetVerticalFit(FitMode::PreferredSize);
    auto& text = AddChild<LayoutElement>(bubble.GetSceneObject());
    SceneObject& next = SceneObject::Create("Next", &list.GetSceneObject());
    // The bubble starts 100 high and grows to 300 through its own fitter. The list doesn't control
    // that height, so it must place its children after the fitter has run, or the next one would
    // end up at 100 instead of 300.
    text.SetPreferredSize(1, 300);
    RebuildLayoutNow(list.GetRect());
    EXPECT_EQ(PlaceOf(next).y, 300);
}

// Changes the list as soon as its own size is set.
class Meddler : public RectComponent {
public:
    // Runs inside the layout pass that sets the size. It adds to the children the group is working
    // through and starts a second pass for the same list. The added objects carry no Meddler, so
    // they don't add more.
    void OnRectSizeChanged() override {
        SceneObject& list = *GetSceneObject().GetParent();
        SceneObject::Create("Added", &list);
        RebuildLayoutNow(RectOf(list));
    }

private:
    ENGINE_CLASS(Meddler, (RectComponent))
};
ENGINE_TYPE(Meddler);

TEST_F(LayoutTest, MayBeChangedAndMadeWhileItIsMade) {
    auto& list = AddChild<VerticalLayoutGroup>(canvas);
    list.SetControl(1, false);
    for (int i = 0; i < 3; ++i) {
        SceneObject& row = SceneObject::Create("Row", &list.GetSceneObject());
        row.AddComponent<LayoutElement>().SetPreferredSize(1, 50);
        row.AddComponent<ContentSizeFitter>().SetVerticalFit(FitMode::PreferredSize);
        row.AddComponent<Meddler>();
    }
    engine.Step(0);
    const auto& rows = list.GetSceneObject().GetChildren();
    // How many children were added is left open. The three rows count 50 each and every added one
    // its default 100, so the fourth child starts at 150.
    EXPECT_EQ(list.GetPreferredSize(1), 3 * 50 + static_cast<float>(rows.size() - 3) * 100);
    EXPECT_EQ(PlaceOf(*rows[3]).y, 150);
}

TEST_F(LayoutTest, FollowsTheKindOfAnImage) {
    Texture texture(Picture(40, 40));
    Sprite sprite(texture, glm::vec4(5));
    auto& image = AddChild<Image>(canvas);
    image.SetSprite(&sprite);
    image.GetSceneObject().AddComponent<ContentSizeFitter>().SetHorizontalFit(FitMode::PreferredSize);
    engine.Step(0);
    EXPECT_EQ(image.GetRect().GetSize().x, 40);
    // The change of type must itself cause a new layout. The borders of 5 on both sides make the
    // 10.
    image.SetType(ImageType::Sliced);
    engine.Step(0);
    EXPECT_EQ(image.GetRect().GetSize().x, 10) << "a sliced image can shrink to its borders";
}

TEST_F(LayoutTest, IsMadeOnceAndOnlyWhereSomethingChanged) {
    auto& list = AddChild<VerticalLayoutGroup>(canvas);
    auto& other = AddChild<VerticalLayoutGroup>(canvas);
    auto& row = AddChild<Counter>(list.GetSceneObject());
    auto& elsewhere = AddChild<Counter>(other.GetSceneObject());
    engine.Step(0);
    engine.Step(0);
    // Drops the counts of the first layout, so that what follows is measured from a settled state.
    row.count = elsewhere.count = 0;
    // Two changes before one step must be gathered into a single pass, and the list beside it must
    // not be calculated at all.
    row.SetPreferredSize(0, 70);
    row.SetPreferredSize(1, 70);
    engine.Step(0);
    engine.Step(0);
    EXPECT_EQ(row.count, 1);
    EXPECT_EQ(elsewhere.count, 0);
    // A layout that was rebuilt immediately isn't rebuilt in the next frame.
    row.SetPreferredSize(1, 80);
    RebuildLayoutNow(list.GetRect());
    EXPECT_EQ(row.GetRect().GetSize().y, 80);
    engine.Step(0);
    EXPECT_EQ(row.count, 2);
    // Moving the list changes no size, so nothing within it needs a new calculation.
    list.GetRect().SetAnchoredPosition({10, 500});
    engine.Step(0);
    EXPECT_EQ(row.count, 2);
}

TEST_F(LayoutTest, HighestPriorityWithAnOpinionCounts) {
    SceneObject& object = SceneObject::Create("Object", &canvas);
    object.AddComponent<LayoutElement>().SetPreferredSize(0, 50);
    auto& second = object.AddComponent<LayoutElement>();
    second.SetPreferredSize(0, 80);
    auto& high = object.AddComponent<LayoutElement>();
    high.SetLayoutPriority(2);
    // Among equal priorities the larger value counts, 80 over 50. The element with priority 2 has
    // no value set yet, so it doesn't override them.
    EXPECT_EQ(GetLayoutSize(object, 0).preferred, 80);
    high.SetMinSize(0, 90);
    // The preferred size is never below the minimum, so a minimum of 90 lifts the 80.
    EXPECT_EQ(GetLayoutSize(object, 0).preferred, 90);
    high.SetPreferredSize(0, 95);
    EXPECT_EQ(GetLayoutSize(object, 0).preferred, 95);
    // Disabled elements drop out along with their minimum, which leaves the first one's 50.
    high.SetEnabled(false);
    second.SetEnabled(false);
    EXPECT_EQ(GetLayoutSize(object, 0).preferred, 50);
}

TEST_F(LayoutTest, RatioHoldsAtOnce) {
    const struct {
        // The ratio is width by height. With 2, a width of 60 gives a height of 30 and a height of
        // 80 a width of 160. In a parent of 1000 by 1000, fitting gives 1000 by 500 and enveloping
        // 2000 by 1000.
        AspectMode mode;
        glm::vec2 size;
        glm::vec2 afterwards;  // when the parent is twice as high
    } cases[] = {{AspectMode::WidthControlsHeight, {60, 30}, {60, 30}},
                 {AspectMode::HeightControlsWidth, {160, 80}, {160, 80}},
                 {AspectMode::FitInParent, {1000, 500}, {1000, 500}},
                 {AspectMode::EnvelopeParent, {2000, 1000}, {4000, 2000}}};
    for (const auto& [mode, size, afterwards] : cases) {
        SceneObject& parent = SceneObject::Create("Parent", &canvas);
        RectOf(parent).SetSizeDelta({1000, 1000});
        auto& fitter = AddChild<AspectRatioFitter>(parent, {60, 80});
        fitter.SetRatio(2);
        fitter.SetMode(mode);
        EXPECT_EQ(RectOf(fitter.GetSceneObject()).GetSize(), size) << static_cast<int>(mode);
        // No step in between: the fitter must react to the parent's size at once. Height 2000
        // makes the enveloping size 4000 by 2000, while the fitted one is still bound by the
        // width.
        RectOf(parent).SetSize(1, 2000);
        EXPECT_EQ(RectOf(fitter.GetSceneObject()).GetSize(), afterwards) << static_cast<int>(mode);
    }
}

}  // namespace
}  // namespace engine
