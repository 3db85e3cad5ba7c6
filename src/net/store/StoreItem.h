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

// How to pay on the web: on the payment page, in the app of one bank, or with a bank of the player's choice.
enum class UKassaMode { none, sberbank, sbp };
BOOST_DESCRIBE_ENUM(UKassaMode, none, sberbank, sbp)

// A product of the shop, shared by all cards and offers that show it. It is paid with gems, on a web page, or
// in the phone's store.
class StoreItem : public std::enable_shared_from_this<StoreItem> {
public:
    explicit StoreItem(std::string id) : Id(std::move(id)) {}
    virtual ~StoreItem() = default;
    StoreItem(const StoreItem&) = delete;
    StoreItem& operator=(const StoreItem&) = delete;

    const std::string Id;
    // Raised after each change of state or data.
    engine::GuardedEvent<> EventUpdated;
    engine::Event<PurchaseFailureReason> EventPurchaseFailed;
    // Raised when the server has delivered the product.
    engine::GuardedEvent<> EventPurchaseComplete;

    StoreItemState State = StoreItemState::Initialising;
    // The end of the offer, set by the server or by the offer's window.
    std::optional<base::DateTime> ValidTime;
    // How many minutes the offer stays open once it is shown.
    std::optional<int32_t> AddMinutesToTimer;
    // How many the player can still buy, and the limit. Both apply to the period that ResetMode names.
    std::optional<int32_t> Count, MaxCount;
    std::string ResetMode, Profit, ViewType;
    // In roubles, for the web.
    std::string RuPrice;
    // If this is above 0, the product can only be bought with gems.
    int32_t GemPrice = 0;
    // The product whose price is shown crossed out. If GemPrice is set, this is the old price itself.
    std::string OldPriceProductID;
    std::optional<DropInfoModel> DropInfo;
    ProductPtr Product;

    // All data that the server has sent for this product; null before the first update.
    base::JsonValue Metadata() const { return metadata ? metadata->Root() : base::JsonValue(); }

    virtual void UpdateData(const base::JsonValue& data);

    // Whether the price is known, no payment is running, and the product isn't sold out.
    bool IsForSale() const;
    void Purchase();
    // Whether the payment links for all ways to pay on the web have arrived.
    bool HasLinks() const;
    // Whether the server has failed to send one of the links.
    bool LacksLink() const { return lacksLink; }
    void UPay(UKassaMode mode, std::string_view bank);

    std::string LocalizedPriceString() const;
    std::string LocalizedTitle() const { return Product ? Product->localizedTitle : std::string(); }
    double LocalizedPrice() const { return Product ? Product->localizedPrice : 0; }
    // The old price, which is shown crossed out; empty if there is none.
    std::string LocalizedClearancePriceString() const;

    // These are called by StoreManager.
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
    // Each link is empty until the server has sent it.
    std::map<UKassaMode, std::string> links;
    bool lacksLink = false;
    ProductPtr oldPriceProduct;
    std::weak_ptr<StoreItem> oldPriceStoreItem;
};

class GemsStoreItem : public StoreItem {
public:
    using StoreItem::StoreItem;

    int32_t Gems = 0;
    // Whether the player gets twice the amount.
    bool Bonus = false;

    void UpdateData(const base::JsonValue& data) override;
};

}  // namespace net
