#pragma once

#include <string>

#include "battle/ai/heroes/SpellSpawnLeaf.h"

namespace battle {

// The base of both mages' specials. The spell appears when an ordinary attack would shoot.
class AI_MageSpellAttack : public SpellSpawnLeaf {
public:
    void Visit() override;

protected:
    AI_MageSpellAttack(GameFrame& gameFrame, const EntityRef& entityRef, int32_t additionalTime = 0);

    void State(base::Archive& ar) override;

    virtual void Punch() = 0;
    // Makes the configuration of the spell, with the look of the hero's skin.
    std::shared_ptr<EntityConfig> MakeMageSpell() const;

    EntityRef spawnedEntityRef;

private:
    int32_t attackDelay;
    int32_t attackRate;
    std::string spawnEntity;
    int32_t frameCount = 0;
};

// Sends out a burning vortex.
class AI_FireMageSpellAttack : public AI_MageSpellAttack {
public:
    AI_FireMageSpellAttack(GameFrame& gameFrame, const EntityRef& entityRef);

    bool HasVortex() const { return spawnedEntityRef.IsValid(); }
    // Clears spawnedEntityRef and returns true if the vortex has ended.
    bool ForgetEndedVortex();

protected:
    void Punch() override;

private:
    int32_t timeStep;
    FP distance;
    FP speed;
    FP radius;
    FP damage;
};

// The mage goes on fighting after the cast, but can't cast again until its vortex has ended.
class AI_FireMageSpellAttackSequence : public BehaviourTreeSequence {
public:
    AI_FireMageSpellAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override;
    bool CanInterrupt() override { return false; }
    void Process() override;

private:
    Ptr<AI_FireMageSpellAttack> aiFireMageSpellAttack;
};

// Sends out a wall of frost.
class AI_FrostMageSpellAttack : public AI_MageSpellAttack {
public:
    AI_FrostMageSpellAttack(GameFrame& gameFrame, const EntityRef& entityRef);

protected:
    void Punch() override;

private:
    FP width;
    FP damage;
    FP frostDamage;
    FP distance;
};

using AI_FrostMageSpellAttackSequence = HeroSpecialSequence<AI_FrostMageSpellAttack>;

}  // namespace battle
