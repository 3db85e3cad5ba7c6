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
    // Picks a random booster, preferably one that was rarely picked so far. None if there are no kinds.
    GlobalAbilityEnum PickBooster();
    // Whether an offered booster can be used now.
    bool IsOpen() const;
    void DrawsState(base::Archive& ar);

    Ptr<RandomSystem> randomSystem;
    // The kind of survival run: 1 for a tournament.
    int32_t isTournament;

private:
    // How often each booster was picked, and the number last drawn for it. In the order of availableBoosters.
    FastList<int32_t> boostersCount;
    FastList<FP> distribution;
};

}  // namespace battle
