#pragma once

#include "battle/combat/abilities/logics/BaseSpellCastLogic.h"
#include "math/Area.h"

namespace battle {

struct GameEntity;

// For spells that sweep a rectangle ahead of the hero: counts the enemies in it.
class AreaSpellCastLogic : public BaseSpellCastLogic {
public:
    FP GetCoefficient(GameFrame& frame) override;

    // How many enemies in the area the spell would hit.
    int32_t ScanTargets(GameFrame& frame, const math::Area& area) const;
    virtual bool CanApplyDamage(const GameEntity& target) const;

    // A rectangle that reaches h ahead of a position, and w to either side. Corner1 has the greater Y.
    math::Area GetArea(const FPVector2& position, FP w, FP h) const;
    // Whether the position lies in the area or on its edge.
    static bool IsInArea(const math::Area& area, const FPVector2& position);

protected:
    AreaSpellCastLogic() = default;
    AreaSpellCastLogic(const EntityRef& hero, const EntityConfig& config, AgentType side);

    void State(base::Archive& ar) override;

    bool isAirAttack = false;
    bool isGroundAttack = true;
    FP halfW;
    // How far ahead of the hero the rectangle begins.
    FP distanceShift;
    // What each enemy in the rectangle adds to GetCoefficient().
    FP dps;
    FP distance;
    FPVector3 direction;
};

class ArcherAxemanSpellCastLogic : public AreaSpellCastLogic {
public:
    ArcherAxemanSpellCastLogic() = default;
    ArcherAxemanSpellCastLogic(const EntityRef& hero, const EntityConfig& config, AgentType side);
    RegisteredType Type() const override { return RegisteredType::ArcherAxemanSpellCastLogic; }
};

class FireMageSpellCastLogic : public AreaSpellCastLogic {
public:
    FireMageSpellCastLogic() = default;
    FireMageSpellCastLogic(const EntityRef& hero, const EntityConfig& config, AgentType side);
    RegisteredType Type() const override { return RegisteredType::FireMageSpellCastLogic; }
};

class FrostMageSpellCastLogic : public AreaSpellCastLogic {
public:
    FrostMageSpellCastLogic() = default;
    FrostMageSpellCastLogic(const EntityRef& hero, const EntityConfig& config, AgentType side);
    RegisteredType Type() const override { return RegisteredType::FrostMageSpellCastLogic; }
    // Unlike the other spells, the frost mage's ignores enemies without health.
    bool CanApplyDamage(const GameEntity& target) const override;
};

}  // namespace battle
