#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "base/json/JsonDocument.h"
#include "base/text/DateTime.h"
#include "engine/core/Event.h"
#include "net/services/IPurchaseService.h"
#include "net/store/DropInfoModel.h"

namespace net {

enum class StoreItemState { Initialising, Available, Purchasing };

// How the player pays on the web: as the page offers it, through a bank's own app, or through a bank that he
// chooses.
enum class UKassaMode { none, sberbank, sbp };
BOOST_DESCRIBE_ENUM(UKassaMode, none, sberbank, sbp)

// A product of the shop, as all its cards and offers see it, with three ways to pay: gems, a page of the web,
// and the phone's store.
class StoreItem : public std::enable_shared_from_this<StoreItem> {
public:
    explicit StoreItem(std::string id) : Id(std::move(id)) {}
    virtual ~StoreItem() = default;
    StoreItem(const StoreItem&) = delete;
    StoreItem& operator=(const StoreItem&) = delete;

    const std::string Id;
    // After each change of state or data.
    engine::Event<> EventUpdated;
    engine::Event<PurchaseFailureReason> EventPurchaseFailed;
    // The server has given it.
    engine::Event<> EventPurchaseComplete;

    StoreItemState State = StoreItemState::Initialising;
    // The end of the offer. Its window sets it, too.
    std::optional<base::DateTime> ValidTime;
    // How long an offer stays open.
    std::optional<int32_t> AddMinutesToTimer;
    // How many the player can still buy, of how many, in each period of that name.
    std::optional<int32_t> Count, MaxCount;
    std::string ResetMode, Profit, ViewType;
    // In roubles, for the web.
    std::string RuPrice;
    // Above 0 only gems buy it.
    int32_t GemPrice = 0;
    // Whose price is shown crossed out. For gems it is that price.
    std::string OldPriceProductID;
    std::optional<DropInfoModel> DropInfo;
    ProductPtr Product;

    // All that the server says of it; null before.
    base::JsonValue Metadata() const { return metadata ? metadata->Root() : base::JsonValue(); }

    virtual void UpdateData(const base::JsonValue& data);

    // The phone's store has told its price, no payment runs, and some are left.
    bool IsForSale() const;
    void Purchase();
    // One address was asked for each way, and all have come.
    bool HasLinks() const;
    // One of them never will.
    bool LacksLink() const { return lacksLink; }
    void UPay(UKassaMode mode, std::string_view bank);

    std::string LocalizedPriceString() const;
    std::string LocalizedTitle() const { return Product ? Product->localizedTitle : std::string(); }
    double LocalizedPrice() const { return Product ? Product->localizedPrice : 0; }
    // Crossed out; empty without one.
    std::string LocalizedClearancePriceString() const;

    // By the store's manager.
    void SetProduct(ProductPtr product);
    void CheckOldPriceProduct();
    void PurchaseFailed(PurchaseFailureReason reason);
    void ProcessPurchase(ProductPtr product);
    void CompletedPurchase();

private:
    void SetState(StoreItemState state);
    void ReadContent(const base::JsonValue& chests);
    void PayWithGems();
    void GemPay();
    void UPayRequestLinks();
    void RequestLink(UKassaMode mode);

    std::unique_ptr<base::JsonDocument> metadata;
    // Empty until the server has told it.
    std::map<UKassaMode, std::string> links;
    bool lacksLink = false;
    ProductPtr oldPriceProduct;
    std::weak_ptr<StoreItem> oldPriceStoreItem;
};

class GemsStoreItem : public StoreItem {
public:
    using StoreItem::StoreItem;

    int32_t Gems = 0;
    // It gives as many again.
    bool Bonus = false;

    void UpdateData(const base::JsonValue& data) override;
};

}  // namespace net
