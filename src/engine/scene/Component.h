#pragma once

#include <array>
#include <cstdint>

#include "engine/types/Describe.h"

namespace engine {

class SceneObject;
class Transform;

// A part of a scene object that gives it behaviour or looks. Hooks run in the order in which they are
// declared here. If one throws, the error is logged and the frame continues.
class Component : public Object {
public:
    ~Component() override { End(); }

    // Called once, when the object first becomes active. Parents are called before their children.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    // Called once, before the first update.
    virtual void OnStart() {}
    virtual void OnFixedUpdate() {}
    virtual void OnUpdate() {}
    // These four are called once a frame, between OnUpdate() and OnLateUpdate(), each on all components
    // before the next: for animators, for particles and trails, for virtual cameras, and for billboards.
    virtual void OnAnimate() {}
    virtual void OnSimulate() {}
    virtual void OnAim() {}
    virtual void OnFace() {}
    virtual void OnLateUpdate() {}
    virtual void OnDisabled() {}
    // Called if OnCreated() was called before, even if the object is inactive.
    virtual void OnDestroyed() {}

    // Called when the object or one of its ancestors has got another parent.
    virtual void OnParentChanged() {}
    virtual void OnChildrenChanged() {}
    // Called when the width or height of the object's rectangle has changed, also because of a parent.
    virtual void OnRectSizeChanged() {}
    // Called when the canvas groups of the object or its ancestors may have changed, so also after
    // OnCreated() and OnParentChanged().
    virtual void OnCanvasGroupChanged() {}
    virtual void OnAppPaused(bool) {}
    virtual void OnAppFocused(bool) {}

    SceneObject& GetSceneObject() const { return *object; }
    Transform& GetTransform() const;

    // Enables or disables the component. A disabled component gets no updates, but its routines continue.
    void SetEnabled(bool value);
    bool IsEnabled() const { return enabled; }
    // Whether the component is enabled, and its object active in the hierarchy.
    bool IsActive() const;

    bool IsCreated() const { return isCreated; }

    void FieldsSet() override;

private:
    friend class ComponentLists;
    friend class SceneObject;
    friend void DestroyNow(SceneObject* object);
    friend void DestroyNow(Component* component);

    // Calls the hooks that are due after the component or its object was enabled or disabled.
    void FollowSwitches();
    void End();

    SceneObject* object = nullptr;
    bool enabled = true;
    bool isCreated = false;
    bool isRunning = false;  // between OnEnabled and OnDisabled
    bool isStarted = false;
    bool isEnding = false;
    // The indices of the component in ComponentLists.
    bool isListed = false;
    size_t listedType = 0;
    std::array<uint32_t, 8> places{};

    ENGINE_CLASS(Component, (Object), (enabled))
};

}  // namespace engine
