/*
 * Rebuilds the balloons from the server's list and finds a balloon's level by its quest. An entry
 * with "quest" becomes a level, one with only "chest" becomes a Bonus without a level, and others
 * are dropped. The event comes last, after the list and the time are stored, and is raised even if
 * the data had no list.
 */
#include "net/campaign/BonusesManager.h"

#include "base/json/JsonExtensions.h"
#include "net/account/AccountHelper.h"

namespace net {
namespace {

BonusesManager::BonusQuest ReadLevel(const base::JsonValue& entry) {
    BonusesManager::BonusQuest level;
    level.difficulty = entry["difficulty"].AsInt();
    level.id = entry["id"].AsInt();
    GetInt(entry, "gold", level.gold);
    level.quest = Quest(entry["quest"]);
    return level;
}

}  // namespace

void BonusesManager::UpdateData(const base::JsonValue& data) {
    if (data.Find("list")) {
        Bonuses.clear();
        GetArray(data, "list", [&](base::JsonValue entry) {
            if (entry.Find("quest")) {
                Bonuses.push_back({ReadLevel(entry)});
            } else if (entry.Find("chest")) {
                Bonuses.emplace_back();
            }
        });
    }
    NextSlotTime = AccountHelper::GetLocalTime(data, "nextSlotTime");
    EventBonusesUpdated();
}

// The pointer leads into Bonuses, so don't keep it beyond the next update that brings a list.
const BonusesManager::BonusQuest* BonusesManager::GetBonusByQuestID(std::string_view questId) const {
    for (const Bonus& bonus : Bonuses) {
        if (bonus.level && bonus.level->quest.id == questId) return &*bonus.level;
    }
    return nullptr;
}

}  // namespace net
