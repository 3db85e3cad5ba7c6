/*
 * Turns a model with the sideways movement of one finger, eases it back later and reports short
 * taps. The pointer handlers start and end the drag, while OnLateUpdate does the turning: it first
 * moves the shown angle towards the target, then reads the finger to set a new target. Both the
 * smoothing and the way back write the rotation through Show, which keeps shownAngle in step with
 * the model.
 */
#include "meta/heroes/HeroInventoryControl.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/input/EventSystem.h"
#include "engine/input/Input.h"
#include "engine/input/ScreenPoints.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "ui/controls/RectTransformExtension.h"

namespace meta {

ENGINE_TYPE(HeroInventoryControl);

void HeroInventoryControl::OnStart() {
    if (modelTransform) SetModel(*modelTransform);
}

void HeroInventoryControl::SetModel(engine::Transform& model) {
    modelTransform = &model;
    firstAngles = engine::GetAngles(model.GetLocalRotation());
    shownAngle = targetAngle = currentAngle = firstAngles.y;
}

void HeroInventoryControl::OnPointerDown(engine::PointerEvent& event) {
    constexpr int fingers = 5;
    if (finger || event.pointer >= fingers) return;
    finger = event.pointer;
    returnTween.Kill();
    startPoint = lastPoint = event.position;
    // Everything starts from the angle on screen, so a model caught on its way back doesn't jump.
    initAngle = targetAngle = currentAngle = shownAngle;
    lerp = 0;
    clickTimer = 0;
    isSwipe = false;
}

void HeroInventoryControl::OnPointerUp(engine::PointerEvent& event) {
    constexpr float clickTime = 0.95f;
    if (finger != event.pointer) return;
    EndDrag();
    const bool isInside =
        buttonHitBox &&
        ui::RectTransformExtension::GetScreenRectWithPadding(*buttonHitBox).Contains(event.position);
    // Without a buttonHitBox, isInside is false and there is no click.
    if (clickTimer <= clickTime && !isSwipe && isInside) onClick();
}

void HeroInventoryControl::OnPointerExit(engine::PointerEvent& event) {
    // This also cancels the click, because OnPointerUp returns early once the finger is cleared.
    if (finger == event.pointer) EndDrag();
}

void HeroInventoryControl::OnDisabled() {
    EndDrag();
    returnTween.Kill();
}

void HeroInventoryControl::OnLateUpdate() {
    constexpr float speed = 8, end = 0.999f;
    if (!modelTransform) return;
    const float seconds = engine::Engine::Get().time.frame;
    // The steps shrink as lerp nears 1: in a frame of 1/60 second it grows by about 0.13 from 0,
    // but by 0.1 from 0.5.
    lerp += seconds * (1 - lerp * lerp) * speed;
    if (lerp < end && shownAngle != targetAngle)
        Show(std::lerp(currentAngle, targetAngle, std::clamp(lerp, 0.0f, 1.0f)));
    else if (!finger && !returnTween.IsActive() && shownAngle != firstAngles.y)
        TurnBack();
    clickTimer += seconds;
    FollowFinger();
}

void HeroInventoryControl::FollowFinger() {
    constexpr float rotationSpeed = 0.5f;  // degrees for each unit of the canvas
    if (!finger) return;
    const auto& touches = engine::Engine::Get().input.GetTouches();
    const auto touch = std::ranges::find(touches, *finger, &engine::Touch::finger);
    if (touch == touches.end() || touch->position == lastPoint) return;
    lastPoint = touch->position;
    currentAngle = shownAngle;
    lerp = 0;
    // Measured from the start of the drag: 200 pixels to the right, at 2 pixels per unit, are 100
    // units and lower the angle by 50 degrees.
    targetAngle = initAngle - (lastPoint.x - startPoint.x) / engine::GetPixelsPerUnit() * rotationSpeed;
    // Stays set until the next press, so a finger that returns to its start doesn't click.
    isSwipe |= engine::Engine::Get().eventSystem.IsDrag(startPoint, lastPoint);
}

void HeroInventoryControl::Show(float angle) {
    shownAngle = angle;
    modelTransform->SetLocalRotation(engine::RotationFromAngles({firstAngles.x, angle, firstAngles.z}));
}

// Turns the model back to its first angle, by the shorter way.
void HeroInventoryControl::TurnBack() {
    constexpr float timeout = 2, duration = 0.9f, turn = 360;
    // The remainder lies between -180 and 180. With a first angle of 0 and a shown angle of 270,
    // the tween starts at -90, which looks the same, and turns by only 90 degrees.
    const float start = firstAngles.y + std::remainder(shownAngle - firstAngles.y, turn);
    returnTween = engine::TweenValue(this, start, firstAngles.y, duration,
                                     [this](float angle) {
                                         // With the target equal to the shown angle, OnLateUpdate
                                         // has nothing to interpolate and doesn't work against the
                                         // tween.
                                         targetAngle = currentAngle = angle;
                                         Show(angle);
                                     })
                      .SetEase(engine::Ease::InOutQuad)
                      .SetDelay(timeout);
}

}  // namespace meta
