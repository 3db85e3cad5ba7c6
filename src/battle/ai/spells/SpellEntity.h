#pragma once

#include "battle/ai/tree/BehaviourTreeNode.h"

namespace battle {

// The base of spells that are separate units. They fly a fixed distance and hurt what they reach.
class SpellEntityLeaf : public BehaviourTreeNode {
public:
    SpellEntityLeaf(GameFrame& gameFrame, const EntityRef& entityRef, FP distance);

    // Whether the spell reaches units of this kind, in the air or on the ground.
    bool CanApplyDamage(const EntityRef& target) const;

protected:
    void Start();
    bool HasArrived() const;
    // Whether the enemy's edge is within reach of the spell's middle.
    bool IsWithin(const GameEntity& enemy, FP reach) const;
    void End();

    FP damage;

private:
    FP distance;
    bool isAirAttack;
    bool isGroundAttack;
};

// A spell that hits each enemy once, when it reaches it.
class SweepingSpellLeaf : public SpellEntityLeaf {
public:
    using SpellEntityLeaf::SpellEntityLeaf;

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

    virtual bool Reaches(const GameEntity& enemy) const = 0;
    virtual void Hit(const EntityRef& enemy) = 0;

private:
    FastList<EntityRef> damagedAgents;
};

// The wave of the archer's and the axeman's spell, and thrown spears and clubs.
class AI_DamageWave : public SweepingSpellLeaf {
public:
    AI_DamageWave(GameFrame& gameFrame, const EntityRef& entityRef);

protected:
    bool Reaches(const GameEntity& enemy) const override;
    void Hit(const EntityRef& enemy) override;

private:
    FP width;
};

// The fire mage's vortex. It burns an enemy inside it again and again.
class AI_FireVortex : public SpellEntityLeaf {
public:
    AI_FireVortex(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    struct Hit {
        EntityRef entityRef;
        int32_t frame = 0;

        template <class Ar>
        friend void Fields(Ar& ar, Hit& hit) {
            ar(hit.entityRef, hit.frame);
        }
    };

    void Release();
    void ApplyDamage();
    bool IsHit(const EntityRef& enemy) const;

    FP radius;
    FP speed;
    int32_t timeStep;
    FastList<Hit> entityTimes{16};
};

// The frost mage's wall. It freezes whom it passes.
class AI_FrostWall : public SweepingSpellLeaf {
public:
    AI_FrostWall(GameFrame& gameFrame, const EntityRef& entityRef);

protected:
    // Whether the enemy is within the wall's width, and level with the wall or a little behind it.
    bool Reaches(const GameEntity& enemy) const override;
    void Hit(const EntityRef& enemy) override;

private:
    EntityRef CreateFreezing(const EntityRef& enemy);

    // Half the width of the wall.
    FP width;
    FP frostDamage;
    FP damageMultiplier;
};

}  // namespace battle
