#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/scene/Transform.h"
#include "engine/tweens/Tween.h"

// What turns by itself.
namespace ui {

// Waits for something, and then comes softly to rest, upright or upside down.
class RotateAnimationWithBreaking : public engine::Component {
public:
    void StartRotate();
    void StopRotate();

    void OnEnabled() override;
    void OnDisabled() override { state = State::Still; }
    void OnUpdate() override;

private:
    enum class State { Still, Spinning, Braking };

    // The other way round all angles are mirrored.
    float GetWay() const { return reverse ? -1.0f : 1.0f; }

    bool reverse = false;
    float speed = 30;       // degrees a second
    float stopTime = 0.5f;  // seconds of the brake
    State state = State::Still;
    float currVelocity = 0;
    float targetAngle = 180;
    float currentAngle = 0;

    ENGINE_CLASS(RotateAnimationWithBreaking, (engine::Component),
                 (reverse, speed, stopTime, StartRotate, StopRotate))
};

// Turns as long as it is there.
class RotateAnimation : public engine::Component {
public:
    // These fade the group on its object.
    engine::Tween Show(bool isAnimation) { return Fade(1, isAnimation); }
    engine::Tween Hide(bool isAnimation) { return Fade(0, isAnimation); }

    void OnEnabled() override;
    void OnDisabled() override { tween.Kill(); }

private:
    engine::Tween Fade(float end, bool isAnimation);

    bool random = false;  // begins at any angle
    float duration = 1;
    glm::vec3 rotation{0};  // degrees in that time, about the local axes
    engine::Tween tween, tweenFade;

    ENGINE_CLASS(RotateAnimation, (engine::Component), (random, duration, rotation))
};

// A turn in two seconds.
class PauseElement : public engine::Component {
public:
    void OnEnabled() override;
    void OnDisabled() override { tween.Kill(); }

private:
    bool reverse = false;
    engine::Tween tween;

    ENGINE_CLASS(PauseElement, (engine::Component), (reverse))
};

}  // namespace ui
