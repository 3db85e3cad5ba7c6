/*
 * Gives new units their starting bonuses. Before a unit is created, OnEntityPreCreate() writes its
 * team's talent values into a hero's configuration. Afterwards OnEntityCreate() sorts the unit
 * into hero, gold staff or mob and attaches the lasting effects of that group. Each team keeps its
 * talents together with the distributions built from their chances. Inject() must run before the
 * first unit is created, because the effects go through the frame and the effects system.
 */
#include "battle/combat/StartBuffSystem.h"

#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/world/GameFrame.h"

namespace battle {

StartBuffSystem::StartBuffSystem(const TalentsData& side0, const TalentsData& side1) {
    team0.talents = side0;
    team1.talents = side1;
    Initialize();
}

void StartBuffSystem::Initialize() {
    for (Team* team : {&team0, &team1}) {
        const TalentsData& talents = team->talents;
        const auto build = [](math::PseudoRandomDistribution& random, FP chance) {
            // With a chance of 0 the distribution stays as constructed, and its own chance later
            // tells whether the team has the talent.
            if (chance > 0) random = math::PseudoRandomDistribution(chance);
        };
        // The resurrection chance is the one that drives the health recovery effect.
        build(team->healthRecoveryRandom, talents.passiveResurrectionChance);
        build(team->freeAbilityRandom, talents.passiveFreeAbilityChance);
        build(team->criticalRandom, talents.passiveCritChance);
    }
}

void StartBuffSystem::Inject(Injector& inject) { inject(gameFrame, damageEffectSystem); }

void StartBuffSystem::OnEntityPreCreate(AgentType side, EntityConfig& config) const {
    if (!HeroUtils::IsHero(config)) return;
    const TalentsData& talents = TeamOf(side).talents;
    config.AdditionalHealth = talents.heroesHealth;
    config.AdditionalDPS = talents.heroesDps;
    config.AdditionalAbilitiesPower = talents.resettableAbilitiesPower;
}

void StartBuffSystem::RestoreAbilitiesPower(AgentType side, EntityConfig& config) const {
    // Doesn't test for a hero as OnEntityPreCreate() does, because spells need this value too.
    config.AdditionalAbilitiesPower = TeamOf(side).talents.resettableAbilitiesPower;
}

void StartBuffSystem::OnEntityCreate(const EntityRef& entityRef) {
    const EntityConfig& config = *gameFrame->GetConfig(entityRef);
    if (HeroUtils::IsHero(config)) {
        InitializeDamageEffectsForHeroes(entityRef);
    } else if (HeroUtils::IsGoldStaff(config)) {
        // Gold staff that aren't gold heroes get no effect at all, since this branch also keeps
        // them from the mobs' buff_entity test.
        InitializeDamageEffectsForGoldHeroes(entityRef, config);
    } else {
        InitializeDamageEffectsForMobs(entityRef, config);
    }
}

void StartBuffSystem::InitializeDamageEffectsForHeroes(const EntityRef& hero) {
    using namespace EffectsExtension;
    const GameEntity& unit = *gameFrame->GetGameEntity(hero);
    const Team& team = TeamOf(unit.AgentController.controllerID);
    // Calls create() only when the effect is wanted and not yet there, so no record is taken in
    // vain. If the records have run out, create() gives null and AddEffect() skips it.
    const auto add = [&](EntityTypes kind, bool hasTalent, auto create) {
        if (hasTalent && !damageEffectSystem->ContainsDamageEffect(hero, kind))
            damageEffectSystem->AddEffect(hero, create());
    };
    add(EntityTypes::CriticalDamageTalentEffect, team.criticalRandom.chance > 0, [&] {
        return CreateCriticalDamageTalentEffect(*gameFrame, hero, team.criticalRandom,
                                                team.talents.resettableCritPower);
    });
    // Armor has no chance and so no distribution: the talent's value itself decides.
    add(EntityTypes::ArmorTalentEffect, team.talents.heroesArmor > 0,
        [&] { return CreateArmorTalentEffect(*gameFrame, team.talents.heroesArmor); });
    add(EntityTypes::FreeAbilityChanceTalentEffect, team.freeAbilityRandom.chance > 0, [&] {
        return CreateFreeAbilityChanceTalentEffect(*gameFrame, hero, team.freeAbilityRandom,
                                                   static_cast<uint8_t>(unit.AgentController.controllerID));
    });
    add(EntityTypes::HealthRecoveryTalentEffect, team.healthRecoveryRandom.chance > 0, [&] {
        // Passes on the health that the hero has at this moment, just after its creation.
        return CreateHealthRecoveryTalentEffect(*gameFrame, hero, team.healthRecoveryRandom,
                                                unit.HealthComponent.healthAmount);
    });
}

void StartBuffSystem::InitializeDamageEffectsForGoldHeroes(const EntityRef& goldHero,
                                                           const EntityConfig& config) {
    using namespace EffectsExtension;
    if (!HeroUtils::IsGoldHero(config)) return;
    const int32_t cooldown = config.GetFixedFrameValue(Parameter::bubble_cooldown, 0);
    const FP coefficient = config.GetFixedFloatValue(Parameter::damage_coefficient, 0);
    // The cooldown becomes the bubble's countFrames, which is in steps.
    damageEffectSystem->AddEffect(goldHero, CreateBubbleEffect(*gameFrame, goldHero, cooldown));
    damageEffectSystem->AddEffect(goldHero, CreateGoldHeroAttackEffect(*gameFrame, coefficient));
}

void StartBuffSystem::InitializeDamageEffectsForMobs(const EntityRef& mob, const EntityConfig& config) {
    // Mobs without the buff_entity flag start with no effect.
    if (!config.GetBoolValue(Parameter::buff_entity, false)) return;
    damageEffectSystem->AddEffect(mob, EffectsExtension::CreateBarrelInvulnerabilityEffect(*gameFrame, mob));
}

// Stored battles contain the fields in this order.
void StartBuffSystem::State(base::Archive& ar) {
    // The distributions go in pairs of both teams. They share one type, so a swapped pair would
    // still compile and load one talent's distribution into another. As they are stored
    // themselves, a restored battle doesn't have to call Initialize().
    ar(team0.talents, team1.talents, team0.healthRecoveryRandom, team1.healthRecoveryRandom,
       team0.criticalRandom, team1.criticalRandom, team0.freeAbilityRandom, team1.freeAbilityRandom);
}

}  // namespace battle
