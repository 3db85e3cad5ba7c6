#pragma once

#include "battle/combat/abilities/logics/BaseSpellCastLogic.h"

namespace battle {

struct GameEntity;

// Plays the rogue's blows through: each goes to the enemy that has the most health left by then.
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
    // The next enemy to be hit, which loses its health for the further choice.
    EntityRef GetFatTarget();

    int32_t targetCount = 0;
    FP scanRadius;
    FP damage;
    FastList<Target> entities{32};
};

}  // namespace battle
