/*
 * Sends the unit down the level in a repeating cycle counted by currentTime: it runs, strikes,
 * slows to a crawl and runs again. Visit() never reports success or failure, so the cycle goes on
 * until the node is stopped, and Stop() then gives back the normal speed. The sequence needs an
 * enemy in scan distance to begin, but each strike scans for its own victims and for the gold
 * runner.
 */
#include "battle/ai/mobs/AI_DarkKnightAttack.h"

#include "battle/ai/BehaviourSystem.h"
#include "battle/ai/actions/MobActionKnockBack.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/movement/GameEntityExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

// waitTime adds attackRate, so attackRate has to stay declared before it in the class. A wait_time
// of 20 steps and a rate of 30 make a cycle of 50. The move target is taken once, from the
// position at construction.
AI_DarkKnightAttack::AI_DarkKnightAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : RobLeaf(gameFrame, entityRef),
      attackDistance(config()->GetAttackRangeFP()),
      angle(config()->GetAttackAngleFP()),
      damage(config()->GetDamageFP()),
      knockBackDistance(config()->GetFixedFloatValue(Parameter::knockback_distance, 0)),
      knockBackTime(config()->GetFixedFrameValue(Parameter::knockback_time, 0)),
      attackDelay(config()->GetAttackDelay()),
      attackRate(config()->GetAttackRateInFrameCount()),
      waitTime(config()->GetFixedFrameValue(Parameter::wait_time, 0) + attackRate),
      moveTarget(entity()->GetPosition() + FPVector2::Down * FP::_1000) {}

// With a delay of 10, a rate of 30 and a waitTime of 50, the first visit only starts the node. Of
// the running visits, the 1st calls Run(), the 10th strikes, the 30th slows down, and the 50th
// sets the count back to 0, so the 51st runs again. The count is raised before it is compared, so
// the delay has to be at least 1 and at most waitTime.
void AI_DarkKnightAttack::Visit() {
    if (status == BTStatus::NODE_READY) {
        currentTime = 0;
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        if (currentTime == 0) Run();
        currentTime++;
        if (currentTime == attackDelay) Strike();
        if (currentTime == attackRate)
            GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Custom, FP::_0_01);
        if (currentTime == waitTime) currentTime = 0;
    }
}

void AI_DarkKnightAttack::Run() {
    entity()->SetMoveTarget(moveTarget);
    GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Walk);
    gameFrame.Send(entityRef, PlayStateEvent{AnimState::GetRunState()},
                   ApplyImpulseEvent{AnimImpulse::Attack, false, 0});
}

void AI_DarkKnightAttack::Strike() {
    const auto damageSystem = gameFrame.GetSystem<DamageSystem>();
    for (const EntityRef& enemy : SearchEnemyExtension::ScanSeveralEnemiesByDistanceAndSector(
             gameFrame, entityRef, attackDistance, 0, angle, false)) {
        // Tested again for each victim, so a knight that dies during its own strike sends no
        // further damage.
        if (entity()->HealthComponent.IsDead()) break;
        // An empty reference means damage without a knock-back.
        const EntityRef knockBack = ThrowsBack() ? CreateKnockBack(enemy) : EntityRef();
        damageSystem->SendDamage(entityRef, enemy, damage, DamageType::Normal, knockBack);
    }
    const EntityRef carrier =
        SearchEnemyExtension::ScanGoldRunnerDistanceAndSector(gameFrame, entityRef, attackDistance, angle);
    if (carrier.IsValid()) Rob(carrier, false);
}

// Checks the knight's own state, not that of its victims. Fixing this would change how battles go.
bool AI_DarkKnightAttack::ThrowsBack() const {
    const auto behaviour = gameFrame.GetSystem<BehaviourSystem>();
    return !behaviour->IsCurrentAction(entityRef, MobActionKnockBack::name) &&
           !entity()->SquadComponent.HeroMovingToSquadPlace;
}

// The push follows the knight's own forward direction, not the line from the knight to the victim.
EntityRef AI_DarkKnightAttack::CreateKnockBack(const EntityRef& enemy) {
    return EffectsExtension::RefOf(EffectsExtension::CreateKnockBackEffect(
        gameFrame, entityRef, enemy, entity()->TransformComponent.Forward(), knockBackTime,
        knockBackDistance));
}

// Both Run() and the slow pause change the speed mode, and without this the last change would
// outlast the node.
void AI_DarkKnightAttack::Stop() {
    GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Reset);
}

void AI_DarkKnightAttack::State(base::Archive& ar) {
    RobLeaf::State(ar);
    // The move target is saved because it comes from an earlier position and can't be worked out
    // again from the config.
    ar(currentTime, moveTarget);
}

AI_DarkKnightAttackSequence::AI_DarkKnightAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    // The attack doesn't end by itself, so no reload follows it.
    SetChildren({IfLoaded(), LookFor(config()->ScanDistance()), Make<AI_DarkKnightAttack>()});
}

}  // namespace battle
