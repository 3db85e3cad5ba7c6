/*
 * Drops bombs at a fixed offset from the plane, without looking for a target. Each bomb is sent
 * twice: as a blast that does the damage, and as a projectile for the view. The two share the
 * point and the speed, so they have to be changed together. The sequence waits for the reload,
 * drops a bomb and reloads.
 */
#include "battle/ai/mobs/AI_GoblinPlaneBombAttack.h"

#include "battle/ai/attacks/Shooting.h"
#include "battle/ai/leaves/ReloadLeaves.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

constexpr FP bombSpeed = 5;
constexpr FP bombRadius = 2;

}  // namespace

AI_GoblinPlaneBombAttack::AI_GoblinPlaneBombAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeNode(gameFrame, entityRef),
      count{config()->GetAttackDelay(), config()->GetAttackRateInFrameCount()},
      damage(config()->GetDamageFP()),
      bullet(config()->GetBullet()),
      distance(config()->GetDistanceAttackRangeFP()) {}

void AI_GoblinPlaneBombAttack::Visit() {
    if (status == BTStatus::NODE_READY) {
        // Goes on from the last value, for instance from 41 after 40. A plain Start(), as in
        // AI_GoblinShamanAttack, would bring the delay back for each bomb.
        count.Start(count.frameCount + 1);
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING) {
        // The strike is tested before the end, so a bomb due in the last step still falls.
        if (count.Strikes()) Shoot();
        if (count.IsDone()) status = BTStatus::NODE_SUCCESS;
    }
}

void AI_GoblinPlaneBombAttack::Shoot() {
    const TransformComponent& plane = entity()->TransformComponent;
    // The offset runs along the fixed Back axis, whichever way the plane is facing. With a
    // distance of 6 the point lies 6 units from the plane along that axis.
    const FPVector3 point = plane.position + FPVector3::Back * distance;
    ShootBlast(gameFrame, entityRef, point, damage, bombSpeed, bombRadius);
    VisualProjectileData shot;
    shot.entityRef = entityRef;
    shot.targetPosition = point;
    shot.handler1 = Handler::CreateHandlerFromDirection(plane.Forward(), 2);
    shot.handler2.yMax = 2;
    // Only the view gets a float. The blast above keeps the fixed-point speed.
    shot.speed = bombSpeed.AsFloat();
    shot.viewName = bullet;
    shot.type = VisualProjectileType::Positional;
    gameFrame.Send(shot);
}

void AI_GoblinPlaneBombAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // The count has to survive a restore, because it carries on from one bomb to the next.
    ar(count.frameCount, count.attackComplete);
}

AI_GoblinPlaneAttackSequence::AI_GoblinPlaneAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    SetChildren({IfLoaded(), Make<AI_GoblinPlaneBombAttack>(),
                 Make<AI_Reload>(config()->GetFixedFrameValue(Parameter::reload_time, 0))});
}

}  // namespace battle
