/*
 * Checks what a unit receives when it enters the battle: effects that depend on its kind and side,
 * and bonuses written into its configuration. The talents go into the Fight, and StartBuffSystem
 * applies them as units are added, so the tests only add units and read the results. Heroes of the
 * player's side gain from the talents, while those of the enemy's side are stripped of such
 * bonuses.
 */
#include "battle/combat/StartBuffSystem.h"

#include "battle/combat/Fight.h"

namespace battle {
namespace {

TalentsData AllTalents() {
    TalentsData talents;
    talents.heroesHealth = 20;
    talents.heroesDps = 3;
    talents.resettableAbilitiesPower = talents.heroesArmor = FP::_0_25;
    talents.passiveCritChance = talents.passiveFreeAbilityChance = talents.passiveResurrectionChance =
        FP::_0_10;
    talents.resettableCritPower = FP::_0_50;
    return talents;
}

TEST(StartBuffSystemTest, GivesEachUnitItsEffects) {
    using enum EntityTypes;
    const struct {
        const char* name;
        AgentType side;
        bool barrel;
        std::vector<EntityTypes> effects;
    } cases[] = {
        {"Knight",
         AgentType::Player,
         false,
         {CriticalDamageTalentEffect, ArmorTalentEffect, HealthRecoveryTalentEffect,
          FreeAbilityChanceTalentEffect}},
        {"Knight", AgentType::Enemy, false, {}},
        {"GoldHero", AgentType::Player, false, {GoldHeroAttackEffect, BubbleEffect}},
        {"GoldRunner", AgentType::Player, false, {}},
        {"Mob", AgentType::Enemy, false, {}},
        {"Mob", AgentType::Enemy, true, {BarrelInvulnerabilityEffect}},
    };
    Fight fight(AllTalents());
    for (const auto& [name, side, barrel, effects] : cases) {
        // The two Mob cases differ only in buff_entity, which alone decides whether the
        // invulnerability is given.
        const EntityRef unit = fight.Add(name, side, 100, {{Parameter::buff_entity, Value(barrel)}});
        // A second call adds nothing.
        fight.frame.GetSystem<StartBuffSystem>()->OnEntityCreate(unit);
        std::vector<EntityTypes> found;
        for (const EntityRef& effect : fight.Unit(unit).DamageEffectComponent.activeEffects)
            found.push_back(effect.entityType);
        // Comparing whole vectors also checks the order of the effects and that none was added
        // twice by the second call.
        EXPECT_EQ(found, effects) << name;
    }
}

TEST(StartBuffSystemTest, ASidesTalentsStrengthenItsHeroes) {
    Fight fight(AllTalents());
    const EntityRef hero = fight.Add("Knight", AgentType::Player);
    const EntityConfig& config = *fight.frame.GetConfig(hero);
    EXPECT_EQ(config.AdditionalHealth, 20);
    EXPECT_EQ(config.AdditionalDPS, 3);
    EXPECT_EQ(config.AdditionalAbilitiesPower, FP::_0_25);

    const auto critical = fight.effects->GetDamageEffect<CriticalDamageTalentEffect>(hero);
    EXPECT_EQ(critical->criticalPower, FP::_0_50);
    EXPECT_EQ(critical->random.chance, FP::_0_10);
    // A new distribution starts at 1, before its first draw.
    EXPECT_EQ(critical->random.progress, 1);
    EXPECT_EQ(fight.effects->GetDamageEffect<ArmorTalentEffect>(hero)->armorPercent, FP::_0_25);
    const auto recovery = fight.effects->GetDamageEffect<HealthRecoveryTalentEffect>(hero);
    // The effect holds the same amount as the hero's health on entering.
    EXPECT_EQ(recovery->health, fight.Health(hero));

    // A hero of the enemy's side loses the talents that its configuration already had.
    auto other = std::make_shared<EntityConfig>("Archer", 0, "archer");
    // The bonuses must not be 0 beforehand, or the checks below couldn't tell a reset from values
    // left alone.
    other->AdditionalHealth = other->AdditionalDPS = 5;
    // The system changes the shared configuration itself, so the result can be read from the
    // pointer kept here.
    fight.AddUnit(other, AgentType::Enemy);
    EXPECT_EQ(other->AdditionalHealth, 0);
    EXPECT_EQ(other->AdditionalDPS, 0);
}

}  // namespace
}  // namespace battle
