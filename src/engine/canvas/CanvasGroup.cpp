/*
 * Tells the part of the tree at and below a group when its alpha or input flags change, and
 * combines the groups again whenever someone asks. No combined result is stored: the setters only
 * send OnCanvasGroupChanged() downward, and GetGroupState() climbs from an object to read the
 * current values.
 */
#include "engine/canvas/CanvasGroup.h"

#include "engine/scene/Hooks.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(CanvasGroup);

namespace {

void TellBelow(const SceneObject& object) {
    TellHook(object, Hook::CanvasGroupChanged,
             [](Component& component) { component.OnCanvasGroupChanged(); });
    // Copied, because OnCanvasGroupChanged() may move or destroy children.
    std::vector<Ref<SceneObject>> children;
    for (const auto& child : object.GetChildren()) children.emplace_back(child.get());
    for (const auto& child : children)
        if (child) TellBelow(*child);
}

}  // namespace

void CanvasGroup::SetAlpha(float value) {
    if (std::exchange(alpha, value) != value) Tell();
}
void CanvasGroup::SetInteractable(bool value) {
    if (std::exchange(interactable, value) != value) Tell();
}
void CanvasGroup::SetBlocksRaycasts(bool value) {
    if (std::exchange(blocksRaycasts, value) != value) Tell();
}
void CanvasGroup::SetIgnoreParentGroups(bool value) {
    if (std::exchange(ignoreParentGroups, value) != value) Tell();
}

void CanvasGroup::Tell() {
    if (IsCreated()) TellBelow(GetSceneObject());
}

GroupState GetGroupState(const SceneObject& object) {
    GroupState state;
    for (const SceneObject* above = &object; above; above = above->GetParent()) {
        const auto* group = above->FindComponent<CanvasGroup>();
        // A disabled group is skipped as a whole, so its ignoreParentGroups doesn't end the climb
        // either.
        if (!group || !group->IsEnabled()) continue;
        // Alphas multiply: a group with 0.5 inside another with 0.5 gives 0.25.
        state.alpha *= group->GetAlpha();
        state.interactable = state.interactable && group->IsInteractable();
        state.blocksRaycasts = state.blocksRaycasts && group->BlocksRaycasts();
        // Comes after the group's own values are applied, so only the groups above it are left
        // out.
        if (group->IgnoresParentGroups()) break;
    }
    return state;
}

}  // namespace engine
