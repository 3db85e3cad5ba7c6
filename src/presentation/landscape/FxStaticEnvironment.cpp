/*
 * Pauses and resumes one particle system with the game's pause events, and ignores them if none is
 * set.
 */
#include "presentation/landscape/FxStaticEnvironment.h"

#include "engine/types/DefineType.h"

namespace presentation {

ENGINE_TYPE(FxStaticEnvironment);

void FxStaticEnvironment::Init(battle::QuestGame& game) {
    // Init may run again, and a second subscription would handle each event twice.
    subscriptions.Clear();
    subscriptions.AddView<&FxStaticEnvironment::OnGamePauseEvent>(game.Mediator(), this);
}

void FxStaticEnvironment::OnGamePauseEvent(const battle::GamePauseEvent& event) {
    if (!mainParticleSystem) return;
    if (event.paused && !mainParticleSystem->IsPaused())
        mainParticleSystem->Pause();
    else if (!event.paused && !mainParticleSystem->IsPlaying())
        mainParticleSystem->Play();
}

}  // namespace presentation
