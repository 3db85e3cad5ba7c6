#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/scene/Transform.h"
#include "engine/tweens/Tween.h"

// Components that rotate their object.
namespace ui {

// Spins while something is awaited, then slows down and stops upright or upside down.
class RotateAnimationWithBreaking : public engine::Component {
public:
    void StartRotate();
    void StopRotate();

    void OnEnabled() override;
    void OnDisabled() override { state = State::Still; }
    void OnUpdate() override;

private:
    enum class State { Still, Spinning, Braking };

    // Returns the sign of all angles, which determines the direction of the rotation.
    float GetWay() const { return reverse ? -1.0f : 1.0f; }

    bool reverse = false;
    float speed = 30;       // degrees a second
    float stopTime = 0.5f;  // in seconds, for slowing down
    State state = State::Still;
    float currVelocity = 0;
    float targetAngle = 180;
    float currentAngle = 0;

    ENGINE_CLASS(RotateAnimationWithBreaking, (engine::Component),
                 (reverse, speed, stopTime, StartRotate, StopRotate))
};

// Rotates its object for as long as it is enabled.
class RotateAnimation : public engine::Component {
public:
    // These two fade the CanvasGroup on the same object.
    engine::Tween Show(bool isAnimation) { return Fade(1, isAnimation); }
    engine::Tween Hide(bool isAnimation) { return Fade(0, isAnimation); }

    void OnEnabled() override;
    void OnDisabled() override { tween.Kill(); }

private:
    engine::Tween Fade(float end, bool isAnimation);

    bool random = false;  // starts at a random angle
    float duration = 1;
    glm::vec3 rotation{0};  // degrees per duration, about the local axes
    engine::Tween tween, tweenFade;

    ENGINE_CLASS(RotateAnimation, (engine::Component), (random, duration, rotation))
};

// Rotates its object continuously, at two seconds per turn.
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
