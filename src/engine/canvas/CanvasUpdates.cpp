/*
 * Keeps queues of elements and layout roots, and empties them in Run(). The flags in an element's
 * turns, rather than a search of the queue, tell whether it is queued and whether it still takes
 * part; Unregister() only clears them and leaves the old entry for Begin() to drop. Run() takes
 * the graphics queue after the layout has finished, so that it includes whatever the layout
 * registered.
 */
#include "engine/canvas/CanvasUpdates.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "engine/Engine.h"
#include "engine/canvas/Canvas.h"
#include "engine/core/Log.h"
#include "engine/layout/LayoutRebuilder.h"
#include "engine/scene/ComponentLists.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

int GetDepth(const SceneObject& object) {
    int depth = 0;
    for (const SceneObject* above = object.GetParent(); above; above = above->GetParent()) ++depth;
    return depth;
}

// Logs errors, so that an element that fails doesn't keep the others from being drawn.
template <class Function>
void CallElement(ICanvasElement& element, const Function& function) {
    Guard([&] { function(element); },
          [&](std::string_view error) {
              Engine::Get().LogFrameError(fmt::format("{}: {}", element.GetElementObject().GetPath(), error));
          });
}

}  // namespace

void CanvasUpdates::Register(Pass pass, ICanvasElement& element) {
    if (!std::exchange(element.turns[pass].waits, true)) waiting[pass].emplace_back(&element);
}

CanvasUpdates::Elements CanvasUpdates::Begin(Pass pass) {
    // Swapped out first, so that elements registering while the pass runs go to a new list and
    // don't disturb the loop over this one.
    Elements elements = std::exchange(waiting[pass], {});
    // Removes unregistered elements, and the second entry of those that have registered again.
    std::erase_if(elements, [pass](const auto& element) {
        // The first entry of an element finds waits set, clears it and stays; a second entry finds
        // it cleared and goes.
        return !element || !std::exchange(element->turns[pass].waits, false);
    });
    for (const auto& element : elements) element->turns[pass].runs = true;
    return elements;
}

void CanvasUpdates::RegisterRoot(RectTransform& root) {
    if (!std::exchange(root.waitsForLayout, true)) roots.emplace_back(&root);
}

void CanvasUpdates::RebuildRoots() {
    auto changed = std::exchange(roots, {});
    // Null entries must go before the sort, which dereferences each one.
    std::erase(changed, nullptr);
    std::ranges::stable_sort(changed, {}, [](const auto& root) { return GetDepth(root->GetSceneObject()); });
    // Rebuilding a root also rebuilds the roots inside it, which then no longer wait.
    for (const auto& root : changed)
        if (root && root->waitsForLayout) RebuildLayoutNow(*root);
}

void CanvasUpdates::Run() {
    if (isRunning) return;
    isRunning = true;
    for (Canvas* canvas : Engine::Get().components.Find<Canvas>()) canvas->FollowCamera();
    const auto call = [](const Elements& elements, Pass pass, const auto& function) {
        // Checked again before each call, because an earlier callback may have unregistered this
        // element.
        for (const auto& element : elements)
            if (element && element->turns[pass].runs) CallElement(*element, function);
    };
    const auto run = [&call](const Elements& elements, Pass pass, std::initializer_list<CanvasStage> stages) {
        // The stages form the outer loop: all elements finish one before the next begins.
        for (const CanvasStage stage : stages)
            call(elements, pass, [stage](ICanvasElement& element) { element.Rebuild(stage); });
    };

    isRebuildingLayout = true;
    Elements elements = Begin(Layouts);
    std::ranges::stable_sort(elements, {},
                             [](const auto& element) { return GetDepth(element->GetElementObject()); });
    run(elements, Layouts, {CanvasStage::PreLayout});
    // Runs after PreLayout, so that roots registered in that stage are still rebuilt in this
    // frame.
    RebuildRoots();
    run(elements, Layouts, {CanvasStage::Layout, CanvasStage::PostLayout});
    call(elements, Layouts, [](ICanvasElement& element) { element.LayoutComplete(); });
    isRebuildingLayout = false;

    elements = Begin(Graphics);
    run(elements, Graphics, {CanvasStage::PreRender, CanvasStage::LatePreRender});
    call(elements, Graphics, [](ICanvasElement& element) { element.GraphicUpdateComplete(); });
    isRunning = false;
}

}  // namespace engine
