#pragma once

#include "battle/combat/abilities/SurvivalBoosters.h"

namespace battle {

class SurvivalDistanceSystem;

// Always offers a booster once the run has reached a certain distance. Each takes a while to be ready.
class SurvivalBoostersSystem : public SurvivalBoosters {
public:
    using SurvivalBoosters::SurvivalBoosters;

    void Inject(Injector& inject) override;
    void Simulate(GameFrame& frame) override;
    void Execute(const Command& command) override;
    // Starts the booster immediately, and leaves the offer as it is.
    void GenerateOrActivateBooster(GlobalAbilityEnum booster) override;

protected:
    void State(base::Archive& ar) override;

private:
    void GenerateBooster();
    void SetCooldown();

    Ptr<SurvivalDistanceSystem> distanceSystem;
    bool firstBoosterGeneration = false;
};

}  // namespace battle
