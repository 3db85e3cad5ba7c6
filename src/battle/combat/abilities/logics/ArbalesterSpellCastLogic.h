#pragma once

#include "battle/combat/abilities/logics/BaseSpellCastLogic.h"

namespace battle {

// Judges the spell by the one enemy that the arbalester would shoot at, flying ones first.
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
