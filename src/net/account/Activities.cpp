/*
 * Copies unlock thresholds from JSON into static fields and compares them with the level or last
 * tower of the logged-in account; the lock checks in the header read the fields on each call, so
 * an update takes effect at once.
 */
#include "net/account/Activities.h"

#include "base/json/JsonExtensions.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/campaign/Campaign.h"

namespace net {

void Activities::UpdateData(const base::JsonValue& data) {
    // The pairs hold references, so GetInt writes straight into the static fields. A key that the
    // data lacks keeps its earlier value.
    const std::pair<const char*, int32_t&> thresholds[] = {
        {"OPEN_ARENA", DuelsLockValue},    {"OPEN_SURVIVAL", SurvivalLockValue},
        {"OPEN_BALOON", BaloonLockValue},  {"OPEN_TOWER_COINS", TowerCoinsLockValue},
        {"OPEN_CLANS", ClansLockValue},    {"LOCK_SHOP", ShopLockValue},
        {"OPEN_TALENTS", TalentsLockValue}};
    for (const auto& [key, value] : thresholds) {
        // A value that isn't a number becomes 0, which unlocks the activity.
        if (data.Find(key)) GetInt(data, key, value, 0);
    }
}

bool Activities::CheckLevel(int32_t value) {
    return Account::Instance && Account::Instance->profile->level >= value;
}

bool Activities::CheckCampaign(int32_t value) {
    if (!Account::Instance) return false;
    const Campaign::Tower* last = Account::Instance->campaign->LastTower;
    // Without a last tower, even a value of 0 isn't reached.
    return last && last->Index >= value;
}

}  // namespace net
