#pragma once

#include "engine/scene/Component.h"

namespace engine {

// Fades a part of an interface, and switches its touches on and off.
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
    // Calls OnCanvasGroupChanged() on everything here and below.
    void Tell();

    float alpha = 1;
    // Whether controls below accept input.
    bool interactable = true;
    // Whether touches hit the graphics below, instead of going through them.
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
