/*
 * Plays whole duels between two squads, each with a gold hero, and checks placing, victory,
 * movement and rage. Duel builds its game from a record: the opponents go into the record, Fill
 * puts it into the game, PostInitialize hands over the player's squad, and Play with one step
 * brings the units onto the field. The tests then set health directly and step on, which leads to
 * late moments of a battle without fighting through them. PvpGameCommonSystem gives the result.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "battle/Characters.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/combat/effects/PvpRageDamageEffect.h"
#include "battle/levels/ReplayInfo.h"
#include "battle/modes/StartupGame.h"
#include "battle/modes/duel/PvpGameCommonSystem.h"
#include "battle/stepping/SimulationEvents.h"
#include "battle/world/Entities.h"

namespace battle {
namespace {

struct Duel : Characters {
    explicit Duel(const FPVector2& second = {2, 0}, const std::shared_ptr<EntityConfig>& third = nullptr) {
        record.questInfo = QuestInfo::CreatePvpQuestInfo(ArenaType::Random);
        // The opponents' places are given from their own side, just like the squad's, and are
        // turned to the far end later.
        for (const FPVector2& place : {FPVector2(0, 4), second})
            record.pvpPart.enemiesConfigs.Add(Hero(place));
        game = StartupGame::Create(record.questInfo);
        StartupGame::Fill(*game, record, false);
        game->Initialize();
        Configs squad;
        squad.Add(Hero({0, 4}));
        squad.Add(Hero({-2, 0}));
        // The optional third hero comes last, so that it can be found as Heroes[2].
        if (third) squad.Add(third);
        game->PostInitialize(squad, 0);
        game->SendCommand({InputCode::Play, Command::localPlayer, 1});
        Step();
    }
    static std::shared_ptr<EntityConfig> Hero(const FPVector2& place, const char* kind = "Knight") {
        auto hero = std::make_shared<EntityConfig>(kind, 0, place.ToString());
        hero->position = place;
        return hero;
    }
    void Step(int32_t steps = 1) {
        while (steps-- > 0) game->Simulate();
    }
    GameFrame& Frame() { return *game->CurrentFrame; }
    PvpGameCommonSystem& Rules() { return *game->GetSystem<PvpGameCommonSystem>(); }
    // Sets the health to a share of the maximum, with 0 for dead. The current and the next value
    // are written together, so that they agree when the following step begins.
    void Hurt(const EntityRef& unit, FP share) {
        HealthComponent& health = Frame().GetGameEntity(unit)->HealthComponent;
        health.healthAmount = health.healthAmountNext = health.MaxHealthAmount * share;
    }

    ReplayInfo record;
    std::shared_ptr<QuestGame> game;
};

TEST(DuelTest, TheOpponentStandsOnTheFarSide) {
    // The second opponent overlaps the first and isn't placed. The gold hero always is.
    Duel duel({0, 3});
    GameFrame& frame = duel.Frame();
    EXPECT_EQ(frame.Heroes.Count(), 2);
    ASSERT_EQ(frame.Enemies.Count(), 1);
    // The far side is counted back from 50: an opponent at 4 stands at 50 - 4 = 46.
    EXPECT_EQ(frame.GetConfig(frame.Enemies[0])->position, FPVector2(0, 46));
    EXPECT_EQ(frame.GetConfig(frame.EnemyGoldHero)->position, FPVector2(0, 54));
    // Sending Play again mustn't place the squad a second time.
    duel.game->SendCommand({InputCode::Play, Command::localPlayer, 1});
    duel.Step();
    EXPECT_EQ(frame.Heroes.Count(), 2);
}

TEST(DuelTest, TheLastGoldHeroWins) {
    // Stars and percentage follow the health left to the player's gold hero: half gives 2 stars
    // and 50 percent. If both gold heroes fall together, the player's team 0 wins with one star,
    // though the share is 0.
    const struct {
        FP player, enemy;
        int32_t winTeam;
        QuestCompletionStatus stars;
        int32_t percent;
    } cases[] = {{1, 0, 0, QuestCompletionStatus::Star3, 100},
                 {FP::_0_50, 0, 0, QuestCompletionStatus::Star2, 50},
                 {FP::_0_25, 0, 0, QuestCompletionStatus::Star1, 25},
                 {0, FP::_0_50, 1, QuestCompletionStatus::None, 0},
                 {0, 0, 0, QuestCompletionStatus::Star1, 0}};
    for (const auto& [player, enemy, winTeam, stars, percent] : cases) {
        Duel duel;
        duel.Hurt(duel.Frame().GoldHero, player);
        duel.Hurt(duel.Frame().EnemyGoldHero, enemy);
        duel.Step();
        EXPECT_TRUE(duel.game->IsComplete());
        EXPECT_EQ(duel.Rules().Result.winTeam, winTeam);
        EXPECT_EQ(duel.Rules().GetCompletionStatus(), stars);
        EXPECT_NEAR(duel.Rules().GetGoldPercent(), percent, 1);
    }
}

// The last hero of a side goes to the nearest enemy. Straight ahead from the edge it would pass them all.
TEST(DuelTest, WhoIsLeftMeetsWhoeverLives) {
    // The enemy column is the health of the second opponent: 0 leaves the gold hero as the only
    // target, 1 leaves both.
    const struct {
        const char* left;
        FP goldHealth, enemy, enemyGoldHealth;
    } cases[] = {{"GoldHero", FP::_0_75, 0, FP::_0_25},
                 {"Rogue", FP::_0_25, 0, FP::_0_25},
                 {"Rogue", FP::_0_25, 1, FP::_0_05}};
    for (const auto& [left, goldHealth, enemy, enemyGoldHealth] : cases) {
        Duel duel({2, 0}, Duel::Hero({FP::_3, 4}, left));
        GameFrame& frame = duel.Frame();
        for (const EntityRef& hero : frame.Heroes)
            if (frame.GetConfig(hero)->GetName() == "Knight") duel.Hurt(hero, 0);
        duel.Hurt(frame.Enemies[0], 0);
        duel.Hurt(frame.Enemies[1], enemy);
        duel.Hurt(frame.GoldHero, goldHealth);
        duel.Hurt(frame.EnemyGoldHero, enemyGoldHealth);
        duel.Step(2000);
        EXPECT_TRUE(duel.game->IsComplete()) << left;
        EXPECT_EQ(duel.Rules().Result.winTeam, 0) << left;
    }
}

// Whenever the last hero is frozen, it neither jumps ahead nor turns its back on the enemy's gold hero.
TEST(DuelTest, WhoIsLeftMayBeFrozenOnHisWay) {
    // The freeze of 48 steps begins at 75 different moments, each in a fresh duel, because the
    // result may depend on where the rogue is just then.
    for (int32_t start = 200; start < 350; start += 2) {
        Duel duel({2, 0}, Duel::Hero({FP::_3, 4}, "Rogue"));
        GameFrame& frame = duel.Frame();
        const EntityRef rogue = frame.Heroes[2];
        for (const auto* side : {&frame.Heroes, &frame.Enemies}) {
            for (const EntityRef& hero : *side)
                if (hero != rogue) duel.Hurt(hero, 0);
        }
        duel.Step(start);
        const auto freezing = EffectsExtension::CreateFreezingEffect(frame, rogue, 48);
        duel.game->GetSystem<DamageEffectsSystem>()->AddEffect(rogue, EffectsExtension::RefOf(freezing));
        const GameEntity& unit = *frame.GetGameEntity(rogue);
        FP longest;
        for (int32_t i = 0; i < 200; i++) {
            const FPVector2 before = unit.GetPosition();
            duel.Step();
            // These are squared distances, so the limit of 0.25 below means that no step may move
            // the rogue by half a unit or more.
            longest = std::max(longest, FPVector2::DistanceSquared(before, unit.GetPosition()));
        }
        EXPECT_LT(longest, FP::_0_25) << start;
        EXPECT_GT(unit.GetForward().Y, 0) << start;
    }
}

// Several heroes keep their row. If they all walked up to the gold hero, they would overlap.
TEST(DuelTest, SeveralWhoAreLeftKeepTheirPlaces) {
    Duel duel;
    GameFrame& frame = duel.Frame();
    for (const EntityRef& enemy : frame.Enemies) duel.Hurt(enemy, 0);
    duel.Step(600);
    // Damage to the gold hero shows that the squad has reached it. Before that, the places checked
    // below would say little.
    ASSERT_LT(frame.GetGoldHero(1)->HealthComponent.healthAmount,
              frame.GetGoldHero(1)->HealthComponent.MaxHealthAmount);
    const auto placeOf = [&](int32_t hero) { return frame.GetGameEntity(frame.Heroes[hero])->GetPosition(); };
    // The two started at (0, 4) and (-2, 0), so the first should still be (2, 4) from the second,
    // give or take a distance of 1.
    EXPECT_LT(FPVector2::DistanceSquared(placeOf(0), placeOf(1) + FPVector2(2, 4)), 1);
}

TEST(DuelTest, RageComesAfterAMinute) {
    Duel duel;
    for (const EntityRef& unit : duel.Frame().CurrentEntities) {
        // With a million health and no one attackable, nobody should fall before the minute is
        // over.
        duel.Frame().GetGameEntity(unit)->HealthComponent = HealthComponent(1'000'000);
        duel.Frame().GetGameEntity(unit)->ParametersComponent.IsAttackable = false;
    }
    const auto isFurious = [&] {
        const EntityRef& hero = duel.Frame().Heroes[0];
        return static_cast<bool>(
            duel.game->GetSystem<DamageEffectsSystem>()->GetDamageEffect<PvpRageDamageEffect>(hero));
    };
    // The constructor already took one step, so this makes 1920, or 60 seconds of 32 steps, and
    // there is no rage yet. Two more steps bring it.
    duel.Step(1919);
    EXPECT_FALSE(isFurious());
    duel.Step(2);
    EXPECT_TRUE(isFurious());
}

}  // namespace
}  // namespace battle
