#include "presentation/landscape/GateEntity.h"

#include <glm/geometric.hpp>

#include "engine/Engine.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"
#include "presentation/PresentationEvents.h"
#include "presentation/Vectors.h"

namespace presentation {

ENGINE_TYPE(GateEntity);

void GateEntity::Init(battle::QuestGame& newGame) {
    game = &newGame;
    active = hasLooked = false;
    currentTime = 0;
    animator->SetEnabled(true);
    animator->Play("Default");
    subscriptions.Clear();
    subscriptions.AddView<&GateEntity::OnGamePause>(game->Mediator(), this);
    if (currentGate != Gate::StartGate) return;
    subscriptions.AddView<&GateEntity::OnPlayGame>(game->Mediator(), this);
    // In a restored battle, a gate may be placed only after PlayGameEvent was sent.
    if (game->Restored && game->GamePlaying) OnPlayGame({});
}

void GateEntity::Deactivate() {
    subscriptions.Clear();
    game = {};
}

// PlayGameEvent may be sent more than once.
void GateEntity::OnPlayGame(const battle::PlayGameEvent&) {
    if (std::exchange(active, true)) return;
    animator->Play(game->Restored ? "Opened" : "Open");
}

void GateEntity::OnGamePause(const battle::GamePauseEvent& event) { animator->SetEnabled(!event.paused); }

void GateEntity::OnUpdate() {
    if (currentGate != Gate::EndGate || active || !game) return;
    currentTime += engine::Engine::Get().time.frame;
    // A restored battle may begin at the gate, which was open when the battle was interrupted.
    const bool wasOpen = game->Restored && !std::exchange(hasLooked, true);
    if (currentTime < timeStep && !wasOpen) return;
    currentTime = 0;
    const glm::vec3 squad = ToVector(game->CurrentFrame->SquadPosition());
    if (glm::distance(squad, GetTransform().GetPosition()) > triggerDistance) return;
    animator->Play(wasOpen ? "Opened" : "Open");
    active = true;
}

void GateEntity::PlaySound(engine::AnimationEvent* marker) {
    if (!game) return;
    auto* const preset =
        marker && marker->object ? engine::As<foundation::ClipPreset>(marker->object.Get()) : nullptr;
    game->Send(PlayGlobalSoundEvent{preset, foundation::Priority::HIGH_PRIORITY});
}

}  // namespace presentation
