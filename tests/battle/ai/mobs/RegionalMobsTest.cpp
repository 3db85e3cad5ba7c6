/*
 * Sets one mob at a time against a sturdy hero for 700 steps. Every seven steps the battle is
 * saved and restored into a fresh arena, and both arenas go on for the same seven steps. Equal
 * hashes then show that the saved state holds all that the mob's next moves depend on.
 */
#include <gtest/gtest.h>

#include "battle/Characters.h"
#include "battle/ai/Arena.h"
#include "battle/stepping/StateHash.h"

namespace battle {
namespace {

constexpr const char* mobs[] = {"GoblinRiderArcher",
                                "GoblinPlane",
                                "GoblinShaman",
                                "GoblinKamikadze",
                                "SnowGoblin1",
                                "SnowGoblin2",
                                "SnowWyvern",
                                "SnowShaman",
                                "SnowTroll",
                                "Scoffer",
                                "Corpse",
                                "SwampSpider",
                                "Portal"};

TEST(RegionalMobsTest, EachHurtsSomebodyAndGoesOnFromItsStoredState) {
    const Characters characters;
    for (const char* mob : mobs) {
        Arena battle;
        // The health is high so that the hero outlasts the mob's attacks through all 700 steps.
        const EntityRef hero =
            battle.AddTarget({0, 0}, AgentType::Player, {{Parameter::health_amount, Value(FP(100000))}});
        auto config = std::make_shared<EntityConfig>(mob, 3, mob);
        config->position = {1, 13};
        config->rotation = {-1, 0};
        battle.AddUnit(config, AgentType::Enemy);
        for (int32_t step = 0; step < 700; step += 7) {
            const auto stored = battle.Save();
            Arena restored;
            restored.Restore(stored);
            battle.Step(7);
            restored.Step(7);
            ASSERT_EQ(StateHash(restored.game), StateHash(battle.game)) << mob << " from step " << step;
        }
        // A mob that stood idle would pass the hash checks too, so it must also have hit the hero.
        EXPECT_FALSE(battle.HitsOn(hero).empty()) << mob;
    }
}

}  // namespace
}  // namespace battle
