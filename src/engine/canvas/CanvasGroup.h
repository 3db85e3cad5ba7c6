#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Fades a part of an interface, and enables or disables its input.
class CanvasGroup : public Component {
public:
    float GetAlpha() const { return alpha; }
    bool IsInteractable() const { return interactable; }
    bool BlocksRaycasts() const { return blocksRaycasts; }
    bool IgnoresParentGroups() const { return ignoreParentGroups; }
    void SetAlpha(float value);
    void SetInteractable(bool value);
    void SetBlocksRaycasts(bool value);
    void SetIgnoreParentGroups(bool value);

    void OnEnabled() override { Tell(); }
    void OnDisabled() override { Tell(); }

private:
    void OnFieldsLoaded() override { Tell(); }
    // Calls OnCanvasGroupChanged() on the components of this object and of all objects inside it.
    void Tell();

    float alpha = 1;
    // Whether the controls in the group accept input.
    bool interactable = true;
    // Whether touches hit the graphics in the group, instead of going through them.
    bool blocksRaycasts = true;
    bool ignoreParentGroups = false;

    ENGINE_CLASS(CanvasGroup, (Component),
                 (alpha, interactable, blocksRaycasts, ignoreParentGroups, SetAlpha, SetInteractable,
                  SetBlocksRaycasts))
};

// The combined state of all groups at and above an object.
struct GroupState {
    float alpha = 1;
    bool interactable = true;
    bool blocksRaycasts = true;
};
GroupState GetGroupState(const SceneObject& object);

}  // namespace engine
