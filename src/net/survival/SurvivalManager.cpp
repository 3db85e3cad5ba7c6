/*
 * Keeps the player's survival state in step with the server and decides from it whether another
 * fight can start. UpdateData takes the player's own values and passes a stage on to UpdateStage,
 * which announces a change. UpdateStaticData takes the description of the mode. Both can set
 * resurrectPrice, so the later call counts.
 */
#include "net/survival/SurvivalManager.h"

#include <algorithm>
#include <cmath>

#include "base/json/JsonExtensions.h"
#include "foundation/injection/IoCContainer.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/account/Account.h"
#include "net/account/AccountHelper.h"
#include "net/ads/AdsBonuses.h"
#include "net/shell/IRewardScreens.h"

namespace net {

using base::JsonType;
using base::JsonValue;
using foundation::PriceInfo;

namespace {

// If two keys set the same value, the later one counts.
constexpr std::pair<const char*, int32_t SurvivalManager::*> numbers[] = {
    {"battleSeed", &SurvivalManager::battleSeed},
    {"randomBoosters", &SurvivalManager::boostersCount},
    {"boostersCount", &SurvivalManager::boostersCount},
    {"maxBoostersCount", &SurvivalManager::maxBoostersCount},
    {"record", &SurvivalManager::record},
    {"checkpoint", &SurvivalManager::checkpoint},
    {"place", &SurvivalManager::place},
    {"maxTickets", &SurvivalManager::maxTickets},
    {"tickets", &SurvivalManager::tickets},
    {"deltaMedal", &SurvivalManager::deltaMedal},
};

void ReadPrice(const JsonValue& data, const char* key, PriceInfo& price) {
    GetObject(data, key, [&](JsonValue value) { price = PriceInfo(value); });
}

}  // namespace

void SurvivalManager::UpdateData(const JsonValue& data) {
    // With "randomBoosters" 2 and "boostersCount" 3 in the same data, boostersCount ends up as 3.
    for (const auto& [key, number] : numbers) GetInt(data, key, this->*number);
    GetBool(data, "NoAdEnergyX3", NoAdEnergyX3);
    GetBool(data, "SurvivalEnergyX3", EnergyX3);
    // Sets the same field as the line before, so this key wins if both are sent.
    GetBool(data, "EnergyX3", EnergyX3);
    // The same key is kept in two forms: here as the plain number, below as local time.
    GetLong(data, "ticketTime", ticketId);
    AccountHelper::GetLocalTime(data, "ticketTime", ticketTime);
    // The second function lets the server take the season's time back, which a plain read couldn't
    // do.
    GetObject(
        data, "seasonTime", [&](JsonValue) { seasonTime = AccountHelper::GetLocalTime(data, "seasonTime"); },
        [&] { seasonTime.reset(); });
    GetString(data, "name", name);
    GetString(data, "uuid", uuid);
    GetString(data, "questID", QuestId);
    // Starts from the present distance, so that it is kept if the key is missing.
    double metres = distance;
    GetDouble(data, "distance", metres);
    // The limits keep the number within int32_t, since converting a larger one is undefined.
    // 1234.7 becomes 1234, and 5e9 becomes 1000000000.
    distance = static_cast<int32_t>(std::clamp(metres, -1e9, 1e9));
    ReadPrice(data, "ticketPrice", ticketPrice);
    ReadPrice(data, "resurrectPrice", resurrectPrice);
    GetObject(data, "chest", [&](JsonValue chest) {
        GetIntValue(chest, "type",
                    [&](int32_t type) { chestType = static_cast<foundation::ChestTypeEnum>(type); });
        GetInt(chest, "checkpoint", chestCheckpoint);
        GetInt(chest, "state", chestState);
    });
    GetObject(
        data, "gemResurrection", [&](JsonValue) { GetInt(data, "gemResurrection", gemResurrection); },
        [&] { gemResurrection = 0; });
    // Without this test, data that has no "stage" would count as a change to stage 0.
    if (data.Find("stage")) UpdateStage(GetInt(data, "stage", int32_t{0}));
}

void SurvivalManager::UpdateStage(int32_t newStage) {
    // A stage of -1 means that none is known yet, so the first value is taken silently. Going from
    // 3 to 4 sets the flag and shows the screen; receiving 4 again clears the flag.
    IsNewStage = stage != -1 && stage != newStage;
    stage = newStage;
    if (!IsNewStage) return;
    if (const auto screens = foundation::ObjectExtensions::Find<IRewardScreens>())
        screens->ShowSurvivalNewStage(stage);
}

void SurvivalManager::UpdateStaticData(const JsonValue& data) {
    survivalInfo = battle::SurvivalInfo(data);
    ReadPrice(data, "resurrectPrice", resurrectPrice);
}

bool SurvivalManager::IsAvailableAdTicket() const {
    // An ad is offered only when no ticket is left, so it can't add to a remaining stock.
    return tickets == 0 && AdsBonuses::SurvivalLife.IsAvailable();
}

bool SurvivalManager::ShouldBeginNextFightAutomatically() const {
    if (!foundation::ApplicationSettings::IsSurvivalBotEnabled.Value()) return false;
    // Without tickets, a fight starts only if an ad ticket is available and the account has
    // AdsFree. A missing account counts as a no.
    return tickets > 0 || (IsAvailableAdTicket() && Account::Instance && Account::Instance->AdsFree);
}

}  // namespace net
