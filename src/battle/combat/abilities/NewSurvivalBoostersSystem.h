#pragma once

#include "battle/combat/abilities/SurvivalBoosters.h"

namespace battle {

// Offers the boosters that dying units drop. They can be used immediately.
class NewSurvivalBoostersSystem : public SurvivalBoosters {
public:
    using SurvivalBoosters::SurvivalBoosters;

    void Execute(const Command& command) override;
    // Offers the booster, or starts it immediately if another one is already on offer.
    void GenerateOrActivateBooster(GlobalAbilityEnum booster) override;

protected:
    void State(base::Archive& ar) override;
};

}  // namespace battle
