#pragma once

#include "battle/stepping/EcsSystems.h"

namespace battle {

class BehaviourSystem;
class DamageSystem;
class QuestGame;

// Closes a step: commits its results, starts deaths, adds and removes units.
class MergeFramesSystem : public IEcsSystem, public IEcsMergeSystem, public IEcsRestoreVisualSystem {
public:
    int32_t GetPriority() const override { return Priority(SystemPriority::Normal, 20); }
    void Inject(Injector& inject) override;

    void Merge(int32_t frameCount, GameFrame& frame) override;
    void MergeEntities(int32_t frameCount, GameFrame& frame);
    void RestoreVisual() override;

private:
    Ptr<QuestGame> game;
    Ptr<BehaviourSystem> behaviourSystem;
    Ptr<DamageSystem> damageSystem;
};

}  // namespace battle
