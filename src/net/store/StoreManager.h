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

// The shop: what the server sells, bound to what the phone's store knows of it. A payment is over when the
// server says so.
class StoreManager {
public:
    using Items = std::vector<std::shared_ptr<StoreItem>>;
    using GemsItems = std::vector<std::shared_ptr<GemsStoreItem>>;

    static constexpr std::string_view VIPWeek = "com.velmora.zelvan.vipweek";

    StoreManager();
    ~StoreManager();

    engine::Event<> eventGemsListUpdated, eventGoldListUpdated, eventExpListUpdated;
    // Names the group that was read.
    engine::Event<const std::string&> eventStoreUpdated;
    // Of a purchase in the phone's store; the second also ends all others.
    engine::Event<> PurchaseProcessInitiated, PurchaseProcessFinished;

    void UpdateData(const base::JsonValue& store);
    // Starts the phone's store, or tells it of new products.
    void CheckController();
    void FetchAdditional();
    // The phone's store has told its prices.
    bool IsReady() const { return storeController != nullptr; }

    // From the fewest gems to the most.
    const GemsItems& GetGemsItems() const { return gemsItems; }
    const std::vector<StoreItemGold>& GoldItems() const { return goldItems; }
    const std::vector<StoreItemExp>& ExpItems() const { return expItems; }
    const Items& GetGroup(std::string_view name) { return groupsMap[std::string(name)]; }
    // Each product there is once, whatever groups it stands in, and for good.
    const std::map<std::string, std::shared_ptr<StoreItem>, std::less<>>& GetStoreItems() const {
        return itemsMap;
    }
    // Null when there is none.
    std::shared_ptr<StoreItem> FindItem(std::string_view id) const;
    bool HasItem(std::string_view id) const { return itemsMap.contains(id); }
    std::shared_ptr<StoreItem> GetOrCreateStoreItem(const std::string& id);
    // Asks for all that is sold.
    void GetAllOffers(std::function<void(const Items&)> callback);

    // Null while the phone's store isn't ready, or doesn't know it.
    ProductPtr GetProduct(std::string_view id) const;
    void InitiatePurchase(const std::string& id);
    // A list of what the server has given.
    void CompletePurchases(const base::JsonValue& list);

    bool IsRUBCurrency() const;
    bool HasRestoreAction() const;
    void RestoreTransactions(engine::Event<bool> result);

private:
    class StoreListener;

    void ReadGems(const base::JsonValue& list);
    Items ReadItems(const base::JsonValue& list);
    // Those that the phone's store hasn't been asked for.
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

    // None until it is ready. This one lives as long as the program's container.
    std::shared_ptr<IPurchaseService> storeController;
    // None until the phone's store is started.
    std::shared_ptr<StoreListener> storeListener;
    ProductIds requestedProducts;
};

}  // namespace net
