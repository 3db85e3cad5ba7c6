#pragma once

#include <array>
#include <cstdint>
#include <string_view>

#include "battle/Math.h"
#include "battle/characters/Configs.h"
#include "battle/combat/abilities/AbilityQualityType.h"
#include "battle/combat/abilities/BoosterConfig.h"
#include "battle/combat/abilities/CastProblemType.h"
#include "battle/levels/LeagueType.h"
#include "battle/world/EntityRef.h"

namespace base {
class JsonValue;
}

namespace battle {

class GameFrame;
class IGoldAmountSystem;
struct GameEntity;
struct TalentsData;

// Constants and helper functions that the game modes share.
namespace Constants {

// The length of a chunk, and the distance between two checkpoints.
inline constexpr FP ChunkDistanceStep = 25;
inline constexpr FP CheckpointLength = 50;
// The maximum number of chunks in a level.
inline constexpr int32_t MostChunks = 1000;
// How far behind the squad a mob may fall before it is removed.
inline constexpr FP DisableRange = 10;

// The squared distance that a hero has to walk before a survival run's distance starts to increase.
inline constexpr FP MinSurvivalDistance = ChunkDistanceStep * ChunkDistanceStep;
// The squared distance to the squad at which a waiting mob is created, unless its scan distance is larger.
inline constexpr FP DefaultEnableRange = 1000;

// In steps.
inline constexpr int32_t DefaultBoosterPreparationTime = 256;

inline constexpr FPVector2 defaultGoldRunnerPosition(0, -1);
// Where the distance of a survival run begins to count.
inline constexpr FPVector2 ChunkOffset(0, 25);

// For battles without boosters.
inline const BoosterConfigs EmptyBoosters;

// The pictures of ability cards, by quality.
inline constexpr std::array<std::string_view, 6> AbilityCardsSprites{
    "GrayCard", "GreenCard", "BlueCard", "EpicCard", "LegendaryCard", "LegendCard"};

// Converts milliseconds to steps, rounded to the nearest.
int32_t ToTicks(int32_t milliseconds);

AbilityQualityType GetAbilityQuality(int32_t abilityPower);
inline int32_t GetAbilityIndex(int32_t abilityPower) {
    return static_cast<int32_t>(GetAbilityQuality(abilityPower));
}

// The level of the gold hero in the duels of a league.
int32_t GetGoldHeroLevel(LeagueType league);
// MASTER_III for a level that no league has.
LeagueType GetGoldHeroLeague(int32_t level);

// The gold of all chests together, rounded up.
int32_t CalculateChestsGold(const Configs& configs);
// Converts gold to a share of the maximum, from 0 to "scale". Only the maximum itself gives "scale".
int32_t GoldProgressPercent(const IGoldAmountSystem& system, int32_t amount, int32_t scale);
// Makes mobs stronger by this many percent.
void UpdateMobsConfig(const Configs& mobs, int32_t difficulty);

// A point far ahead of a hero on its march, or toward the other side in a duel.
FPVector3 GetMoveTarget(const GameEntity& unit, bool duel);
// The living hero that has come farthest. Invalid when there is none.
EntityRef GetNearestToFinishHero(GameFrame& frame);
// The damage of a boss's attack: a share of the full health of all heroes on the field.
FP GetBossDamage(const GameFrame& frame, FP percent);

// Whether a hero can cast its spell now. If not, "problem" is the reason.
bool CanCast(GameFrame& frame, const EntityRef& hero, CastProblemType& problem);

// If the caster has a damage boost, gives it to the unit that its spell creates, for the remaining time.
void AddIncreaseDamageEffectToChild(GameFrame& frame, const EntityRef& parent, const EntityRef& child);

// Reads boosters from an object whose keys are their names. Skips members with other names.
void ParseBoosterConfig(const base::JsonValue& json, BoosterConfigs& map);
// Raises the powers of boosters to those of the player's talents, where these are higher.
void UpdateBoostersValues(BoosterConfigs& map, const TalentsData& talents);

// The distance of a survival checkpoint.
inline constexpr FP GetCheckpointDistanceFP(int32_t checkpoint) {
    return CheckpointLength * (checkpoint > 0 ? checkpoint : 0);
}
inline constexpr int32_t GetCheckpointDistanceInt(int32_t checkpoint) {
    return GetCheckpointDistanceFP(checkpoint).AsInt();
}

}  // namespace Constants
}  // namespace battle
