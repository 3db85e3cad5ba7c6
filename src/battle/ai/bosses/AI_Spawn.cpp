/*
 * Summons the configured groups in turn. AI_SpawnAnimation does the timing and calls Spawn() once
 * a run, while index lives on between runs and picks the next group.
 */
#include "battle/ai/bosses/AI_Spawn.h"

#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/modes/MobGenerateSystem.h"
#include "battle/world/GameFrame.h"

namespace battle {

void AI_Spawn::Spawn() {
    const auto groups = config()->GetStringArray(Parameter::spawn_group);
    if (groups.empty()) return;
    // Wrapped before use: with three groups, index is 3 after the last one and goes back to 0
    // here. This also covers a stored index beyond the list, so State() has to refuse only
    // negative ones.
    if (index >= std::ssize(groups)) index = 0;
    gameFrame.GetSystem<MobGenerateSystem>()->SpawnGroup(groups[static_cast<size_t>(index)]);
    index++;
}

void AI_Spawn::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(frameCount, index, spawn);
    ar.Require(index >= 0, "A unit summons a group that doesn't exist");
}

AI_RavagerAbility2Sequence::AI_RavagerAbility2Sequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    SetChildren({IfWanted(), Make<AI_TurnToDirection>(FPVector3::Back), Make<AI_Spawn>(),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::ability2_reload, 0))});
}

bool AI_RavagerAbility2Sequence::RequestInterrupt() {
    return !HasSummonedFriend(gameFrame, entityRef) && CheckReload();
}

void AI_RavagerAbility2Sequence::Stop() {
    entity()->SpawnComponent.SpawnBehaviorAction = false;
    BehaviourTreeSequence::Stop();
}

}  // namespace battle
