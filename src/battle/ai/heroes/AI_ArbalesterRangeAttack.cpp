/*
 * Lets a hero shoot homing projectiles at one target, which it keeps from shot to shot while it
 * can. The first visit finds the target and sends the projectile that does the damage. The next
 * visit shows the bullet, and the rest turn the hero's aim until the attack time is over. The
 * sequence puts a load check before this.
 */
#include "battle/ai/heroes/AI_ArbalesterRangeAttack.h"

#include "battle/ai/attacks/Shooting.h"
#include "battle/combat/targeting/ArbalesterEnemyScanner.h"
#include "battle/combat/targeting/SearchEnemyExtension.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
// isSpecial selects the rate, damage and bullet of the spell instead of the usual ones. Range and
// angle are the same for both.
AI_ArbalesterRangeAttack::AI_ArbalesterRangeAttack(GameFrame& gameFrame, const EntityRef& entityRef,
                                                   bool isSpecial)
    : BehaviourTreeNode(gameFrame, entityRef),
      attackDistance(config()->GetAttackRangeFP()),
      isSpecial(isSpecial),
      attackRate(isSpecial ? config()->GetSpellAttackRate(0) : config()->GetAttackRateInFrameCount()),
      angle(config()->GetAttackAngleFP()),
      damage(isSpecial ? config()->GetSpellDamageFP(0) : config()->GetHeroDamageFP()),
      angleForVisual(config()->GetAttackAngle()),
      bullet(isSpecial ? config()->GetSpellBullet() : config()->GetBullet()) {}

void AI_ArbalesterRangeAttack::Visit() {
    if (status == BTStatus::NODE_READY) {
        Start();
    } else if (status == BTStatus::NODE_RUNNING) {
        Aim();
        // Happens only in the first visit after Start, when Aim has already sent the turn.
        if (shoot) VisualShoot();
        shoot = false;
        frameCount++;
        // Start counts as the first step. With a rate of 10, nine more visits raise the count from
        // 1 to 10 and end the attack.
        if (frameCount >= attackRate) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_ArbalesterRangeAttack::Start() {
    // Scans only if the old target is lost. Finding none counts as success, not failure, and
    // nothing is shot.
    if (!IsTargetKept() && !RequestInterrupt()) {
        status = BTStatus::NODE_SUCCESS;
        return;
    }
    gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::AttackLong, true});
    frameCount = 1;
    shoot = true;
    Shoot();
    status = BTStatus::NODE_RUNNING;
}

// More than a query: it replaces lastTargetRef, even with an invalid reference if the scan finds
// nobody.
bool AI_ArbalesterRangeAttack::RequestInterrupt() {
    lastTargetRef = ArbalesterEnemyScanner::ScanNearestAirEnemy(gameFrame, entityRef, attackDistance, angle);
    return lastTargetRef.IsValid();
}

// Tests the sector but not the distance, so attackDistance matters only when a new target is
// chosen.
bool AI_ArbalesterRangeAttack::IsTargetKept() const {
    if (!lastTargetRef.IsValid()) return false;
    const GameEntity& target = *gameFrame.GetGameEntity(lastTargetRef);
    return target.IsAttackable() &&
           SearchEnemyExtension::CheckSector(entity()->TransformComponent, target.TransformComponent, angle);
}

void AI_ArbalesterRangeAttack::Aim() {
    const TransformComponent& hero = entity()->TransformComponent;
    gameFrame.Send(entityRef,
                   ArbalesterTurnEvent{true, angleForVisual, hero.Forward(),
                                       gameFrame.GetGameEntity(lastTargetRef)->TransformComponent.position,
                                       hero.position});
}

void AI_ArbalesterRangeAttack::Shoot() {
    const Damage hit(damage, isSpecial ? DamageType::Special : DamageType::Normal);
    // Uses the same speed as the visible bullet in VisualShoot, so that the two match in flight.
    ShootHomingProjectile(gameFrame, entityRef, lastTargetRef, hit, usualBulletSpeed);
}

void AI_ArbalesterRangeAttack::VisualShoot() {
    ShowHomingProjectile(gameFrame, entityRef, lastTargetRef, usualBulletSpeed, bullet);
    gameFrame.Send(entityRef, ShootEvent{});
}

// Forgets the target, so the next Start must scan again, and sends a turn event with default
// values in place of an aim.
void AI_ArbalesterRangeAttack::Stop() {
    lastTargetRef = {};
    gameFrame.Send(entityRef, ArbalesterTurnEvent{});
}

void AI_ArbalesterRangeAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // shoot is included, so a battle saved between Start and the next visit still shows its
    // bullet.
    ar(frameCount, lastTargetRef, shoot, isSpecial, attackRate, angle, damage, angleForVisual, bullet);
}

AI_ArbalesterRangeAttackSequence::AI_ArbalesterRangeAttackSequence(GameFrame& gameFrame,
                                                                   const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    auto leaf = Make<AI_ArbalesterRangeAttack>();
    // Taken before the move empties leaf. The children own the node, and attack only points to it.
    attack = leaf.get();
    SetChildren({IfLoaded(), std::move(leaf)});
}

}  // namespace battle
