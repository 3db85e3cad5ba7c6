/*
 * Checks in which order the queue of canvas updates calls its elements. Two elements, "a" and its
 * child "b", write each call into one shared string; a test registers them for layout or graphic
 * work, and Run takes one step of the engine and hands back what was written. An element may also
 * carry a function that runs inside its Rebuild, which lets tests change the queue while it is
 * being worked on.
 */
#include "engine/canvas/CanvasUpdates.h"

#include <gtest/gtest.h>

#include <functional>

#include "engine/Engine.h"
#include "engine/Probe.h"
#include "engine/types/DefineType.h"

namespace engine {
namespace {

class Element : public Component, public ICanvasElement {
public:
    SceneObject& GetElementObject() const override { return GetSceneObject(); }
    void Rebuild(CanvasStage stage) override {
        // Indexed by the value of the stage, so the names must stay in the order of the enum.
        constexpr const char* names[] = {"pre", "layout", "post", "render", "late"};
        log += GetSceneObject().name + '.' + names[static_cast<int>(stage)] + ' ';
        // Called after the log entry, so a stage shows up even if the function throws.
        if (act) act(stage);
    }
    void LayoutComplete() override { log += GetSceneObject().name + ".laidOut "; }
    void GraphicUpdateComplete() override { log += GetSceneObject().name + ".drawn "; }

    // Shared by all elements, since the order between them is what counts.
    static inline std::string log;
    std::function<void(CanvasStage)> act;

private:
    ENGINE_CLASS(Element, (Component))
};
ENGINE_TYPE(Element);

struct CanvasUpdatesTest : testing::Test {
    Engine engine;
    CanvasUpdates& updates = engine.canvasUpdates;
    Element& above = SceneObject::Create("a").AddComponent<Element>();
    Element& below = SceneObject::Create("b", &above.GetSceneObject()).AddComponent<Element>();

    std::string Run() {
        engine.Step(0);
        // Empties the log as it returns it, so that each run and each test starts with none.
        return std::exchange(Element::log, {});
    }
};

TEST_F(CanvasUpdatesTest, RunsFromTheTopDownAndLayoutFirst) {
    updates.RegisterForGraphic(above);
    updates.RegisterForLayout(below);
    updates.RegisterForLayout(above);
    // Registering twice has no effect, and neither has the order: "b" came first, but its parent
    // "a" is called before it in each stage. A stage is finished for both before the next begins.
    updates.RegisterForLayout(below);
    EXPECT_EQ(Run(),
              "a.pre b.pre a.layout b.layout a.post b.post a.laidOut b.laidOut a.render a.late a.drawn ");
    // A run takes everything out of the queue.
    EXPECT_EQ(Run(), "");
}

TEST_F(CanvasUpdatesTest, TakesWhatIsAskedMeanwhile) {
    updates.RegisterForLayout(above);
    above.act = [&](CanvasStage stage) {
        if (stage != CanvasStage::PostLayout) return;
        EXPECT_TRUE(updates.IsRebuildingLayout());
        // A run inside a run does nothing; otherwise the calls of "a" would appear twice.
        updates.Run();
        // The graphic stages are still to come, so this is done in the same run. The layout is
        // already under way, so the request in the next line waits for the next run.
        updates.RegisterForGraphic(below);
        updates.RegisterForLayout(below);
    };
    EXPECT_EQ(Run(), "a.pre a.layout a.post a.laidOut b.render b.late b.drawn ");
    EXPECT_FALSE(updates.IsRebuildingLayout());
    EXPECT_EQ(Run(), "b.pre b.layout b.post b.laidOut ");
}

TEST_F(CanvasUpdatesTest, LeavesOutWhoIsTakenOutAndOutlivesErrors) {
    ErrorLog errors;
    updates.RegisterForLayout(above);
    updates.RegisterForLayout(below);
    // Runs at the "pre" stage of "a", before "b" has had its turn, so nothing of "b" is logged.
    // The function throws in all three stages, and "a" still goes through each of them to the end.
    above.act = [&](CanvasStage) {
        updates.Unregister(below);
        throw 1;
    };
    EXPECT_EQ(Run(), "a.pre a.layout a.post a.laidOut ");
    EXPECT_EQ(errors.errors.size(), 1u) << "the same error is logged only once";
    updates.RegisterForGraphic(below);
    updates.Unregister(below);
    // Being taken out doesn't keep an element from being registered again.
    updates.RegisterForGraphic(below);
    EXPECT_EQ(Run(), "b.render b.late b.drawn ");
}

}  // namespace
}  // namespace engine
