/*
 * Runs a strike as a small state machine. The first visit takes the target from the scan node,
 * stops and turns the boss and starts the animation. Later visits let the subclass strike at the
 * right step and end when the count is over.
 */
#include "battle/ai/bosses/BossStrike.h"

#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {

BossStrike::BossStrike(GameFrame& gameFrame, const EntityRef& entityRef, bool turnTo,
                       Ptr<AI_BossScanEnemy> bossScanEnemy)
    : BehaviourTreeNode(gameFrame, entityRef),
      bossScanEnemy(bossScanEnemy),
      count{config()->GetAttackDelay(), config()->GetAttackRateInFrameCount()},
      damage(config()->GetDamageFP()),
      turnTo(turnTo) {}

void BossStrike::Visit() {
    if (status == BTStatus::NODE_READY) return Start();
    if (status != BTStatus::NODE_RUNNING) return;
    // Comes before the end check, so a strike due in the last step still happens.
    if (count.Strikes()) Strike(targetRef);
    if (count.IsOver()) status = BTStatus::NODE_SUCCESS;
}

void BossStrike::Start() {
    const EntityRef& target = bossScanEnemy->Target();
    const auto enemy = FindUnit(target);
    if (!enemy || !enemy->IsAttackable()) {
        status = BTStatus::NODE_FAILURE;
        return;
    }
    // Copied, so the strike keeps its target if the scan node chooses another.
    targetRef = target;
    count.Start();
    entity()->MoveComponent.StopMove();
    if (turnTo) entity()->Face(enemy->TransformComponent.position);
    gameFrame.Send(entityRef, PlayStateEvent{AnimState::GetIdleState()},
                   ApplyImpulseEvent{AnimImpulse::Attack, true, GetNextAttackIndex()});
    status = BTStatus::NODE_RUNNING;
}

// currentIndex starts at -1, so the results are 0, 1, 0 and so on.
int32_t BossStrike::GetNextAttackIndex() { return currentIndex = currentIndex == 0 ? 1 : 0; }

}  // namespace battle
