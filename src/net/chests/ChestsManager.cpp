/*
 * Keeps one ChestInfo for each chest type and looks it up on request. It also decides from the
 * campaign progress whether the fast button is enabled.
 */
#include "net/chests/ChestsManager.h"

#include <fmt/format.h>

#include "base/diagnostics/Log.h"
#include "base/json/JsonExtensions.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/account/Account.h"
#include "net/campaign/Campaign.h"
#include "net/tutorial/TutorialManager.h"

namespace net {

void ChestsManager::UpdateData(const base::JsonValue& data) {
    GetArray(data, [&](base::JsonValue entry) {
        const ChestInfo info(entry);
        // Replaces an earlier entry of the same type and leaves other types alone. The [] operator
        // wouldn't compile, as ChestInfo has no default constructor.
        chestsMap.insert_or_assign(info.ChestType, info);
    });
}

const ChestInfo* ChestsManager::GetInfo(foundation::ChestTypeEnum type) const {
    const auto found = chestsMap.find(type);
    if (found != chestsMap.end()) return &found->second;
    base::LogWarning(fmt::format("There's no chestType {} in chestsMap dictionary!", base::EnumName(type)));
    return nullptr;
}

bool ChestsManager::IsFastButtonOnOpenChestEnabled() {
    const Campaign::Tower* const last = Account::Instance ? Account::Instance->campaign->LastTower : nullptr;
    const int32_t index = last ? last->Index : -1;
    if (index > 9) return true;
    // Index 10 is enough by itself. With debugging active, 5 is enough too, and below that the
    // tutorial step decides.
    return foundation::ApplicationSettings::IsDebugActive.Value() &&
           (index > 4 || TutorialManager::CheckStep(TutorialStep::Finish));
}

}  // namespace net
