#pragma once

#include "battle/ai/leaves/BasicLeaves.h"

namespace battle {

class AI_DragonFireAttackSequence;
class AI_SplashAttackSequence;

// A dragon out of reach that lands when somebody comes near. Its fire and its splash, if it has them, wait
// for a whole reload from then on.
class AI_Landing : public AI_Appear {
public:
    AI_Landing(GameFrame& gameFrame, const EntityRef& entityRef, Ptr<AI_DragonFireAttackSequence> fire,
               Ptr<AI_SplashAttackSequence> splash);

    void Visit() override;

protected:
    void State(base::Archive& ar) override;

private:
    Ptr<AI_DragonFireAttackSequence> fire;
    Ptr<AI_SplashAttackSequence> splash;
};

// Does so once in the unit's life.
class AI_LandingSequence : public BehaviourTreeSequence {
public:
    AI_LandingSequence(GameFrame& gameFrame, const EntityRef& entityRef,
                       Ptr<AI_DragonFireAttackSequence> fire = {}, Ptr<AI_SplashAttackSequence> splash = {});
};

}  // namespace battle
