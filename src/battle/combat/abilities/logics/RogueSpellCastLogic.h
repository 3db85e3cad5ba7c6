#pragma once

#include "battle/combat/abilities/logics/BaseSpellCastLogic.h"

namespace battle {

struct GameEntity;

// Simulates the rogue's strikes: each one goes to the enemy that has the most health left by then.
class RogueSpellCastLogic : public BaseSpellCastLogic {
public:
    RogueSpellCastLogic() = default;
    RogueSpellCastLogic(const EntityRef& hero, const EntityConfig& config, AgentType side);

    RegisteredType Type() const override { return RegisteredType::RogueSpellCastLogic; }
    FP GetCoefficient(GameFrame& frame) override;

protected:
    void State(base::Archive& ar) override;

private:
    struct Target {
        EntityRef entityRef;
        FP health;
    };

    // Finds the enemies that the spell can reach.
    void RogueSpellScan(GameFrame& frame);
    bool CanReach(GameFrame& frame, const GameEntity& enemy) const;
    // The next enemy to be hit. Its health in the list is reduced for the following choices.
    EntityRef GetFatTarget();

    int32_t targetCount = 0;
    FP scanRadius;
    FP damage;
    FastList<Target> entities{32};
};

}  // namespace battle
