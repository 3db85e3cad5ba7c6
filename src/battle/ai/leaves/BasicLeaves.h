#pragma once

#include <string>

#include "battle/ai/tree/BehaviourTreeSequence.h"
#include "battle/characters/Parameter.h"

namespace battle {

class AI_DoNothing : public BehaviourTreeNode {
public:
    using BehaviourTreeNode::BehaviourTreeNode;
    void Visit() override;
};

// Stops the unit and plays its idle animation.
class AI_Idle : public BehaviourTreeNode {
public:
    using BehaviourTreeNode::BehaviourTreeNode;
    void Visit() override;
};

class AI_IdleSequence : public BehaviourTreeSequence {
public:
    AI_IdleSequence(GameFrame& gameFrame, const EntityRef& entityRef);
};

// Lets a mob idle until it first moves to an enemy.
class AI_IdleSequenceOnce : public BehaviourTreeSequence {
public:
    AI_IdleSequenceOnce(GameFrame& gameFrame, const EntityRef& entityRef);

    bool RequestInterrupt() override;
    void SetMoveToEnemy() { moveToEnemy = true; }

protected:
    void State(base::Archive& ar) override;

private:
    bool moveToEnemy = false;
};

// Hides the unit until somebody comes near. Then the unit appears and can be attacked.
class AI_Appear : public BehaviourTreeNode {
public:
    AI_Appear(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

protected:
    AI_Appear(GameFrame& gameFrame, const EntityRef& entityRef, Parameter distance, Parameter time);

    void State(base::Archive& ar) override;

    bool appeared = false;
    int32_t currentTime = 0;

private:
    bool IsSomebodyNear();

    FP distance;
    int32_t appearTime;
};

class AI_AppearSequence : public BehaviourTreeSequence {
public:
    AI_AppearSequence(GameFrame& gameFrame, const EntityRef& entityRef);
};

// Sends the unit's trigger event when the first hero has passed it.
class AI_Trigger : public BehaviourTreeNode {
public:
    AI_Trigger(GameFrame& gameFrame, const EntityRef& entityRef);

    void Visit() override;

private:
    std::string triggerEvent;
};

class AI_TriggerSequence : public BehaviourTreeSequence {
public:
    AI_TriggerSequence(GameFrame& gameFrame, const EntityRef& entityRef);
};

}  // namespace battle
