#pragma once

#include "engine/scene/Component.h"

namespace presentation {

// Sets "AsyncOffset" of its animator to a random value, so that copies of an object don't move in step.
class AnimatedEnvironmentEntity : public engine::Component {
public:
    void OnCreated() override;

private:
    ENGINE_CLASS(AnimatedEnvironmentEntity, (engine::Component))
};

// Rotates its object around the vertical axis, in degrees per second.
class SceneObjectRotator : public engine::Component {
public:
    void OnUpdate() override;

private:
    float rotateSpeed = 0;

    ENGINE_CLASS(SceneObjectRotator, (engine::Component), (rotateSpeed))
};

}  // namespace presentation
