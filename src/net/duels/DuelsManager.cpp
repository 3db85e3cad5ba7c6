/*
 * Holds the player's state in the duels: opponents, league, rating, chest, reset and pass.
 * UpdateData merges partial updates into it and ends either in a reset or in EventUpdated. The
 * pass and the leagues are filled by their own Init methods, and the lookups return null when
 * nothing fits. Opponents are shared, so one that was handed out outlives its removal from the
 * list, while pointers to pass steps and leagues are valid only until the next InitPass or
 * InitLeaguesInfo.
 */
#include "net/duels/DuelsManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <limits>

#include "base/diagnostics/Log.h"
#include "base/json/JsonExtensions.h"
#include "foundation/settings/ApplicationSettings.h"
#include "foundation/time/Clock.h"
#include "net/account/Account.h"
#include "net/account/AccountHelper.h"
#include "net/analytics/AnalyticsManager.h"

namespace net {

using base::JsonValue;
using battle::LeagueType;
using foundation::PriceInfo;

namespace {

// Multiplies in single precision, and rounds halves to even: 500 ms give 0 s, and 1500 ms give 2 s.
int64_t ToSeconds(int64_t milliseconds) {
    return static_cast<int64_t>(std::nearbyint(double{static_cast<float>(milliseconds) * 0.001f}));
}

// Starts from the previous state, so that required and progress survive an update that omits them.
// The reward itself is replaced each time.
DuelsManager::MasterReward ReadMasterReward(const JsonValue& data, DuelsManager::MasterReward reward) {
    GetInt(data, "required", reward.required);
    GetInt(data, "progress", reward.progress);
    reward.reward = DuelsPassInfo::Reward(data["reward"]);
    return reward;
}

// Sets only the exit ratings. InitLeaguesInfo derives the enter ratings from the neighbouring
// leagues.
LeagueInfo ReadLeague(const JsonValue& data) {
    LeagueInfo info;
    GetEnum(data, "league", info.leagueType);
    const JsonValue rating = data["rating"];
    GetInt(rating, "min", info.exitMinRating);
    GetInt(rating, "max", info.exitMaxRating);
    info.chestType = static_cast<foundation::ChestTypeEnum>(GetInt(data, "chest", int32_t{0}));
    GetInt(data, "battles", info.battles);
    return info;
}

// Returns null for invalid data, so that the other opponents are still read.
std::shared_ptr<DuelData> ReadEnemy(const JsonValue& data) {
    try {
        return std::make_shared<DuelData>(data);
    } catch (const std::exception& error) {
        base::LogWarning(fmt::format("An opponent can't be read: {}", error.what()));
        return nullptr;
    }
}

bool CanBeFought(const DuelData& enemy, bool isAdsFree) {
    return !enemy.HasResult() && (!enemy.withAD || isAdsFree);
}

}  // namespace

void DuelsManager::UpdateData(const JsonValue& data) {
    GetInt(data, "deltaMedal", deltaMedal);
    if (const auto list = data.Find("enemies")) UpdateEnemies(*list);
    if (const auto places = data.Find("heroes")) positions = ReadHeroPlaces(*places);
    if (const auto name = data.Find("league")) {
        // Read into a local variable first, because SetLeague compares it with the old league.
        LeagueType newLeague{};
        GetEnumValue(*name, newLeague);
        SetLeague(newLeague);
    }
    GetInt(data, "rating", rating);
    REPORT(PropertyArenaRating, rating);
    GetBool(data, "canUseEnergyX3", canUseEnergyX3);
    UpdateReset(data);
    AccountHelper::GetLocalTime(data, "seasonTime", seasonTime);
    GetInt(data, "chestPrice", chestsPrice);
    if (data.Find("chestProgress")) chestCrownProgress.UpdateValue(GetInt(data, "chestProgress", int32_t{0}));
    GetIntValue(data, "chestType",
                [&](int32_t type) { chestType = static_cast<foundation::ChestTypeEnum>(type); });
    GetObject(data, "masterReward", [&](JsonValue value) {
        masterReward = ReadMasterReward(value, masterReward.value_or(MasterReward()));
    });
    // A reset empties the list in which DuelComplete looks for the opponent, so during a duel it
    // waits for DuelExit.
    if (IsResetDue() && !inDuel && !isDuelsResetting) {
        // DuelsReset raises EventUpdated itself, so listeners are told on both paths.
        DuelsReset();
    } else {
        EventUpdated();
    }
}

void DuelsManager::UpdateEnemies(const JsonValue& list) {
    // Built aside, so that GetDuelById still finds the old opponents below.
    std::vector<std::shared_ptr<DuelData>> enemies;
    GetArray(list, [&](JsonValue entry) {
        const auto enemy = ReadEnemy(entry);
        if (!enemy) return;
        enemies.push_back(enemy);
        const auto known = GetDuelById(enemy->id);
        if (!known) return;
        // isShownAd and replayInfo are known only on this side, and would be lost with the old
        // object.
        if (enemy->withAD && known->withAD) enemy->isShownAd = known->isShownAd;
        enemy->replayInfo = known->replayInfo;
    });
    enemiesList = std::move(enemies);
    // This also counts opponents behind an advertisement, which GetNextEnemyData skips unless the
    // player is free of advertisements.
    newEnemyCount = static_cast<int32_t>(
        std::ranges::count_if(enemiesList, [](auto& enemy) { return !enemy->HasResult(); }));
}

void DuelsManager::UpdateReset(const JsonValue& data) {
    GetBool(data, "resetReady", resetReady);
    AccountHelper::GetLocalTime(data, "nextResetTime", nextResetTime);
    GetInt(data, "resetBonusAD", resetBonusAD);
    // The -1 marks a missing duration, in which case the old one stays. A duration of 0 is
    // accepted.
    int64_t milliseconds = -1;
    GetLong(data, "resetDuration", milliseconds);
    if (milliseconds >= 0) resetDuration = ToSeconds(milliseconds);
    GetObject(data, "resetPrice", [&](JsonValue price) { resetPrice = PriceInfo(price); });
}

void DuelsManager::InitPass(const JsonValue& steps) {
    duelsPass.clear();
    GetArray(steps, [&](JsonValue step) { duelsPass.emplace_back(step); });
    EventPassInited();
}

void DuelsManager::UpdatePassDone(const JsonValue& ids) {
    // The ids are the full list of finished steps, so a step that isn't among them becomes open
    // again. Unknown ids are ignored, so InitPass has to come first.
    for (DuelsPassInfo& step : duelsPass) step.done = false;
    GetArray(ids, [&](JsonValue id) {
        const auto step = std::ranges::find(duelsPass, id.AsString(), &DuelsPassInfo::id);
        if (step != duelsPass.end()) step->done = true;
    });
    EventPassUpdated();
}

void DuelsManager::InitLeaguesInfo(const JsonValue& leagues) {
    leaguesInfo.clear();
    GetArray(leagues, [&](JsonValue row) { leaguesInfo.push_back(ReadLeague(row)); });
    // If the first league has an exit maximum of 1000 and the second an exit minimum of 900, the
    // second gets 1000 as its enter minimum and the first gets 900 as its enter maximum. The outer
    // ends have no neighbour, so the first league's enterMinRating and the last one's
    // enterMaxRating keep their defaults.
    for (size_t i = 1; i < leaguesInfo.size(); ++i) {
        leaguesInfo[i].enterMinRating = leaguesInfo[i - 1].exitMaxRating;
        leaguesInfo[i - 1].enterMaxRating = leaguesInfo[i].exitMinRating;
    }
}

void DuelsManager::SetLeague(LeagueType newLeague) {
    // Returning early preserves leagueDecreased from the last real change.
    if (newLeague == league) return;
    leagueDecreased = newLeague < league;
    league = newLeague;
}

std::shared_ptr<DuelData> DuelsManager::GetDuelById(std::string_view id) const {
    const auto found = std::ranges::find(enemiesList, id, [](const auto& enemy) { return enemy->id; });
    return found == enemiesList.end() ? nullptr : *found;
}

std::shared_ptr<DuelData> DuelsManager::GetNextEnemyData() const {
    const bool isAdsFree = Account::Instance && Account::Instance->AdsFree;
    const auto found =
        std::ranges::find_if(enemiesList, [&](auto& enemy) { return CanBeFought(*enemy, isAdsFree); });
    return found == enemiesList.end() ? nullptr : *found;
}

const LeagueInfo* DuelsManager::GetLeagueInfo(int32_t index) const {
    // This check must come first: without leagues the upper bound below would be -1, and
    // std::clamp requires that it isn't less than the lower one. With 5 leagues, index 9 gives the
    // last, at 4.
    if (leaguesInfo.empty()) return nullptr;
    return &leaguesInfo[static_cast<size_t>(std::clamp(index, 0, LeaguesCount() - 1))];
}

const DuelsPassInfo* DuelsManager::GetClosestReward() const {
    // Steps are searched in the order of the pass. If all are done, there is no closest reward.
    const auto found = std::ranges::find(duelsPass, false, &DuelsPassInfo::done);
    return found == duelsPass.end() ? nullptr : &*found;
}

const DuelsPassInfo* DuelsManager::GetLastReward() const {
    // The test comes before the decrement takes effect, so the unsigned index never wraps inside
    // the loop, even for an empty pass.
    for (size_t i = duelsPass.size(); i-- > 0;)
        if (duelsPass[i].reward.rewardType != DailyRewardInfo::RewardType::CHEST) return &duelsPass[i];
    return nullptr;
}

bool DuelsManager::ShouldBeginNextFightAutomatically() const {
    return foundation::ApplicationSettings::IsPvPBotEnabled.Value() && GetNextEnemyData();
}

bool DuelsManager::IsResetRecommended() const {
    // Passing false leaves out opponents behind an advertisement, even for players who are free of
    // advertisements. An empty list also recommends a reset.
    return std::ranges::none_of(enemiesList, [](auto& enemy) { return CanBeFought(*enemy, false); });
}

bool DuelsManager::IsResetDue() const {
    constexpr auto clockDifference = std::chrono::minutes(1);
    // Holds from just under one minute before the reset time, and also after it has passed, as
    // long as the server has set the flag.
    return resetReady && nextResetTime - foundation::Now() < clockDifference;
}

PriceInfo DuelsManager::CurrentResetPrice() const {
    const int64_t base = resetPrice.Value;
    // A price of 0 has nothing to lower and can't be divided by. Without a duration, there is no
    // rate at which to lower the price.
    if (base <= 0 || resetDuration == 0) return resetPrice;
    const auto left = std::chrono::duration_cast<std::chrono::seconds>(nextResetTime - foundation::Now());
    // A reset time in the past counts as 0 seconds, so the price can't become negative.
    const int64_t secondsLeft = std::max<int64_t>(left.count(), 0);
    // The price falls by 1 every "step" seconds. If "step" is 0, the price is 1 until the end.
    const int64_t step = resetDuration / base;
    // Rounds up: a price of 100 over 3600 seconds gives a step of 36, so with 50 seconds left the
    // price is (50 + 35) / 36 = 2. With 0 seconds left it is 0.
    const int64_t price = step == 0 ? std::min<int64_t>(secondsLeft, 1) : (secondsLeft + step - 1) / step;
    return {resetPrice.Currency(),
            static_cast<int32_t>(std::min<int64_t>(price, std::numeric_limits<int32_t>::max()))};
}

int32_t DuelsManager::GetGoldHeroLevel() const { return battle::Constants::GetGoldHeroLevel(league); }

}  // namespace net
