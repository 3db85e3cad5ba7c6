#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/core/Event.h"
#include "engine/input/PointerHandlers.h"
#include "ui/controls/RectTransformExtension.h"

namespace ui {

// Raises events for the pointer events that it receives.
class PointerEventRedirect : public engine::RectComponent,
                             public engine::IPointerUpHandler,
                             public engine::IPointerDownHandler,
                             public engine::IPointerClickHandler {
public:
    // Each has a single handler: use Set(), not Add().
    engine::Event<engine::PointerEvent&> onPointerClick, onPointerDown, onPointerUp;

    void OnPointerUp(engine::PointerEvent& event) override { onPointerUp(event); }
    void OnPointerDown(engine::PointerEvent& event) override { onPointerDown(event); }
    void OnPointerClick(engine::PointerEvent& event) override { onPointerClick(event); }

    ENGINE_CLASS(PointerEventRedirect, (engine::RectComponent, engine::IPointerUpHandler,
                                        engine::IPointerDownHandler, engine::IPointerClickHandler))
};

// Blocks all touches except those on one target, and passes these on to it. In the template, the lock covers
// its canvas with its pivot in the middle, and the redirect area is anchored to the middle.
class UILockScreenEx : public engine::RectComponent, public engine::IPointerClickHandler {
public:
    // Lets touches on buttonRect through to the target. Each EnableLock() replaces the target and both
    // actions, but keeps onMissClick and a lock set by Lock().
    void EnableLock(engine::SceneObject* targetObject, engine::RectTransform& buttonRect,
                    engine::Event<> action, bool hasTouchLockWaitingForMessage, engine::Event<> predAction);
    // Any touch runs the actions.
    void EnableLock(engine::Event<> action, bool hasTouchLockWaitingForMessage, engine::Event<> predAction);
    // No touch does anything.
    void EnableLock();

    // Until Unlock(), not even the target receives touches.
    void Lock() { isLocked = true; }
    void Unlock() { isLocked = false; }
    bool IsLocked() const { return isLocked; }
    // Whether a tap anywhere runs the actions.
    bool TakesAnyTouch() const;

    // Receives the touches in the rectangle of SetFollowRect().
    engine::Ref<engine::SceneObject> Target;
    // Without a rectangle, Target receives taps anywhere.
    void SetFollowRect(ScreenRectProvider value);

    // Raised before the target's handlers, after them, and for taps beside the rectangle. One handler each.
    engine::Event<> onPredPointerClick, onPointerClick, onMissClick;

    void OnPointerClick(engine::PointerEvent& event) override;
    void OnCreated() override;
    void OnLateUpdate() override { UpdateFollow(); }

private:
    void UpdateFollow();
    void ClickTarget(engine::PointerEvent& event);
    void PressTarget(engine::PointerEvent& event);
    void ReleaseTarget(engine::PointerEvent& event);

    engine::Ref<PointerEventRedirect> redirect;
    ScreenRectProvider followRect;
    bool isLocked = false;

    ENGINE_CLASS(UILockScreenEx, (engine::RectComponent, engine::IPointerClickHandler), (redirect))
};

}  // namespace ui
