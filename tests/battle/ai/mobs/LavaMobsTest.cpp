/*
 * Tests the attacks of Scoffer and Corpse and the spawning of Portal. The first test compares the
 * hits from HitSteps with a table, and the others step an Arena and look at positions, stolen gold
 * or the list of entities. The values in leap are shared by the two tests of the Scoffer. A portal
 * creates its units by name, so its tests also keep a Characters object while the battle runs.
 */
#include <gtest/gtest.h>

#include "base/text/EnumNames.h"
#include "battle/Characters.h"
#include "battle/ai/Fighter.h"

namespace battle {
namespace {

// With these values a leap repeats after 53 steps, as the hits at 29 and 82 show: 32 for
// jump_attack_rate, 20 for the reload and one more.
const TestBattle::Values leap = {
    {Parameter::jump_distance, Value(FP(9))}, {Parameter::jump_start, Value(8)},
    {Parameter::jump_rate, Value(24)},        {Parameter::jump_attack_delay, Value(28)},
    {Parameter::jump_attack_rate, Value(32)}, {Parameter::jump_reload_time, Value(20)},
};

TEST(LavaMobsTest, EachStrikesAtItsOwnPace) {
    auto early = leap;
    // Index 3 is jump_attack_delay, so this line depends on the order of the entries in leap.
    early[3].second = Value(0);
    // Without a delay the leap hits at 28 instead of 29, so it isn't the delay alone that holds
    // the blow back. A target at 10 is beyond the jump_distance of 9 and is never hit.
    const struct {
        AiType aiType;
        TestBattle::Values values;
        FP target;  // distance ahead of the mob
        std::vector<int32_t> hits;
        float amount = 32;
    } cases[] = {
        // A leap deals the whole damage of a second, however long it takes.
        {AiType::Scoffer, leap, 8, {29, 82}, 100},
        {AiType::Scoffer, early, 8, {28, 81}, 100},
        {AiType::Scoffer, leap, 10, {}},
        // A blow throws the target out of reach.
        {AiType::Corpse, {}, 1, {6}},
        {AiType::Corpse, {}, FP(2.5), {}},
    };
    for (const auto& [aiType, values, target, hits, amount] : cases)
        EXPECT_EQ(HitSteps(aiType, values, target, amount), hits)
            << base::EnumName(aiType) << " at " << target.ToString();
}

TEST(LavaMobsTest, ALeapEndsShortOfItsTarget) {
    Arena battle;
    battle.AddTarget({0, -8});
    const EntityRef scoffer = battle.AddMob({0, 0}, Fighter(AiType::Scoffer, leap));
    // The scoffer stays where it is during the 8 steps of jump_start, and must not have moved
    // after the ninth either.
    battle.Step(9);
    EXPECT_EQ(battle.Unit(scoffer).GetPosition().Y, 0);
    // The leap ends 3 units short of the target for each second that its attack takes.
    battle.Step(20);
    // The attack takes 32 steps, about a second, so the leap from 0 toward the target at 8 ends
    // near 8 - 3 = 5, with a small tolerance.
    EXPECT_NEAR(battle.Unit(scoffer).GetPosition().Y.AsFloat(), -5, 0.4);
}

// Adds up the stolen gold, so the total alone doesn't tell how many thefts there were.
struct Loot {
    int32_t gold = 0;
    void OnSteal(const StealGoldEvent& event) { gold += event.gold; }
};

TEST(LavaMobsTest, ACorpseSweepsEverybodyAwayAndRobsTheGoldRunner) {
    Arena battle;
    Loot loot;
    battle.game.Subscribe<&Loot::OnSteal>(&loot);
    // The gold runner can't be attacked, but must be robbed all the same.
    battle.AddUnit("GoldRunner", AgentType::GoldHero, {0, FP(-1.5)},
                   {{Parameter::health_amount, Value(FP(100))}, {Parameter::attackable, Value(false)}});
    const EntityRef heroes[] = {battle.AddTarget({0, -1}), battle.AddTarget({1, -1})};
    battle.AddMob({0, 0}, Fighter(AiType::Corpse, {{Parameter::gold_damage, Value(FP(2.3))}}));
    battle.Step(30);
    for (const EntityRef& hero : heroes) {
        EXPECT_EQ(battle.HitsOn(hero).size(), 1u);
        // The blow moves both heroes from -1 to beyond -3. The table above expects no hit on a
        // target at 2.5, so one blow is all they get.
        EXPECT_LT(battle.Unit(hero).GetPosition().Y, FP(-3));
    }
    // A gold_damage of 2.3 is rounded up to whole gold.
    EXPECT_EQ(loot.gold, 3);
}

TEST(LavaMobsTest, APortalSendsOutItsUnitsInTurn) {
    // Provides the units that the portal names, and is created before the arenas, just as
    // HeroScene has Characters as the base before Arena.
    const Characters characters;
    const std::pair<Parameter, DataBase> first{Parameter::spawn_entity_0, Value("Goblin1")};
    const std::pair<Parameter, DataBase> second{Parameter::spawn_entity_1, Value("Goblin2")};
    const std::pair<Parameter, DataBase> firstPeriod{Parameter::spawn_period_0, Value(20)};
    const std::pair<Parameter, DataBase> secondPeriod{Parameter::spawn_period_1, Value(30)};
    const std::pair<Parameter, DataBase> inTurn{Parameter::spawn_type, Value(-1)};
    using Spawned = std::vector<std::pair<int32_t, std::string>>;
    // The wait before a unit is the period of its own entry: in turn, Goblin2 comes at 3 + 30 = 33
    // and Goblin1 at 33 + 20 = 53. Without a spawn_type of -1 the first entry repeats alone, and
    // an entry that has no period is passed over.
    const struct {
        TestBattle::Values values;
        Spawned units;
    } cases[] = {
        {{first, firstPeriod, second, secondPeriod, inTurn},
         {{3, "Goblin1"}, {33, "Goblin2"}, {53, "Goblin1"}, {83, "Goblin2"}}},
        {{first, firstPeriod, second, secondPeriod},
         {{3, "Goblin1"}, {23, "Goblin1"}, {43, "Goblin1"}, {63, "Goblin1"}, {83, "Goblin1"}}},
        {{first, firstPeriod, second, inTurn},
         {{3, "Goblin1"}, {23, "Goblin1"}, {43, "Goblin1"}, {63, "Goblin1"}, {83, "Goblin1"}}},
        // The database has no such unit.
        {{{Parameter::spawn_entity_0, Value("Nobody")}, firstPeriod}, {}},
        {{}, {}},
    };
    for (const auto& [values, units] : cases) {
        Arena battle;
        battle.AddMob({0, 9}, Fighter(AiType::Portal, values));
        Spawned spawned;
        for (int32_t step = 1; step < 90; step++) {
            battle.Step();
            // Entity 0 is the portal and new units join at the end, so the number of units noted
            // so far leads to the next one. The loop also takes several units from one step. It
            // relies on no unit leaving the battle, which would shift the indices.
            while (battle.frame.CurrentEntities.Count() > 1 + std::ssize(spawned)) {
                const EntityRef unit = battle.frame.CurrentEntities[static_cast<int32_t>(spawned.size()) + 1];
                spawned.emplace_back(step, battle.frame.GetConfig(unit)->GetName());
            }
        }
        EXPECT_EQ(spawned, units);
    }
}

TEST(LavaMobsTest, APortalHasAsManyEntriesAsItNames) {
    const Characters characters;
    // Where -1 takes the entries in turn, 9 picks the entry with that index, the last of ten and
    // the only Goblin2.
    TestBattle::Values values{{Parameter::spawn_type, Value(9)}};
    for (int32_t i = 0; i < 10; i++) {
        const std::string number = std::to_string(i);
        // Each of the ten names has to be a known parameter, since the result is dereferenced.
        values.emplace_back(*FindParameter("spawn_entity_" + number), Value(i == 9 ? "Goblin2" : "Goblin1"));
        values.emplace_back(*FindParameter("spawn_period_" + number), Value(20));
    }
    Arena battle;
    battle.AddMob({0, 9}, Fighter(AiType::Portal, values));
    // The portals above send their first unit in step 3 and the next one 20 later, so ten steps
    // leave just the portal and one unit.
    battle.Step(10);
    ASSERT_EQ(battle.frame.CurrentEntities.Count(), 2);
    EXPECT_EQ(battle.frame.GetConfig(battle.frame.CurrentEntities[1])->GetName(), "Goblin2");
}

}  // namespace
}  // namespace battle
