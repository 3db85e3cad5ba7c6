/*
 * Provides the battle that damage tests run in, with the systems for damage, effects and random
 * numbers already in place. A test adds units, sets their health, attaches effects and calls
 * Hit(), which passes the damage on and hands back the block caught by the event handler. Draws()
 * then tells how often chance was used.
 */
#pragma once

#include "battle/TestBattle.h"
#include "battle/ai/BehaviourSystem.h"
#include "battle/combat/CombatLogSystem.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/combat/StartBuffSystem.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {

// A battle whose units do nothing by themselves.
class Fight : public TestBattle {
public:
    explicit Fight(const TalentsData& talents = {})
        : TestBattle({std::make_shared<DamageSystem>(), std::make_shared<DamageEffectsSystem>(),
                      std::make_shared<BehaviourSystem>(), std::make_shared<RandomSystem>(1, 2, 3),
                      std::make_shared<StartBuffSystem>(talents), std::make_shared<CombatLogSystem>()}) {
        frame.AiTables = {};
        game.Subscribe<&Fight::OnDamageSent>(this);
    }

    EntityRef Add(std::string_view name, AgentType side, FP health = 1000, Values values = {}) {
        // Appended to the caller's own values, which stay in front.
        values.emplace_back(Parameter::health_amount, Value(health));
        return AddUnit(name, side, {0, 0}, values);
    }

    // Sets both values directly, so they may differ or exceed the unit's limit.
    void SetHealth(const EntityRef& unit, FP committed, FP next) {
        Unit(unit).HealthComponent.healthAmount = committed;
        Unit(unit).HealthComponent.healthAmountNext = next;
    }
    FP NextHealth(const EntityRef& unit) { return Unit(unit).HealthComponent.healthAmountNext; }

    template <class Effect>
    Ptr<Effect> Attach(const EntityRef& unit, Ptr<Effect> effect) {
        effects->AddEffect(unit, effect);
        return effect;
    }

    // Sends damage, and returns the block that was applied, or an empty one if there was none.
    DamageBlock Hit(const EntityRef& source, const EntityRef& target, FP amount,
                    DamageType type = DamageType::Normal, const EntityRef& effect = {}) {
        // Cleared first, or a hit that sends no event would return the block of the one before.
        sent = {};
        damage->SendDamage(source, target, amount, type, effect);
        return sent;
    }

    // Returns how many random numbers the talents have drawn.
    int32_t Draws() const {
        // Works on a copy, so that counting does not advance the battle's own generator.
        RandomSystem now = *frame.GetSystem<RandomSystem>();
        const int32_t next = now.GameRandomNext(0, 1 << 30);
        for (int32_t draws = 0; draws < 100; draws++) {
            // Must use the same seeds as the constructor. Each try starts afresh, skips that many
            // draws and compares the number that follows.
            RandomSystem fresh(1, 2, 3);
            for (int32_t i = 0; i < draws; i++) fresh.GameRandomOneFP();
            if (fresh.GameRandomNext(0, 1 << 30) == next) return draws;
        }
        // Reached when no count from 0 to 99 fits.
        return -1;
    }

    const Ptr<DamageSystem> damage = frame.GetSystem<DamageSystem>();
    const Ptr<DamageEffectsSystem> effects = frame.GetSystem<DamageEffectsSystem>();

private:
    void OnDamageSent(const DamageSentEvent& event) { sent = event.damageBlock; }

    DamageBlock sent;
};

// Returns a random chance that always succeeds.
inline math::PseudoRandomDistribution Surely() {
    math::PseudoRandomDistribution random;
    random.cValue = 2;
    random.progress = random.chance = 1;
    return random;
}

}  // namespace battle
