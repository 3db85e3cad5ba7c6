#include "presentation/views/PlayPauseGameView.h"

#include "engine/types/DefineType.h"

namespace presentation {

ENGINE_TYPE(PlayPauseGameView);

void PlayPauseGameView::OnGamePause(bool paused) {
    for (const auto& system : passiveFx) {
        // If an effect has ended, all later ones in the list are skipped, too.
        if (!system || !system->IsAlive() || system->IsStopped()) return;
        if (paused && !system->IsPaused()) system->Pause();
        if (!paused && !system->IsPlaying()) system->Play();
    }
}

}  // namespace presentation
