/*
 * Covers the canvas and decides what happens to each touch. With a rectangle to follow, the
 * redirect area lies over it and forwards press, release and click to Target, while clicks that
 * reach the lock itself count as misses. Without one, the redirect area is inactive and a click
 * anywhere goes to ClickTarget. The EnableLock() overloads build on each other, from the one that
 * resets everything to the one with a target.
 */
#include "ui/graphics/UILockScreenEx.h"

#include "engine/input/EventSystem.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "ui/controls/RectUtils.h"

namespace ui {

ENGINE_TYPE(PointerEventRedirect);
ENGINE_TYPE(UILockScreenEx);

void UILockScreenEx::EnableLock(engine::SceneObject* targetObject, engine::RectTransform& buttonRect,
                                engine::Event<> action, bool hasTouchLockWaitingForMessage,
                                engine::Event<> predAction) {
    // This resets Target and the rectangle, so both must be set after it.
    EnableLock(std::move(action), hasTouchLockWaitingForMessage, std::move(predAction));
    Target = targetObject;
    // The camera is determined only once. If the button is destroyed, its last position is used.
    const engine::Ref camera(RectTransformExtension::FindCamera(buttonRect.GetSceneObject()));
    // SetFollowRect() calls this at once, so last is filled while the button still exists.
    SetFollowRect([button = engine::Ref(&buttonRect), camera, last = engine::Rect()]() mutable {
        if (button) last = RectTransformExtension::GetScreenRect(*button, camera.Get());
        return last;
    });
}

void UILockScreenEx::EnableLock(engine::Event<> action, bool hasTouchLockWaitingForMessage,
                                engine::Event<> predAction) {
    // Clears the old actions, so it must run before the new ones are stored.
    EnableLock();
    onPointerClick = std::move(action);
    onPredPointerClick = std::move(predAction);
    // False does not unlock: a lock that was already set stays.
    if (hasTouchLockWaitingForMessage) Lock();
}

void UILockScreenEx::EnableLock() {
    foundation::SetActiveIfNot(&GetSceneObject(), true);
    Target = nullptr;
    SetFollowRect(nullptr);
    onPointerClick.Clear();
    onPredPointerClick.Clear();
}

void UILockScreenEx::SetFollowRect(ScreenRectProvider value) {
    followRect = std::move(value);
    // While the redirect area is inactive, clicks arrive at OnPointerClick of the lock instead.
    redirect->GetSceneObject().SetActive(followRect != nullptr);
    // Places the area now, not only at the next late update.
    UpdateFollow();
}

void UILockScreenEx::UpdateFollow() {
    if (!followRect) return;
    const auto* camera = RectTransformExtension::FindCamera(GetSceneObject());
    RectUtils::SetRect(redirect->GetRect(), RectUtils::ScreenRect2LocalRect(GetRect(), followRect(), camera));
}

bool UILockScreenEx::TakesAnyTouch() const {
    // Only the heights are compared, so an area as high as the lock counts as covering it.
    const bool isWhole = !followRect || redirect->GetRect().GetSize().y >= GetRect().GetSize().y;
    return !isLocked && isWhole && onPointerClick;
}

void UILockScreenEx::OnCreated() {
    redirect->onPointerClick.Set<&UILockScreenEx::ClickTarget>(this);
    redirect->onPointerDown.Set<&UILockScreenEx::PressTarget>(this);
    redirect->onPointerUp.Set<&UILockScreenEx::ReleaseTarget>(this);
}

void UILockScreenEx::OnPointerClick(engine::PointerEvent& event) {
    // With a rectangle, a click that arrives here has missed the redirect area. onMissClick is
    // raised even while the lock is set.
    followRect ? onMissClick() : ClickTarget(event);
}

void UILockScreenEx::ClickTarget(engine::PointerEvent& event) {
    // Checked once per click: a Lock() called by onPredPointerClick takes effect from the next
    // touch.
    if (isLocked) return;
    onPredPointerClick();
    // Target is read only now, so onPredPointerClick can still replace it.
    engine::CallHandlers(Target.Get(), &engine::IPointerClickHandler::OnPointerClick, event);
    onPointerClick();
}

void UILockScreenEx::PressTarget(engine::PointerEvent& event) {
    // Reached only through the redirect area, so without a rectangle Target gets clicks but no
    // presses.
    if (!isLocked) engine::CallHandlers(Target.Get(), &engine::IPointerDownHandler::OnPointerDown, event);
}

void UILockScreenEx::ReleaseTarget(engine::PointerEvent& event) {
    if (!isLocked) engine::CallHandlers(Target.Get(), &engine::IPointerUpHandler::OnPointerUp, event);
}

}  // namespace ui
