/*
 * Checks boosters from their JSON settings to their use in a battle. Parsed turns the text into
 * BoosterConfigs, talents may raise the powers, and a system then starts boosters from commands
 * that are queued until the next running step. Started listens to the events of the battle and so
 * sees which commands had an effect and with what power. The survival test compares two battles,
 * of which one continues from the saved state of the other.
 */
#include "battle/combat/abilities/BoostersSystem.h"

#include "base/json/JsonDocument.h"
#include "battle/TestBattle.h"
#include "battle/characters/TalentsData.h"
#include "battle/combat/abilities/NewSurvivalBoostersSystem.h"
#include "battle/modes/Constants.h"
#include "battle/stepping/QuestGameExtension.h"
#include "battle/stepping/RandomSystem.h"
#include "battle/stepping/SimulationEvents.h"

namespace battle {
namespace {

BoosterConfigs Parsed(std::string_view text) {
    const base::JsonDocument document(text);
    BoosterConfigs configs;
    Constants::ParseBoosterConfig(document.Root(), configs);
    return configs;
}

TEST(BoosterConfigTest, ReadsWhatItCanUse) {
    // "Heal" and "heal" name the same booster, and the later entry replaces the earlier one. An
    // unknown name is skipped without an error.
    const BoosterConfigs configs = Parsed(R"({
        "Heal": {"duration": 5, "power": 10},
        "Nonsense": {"power": 1},
        "heal": {"duration": 1000, "preparationTime": 1008, "type": 1, "power": 150, "available": true, "enabled": true},
        "Strike": {"duration": "long", "power": true}})");
    ASSERT_EQ(configs.Count(), 2);
    const BoosterConfig& heal = *configs.Find(GlobalAbilityEnum::Heal);
    // Times are rounded to the nearest step of 32 ms: 1000 ms are 31.25 steps and give 31, 1008 ms
    // are 31.5 and give 32.
    EXPECT_EQ(heal.DurationTicks, 31);
    EXPECT_EQ(heal.preparationTimeTicks, 32);
    EXPECT_EQ(
        Json(heal),
        R"({"duration":1000,"preparationTime":1008,"type":1,"available":true,"enabled":true,"power":150})");
    // Fields of the wrong type leave the defaults, but the booster itself is kept.
    EXPECT_EQ(*configs.Find(GlobalAbilityEnum::Strike), BoosterConfig());
}

TEST(BoosterConfigTest, TalentsRaiseThePower) {
    BoosterConfigs configs =
        Parsed(R"({"Heal": {"power": 100}, "Damage": {"power": 50}, "Energy": {"power": 5}})");
    TalentsData talents;
    talents.boosterHealPower = FP(120) + FP::_0_75;
    talents.boosterDamagePower = 40;
    Constants::UpdateBoostersValues(configs, talents);
    // The talent's power counts only if it is higher than the configured one, and its fraction is
    // dropped: 120.75 gives 120 instead of 100, while 40 does not replace 50.
    EXPECT_EQ(configs.Find(GlobalAbilityEnum::Heal)->PowerValue, 120);
    EXPECT_EQ(configs.Find(GlobalAbilityEnum::Damage)->PowerValue, 50);
    EXPECT_EQ(configs.Count(), 3);
}

// Records which boosters were used, and the power of the last heal.
struct Started {
    std::vector<GlobalAbilityEnum> used;
    int32_t healPower = 0;
    void OnUse(const BoosterUsedEvent& event) { used.push_back(event.booster); }
    void OnHeal(const LS_FullHPEvent& event) { healPower = event.config->PowerValue; }
};

TEST(BoostersSystemTest, StartsAndCountsWhatItKnows) {
    const auto boosters =
        std::make_shared<BoostersSystem>(Parsed(R"({"Heal": {"power": 130}})"), BoosterConfigs(), 0);
    TestBattle battle({boosters});
    Started started;
    battle.game.Subscribe<&Started::OnUse>(&started);
    battle.game.Subscribe<&Started::OnHeal>(&started);
    using enum GlobalAbilityEnum;
    // Strike has no settings here and is not started, whereas EnergyX3 needs none. None and the
    // undefined number 77 have to be passed over without an error.
    for (GlobalAbilityEnum booster : {EnergyX3, Strike, Heal, None, GlobalAbilityEnum{77}, Heal})
        QuestGameExtension::UI_ActivateBoosterCommand(battle.game, booster);

    // A pause delays the commands but does not lose them: nothing starts in this step, and they
    // follow in their order once the pause is over.
    battle.game.PauseServices = true;
    battle.Step();
    EXPECT_TRUE(started.used.empty());
    battle.game.PauseServices = false;
    battle.Step(2);
    EXPECT_EQ(started.used, (std::vector{EnergyX3, Heal, Heal}));
    EXPECT_EQ(started.healPower, 130);
    // Asking for a booster that was not used gives 0 and must not add an entry, as the text of the
    // next line shows.
    EXPECT_EQ(boosters->Boosters[Shield], 0);
    EXPECT_EQ(Json(boosters->Boosters), R"({"EnergyX3":1,"Heal":2})");
}

TEST(SurvivalBoostersTest, ARestoredRunFindsTheSameBoosters) {
    struct Run : TestBattle {
        Run()
            : TestBattle({std::make_shared<RandomSystem>(1, 2, 3),
                          std::make_shared<NewSurvivalBoostersSystem>(
                              Parsed(R"({"Heal": {"enabled": true}, "Shield": {"enabled": true},
                                         "Strike": {"enabled": true}, "Energy": {"enabled": true}})"),
                              BoosterConfigs(), 0, 0)}) {}
        std::vector<GlobalAbilityEnum> Find(int32_t count) {
            const auto boosters = game.GetSystem<NewSurvivalBoostersSystem>();
            std::vector<GlobalAbilityEnum> found;
            while (count-- > 0) {
                // The type is cleared before each call, so that each round has to come up with a
                // booster again.
                boosters->BoosterType = GlobalAbilityEnum::None;
                boosters->GenerateOrActivateBooster(GlobalAbilityEnum::None);
                found.push_back(boosters->BoosterType);
            }
            return found;
        }
    };
    Run run, restored;
    // Five rounds move the random numbers on, so that the restored battle can only agree if their
    // state was saved. A fresh battle would begin at the first number again.
    run.Find(5);
    restored.Restore(run.Save());
    EXPECT_EQ(restored.Find(20), run.Find(20));
    EXPECT_EQ(restored.Save(), run.Save());
}

}  // namespace
}  // namespace battle
