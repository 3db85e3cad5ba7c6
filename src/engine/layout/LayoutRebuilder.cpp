#include "engine/layout/LayoutRebuilder.h"

#include <algorithm>
#include <climits>

#include "engine/Engine.h"

namespace engine {

namespace {

bool HasGroup(const SceneObject& object) {
    return std::ranges::any_of(object.GetComponents(), [](const auto& component) {
        return component->IsActive() && As<ILayoutGroup>(component.get());
    });
}

// The rectangle whose layout changes with this one's.
RectTransform& FindRoot(RectTransform& rect) {
    RectTransform* root = &rect;
    for (RectTransform* above = rect.GetParentRect(); above && HasGroup(above->GetSceneObject());
         above = above->GetParentRect()) {
        root = above;
    }
    return *root;
}

template <class Interface, class Call>
void ForEach(const SceneObject& object, const Call& call) {
    for (const auto& component : object.GetComponents())
        if (component->IsActive())
            if (auto* found = As<Interface>(component.get())) call(*found);
}

void CalculateInputs(const SceneObject& object, int axis) {
    for (const auto& child : object.GetChildren())
        if (child->IsActiveInHierarchy()) CalculateInputs(*child, axis);
    ForEach<ILayoutElement>(object, [axis](ILayoutElement& element) { element.CalculateLayoutInput(axis); });
}

void SetLayouts(const SceneObject& object, int axis) {
    ForEach<ILayoutSelfController>(object, [axis](auto& controller) { controller.SetLayout(axis); });
    ForEach<ILayoutGroup>(object, [axis](auto& group) { group.SetLayout(axis); });
    for (const auto& child : object.GetChildren())
        if (child->IsActiveInHierarchy()) SetLayouts(*child, axis);
}

}  // namespace

LayoutSize GetLayoutSize(const SceneObject& object, int axis) {
    struct Best {
        int priority = INT_MIN;
        float value = 0;
        void Take(int from, float wanted) {
            if (wanted < 0 || from < priority) return;
            value = from > priority ? wanted : std::max(value, wanted);
            priority = from;
        }
    } min, preferred, flexible;
    ForEach<ILayoutElement>(object, [&](const ILayoutElement& element) {
        const int priority = element.GetLayoutPriority();
        min.Take(priority, element.GetMinSize(axis));
        preferred.Take(priority, element.GetPreferredSize(axis));
        flexible.Take(priority, element.GetFlexibleSize(axis));
    });
    return {min.value, std::max(min.value, preferred.value), flexible.value};
}

void MarkForLayout(RectTransform& rect) { Engine::Get().canvasUpdates.RegisterRoot(FindRoot(rect)); }

void RebuildLayoutNow(RectTransform& rect) {
    const SceneObject& object = rect.GetSceneObject();
    for (const int axis : {0, 1}) {
        CalculateInputs(object, axis);
        SetLayouts(object, axis);
    }
}

}  // namespace engine
