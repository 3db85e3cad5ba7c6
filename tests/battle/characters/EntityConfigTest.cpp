/*
 * Checks where a unit's configuration finds the value of a parameter and what it works out from
 * it. A lookup goes through the unit's own values, then the table by level, then the typed table,
 * and ends at the default that the caller passes. The tables are shared by all units through
 * CharactersSettings, while own values belong to one object and travel with Clone. Some answers
 * are kept after the first question, so the order of reading and setting matters in several tests.
 */
#include "battle/characters/EntityConfig.h"

#include <functional>

#include "battle/Characters.h"
#include "battle/characters/Hero.h"

namespace battle {
namespace {

using enum Parameter;

FP Raw(int64_t raw) { return FP::FromRaw(raw); }

// dps, is_melee and bullet are in both tables, to show which table takes precedence.
constexpr std::string_view Ogre = R"({
    "CharacterSettings": [{"key": "Ogre", "array": [
        {"key": "dps", "value": [{"value": "100"}, {"value": "150"}, {"value": "225"}]},
        {"key": "health_amount", "value": [{"value": "1000"}, {"value": "2000"}]},
        {"key": "attack_rate", "value": [{"value": "1376"}]},
        {"key": "attack_delay", "value": [{"value": "1375"}]},
        {"key": "health_restore_percent", "value": [{"value": "0,3"}]},
        {"key": "knockback_distance", "value": [{"value": "+0.5"}]},
        {"key": "spell_range", "value": [{"value": "far"}]},
        {"key": "spell_radius", "value": []},
        {"key": "contain_gold", "value": [{"value": "TRUE"}]},
        {"key": "is_melee", "value": [{"value": "1"}]},
        {"key": "bullet", "value": [{"value": "Rock"}]}]}],
    "LocalCharacterSettings": [{"key": "Ogre", "array": [
        {"key": "dps", "type": 4, "value": 65536},
        {"key": "is_melee", "type": 3, "value": true},
        {"key": "attack_range", "type": 4, "value": 196608},
        {"key": "target_count", "type": 0, "value": 4},
        {"key": "spell_delay", "type": 0, "value": 8},
        {"key": "splash_delay", "type": 4, "value": 8},
        {"key": "is_air", "type": 3, "value": true},
        {"key": "y_offset", "type": 2, "value": "-3.5"},
        {"key": "bullet", "type": 1, "value": "Club"},
        {"key": "immunity", "type": 1, "value": "Stun;;Freezing"},
        {"key": "damage_element", "type": 1, "value": "Ice;Fire"}]}]})";

// The database is declared before the unit and is in place when the unit is built. The unit has
// level 1, which picks the second entry of a list: 150 for dps.
class EntityConfigTest : public ::testing::Test {
protected:
    const Characters characters{Ogre};
    EntityConfig ogre{"Ogre", 1, "id"};
};

TEST_F(EntityConfigTest, LooksIntoItsOwnValuesBothTablesAndTheDefault) {
    ogre.SetCustomValue(attack_angle, FP(30));
    ogre.SetCustomValue(spell_period, 10);
    ogre.SetCustomValue(is_air, false);
    ogre.SetCustomValue(spell_bullet, "Bone");

    EXPECT_EQ(ogre.GetFixedFloatValue(attack_angle, 7), 30) << "own";
    EXPECT_EQ(ogre.GetFixedFrameValue(spell_period, 7), 10) << "own, in steps";
    EXPECT_FALSE(ogre.GetBoolValue(is_air, true)) << "own";
    EXPECT_EQ(ogre.GetStringValue(spell_bullet, "Stone"), "Bone") << "own";

    // The typed table holds 65536, which is 1 as a fixed-point number, so a result of 150 can only
    // come from the list.
    EXPECT_EQ(ogre.GetFixedFloatValue(dps, 7), 150) << "the table by level comes before the typed one";
    // A step takes 32 ms, so 1376 ms are exactly 43 steps. The 1375 ms of the next line are 42.97
    // steps and give 42.
    EXPECT_EQ(ogre.GetFixedFrameValue(attack_rate, 7), 43) << "milliseconds become steps";
    EXPECT_EQ(ogre.GetFixedFrameValue(attack_delay, 7), 42) << "rounded down";
    EXPECT_EQ(ogre.GetIntValue(attack_rate, 7), 1376) << "a plain number stays";
    // 0.3 times 65536 is 19660.8, and the fraction is cut off.
    EXPECT_EQ(ogre.GetFixedFloatValue(health_restore_percent, 7), Raw(19660)) << "a decimal comma";
    EXPECT_EQ(ogre.GetFixedFloatValue(knockback_distance, 7), FP::_0_50) << "a full stop";
    EXPECT_TRUE(ogre.GetBoolValue(contain_gold, false)) << "any letter case";
    // The text "1" does not count as true. Both the typed value and the default are true here, so
    // false shows that the search stopped at the list.
    EXPECT_FALSE(ogre.GetBoolValue(is_melee, true)) << "an unreadable text comes before the typed value";
    EXPECT_EQ(ogre.GetFixedFloatValue(spell_range, 7), 0) << "an unreadable text comes before the default";
    EXPECT_EQ(ogre.GetFixedFloatValue(spell_radius, 7), 0) << "so does an empty list";

    // The typed table holds raw fixed-point numbers: 196608 / 65536 is 3.
    EXPECT_EQ(ogre.GetFixedFloatValue(attack_range, 7), 3);
    EXPECT_EQ(ogre.GetIntValue(target_count, 7), 4);
    EXPECT_EQ(ogre.GetFixedFrameValue(spell_delay, 7), 8);
    EXPECT_EQ(ogre.GetFloatValue(y_offset, 7), -3.5f);
    EXPECT_EQ(ogre.GetStringValue(bullet), "Club") << "texts have no table by level";
    // The table has 8 as a fixed-point type, but steps are read from an integer type, so the
    // default of 7 is returned.
    EXPECT_EQ(ogre.GetFixedFrameValue(splash_delay, 7), 7) << "a typed value of another type is ignored";

    EXPECT_EQ(ogre.GetFixedFloatValue(move_speed, 7), 7);
    EXPECT_EQ(EntityConfig("Nobody", 0, "").GetIntValue(target_count, 7), 7);
}

TEST_F(EntityConfigTest, TellsWhichKeysItHas) {
    ogre.SetCustomValue(spawned, true);
    const struct {
        Parameter key;
        bool own, integer, text;
    } cases[] = {{spawned, true, true, true},
                 {target_count, false, true, true},
                 {health_amount, false, true, false},
                 {skins_count, false, false, false}};
    for (const auto& [key, own, integer, text] : cases) {
        EXPECT_EQ(ogre.ContainsValue(key), own) << GetParameterKey(key);
        EXPECT_EQ(ogre.HasIntValue(key), integer) << GetParameterKey(key);
        EXPECT_EQ(ogre.HasStringValue(key), text) << GetParameterKey(key);
    }
    EXPECT_EQ(ogre.GetCustomValue<bool>(spawned), true);
    // GetCustomValue does not go on to the tables, where target_count is 4.
    EXPECT_EQ(ogre.GetCustomValue<int32_t>(target_count), 0);
    // An own value of the wrong type throws, whereas a typed table value of the wrong type is
    // passed over.
    EXPECT_THROW(ogre.GetFixedFloatValue(spawned, 0), std::logic_error);
}

TEST_F(EntityConfigTest, ALevelOutsideTheTableTakesTheNearest) {
    // The level is used as an index into three entries and is held between 0 and 2, so -3 reads
    // the first and 40 the last.
    for (const auto& [level, expected] : {std::pair(-3, 100), {0, 100}, {2, 225}, {3, 225}, {40, 225}}) {
        ogre.level = level;
        EXPECT_EQ(ogre.GetDpsFP(), expected) << level;
    }
}

TEST_F(EntityConfigTest, SeesAnotherDatabaseAndAnotherName) {
    EXPECT_EQ(ogre.GetAttackRangeFP(), 3);
    // The name is the key into both tables, and dps is looked up anew at each call, so renaming
    // the unit changes the answer at once.
    ogre.SetName("Nobody");
    EXPECT_EQ(ogre.GetDpsFP(), 0);
    ogre.SetName("Ogre");
    EXPECT_EQ(ogre.GetDpsFP(), 150);
    // Replacing the database empties it for units that already exist, too, since they hold no copy
    // of the numbers.
    CharactersSettings::SetInstance({});
    EXPECT_EQ(ogre.GetDpsFP(), 0);
}

TEST_F(EntityConfigTest, WhatIsReadOnceStaysAsItWas) {
    const std::function<bool(const EntityConfig&)> flags[] = {
        &EntityConfig::IsContainGold,  &EntityConfig::IsAttackAir,
        &EntityConfig::IsAttackGround, &EntityConfig::IsMelee,
        &EntityConfig::IsBoss,         &EntityConfig::IsClanBoss,
        &EntityConfig::IsSpell,        &EntityConfig::HighPriorityTarget};
    const Parameter keys[] = {contain_gold, is_attack_air, is_attack_ground, is_melee,
                              is_boss,      is_clan_boss,  is_spell,         high_priority_target};
    // The first call fixes each flag for this object, so it has to come before SetCustomValue. The
    // clone takes over the changed own value but not the remembered answer, and therefore reports
    // the new one.
    for (size_t i = 0; i < std::size(keys); i++) {
        const bool before = flags[i](ogre);
        ogre.SetCustomValue(keys[i], !before);
        EXPECT_EQ(flags[i](ogre), before) << GetParameterKey(keys[i]);
        EXPECT_EQ(flags[i](*ogre.Clone()), !before) << GetParameterKey(keys[i]);
    }
    // Asking once fixes the distance at 0, and setting the parameter afterwards has no effect.
    // SetScanDistance replaces the remembered value itself.
    EXPECT_EQ(ogre.ScanDistance(), 0);
    ogre.SetCustomValue(scan_distance, FP(5));
    EXPECT_EQ(ogre.ScanDistance(), 0);
    ogre.SetScanDistance(6);
    EXPECT_EQ(ogre.ScanDistance(), 6);
}

TEST_F(EntityConfigTest, WorksOutDamage) {
    // 43 steps are 1.376 s.
    const FP period = FP(1376) / FP::_1000;
    ogre.AdditionalDPS = 50;
    ogre.AbilityPower = 150;
    // Neither the additional dps nor the ability power counts here: it is the table's 150 times
    // the attack period.
    EXPECT_EQ(ogre.GetDamageFP(), 150 * period);
    // The argument is a period in steps: 125 steps of 32 ms are 4 s, which makes 600.
    EXPECT_EQ(ogre.GetDamageFP(125), 150 * FP::_4);
    EXPECT_EQ(ogre.GetDistanceDamageFP(), 150) << "without a rate an attack takes a second";
    // A hero's damage does include both: (150 + 50) per second, times the period, times 150
    // percent. Without the period this is the 300 of the next line.
    EXPECT_EQ(ogre.GetHeroDamageFP(), 200 * period * FP(1.5));
    EXPECT_EQ(ogre.GetHeroDPSFP(), 300);
}

TEST_F(EntityConfigTest, RoundsSpellDamage) {
    const struct {
        FP damage, bonus;
        int32_t power;
        FP expected;
    } cases[] = {{25, 0, 150, 38}, {-1, 0, 150, -1}, {25, 0, 0, 0}, {25, FP(0.5), 100, 38}};
    for (const auto& [damage, bonus, power, expected] : cases) {
        ogre.AbilityPower = power;
        ogre.AdditionalAbilitiesPower = bonus;
        EXPECT_EQ(ogre.GetSpellDamageFP(damage), expected) << damage.ToString() << " with " << power;
    }
}

TEST_F(EntityConfigTest, ReadsAnglesAndLists) {
    EXPECT_EQ(ogre.GetAttackAngle(), 0);
    // The two getters differ when the unit has no attack angle: one returns 0, the other one
    // degree in radians.
    EXPECT_EQ(ogre.GetAttackAngleFP(), FP::Deg2Rad);
    ogre.SetCustomValue(scan_angle, FP(20));
    EXPECT_EQ(ogre.GetAngleFP(scan_angle), 20 * FP::Deg2Rad);

    using Parts = std::vector<std::string_view>;
    // Two separators in a row leave an empty part in the list. A parameter that is missing gives
    // an empty list, not a list with one empty text.
    EXPECT_EQ(ogre.GetStringArray(immunity), (Parts{"Stun", "", "Freezing"}));
    EXPECT_EQ(ogre.GetStringArray(spawn_group), Parts());
    EXPECT_TRUE(ogre.IsFireDamage());
    const auto spaced = ogre.Clone();
    // The parts are compared without trimming, so " Fire" with its leading blank is not fire.
    spaced->SetCustomValue(damage_element, "Ice; Fire");
    EXPECT_FALSE(spaced->IsFireDamage());
}

TEST_F(EntityConfigTest, GrowsStrongerOnceByItsLevelAndAgainByTheWay) {
    // 2000 times 1.5 times 2 is 6000. The second call with 9 and 9 changes nothing, because this
    // growth is applied once.
    ogre.SetHealthAmount(FP::_0_50, 1);
    EXPECT_EQ(ogre.GetHealthAmountFP(), 2000 * 3);
    ogre.SetHealthAmount(9, 9);
    EXPECT_EQ(ogre.GetHealthAmountFP(), 2000 * 3);
    ogre.AdditionalHealth = 100;
    // Growth by distance starts from the current amount plus the additional health: 6000 + 100,
    // doubled to 12200. It is written into the unit's own values, where the next line finds it.
    ogre.SetHealthAmountByDistance(1, 0);
    EXPECT_EQ(ogre.GetFixedFloatValue(health_amount, 0), 2 * 6100);

    // Growth by distance doubles 150 to 300 and, coming first, also keeps the later SetDPS from
    // having any effect.
    ogre.SetDPSByDistance(0, 1);
    ogre.SetDPS(9, 9);
    EXPECT_EQ(ogre.GetDpsFP(), 300);

    // A unit without base numbers gets no own values out of this, so later lookups still reach the
    // caller's default.
    EntityConfig nobody("Nobody", 0, "");
    nobody.SetDPS(1, 1);
    nobody.SetHealthAmountByDistance(1, 1);
    EXPECT_FALSE(nobody.ContainsValue(dps) || nobody.ContainsValue(health_amount));
}

TEST(EntityConfigCopyTest, ACloneSharesNothingThatChanges) {
    EntityConfig unit("Ogre", 3, "id", 120);
    unit.SetSkinName("Dark");
    unit.position = {1, 2};
    unit.squadPosition = {3, 4};
    unit.AdditionalDPS = 5;
    unit.SetCustomValue(damage, FP(6));
    const auto clone = unit.Clone();
    clone->SetCustomValue(damage, FP(7));
    clone->SetCustomValue(spawned, true);
    clone->AddTrigger("t", std::make_shared<TimeTriggerData>());

    EXPECT_EQ(unit.GetDamage(0), 6);
    EXPECT_FALSE(unit.ContainsValue(spawned));
    EXPECT_TRUE(unit.triggers().empty());
    EXPECT_EQ(clone->position, unit.position);
    EXPECT_EQ(clone->SkinName(), "Dark");
    EXPECT_EQ(clone->AbilityPower, 120);
    EXPECT_EQ(clone->squadPosition, FPVector2());
    EXPECT_EQ(clone->AdditionalDPS, 0);
    // They are equal although their damage, triggers and squad positions differ by now. A new guid
    // alone makes them unequal.
    EXPECT_EQ(*clone, unit);
    clone->NewGuid();
    EXPECT_NE(*clone, unit);
    // The key "t" is already taken in the clone, and a trigger is not silently replaced.
    EXPECT_THROW(clone->AddTrigger("t", std::make_shared<TimeTriggerData>()), std::invalid_argument);
}

TEST(EntityConfigCopyTest, IsMadeFromAHero) {
    Hero hero("h1");
    hero.heroType = HeroEnum::ElfFire_Mage;
    hero.level = 7;
    hero.abilityPower = 130;
    hero.IsLockOnQuest = true;
    // The second argument becomes the tower. The name is that of the enumerator, and the quest
    // lock alone makes the unit locked.
    const EntityConfig unit(hero, 4);
    EXPECT_EQ(unit.GetName(), "ElfFire_Mage");
    EXPECT_EQ(unit.GetGuid(), "h1");
    EXPECT_EQ(unit.level, 7);
    EXPECT_EQ(unit.AbilityPower, 130);
    EXPECT_EQ(unit.SkinName(), "base");
    EXPECT_EQ(unit.Tower, 4);
    EXPECT_TRUE(unit.IsLocked);
    EXPECT_EQ(unit.rotation, FPVector2(1, 0));
}

TEST(EntityConfigCopyTest, KnowsWhetherItIsPlaced) {
    EntityConfig unit;
    // Even a coordinate as large as 10000 is a real place.
    unit.position = {3, 10000};
    EXPECT_TRUE(unit.IsValidPosition());
    unit.SetInvalidPosition();
    EXPECT_FALSE(unit.IsValidPosition());
}

}  // namespace
}  // namespace battle
