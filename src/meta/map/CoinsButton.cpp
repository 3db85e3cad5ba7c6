/*
 * Tells whether the towers' coins are locked, ready or pending, and gathers them on a click.
 */
#include "meta/map/CoinsButton.h"

#include "engine/types/DefineType.h"
#include "meta/map/MapExpander.h"
#include "net/account/Account.h"
#include "net/account/Activities.h"

using net::Account, net::Activities;

namespace meta {

ENGINE_TYPE(CoinsButton);

bool CoinsButton::IsLocked() const { return Activities::IsTowerCoinsLocked(); }
bool CoinsButton::IsReady() const { return Account::Instance->campaign->ActionsCount() > 0; }
base::DateTime CoinsButton::GetNextTime() const { return Account::Instance->towerRewardTime; }

void CoinsButton::Click() {
    // The lock comes first, so a locked button shows its lock even if there are coins to gather.
    if (IsLocked()) return ShowLock(Activities::TowerCoinsLockValue);
    if (IsReady()) {
        MapExpander::Instance->GatherCoins();
    } else {
        CreateHint();
    }
}

}  // namespace meta
