#pragma once

#include <string>

#include "battle/ai/attacks/AttackCount.h"
#include "battle/ai/attacks/Shooting.h"
#include "battle/ai/attacks/TargetedSequence.h"

namespace battle {

// A mob's shot, standing or moving.
class AI_RangeAttack : public BehaviourTreeNode {
public:
    // For a moving unit, "stop" lets it stand still for the shot, and "turn" then turns it to the target.
    // Both are ignored if "moving" is false.
    AI_RangeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool moving, bool stop, bool turn);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

    // The effect that the shot attaches to its target.
    virtual EntityRef GetDamageEffect(const EntityRef&) { return {}; }
    virtual void Animation();

    AttackCount count;
    FP bulletSpeed = usualBulletSpeed;

private:
    void Start(const GameEntity& target);
    void Run(const GameEntity& target);
    void Shoot();
    void VisualShoot();

    FP damage;
    bool moving;
    bool stop;
    bool turn;
    std::string bullet;
    FPVector2 lastPos;
};

class AI_RangeAttackSequence : public BehaviourTreeSequence {
public:
    AI_RangeAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef, bool moving, bool stop,
                           bool turn);

    bool RequestInterrupt() override;

private:
    FP scanDistance;
};

// A shot for which the unit stands still. With "once", the unit shoots only the first time.
class AI_StayedRangeAttack : public BehaviourTreeNode {
public:
    AI_StayedRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef, bool once, FP bulletSpeed);

    void Visit() override;
    bool CanInterrupt() override { return false; }

protected:
    void State(base::Archive& ar) override;

private:
    void Shoot();

    AttackCount count;
    FP damage;
    FP bulletSpeed;
    std::string bullet;
    bool once;
    bool actionDone = false;
};

// The base of attacks that begin while the squad is still far away.
class FarAttackSequence : public TargetedSequence<AI_ScanEnemy> {
public:
    bool RequestInterrupt() override;

protected:
    FarAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef);

    // Makes a node to put first: it fails when the squad is near, so that the attack doesn't start.
    std::unique_ptr<BehaviourTreeNode> IfFarAway();

    // The maximum distance of a target.
    FP farthest;

private:
    // Despite its name, returns true while the squad is far enough away for the attack.
    bool IsNearGoldRunner();

    FP fastDistance;
};

// Shoots, backs away and shoots again.
class AI_RetreatedRangeAttack : public FarAttackSequence {
public:
    AI_RetreatedRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef);

protected:
    // firstShot comes before the retreat, and only once in the unit's life. "shot" comes after each retreat.
    AI_RetreatedRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef,
                            std::unique_ptr<BehaviourTreeNode> firstShot,
                            std::unique_ptr<BehaviourTreeNode> shot);
};

}  // namespace battle
