#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/serialization/Archive.h"
#include "battle/Math.h"
#include "battle/characters/CharactersSettings.h"
#include "battle/characters/DataBase.h"
#include "battle/characters/HeroUtils.h"
#include "battle/characters/Parameter.h"
#include "battle/world/TriggerData.h"

namespace base {
class JsonValue;
class JsonWriter;
}  // namespace base

namespace battle {

enum class AiType : int32_t;
struct Hero;

// The parameters of one unit. A custom value of the unit overrides that of its character, which comes from
// CharacterSettings or else from LocalCharacterSettings.
class EntityConfig : public base::SerializableState {
public:
    EntityConfig() = default;
    EntityConfig(std::string_view name, int32_t level, std::string_view guid, int32_t abilityPower = 100);
    explicit EntityConfig(const Hero& hero, std::optional<int32_t> tower = std::nullopt);

    int32_t AbilityPower = 100;
    std::optional<int32_t> Tower;
    bool IsLocked = false;
    FPVector2 squadPosition;
    FPVector2 position;
    FPVector2 rotation;
    uint8_t scale = 0;
    int32_t level = 0;
    std::string guid;
    // Bonuses from the talents of the unit's side.
    FP AdditionalDPS;
    FP AdditionalAbilitiesPower;
    FP AdditionalHealth;

    const std::string& GetName() const { return name; }
    void SetName(std::string_view character);
    const std::string& GetGuid() const { return guid; }
    void NewGuid();
    const std::string& SkinName() const { return skinName; }
    // An empty name selects the skin "base".
    void SetSkinName(std::string_view skin);
    // Whether the player has chosen a skin. Otherwise the looks depend on the hero's level.
    bool HasChosenSkin() const { return skinName != "base"; }

    // Triggers with their ids, in the order in which they were added. Clones share the triggers.
    using Triggers = std::vector<std::pair<std::string, std::shared_ptr<TriggerData>>>;
    const Triggers& triggers() const { return triggerList; }
    // Throws when the id is taken.
    void AddTrigger(std::string_view id, std::shared_ptr<TriggerData> trigger);

    FP GetFixedFloatValue(Parameter key, FP defaultValue) const;
    int32_t GetIntValue(Parameter key, int32_t defaultValue) const;
    // Returns a duration in steps, even if the database holds milliseconds.
    int32_t GetFixedFrameValue(Parameter key, int32_t defaultValue) const;
    bool GetBoolValue(Parameter key, bool defaultValue) const;
    // Copy the text if you keep it: it is only valid until the value or the database changes.
    std::string_view GetStringValue(Parameter key, std::string_view defaultValue = {}) const;
    float GetFloatValue(Parameter key, float defaultValue) const;
    // Splits a text at every ';'. Returns an empty list if there is no text.
    std::vector<std::string_view> GetStringArray(Parameter key) const;

    bool ContainsValue(Parameter key) const;
    bool HasStringValue(Parameter key) const;
    bool HasFloatValue(Parameter key) const { return HasStringValue(key); }
    bool HasIntValue(Parameter key) const;
    bool HasFixedFrameValue(Parameter key) const { return HasIntValue(key); }

    // Overrides a parameter for this unit. The value may be a bool, int32_t, int64_t, FP or text.
    void SetCustomValue(Parameter key, DataBase value);
    void SetCustomValue(Parameter key, FP value) { SetCustomValue(key, DataBase{value.RawValue}); }
    template <class T>
    void SetCustomValue(Parameter key, const T& value) {
        SetCustomValue(key, DataFactory::Create(value));
    }
    // Returns the unit's custom value or, if it has none, T{}. Ignores the values of the character.
    template <class T>
    T GetCustomValue(Parameter key) const {
        const DataBase* value = FindCustomValue(key);
        return value ? As<T>(key, *value) : T{};
    }

    FP GetDpsFP() const { return GetFixedFloatValue(Parameter::dps, 0); }
    FP GetDamage(FP defaultValue) const { return GetFixedFloatValue(Parameter::damage, defaultValue); }
    FP GetGoldDamageFP() const { return GetFixedFloatValue(Parameter::gold_damage, 0); }
    FP GetGoldAmountFP() const { return GetFixedFloatValue(Parameter::gold_amount, 0); }
    FP GetMoveSpeed(FP defaultValue) const { return GetFixedFloatValue(Parameter::move_speed, defaultValue); }
    FP GetRunSpeed(FP defaultValue) const { return GetFixedFloatValue(Parameter::run_speed, defaultValue); }
    FP GetDistanceAttackRangeFP() const { return GetFixedFloatValue(Parameter::distance_attack_range, 1); }
    FP GetBurningAttackRangeFP() const { return GetFixedFloatValue(Parameter::burning_attack_range, 1); }
    FP GetSplashRange() const { return GetFixedFloatValue(Parameter::splash_range, 0); }
    FP GetSplashDistance() const { return GetFixedFloatValue(Parameter::splash_distance, 0); }
    FP GetSpellRangeFP() const { return GetFixedFloatValue(Parameter::spell_range, 0); }
    FP GetSpellDistance() const { return GetFixedFloatValue(Parameter::spell_distance, 0); }
    FP GetSpellWidthFP() const { return GetFixedFloatValue(Parameter::spell_width, 0); }
    FP GetSpellRadiusFP(FP defaultValue) const {
        return GetFixedFloatValue(Parameter::spell_radius, defaultValue);
    }
    FP GetSpellSpeed() const { return GetFixedFloatValue(Parameter::spell_speed, 0); }
    FP GetRadiusFP() const { return GetFixedFloatValue(Parameter::agent_radius, 1); }
    FP GetVisualRadiusFP() const { return GetFixedFloatValue(Parameter::visual_radius, 1); }
    FP GetHeightFP() const { return GetFixedFloatValue(Parameter::agent_height, 2); }
    int32_t GetAttackRateInFrameCount() const { return GetFixedFrameValue(Parameter::attack_rate, 0); }
    int32_t GetDistanceAttackRateInFrameCount() const {
        return GetFixedFrameValue(Parameter::distance_attack_rate, 0);
    }
    int32_t GetBurningAttackRateInFrameCount() const {
        return GetFixedFrameValue(Parameter::burning_attack_rate, 0);
    }
    int32_t GetAttackDelay() const { return GetFixedFrameValue(Parameter::attack_delay, 0); }
    int32_t GetDistanceAttackDelay() const { return GetFixedFrameValue(Parameter::distance_attack_delay, 0); }
    int32_t GetBurningAttackDelay() const { return GetFixedFrameValue(Parameter::burning_attack_delay, 0); }
    int32_t GetSpellAttackRate(int32_t rate) const {
        return GetFixedFrameValue(Parameter::spell_attack_rate, rate);
    }
    int32_t GetSplashAttackRate(int32_t rate) const {
        return GetFixedFrameValue(Parameter::splash_attack_rate, rate);
    }
    int32_t GetSpellDelay(int32_t delay) const { return GetFixedFrameValue(Parameter::spell_delay, delay); }
    int32_t GetSplashDelay(int32_t delay) const { return GetFixedFrameValue(Parameter::splash_delay, delay); }
    int32_t GetSpellDurationInFrameTime() const { return GetFixedFrameValue(Parameter::spell_duration, 0); }
    int32_t GetSpellDuration() const { return GetIntValue(Parameter::spell_duration, 0); }
    int32_t GetSpellPeriodInFrames() const { return GetFixedFrameValue(Parameter::spell_period, 0); }
    int32_t GetSpellPeriod() const { return GetIntValue(Parameter::spell_period, 0); }
    int32_t GetTargetCount(int32_t defaultValue) const {
        return GetIntValue(Parameter::target_count, defaultValue);
    }
    AiType GetAiType() const { return static_cast<AiType>(GetIntValue(Parameter::ai_type, 0)); }
    std::string_view GetBullet() const { return GetStringValue(Parameter::bullet); }
    std::string_view GetSpellBullet() const { return GetStringValue(Parameter::spell_bullet); }
    std::string_view GetMobSkin() const { return GetStringValue(Parameter::skin, name); }
    // In degrees.
    float GetAttackAngle() const { return GetFixedFloatValue(Parameter::attack_angle, 0).AsFloat(); }

    // These cache the value at the first call. Changing the parameter afterwards has no effect.
    bool IsContainGold() const { return Once(isContainGold, Parameter::contain_gold, false); }
    bool IsAttackAir() const { return Once(isAttackAir, Parameter::is_attack_air, false); }
    bool IsAttackGround() const { return Once(isAttackGround, Parameter::is_attack_ground, true); }
    bool IsMelee() const { return Once(isMelee, Parameter::is_melee, false); }
    bool IsBoss() const { return Once(isBoss, Parameter::is_boss, false); }
    bool IsClanBoss() const { return Once(isClanBoss, Parameter::is_clan_boss, false); }
    bool HighPriorityTarget() const {
        return Once(highPriorityTarget, Parameter::high_priority_target, false);
    }
    bool IsSpell() const { return Once(isSpell, Parameter::is_spell, false); }
    HeroEnum HeroType() const {
        if (!heroType) heroType = HeroUtils::ParseType(name);
        return *heroType;
    }
    HeroClassEnum HeroClass() const { return HeroUtils::GetHeroClass(HeroType()); }
    FP GetAttackRangeFP() const { return Once(attackRange, Parameter::attack_range, FP::_1); }
    // In radians.
    FP GetAttackAngleFP() const {
        if (!attackAngle) attackAngle = GetAngleFP(Parameter::attack_angle);
        return *attackAngle;
    }
    bool IsFireDamage() const;
    FP ScanDistance() const { return Once(scanDistance, Parameter::scan_distance, FP::_0); }
    void SetScanDistance(FP distance) { scanDistance = distance; }

    // The angle in radians. The parameter is in degrees.
    FP GetAngleFP(Parameter key) const;
    FP GetDamageFP() const;
    // The damage of an attack that takes this many steps.
    FP GetDamageFP(FP attackRate) const;
    FP GetDistanceDamageFP() const;
    FP GetHeroDamageFP() const;
    FP GetHeroDPSFP() const;
    // Rounded to a whole number.
    FP GetSpellDamageFP(FP defaultValue) const;
    FP GetHealthAmountFP() const {
        return GetFixedFloatValue(Parameter::health_amount, 1) + AdditionalHealth;
    }

    // These two raise a value of the character by two fractions in succession. A custom value isn't changed.
    void SetHealthAmount(FP val1, FP val2);
    void SetDPS(FP startGain, FP stepGain);
    // These four raise the current value, even if it is a custom one.
    FP GetHealthAmountByDistance(FP val1, FP val2) const;
    FP GetDPSByDistance(FP startGain, FP stepGain) const;
    void SetHealthAmountByDistance(FP val1, FP val2);
    void SetDPSByDistance(FP startGain, FP stepGain);

    bool IsValidPosition() const;
    void SetInvalidPosition();

    // A copy with the same values and triggers, but without squadPosition and the bonuses of talents.
    std::shared_ptr<EntityConfig> Clone() const;
    // Compares only the name and the id.
    bool Equals(const EntityConfig& other) const { return guid == other.guid && name == other.name; }

    // Writes only the members. The caller opens and closes the JSON object.
    void Serialize(base::JsonWriter& writer) const;
    static std::shared_ptr<EntityConfig> Deserialize(const base::JsonValue& document);

    friend bool operator==(const EntityConfig& a, const EntityConfig& b) { return a.Equals(b); }

protected:
    void State(base::Archive& ar) override;

private:
    // A value that overrides the character's. Unknown keys are kept: saving a level mustn't lose them.
    struct CustomValue {
        std::string key;
        std::optional<Parameter> parameter;
        DataBase value;
    };

    const DataBase* FindCustomValue(Parameter key) const {
        for (const CustomValue& custom : customParameters) {
            if (custom.parameter == key) return &custom.value;
        }
        return nullptr;
    }
    void AddCustomValue(std::string_view key, DataBase value);
    bool HasRepeatedKeys() const;

    // Throws if the value has another type than T. That is an error in the level, and ends the battle.
    template <class T>
    static const T& As(Parameter key, const DataBase& value) {
        const T* typed = value.Get<T>();
        if (!typed) [[unlikely]]
            ThrowWrongType(key);
        return *typed;
    }
    [[noreturn]] static void ThrowWrongType(Parameter key);

    bool Once(std::optional<bool>& cache, Parameter key, bool defaultValue) const {
        if (!cache) cache = GetBoolValue(key, defaultValue);
        return *cache;
    }
    FP Once(std::optional<FP>& cache, Parameter key, FP defaultValue) const {
        if (!cache) cache = GetFixedFloatValue(key, defaultValue);
        return *cache;
    }

    // The character's tables, cached until the database changes.
    struct Tables {
        uint32_t edition = 0;
        const CharacterSettings* byLevel = nullptr;
        const LocalCharacterSettings* typed = nullptr;
    };
    const Tables& GetTables() const {
        if (tables.edition != CharactersSettings::Edition()) [[unlikely]]
            FindTables();
        return tables;
    }
    void FindTables() const;
    const CharacterSettings::Value* FindLevelValue(Parameter key) const {
        const CharacterSettings* byLevel = GetTables().byLevel;
        return byLevel ? byLevel->Find(key, level) : nullptr;
    }
    void Strengthen(Parameter key, FP first, FP second);

    void WriteMaps(IWriter& writer) const;
    void ReadMaps(IReader& reader);

    std::string name;
    std::string skinName = "base";
    std::vector<CustomValue> customParameters;
    Triggers triggerList;
    mutable Tables tables;
    mutable std::optional<bool> isContainGold, isAttackAir, isAttackGround, isMelee, isBoss, isClanBoss,
        highPriorityTarget, isSpell, isFireDamage;
    mutable std::optional<HeroEnum> heroType;
    mutable std::optional<FP> scanDistance, attackAngle, attackRange;
};

}  // namespace battle
