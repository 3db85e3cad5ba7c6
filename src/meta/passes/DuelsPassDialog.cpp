#include "meta/passes/DuelsPassDialog.h"

#include <algorithm>

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/duels/DuelsManager.h"

using net::Account, net::DuelsManager;

namespace meta {

ENGINE_TYPE(DuelsPassDialog);

void DuelsPassDialog::OnStart() {
    DuelsManager::EventPassInited.Add<&DuelsPassDialog::Recreate>(this);
    DuelsManager::EventPassUpdated.Add<&DuelsPassDialog::FollowPass>(this);
    DuelsManager::EventUpdated.Add<&DuelsPassDialog::FollowDuels>(this);
    REPORT(DuelPassOpen);
    BasePassDialog::OnStart();
}

void DuelsPassDialog::OnDestroyed() {
    DuelsManager::EventPassInited.Remove<&DuelsPassDialog::Recreate>(this);
    DuelsManager::EventPassUpdated.Remove<&DuelsPassDialog::FollowPass>(this);
    DuelsManager::EventUpdated.Remove<&DuelsPassDialog::FollowDuels>(this);
    BasePassDialog::OnDestroyed();
}

void DuelsPassDialog::FollowDuels() {
    if (!IsScrolling()) FollowPass();
}

int DuelsPassDialog::GetValue() const { return Account::Instance->duelsManager->rating; }

void DuelsPassDialog::CreateItems() {
    if (!Account::Instance) return;
    for (const net::DuelsPassInfo& step : Account::Instance->duelsManager->duelsPass) {
        const bool isChest = step.reward.rewardType == net::DailyRewardInfo::RewardType::CHEST;
        AddItem(isChest ? itemChestPrefab : itemResourcesPrefab);
    }
}

// Returns the lowest reward that can be claimed now. Chests don't count: players may keep them for later.
const BasePassItem* DuelsPassDialog::FindActualItem() const {
    const auto found = std::ranges::find_if(Views(), [](const auto& view) {
        const auto& step = static_cast<const DuelsPassItem&>(*view);
        return step.IsAvailable() && step.Data().reward.rewardType != net::DailyRewardInfo::RewardType::CHEST;
    });
    return found == Views().end() ? nullptr : found->Get();
}

}  // namespace meta
