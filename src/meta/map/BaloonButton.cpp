/*
 * Decides what a tap on the balloon button does, going by the lock in Activities and the bonuses
 * of the account. Click tries the outcomes in order: the lock message, the hint that nothing is
 * ready, then scrolling the map or opening the screen.
 */
#include "meta/map/BaloonButton.h"

#include "engine/types/DefineType.h"
#include "meta/map/MapExpander.h"
#include "meta/map/UIBaloonScreen.h"
#include "net/account/Account.h"
#include "net/account/Activities.h"
#include "ui/dialogs/UIControlStack.h"

using net::Account, net::Activities;

namespace meta {

ENGINE_TYPE(BaloonButton);

bool BaloonButton::IsLocked() const { return Activities::IsBaloonLocked(); }
bool BaloonButton::IsReady() const { return Account::Instance->bonusesManager->BonusesCount() > 0; }
base::DateTime BaloonButton::GetNextTime() const { return Account::Instance->bonusesManager->NextSlotTime; }

void BaloonButton::Click() {
    // From the third biome on, the balloon is too far away to scroll to it.
    constexpr int32_t lastNearTower = 39;
    Account& account = *Account::Instance;
    if (IsLocked()) return ShowLock(Activities::BaloonLockValue);
    // Set by the first tap on an unlocked button, even if no bonus is ready yet.
    if (!account.IsHint(Account::Hint::Baloon)) account.SetHint(Account::Hint::Baloon);
    if (!IsReady()) {
        CreateHint();
        return;
    }
    MapExpander& map = *MapExpander::Instance;
    // Tower 39 still counts as near and tower 40 as far. Without a balloon item on the map there
    // is nothing to scroll to, so the screen opens directly.
    const bool isFar = account.campaign->LastTower->Index > lastNearTower || !map.GetBonusItem();
    if (isFar || map.IsBaloonOnScreen()) {
        OpenBaloon();
    } else {
        map.MoveToBaloon();
    }
}

void BaloonButton::OpenBaloon() {
    const BonusMapItem* const baloon = MapExpander::Instance->GetBonusItem();
    // The bonus on the map goes first, otherwise the first in the account's list is shown. That
    // list must not be empty then, which callers other than Click have to ensure.
    const bool isOnMap = baloon && baloon->GetBonus();
    const auto fill = [&](UIBaloonScreen& screen) {
        screen.Init(isOnMap ? &*baloon->GetBonus() : &Account::Instance->bonusesManager->Bonuses.front());
    };
    ui::UIControlStack::GetActive()->Show<UIBaloonScreen>(ui::DialogMode::FullscreenTransparent, fill);
}

}  // namespace meta
