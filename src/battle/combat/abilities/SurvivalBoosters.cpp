/*
 * Keeps the list of boosters that a survival run may offer, and picks from it at random. The
 * constructor fills the list and gives each booster a counter and a slot for its last draw, all
 * under the same index. PickBooster() turns the counters into weights, draws one number per
 * booster and takes the highest. The counters and draws are part of the saved state, since later
 * picks depend on them.
 */
#include "battle/combat/abilities/SurvivalBoosters.h"

#include <algorithm>

#include "battle/stepping/QuestGame.h"
#include "battle/stepping/RandomSystem.h"

namespace battle {
namespace {

// The weight of a booster that was picked "count" times in "sum" draws. Rare ones weigh more.
FP Weight(int32_t count, int32_t sum) {
    // A booster that was never picked counts as picked once here, which avoids a division by zero.
    // With 6 draws, a count of 2 gives (6 - 2) / 2 = 2 and so two multiplications below, and a
    // count of 4 gives 0.5 and still one.
    const FP seldom = FP(sum - count) / FP(std::max(count, 1));
    FP weight = 1;
    for (int32_t step = 0; FP(step) < seldom; step++) weight = weight * FP::_ExpValue;
    return weight;
}

}  // namespace

SurvivalBoosters::SurvivalBoosters(const BoosterConfigs& configs, const BoosterConfigs& snapshot,
                                   FP bonusEnableDistance, int32_t isTournament)
    : BoostersSystem(configs, snapshot, bonusEnableDistance), isTournament(isTournament) {
    for (const auto& [booster, config] : boostersConfig) {
        // Type 0 is offered in every kind of run, whatever IsAvailable says. Other types must
        // match the run and be available.
        const bool isOffered = config.Type == 0 || (config.Type == isTournament && config.IsAvailable);
        if (booster != GlobalAbilityEnum::EnergyX3 && config.Enabled && isOffered)
            availableBoosters.Add(booster);
    }
    // An index into this list also selects a counter and a draw, so the order must not depend on
    // how the configs are iterated.
    std::sort(availableBoosters.innerArray.get(),
              availableBoosters.innerArray.get() + availableBoosters.Count());
    for (int32_t i = 0; i < availableBoosters.Count(); i++) {
        boostersCount.Add(0);
        distribution.Add(0);
    }
}

void SurvivalBoosters::Inject(Injector& inject) {
    BoostersSystem::Inject(inject);
    inject(randomSystem);
}

bool SurvivalBoosters::IsOpen() const {
    return !game->IsComplete() && !game->ProcessComplete() && bonusEnableDistance >= 0;
}

GlobalAbilityEnum SurvivalBoosters::PickBooster() {
    const int32_t kinds = boostersCount.Count();
    if (kinds == 0) return GlobalAbilityEnum::None;
    int32_t sum = 0;
    for (const int32_t count : boostersCount) sum += count;
    FP total;
    for (const int32_t count : boostersCount) total += Weight(count, sum);
    int32_t picked = 0;
    for (int32_t i = 0; i < kinds; i++) {
        const FP share = Weight(boostersCount[i], sum) / total;
        // The bound is the share in percent plus 1, so it is at least 1 even for a tiny share. Two
        // boosters that were never picked have a weight of 1 each, a share of 0.5 and a bound of
        // 51.
        distribution[i] = randomSystem->BattleRandomNext(0, FPMath::RoundToInt(share * FP::_100 + 1));
        // On a tie the earlier booster wins.
        if (distribution[i] > distribution[picked]) picked = i;
    }
    boostersCount[picked]++;
    return availableBoosters[picked];
}

void SurvivalBoosters::DrawsState(base::Archive& ar) {
    ar(isTournament, boostersCount, distribution);
    const int32_t kinds = availableBoosters.Count();
    // PickBooster() uses one index for all three lists, so their lengths must agree.
    ar.Require(boostersCount.Count() == kinds && distribution.Count() == kinds,
               "The draws don't match the available boosters");
}

}  // namespace battle
