#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/core/Event.h"
#include "engine/input/PointerHandlers.h"
#include "ui/controls/RectTransformExtension.h"

namespace ui {

// Hands on what pointers do to it.
class PointerEventRedirect : public engine::RectComponent,
                             public engine::IPointerUpHandler,
                             public engine::IPointerDownHandler,
                             public engine::IPointerClickHandler {
public:
    // One handler each, set whole.
    engine::Event<engine::PointerEvent&> onPointerClick, onPointerDown, onPointerUp;

    void OnPointerUp(engine::PointerEvent& event) override { onPointerUp(event); }
    void OnPointerDown(engine::PointerEvent& event) override { onPointerDown(event); }
    void OnPointerClick(engine::PointerEvent& event) override { onPointerClick(event); }

    ENGINE_CLASS(PointerEventRedirect, (engine::RectComponent, engine::IPointerUpHandler,
                                        engine::IPointerDownHandler, engine::IPointerClickHandler))
};

// Keeps touches from everything but one target, which hears of them itself. Its template: the lock covers its
// canvas, its pivot in the middle, and the redirect area is anchored to the middle.
class UILockScreenEx : public engine::RectComponent, public engine::IPointerClickHandler {
public:
    // The three ways to prepare it; what isn't given is taken away. The lock stays locked, if it is, and
    // keeps its onMissClick. Lets touches on a rectangle through to the target.
    void EnableLock(engine::SceneObject* targetObject, engine::RectTransform& buttonRect,
                    engine::Event<> action, bool hasTouchLockWaitingForMessage, engine::Event<> predAction);
    // Any touch runs the actions.
    void EnableLock(engine::Event<> action, bool hasTouchLockWaitingForMessage, engine::Event<> predAction);
    // No touch does anything.
    void EnableLock();

    // The target, too, is kept from touches until it is unlocked.
    void Lock() { isLocked = true; }
    void Unlock() { isLocked = false; }
    bool IsLocked() const { return isLocked; }
    // Whatever is touched, its actions run.
    bool TakesAnyTouch() const;

    // What hears of touches in the rectangle.
    engine::Ref<engine::SceneObject> Target;
    // Without one there is no such rectangle.
    void SetFollowRect(ScreenRectProvider value);

    // Run before and after the target's own handlers, and for a click beside the rectangle. Each may be set
    // whole.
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
