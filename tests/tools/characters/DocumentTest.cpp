/*
 * Feeds small character tables to the parser and checks both how it refuses them and what it makes
 * of them. The first test turns the TableError thrown by MakeDocument into one string through
 * FaultOf and compares the line number and the message with the expected ones. The second reads an
 * accepted table with ReadTable and compares the texts of the values after a trait has been
 * applied. The tables are written inline, so line numbers follow from the newlines in the strings.
 */
#include "characters/Document.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "characters/CharacterTable.h"

namespace characters {
namespace {

// Gives "line: message" for a refused table and an empty string for an accepted one. A table that
// wrongly passes therefore fails the comparison in the caller instead of going unnoticed.
// Exceptions of other types aren't caught here and fail the running test.
std::string FaultOf(const std::string& table) {
    try {
        MakeDocument(table);
        return {};
    } catch (const TableError& error) {
        return std::to_string(error.line) + ": " + error.what();
    }
}

// The cases move from unknown or repeated names over unreadable values and traits to rules between
// several values. Where a rule compares two values, the valid one stands on an earlier line, so
// the expected number also proves that the fault is pinned to the value that breaks the rule.
// Delays are tried at both ends: Axeman is refused a spell_delay of 1t, ElfArcher one of 20t that
// equals its spell_duration.
TEST(DocumentTest, SaysWhichLineCantBeRight) {
    const std::string groups =
        "group Unit\n"
        "    turn_angle 360, attack_angle 60\n"
        "group Hero: Unit  # as fast as the squad\n"
        "    move_speed 3\n"
        "group Boss: Unit\n"
        "    attack_range 9, agent_radius 2, appear_time 64t, landing_time 64t\n";
    // The mistake is in the last line of each document.
    const std::pair<std::string, std::string> cases[] = {
        {"Ogre: Unit\n spell_wide 1", "There is no parameter \"spell_wide\""},
        {"Ogre: Mob", "There is no group Mob"},
        {"Ogre\nGoblin, Ogre", "Ogre occurs twice"},
        {"Ogre: Unit\n suicide\n suicide", "suicide occurs twice"},

        {"Ogre: Unit\n dps ten", "dps can't be \"ten\""},
        {"Ogre: Unit\n attack_rate 12", "attack_rate can't be \"12\""},
        {"Ogre: Unit\n attack_rate 12*", "attack_rate can't be \"12*\""},
        {"Ogre: Unit\n spell_duration 12t=", "spell_duration can't be \"12t=\""},
        {"Ogre: Unit\n punch_count 1.5", "punch_count can't be \"1.5\""},
        {"Ogre: Unit\n is_air 1", "is_air can't be \"1\""},
        {"Ogre: Unit\n bullet", "bullet can't be \"\""},

        {"trait Ogre\n dps 90%", "There is no Ogre above this trait"},
        {"Ogre: Unit\ntrait Ogre\n dps 90%", "Ogre has no dps"},
        {"Ogre: Unit\n dps 10*\ntrait Ogre\n dps 9", "dps can't be \"9\" of \"10*\""},
        {"Ogre: Unit\n dps 10*\ntrait Ogre\n dps 90%, dps 90%", "dps occurs twice"},

        {"Ogre: Unit\n immunity Stunn", "There is no immunity Stunn"},
        {"Ogre: Unit\n bullet Arrow", "There is no bullet Arrow"},
        {"Ogre: Unit\n skin Goblin", "There is no skin Goblin"},
        {"Ogre: Unit\n spawn_entity Goblin", "Ogre: spawn_entity names Goblin"},
        {"Ogre: Unit\n spawn_entity_name Goblin", "Ogre: spawn_entity_name names Goblin"},
        {"Knight: Hero\n dark_spawn_entity Goblin", "Knight: dark_spawn_entity names Goblin"},
        {"Knight: Hero\n move_speed 2.9", "Knight: move_speed must"},

        {"Axeman: Hero\n spell_duration 20t\n spell_delay 1t", "Axeman: spell_delay must"},
        {"ElfArcher: Hero\n spell_duration 20t\n spell_delay 20t", "ElfArcher: spell_delay must"},
        {"Fire_Mage: Hero\n attack_rate 20t\n attack_delay 1t", "Fire_Mage: attack_delay must"},
        {"Spearman: Unit\n ai_type SwampSpearMan0, attack_rate 20t\n attack_delay 1t",
         "Spearman: attack_delay must"},
        {"Shaman: Unit\n ai_type SnowShaman\n attack_delay 1t", "Shaman: attack_delay must"},
        {"Troll: Unit\n ai_type SnowTroll, spell_attack_rate 20t\n spell_delay 20t",
         "Troll: spell_delay must"},
        {"Ogre: Boss\n ai_type OgreBoss3, spell_duration 20t\n spell_delay 20t", "Ogre: spell_delay must"},
        {"Yeti: Boss\n ai_type Yeti, splash_attack_rate 20t, splash_delay_0 2t\n splash_delay_1 20t",
         "Yeti: splash_delay_1 must"},
        {"Ravager: Boss\n ai_type Ravager, ability1_time 20t, ability1_delay 2t, ability3_time 20t\n"
         " ability3_delay 20t",
         "Ravager: ability3_delay must"},

        {"Ogre: Unit\n attack_rate 20t\n attack_delay 20t", "Ogre: attack_delay must"},
        {"Healer: Hero\n attack_rate 20t, attack_end 5t\n attack_delay 5t", "Healer: attack_delay must"},
        {"Scoffer: Unit\n ai_type Scoffer, jump_rate 8t\n jump_start 8t", "Scoffer: jump_start must"},
        {"Frog: Unit\n ai_type FrogWarrior\n jump_time 0t", "Frog: jump_time must"},

        {"Rogue: Hero\n spell_delay 0t", "Rogue: spell_delay must"},
        {"DarkFire_Mage: Hero\n attack_rate 20t, attack_delay 2t\n attack_projectile_count 0",
         "DarkFire_Mage: attack_projectile_count must"},
        {"Fire_Mage: Hero\n attack_rate 20t, attack_delay 2t, attack_projectile_count 1\n spell_speed 0",
         "Fire_Mage: spell_speed must"},
        {"SuccubChan: Hero\n bullet_speed 0", "SuccubChan: bullet_speed must"},
        {"Kelgon: Boss\n ai_type Kelgon, stun_time_max 8t\n stun_time_min 9t", "Kelgon: stun_time_min may"},

        {"Ravager: Boss\n ai_type Ravager, ability1_time 9t, ability1_delay 2t, ability3_time 9t, "
         "ability3_delay "
         "2t\n"
         " appear_distance 12",
         "Ravager: appear_distance must"},
        {"Dragon: Boss\n ai_type RedDragon\n landing_distance 12", "Dragon: landing_distance must"},
        {"Monster: Boss\n ai_type SwampMonster, spell_delay 8t\n spell_duration 16t",
         "Monster: spell_duration must"},
        {"Golem: Boss\n ai_type LavaGolemBoss\n move_speed 1.5", "Golem: move_speed must"},
        {"Golem: Boss\n ai_type BossGolem\n attack_range 4.9", "Golem: attack_range must"},
    };
    for (const auto& [text, fault] : cases) {
        const std::string table = groups + text;
        // The line of the fault is the number of newlines plus one. For "Ogre: Unit\n suicide\n
        // suicide" that is 6 + 2 + 1, so the text has to start with "9: suicide occurs twice". A
        // newline at the end of a case would shift this by one.
        const std::string expected = std::to_string(std::ranges::count(table, '\n') + 1) + ": " + fault;
        // Only the beginning is compared, which lets a case stop at "attack_delay must" without
        // repeating the rest of the sentence.
        EXPECT_EQ(FaultOf(table).substr(0, expected.size()), expected) << text;
    }
    EXPECT_EQ(FaultOf("Ogre\n turn_angle 360, attack_angle 60"),
              "1: Ogre: attack_delay must be below attack_rate");
    EXPECT_EQ(FaultOf(groups + "Ogre: Boss\n ai_type OgreBoss3, spell_duration 9t, spell_delay 2t"),
              "7: Ogre: spawn_entity is missing");
    EXPECT_EQ(FaultOf("Ogre\n attack_angle 60"), "1: Ogre: turn_angle is missing");
}

// The trait names ElfKnight alone, so Knight has to keep its values although both are declared on
// the same line.
TEST(DocumentTest, TraitsChangeTheValuesOfTheirBearersAlone) {
    // The trait adds no entry of its own, which leaves Knight at 0, ElfKnight at 1 and Axeman at
    // 2. Percentages apply to the earlier value and its marks stay: 105% of 100* is 105*, 150% of
    // 3 is 4.5, and 80% of 21t= is 16.8, which becomes 17t=.
    const std::vector<Character> characters = ReadTable(
        "Knight, ElfKnight\n    dps 100*, attack_rate 21t=, move_speed 3\n"
        "trait ElfKnight\n    dps 105%, attack_rate 80%, move_speed 150%\n"
        "Axeman\n    dps 80*\n");
    // Joins the texts in the order in which the values are stored, not written: attack_rate comes
    // out before dps although the table has it second.
    const auto texts = [&](size_t character) {
        std::string text;
        for (const auto& [key, value] : characters[character].values) text += value.text + " ";
        return text;
    };
    EXPECT_EQ(texts(0), "21t= 100* 3 ");
    // Times are whole steps.
    EXPECT_EQ(texts(1), "17t= 105* 4.5 ");
    EXPECT_EQ(texts(2), "80* ");
    // The level holds the bare number, while the text above keeps its star.
    EXPECT_EQ(characters[1].values.at(battle::Parameter::dps).levels.front(), "105");
}

}  // namespace
}  // namespace characters
