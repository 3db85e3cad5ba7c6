/*
 * Fills the adventure panel from the account's AdventureManager. An update runs through
 * AdventureControl, which hands each slot its level or null, then redraws the progress bar and
 * sets the reset timer. A tap on an open level starts its battle through MapBattles, while the
 * chests report to the manager by their index and have the bar redrawn by a callback.
 */
#include "meta/map/AdventureControl.h"

#include <algorithm>

#include "engine/types/DefineType.h"
#include "meta/map/MapBattles.h"
#include "net/account/Account.h"
#include "net/campaign/AdventureManager.h"
#include "net/campaign/Campaign.h"

using net::Account, net::AdventureManager;

namespace meta {

ENGINE_TYPE(AdventureListItem);
ENGINE_TYPE(AdventureProgressbar);
ENGINE_TYPE(AdventureControl);

void AdventureListItem::UpdateData(const net::Quest* level) {
    // Keeps a copy, so the pointer only has to be valid during this call. An empty quest is also
    // what makes Click do nothing.
    quest = level ? std::optional(*level) : std::nullopt;
    if (quest) starsProgressControl->SetStarsCount(quest->completionStatus);
    // Null takes the gray material off again when a level that was locked has opened.
    backgroundImage->SetMaterial(quest ? nullptr : grayMaterial.Get());
    starsProgressControl->SetActive(quest.has_value());
    lockObject->SetActive(!quest);
}

void AdventureListItem::Click() {
    if (quest) MapBattles::Play(*quest);
}

void AdventureProgressbar::OnStart() {
    // The index is captured by value because the click comes after the loop has ended. It also
    // tells the manager which chest to open, so the order of the chests must match that of the
    // rewards.
    for (size_t i = 0; i < chests.size(); i++)
        chests[i]->onClick.Set(this, [this, i] {
            Account::Instance->adventureManager->AdventureChestOpen(static_cast<int32_t>(i),
                                                                    {this, [this] { UpdateValue(); }});
        });
    UpdateValue();
}

void AdventureProgressbar::UpdateValue() {
    const AdventureManager& adventure = *Account::Instance->adventureManager;
    const auto& rewards = adventure.GetRewards();
    // Stops at the shorter list: with 3 chests and 5 rewards, only the first 3 rewards are shown,
    // and surplus chests stay as they are.
    for (size_t i = 0; i < std::min(chests.size(), rewards.size()); i++) {
        // Reaching the price exactly is enough: 10 stars reach a chest that costs 10.
        const bool isReached = adventure.currentStars >= rewards[i].chestPrice;
        chests[i]->SetState(static_cast<foundation::ChestTypeEnum>(rewards[i].chestType), isReached,
                            rewards[i].openStatus, false);
        chests[i]->SetGray(isReached && !rewards[i].openStatus);
    }
    chestProgressBar->Init(adventure.currentStars, adventure.maxStars);
    progressText->SetText(std::to_string(adventure.currentStars));
}

void AdventureControl::Init() {
    const Account& account = *Account::Instance;
    const auto& levels = account.adventureManager->GetQuests();
    // If no tower is open, LastTower is the campaign's final one, so don't use it.
    const int32_t tower = account.campaign->OpenTowerCounts > 0 ? account.campaign->LastTower->Index : -1;
    // One more level opens every three towers: level 0 at tower 0, level 1 at tower 3, level 2 at
    // tower 6. The -1 used when no tower is open fails even the first comparison, so all levels
    // stay locked.
    constexpr int32_t towersBetween = 3;
    int32_t index = 0;
    for (const auto& slot : contentRect->GetSceneObject().GetChildren()) {
        // The size is checked first, so slots beyond the last level are shown as locked instead of
        // reading past the end. Each child of contentRect needs an AdventureListItem.
        const bool isOpen = index < static_cast<int32_t>(levels.size()) && tower >= towersBetween * index;
        slot->FindComponent<AdventureListItem>()->UpdateData(isOpen ? &levels[static_cast<size_t>(index)]
                                                                    : nullptr);
        index++;
    }
}

void AdventureControl::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    // The panel may have stayed open during a battle, so refresh the stars of the levels, too.
    Init();
    adventureProgressbar->UpdateValue();
    resetTimer->SetTargetTime(Account::Instance->adventureManager->resetTime);
}

}  // namespace meta
