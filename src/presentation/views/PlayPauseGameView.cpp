#include "presentation/views/PlayPauseGameView.h"

#include "engine/types/DefineType.h"

namespace presentation {

ENGINE_TYPE(PlayPauseGameView);

void PlayPauseGameView::OnGamePause(bool paused) {
    for (const auto& system : passiveFx) {
        // What has ended stays so, with all behind it.
        if (!system || !system->IsAlive() || system->IsStopped()) return;
        if (paused && !system->IsPaused()) system->Pause();
        if (!paused && !system->IsPlaying()) system->Play();
    }
}

}  // namespace presentation
