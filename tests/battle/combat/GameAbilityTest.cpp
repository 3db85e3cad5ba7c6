/*
 * Checks what each booster event does to heroes, enemies and energy. The fixture keeps the mana,
 * effect and ability systems at hand and gives the same ones to the battle. A test adds units,
 * sends an event through battle.game with a BoosterConfig from Power() or with none, and reads the
 * result from the units or systems. Most results are read right after the event, from the next
 * health, without a step.
 */
#include "battle/combat/abilities/GameAbilitySystem.h"

#include "battle/TestBattle.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/DamageSystem.h"
#include "battle/combat/abilities/BoosterConfig.h"
#include "battle/combat/abilities/ManaSystem.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/world/Entities.h"

namespace battle {
namespace {

// Only the power varies between tests; the other settings stay the same.
BoosterConfig Power(int32_t power) { return {1000, 0, 0, power, true, true}; }

class GameAbilityTest : public testing::Test {
protected:
    // The hero can hold 100 health whatever it starts with. A health of 0 gives a dead hero who is
    // still in the battle, unlike one removed by DestroyEntity().
    EntityRef AddHero(const char* name, FP health) {
        const EntityRef hero =
            battle.AddUnit(name, AgentType::Player, {0, 0}, {{Parameter::health_amount, Value(FP(100))}});
        battle.Unit(hero).HealthComponent.healthAmount = health;
        battle.Unit(hero).HealthComponent.healthAmountNext = health;
        return hero;
    }

    // These three must be declared before battle, whose initializer copies the pointers; members
    // are initialized in the order of declaration.
    std::shared_ptr<ManaSystem> mana = std::make_shared<ManaSystem>(1);
    std::shared_ptr<DamageEffectsSystem> effects = std::make_shared<DamageEffectsSystem>();
    std::shared_ptr<GameAbilitySystem> abilities = std::make_shared<GameAbilitySystem>();
    TestBattle battle{{mana, effects, abilities, std::make_shared<DamageSystem>(),
                       std::make_shared<RandomSystem>(1, 2, 3)}};
};

TEST_F(GameAbilityTest, HealsByTheBoostersPower) {
    // Power is a percentage of the hero's 100 health, kept between 100 and 300: 150 gives 150, 400
    // gives 300, and 99 still gives 100.
    const struct { int32_t power, health; } cases[] = {{150, 150}, {100, 100}, {400, 300}, {99, 100}};
    for (const auto& [power, health] : cases) {
        const EntityRef hero = AddHero("Knight", 10);
        const EntityRef dead = AddHero("Archer", 0);
        const BoosterConfig config = Power(power);
        battle.game.Send(LS_FullHPEvent{&config});
        // Commits the next health at once, so that Health() can be read without a step.
        battle.Unit(hero).HealthComponent.Merge();
        EXPECT_EQ(battle.Health(hero), health) << power;
        EXPECT_EQ(battle.Unit(dead).HealthComponent.healthAmountNext, 0) << power;
    }
}

TEST_F(GameAbilityTest, ADyingBarrelHealsWithoutSettings) {
    const EntityRef hero = AddHero("Knight", 10);
    // Without a config the heal goes to the plain full health, 100.
    battle.game.Send(LS_FullHPEvent{});
    battle.Step();
    EXPECT_EQ(battle.Health(hero), 100);
}

TEST_F(GameAbilityTest, StrikesEveryEnemyNearTheSquad) {
    battle.frame.SetSquadPosition({0, 0, 10});
    const EntityRef hero = AddHero("Knight", 100);
    // Power is taken off the enemy's 100 health: 50 leaves 50 and 130 stops at 0. Zero and
    // negative powers do nothing, so -5 does not heal.
    const struct { int32_t power, left; } cases[] = {{-5, 100}, {0, 100}, {50, 50}, {100, 0}, {130, 0}};
    for (const auto& [power, left] : cases) {
        const TestBattle::Values health{{Parameter::health_amount, Value(FP(100))}};
        // Exactly 40 is still within reach, and the second enemy stands a tiny step beyond it.
        // Enemies of earlier rows remain, but each row looks only at its own pair.
        const EntityRef near = battle.AddUnit("Goblin1", AgentType::Enemy, {0, 40}, health);
        const EntityRef far =
            battle.AddUnit("Goblin1", AgentType::Enemy, {0, FP(40) + FP::FromRaw(64)}, health);
        battle.frame.Clear();
        const BoosterConfig config = Power(power);
        battle.game.Send(LS_StrikeEvent{&config});
        EXPECT_EQ(battle.Unit(near).HealthComponent.healthAmountNext, left) << power;
        EXPECT_EQ(battle.Unit(far).HealthComponent.healthAmountNext, 100) << power;
    }
    EXPECT_EQ(battle.Unit(hero).HealthComponent.healthAmountNext, 100);
}

TEST_F(GameAbilityTest, BringsBackTheDeadForWhomThereIsRoom) {
    // Removal puts both heroes on the list of the dead, Knight first. The Rogues then fill the
    // battle until a single entity slot is free, so only one of the two can return.
    for (const char* name : {"Knight", "Archer"}) battle.frame.DestroyEntity(AddHero(name, 100));
    while (battle.frame.Entities.Entity.Iterator().GetAvailable() > 1) AddHero("Rogue", 100);
    const int32_t heroes = battle.frame.Heroes.Count();

    const BoosterConfig config = Power(30);
    battle.game.Send(LS_ReviveEvent{&config});
    ASSERT_EQ(battle.frame.Heroes.Count(), heroes + 1);
    // The old count is the index of the hero who was added last.
    const EntityRef knight = battle.frame.Heroes[heroes];
    EXPECT_EQ(battle.frame.GetConfig(knight)->GetName(), "Knight");
    // Divides before multiplying, since fixed-point 30 / 100 is rounded and the result may differ
    // slightly from 30.
    EXPECT_EQ(battle.Unit(knight).HealthComponent.healthAmountNext, FP(100) * (FP(30) / 100));
    ASSERT_EQ(battle.frame.diedHeroes.Count(), 1);
    EXPECT_EQ(battle.frame.diedHeroes[0]->GetName(), "Archer");
}

TEST_F(GameAbilityTest, NobodyComesBackOnceTheBattleEnds) {
    battle.frame.DestroyEntity(AddHero("Knight", 100));
    // Ends the battle before the event, so the dead Knight has to stay away although there is
    // room.
    battle.game.LS_CompleteGameNoContinue();
    battle.game.Send(LS_ReviveEvent{});
    EXPECT_EQ(battle.frame.Heroes.Count(), 0);
}

// A power of 50 becomes the fraction 0.5 in both effects, and with the settings of Power() each
// lasts 31 frames. The hero with 0 health must get neither.
TEST_F(GameAbilityTest, StrengthensTheLivingHeroes) {
    const EntityRef hero = AddHero("Knight", 100);
    const EntityRef dead = AddHero("Archer", 0);
    const BoosterConfig config = Power(50);
    battle.game.Send(LS_ShieldEvent{&config});
    battle.game.Send(LS_DamageEvent{&config});
    const auto shield = effects->GetDamageEffect<ShieldEffect>(hero);
    const auto boost = effects->GetDamageEffect<IncreaseDamageEffect>(hero);
    EXPECT_EQ(shield->percent, FP::_0_50);
    EXPECT_EQ(shield->countFrames, 31);
    EXPECT_EQ(boost->damageMultiplayer, FP::_0_50);
    EXPECT_EQ(boost->countFrames, 31);
    for (EntityTypes type : {EntityTypes::ShieldEffect, EntityTypes::IncreaseDamageEffect})
        EXPECT_FALSE(effects->ContainsDamageEffect(dead, type));
}

TEST_F(GameAbilityTest, FeedsTheEnergy) {
    // Casting first means that the 300 is checked after use and not just on a fresh system.
    for (int32_t i = 0; i < 3; i++) mana->Cast({});
    battle.game.Send(LS_FullManaEvent{});
    EXPECT_EQ(mana->GetCurrentEnergy(), 300);
    // Sent twice to show that a repeat leaves the bonus on rather than switching it off.
    for (int32_t i = 0; i < 2; i++) battle.game.Send(LS_EnergyX3Event{});
    EXPECT_TRUE(mana->IsX3Energy() && abilities->HasEnergyX3);
    const BoosterConfig config = Power(0);
    battle.game.Send(LS_InfinityEnergyEvent{&config});
    // The same 31 frames as for the effects, given here as a time: 31 / 32 = 0.96875.
    EXPECT_EQ(mana->GetInfinityEnergyTime(), 31 / 32.0f);
}

}  // namespace
}  // namespace battle
