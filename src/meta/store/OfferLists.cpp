/*
 * Empties a list and fills it with one card for each offer that the store manager delivers. Offers
 * without a matching card are logged and skipped.
 */
#include "meta/store/OfferLists.h"

#include "engine/core/Log.h"
#include "engine/types/DefineType.h"
#include "meta/store/StoreAssetsController.h"
#include "net/account/Account.h"
#include "net/store/StoreManager.h"
#include "ui/lists/TransformUtils.h"

namespace meta {

ENGINE_TYPE(UIGiftShopScreen);
ENGINE_TYPE(UIAllPurchases);

void UIGiftShopScreen::OnStart() {
    ui::TransformUtils::RemoveChildren(listRect->GetSceneObject());
    net::Account::Instance->storeManager->GetAllOffers([list = listRect](const auto& items) {
        // The handler holds the list, not the screen, and gives up if the list is gone by now.
        if (!list) return;
        for (const auto& item : items) {
            if (UIStoreItem* const card = CreateStoreCard(*item, *list))
                card->Initialize(item);
            else
                engine::LogWarning("Can't find view for store item: " + item->Id);
        }
    });
}

}  // namespace meta
