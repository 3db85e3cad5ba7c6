/*
 * Shows a puddle near the squad and replaces it at intervals with a new one at the squad's current
 * position, leaving smoke at the old place. Show has to come first, because it supplies the battle
 * and the effect system that the other methods use once there is a puddle.
 */
#include "presentation/effects/PuddleSceneObject.h"

#include "engine/Engine.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/Vectors.h"
#include "presentation/effects/FXSystem.h"

namespace presentation {

ENGINE_TYPE(PuddleSceneObject);

namespace {

// In seconds. Time during a pause isn't counted.
constexpr float aliveTime = 5;
// Relative to the squad's position.
constexpr glm::vec3 puddleOffset(0, 0.05f, 4);

}  // namespace

void PuddleSceneObject::Show(battle::QuestGame& newGame) {
    game = &newGame;
    system = game->GetSystem<FXSystem>();
    ShowPuddle();
}

void PuddleSceneObject::ShowPuddle() {
    if (currentPuddle) return;
    currentPuddle = system->Play(puddle.Get(), ToVector(game->CurrentFrame->SquadPosition()) + puddleOffset,
                                 nullptr, Placement::Global);
}

void PuddleSceneObject::OnUpdate() {
    // Testing currentPuddle first also protects the use of game, which is unset until Show.
    if (!currentPuddle || game->IsPaused() || game->IsComplete()) return;
    currentAliveTime += engine::Engine::Get().time.frame;
    if (currentAliveTime < aliveTime) return;
    currentAliveTime = 0;
    // Hide has to run first, because ShowPuddle does nothing while there is a current puddle.
    Hide();
    ShowPuddle();
}

void PuddleSceneObject::Hide() {
    if (!currentPuddle) return;
    // The smoke needs the puddle's position, so it is played before the puddle ends.
    system->Play(smoke.Get(), currentPuddle->GetTransform().GetPosition(), nullptr, Placement::Global);
    EndFx(currentPuddle);
}

void PuddleSceneObject::Destroy() {
    // The puddle was started without an owner, so it has to be ended separately from this object.
    Hide();
    engine::Destroy(&GetSceneObject());
}

}  // namespace presentation
