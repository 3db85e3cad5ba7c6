#pragma once

#include <memory>
#include <string>
#include <vector>

#include "meta/store/UIStoreItem.h"

namespace net {
class Account;
}

namespace meta {

// Instantiates the card for an item of the store, from the template that the item names. Returns null if
// there is no such template. The card still has to be initialised with the item.
UIStoreItem* CreateStoreCard(const net::StoreItem& item, engine::RectTransform& parent);

// Shows a card for each item in one of the shop's groups, and hides when the group is empty.
class StoreAssetsController : public engine::RectComponent {
public:
    void OnCreated() override;
    void OnDestroyed() override;

    // Raised when cards have been added or removed.
    engine::Event<> CardsChanged;

private:
    void Initialize();
    void Update(const std::string& group);

    std::string groupName;
    engine::Ref<engine::RectTransform> contentRect;
    engine::Ref<engine::SceneObject> groupMainObject;
    std::vector<engine::Ref<UIStoreItem>> uiItems;
    // The account whose groups are shown.
    std::weak_ptr<net::Account> account;

    ENGINE_CLASS(StoreAssetsController, (engine::RectComponent), (groupName, contentRect, groupMainObject))
};

}  // namespace meta
