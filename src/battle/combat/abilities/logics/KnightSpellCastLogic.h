#pragma once

#include "battle/combat/abilities/logics/BaseSpellCastLogic.h"

namespace battle {

// Counts the enemies around the knight. Cold ones are worth more.
class KnightSpellCastLogic : public BaseSpellCastLogic {
public:
    KnightSpellCastLogic() = default;
    KnightSpellCastLogic(const EntityRef& hero, const EntityConfig& config, AgentType side);

    RegisteredType Type() const override { return RegisteredType::KnightSpellCastLogic; }
    FP GetCoefficient(GameFrame& frame) override;

protected:
    void State(base::Archive& ar) override;

private:
    FP scanDistance;
    FP dps;
    FP dpsFreeze;
};

}  // namespace battle
