#include "battle/modes/Constants.h"

#include <algorithm>
#include <cmath>

#include "battle/world/GameFrame.h"

namespace battle::Constants {
namespace {

// From which power on each quality but the lowest begins.
constexpr std::array abilityThresholds{101, 110, 125, 150, 190};

// By league.
constexpr std::array goldHeroLevels{2, 1, 0, 5, 4, 3, 8, 7, 6, 14, 12, 10, 23, 20, 17, 34, 30, 26};

}  // namespace

int32_t ToTicks(int32_t milliseconds) {
    // In single precision: recorded battles hold times that were rounded like this.
    const float ticks = static_cast<float>(milliseconds) * 0.0009765625f * 32.0f;
    return static_cast<int32_t>(std::round(double{ticks}));
}

AbilityQualityType GetAbilityQuality(int32_t abilityPower) {
    const auto* const above = std::ranges::upper_bound(abilityThresholds, abilityPower);
    return static_cast<AbilityQualityType>(above - abilityThresholds.begin());
}

int32_t GetGoldHeroLevel(LeagueType league) {
    const auto index = static_cast<size_t>(league);
    return index < goldHeroLevels.size() ? goldHeroLevels[index] : std::ranges::max(goldHeroLevels);
}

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
    return FPMath::Ceiling(gold).AsInt();
}

void UpdateMobsConfig(const Configs& mobs, int32_t difficulty) {
    const FP gain = FP(difficulty) / FP::_100;
    if (gain == 0) return;
    for (const auto& mob : mobs) {
        mob->SetDPS(gain, 0);
        mob->SetHealthAmount(gain, 0);
    }
}

FPVector3 GetMoveTarget(const GameEntity& unit, bool duel) {
    const FPVector3& position = unit.TransformComponent.position;
    if (!duel) return {position.X, 0, position.Z + FP::_1000};
    const bool player = unit.AgentController.controllerID == AgentType::Player;
    return position + (player ? FPVector3::Forward : FPVector3::Back) * FP::_99;
}

EntityRef GetNearestToFinishHero(GameFrame& frame) {
    EntityRef nearest;
    FP farthest = FP::MinValue;
    for (const EntityRef& hero : frame.Heroes) {
        const auto unit = hero.IsValid() ? frame.GetGameEntity(hero) : nullptr;
        if (!unit || unit->HealthComponent.healthAmount <= 0 || unit->GetPosition().Y < farthest) continue;
        nearest = hero;
        farthest = unit->GetPosition().Y;
    }
    return nearest;
}

FP GetBossDamage(const GameFrame& frame, FP percent) {
    FP health;
    for (const EntityRef& hero : frame.Heroes) health += frame.GetConfig(hero)->GetHealthAmountFP();
    return health * percent;
}

}  // namespace battle::Constants
