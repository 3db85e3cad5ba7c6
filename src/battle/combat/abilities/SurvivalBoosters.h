#pragma once

#include "battle/combat/abilities/BoostersSystem.h"

namespace battle {

class RandomSystem;

// The base of the two systems that offer boosters in survival runs.
class SurvivalBoosters : public BoostersSystem {
public:
    SurvivalBoosters(const BoosterConfigs& configs, const BoosterConfigs& snapshot, FP bonusEnableDistance,
                     int32_t isTournament);

    void Inject(Injector& inject) override;
    int32_t IsTournament() const { return isTournament; }

protected:
    // Picks a random booster, preferably one that was rarely picked so far. None if no booster is available.
    GlobalAbilityEnum PickBooster();
    // Whether an offered booster can be used now.
    bool IsOpen() const;
    void DrawsState(base::Archive& ar);

    Ptr<RandomSystem> randomSystem;
    // The kind of survival run: 1 for a tournament.
    int32_t isTournament;

private:
    // For each of availableBoosters: how often it was picked, and the last random number drawn for it.
    FastList<int32_t> boostersCount;
    FastList<FP> distribution;
};

}  // namespace battle
