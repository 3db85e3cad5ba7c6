#pragma once

#include "engine/scene/Component.h"

namespace presentation {

// Lets copies of an animated thing not move in step: their animator's "AsyncOffset" differs.
class AnimatedEnvironmentEntity : public engine::Component {
public:
    void OnCreated() override;

private:
    ENGINE_CLASS(AnimatedEnvironmentEntity, (engine::Component))
};

// Turns its object about the upright axis, so many degrees a second.
class SceneObjectRotator : public engine::Component {
public:
    void OnUpdate() override;

private:
    float rotateSpeed = 0;

    ENGINE_CLASS(SceneObjectRotator, (engine::Component), (rotateSpeed))
};

}  // namespace presentation
