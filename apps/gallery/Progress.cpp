/*
 * Writes a list of quests as JSON and feeds it to the campaign as a profile would, then moves the
 * map.
 */
#include "Progress.h"

#include <fmt/format.h>

#include "base/json/JsonDocument.h"
#include "engine/types/DefineType.h"
#include "meta/map/MapExpander.h"
#include "net/account/Account.h"

ENGINE_TYPE(Progress);

void Progress::OnStart() {
    std::string quests;
    for (int i = 1; i <= open; ++i) {
        // With open = 10 and coins = 3 these are towers 7, 8 and 9.
        const bool hasCoins = i < open && i >= open - coins;
        // Won towers get a status from 1 to 3 that varies but is repeatable: tower 1 gets 2, tower
        // 4 gets 3. The last one gets 0 unless isDone.
        quests += fmt::format(R"({}{{"id":"{}","name":"{}","state":"{}","completionStatus":{}}})",
                              i > 1 ? "," : "", i, i, hasCoins ? "DIG_2" : "OPEN",
                              i == open && !isDone ? 0 : 1 + (i * 7 + i / 3) % 3);
    }
    const base::JsonDocument document(R"({"quests":[)" + quests + "]}");
    net::Campaign& campaign = *net::Account::Instance->campaign;
    campaign.UpdateFromProfile(document.Root());
    meta::MapExpander& map = *meta::MapExpander::Instance;
    map.GetSceneObject().SetActive(true);
    // Towers are numbered from 1 in the scene, but from 0 here.
    map.MoveToTower(campaign.GetTower((at ? at : open) - 1), false);
}
