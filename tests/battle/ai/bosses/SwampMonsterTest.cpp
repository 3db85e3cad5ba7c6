/*
 * Wounds a monster, lets it take the pose of its shield and checks how long it holds it and how
 * much health it gets back. Blows that fall during the pose are counted, and enough of them end it
 * early.
 */
#include <gtest/gtest.h>

#include "battle/ai/bosses/Boss.h"

namespace battle {
namespace {

using enum Parameter;

struct Poses {
    const GameFrame& frame;
    std::vector<std::pair<int32_t, int32_t>> changes;
    void OnPlayState(const PlayStateEvent& event) { changes.emplace_back(frame.FrameCount + 1, event.state); }
};

TEST(SwampMonsterTest, HoldsItsPoseAndHealsWhileItsShieldLasts) {
    // The numbers fit a full health of 1000: 500 is lost, and a restored 32% brings 820. Two blows
    // of 100 take nothing from that, while the third reaches punch_count and ends the pose at step
    // 17 instead of 38, so much of the healing is missed.
    const struct {
        int32_t blows;
        int32_t end;
        float health;
    } cases[] = {{0, 38, 820}, {2, 38, 820}, {3, 17, 610}};
    for (const auto& [blows, end, health] : cases) {
        Arena battle;
        const EntityRef hero = battle.AddTarget({0, -7});
        const EntityRef monster =
            battle.AddMob({0, 0}, Boss(AiType::SwampMonster, {{splash_distance, Value(FP(8))},
                                                              {spell_delay, Value(4)},
                                                              {spell_duration, Value(40)},
                                                              {punch_count, Value(3)},
                                                              {health_restore_percent, Value(FP(0.32))}}));
        Poses poses{battle.frame, {}};
        battle.frame.Subscribe<&Poses::OnPlayState>(monster, &poses);
        auto& damageSystem = *battle.frame.GetSystem<DamageSystem>();
        damageSystem.SendDamage(hero, monster, 500, DamageType::Normal);
        // The pose starts at step 2, so after 16 steps the blows fall inside it.
        battle.Step(16);
        for (int32_t i = 0; i < blows; i++) damageSystem.SendDamage(hero, monster, 100, DamageType::Normal);
        battle.Step(24);
        EXPECT_EQ(poses.changes, (decltype(poses.changes){{2, AnimState::GetSpecialAttackState()},
                                                          {end, AnimState::GetIdleState()}}));
        EXPECT_NEAR(battle.Health(monster).AsFloat(), health, 1);
    }
}

}  // namespace
}  // namespace battle
