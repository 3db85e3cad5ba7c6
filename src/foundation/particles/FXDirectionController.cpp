/*
 * Keeps an effect stretched between two positions. SetTargets() only moves the three parts, in
 * world space; OnUpdate() derives their rotation and scale anew each frame from where the parts
 * are by then. If a part is missing, both do nothing, but StopEffect() still works.
 */
#include "foundation/particles/FXDirectionController.h"

#include <glm/geometric.hpp>

#include "engine/particles/ParticleSystem.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"

namespace foundation {

ENGINE_TYPE(FXDirectionController);

namespace {

constexpr float secondsToEnd = 7;
// The length of the object "line" at scale 1.
constexpr float lineLength = 10;

// Both positions are local, so they are comparable only if the parts share a parent. Closer than
// 1e-5 the old rotation stays, because normalizing a zero vector gives NaN.
void TurnAway(engine::Transform& part, const glm::vec3& from) {
    const glm::vec3 way = part.GetLocalPosition() - from;
    if (glm::length(way) > 1e-5f) part.SetLocalRotation(engine::LookRotation(glm::normalize(way)));
}

}  // namespace

void FXDirectionController::OnStart() {
    if (!IsWhole()) SetEnabled(false);
}

void FXDirectionController::OnUpdate() {
    if (!IsWhole()) return;
    engine::Transform& startPlace = start->GetTransform();
    engine::Transform& linePlace = line->GetTransform();
    const engine::Transform& goal = target->GetTransform();
    TurnAway(startPlace, goal.GetLocalPosition());
    TurnAway(linePlace, goal.GetLocalPosition());
    // A distance of 25 gives 25 / 10 = 2.5 on all three axes, so the parts get thicker as well as
    // longer.
    const glm::vec3 scale(glm::distance(linePlace.GetPosition(), goal.GetPosition()) / lineLength);
    linePlace.SetLocalScale(scale);
    startPlace.SetLocalScale(scale);
}

void FXDirectionController::SetTargets(const glm::vec3& from, const glm::vec3& to) {
    if (!IsWhole()) return;
    start->GetTransform().SetPosition(from);
    line->GetTransform().SetPosition(from);
    target->GetTransform().SetPosition(to);
}

void FXDirectionController::StopEffect(engine::SceneObject* puddle) {
    for (const engine::SceneObject* part : {&GetSceneObject(), puddle})
        if (auto* particles = part ? part->FindComponent<engine::ParticleSystem>() : nullptr)
            particles->StopEmitting();
    // The delay gives particles that are already in the air time to finish. The puddle itself
    // isn't destroyed here.
    engine::Destroy(&GetSceneObject(), secondsToEnd);
}

}  // namespace foundation
