/*
 * Answers fire spells with three blows at the enemies ahead. The sequence counts hits of special
 * damage from fire sources and asks to interrupt when there are more than patience allows. The
 * node strikes at three steps of its run and at the end calls back to clear the count, so the next
 * use needs new hits. This count sets the pace, as the sequence has no reload node.
 */
#include "battle/ai/bosses/AI_RavagerAbility3.h"

#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

constexpr int32_t patience = 2;

// Returns the times of three hits, in steps: the first at "first", the last a third of the way to "end".
std::array<int32_t, 3> SpreadBlows(int32_t first, int32_t end) {
    // Integer division drops the remainder. With first 10 and end 40 the pause is 5 and the hits
    // come at 10, 15 and 20. If fewer than 6 steps lie between them, the pause is 0 and all three
    // times are the same.
    const int32_t pause = (end - first) / 6;
    return {first, first + pause, first + 2 * pause};
}

}  // namespace

// Each blow carries a third of the configured damage, so 90 becomes 30 a blow.
AI_RavagerAbility3::AI_RavagerAbility3(GameFrame& gameFrame, const EntityRef& entityRef,
                                       std::function<void()> complete)
    : BehaviourTreeNode(gameFrame, entityRef),
      time(config()->GetFixedFrameValue(Parameter::ability3_time, 0)),
      damage(config()->GetFixedFloatValue(Parameter::ability3_damage, 0) / FP::_3),
      distance(config()->GetFixedFloatValue(Parameter::ability3_attack_distance, 0)),
      angle(FPMath::Sin(FPMath::Deg2Rad(config()->GetFixedFloatValue(Parameter::ability3_attack_angle, 0)))),
      complete(std::move(complete)) {
    // Set in the body because delays is declared before time, and an initializer for it would read
    // time before it has a value.
    delays = SpreadBlows(config()->GetFixedFrameValue(Parameter::ability3_delay, 0), time);
}

void AI_RavagerAbility3::Visit() {
    if (status == BTStatus::NODE_READY) {
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::SpecialAttack, false, 1});
        currentTime = 1;
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        currentTime++;
        // The loop goes on after a match, so blows that share a step are all dealt.
        for (const int32_t delay : delays) {
            if (currentTime == delay) Strike();
        }
        if (currentTime < time) return;
        // Called only at the end, so an ability that is cut off keeps the count. Hits taken while
        // it runs are cleared with the rest.
        complete();
        status = BTStatus::NODE_SUCCESS;
    }
}

void AI_RavagerAbility3::Strike() {
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    // Each blow looks for its enemies anew, so whoever leaves the sector after the first one
    // escapes the others.
    for (const EntityRef& enemy : SearchEnemyExtension::ScanSeveralEnemiesByDistanceAndSector(
             gameFrame, entityRef, distance, 0, angle, false)) {
        if (!gameFrame.GetGameEntity(enemy)->HealthComponent.IsDead())
            damageSystem->SendSpecialDamage(entityRef, enemy, damage);
    }
}

void AI_RavagerAbility3::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(currentTime);
}

AI_RavagerAbility3Sequence::AI_RavagerAbility3Sequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    SetChildren({IfWanted(), Make<AI_TurnToDirection>(FPVector3::Back),
                 Make<AI_RavagerAbility3>([this] { damageByFireMageCount = 0; })});
}

bool AI_RavagerAbility3Sequence::RequestInterrupt() {
    return CheckReload() && damageByFireMageCount > patience;
}

// Counts the special entries in a block, not the blocks, so one block with three of them is enough
// to exceed patience.
void AI_RavagerAbility3Sequence::OnDamageReceive(const DamageBlock& damage) {
    BehaviourTreeSequence::OnDamageReceive(damage);
    const auto source = gameFrame.GetConfig(damage.sourceRef);
    if (!source || !source->IsFireDamage()) return;
    for (int32_t i = 0; i < damage.GetDamageCount(); i++)
        damageByFireMageCount += damage.GetDamage(i).damageType == DamageType::Special;
}

void AI_RavagerAbility3Sequence::State(base::Archive& ar) {
    BehaviourTreeSequence::State(ar);
    ar(damageByFireMageCount);
}

}  // namespace battle
