/*
 * Checks finished characters against what their behaviours need in battles. CheckRules builds the
 * list of rules once, then tests each character that has values in a fixed order: the units it
 * creates, the names it mentions, and the rules that apply to it. The rules read an EntityConfig
 * made from the character's name, not the parsed values, while Refuse goes back to the parsed
 * values to find the line to report. The first failure throws and ends the whole check, so one run
 * reports one error. Missing heroes are looked for last.
 */
#include "Rules.h"

#include <fmt/format.h>

#include <algorithm>
#include <functional>

#include "ParameterType.h"
#include "base/text/EnumNames.h"
#include "battle/ai/AiType.h"
#include "battle/characters/EntityConfig.h"
#include "battle/world/CoreConstants.h"

namespace characters {
namespace {

using battle::AiType;
using battle::EntityConfig;
using battle::FP;
using battle::GetParameterKey;
using battle::HeroEnum;
using battle::Parameter;
using Condition = std::function<bool(const EntityConfig&)>;

// One demand on one parameter. The rule applies where units is true and is met where holds is
// true. The demand ends the message "name: key demand", so it has to read on from the parameter's
// name.
struct Rule {
    // The units whose behaviour reads the parameter.
    Condition units;
    // Named in the error and used to find its line, even where holds compares two parameters.
    Parameter key;
    Condition holds;
    std::string demand;
};

bool Everybody(const EntityConfig&) { return true; }

bool WalksWithSquad(const EntityConfig& unit) { return unit.HeroType() != HeroEnum::Unknown; }

// True for a unit of any of these classes. The classes are copied into the returned function,
// since the rules outlive this call.
Condition Heroes(auto... classes) {
    return [=](const EntityConfig& unit) { return ((unit.HeroClass() == classes) || ...); };
}

// Leaves out units with a hero type, even if their AiType is in the list, so rules for heroes have
// to use another condition, such as Heroes.
Condition Ai(auto... types) {
    return [=](const EntityConfig& unit) {
        return !WalksWithSquad(unit) && ((unit.GetAiType() == types) || ...);
    };
}

// Whether the unit's attacks last for its attack_rate. Shamans, for example, cast until they are stopped.
bool Strikes(const EntityConfig& unit) {
    static const Condition others =
        Ai(AiType::Nothing, AiType::SimpleDragon, AiType::Barrel, AiType::GoblinSuicide,
           AiType::SwampSwordMan, AiType::FrogShaman, AiType::BurningPuddle, AiType::SnowShaman,
           AiType::Snowball, AiType::Portal, AiType::FireVortex, AiType::FrostWall, AiType::DamageWave,
           AiType::Trigger, AiType::FireSphere, AiType::BossFireSphere, AiType::Dummy);
    // Ai matches no hero, so every hero except GoldRunner counts as striking, whatever its AiType.
    return unit.HeroType() != HeroEnum::GoldRunner && !others(unit);
}

// A missing parameter counts as 0 steps. That makes ComesUp refuse a missing delay, while Below
// accepts one as long as the end is above 0.
int32_t Steps(const EntityConfig& unit, Parameter key) { return unit.GetFixedFrameValue(key, 0); }

Rule AtLeast(Condition units, Parameter key, int32_t least) {
    return {std::move(units), key, [=](auto& unit) { return unit.GetIntValue(key, 0) >= least; },
            fmt::format("must be {} or more", least)};
}

Rule AboveZero(Condition units, Parameter key) {
    return {std::move(units), key, [=](auto& unit) { return unit.GetFixedFloatValue(key, 0) > 0; },
            "must be above 0"};
}

// Equal times fail: with an end of 12t, a delay of 12t is refused and 11t passes.
Rule Below(Condition units, Parameter key, Parameter end) {
    return {std::move(units), key, [=](auto& unit) { return Steps(unit, key) < Steps(unit, end); },
            fmt::format("must be below {}", GetParameterKey(end))};
}

// A rule for a delay that a counter has to reach exactly. The counter may be at 2 when it is first compared.
Rule ComesUp(Condition units, Parameter key, Parameter end) {
    return {std::move(units), key,
            [=](auto& unit) { return Steps(unit, key) >= 2 && Steps(unit, key) < Steps(unit, end); },
            fmt::format("must be 2t or more, and below {}", GetParameterKey(end))};
}

// Bosses have to notice the squad early enough to wake up while it walks on at 3 units per second.
Rule WakesInTime(Condition units, Parameter key, Parameter time) {
    // The two 2s are the 4 of the message. With a radius of 1 and a time of 2 seconds, the
    // distance has to be at least 1 + 2 + 6 + 2 = 11.
    const auto holds = [=](auto& unit) {
        const FP seconds = battle::RealSeconds(Steps(unit, time));
        return unit.GetFixedFloatValue(key, 0) >= unit.GetRadiusFP() + 2 + seconds * 3 + 2;
    };
    return {std::move(units), key, holds,
            fmt::format("must be agent_radius + 4 + 3 for each second of {} or more", GetParameterKey(time))};
}

Rule IsGiven(Condition units, Parameter key) {
    return {std::move(units), key, [=](auto& unit) { return unit.HasIntValue(key); }, "is missing"};
}

// The order decides which error is reported when a unit breaks several rules. The general rule for
// Strikes stands last, so a Fire_Mage with both attack_delay and attack_rate at 1t hears from
// ComesUp that the delay must be 2t or more, not just that it must be below attack_rate.
std::vector<Rule> MakeRules() {
    using enum Parameter;
    using enum battle::HeroClassEnum;
    return {
        IsGiven(Everybody, turn_angle),
        IsGiven(Everybody, attack_angle),
        {WalksWithSquad, move_speed, [](auto& unit) { return unit.GetMoveSpeed(0) == 3; },
         "must be the squad's speed, 3"},

        ComesUp(Heroes(Axeman, Archer), spell_delay, spell_duration),
        ComesUp(Heroes(Fire_Mage, Frost_Mage), attack_delay, attack_rate),
        ComesUp(Ai(AiType::OgreBoss3), spell_delay, spell_duration),
        ComesUp(Ai(AiType::SwampSpearMan0, AiType::SwampSpearMan1, AiType::DarkKnight), attack_delay,
                attack_rate),
        AtLeast(Ai(AiType::SnowShaman), attack_delay, 2),
        ComesUp(Ai(AiType::SnowTroll), spell_delay, spell_attack_rate),
        ComesUp(Ai(AiType::Yeti), splash_delay_0, splash_attack_rate),
        ComesUp(Ai(AiType::Yeti), splash_delay_1, splash_attack_rate),
        ComesUp(Ai(AiType::Ravager), ability1_delay, ability1_time),
        ComesUp(Ai(AiType::Ravager), ability3_delay, ability3_time),

        Below(Heroes(Axeman, Healer), attack_delay, attack_end),
        Below(Ai(AiType::Scoffer), jump_start, jump_rate),
        AtLeast(Ai(AiType::FrogWarrior, AiType::FrogMask, AiType::Dummy), jump_time, 1),

        AtLeast(Heroes(Rogue), spell_delay, 1),
        AtLeast(Heroes(Fire_Mage), attack_projectile_count, 1),
        AboveZero(Heroes(Fire_Mage), spell_speed),
        AboveZero(battle::HeroUtils::IsSuccubChan, bullet_speed),
        {Ai(AiType::Kelgon), stun_time_min,
         [](auto& unit) { return Steps(unit, stun_time_min) <= Steps(unit, stun_time_max); },
         "may not exceed stun_time_max"},

        WakesInTime(Ai(AiType::Yeti, AiType::Ravager), appear_distance, appear_time),
        WakesInTime(Ai(AiType::RedDragon, AiType::GreenDragon, AiType::BlueDragon), landing_distance,
                    landing_time),
        {Ai(AiType::RedDragon, AiType::GreenDragon, AiType::BlueDragon, AiType::BossGolem, AiType::OgreBoss1,
            AiType::OgreBoss3, AiType::SwampMonster, AiType::Yeti, AiType::Ravager, AiType::Kelgon),
         attack_range, [](auto& unit) { return unit.GetAttackRangeFP() >= unit.GetRadiusFP() + 3; },
         "must be agent_radius + 3 or more"},
        IsGiven(Ai(AiType::Genie, AiType::GenieBoss, AiType::OgreBoss3, AiType::SwampSpearMan0,
                   AiType::SwampSpearMan1),
                spawn_entity),
        IsGiven(Ai(AiType::Ravager), spawn_group),
        IsGiven(Ai(AiType::Portal), spawn_entity_0),
        IsGiven(Ai(AiType::Portal), spawn_period_0),
        {Ai(AiType::SwampSpider), damage_radius,
         [](auto& unit) { return unit.GetFixedFloatValue(damage_radius, 0) > 3; },
         "must be above 3, since it aims so far behind its target"},
        {Ai(AiType::SwampMonster), spell_duration,
         [](auto& unit) { return unit.GetSpellDurationInFrameTime() > 2 * unit.GetSpellDelay(0); },
         "must be above twice spell_delay"},
        {Ai(AiType::LavaGolemBoss), move_speed, [](auto& unit) { return unit.GetMoveSpeed(0) > FP(1.5); },
         "must be above 1.5, to outrun the squad"},
        Below(Strikes, attack_delay, attack_rate),
    };
}

// Points at the line of the parameter if the character sets it, otherwise at the line of the
// character itself, as for a value that is missing.
[[noreturn]] void Refuse(const Character& character, Parameter key, const std::string& demand) {
    const auto value = character.values.find(key);
    const int line = value == character.values.end() ? character.line : value->second.line;
    throw TableError(line, fmt::format("{}: {} {}", character.name, GetParameterKey(key), demand));
}

// Checks that all units that a character creates exist.
void CheckSpawned(const std::vector<Character>& characters, const Character& character) {
    using enum Parameter;
    // Another parameter that names a unit has to be added here, or this check passes over names
    // that don't exist.
    for (const Parameter key :
         {spawn_entity, dark_spawn_entity, spawn_entity_name, spawn_entity_0, spawn_entity_1, spawn_entity_2,
          spawn_entity_3, spawn_entity_4, spawn_entity_5, spawn_entity_6, spawn_entity_7, spawn_entity_8,
          spawn_entity_9}) {
        const auto value = character.values.find(key);
        if (value == character.values.end()) continue;
        // Needs typed to hold a string, so all the parameters above have to be of type Text.
        const std::string& name = *value->second.typed->Get<std::string>();
        // Searches the whole list, so a character may create one that stands further down, or one
        // without values.
        if (std::ranges::count(characters, name, &Character::name) == 0)
            Refuse(character, key, fmt::format("names {}, which doesn't exist", name));
    }
}

// Takes the names from the enum, so each new entry of HeroEnum needs a character of the same name.
// A missing hero has no line in the table to point at, hence runtime_error instead of TableError.
void CheckHeroes(const std::vector<Character>& characters) {
    for (const auto& [type, name] : base::EnumEntries<HeroEnum>) {
        if (type != HeroEnum::Unknown && std::ranges::count(characters, name, &Character::name) == 0)
            throw std::runtime_error(fmt::format("The hero {} is missing", name));
    }
}

}  // namespace

void CheckRules(const std::vector<Character>& characters) {
    const std::vector<Rule> rules = MakeRules();
    for (const Character& character : characters) {
        // A character without values only defines its name.
        if (character.values.empty()) continue;
        CheckSpawned(characters, character);
        for (const auto& [key, value] : character.values) CheckName(value.line, key, value.text);
        const EntityConfig unit(character.name, 0, "");
        for (const Rule& rule : rules) {
            if (rule.units(unit) && !rule.holds(unit)) Refuse(character, rule.key, rule.demand);
        }
    }
    CheckHeroes(characters);
}

}  // namespace characters
