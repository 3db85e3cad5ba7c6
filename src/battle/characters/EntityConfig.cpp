/*
 * Answers what a unit's parameters are and derives its damage, health and angles from them.
 * Numbers and flags are looked up in the unit's own values first, then in the table for its level,
 * then in the character's local table, and last comes the caller's default. Bonuses are applied by
 * writing an own value, which hides the tables for this unit alone. The table pointers are cached
 * together with the edition they were taken from.
 */
#include "battle/characters/EntityConfig.h"

#include <algorithm>
#include <stdexcept>

#include "base/text/EnumNames.h"
#include "battle/characters/Hero.h"
#include "battle/characters/IdGenerator.h"
#include "battle/world/CoreConstants.h"

namespace battle {
namespace {

constexpr FPVector2 defaultRotation(1, 0);

// Converts the duration of an attack from steps to seconds. Returns 1 for 0 steps.
FP Period(FP steps) {
    const FP seconds = RealSeconds(steps);
    // With 1, an attack without a duration deals one second's worth of DPS instead of nothing.
    return seconds == 0 ? FP::_1 : seconds;
}

// Raises a value by the fraction "first", and the result by "second": 0.1 and 0.1 add 21 %.
FP Raise(FP value, FP first, FP second) {
    value += value * first;
    return value + value * second;
}

}  // namespace

EntityConfig::EntityConfig(std::string_view name, int32_t level, std::string_view guid, int32_t abilityPower)
    : AbilityPower(abilityPower), rotation(defaultRotation), level(level), guid(guid), name(name) {}

EntityConfig::EntityConfig(const Hero& hero, std::optional<int32_t> tower)
    : EntityConfig(base::EnumName(hero.heroType), hero.level, hero.id, hero.abilityPower) {
    SetSkinName(hero.skin);
    // Goes through the setter, which turns an empty skin into "base".
    Tower = tower;
    IsLocked = hero.IsLocked();
}

void EntityConfig::SetName(std::string_view character) {
    name = character;
    // The cached tables belong to the old name and must be looked up again.
    tables = {};
}

void EntityConfig::NewGuid() { guid = IdGenerator::CreateId(); }

void EntityConfig::SetSkinName(std::string_view skin) { skinName = skin.empty() ? "base" : skin; }

void EntityConfig::AddTrigger(std::string_view id, std::shared_ptr<TriggerData> trigger) {
    const auto taken = [&](const auto& entry) { return entry.first == id; };
    // Checked before anything is added, so the list is unchanged when this throws.
    if (std::ranges::any_of(triggerList, taken))
        throw std::invalid_argument("A unit has two triggers with the id \"" + std::string(id) + "\"");
    triggerList.emplace_back(id, std::move(trigger));
}

void EntityConfig::FindTables() const {
    // Either pointer is null when the name isn't in that table, so the getters test it before use.
    tables = {CharactersSettings::Edition(), CharactersSettings::GetCharacterSettings(name),
              CharactersSettings::GetLocalCharacterSettings(name)};
}

FP EntityConfig::GetFixedFloatValue(Parameter key, FP defaultValue) const {
    // An own fixed-point number is kept as an int64_t, so one stored as an int32_t or a float
    // doesn't match this getter.
    if (const DataBase* own = FindCustomValue(key)) return FP(As<int64_t>(key, *own));
    if (const auto* value = FindLevelValue(key)) return value->fixed;
    const LocalCharacterSettings* typed = GetTables().typed;
    return typed ? typed->GetFixedFloatValue(key, defaultValue) : defaultValue;
}

int32_t EntityConfig::GetIntValue(Parameter key, int32_t defaultValue) const {
    if (const DataBase* own = FindCustomValue(key)) return As<int32_t>(key, *own);
    if (const auto* value = FindLevelValue(key)) return value->whole;
    const LocalCharacterSettings* typed = GetTables().typed;
    return typed ? typed->GetIntValue(key, defaultValue) : defaultValue;
}

int32_t EntityConfig::GetFixedFrameValue(Parameter key, int32_t defaultValue) const {
    // An own value is returned as it stands, so it must already be in steps. The level table has
    // converted its milliseconds at loading.
    if (const DataBase* own = FindCustomValue(key)) return As<int32_t>(key, *own);
    if (const auto* value = FindLevelValue(key)) return value->frames;
    const LocalCharacterSettings* typed = GetTables().typed;
    return typed ? typed->GetFixedFrameValue(key, defaultValue) : defaultValue;
}

bool EntityConfig::GetBoolValue(Parameter key, bool defaultValue) const {
    if (const DataBase* own = FindCustomValue(key)) return As<bool>(key, *own);
    if (const auto* value = FindLevelValue(key)) return value->flag;
    const LocalCharacterSettings* typed = GetTables().typed;
    return typed ? typed->GetBoolValue(key, defaultValue) : defaultValue;
}

// Skips the level table, which keeps no text. The result is a view, so don't hold it across a
// change of the own value or of the database.
std::string_view EntityConfig::GetStringValue(Parameter key, std::string_view defaultValue) const {
    if (const DataBase* own = FindCustomValue(key)) return As<std::string>(key, *own);
    const LocalCharacterSettings* typed = GetTables().typed;
    return typed ? typed->GetStringValue(key, defaultValue) : defaultValue;
}

float EntityConfig::GetFloatValue(Parameter key, float defaultValue) const {
    if (const DataBase* own = FindCustomValue(key)) return As<float>(key, *own);
    const LocalCharacterSettings* typed = GetTables().typed;
    return typed ? typed->GetFloatValue(key, defaultValue) : defaultValue;
}

std::vector<std::string_view> EntityConfig::GetStringArray(Parameter key) const {
    return SplitList(GetStringValue(key));
}

// Looks at the unit's own values and not at the tables. Strengthen() relies on this.
bool EntityConfig::ContainsValue(Parameter key) const { return FindCustomValue(key) != nullptr; }

// Leaves out the level table, as GetStringValue() does. HasIntValue() adds it.
bool EntityConfig::HasStringValue(Parameter key) const {
    const LocalCharacterSettings* typed = GetTables().typed;
    return (typed && typed->ContainsValue(key)) || ContainsValue(key);
}

bool EntityConfig::HasIntValue(Parameter key) const { return FindLevelValue(key) || HasStringValue(key); }

void EntityConfig::SetCustomValue(Parameter key, DataBase value) {
    // Replacing an existing entry keeps one value for each key. AddCustomValue() appends without
    // this check.
    const auto own = std::ranges::find(customParameters, key, &CustomValue::parameter);
    if (own == customParameters.end()) {
        AddCustomValue(GetParameterKey(key), std::move(value));
    } else {
        own->value = std::move(value);
    }
}

void EntityConfig::AddCustomValue(std::string_view key, DataBase value) {
    customParameters.push_back({std::string(key), FindParameter(key), std::move(value)});
}

void EntityConfig::ThrowWrongType(Parameter key) {
    throw std::logic_error("A unit's own value of " + std::string(GetParameterKey(key)) +
                           " isn't of the type that is read");
}

bool EntityConfig::IsFireDamage() const {
    // The answer is kept after the first call, so damage_element must be set before it. The
    // element must be spelled exactly "Fire".
    if (!isFireDamage)
        isFireDamage = std::ranges::count(GetStringArray(Parameter::damage_element), "Fire") > 0;
    return *isFireDamage;
}

// The parameter is in degrees, the result in radians. A missing one counts as 1 degree.
FP EntityConfig::GetAngleFP(Parameter key) const { return GetFixedFloatValue(key, 1) * FP::Deg2Rad; }

FP EntityConfig::GetDamageFP() const { return GetDamageFP(GetAttackRateInFrameCount()); }

// Damage of one attack: 50 DPS and an attack of 2 seconds give 100.
FP EntityConfig::GetDamageFP(FP attackRate) const { return GetDpsFP() * Period(attackRate); }

FP EntityConfig::GetDistanceDamageFP() const { return GetDamageFP(GetDistanceAttackRateInFrameCount()); }

FP EntityConfig::GetHeroDamageFP() const {
    // AbilityPower is a percentage and also raises the added DPS: (40 + 10) DPS, 2 seconds and a
    // power of 120 give 50 * 2 * 1.2 = 120.
    return (GetDpsFP() + AdditionalDPS) * Period(GetAttackRateInFrameCount()) * (AbilityPower / FP::_100);
}

FP EntityConfig::GetHeroDPSFP() const { return (GetDpsFP() + AdditionalDPS) * (AbilityPower / FP::_100); }

FP EntityConfig::GetSpellDamageFP(FP defaultValue) const {
    // The additional power is added to the factor, not multiplied with it. A power of 150 and an
    // addition of 0.25 make 1.75, so a spell_damage of 33 becomes 57.75, rounded to 58.
    const FP power = AbilityPower / FP::_100 + AdditionalAbilitiesPower;
    const FP damage = GetFixedFloatValue(Parameter::spell_damage, defaultValue) * power;
    return FPMath::RoundToInt(damage);
}

void EntityConfig::Strengthen(Parameter key, FP first, FP second) {
    const auto* value = FindLevelValue(key);
    // Starts from the level's value and does nothing once the unit has an own one, so a second
    // call doesn't raise it again. A unit without a level value stays as it is.
    if (value && !ContainsValue(key)) SetCustomValue(key, Raise(value->fixed, first, second));
}

void EntityConfig::SetHealthAmount(FP val1, FP val2) { Strengthen(Parameter::health_amount, val1, val2); }

void EntityConfig::SetDPS(FP startGain, FP stepGain) { Strengthen(Parameter::dps, startGain, stepGain); }

FP EntityConfig::GetHealthAmountByDistance(FP val1, FP val2) const {
    // 0 means that the level table lacks the parameter. SetHealthAmountByDistance() then writes no
    // own value, so the usual lookup still applies.
    return FindLevelValue(Parameter::health_amount) ? Raise(GetHealthAmountFP(), val1, val2) : 0;
}

FP EntityConfig::GetDPSByDistance(FP startGain, FP stepGain) const {
    return FindLevelValue(Parameter::dps) ? Raise(GetDpsFP(), startGain, stepGain) : 0;
}

void EntityConfig::SetHealthAmountByDistance(FP val1, FP val2) {
    const FP amount = GetHealthAmountByDistance(val1, val2);
    if (amount != 0) SetCustomValue(Parameter::health_amount, amount);
}

void EntityConfig::SetDPSByDistance(FP startGain, FP stepGain) {
    const FP dps = GetDPSByDistance(startGain, stepGain);
    // As with health, 0 must not be stored, because it would hide the local table and the default.
    if (dps != 0) SetCustomValue(Parameter::dps, dps);
}

// X alone decides, whatever the other coordinate is.
bool EntityConfig::IsValidPosition() const { return position.X != CoreConstants::InvalidPosition.X; }

void EntityConfig::SetInvalidPosition() { position = CoreConstants::InvalidPosition; }

// The copy keeps the guid, so call NewGuid() on it if it is to be a separate unit. Fields that
// aren't copied here, such as Tower, IsLocked and AdditionalDPS, start with their defaults.
std::shared_ptr<EntityConfig> EntityConfig::Clone() const {
    auto clone = std::make_shared<EntityConfig>();
    clone->SetName(name);
    clone->level = level;
    clone->AbilityPower = AbilityPower;
    clone->scale = scale;
    clone->position = position;
    clone->rotation = rotation;
    clone->guid = guid;
    clone->SetSkinName(skinName);
    clone->customParameters = customParameters;
    // Copies the list but not the triggers: both units share the same TriggerData objects.
    clone->triggerList = triggerList;
    return clone;
}

}  // namespace battle
