/*
 * Throws a shield to a randomly chosen ally. The scan gathers friendly units, drops those that
 * can't take a shield and picks one of the rest. The cast leaf then reads that target from its
 * parent, plays the animation, turns toward the ally while waiting, and launches a projectile that
 * carries the shield effect. The sequence around them checks the load first, and afterwards turns
 * the unit to its marching direction and reloads.
 */
#include "battle/ai/heroes/AI_SuccubChanCast.h"

#include "battle/ai/attacks/Shooting.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

// The range is squared to match DistanceSquared, which avoids a square root. A range of 5 is kept
// as 25, so an ally 3 units away along one axis and 4 along another is just in reach, as 9 + 16 =
// 25.
AI_ScanEnemySuccubChan::AI_ScanEnemySuccubChan(GameFrame& gameFrame, const EntityRef& entityRef)
    : ScanLeaf(gameFrame, entityRef), spellRange(config()->GetSpellRangeFP() * config()->GetSpellRangeFP()) {}

EntityRef AI_ScanEnemySuccubChan::Scan() {
    // Uses its own list: allies removed from the one that searches share would be hidden from healers.
    allies.FastClear();
    gameFrame.SearchEntities(entityRef, AllegianceType::Friendly, allies);
    allies.RemoveAll([&](const EntityRef& ally) { return !CanShield(ally); });
    if (allies.Count() == 0) return {};
    // Relies on the upper bound being left out: with 3 allies, the indices are 0 to 2. An empty
    // list has already returned above.
    return allies[gameFrame.GetSystem<RandomSystem>()->GameRandomNext(0, allies.Count())];
}

bool AI_ScanEnemySuccubChan::CanShield(const EntityRef& ally) const {
    const EntityConfig& kind = *gameFrame.GetConfig(ally);
    const GameEntity& unit = *gameFrame.GetGameEntity(ally);
    return !HeroUtils::IsGoldStaff(kind) && !HeroUtils::IsPet(kind) && !unit.HealthComponent.IsDead() &&
           unit.IsAttackable() &&
           !gameFrame.GetSystem<DamageEffectsSystem>()->ContainsDamageEffect(ally,
                                                                             EntityTypes::ShieldEffect) &&
           FPVector3::DistanceSquared(unit.TransformComponent.position,
                                      entity()->TransformComponent.position) <= spellRange;
}

AI_SuccubChanCast::AI_SuccubChanCast(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      attackDelay(config()->GetAttackDelay()),
      attackRate(config()->GetAttackRateInFrameCount()),
      bullet(config()->GetBullet()),
      shieldPercent(config()->GetIntValue(Parameter::shield_percent, 0)),
      shieldTime(config()->GetFixedFrameValue(Parameter::shield_time, 192)),
      bulletSpeed(config()->GetFixedFloatValue(Parameter::bullet_speed, 0)) {}

void AI_SuccubChanCast::Visit() {
    if (status == BTStatus::NODE_READY) {
        Start();
    } else if (status == BTStatus::NODE_RUNNING) {
        Run();
    }
}

void AI_SuccubChanCast::Start() {
    const auto ally = TargetUnit();
    // The ally was fit when it was scanned, but may have died or become unattackable since.
    // Failing here comes before the animation starts.
    if (!ally || ally->HealthComponent.IsDead() || !ally->IsAttackable()) {
        status = BTStatus::NODE_FAILURE;
        return;
    }
    attackComplete = false;
    frameCount = 0;
    gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Attack, true},
                   PlayFXInstantEvent{"FX_PET_SuccubChan_Skill"});
    status = BTStatus::NODE_RUNNING;
}

void AI_SuccubChanCast::Run() {
    const auto ally = TargetUnit();
    GameEntity& unit = *entity();
    frameCount++;
    // The direction follows a moving ally until the throw. After that this leaf leaves it as it
    // is.
    if (ally && !attackComplete)
        unit.SetTargetDirection(ally->TransformComponent.position - unit.TransformComponent.position);
    if (frameCount >= attackDelay && !attackComplete) Shoot();
    if (frameCount >= attackRate && attackComplete) status = BTStatus::NODE_SUCCESS;
    // Holds the unit in place during the cast, but lets it keep walking while the squad marches.
    if (!unit.SquadComponent.SquadMoving) unit.MoveComponent.StopMove();
}

void AI_SuccubChanCast::Shoot() {
    const EntityRef& target = parent->GetTarget();
    const auto shield =
        EffectsExtension::CreateLoveShieldEffect(gameFrame, target, shieldPercent, shieldTime);
    ShootHomingProjectile(gameFrame, entityRef, target, Damage(), bulletSpeed,
                          EffectsExtension::RefOf(shield));
    ShowHomingProjectile(gameFrame, entityRef, target, bulletSpeed, bullet, FP::_0_05, FP::_0_20);
    attackComplete = true;
}

void AI_SuccubChanCast::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(frameCount, shieldPercent, shieldTime, attackComplete, bulletSpeed);
}

AI_SuccubChanCastSequence::AI_SuccubChanCastSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : TargetedSequence(gameFrame, entityRef) {
    // The turn comes after the cast because casting leaves the unit facing the ally instead of its
    // marching direction.
    SetChildren({IfLoaded(), LookFor(), Make<AI_SuccubChanCast>(),
                 Make<AI_TurnToDirectionOnMove>(MarchDirection(entity()->AgentController.controllerID)),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::reload_time, 0))});
}

}  // namespace battle
