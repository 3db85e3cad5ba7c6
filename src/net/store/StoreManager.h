#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "base/json/JsonValue.h"
#include "engine/core/Event.h"
#include "net/services/IPurchaseService.h"
#include "net/store/ExchangeOffers.h"
#include "net/store/StoreItem.h"

namespace net {

// The shop: the server's products, combined with the prices of the phone's store. A payment is complete when
// the server says so.
class StoreManager {
public:
    using Items = std::vector<std::shared_ptr<StoreItem>>;
    using GemsItems = std::vector<std::shared_ptr<GemsStoreItem>>;

    static constexpr std::string_view VIPWeek = "com.velmora.zelvan.vipweek";

    StoreManager();
    ~StoreManager();

    engine::GuardedEvent<> eventGemsListUpdated, eventGoldListUpdated, eventExpListUpdated;
    // Raised with the name of the group of products that has changed.
    engine::GuardedEvent<const std::string&> eventStoreUpdated;
    // Raised when a purchase in the phone's store begins, and when any purchase ends.
    engine::GuardedEvent<> PurchaseProcessInitiated, PurchaseProcessFinished;

    void UpdateData(const base::JsonValue& store);
    // Starts the phone's store, or tells it of new products.
    void CheckController();
    void FetchAdditional();
    // Whether the phone's store has sent its prices.
    bool IsReady() const { return storeController != nullptr; }

    // From the fewest gems to the most.
    const GemsItems& GetGemsItems() const { return gemsItems; }
    const std::vector<StoreItemGold>& GoldItems() const { return goldItems; }
    const std::vector<StoreItemExp>& ExpItems() const { return expItems; }
    const Items& GetGroup(std::string_view name) { return groupsMap[std::string(name)]; }
    // All products. A product that is in several groups is a single object. Products are never removed.
    const std::map<std::string, std::shared_ptr<StoreItem>, std::less<>>& GetStoreItems() const {
        return itemsMap;
    }
    // Returns null if there is no such product.
    std::shared_ptr<StoreItem> FindItem(std::string_view id) const;
    bool HasItem(std::string_view id) const { return itemsMap.contains(id); }
    std::shared_ptr<StoreItem> GetOrCreateStoreItem(const std::string& id);
    // Requests all products that the server sells.
    void GetAllOffers(std::function<void(const Items&)> callback);

    // Null if the phone's store isn't ready or doesn't know the product.
    ProductPtr GetProduct(std::string_view id) const;
    void InitiatePurchase(const std::string& id);
    // Completes the purchases that the server has delivered.
    void CompletePurchases(const base::JsonValue& list);

    bool IsRUBCurrency() const;
    bool HasRestoreAction() const;
    void RestoreTransactions(engine::Event<bool> result);

private:
    class StoreListener;

    void ReadGems(const base::JsonValue& list);
    Items ReadItems(const base::JsonValue& list);
    // Returns the ids that haven't been requested from the phone's store yet.
    ProductIds TakeNewIds();
    void SetProducts(bool onlyNew);

    void OnInitialized();
    void OnInitializeFailed(InitializationFailureReason reason);
    void OnPurchaseFailed(const std::string& id, PurchaseFailureReason reason);

    void GetOrLoadProduct(const std::string& id, std::function<void(const ProductPtr&)> callback);
    void CompleteLegalPurchase(const std::string& id);
    void CompleteSimplePurchase(const std::string& id);
    void CompleteGemPurchase(const std::string& id, const base::JsonValue& entry);
    void CompleteWebPurchase(const std::string& id);

    GemsItems gemsItems;
    std::vector<StoreItemGold> goldItems;
    std::vector<StoreItemExp> expItems;
    std::map<std::string, Items> groupsMap;
    std::map<std::string, std::shared_ptr<StoreItem>, std::less<>> itemsMap;

    // Null until the phone's store is ready.
    std::shared_ptr<IPurchaseService> storeController;
    // Null until the phone's store is started.
    std::shared_ptr<StoreListener> storeListener;
    ProductIds requestedProducts;
};

}  // namespace net
