#pragma once

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

// Small components that react to a single event of their object.
namespace foundation {

class DestroyWhenDisable : public engine::Component {
public:
    void OnDisabled() override { engine::Destroy(&GetSceneObject()); }

    ENGINE_CLASS(DestroyWhenDisable, (engine::Component))
};

// Activates and deactivates targetObject together with the object of this component.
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

// Sets the shadow distance while its object is active, and restores the previous one afterwards.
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
