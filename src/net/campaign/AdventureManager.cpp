/*
 * Holds the adventure's levels and chests as the server sends them, records the stars of battles
 * and opens chests. An update replaces a list only if the data contains it. Opening a chest leads
 * from AdventureChestOpen() through the server's reply to ShowChest() and its dialog, and the
 * paths that stop early call back as well. The reply handler reaches the manager through the
 * current account instead of capturing "this", so it doesn't depend on this object outliving the
 * request.
 */
#include "net/campaign/AdventureManager.h"

#include <algorithm>

#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/account/AccountHelper.h"
#include "net/account/Events.h"
#include "net/chests/Chest.h"
#include "net/requests/Replies.h"
#include "net/shell/IRewardScreens.h"

namespace net {

void AdventureManager::UpdateData(const base::JsonValue& data) {
    AccountHelper::GetLocalTime(data, "resetTime", resetTime);
    GetInt(data, "difficulty", difficulty);
    GetInt(data, "maxStars", maxStars);
    GetInt(data, "currentStars", currentStars);
    if (data.Find("quests")) {
        // Filled separately and then moved, so the old levels remain if reading an entry throws.
        std::vector<Quest> levels;
        GetArray(data, "quests", [&](base::JsonValue entry) { levels.emplace_back(entry); });
        quests = std::move(levels);
    }
    if (data.Find("rewards")) {
        rewards.clear();
        GetArray(data, "rewards", [&](base::JsonValue entry) {
            ChestReward& reward = rewards.emplace_back();
            GetInt(entry, "chestPrice", reward.chestPrice);
            GetInt(entry, "chestType", reward.chestType);
            GetBool(entry, "openStatus", reward.openStatus);
        });
    }
    // Sort the names as text, like the server does: "10" comes before "2".
    if (!quests.empty() && quests.front().questMode == QuestMode::Basic)
        std::ranges::stable_sort(quests, {}, &Quest::name);
    for (size_t i = 0; i < quests.size(); i++) quests[i].name = std::to_string(i + 1);
}

void AdventureManager::InternalUpdateQuestsStatus(std::string_view questId, int32_t completionStatus) {
    const auto level = std::ranges::find(quests, questId, &Quest::id);
    if (level == quests.end()) return;
    // The better result stays: with 3 stored, a new 2 changes nothing. The event below is raised
    // in either case.
    level->completionStatus = std::max(level->completionStatus, completionStatus);
    Events::EventAccountUpdated();
}

void AdventureManager::AdventureChestOpen(int32_t chestIndex, engine::Event<> complete) {
    // Also protects the clamp below: without chests its upper bound would be -1, which is less
    // than its lower bound.
    if (rewards.empty()) return complete();
    // With four chests, 7 becomes 3 and -2 becomes 0.
    const int32_t index = std::clamp(chestIndex, 0, static_cast<int32_t>(rewards.size()) - 1);
    Command("AdventureChestOpen")
        .Add("n", index)
        .Send([index, complete = std::move(complete)](const base::JsonValue& reply) {
            const auto chest = reply.Find("chest");
            const auto account = Account::Instance;
            // A reply without a chest ends here, before its profile is applied.
            if (!chest || !account) return complete();
            // Apply the profile first, because the chest's dialog needs the player's new heroes.
            ApplyProfileAndTell(reply);
            account->adventureManager->ShowChest(static_cast<size_t>(index), *chest, complete);
        });
}

void AdventureManager::ShowChest(size_t index, const base::JsonValue& chest,
                                 const engine::Event<>& complete) {
    // Check the index again: an update may have replaced the chests while the request was pending.
    if (index < rewards.size()) rewards[index].openStatus = false;
    const auto screens = foundation::ObjectExtensions::Find<IRewardScreens>();
    const auto dialog = screens ? screens->ShowOpenChest(OpenNextEnum::None) : nullptr;
    // Without a dialog no close event would ever come, so call back at once. The chest is already
    // marked as not openable.
    if (!dialog) return complete();
    // Added before ProcessReward(), so that a close during that call isn't missed. The handler
    // copies the callback, because the reference may not outlive this method.
    dialog->EventClose().Add(nullptr, [complete] { complete(); });
    dialog->ProcessReward(Chest(chest));
}

}  // namespace net
