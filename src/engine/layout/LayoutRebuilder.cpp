/*
 * Finds the part of a canvas that a change affects and updates sizes and positions there.
 * MarkForLayout() climbs to the root of the affected groups and queues it, while
 * RebuildLayoutNow() does the work, first for widths and then for heights. On each axis, wanted
 * sizes are collected from the children upwards, then real sizes are handed out from the parents
 * downwards. The shared variable rebuilt tells MarkResized() which resizes come from within a
 * running update.
 */
#include "engine/layout/LayoutRebuilder.h"

#include <algorithm>
#include <climits>

#include "engine/Engine.h"
#include "engine/canvas/CanvasUpdates.h"
#include "engine/scene/Hooks.h"

namespace engine {

namespace {

// The root and the axis of the layout that is currently being updated.
struct Rebuilt {
    const SceneObject* root = nullptr;
    int axis = 0;
};
// The root is null while no update runs.
Rebuilt rebuilt;

template <class Interface>
bool Has(const SceneObject& object) {
    return std::ranges::any_of(object.GetComponents(), [](const auto& component) {
        return component->IsActive() && As<Interface>(component.get());
    });
}

// Returns the outermost layout group that a change of the rectangle affects, or the rectangle itself.
RectTransform& FindRoot(RectTransform& rect) {
    // The climb ends at the first parent without an active group. If a plain rectangle lies
    // between two groups, a change in the inner group doesn't reach the outer one.
    RectTransform* root = &rect;
    for (RectTransform* above = rect.GetParentRect(); above && Has<ILayoutGroup>(above->GetSceneObject());
         above = above->GetParentRect())
        root = above;
    return *root;
}

// These two iterate by index, because the calls may add or remove components and children.
template <class Interface, class Call>
void ForEach(const SceneObject& object, const Call& call) {
    const auto& components = object.GetComponents();
    for (size_t i = 0; i < components.size(); ++i) {
        Component& component = *components[i];
        auto* found = component.IsEnabled() ? As<Interface>(&component) : nullptr;
        if (found) CallHook(component, [&] { call(*found); });
    }
}

template <class Call>
void ForEachChild(const SceneObject& object, const Call& call) {
    const auto& children = object.GetChildren();
    for (size_t i = 0; i < children.size(); ++i)
        if (children[i]->IsActiveInHierarchy()) call(*children[i]);
}

// The flag is cleared only in the pass for widths, so that one set after that isn't lost in the
// pass for heights.
void CalculateInputs(const SceneObject& object, int axis) {
    // Cleared first, so that a change during the update queues another update.
    if (auto* rect = As<RectTransform>(&object.GetTransform()); rect && axis == 0)
        rect->waitsForLayout = false;
    // Children come first, because a group adds up their sizes in its own CalculateLayoutInput().
    ForEachChild(object, [axis](const SceneObject& child) { CalculateInputs(child, axis); });
    ForEach<ILayoutElement>(object, [axis](ILayoutElement& element) { element.CalculateLayoutInput(axis); });
}

void SetLayouts(const SceneObject& object, int axis) {
    // The object's own size has to be set before its group divides it among the children, and
    // theirs before their groups do the same.
    SizeItself(object, axis);
    ForEach<ILayoutGroup>(object, [axis](ILayoutGroup& group) { group.SetLayout(axis); });
    ForEachChild(object, [axis](const SceneObject& child) { SetLayouts(child, axis); });
}

}  // namespace

void SizeItself(const SceneObject& object, int axis) {
    ForEach<ILayoutSelfController>(object, [axis](auto& controller) { controller.SetLayout(axis); });
}

LayoutSize GetLayoutSize(const SceneObject& object, int axis) {
    struct Best {
        int priority = INT_MIN;
        float value = 0;
        void Take(int from, float wanted) {
            // A negative size is no preference, so a lower priority can still supply the value.
            // Taking 50 at priority 0, then 30 and 40 at priority 1, gives 40. If nobody has a
            // preference, the value stays 0.
            if (wanted < 0 || from < priority) return;
            value = from > priority ? wanted : std::max(value, wanted);
            priority = from;
        }
    } min, preferred, flexible;
    for (const auto& component : object.GetComponents()) {
        const auto* element = component->IsEnabled() ? As<ILayoutElement>(component.get()) : nullptr;
        if (!element) continue;
        const int priority = element->GetLayoutPriority();
        // The three sizes keep separate priorities, so an element that sets only a minimum doesn't
        // hide the preferred size of another.
        min.Take(priority, element->GetMinSize(axis));
        preferred.Take(priority, element->GetPreferredSize(axis));
        flexible.Take(priority, element->GetFlexibleSize(axis));
    }
    return {min.value, std::max(min.value, preferred.value), flexible.value};
}

void MarkForLayout(RectTransform& rect) {
    RectTransform& root = FindRoot(rect);
    // Without an ILayoutController, there is nothing to update.
    if (Has<ILayoutController>(root.GetSceneObject())) Engine::Get().canvasUpdates.RegisterRoot(root);
}

void MarkResized(RectTransform& rect, bool isWidthNew) {
    const SceneObject& object = rect.GetSceneObject();
    const bool isCovered = rebuilt.root && (&object == rebuilt.root || object.IsBelow(*rebuilt.root));
    // Widths are set before heights. If a width changes because of a height, the layout is updated again.
    if (!isCovered || (isWidthNew && rebuilt.axis == 1)) MarkForLayout(rect);
}

void RebuildLayoutNow(RectTransform& rect) {
    const SceneObject& object = rect.GetSceneObject();
    // Also cleared for an inactive object, which gets no update here.
    rect.waitsForLayout = false;
    if (!object.IsActiveInHierarchy()) return;
    // A hook may start another update during this one. The outer state is put back at the end, so
    // that MarkResized() judges the rest of the outer update correctly.
    const Rebuilt outer = rebuilt;
    // Heights can depend on widths, as with wrapped text, so all widths are set before heights are
    // calculated.
    for (const int axis : {0, 1}) {
        rebuilt = {&object, axis};
        CalculateInputs(object, axis);
        SetLayouts(object, axis);
    }
    rebuilt = outer;
}

void FinishLayout(RectTransform& rect) {
    RectTransform* waiting = nullptr;
    // The search continues past the root up to the top and keeps the outermost waiting rectangle,
    // because its update passes through the active objects below it and can change the room that
    // they get.
    for (RectTransform* above = &FindRoot(rect); above; above = above->GetParentRect())
        if (above->waitsForLayout) waiting = above;
    if (waiting) RebuildLayoutNow(*waiting);
}

}  // namespace engine
