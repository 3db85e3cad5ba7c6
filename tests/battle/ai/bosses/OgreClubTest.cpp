/*
 * Has an ogre at the origin throw its club towards negative Y and checks who is hit, at which step
 * and for how much. The shoot events are collected apart from the hits, so a throw shows even when
 * the named club harms nobody. The first 50 steps hold one throw, and 40 more bring the second.
 */
#include <gtest/gtest.h>

#include "battle/Characters.h"
#include "battle/ai/bosses/Boss.h"

namespace battle {
namespace {

using enum Parameter;

struct Throws {
    std::vector<SpellShootEvent> events;
    void OnShoot(const SpellShootEvent& event) { events.push_back(event); }
};

TEST(OgreClubTest, FliesAheadWithTheStrengthOfItsThrower) {
    const Characters characters;
    const struct {
        const char* club;
        Arena::Hits first, second;
    } cases[] = {{"ClubSpell", {{16, 77}}, {{18, 77}}}, {"Nobody", {}, {}}, {"", {}, {}}};
    for (const auto& [club, first, second] : cases) {
        Arena battle;
        const EntityRef near = battle.AddTarget({0, -6});
        const EntityRef far = battle.AddTarget({0, FP(-7.5)});
        // It is as far ahead as the near target but 3 to the side, so the club must pass it by.
        const EntityRef aside = battle.AddTarget({3, -6});
        const EntityRef ogre =
            battle.AddMob({0, 0}, Boss(AiType::OgreBoss3, {{spell_distance, Value(FP(12))},
                                                           {spell_delay, Value(8)},
                                                           {spell_duration, Value(24)},
                                                           {spell_range, Value(FP(10))},
                                                           {spell_start_shift, Value(FP(2))},
                                                           {spawn_entity, Value(club)}}));
        Throws throws;
        battle.frame.Subscribe<&Throws::OnShoot>(ogre, &throws);
        battle.Step(50);
        EXPECT_EQ(battle.HitsOn(near), first) << club;
        EXPECT_EQ(battle.HitsOn(far), second) << club;
        EXPECT_TRUE(battle.HitsOn(aside).empty());
        EXPECT_EQ(battle.frame.CurrentEntities.Count(), 4) << "the club is gone";
        ASSERT_EQ(throws.events.size(), 1u);
        EXPECT_NEAR(throws.events[0].direction.Y.AsFloat(), -1, 0.01);
        // The ogre stands at zero and throws towards negative Y, so a spell_start_shift of 2
        // starts the club at -2.
        EXPECT_NEAR(throws.events[0].position.Y.AsFloat(), -2, 0.01);
        battle.Step(40);
        EXPECT_EQ(throws.events.size(), 2u) << "the ogre throws again, whatever it threw before";
    }
}

}  // namespace
}  // namespace battle
