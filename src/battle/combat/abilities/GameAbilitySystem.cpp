/*
 * Applies the effects of boosters to the squad and its surroundings. Initialize subscribes one
 * handler per booster event; a handler changes the battle first, through the frame or the mana,
 * damage and effects systems, and then reports it with GlobalAbilityUsedEvent. Healing, shields
 * and extra damage reach living heroes through ForEachHero, whereas a strike searches for enemies
 * and a revival works on the frame's list of dead heroes.
 */
#include "battle/combat/abilities/GameAbilitySystem.h"

#include <algorithm>

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/combat/abilities/BoosterConfig.h"
#include "battle/combat/abilities/ManaSystem.h"
#include "battle/stepping/QuestGame.h"

namespace battle {
namespace {

// Turns percent into a factor: 50 becomes 0.5 and 150 becomes 1.5. There is no limit here, so a
// caller that needs one has to clamp the result.
FP Share(const BoosterConfig& config) { return FP(config.PowerValue) / 100; }

}  // namespace

void GameAbilitySystem::Inject(Injector& inject) {
    inject(game, gameFrame, manaSystem, damageEffectsSystem, damageSystem);
}

// Inject has to run first, because the subscriptions are made with the game's mediator.
void GameAbilitySystem::Initialize() {
    subscriptions.Add<&GameAbilitySystem::OnLS_ReviveEvent>(game->Mediator(), this);
    subscriptions.Add<&GameAbilitySystem::OnLS_FullManaEvent>(game->Mediator(), this);
    subscriptions.Add<&GameAbilitySystem::OnLS_FullHPEvent>(game->Mediator(), this);
    subscriptions.Add<&GameAbilitySystem::OnLS_EnergyX3Event>(game->Mediator(), this);
    subscriptions.Add<&GameAbilitySystem::OnLS_StrikeEvent>(game->Mediator(), this);
    subscriptions.Add<&GameAbilitySystem::OnLS_DamageEvent>(game->Mediator(), this);
    subscriptions.Add<&GameAbilitySystem::OnLS_ShieldEvent>(game->Mediator(), this);
    subscriptions.Add<&GameAbilitySystem::OnLS_InfinityEnergyEvent>(game->Mediator(), this);
}

void GameAbilitySystem::OnLS_ReviveEvent(const LS_ReviveEvent& event) {
    // Once the game reports completion in either way, the dead heroes stay dead and no event is
    // sent.
    if (game->IsComplete() || game->ProcessComplete()) return;
    LS_Resurrect(event.config);
    game->Send(GlobalAbilityUsedEvent{GlobalAbilityEnum::Resurrection});
}

void GameAbilitySystem::OnLS_FullManaEvent(const LS_FullManaEvent&) {
    manaSystem->SetToFull();
    game->Send(GlobalAbilityUsedEvent{GlobalAbilityEnum::Energy});
}

void GameAbilitySystem::OnLS_FullHPEvent(const LS_FullHPEvent& event) {
    // From 100 percent on, the health is set from the config, so 150 gives 1.5 times the maximum.
    // A null config or a lower power takes the plain full heal.
    if (event.config && event.config->PowerValue >= 100) {
        LS_Healing(*event.config);
    } else {
        LS_Healing();
    }
    game->Send(GlobalAbilityUsedEvent{GlobalAbilityEnum::Heal, event.config});
}

void GameAbilitySystem::OnLS_EnergyX3Event(const LS_EnergyX3Event&) {
    // Multiply replaces the booster's factor instead of stacking it, so a second use leaves it at
    // 3, not 9.
    manaSystem->Multiply(3);
    HasEnergyX3 = true;
    game->Send(GlobalAbilityUsedEvent{GlobalAbilityEnum::EnergyX3});
}

void GameAbilitySystem::OnLS_InfinityEnergyEvent(const LS_InfinityEnergyEvent& event) {
    // ManaSystem counts down in steps, so it gets the ticks and not the raw milliseconds.
    manaSystem->InfinityEnergy(Ptr(event.config)->DurationTicks);
    game->Send(GlobalAbilityUsedEvent{GlobalAbilityEnum::InfinityEnergy, event.config});
}

void GameAbilitySystem::OnLS_StrikeEvent(const LS_StrikeEvent& event) {
    LS_Strike(*Ptr(event.config));
    game->Send(GlobalAbilityUsedEvent{GlobalAbilityEnum::Strike});
    game->Send(StrikeEvent{});
}

void GameAbilitySystem::OnLS_ShieldEvent(const LS_ShieldEvent& event) {
    LS_Shield(*Ptr(event.config));
    game->Send(GlobalAbilityUsedEvent{GlobalAbilityEnum::Shield, event.config});
}

void GameAbilitySystem::OnLS_DamageEvent(const LS_DamageEvent& event) {
    LS_IncreaseDamage(*Ptr(event.config));
    game->Send(GlobalAbilityUsedEvent{GlobalAbilityEnum::Damage, event.config});
}

void GameAbilitySystem::LS_Resurrect(Ptr<const BoosterConfig> config) {
    const FP health = config ? Share(*config) : FP::_1;
    Configs& dead = gameFrame->diedHeroes;
    // If there is no room for another unit, the hero stays in the list of dead heroes.
    for (int32_t i = 0; i < dead.Count();) {
        if (gameFrame->ResurrectHero(dead[i], health, false)) {
            // Removal puts the next hero in slot i, so i may only advance when a hero stays in the
            // list. Otherwise a hero would be skipped.
            dead.RemoveAt(i);
        } else {
            i++;
        }
    }
}

// Skipping the dead matters most for LS_Healing with a config, which sets health directly and
// would give it to a dead hero as well. Whether a unit is attackable isn't checked here; actions
// that depend on it test it themselves.
template <class Action>
void GameAbilitySystem::ForEachHero(Action action) {
    for (int32_t i = 0; i < gameFrame->Heroes.Count(); i++) {
        const EntityRef hero = gameFrame->Heroes[i];
        GameEntity& unit = *gameFrame->GetGameEntity(hero);
        if (!unit.HealthComponent.IsDead()) action(hero, unit);
    }
}

void GameAbilitySystem::LS_Healing(const BoosterConfig& config) {
    ForEachHero([&](const EntityRef& hero, GameEntity& unit) {
        unit.HealthComponent.SetHealth(Share(config));
        // The health is already set, so this heal of 0 adds nothing. It only sends the usual
        // healing message and the visual effect.
        Heal(hero, 0);
    });
}

void GameAbilitySystem::LS_Healing() {
    ForEachHero([&](const EntityRef& hero, const GameEntity& unit) {
        // The whole maximum is enough however little health is left, so the missing part needn't
        // be worked out.
        if (unit.IsAttackable()) Heal(hero, unit.HealthComponent.MaxHealthAmount);
    });
}

void GameAbilitySystem::Heal(const EntityRef& hero, FP amount) {
    // The hero is passed as both units of the damage call, since a booster has no unit of its own.
    damageSystem->SendDamage(hero, hero, amount, DamageType::Healing);
    gameFrame->Send(hero, PlaySpecialHealEffectEvent{hero});
}

void GameAbilitySystem::LS_Strike(const BoosterConfig& config) {
    // Powers above 100 percent count as 100, and negative ones as 0. The test for a full strike
    // below relies on this, because it compares with exactly 1.
    const FP share = std::clamp(Share(config), FP::_0, FP::_1);
    const FPVector2 center = gameFrame->SquadPosition().AsFPVector2();
    const auto& targets = gameFrame->SearchEntities(AgentType::Player, AllegianceType::Enemy);
    for (int32_t i = 0; i < targets.Count(); i++) {
        const EntityRef target = targets[i];
        const auto unit = gameFrame->GetGameEntity(target);
        // Comparing squares saves a square root. The limit of 900 means a radius of 30, and a unit
        // at exactly that distance is still hit.
        if (FPVector2::DistanceSquared(center, unit->GetPosition()) > strikeDistanceSquared) continue;
        // A full strike kills through any armour.
        const FP damage = share == 1 ? FP::MaxValue : unit->HealthComponent.MaxHealthAmount * share;
        damageSystem->SendDamage(target, target, damage, DamageType::Normal);
    }
}

// Reaches only heroes that are alive and attackable at this moment; one that is revived later gets
// no shield from this use.
void GameAbilitySystem::LS_Shield(const BoosterConfig& config) {
    using namespace EffectsExtension;
    ForEachHero([&](const EntityRef& hero, const GameEntity& unit) {
        if (!unit.IsAttackable()) return;
        damageEffectsSystem->AddEffect(
            hero, CreateShieldEffect(*gameFrame, hero, config.PowerValue, config.DurationTicks));
    });
}

// Picks heroes as LS_Shield does. The effect gets the power as a whole percentage, not as a factor
// from Share.
void GameAbilitySystem::LS_IncreaseDamage(const BoosterConfig& config) {
    using namespace EffectsExtension;
    ForEachHero([&](const EntityRef& hero, const GameEntity& unit) {
        if (!unit.IsAttackable()) return;
        damageEffectsSystem->AddEffect(
            hero, CreateIncreaseDamageEffect(*gameFrame, hero, config.PowerValue, config.DurationTicks));
    });
}

}  // namespace battle
