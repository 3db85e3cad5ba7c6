#pragma once

#include <array>
#include <cstdint>

#include "engine/types/Describe.h"

namespace engine {

class SceneObject;
class Transform;

// A piece of behaviour or looks of a scene object. Its hooks run in the order in which they stand here; an
// error that leaves one is logged, and the frame goes on.
class Component : public Object {
public:
    ~Component() override { End(); }

    // Once, when the object becomes active for the first time;
    // components of parents come before those of children.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    // Once, before the first update.
    virtual void OnStart() {}
    virtual void OnFixedUpdate() {}
    virtual void OnUpdate() {}
    // Once a frame between updates and late updates, each for all components before the next: animators,
    // particles and trails, virtual cameras, and what turns to the camera.
    virtual void OnAnimate() {}
    virtual void OnSimulate() {}
    virtual void OnAim() {}
    virtual void OnFace() {}
    virtual void OnLateUpdate() {}
    virtual void OnDisabled() {}
    // For every component that was created, hidden or not.
    virtual void OnDestroyed() {}

    // The object, or one above it, has another parent.
    virtual void OnParentChanged() {}
    virtual void OnChildrenChanged() {}
    // The own rectangle's width or height changed, also through a parent.
    virtual void OnRectSizeChanged() {}
    // A canvas group here or above changed, or the parent did.
    virtual void OnCanvasGroupChanged() {}
    virtual void OnAppPaused(bool) {}
    virtual void OnAppFocused(bool) {}

    SceneObject& GetSceneObject() const { return *object; }
    Transform& GetTransform() const;

    // The component's own switch. Switched off it gets no updates; its routines go on.
    void SetEnabled(bool value);
    bool IsEnabled() const { return enabled; }
    // Switched on, and its object active in the hierarchy.
    bool IsActive() const;

    bool IsCreated() const { return isCreated; }

    void FieldsSet() override;

private:
    friend class ComponentLists;
    friend class SceneObject;
    friend void DestroyNow(SceneObject* object);
    friend void DestroyNow(Component* component);

    // Runs the hooks that lead from the component's state to the one that its switches ask for.
    void FollowSwitches();
    void End();

    SceneObject* object = nullptr;
    bool enabled = true;
    bool isCreated = false;
    bool isRunning = false;  // between enabled and disabled
    bool isStarted = false;
    bool isEnding = false;
    // Where ComponentLists keeps it.
    bool isListed = false;
    size_t listedType = 0;
    std::array<uint32_t, 8> places{};

    ENGINE_CLASS(Component, (Object), (enabled))
};

}  // namespace engine
