#include "battle/ai/heroes/AI_AxemanComboAttack.h"

#include "battle/world/GameFrame.h"

namespace battle {
namespace {

constexpr int32_t comboTime = 10;  // in steps; after a longer pause, the next swing goes forward
constexpr FP ahead = 90;

}  // namespace

AI_AxemanComboAttack::AI_AxemanComboAttack(GameFrame& gameFrame, const EntityRef& entityRef)
    : SweepingAttack(gameFrame, entityRef),
      startAngle(FPMath::Deg2Rad(ahead - FPMath::Rad2Deg(angle))),
      stopAngle(FPMath::Deg2Rad(ahead + FPMath::Rad2Deg(angle))) {}

int32_t AI_AxemanComboAttack::GetAttackDelay() const { return gameFrame.IsPvp ? 0 : attackDelay; }

void AI_AxemanComboAttack::OnStart() {
    if (time < FrameCount - comboTime) sign = 1;
}

void AI_AxemanComboAttack::OnEnd() {
    sign = -sign;
    time = FrameCount;
}

bool AI_AxemanComboAttack::HasPassed(const FPVector2& right, const FPVector2& enemy,
                                     FP currentPercent) const {
    // An enemy exactly at the hero's position is never hit.
    if (enemy == FPVector2::Zero) return false;
    const bool forward = sign > 0;
    const FP from = forward ? startAngle : stopAngle;
    const FP to = forward ? stopAngle : startAngle;
    const FP blade = FPMath::Rad2Deg(from + (to - from) * currentPercent);
    const FP low = FPMath::Rad2Deg(startAngle), high = FPMath::Rad2Deg(stopAngle);
    // Rounding makes the swing a little narrower than the hero's field of view. Without this tolerance, the
    // hero would keep swinging at an enemy at the edge and never hit it.
    FP enemyAngle = SignedAngle(right, enemy);
    if (enemyAngle >= low - FP::_0_25 && enemyAngle <= high + FP::_0_25)
        enemyAngle = FPMath::Clamp(enemyAngle, low, high);
    return forward ? enemyAngle >= low && enemyAngle <= blade : enemyAngle <= high && enemyAngle >= blade;
}

void AI_AxemanComboAttack::State(base::Archive& ar) {
    BehaviourTreeNode::State(ar);
    ar(frameCount, time, sign, damaged);
}

}  // namespace battle
