#pragma once

#include "battle/ai/leaves/BasicLeaves.h"

namespace battle {

class AI_DragonFireAttackSequence;
class AI_SplashAttackSequence;

// Keeps a dragon out of reach until somebody comes near, then lets it land. After that, its fire and splash
// attacks, if any, wait for a whole reload.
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

// The dragon lands once in its life.
class AI_LandingSequence : public BehaviourTreeSequence {
public:
    AI_LandingSequence(GameFrame& gameFrame, const EntityRef& entityRef,
                       Ptr<AI_DragonFireAttackSequence> fire = {}, Ptr<AI_SplashAttackSequence> splash = {});
};

}  // namespace battle
