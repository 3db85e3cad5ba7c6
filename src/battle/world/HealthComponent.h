#pragma once

#include "battle/Math.h"

namespace battle {

// A unit's health. A step reads healthAmount and changes healthAmountNext, which Merge() then copies back.
struct HealthComponent {
    FP MaxHealthAmount;
    FP boundHealth;
    FP healthAmount;
    FP healthAmountNext;

    HealthComponent() = default;
    explicit HealthComponent(FP amount)
        : MaxHealthAmount(amount), boundHealth(amount * 3), healthAmount(amount), healthAmountNext(amount) {}

    FP HealthAmount() const { return healthAmount; }
    void SetHealthAmount(FP amount) { healthAmountNext = amount; }
    void Merge() { healthAmount = healthAmountNext; }

    // Takes damage, or heals by a negative amount. Returns how much counts as dealt.
    FP TakeDamage(FP amount);

    FP GetHpNormalized() const { return healthAmount <= 0 ? FP::_0 : healthAmount / MaxHealthAmount; }
    // 100 only at exactly full health.
    int GetHpPercent() const;
    bool IsGreaterHalfHp() const { return MaxHealthAmount / 2 < healthAmount; }
    bool IsDead() const { return healthAmount <= 0; }

    // Sets a share of the maximum, up to three times it. A negative share changes nothing.
    void SetHealth(FP fraction);
    void SetHealthToZero() { healthAmountNext = 0; }
};

template <class Ar>
void Fields(Ar& ar, HealthComponent& health) {
    ar(health.MaxHealthAmount, health.boundHealth, health.healthAmount, health.healthAmountNext);
}

}  // namespace battle
