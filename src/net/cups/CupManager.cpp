/*
 * Hands out cups by name or campaign index, creating them on first request, and passes the
 * server's data on to them. GetCompletedCup is the exception: it only searches the cups that
 * already exist.
 */
#include "net/cups/CupManager.h"

#include <algorithm>

#include "base/json/JsonExtensions.h"

namespace net {

void CupManager::UpdateData(const base::JsonValue& data) {
    GetArray(data, [&](base::JsonValue cup) {
        GetEnumValue<CupNameEnum>(cup, "name", [&](CupNameEnum name) { GetCup(name).UpdateData(cup); });
    });
    // This has to follow the loop, since the choice depends on the new flags and conditions of the
    // cups.
    CompletedCup = GetCompletedCup();
}

Cup& CupManager::GetCup(CupNameEnum name) {
    const auto found = std::ranges::find(allCups, name, [](const auto& cup) { return cup->CupName; });
    return found == allCups.end() ? *allCups.emplace_back(std::make_unique<Cup>(name)) : **found;
}

Cup& CupManager::GetLastCampaignCup() {
    for (int32_t i = 0; i < GetCampaignCupsCount(); i++) {
        // This may create cups that are still unknown. They start inactive, so they are passed
        // over.
        Cup& cup = GetCampaignCupByIndex(i);
        if (cup.IsActive()) return cup;
    }
    return GetCup(CupNameEnum::CUP6);
}

Cup& CupManager::GetCampaignCupByIndex(int32_t index) {
    // The cast relies on the campaign cups being the first values of CupNameEnum, in order. Index
    // -1 gives the first of them, and 99 the last.
    return GetCup(static_cast<CupNameEnum>(std::clamp(index, 0, GetCampaignCupsCount() - 1)));
}

Cup* CupManager::GetCompletedCup() const {
    const auto found = std::ranges::find_if(allCups, [](const auto& cup) {
        return cup->IsActive() && !cup->IsDone() && cup->IsConditionsCompleted();
    });
    return found == allCups.end() ? nullptr : found->get();
}

}  // namespace net
