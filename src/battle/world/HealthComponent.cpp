/*
 * Changes health in healthAmountNext while healthAmount keeps the value from the last Merge, so
 * several hits in one step add up.
 */
#include "battle/world/HealthComponent.h"

#include <algorithm>

namespace battle {

FP HealthComponent::TakeDamage(FP amount) {
    if (healthAmount <= 0) return 0;
    if (amount < 0) {
        // Compares before adding: a clan boss has the largest possible health, so the sum would overflow.
        if (healthAmountNext > MaxHealthAmount) return 0;
        // With a maximum of 100 and 95 left, healing by 10 compares 5 with 10 and stops at 100.
        const bool full = MaxHealthAmount - healthAmountNext <= -amount;
        healthAmountNext = full ? MaxHealthAmount : healthAmountNext - amount;
        return FPMath::Abs(healthAmountNext >= 0 ? amount : healthAmountNext);
    }
    const FP rest = healthAmountNext - amount;
    healthAmountNext = std::max(rest, FP::_0);
    return FPMath::Abs(rest >= 0 ? amount : healthAmount);
}

int HealthComponent::GetHpPercent() const {
    if (healthAmount == 0 || MaxHealthAmount == 0) return 0;
    const FP missing = MaxHealthAmount - healthAmount;
    if (missing == 0) return 100;
    const int lost = (missing * 100 / MaxHealthAmount).AsInt();
    // With 999 of 1000, the lost 0.1 percent becomes 0, so this returns 99 and not 100.
    return lost == 0 ? 99 : 100 - lost;
}

void HealthComponent::SetHealth(FP fraction) {
    if (fraction < 0) return;
    // The inner max keeps the upper bound from falling below the lower one, which std::clamp
    // doesn't allow.
    healthAmountNext = std::clamp(MaxHealthAmount * fraction, FP::_0, std::max(boundHealth, FP::_0));
}

}  // namespace battle
