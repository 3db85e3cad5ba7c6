/*
 * Rules and conversions shared by the battle modes: time, ability quality, leagues, gold, enemy
 * strength, targets and boosters. The functions keep no state of their own; they work on the
 * frame, list or map passed in, and some change it in place. For boosters, ParseBoosterConfig has
 * to fill the map before UpdateBoostersValues can raise its powers.
 */
#include "battle/modes/Constants.h"

#include <algorithm>
#include <cmath>

#include "base/json/JsonExtensions.h"
#include "battle/ai/actions/MobActionKnockBack.h"
#include "battle/characters/TalentsData.h"
#include "battle/combat/DamageEffectsSystem.h"
#include "battle/combat/EffectsExtension.h"
#include "battle/modes/IGoldAmountSystem.h"
#include "battle/world/GameFrame.h"

namespace battle::Constants {
namespace {

// The minimum abilityPower for each AbilityQualityType except the lowest.
constexpr std::array abilityThresholds{101, 110, 125, 150, 190};

// Indexed by LeagueType.
constexpr std::array goldHeroLevels{2, 1, 0, 5, 4, 3, 8, 7, 6, 14, 12, 10, 23, 20, 17, 34, 30, 26};

}  // namespace

// The factor is 1/1024, so 1024 ms make 32 ticks, and 1000 ms make 31.25, rounded to 31. Halves
// round away from zero: 16 ms make 1 tick.
int32_t ToTicks(int32_t milliseconds) {
    // Keep the calculation in float. Other rounding would change all battles and need a new client version.
    const float ticks = static_cast<float>(milliseconds) * 0.0009765625f * 32.0f;
    return static_cast<int32_t>(std::round(double{ticks}));
}

// Counts the thresholds that the power has reached: 100 gives 0, 101 gives 1 and 124 gives 2.
AbilityQualityType GetAbilityQuality(int32_t abilityPower) {
    const auto* const above = std::ranges::upper_bound(abilityThresholds, abilityPower);
    return static_cast<AbilityQualityType>(above - abilityThresholds.begin());
}

int32_t GetGoldHeroLevel(LeagueType league) {
    const auto index = static_cast<size_t>(league);
    // A league outside the table gets the highest level, 34.
    return index < goldHeroLevels.size() ? goldHeroLevels[index] : std::ranges::max(goldHeroLevels);
}

// Looks for an exact match, which is unique because no level occurs twice in the table. Level 6 is
// found at index 8; a level between the entries, such as 9, gives MASTER_III.
LeagueType GetGoldHeroLeague(int32_t level) {
    const auto* const found = std::ranges::find(goldHeroLevels, level);
    if (found == goldHeroLevels.end()) return LeagueType::MASTER_III;
    return static_cast<LeagueType>(found - goldHeroLevels.begin());
}

int32_t CalculateChestsGold(const Configs& configs) {
    FP gold;
    for (const auto& config : configs) {
        if (config->IsContainGold()) gold += config->GetGoldAmountFP();
    }
    // Rounded once, after adding: two units with 0.4 gold each give 1, not 2.
    return FPMath::Ceiling(gold).AsInt();
}

// Rounds the missing part down but keeps it at 1 or more, so the full scale appears only when the
// amount equals the maximum. With a maximum of 1000 and a scale of 100, 250 gives 25 and 999 gives
// 99.
int32_t GoldProgressPercent(const IGoldAmountSystem& system, int32_t amount, int32_t scale) {
    const int32_t max = system.GetMaxGoldAmount();
    if (amount == 0 || max == 0) return 0;
    if (amount == max) return scale;
    // The product is 64-bit, since gold times scale may not fit into 32 bits.
    const int64_t missing = (int64_t{max} - amount) * scale / max;
    return static_cast<int32_t>(scale - (missing == 0 ? 1 : missing));
}

void UpdateMobsConfig(const Configs& mobs, int32_t difficulty) {
    // A difficulty of 50 becomes a gain of 0.5.
    const FP gain = FP(difficulty) / FP::_100;
    if (gain == 0) return;
    for (const auto& mob : mobs) {
        mob->SetDPS(gain, 0);
        mob->SetHealthAmount(gain, 0);
    }
}

// The target is relative to the unit's present position, so it shifts as the unit moves. Outside
// duels it lies 1000 ahead along Z at height 0; in duels the unit's controller decides the
// direction.
FPVector3 GetMoveTarget(const GameEntity& unit, bool duel) {
    const FPVector3& position = unit.TransformComponent.position;
    if (!duel) return {position.X, 0, position.Z + FP::_1000};
    return position + MarchDirection(unit.AgentController.controllerID) * FP::_99;
}

EntityRef GetNearestToFinishHero(GameFrame& frame) {
    EntityRef nearest;
    FP farthest = FP::MinValue;
    for (const EntityRef& hero : frame.Heroes) {
        const auto unit = hero.IsValid() ? frame.GetGameEntity(hero) : nullptr;
        // Skips heroes that are gone or dead. On a tie the later hero wins, and if none is left
        // the result is a default reference.
        if (!unit || unit->HealthComponent.healthAmount <= 0 || unit->GetPosition().Y < farthest) continue;
        nearest = hero;
        farthest = unit->GetPosition().Y;
    }
    return nearest;
}

FP GetBossDamage(const GameFrame& frame, FP percent) {
    FP health;
    // Adds the health from the configs, not what the heroes have left, so wounds don't lower the
    // damage. The factor is applied as it is: 0.1 of 2000 is 200.
    for (const EntityRef& hero : frame.Heroes) health += frame.GetConfig(hero)->GetHealthAmountFP();
    return health * percent;
}

// Reports only the first problem that applies, so a hero both stunned and frozen gets Stun.
// Without an effects system or an action machine, those checks are skipped.
bool CanCast(GameFrame& frame, const EntityRef& hero, CastProblemType& problem) {
    const auto effects = frame.GetSystem<DamageEffectsSystem>();
    const auto actions = frame.GetActionMachine(hero);
    problem = CastProblemType::NoProblem;
    if (effects && effects->ContainsDamageEffect(hero, EntityTypes::StunEffect)) {
        problem = CastProblemType::Stun;
    } else if (effects && (effects->ContainsDamageEffect(hero, EntityTypes::FreezingEffect) ||
                           effects->ContainsDamageEffect(hero, EntityTypes::ShamanFreezingEffect))) {
        problem = CastProblemType::Freezing;
    } else if (actions && actions->GetCurrentAction() &&
               actions->GetCurrentAction()->Name() == MobActionKnockBack::name) {
        problem = CastProblemType::Knockback;
    } else if (frame.GetGameEntity(hero)->SquadComponent.HeroMovingToSquadPlace) {
        // The cast would be lost, because the hero is still returning to its place in the squad.
        problem = CastProblemType::Cooldown;
    }
    return problem == CastProblemType::NoProblem;
}

void AddIncreaseDamageEffectToChild(GameFrame& frame, const EntityRef& parent, const EntityRef& child) {
    const auto effects = frame.GetSystem<DamageEffectsSystem>();
    const auto boost = effects->GetDamageEffect<IncreaseDamageEffect>(parent);
    if (!boost || boost->countFrames < 1) return;
    // The multiplier is passed on times 100, so 1.5 becomes 150. The child gets the parent's
    // present frame count, not a fresh duration.
    effects->AddEffect(child, EffectsExtension::CreateIncreaseDamageEffect(
                                  frame, child, boost->damageMultiplayer * FP::_100, boost->countFrames));
}

void ParseBoosterConfig(const base::JsonValue& json, BoosterConfigs& map) {
    for (const auto& [name, value] : json.Members()) {
        const auto booster = ToGlobalAbilityEnum(name);
        // Unknown names are skipped. For known ones, missing numbers become 0 and missing flags
        // false, and an entry already in the map is replaced.
        if (!booster) continue;
        const auto whole = [&value = value](std::string_view key) { return base::GetInt(value, key, 0); };
        bool available = false, enabled = false;
        base::GetBool(value, "available", available);
        base::GetBool(value, "enabled", enabled);
        map[*booster] = BoosterConfig(whole("duration"), whole("type"), whole("preparationTime"),
                                      whole("power"), available, enabled);
    }
}

void UpdateBoostersValues(BoosterConfigs& map, const TalentsData& talents) {
    const std::pair<GlobalAbilityEnum, FP> powers[] = {
        {GlobalAbilityEnum::Resurrection, talents.boosterResurrectionPower},
        {GlobalAbilityEnum::Damage, talents.boosterDamagePower},
        {GlobalAbilityEnum::Heal, talents.boosterHealPower},
        {GlobalAbilityEnum::Shield, talents.boosterShieldPower},
        {GlobalAbilityEnum::Strike, talents.boosterStrikePower},
    };
    for (const auto& [booster, power] : powers) {
        if (BoosterConfig* config = map.Find(booster))
            config->PowerValue = std::max(config->PowerValue, power.AsInt());
    }
}

}  // namespace battle::Constants
