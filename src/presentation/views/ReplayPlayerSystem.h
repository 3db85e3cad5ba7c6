#pragma once

#include "battle/stepping/QuestGame.h"
#include "battle/stepping/StreamPlaybackSystem.h"

namespace presentation {

// Points at the hero whose spell a replay is about to cast.
class ReplayPlayerSystem : public battle::IEcsSystem, public battle::IEcsSimulateSystem {
public:
    void Inject(battle::Injector& inject) override { inject(game, stream); }
    void Simulate(battle::GameFrame& frame) override;

private:
    static void Tip(battle::GameFrame& frame, battle::HeroEnum kind);

    battle::Ptr<battle::QuestGame> game;
    battle::Ptr<battle::StreamPlaybackSystem> stream;
};

}  // namespace presentation
