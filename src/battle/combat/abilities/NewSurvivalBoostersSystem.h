#pragma once

#include "battle/combat/abilities/SurvivalBoosters.h"

namespace battle {

// Offers come from what dying units drop, and are ready at once.
class NewSurvivalBoostersSystem : public SurvivalBoosters {
public:
    using SurvivalBoosters::SurvivalBoosters;

    void Execute(const Command& command) override;
    // Becomes the offer, or starts at once while there is one.
    void GenerateOrActivateBooster(GlobalAbilityEnum booster) override;

protected:
    void State(base::Archive& ar) override;
};

}  // namespace battle
