#pragma once

#include "battle/combat/abilities/logics/BaseSpellCastLogic.h"

namespace battle {

// Estimates how much the spell would heal. It has top priority if somebody is near death.
class HealerSpellCastLogic : public BaseSpellCastLogic {
public:
    HealerSpellCastLogic() = default;
    HealerSpellCastLogic(const EntityRef& hero, const EntityConfig& config, AgentType side);

    RegisteredType Type() const override { return RegisteredType::HealerSpellCastLogic; }
    FP GetCoefficient(GameFrame& frame) override;

    // Whether the friend or the healer itself has less than a quarter of its health.
    bool Condition(GameFrame& frame, const EntityRef& friendRef) const;

protected:
    void State(base::Archive& ar) override;

private:
    // Squared.
    FP fastScanDistance;
    // The health that one cast gives to each friend.
    FP health;
};

}  // namespace battle
