#include "meta/barrack/UIInventoryWindow.h"

#include <algorithm>
#include <vector>

#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "foundation/settings/ApplicationSettings.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/campaign/Campaign.h"
#include "net/cups/CupManager.h"
#include "net/heroes/HeroExtension.h"
#include "net/heroes/HeroManager.h"
#include "widgets/INavigation.h"

using battle::Hero, battle::HeroEnum;
using net::HeroManager;
using Window = meta::UIInventoryWindow;

namespace meta {

ENGINE_TYPE(UIInventoryWindow);

namespace {

// The number of cards that can be seen without scrolling.
constexpr int64_t cardsInView = 12;

// The order of the cards: the player's heroes, those who come out of chests or wait at an open challenge,
// those at towers in the order of the towers, those at locked challenges, and heroes that the server doesn't
// know.
std::pair<int32_t, int32_t> GetRank(const Hero* hero) {
    if (!hero) return {4, 0};
    if (net::HeroExtension::IsAvailable(*hero)) return {0, 0};
    if (hero->IsLockOnQuest) return {2, hero->TowerIndex};
    return {hero->IsLockOnChallenge && !net::HeroExtension::IsUnlockAvailable(*hero) ? 3 : 1, 0};
}

std::vector<HeroEnum> SortHeroes(const HeroManager& heroes) {
    const auto all = battle::HeroUtils::InventoryHeroes();
    std::vector<HeroEnum> kinds(all.begin(), all.end());
    std::ranges::stable_sort(kinds, {},
                             [&](HeroEnum kind) { return GetRank(heroes.GetHeroByType(kind).get()); });
    // If the player has more heroes than fit into the view, those who can be upgraded come first.
    if (std::ranges::count_if(heroes.Heroes, [](const auto& hero) {
            return net::HeroExtension::IsAvailable(*hero);
        }) > cardsInView)
        std::ranges::stable_partition(kinds, [&](HeroEnum kind) {
            const auto hero = heroes.GetHeroByType(kind);
            return hero && HeroProgress::IsAvailableUpgrade(*hero);
        });
    return kinds;
}

}  // namespace

// Opens the show room only if the player has seen the upgrade hint, which points at a card in the old window.
void UIInventoryWindow::OnEnabled() {
    const bool isShowRoom = foundation::ApplicationSettings::IsShowRoomActive.Value() &&
                            net::Account::Instance &&
                            net::Account::Instance->IsHint(net::Account::Hint::Upgrade);
    oldWindow->SetActive(!isShowRoom);
    showRoom->GetSceneObject().SetActive(isShowRoom);
    if (isShowRoom) return showRoom->Initialize();
    isFollowing = true;
    HeroManager::EventHeroesUpdated.Add<&Window::UpdateHeroes>(this);
    HeroManager::EventHeroUpgraded.Add<&Window::UpdateHero>(this);
    net::Events::EventAccountUpdated.Add<&Window::UpdateAccount>(this);
    if (!net::Account::Instance) return;
    UpdateHeroes();
    UpdateAccount();
}

void UIInventoryWindow::OnDisabled() {
    if (!std::exchange(isFollowing, false)) return;
    HeroManager::EventHeroesUpdated.Remove<&Window::UpdateHeroes>(this);
    HeroManager::EventHeroUpgraded.Remove<&Window::UpdateHero>(this);
    net::Events::EventAccountUpdated.Remove<&Window::UpdateAccount>(this);
}

// ---- Hero cards.

UIInventoryItem* UIInventoryWindow::GetItem(const Hero& hero) const {
    const auto cell = entityCellItems.find(hero.heroType);
    return cell == entityCellItems.end() ? nullptr : cell->second->GetItem<UIInventoryItem>();
}

UIInventoryItem* UIInventoryWindow::ShowItem(const Hero& hero) const {
    UIInventoryItem* const item = GetItem(hero);
    if (!item) return nullptr;
    // Place the cards first, because the page may have just been opened.
    layout->Redraw();
    auto& list = *contentRect->GetSceneObject().FindComponentAbove<ui::SimpleScrollView>();
    const float view = list.GetViewport().GetSize().y, hidden = contentRect->GetSize().y - view;
    // Cells are anchored to the upper edge, so their positions are negative.
    const float above = -entityCellItems.at(hero.heroType)->GetRect().GetAnchoredPosition().y - view / 2;
    list.SetNormalizedPosition(hidden > 0 ? 1 - std::clamp(above / hidden, 0.0f, 1.0f) : 1);
    return item;
}

UIInventoryItem* UIInventoryWindow::FindOrMakeItem(HeroEnum kind) {
    auto& cell = entityCellItems[kind];
    if (!cell) {
        cell = &engine::Instantiate(cellItemTemplate, contentRect);
        cell->Set(engine::Instantiate(itemTemplate, cell));
    }
    return cell->GetItem<UIInventoryItem>();
}

void UIInventoryWindow::UpdateHeroes() {
    const HeroManager& heroes = *net::Account::Instance->heroManager;
    const std::vector<HeroEnum> kinds = SortHeroes(heroes);
    for (size_t i = 0; i < kinds.size(); i++) {
        UIInventoryItem* const item = FindOrMakeItem(kinds[i]);
        if (!item) continue;
        entityCellItems.at(kinds[i])->GetSceneObject().SetSiblingIndex(i);
        if (auto hero = heroes.GetHeroByType(kinds[i]))
            item->UpdateData(std::move(hero));
        else
            item->UpdateDataComingSoon(kinds[i]);
    }
    layout->Redraw();
}

void UIInventoryWindow::UpdateHero(Hero& hero) {
    if (UIInventoryItem* const item = FindOrMakeItem(hero.heroType))
        item->UpdateData(net::Account::Instance->heroManager->GetHeroById(hero.id));
}

bool UIInventoryWindow::IsAvailableUpgrade() const {
    return std::ranges::any_of(entityCellItems, [](const auto& entry) {
        const auto* const item = entry.second->template GetItem<UIInventoryItem>();
        return item && item->IsAvailableUpgrade();
    });
}

void UIInventoryWindow::UpdateAccount() {
    SetCups();
    for (const auto& [kind, cell] : entityCellItems)
        if (auto* const item = cell->GetItem<UIInventoryItem>()) item->UpdateAccount();
    UpdateUnlockLabel();
}

// Shows a label about new heroes in the towers, but only while no hero can be upgraded.
void UIInventoryWindow::UpdateUnlockLabel() {
    const bool isShown = net::Account::Instance->campaign->GetFirstLockedHeroTower() && !IsAvailableUpgrade();
    if (isShown == unlockHeroesLabel->GetSceneObject().IsActive()) return;
    isShown ? unlockHeroesLabel->Show(true) : unlockHeroesLabel->SetActive(false);
}

// ---- Cups and talents.

void UIInventoryWindow::PrepareShowNewCup(net::CupNameEnum name) {
    cupLayout->GotoActiveCup();
    cupContainer->PrepareShowNewCup(name);
}

void UIInventoryWindow::ShowCapWindow() {
    if (net::Account::Instance)
        CupInventoryItem::ShowCapWindow(net::Account::Instance->cupManager->GetLastCampaignCup().CupName);
}

void UIInventoryWindow::ShowTalents() {
    if (const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>())
        navigation->GoToTalents();
}

void UIInventoryWindow::HideTalents() {
    if (const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>())
        navigation->GoToMapWindow();
}

}  // namespace meta
