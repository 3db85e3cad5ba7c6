/*
 * Checks the calculations that the battle modes share: times in steps, ratings, leagues, shares of
 * gold, the leading hero and the boosters. The pure conversions run through rows at the edges of a
 * range, while other tests build chest configs, a battle or a JSON document first. Booster values
 * are made in two calls on one map: ParseBoosterConfig fills it, and UpdateBoostersValues then
 * changes entries it finds there.
 */
#include "battle/modes/Constants.h"

#include "base/json/JsonDocument.h"
#include "battle/TestBattle.h"
#include "battle/characters/TalentsData.h"
#include "battle/modes/IGoldAmountSystem.h"

namespace battle {
namespace {

TEST(ConstantsTest, RoundsTimesToSteps) {
    // A step is 32 ms and halves round away from zero: 16 / 32 = 0.5 gives 1, -16 gives -1, 48 /
    // 32 = 1.5 gives 2, and 1000 / 32 = 31.25 gives 31.
    for (const auto& [milliseconds, ticks] :
         {std::pair{0, 0}, {15, 0}, {16, 1}, {48, 2}, {-16, -1}, {1000, 31}, {10000, 313}}) {
        EXPECT_EQ(Constants::ToTicks(milliseconds), ticks) << milliseconds;
    }
}

TEST(ConstantsTest, RatesAbilities) {
    using enum AbilityQualityType;
    for (const auto& [power, quality] : {std::pair{0, Gray},
                                         {100, Gray},
                                         {101, Green},
                                         {109, Green},
                                         {110, Blue},
                                         {125, Epic},
                                         {149, Epic},
                                         {150, Legendary},
                                         {189, Legendary},
                                         {190, Legend}}) {
        EXPECT_EQ(Constants::GetAbilityQuality(power), quality) << power;
    }
}

TEST(ConstantsTest, MatchesLeaguesAndGoldHeroes) {
    for (int32_t i = 0; i < 18; i++) {
        const auto league = static_cast<LeagueType>(i);
        // The way there and back only works if the 18 leagues have 18 different levels.
        EXPECT_EQ(Constants::GetGoldHeroLeague(Constants::GetGoldHeroLevel(league)), league);
    }
    EXPECT_EQ(Constants::GetGoldHeroLevel(LeagueType::MASTER_I), 26);
    // Unknown values get a fixed answer and don't fail: level 34 for a league, MASTER_III for a
    // level.
    for (int32_t unknown : {18, -1}) EXPECT_EQ(Constants::GetGoldHeroLevel(LeagueType{unknown}), 34);
    for (int32_t unknown : {9, -1, 35})
        EXPECT_EQ(Constants::GetGoldHeroLeague(unknown), LeagueType::MASTER_III);
}

TEST(ConstantsTest, ShowsTheWholeShareForAllGoldAlone) {
    struct Stock : IGoldAmountSystem {
        int32_t max;
        explicit Stock(int32_t max) : max(max) {}
        int32_t GetGoldAmount() const override { return 0; }
        int32_t GetMaxGoldAmount() const override { return max; }
    };
    struct Case {
        int32_t max, amount, scale, share;
    };
    // Shares round up, so 985 of 1000 gives 99, and 1 of 3 on a scale of 1000 gives 334. The full
    // 100 is held back until all gold is there: 999 of 1000 would round up to it but stays at 99.
    // A maximum of 0 gives 0.
    for (const auto& [max, amount, scale, share] : {Case{1000, 1000, 100, 100},
                                                    {1000, 999, 100, 99},
                                                    {1000, 985, 100, 99},
                                                    {1000, 500, 100, 50},
                                                    {1000, 0, 100, 0},
                                                    {0, 5, 100, 0},
                                                    {3, 1, 1000, 334},
                                                    {100000, 1, 100000, 1}}) {
        EXPECT_EQ(Stock(max).GoldProgressPercent(amount, scale), share) << amount << " of " << max;
    }
}

TEST(ConstantsTest, CountsTheGoldOfChests) {
    const auto chest = [](FP gold, bool contains) {
        auto config = std::make_shared<EntityConfig>("Chest1", 0, "");
        config->SetCustomValue(Parameter::gold_amount, gold);
        config->SetCustomValue(Parameter::contain_gold, contains);
        return config;
    };
    Configs configs;
    configs.Add(chest(50, false));
    EXPECT_EQ(Constants::CalculateChestsGold(configs), 0);
    // The sum is rounded up, not each chest: 2.5 + 1.25 = 3.75 gives 4, where single rounding
    // would give 3 + 2 = 5. The last chest fills it to exactly 4.
    configs.Add(chest(FP(5) / FP(2), true));
    configs.Add(chest(FP(5) / FP(4), true));
    EXPECT_EQ(Constants::CalculateChestsGold(configs), 4);
    configs.Add(chest(FP(1) / FP(4), true));
    EXPECT_EQ(Constants::CalculateChestsGold(configs), 4);
}

TEST(ConstantsTest, FindsTheHeroInFront) {
    TestBattle battle;
    EXPECT_FALSE(Constants::GetNearestToFinishHero(battle.frame).IsValid());
    battle.AddUnit("Knight", AgentType::Player, {0, 2});
    const EntityRef second = battle.AddUnit("Archer", AgentType::Player, {1, 2});
    const EntityRef dead = battle.AddUnit("Rogue", AgentType::Player, {1, 5});
    battle.Unit(dead).HealthComponent.healthAmount = 0;
    // The rogue is furthest ahead but dead. The knight and the archer are level at 2, and the one
    // added later is taken.
    EXPECT_EQ(Constants::GetNearestToFinishHero(battle.frame), second);
    EXPECT_EQ(Constants::GetBossDamage(battle.frame, FP(1) / FP(2)), FP(3) / FP(2));
}

TEST(ConstantsTest, ReadsBoosters) {
    const base::JsonDocument document(R"({"heal":{"duration":1000,"power":20,"available":1},"nothing":{},
        "Strike":{"type":2,"preparationTime":320,"enabled":true},"Shield":5})");
    BoosterConfigs boosters;
    boosters[GlobalAbilityEnum::Heal].PowerValue = 99;
    // Names match whether or not they start with a capital, and an unknown name is passed over.
    // Shield gets an entry although its value is no object, which makes three. The 99 set above
    // gives way to the 20 from the document.
    Constants::ParseBoosterConfig(document.Root(), boosters);
    EXPECT_EQ(boosters.Count(), 3);
    EXPECT_EQ(*boosters.Find(GlobalAbilityEnum::Heal), BoosterConfig(1000, 0, 0, 20, true, false));
    EXPECT_EQ(*boosters.Find(GlobalAbilityEnum::Strike), BoosterConfig(0, 2, 320, 0, false, true));

    TalentsData talents;
    talents.boosterHealPower = FP(41) / FP(2);
    talents.boosterStrikePower = FP(61) / FP(2);
    talents.boosterDamagePower = 10;
    // The talents' powers lose their half, 20.5 to 20 and 30.5 to 30. The damage power finds no
    // entry in the map, and none is added.
    Constants::UpdateBoostersValues(boosters, talents);
    EXPECT_EQ(boosters.Find(GlobalAbilityEnum::Heal)->PowerValue, 20);
    EXPECT_EQ(boosters.Find(GlobalAbilityEnum::Strike)->PowerValue, 30);
    EXPECT_EQ(boosters.Count(), 3);
}

}  // namespace
}  // namespace battle
