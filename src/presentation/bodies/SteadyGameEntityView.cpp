#include "presentation/bodies/SteadyGameEntityView.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "battle/combat/DamageEffectsSystem.h"
#include "engine/Engine.h"
#include "engine/types/DefineType.h"
#include "presentation/Vectors.h"

namespace presentation {

ENGINE_TYPE(SteadyGameEntityView);

namespace {

// Larger distances aren't interpolated. They occur after a jump or a restore, and before the battle starts.
constexpr float farthest = 0.3f;
constexpr float pushLength = 0.3f;
// A push fades and a picture leans by these multiples of the remaining distance per second.
constexpr float pushFading = 15;
constexpr float leaning = 12;

}  // namespace

engine::SceneObject& SteadyGameEntityView::GetGround(engine::SceneObject& body) {
    engine::SceneObject* const ground = body.FindChild("Ground");
    return ground ? *ground : body;
}

void SteadyGameEntityView::OnRegister() {
    Subscribe<&SteadyGameEntityView::OnHit>(this);
    push = {};
    lean = 0;
    step = -1;
}

void SteadyGameEntityView::OnHit(const battle::HitEvent& event) {
    battle::GameFrame& frame = *game->CurrentFrame;
    if (!frame.GetConfig(event.entityRef)) return;
    const battle::GameEntity& unit = *frame.GetGameEntity(entityRef);
    using battle::DamageEffectsSystem;
    if (DamageEffectsSystem::HasImmunity(unit.DamageEffectComponent, battle::EntityTypes::KnockBackEffect))
        return;
    glm::vec3 away =
        ToVector(unit.GetPosition()) - ToVector(frame.GetGameEntity(event.entityRef)->GetPosition());
    away.y = 0;
    if (const float length = glm::length(away); length > 0.01f) push = away * (pushLength / length);
}

void SteadyGameEntityView::FollowSteps(const battle::GameEntity& unit) {
    const float progress = engine::Engine::Get().GetStepShare();
    const int32_t steps = game->FrameCount() - step;
    // No new step has run. If the progress has started over, the battle is paused, so show the last position.
    if (steps == 0) {
        share = progress < share ? 1 : progress;
        return;
    }
    const glm::vec3 place = ToVector(unit.TransformComponent.position);
    // If several steps ran in one frame, only the last of them is interpolated.
    before = step < 0 ? place : glm::mix(now, place, 1 - 1 / static_cast<float>(steps));
    now = place;
    share = progress;
    step = game->FrameCount();
}

glm::vec3 SteadyGameEntityView::FindWay() {
    if (!game->CurrentFrame->GetConfig(entityRef)) return {};
    FollowSteps(*game->CurrentFrame->GetGameEntity(entityRef));
    glm::vec3 way = glm::mix(before, now, share) - GetTransform().GetPosition();
    way.y = 0;
    if (glm::length(way) > farthest) way = {};
    push *= std::exp(-pushFading * engine::Engine::Get().time.frame);
    return way + push;
}

void SteadyGameEntityView::OnFace() {
    if (!game || !picture) return;
    const engine::Transform& body = GetTransform();
    const glm::vec3 way = body.ToLocal(body.GetPosition() + FindWay());
    if (ground) ground->SetLocalPosition(way);
    // Smoothed, because shooters turn to another target abruptly.
    const glm::vec3 place = picture->GetLocalPosition();
    lean = glm::mix(lean, place.x, std::min(leaning * engine::Engine::Get().time.frame, 1.0f));
    shift = way + glm::vec3(lean - place.x, 0, 0);
    picture->SetLocalPosition(place + shift);
}

void SteadyGameEntityView::TakeBack() {
    if (picture && shift != glm::vec3(0)) picture->SetLocalPosition(picture->GetLocalPosition() - shift);
    shift = {};
}

}  // namespace presentation
