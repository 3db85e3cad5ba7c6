/*
 * Copies the simulated state of the frame's units into their visuals and moves the bodies part of
 * the way there. Follow fills a working copy of the visual, Move applies it to the transform, and
 * Visualize stores the copy once simulation is available. Units without a body are passed over.
 */
#include "presentation/bodies/VisualMovingSystem.h"

#include <algorithm>

#include "battle/stepping/SimulationEvents.h"
#include "engine/Engine.h"
#include "engine/scene/Transform.h"
#include "presentation/Vectors.h"
#include "presentation/bodies/VisualFactorySystem.h"

namespace presentation {
namespace {

// A body approaches its unit by this multiple of their distance per second.
constexpr float smoothing = 25;

EntityVisual Follow(EntityVisual visual, const battle::GameEntity& unit) {
    visual.rotation = unit.TransformComponent.rotation;
    visual.position = unit.TransformComponent.position;
    visual.IsMoving = unit.MoveComponent.IsMoving;
    visual.IsDead = unit.HealthComponent.IsDead();
    visual.IsActiveInGame = unit.ParametersComponent.IsActiveInGame;
    if (!visual.IsDead && visual.IsActiveInGame) visual.UpdateVisualMoving = visual.IsMoving;
    return visual;
}

void Move(EntityVisual& visual, engine::Transform& transform, float share) {
    if (visual.trigger) return;
    // The first move goes the whole way, so a new body doesn't glide in from where it was placed.
    if (std::exchange(visual.IsFirstInit, false)) share = 1;
    const glm::vec3 present = transform.GetPosition();
    glm::vec3 target = ToVector(visual.position);
    // The unit's own height is ignored: a heightOffset of 2 puts the body at y = 2, while 0 leaves
    // it at its present height.
    target.y = visual.heightOffset > 0 ? visual.heightOffset : present.y;
    transform.SetPosition(glm::mix(present, target, share));
    transform.SetRotation(glm::slerp(transform.GetRotation(), ToRotation(visual.rotation), share));
}

}  // namespace

void VisualMovingSystem::Inject(battle::Injector& inject) { inject(game, visualFactorySystem); }

void VisualMovingSystem::Visualize() {
    if (!game->IsValid || game->CurrentFrame->Disposed()) return;
    battle::GameFrame& frame = *game->CurrentFrame;
    // Clamped so that a long frame can't overshoot: 0.02 s gives 0.5, but 0.1 s would give 2.5 and
    // is cut to 1.
    const float share = std::clamp(engine::Engine::Get().time.frame * smoothing, 0.0f, 1.0f);
    // Before the battle starts "visual" isn't stored, so IsFirstInit stays set and nothing is smoothed.
    const bool remembers = game->SimulateAvailable();
    for (const battle::EntityRef& unit : frame.CurrentEntities) {
        const auto body = unit.IsValid() ? visualFactorySystem->GetVisual(unit) : nullptr;
        if (!body || !body->GetVisualBody()) continue;
        EntityVisual visual = Follow(body->visual, *frame.GetGameEntity(unit));
        Move(visual, body->GetVisualBody()->GetTransform(), share);
        if (!remembers) continue;
        // Stored after Move, which clears IsFirstInit in the copy.
        body->visual = visual;
        if (!visual.IsDead && visual.IsActiveInGame)
            frame.Send(unit, battle::MoveEvent{visual.UpdateVisualMoving});
    }
}

}  // namespace presentation
