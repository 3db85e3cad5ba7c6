#pragma once

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

// Components that do one thing when something happens to their object.
namespace foundation {

class DestroyWhenDisable : public engine::Component {
public:
    void OnDisabled() override { engine::Destroy(&GetSceneObject()); }

    ENGINE_CLASS(DestroyWhenDisable, (engine::Component))
};

// Switches another object on and off with its own.
class DirectActivate : public engine::Component {
public:
    void OnEnabled() override { Switch(true); }
    void OnDisabled() override { Switch(false); }

private:
    void Switch(bool value) {
        if (targetObject) targetObject->SetActive(value);
    }

    engine::Ref<engine::SceneObject> targetObject;

    ENGINE_CLASS(DirectActivate, (engine::Component), (targetObject))
};

// Draws shadows as far as it says while it is there.
class ShadowDistanceSaver : public engine::Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    float distance = 0;
    float previous = 0;

    ENGINE_CLASS(ShadowDistanceSaver, (engine::Component), (distance))
};

class TransformEventHandler : public engine::Component {
public:
    engine::Event<> eventChangedChildCount;

    void OnChildrenChanged() override { eventChangedChildCount(); }

    ENGINE_CLASS(TransformEventHandler, (engine::Component))
};

}  // namespace foundation
