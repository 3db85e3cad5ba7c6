#pragma once

#include "battle/combat/abilities/BoostersSystem.h"

namespace battle {

class RandomSystem;

// What both ways of finding boosters in a survival run share.
class SurvivalBoosters : public BoostersSystem {
public:
    SurvivalBoosters(const BoosterConfigs& configs, const BoosterConfigs& snapshot, FP bonusEnableDistance,
                     int32_t isTournament);

    void Inject(Injector& inject) override;
    int32_t IsTournament() const { return isTournament; }

protected:
    // A kind that came seldom so far, or None when there is no kind.
    GlobalAbilityEnum PickBooster();
    // The boosters can be used now.
    bool IsOpen() const;
    void DrawsState(base::Archive& ar);

    Ptr<RandomSystem> randomSystem;
    // The kind of survival run: 1 for a tournament.
    int32_t isTournament;

private:
    // By kind, in ascending order, as the available ones: how often it was picked, and its last draw.
    FastList<int32_t> boostersCount;
    FastList<FP> distribution;
};

}  // namespace battle
