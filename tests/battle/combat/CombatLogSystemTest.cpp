/*
 * Checks what the combat log adds up and that it is part of the battle's hash. Hits go through
 * Fight, the log system collects them, and Log takes its stored form apart, so the tests depend on
 * the order in which that form is written.
 */
#include "battle/combat/CombatLogSystem.h"

#include "battle/combat/Fight.h"
#include "battle/stepping/StateHash.h"

namespace battle {
namespace {

// The stored form of the combat log.
struct Log {
    // The stored order is the damage to the boss, the damage in total, a count, and then a name
    // with its list of hits for each hero.
    explicit Log(const Fight& fight) {
        const auto data = Stored(*fight.frame.GetSystem<CombatLogSystem>());
        size = data.size();
        base::BitStreamReader reader(data);
        boss = reader.Read<FP>();
        all = reader.Read<FP>();
        for (int32_t left = reader.ReadCount(); left > 0; left--) {
            names.push_back(reader.ReadString().value());
            hits.push_back(reader.ReadList<DamageBlock>());
        }
    }

    size_t size;
    FP boss, all;
    std::vector<std::string> names;
    std::vector<FastList<DamageBlock>> hits;
};

TEST(CombatLogSystemTest, AddsUpWhatHeroesTakeFromOthers) {
    Fight fight;
    const EntityRef knight = fight.Add("Knight", AgentType::Player);
    const EntityRef archer = fight.Add("Archer", AgentType::Player);
    const EntityRef gold = fight.Add("GoldRunner", AgentType::Player);
    const EntityRef boss = fight.Add("Kelgon", AgentType::Enemy, 1, {{Parameter::is_clan_boss, Value(true)}});
    const EntityRef mob = fight.Add("Mob", AgentType::Enemy, 30);
    const EntityRef barrel =
        fight.Add("Barrel", AgentType::Enemy, 50, {{Parameter::buff_entity, Value(true)}});

    fight.Hit(archer, boss, 40);
    // The mob has only 30 health, so 30 of the 100 count. With the boss's 40 this makes the total
    // of 70.
    fight.Hit(knight, mob, 100);
    fight.Hit(knight, barrel, 5);
    fight.Hit(knight, archer, 10, DamageType::Healing);
    // A gold runner is no hero: its 7 are in neither sum, and it has no list.
    fight.Hit(gold, boss, 7);
    fight.Hit(mob, knight, 7);

    const Log log(fight);
    EXPECT_EQ(log.boss, 40);
    EXPECT_EQ(log.all, 70);
    EXPECT_EQ(log.names, (std::vector<std::string>{"Archer", "Knight"}));
    ASSERT_EQ(log.hits.size(), 2u);
    EXPECT_EQ(log.hits[0].Count(), 1);
    // The list holds more than the total does: of the knight's hits only the one on the mob was
    // added up.
    EXPECT_EQ(log.hits[1].Count(), 3);
}

TEST(CombatLogSystemTest, TheStatesHashCountsEachHit) {
    const auto hashOf = [](std::initializer_list<FP> hits) {
        Fight fight;
        const EntityRef knight = fight.Add("Knight", AgentType::Player);
        const EntityRef mob = fight.Add("Mob", AgentType::Enemy);
        for (const FP amount : hits) fight.Hit(knight, mob, amount);
        return StateHash(fight.game);
    };
    EXPECT_EQ(hashOf({10, 5}), hashOf({10, 5}));
    // Both orders add up to 15, so the hash can only differ if it covers the single hits.
    EXPECT_NE(hashOf({10, 5}), hashOf({5, 10}));
}

}  // namespace
}  // namespace battle
