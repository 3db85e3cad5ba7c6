/*
 * Picks the enemy that a behaviour sequence will act on. A ready leaf keeps the parent's target or
 * calls Scan, and Finish stores the result in the parent and turns its validity into success or
 * failure. The waiting leaf and the boss leaf have their own flow, but still end a successful
 * search in Finish. The boss leaf also remembers whom it has attacked, and keeps its search result
 * for the rest of the step.
 */
#include "battle/ai/leaves/ScanLeaves.h"

#include <fmt/format.h>

#include "battle/combat/targeting/MobEnemyScanner.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

void ScanLeaf::Visit() {
    if (status == BTStatus::NODE_READY) Finish(KeepsTarget() ? parent->GetTarget() : Scan());
}

void ScanLeaf::Finish(const EntityRef& target) {
    parent->SetTarget(target);
    status = target.IsValid() ? BTStatus::NODE_SUCCESS : BTStatus::NODE_FAILURE;
}

bool ScanLeaf::IsTargetAttackable() const {
    const auto target = TargetUnit();
    return target && target->IsAttackable();
}

bool ScanLeaf::IsTargetWithin(FP distance) const {
    // IsTargetAttackable must come first, because it rules out a missing unit before its position
    // is read. Squares are compared, which saves a root.
    return IsTargetAttackable() && FPVector2::DistanceSquared(TargetUnit()->GetPosition(),
                                                              entity()->GetPosition()) <= distance * distance;
}

AI_ScanEnemy::AI_ScanEnemy(GameFrame& gameFrame, const EntityRef& entityRef, FP scanDistance, FP angle)
    : ScanLeaf(gameFrame, entityRef),
      scanDistance(scanDistance),
      angle(angle),
      inverse(config()->GetIntValue(Parameter::forward_direction, 1) == -1) {}

EntityRef AI_ScanEnemy::Scan() {
    return MobEnemyScanner::ScanEnemy(gameFrame, entityRef, scanDistance, angle, inverse);
}

void AI_ScanEnemyAndWait::Visit() {
    if (status == BTStatus::NODE_READY) {
        AI_ScanEnemy::Visit();
        // Failure becomes running, so that later visits search again. By now Finish has already
        // put the invalid target in the parent.
        if (status == BTStatus::NODE_FAILURE) status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        const EntityRef target = Scan();
        if (target.IsValid()) Finish(target);
    }
}

EntityRef AI_ScanNewTarget::Scan() {
    return MobEnemyScanner::ScanEnemy(gameFrame, entityRef, scanDistance, angle, false);
}

EntityRef AI_ScanEnemyInRadius::Scan() {
    return MobEnemyScanner::ScanEnemy(gameFrame, entityRef, scanDistance);
}

EntityRef AI_ScanEnemyCustomRadius::Scan() {
    return SearchEnemyExtension::ScanEnemy(gameFrame, entityRef, minScanDistance, maxScanDistance);
}

EntityRef AI_ScanGoldRunner::Scan() {
    return SearchEnemyExtension::ScanGoldRunner(gameFrame, entityRef, scanDistance);
}

// The limits are kept squared to match DistanceSquared in Pick: a maxDistance of 5 is stored as
// 25.
AI_BossScanEnemy::AI_BossScanEnemy(GameFrame& gameFrame, const EntityRef& entityRef, FP minDistance,
                                   FP maxDistance)
    : ScanLeaf(gameFrame, entityRef),
      maxDistance(maxDistance * maxDistance),
      minDistance(minDistance * minDistance) {}

EntityRef AI_BossScanEnemy::Scan() {
    // Visit reads "target" after HasEnemy has searched, and other calls in the same step must get
    // that same answer.
    if (updateFrame == FrameCount) return target;
    updateFrame = FrameCount;
    enemies.FastClear();
    gameFrame.SearchEntities(entityRef, AllegianceType::Enemy, enemies);
    target = Pick();
    if (!target.IsValid()) {
        // Nobody is left to pick, so a new round starts: with A and B both attacked, the list is
        // emptied and A can be chosen again.
        attacked.Clear();
        target = Pick();
    }
    hasManyTargets = enemies.Count() > 1;
    return target;
}

EntityRef AI_BossScanEnemy::Pick() {
    const FPVector2 position = entity()->GetPosition();
    for (int32_t i = 0; i < enemies.Count(); i++) {
        const auto enemy = gameFrame.GetGameEntity(enemies[i]);
        const FP distance = FPVector2::DistanceSquared(position, enemy->GetPosition());
        // The first match in list order wins, not the nearest. An enemy at exactly minDistance is
        // in reach, one at exactly maxDistance is not.
        if (!enemy->SquadComponent.HeroMovingToSquadPlace && !attacked.Contains(enemies[i]) &&
            distance >= minDistance && distance < maxDistance) {
            return enemies[i];
        }
    }
    return {};
}

void AI_BossScanEnemy::Visit() {
    if (status != BTStatus::NODE_READY) return;
    if (!HasEnemy()) {
        attacked.Clear();
        status = BTStatus::NODE_FAILURE;
        return;
    }
    if (!appear) {
        appear = true;
        gameFrame.Send(entityRef, PlaySoundPresetEvent{fmt::format("{}_Appear", config()->GetName())});
    }
    // Recorded here and not in Scan, so that asking HasEnemy doesn't use up an enemy's turn.
    attacked.Add(target);
    Finish(target);
}

// Plays the boss's music again in a restored battle.
void AI_BossScanEnemy::RestoreVisual() {
    if (appear) gameFrame.Send(entityRef, AppearMusicEvent{config()->GetName()});
}

void AI_BossScanEnemy::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(attacked, enemies, target, hasManyTargets, appear, updateFrame);
}

}  // namespace battle
