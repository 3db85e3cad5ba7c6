/*
 * Two small components that vary or move props: one acts once on creation, the other on each
 * update.
 */
#include "presentation/landscape/Props.h"

#include <glm/trigonometric.hpp>

#include "engine/Engine.h"
#include "engine/animation/Animator.h"
#include "engine/core/Names.h"
#include "engine/core/Random.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"

namespace presentation {

ENGINE_TYPE(AnimatedEnvironmentEntity);
ENGINE_TYPE(SceneObjectRotator);

void AnimatedEnvironmentEntity::OnCreated() {
    static const int AsyncOffset = engine::GetNameId("AsyncOffset");
    // Objects without an animator are left alone.
    if (auto* animator = GetSceneObject().FindComponent<engine::Animator>())
        animator->Set(AsyncOffset, engine::RandomFloat());
}

void SceneObjectRotator::OnUpdate() {
    const float turn = glm::radians(rotateSpeed * engine::Engine::Get().time.frame);
    // Multiplying from the left turns around the vertical axis even if the object is tilted. At 90
    // degrees per second, a frame of 0.02 seconds adds 1.8 degrees.
    GetTransform().SetRotation(glm::angleAxis(turn, glm::vec3(0, 1, 0)) * GetTransform().GetRotation());
}

}  // namespace presentation
