#pragma once

#include "engine/particles/ParticleSystem.h"
#include "presentation/bodies/GameEntityView.h"

namespace presentation {

// Pauses the permanent effects of a body together with the battle.
class PlayPauseGameView : public GameEntityView, public IGameEntityViewPause {
public:
    void OnGamePause(bool paused) override;

private:
    std::vector<engine::Ref<engine::ParticleSystem>> passiveFx;

    ENGINE_CLASS(PlayPauseGameView, (GameEntityView, IGameEntityViewPause), (passiveFx))
};

}  // namespace presentation
