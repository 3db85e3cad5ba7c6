/*
 * Checks casting by the player's squad together with the energy that pays for it and the cooldown
 * that follows. UseAbility queues a request by hero index, which the next step carries out, while
 * LS_UseAbility takes a hero type and acts at once. Before a cast, CanCast looks at energy,
 * cooldown, effects and the hero's own state, and names the first obstacle it reports. The tests
 * either go through SpellCastSystem or call ManaSystem and HeroesCooldownSystem directly.
 */
#include "battle/combat/abilities/SpellCastSystem.h"

#include <functional>

#include "battle/TestBattle.h"
#include "battle/ai/BehaviourSystem.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/combat/abilities/HeroesCooldownSystem.h"
#include "battle/combat/abilities/ManaSystem.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {
namespace {

// A battle with a knight, an archer and the systems for casting. By default no energy is restored.
struct CastBattle {
    std::shared_ptr<ManaSystem> mana;
    std::shared_ptr<HeroesCooldownSystem> cooldown;
    std::shared_ptr<DamageEffectsSystem> effects = std::make_shared<DamageEffectsSystem>();
    std::shared_ptr<RandomSystem> random = std::make_shared<RandomSystem>(1, 2, 3);
    std::shared_ptr<SpellCastSystem> spells = std::make_shared<SpellCastSystem>();
    // Members are initialized in the order of their declaration, so the systems must stand above
    // the battle that receives them, and the battle above its units. The knight is added first and
    // gets index 0, the archer index 1.
    TestBattle battle;
    EntityRef knight = battle.AddUnit("Knight", AgentType::Player, {0, 0});
    EntityRef archer = battle.AddUnit("Archer", AgentType::Player, {2, 0});

    explicit CastBattle(FP multiplier = 0, int32_t cooldownSeconds = 0)
        : mana(std::make_shared<ManaSystem>(multiplier)),
          cooldown(std::make_shared<HeroesCooldownSystem>(cooldownSeconds)),
          battle({mana, cooldown, effects, random, spells, std::make_shared<BehaviourSystem>()}) {}

    // Executes a command to cast. Returns whether the hero has cast.
    bool Cast(HeroEnum hero) {
        const int32_t before = battle.frame.statistics.spellCastCount;
        spells->LS_UseAbility(0, static_cast<int32_t>(hero));
        return battle.frame.statistics.spellCastCount > before;
    }
    // Clears by hand the flag that marks a spell in progress. While it is set, the hero is refused
    // with Cooldown, which would hide whether the real cooldown has ended.
    void EndSpells() {
        battle.Unit(knight).SpellCasted = false;
        battle.Unit(archer).SpellCasted = false;
    }
    CastProblemType Problem(int32_t index) {
        CastProblemType type{};
        const bool ready = spells->CanCast(index, type);
        // The returned bool and the reason must agree, whichever case a test sets up.
        EXPECT_EQ(ready, type == CastProblemType::NoProblem);
        return type;
    }
};

TEST(ManaSystemTest, EnergyComesBackStepByStep) {
    const struct {
        FP mode, booster;
        // The two factors shorten the wait alike: 251 steps become about 251 / 1.5 = 167 and 251 /
        // 3 = 84.
        int32_t steps;
    } cases[] = {{1, 1, 251}, {FP(1.5f), 1, 167}, {1, 3, 84}};
    for (const auto& [mode, booster, steps] : cases) {
        CastBattle squad(mode);
        // A cast costs 100 and the store holds 300, so three casts empty it.
        for (int32_t i = 0; i < 3; i++) squad.mana->Cast(squad.knight);
        squad.mana->Multiply(booster);
        squad.battle.Step(steps - 1);
        EXPECT_FALSE(squad.mana->HasMana()) << steps;
        squad.battle.Step();
        EXPECT_TRUE(squad.mana->HasMana()) << steps;
        // At the slowest rate, 1000 steps would bring nearly 400 more, so reaching just 300 shows
        // the upper limit.
        squad.battle.Step(1000);
        EXPECT_EQ(squad.mana->GetCurrentEnergy(), 300);
    }
}

TEST(ManaSystemTest, InfiniteEnergyPaysForAWhile) {
    CastBattle squad;
    for (int32_t i = 0; i < 3; i++) squad.mana->Cast(squad.knight);
    // Fills the empty store as well, as the multiplier of 0 restores nothing here. With a length
    // of 2, a cast after one step is still free, and a cast after the second step costs 100 again.
    squad.mana->InfinityEnergy(2);
    squad.battle.Step();
    squad.mana->Cast(squad.knight);
    EXPECT_EQ(squad.mana->GetCurrentEnergy(), 300);
    squad.battle.Step();
    squad.mana->Cast(squad.knight);
    EXPECT_EQ(squad.mana->GetCurrentEnergy(), 200);
}

TEST(ManaSystemTest, ATalentPaysAndDrawsOnceForEachCast) {
    CastBattle squad;
    const auto talent = EffectsExtension::CreateFreeAbilityChanceTalentEffect(
        squad.battle.frame, squad.knight, math::PseudoRandomDistribution(1), 0);
    squad.effects->AddEffect(squad.knight, talent->entity.entityRef);
    talent->random.cValue = 2;  // always succeeds
    // An empty EntityRef has the knight's index 0, but must not use the knight's talent.
    for (const EntityRef& caster : {squad.archer, EntityRef()}) squad.mana->Cast(caster);
    // The archer and the empty reference have paid 100 each. The knight's own cast below is free,
    // so the amount stays the same.
    EXPECT_EQ(squad.mana->GetCurrentEnergy(), 100);
    squad.mana->Cast(squad.knight);
    EXPECT_EQ(squad.mana->GetCurrentEnergy(), 100);
    squad.mana->InfinityEnergy(1);
    // The talent draws here too, although infinite energy would have paid anyway.
    squad.mana->Cast(squad.knight);

    // Has the same seeds as the battle's generator. If the next numbers agree after two draws, the
    // knight's two casts drew once each, and the other two casts drew nothing.
    RandomSystem expected(1, 2, 3);
    for (int32_t i = 0; i < 2; i++) expected.GameRandomOneFP();
    EXPECT_EQ(squad.random->GameRandomNext(0, 1 << 30), expected.GameRandomNext(0, 1 << 30));
}

TEST(SpellCastSystemTest, ACommandMakesTheHeroCast) {
    struct Screen {
        int32_t quality = -1;
        AbilityUsedEvent used;
        HeroCooldownBeginSecondsEvent cooldown;
        void OnSpell(const HeroSpellCastEvent& event) { quality = event.index; }
        void OnUse(const AbilityUsedEvent& event) { used = event; }
        void OnCooldown(const HeroCooldownBeginSecondsEvent& event) { cooldown = event; }
    } screen;
    CastBattle squad(0, 5);
    squad.battle.frame.GetConfig(squad.archer)->AbilityPower = 125;
    // Bound to the archer, so a spell cast by the knight would leave quality at -1. The other two
    // subscriptions aren't tied to one unit.
    squad.battle.game.Subscribe<&Screen::OnSpell>(squad.archer, &screen);
    squad.battle.game.Subscribe<&Screen::OnUse>(&screen);
    squad.battle.game.Subscribe<&Screen::OnCooldown>(&screen);

    // No hero has index -1 or 2, and asking twice for the archer must lead to a single cast that
    // costs 100.
    for (int32_t index : {-1, 1, 1, 2}) squad.spells->UseAbility(index);
    // Nothing may happen before the step, as requests are only queued.
    EXPECT_EQ(screen.quality, -1);
    squad.battle.Step();
    EXPECT_TRUE(squad.battle.Unit(squad.archer).SpellCasted);
    EXPECT_FALSE(squad.battle.Unit(squad.knight).SpellCasted);
    EXPECT_EQ(squad.battle.frame.statistics.spellCastCount, 1);
    EXPECT_EQ(squad.mana->GetCurrentEnergy(), 200);
    EXPECT_EQ(screen.quality, 3);
    EXPECT_EQ(screen.used.entity, squad.archer);
    EXPECT_EQ(screen.cooldown.entity, squad.archer);
    EXPECT_EQ(screen.cooldown.time, 5);
}

TEST(SpellCastSystemTest, ThePlayerCantQueueADeadHero) {
    CastBattle squad;
    // The hero dies before the request, so this covers the check made on queueing or on casting,
    // not a death between the two.
    squad.battle.Unit(squad.knight).HealthComponent.healthAmount = 0;
    squad.spells->UseAbility(0);
    squad.battle.Step();
    EXPECT_EQ(squad.battle.frame.statistics.spellCastCount, 0);
}

TEST(SpellCastSystemTest, ARefusedCastSaysWhyAndChangesNothing) {
    using Squad = CastBattle;
    const auto attach = [](Squad& squad, const auto& effect) {
        squad.effects->AddEffect(squad.knight, effect->entity.entityRef);
    };
    const struct {
        CastProblemType problem;
        std::function<void(Squad&)> hinder;
    } cases[] = {
        {CastProblemType::NoProblem, [](Squad&) {}},
        {CastProblemType::NoMana,
         [](Squad& squad) {
             // Energy belongs to the squad, so the archer's three casts leave nothing for the
             // knight.
             for (int32_t i = 0; i < 3; i++) squad.mana->Cast(squad.archer);
         }},
        {CastProblemType::Cooldown, [](Squad& squad) { squad.battle.Unit(squad.knight).SpellCasted = true; }},
        {CastProblemType::Cooldown, [](Squad& squad) { squad.cooldown->StartCooldownForHero(squad.knight); }},
        {CastProblemType::Cooldown,
         [](Squad& squad) { squad.battle.Unit(squad.knight).SquadComponent.HeroMovingToSquadPlace = true; }},
        {CastProblemType::Freezing,
         [&](Squad& squad) {
             attach(squad, EffectsExtension::CreateFreezingEffect(squad.battle.frame, squad.knight, 10));
         }},
        {CastProblemType::Freezing,
         [&](Squad& squad) {
             attach(squad, EffectsExtension::CreateShamanFreezingEffect(squad.battle.frame, squad.archer,
                                                                        squad.knight, 10));
         }},
        {CastProblemType::Stun,
         [&](Squad& squad) {
             attach(squad, EffectsExtension::CreateFreezingEffect(squad.battle.frame, squad.knight, 10));
             // With both effects present, Stun is the reason given, not Freezing.
             attach(squad, EffectsExtension::CreateStunEffect(squad.battle.frame, squad.knight, 10));
         }},
        {CastProblemType::Knockback,
         [&](Squad& squad) {
             attach(squad, EffectsExtension::CreateKnockBackEffect(squad.battle.frame, squad.archer,
                                                                   squad.knight, FPVector3::Back, 10, 2));
         }},
    };
    for (const auto& [problem, hinder] : cases) {
        SCOPED_TRACE(static_cast<int32_t>(problem));
        // A fresh battle for each case keeps the obstacles apart. The cooldown of 1 second gives
        // StartCooldownForHero something to last.
        CastBattle squad(0, 1);
        hinder(squad);
        // Both values are read after the obstacle is in place, because some obstacles use up
        // energy or set SpellCasted themselves. Only changes made by the refused cast should show.
        const FP energy = squad.mana->GetCurrentEnergy();
        const bool casting = squad.battle.Unit(squad.knight).SpellCasted;
        EXPECT_EQ(squad.Problem(0), problem);
        if (problem == CastProblemType::NoProblem) {
            // The case without an obstacle proves that the others fail because of theirs. It ends
            // here, as a real cast does change energy and state.
            EXPECT_TRUE(squad.Cast(HeroEnum::Knight));
            continue;
        }
        EXPECT_FALSE(squad.Cast(HeroEnum::Knight));
        EXPECT_EQ(squad.mana->GetCurrentEnergy(), energy);
        EXPECT_EQ(squad.battle.Unit(squad.knight).SpellCasted, casting);
    }
}

TEST(SpellCastSystemTest, OnlyHeroesOfTheSquadCast) {
    CastBattle squad;
    squad.battle.AddUnit("Rogue", AgentType::Enemy, {0, 9});
    squad.battle.AddUnit("GoldRunner", AgentType::Player, {0, -1});
    // A hero on the enemy's side, a unit of the player's that doesn't cast, the unknown type and a
    // number outside the named types are refused alike.
    for (HeroEnum absent : {HeroEnum::Rogue, HeroEnum::GoldRunner, HeroEnum::Unknown, HeroEnum{77}})
        EXPECT_FALSE(squad.Cast(absent)) << static_cast<int32_t>(absent);
    // An index that belongs to no hero able to cast is reported as Cooldown, so that reason alone
    // doesn't prove that a hero is waiting.
    for (int32_t index : {-1, 2}) EXPECT_EQ(squad.Problem(index), CastProblemType::Cooldown);
}

TEST(HeroesCooldownSystemTest, LastsExactlyItsLengthForEachHero) {
    CastBattle squad(1, 2);
    squad.spells->UseAbility(0);
    squad.battle.Step();
    squad.EndSpells();
    EXPECT_TRUE(squad.cooldown->CanCast(squad.archer));
    // At 31.25 steps a second, 2 seconds are 62.5 steps: the knight is still refused after 62 and
    // may cast after 63.
    squad.battle.Step(62);
    EXPECT_FALSE(squad.Cast(HeroEnum::Knight));
    squad.battle.Step();
    EXPECT_TRUE(squad.Cast(HeroEnum::Knight));
}

TEST(HeroesCooldownSystemTest, CanLastLongerThanAnyBattle) {
    CastBattle squad(1, INT32_MAX);
    // So many seconds make more steps than an int32_t can hold. If the end of the cooldown wrapped
    // round to a negative frame, the hero could cast at once.
    squad.cooldown->StartCooldownForHero(squad.knight);
    EXPECT_FALSE(squad.cooldown->CanCast(squad.knight));
}

// A hero in the slot of one that died while returning to the squad must be able to cast.
TEST(SpellCastSystemTest, AHeroInAUsedSlotCasts) {
    CastBattle squad;
    squad.battle.Unit(squad.knight).SquadComponent.HeroMovingToSquadPlace = true;
    squad.battle.frame.DestroyEntity(squad.knight);
    // The index of a destroyed unit is given out again only after a clean-up time, so the battle
    // must run past it.
    squad.battle.Step(GameFrame::cleanUpTime + 2);
    const EntityRef knight = squad.battle.AddUnit("Knight", AgentType::Player, {0, 0});
    // Makes sure that the slot really is reused. Otherwise the cast below would succeed without
    // testing the state left by the first knight.
    EXPECT_EQ(knight.index, squad.knight.index);
    EXPECT_TRUE(squad.Cast(HeroEnum::Knight));
}

}  // namespace
}  // namespace battle
