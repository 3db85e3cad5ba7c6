#pragma once

#include "battle/combat/abilities/logics/BaseSpellCastLogic.h"

namespace battle {

// Estimates the damage to the nearest flying enemy in reach, or else to the nearest on the ground.
class ArbalesterSpellCastLogic : public BaseSpellCastLogic {
public:
    ArbalesterSpellCastLogic() = default;
    ArbalesterSpellCastLogic(const EntityRef& hero, const EntityConfig& config, AgentType side);

    RegisteredType Type() const override { return RegisteredType::ArbalesterSpellCastLogic; }
    FP GetCoefficient(GameFrame& frame) override;

protected:
    void State(base::Archive& ar) override;

private:
    FP attackDistance;
    FP angle;
    FP dps;
    FP dpsFreeze;
};

}  // namespace battle
