#pragma once

#include "battle/stepping/EcsSystems.h"

namespace battle {

class DamageEffectsSystem;
class QuestGame;

// Moves the squad's reference position while all living heroes march.
class SquadPositionSystem : public IEcsSystem, public IEcsSimulateSystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 6); }
    void Inject(Injector& inject) override;

    void Simulate(GameFrame& frame) override;

private:
    static bool IsSquadMove(GameFrame& frame);

    Ptr<QuestGame> game;
    Ptr<DamageEffectsSystem> damageEffectsSystem;
};

}  // namespace battle
