#pragma once

#include "battle/stepping/QuestGame.h"
#include "battle/stepping/StreamPlaybackSystem.h"

namespace presentation {

// Sends TipSpellCastEvent before a replay casts a hero's spell, so that a hand can point at the hero.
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
