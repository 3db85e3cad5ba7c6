/*
 * Keeps the cards of one shop group in step with the account's store. Initialize() runs once an
 * account exists, subscribes to its store and requests the first Update(). Each update adds cards
 * for new items, destroys those whose item has left the group, and raises CardsChanged if the set
 * differs.
 */
#include "meta/store/StoreAssetsController.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/layout/LayoutRebuilder.h"
#include "engine/resources/Resources.h"
#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/store/StoreManager.h"

namespace meta {

ENGINE_TYPE(StoreAssetsController);

UIStoreItem* CreateStoreCard(const net::StoreItem& item, engine::RectTransform& parent) {
    // The item's ViewType names the template under StoreItems/.
    auto* const original = engine::Engine::Get().resources.Load<UIStoreItem>("StoreItems/" + item.ViewType);
    return original ? &engine::Instantiate(original, &parent.GetSceneObject()) : nullptr;
}

void StoreAssetsController::OnCreated() {
    net::Events::EventAccountInitialized.Add<&StoreAssetsController::Initialize>(this);
    // The account may have been initialised before this component was created, in which case the
    // event alone would come too late.
    if (net::Account::Instance) Initialize();
}

void StoreAssetsController::OnDestroyed() {
    net::Events::EventAccountInitialized.Remove<&StoreAssetsController::Initialize>(this);
    // The weak pointer doesn't keep the account alive, so there may be nothing left to unsubscribe
    // from.
    if (const auto known = account.lock())
        known->storeManager->eventStoreUpdated.Remove<&StoreAssetsController::Update>(this);
}

void StoreAssetsController::Initialize() {
    // The event may be raised again for the same account; this avoids a second subscription.
    if (account.lock() == net::Account::Instance) return;
    account = net::Account::Instance;
    net::Account::Instance->storeManager->eventStoreUpdated.Add<&StoreAssetsController::Update>(this);
    Update(groupName);
}

void StoreAssetsController::Update(const std::string& group) {
    if (group != groupName) return;
    const auto& items = net::Account::Instance->storeManager->GetGroup(groupName);
    // A copy of the cards, compared at the end to detect a change.
    const auto before = uiItems;
    for (size_t i = 0; i < items.size(); i++) {
        const auto isShown = [&](const auto& card) { return card->Data()->Id == items[i]->Id; };
        if (std::ranges::any_of(uiItems, isShown)) continue;
        UIStoreItem* const card = CreateStoreCard(*items[i], *contentRect);
        if (!card) return engine::LogError("Can't find view for store item: " + items[i]->Id);
        // Keeps the cards in the order of the items: with A and C shown, a new B at index 1 goes
        // between them.
        card->GetSceneObject().SetSiblingIndex(i);
        card->Initialize(items[i]);
        uiItems.emplace_back(card);
    }
    std::erase_if(uiItems, [&](const auto& card) {
        // True while the group still lists the card's item.
        const bool isSold = std::ranges::count(items, card->Data()) > 0;
        // Destroy the card immediately, because handlers of CardsChanged count the remaining cards.
        if (!isSold) engine::DestroyNow(&card->GetSceneObject());
        return !isSold;
    });
    groupMainObject->SetActive(!uiItems.empty());
    engine::MarkForLayout(*contentRect);
    // Raise this only after a change, otherwise the carousel would leave its page after each purchase.
    if (uiItems != before) CardsChanged();
}

}  // namespace meta
