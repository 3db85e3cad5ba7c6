#include "engine/canvas/CanvasUpdates.h"

#include <algorithm>
#include <exception>

#include "engine/core/Log.h"
#include "engine/layout/LayoutRebuilder.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

int GetDepth(const SceneObject& object) {
    int depth = 0;
    for (const SceneObject* above = object.GetParent(); above; above = above->GetParent()) ++depth;
    return depth;
}

// One that fails must not keep the others from being drawn.
template <class Call>
void ForEach(const std::vector<Ref<ICanvasElement>>& elements, const Call& call) {
    for (const auto& element : elements) {
        if (!element) continue;
        try {
            call(*element);
        } catch (const std::exception& error) {
            LogError(element->GetElementObject().GetPath() + ": " + error.what());
        }
    }
}

}  // namespace

void CanvasUpdates::Register(Elements& elements, ICanvasElement& element) {
    if (std::ranges::find(elements, Ref<ICanvasElement>(&element)) == elements.end())
        elements.push_back(&element);
}

void CanvasUpdates::Unregister(ICanvasElement& element) {
    const Ref<ICanvasElement> ref = &element;
    std::erase(layout, ref);
    std::erase(graphics, ref);
}

void CanvasUpdates::RunStages(const Elements& elements, std::initializer_list<CanvasStage> stages) {
    for (const CanvasStage stage : stages)
        ForEach(elements, [stage](ICanvasElement& element) { element.Rebuild(stage); });
}

void CanvasUpdates::RegisterRoot(RectTransform& root) {
    if (std::ranges::find(roots, Ref<RectTransform>(&root)) == roots.end()) roots.push_back(&root);
}

void CanvasUpdates::Run() {
    // An element may ask for all of it from inside its own turn.
    if (isRunning) return;
    isRunning = true;

    isRebuildingLayout = true;
    Elements elements = std::exchange(layout, {});
    std::erase(elements, nullptr);
    std::ranges::stable_sort(elements, {},
                             [](const auto& element) { return GetDepth(element->GetElementObject()); });
    RunStages(elements, {CanvasStage::PreLayout});
    auto changed = std::exchange(roots, {});
    std::erase(changed, nullptr);
    std::ranges::stable_sort(changed, {}, [](const auto& root) { return GetDepth(root->GetSceneObject()); });
    for (const auto& root : changed)
        if (root) RebuildLayoutNow(*root);
    RunStages(elements, {CanvasStage::Layout, CanvasStage::PostLayout});
    ForEach(elements, [](ICanvasElement& element) { element.LayoutComplete(); });
    isRebuildingLayout = false;

    elements = std::exchange(graphics, {});
    RunStages(elements, {CanvasStage::PreRender, CanvasStage::LatePreRender});
    ForEach(elements, [](ICanvasElement& element) { element.GraphicUpdateComplete(); });
    isRunning = false;
}

}  // namespace engine
