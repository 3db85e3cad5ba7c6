#pragma once

#include "battle/ai/spells/SpellEntity.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"

namespace battle {

// A ball of fire. It burns nobody twice.
class FireSphereLeaf : public SpellEntityLeaf {
protected:
    FireSphereLeaf(GameFrame& gameFrame, const EntityRef& entityRef);

    void State(base::Archive& ar) override;

    void Burn(FP reach, EnemyCondition condition = AnyEnemy);

    FastList<EntityRef> damaged{8};
    FP damageRadius;
};

// Bursts at the first enemy that it touches, or at the end of its flight.
class AI_FireSphere : public FireSphereLeaf {
public:
    AI_FireSphere(GameFrame& gameFrame, const EntityRef& entityRef) : FireSphereLeaf(gameFrame, entityRef) {}

    void Visit() override;

private:
    // Burns the enemies in range and returns whether the sphere has hit anybody.
    bool ScanTargets(FP splashRange);
};

// Burns its way to the unit that it is aimed at, and ends there.
class AI_BossFireSphere : public FireSphereLeaf {
public:
    AI_BossFireSphere(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

private:
    // Burns the enemies in range and returns whether the target was among those hit.
    bool ScanTargets();

    std::string targetStr;
};

}  // namespace battle
