/*
 * Lands a boss once and holds back its other attacks for a reload afterwards. AI_Landing leaves
 * the descent to AI_Appear and acts only when that node has succeeded. The sequence then stays in
 * a reload that never ends.
 */
#include "battle/ai/bosses/AI_Landing.h"

#include "battle/ai/attacks/AI_SplashAttack.h"
#include "battle/ai/bosses/AI_DragonFireAttack.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/world/GameFrame.h"

namespace battle {

AI_Landing::AI_Landing(GameFrame& gameFrame, const EntityRef& entityRef,
                       Ptr<AI_DragonFireAttackSequence> fire, Ptr<AI_SplashAttackSequence> splash)
    : AI_Appear(gameFrame, entityRef, Parameter::landing_distance, Parameter::landing_time),
      fire(fire),
      splash(splash) {}

void AI_Landing::Visit() {
    AI_Appear::Visit();
    if (status != BTStatus::NODE_SUCCESS) return;
    if (fire) fire->ReloadOnce()->Restart();
    if (splash) splash->ReloadOnce()->Restart();
}

// Goes straight to BehaviourTreeNode::State and lists the inherited fields itself, so a field that
// is added to the state of AI_Appear has to be added here too.
void AI_Landing::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(appeared, currentTime);
}

AI_LandingSequence::AI_LandingSequence(GameFrame& gameFrame, const EntityRef& entityRef,
                                       Ptr<AI_DragonFireAttackSequence> fire,
                                       Ptr<AI_SplashAttackSequence> splash)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    SetChildren({IfLoaded(), Make<AI_Landing>(fire, splash), Make<AI_Reload>(never)});
}

}  // namespace battle
