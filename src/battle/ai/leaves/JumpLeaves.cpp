/*
 * Moves units by jumps and by a timed retreat. AI_ChooseJumpPoint calculates the landing point and
 * sets the speed, while AI_TurnToDirection and AI_Jump hold a pointer to it, so it has to run
 * before them in a sequence. AI_Retreat works without a chosen point and ends by a countdown.
 */
#include "battle/ai/leaves/JumpLeaves.h"

#include "battle/ai/leaves/ScanLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/movement/GameEntityExtension.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/GameFrame.h"

namespace battle {
namespace {

// Half the width of the lane.
constexpr FP laneEdge = 5;

}  // namespace

AI_ChooseJumpPoint::AI_ChooseJumpPoint(GameFrame& gameFrame, const EntityRef& entityRef,
                                       const FPVector2& direction)
    : BehaviourTreeNode(gameFrame, entityRef),
      jumpAngle(config()->GetFixedFloatValue(Parameter::jump_angle, 0)),
      halfJumpDistance(config()->GetFixedFloatValue(Parameter::jump_distance, 0) / FP::_2),
      direction(direction) {
    const FP seconds = RealSeconds(config()->GetFixedFrameValue(Parameter::jump_time, 0));
    // A jump_distance of 6 covered in 1.5 seconds gives a speed of 4.
    speed = config()->GetFixedFloatValue(Parameter::jump_distance, 0) / seconds;
    // The result isn't used, but each random number that is drawn changes all later ones.
    if (const auto random = gameFrame.GetSystem<RandomSystem>()) random->GameAdditionalRandomOneFP();
}

void AI_ChooseJumpPoint::Visit() {
    if (status != BTStatus::NODE_READY) return;
    CalcJumpDirection();
    CalcJumpPoint();
    // Tries the other side once if the point is on or beyond the edge. The second point is taken
    // without another check. The sign has then flipped twice, so the next jump tries the rejected
    // side first.
    if (FPMath::Abs(point.X) >= laneEdge) {
        CalcJumpDirection();
        CalcJumpPoint();
    }
    GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Custom, speed);
    status = BTStatus::NODE_SUCCESS;
}

void AI_ChooseJumpPoint::CalcJumpDirection() {
    // Converts degrees to radians. As currentSign starts at -1, a jump_angle of 30 gives +30
    // degrees first, then -30, and so on.
    const FP angle = jumpAngle * -currentSign * (FP::Pi / FP::HalfCircle);
    currentSign = -currentSign;
    // Starts again from the base direction, so that the angles of successive jumps don't add up.
    currentDirection = direction;
    currentDirection.Rotate(FPMath::Cos(angle), FPMath::Sin(angle));
}

void AI_ChooseJumpPoint::CalcJumpPoint() {
    // For a jump_distance of 6, the fixed part is 3 and the random part is drawn with the bounds 1
    // and 3, so a direction of length 1 gives a jump between 4 and 6 long.
    const FP more = gameFrame.GetSystem<RandomSystem>()->GameAdditionalRandomNextFP(1, halfJumpDistance);
    const FP length = currentDirection.Magnitude() * halfJumpDistance + more;
    point = entity()->GetPosition() + currentDirection * length;
}

void AI_ChooseJumpPoint::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    // The sign is saved too, because it carries over from one jump to the next.
    ar(point, currentDirection, currentSign);
}

void AI_Jump::Visit() {
    if (status == BTStatus::NODE_READY) {
        entity()->SetMoveTarget(chooseJumpPoint->GetJumpPoint());
        gameFrame.Send(entityRef, ApplyImpulseEvent{AnimImpulse::Jump});
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING && !entity()->MoveComponent.IsMoving) {
        status = BTStatus::NODE_SUCCESS;
    }
}

AI_JumpSequence::AI_JumpSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    auto choose = Make<AI_ChooseJumpPoint>(FPVector2::Down);
    // Taken before choose is moved into the list of children, because choose no longer holds the
    // leaf afterwards.
    const Ptr<AI_ChooseJumpPoint> chosen = choose.get();
    // In degrees, although AI_ScanEnemy takes radians, so the unit sees in all directions.
    SetChildren({Make<AI_ScanEnemy>(config()->ScanDistance(), FP::HalfCircle), std::move(choose),
                 Make<AI_TurnToDirection>(chosen), Make<AI_Jump>(chosen)});
}

AI_DummyTree::AI_DummyTree(GameFrame& gameFrame, const EntityRef& entityRef)
    : BehaviourTreeSequence(gameFrame, entityRef) {
    auto choose = Make<AI_ChooseJumpPoint>(FPVector2::Down);
    const Ptr<AI_ChooseJumpPoint> chosen = choose.get();
    // Has no scan in front, unlike AI_JumpSequence, so the jumps don't depend on an enemy in
    // sight.
    SetChildren({std::move(choose), Make<AI_TurnToDirection>(chosen), Make<AI_Jump>(chosen)});
}

AI_Retreat::AI_Retreat(GameFrame& gameFrame, const EntityRef& entityRef, int32_t time)
    : BehaviourTreeNode(gameFrame, entityRef),
      moveSpeed(config()->GetRunSpeed(config()->GetMoveSpeed(0))),
      time(time) {}

void AI_Retreat::Visit() {
    if (status == BTStatus::NODE_READY) {
        GameEntityExtension::ChangeSpeedMode(entityRef, gameFrame, SpeedMode::Custom, moveSpeed);
        // The far target only gives the direction; the countdown is what ends the retreat. With a
        // time of 3, the unit stops on the third visit after this one.
        entity()->SetMoveTarget(entity()->GetPosition() + FPVector2::Up * FP::_100);
        currentTime = time;
        status = BTStatus::NODE_RUNNING;
    } else if (status == BTStatus::NODE_RUNNING && --currentTime <= 0) {
        entity()->MoveComponent.StopMove();
        status = BTStatus::NODE_SUCCESS;
    }
}

void AI_Retreat::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(currentTime);
}

}  // namespace battle
