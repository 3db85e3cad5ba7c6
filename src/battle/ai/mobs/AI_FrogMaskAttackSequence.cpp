/*
 * Puts together one sequence of two shots with a leap between them. The nodes for the turn and the
 * leap share the node that chooses the landing point, so they agree on it.
 */
#include "battle/ai/mobs/AI_FrogMaskAttackSequence.h"

#include "battle/ai/leaves/JumpLeaves.h"
#include "battle/ai/leaves/TurnLeaves.h"
#include "battle/characters/EntityConfig.h"

namespace battle {
namespace {

constexpr FP tongueSpeed = 40;
constexpr int32_t jumpTurnTime = 12;

}  // namespace

AI_FrogMaskAttackSequence::AI_FrogMaskAttackSequence(GameFrame& gameFrame, const EntityRef& entityRef)
    : FarAttackSequence(gameFrame, entityRef) {
    auto choose = Make<AI_ChooseJumpPoint>(FPVector2::Up);
    // Taken before choose is moved into the children, because choose is empty afterwards.
    const Ptr<AI_ChooseJumpPoint> chosen = choose.get();
    // The leap changes distance and angle to the target, so a new scan comes before the second
    // shot.
    SetChildren({IfFarAway(), LookFor(farthest, config()->GetAttackAngleFP()),
                 Make<AI_StayedRangeAttack>(true, tongueSpeed), std::move(choose),
                 Make<AI_TurnToDirection>(chosen), Make<AI_Jump>(chosen),
                 Make<AI_TurnToTargetByTime>(jumpTurnTime),
                 Make<AI_ScanEnemy>(farthest, config()->GetAttackAngleFP()),
                 Make<AI_StayedRangeAttack>(false, tongueSpeed)});
}

}  // namespace battle
