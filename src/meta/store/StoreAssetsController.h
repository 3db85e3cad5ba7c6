#pragma once

#include <memory>
#include <string>
#include <vector>

#include "meta/store/UIStoreItem.h"

namespace net {
class Account;
}

namespace meta {

// The card for something that is sold, from the template that it names; null when there is none. It isn't
// bound yet.
UIStoreItem* CreateStoreCard(const net::StoreItem& item, engine::RectTransform& parent);

// Has a card for each thing in one of the shop's groups, and hides with the last one.
class StoreAssetsController : public engine::RectComponent {
public:
    void OnCreated() override;
    void OnDestroyed() override;

    // Cards have come or gone.
    engine::Event<> CardsChanged;

private:
    void Initialize();
    void Update(const std::string& group);

    std::string groupName;
    engine::Ref<engine::RectTransform> contentRect;
    engine::Ref<engine::SceneObject> groupMainObject;
    std::vector<engine::Ref<UIStoreItem>> uiItems;
    // Whose groups are shown. Another player has another one.
    std::weak_ptr<net::Account> account;

    ENGINE_CLASS(StoreAssetsController, (engine::RectComponent), (groupName, contentRect, groupMainObject))
};

}  // namespace meta
