/*
 * Checks how character settings are read from JSON and what the game's own data contains. Broken
 * documents have to throw while loading, whereas a value that is no number quietly becomes 0. The
 * last test compares chosen units with fixed numbers, so a change of balance shows up here.
 */
#include "battle/characters/CharactersSettings.h"

#include <stdexcept>

#include "base/text/EnumNames.h"
#include "battle/Characters.h"
#include "battle/characters/EntityConfig.h"

namespace battle {
namespace {

TEST(CharactersSettingsTest, RefusesWhatCantBeRight) {
    const std::pair<const char*, const char*> cases[] = {
        {"a character twice", R"({"CharacterSettings": [{"key": "Ogre"}, {"key": "Ogre"}]})"},
        {"a list by level twice",
         R"({"CharacterSettings": [{"key": "Ogre", "array": [{"key": "dps"}, {"key": "dps"}]}]})"},
        {"a typed value twice",
         R"({"LocalCharacterSettings": [{"key": "Ogre", "array": [{"key": "dps"}, {"key": "dps"}]}]})"},
    };
    for (const auto& [name, document] : cases)
        EXPECT_THROW(CharactersSettings::Deserialize(document), std::invalid_argument) << name;
    // A wrong type number gives out_of_range, while a repeated key gives invalid_argument. The
    // number is put in without quotes, so it is the value that is refused and not a string.
    for (const char* type : {"-1", "5"}) {
        const std::string document = std::string(R"({"LocalCharacterSettings": [{"key": "Ogre", "array": )") +
                                     R"([{"key": "dps", "type": )" + type + "}]}]}";
        EXPECT_THROW(CharactersSettings::Deserialize(document), std::out_of_range) << type;
    }
}

TEST(CharactersSettingsTest, ReadsNumbersInAnyLocaleAndNothingElse) {
    // Each text is followed by its fixed and its whole value. Point and comma both separate
    // decimals, and ",5" needs no digit before. The text has to be a number as a whole: "12x"
    // gives 0 and not 12, and so do a leading space, an exponent and a number too big to hold.
    const std::tuple<const char*, double, int32_t> cases[] = {{"672", 672, 672},
                                                              {"0,3", 0.3f, 0},
                                                              {"-0.5", -0.5, 0},
                                                              {"+7", 7, 7},
                                                              {"1e3", 0, 0},
                                                              {"inf", 0, 0},
                                                              {"", 0, 0},
                                                              {"1,2,3", 0, 0},
                                                              {"+-4", 0, 0},
                                                              {" 5", 0, 0},
                                                              {"12x", 0, 0},
                                                              {",5", 0.5, 0},
                                                              {"99999999999999999999", 0, 0}};
    for (const auto& [text, number, whole] : cases) {
        const CharacterSettings::Value value{text};
        EXPECT_EQ(value.fixed, FP(number)) << text;
        EXPECT_EQ(value.whole, whole) << text;
    }
}

// The balance and the levels depend on these values.
TEST(CharactersSettingsTest, TheGamesCharactersKeepTheirPromises) {
    const Characters characters;
    // Has to be changed along with the data whenever a local character is added or removed.
    EXPECT_EQ(CharactersSettings::instance().localCharacters.size(), 146u);

    const std::tuple<int32_t, int32_t, int32_t> knight[] = {{0, 100, 3000},     {1, 114, 3440},
                                                            {2, 131, 3950},     {3, 151, 4540},
                                                            {33, 4220, 126000}, {34, 4430, 133000}};
    for (const auto& [level, dps, health] : knight) {
        const EntityConfig unit("Knight", level, "");
        EXPECT_EQ(unit.GetDpsFP(), dps) << level;
        EXPECT_EQ(unit.GetHealthAmountFP(), health) << level;
        // Levels raise damage and health, but the attack rate stays the same.
        EXPECT_EQ(unit.GetAttackRateInFrameCount(), 21) << level;
    }
    // A missing key gives null and doesn't throw, so callers have to check the result.
    EXPECT_EQ(CharactersSettings::GetCharacterSettings("Santa"), nullptr);
    EXPECT_NE(CharactersSettings::GetLocalCharacterSettings("Default"), nullptr);
    // 0.3 * 65536 is 19660.8, cut to 19660. Comparing the raw value also catches a difference in
    // the last bit.
    EXPECT_EQ(EntityConfig("SwampMonster", 5, "").GetFixedFloatValue(Parameter::health_restore_percent, 0),
              FP::FromRaw(19660));
    EXPECT_EQ(EntityConfig("Barrel", 9, "").GetDamage(0), 1000);
}

}  // namespace
}  // namespace battle
