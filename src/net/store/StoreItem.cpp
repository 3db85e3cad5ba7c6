/*
 * Holds one product of the shop, from its JSON description to its purchase. Purchase() takes one
 * of three ways: gems, payment links, or the shop behind StoreManager. The state guards all of
 * them: a purchase starts only from Available, and Purchasing blocks another until the state is
 * set back. Replies and dialogs hold weak pointers, because the item may be gone when they call
 * back.
 */
#include "net/store/StoreItem.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/text/Words.h"
#include "foundation/OpenAddress.h"
#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/account/AccountHelper.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/requests/Replies.h"
#include "net/shell/IStoreScreens.h"
#include "net/store/StoreManager.h"

using foundation::ObjectExtensions::Find;

namespace net {
namespace {

// A placeholder in payment links for the bank that the player chooses.
constexpr std::string_view anyBank = "bank100000000004";

// Leaves the variable as it is if there is no number, so a partial update keeps the earlier value.
void GetOptional(const base::JsonValue& data, std::string_view key, std::optional<int32_t>& variable) {
    GetIntValue(data, key, [&](int32_t value) { variable = value; });
}

std::string PriceInGems(std::string_view price) { return fmt::format("<sprite name=\"Gems\">{}", price); }

}  // namespace

void StoreItem::UpdateData(const base::JsonValue& data) {
    // Starts from the earlier end and stores only a real one, so ValidTime stays empty for packs
    // without an end.
    base::DateTime end = ValidTime.value_or(base::MinDateTime);
    AccountHelper::GetLocalTime(data, "et", end);
    if (end != base::MinDateTime) ValidTime = end;
    GetOptional(data, "time", AddMinutesToTimer);
    GetOptional(data, "availableCount", Count);
    GetOptional(data, "maxCount", MaxCount);
    GetString(data, "resetMode", ResetMode);
    GetString(data, "viewType", ViewType);
    if (const auto chests = data.Find("chests", base::JsonType::Array)) ReadContent(*chests);
    GetString(data, "profit", Profit);
    GetString(data, "price", RuPrice);
    GetString(data, "oldPrice", OldPriceProductID);
    GetInt(data, "gemPrice", GemPrice);
    // Makes a copy that the item owns, so metadata doesn't depend on the document that "data"
    // belongs to.
    base::JsonWriter copy;
    CopyValue(copy, data);
    metadata = std::make_unique<base::JsonDocument>(copy.ToString());
    // Gem prices need no product from the shop. Other items become available through SetProduct().
    if (GemPrice > 0) State = StoreItemState::Available;
    EventUpdated();
}

// Reads the first chest alone and prefers "chest" to "drop". If neither is there, the earlier
// DropInfo stays.
void StoreItem::ReadContent(const base::JsonValue& chests) {
    if (chests.Count() == 0) return;
    const base::JsonValue first = chests[0];
    for (const std::string_view key : {"chest", "drop"}) {
        const auto content = first.Find(key);
        if (!content) continue;
        DropInfo = DropInfoModel(*content);
        return;
    }
}

void StoreItem::SetState(StoreItemState state) {
    State = state;
    EventUpdated();
}

// An item is sold out only if it has a limit: MaxCount 3 with Count 0 is, while Count 0 without
// MaxCount isn't.
bool StoreItem::IsForSale() const {
    const bool isSoldOut = MaxCount && Count && *Count <= 0;
    return State == StoreItemState::Available && !isSoldOut;
}

void StoreItem::Purchase() {
    const auto& account = Account::Instance;
    if (!IsForSale() || !account) return;
    if (GemPrice > 0) return PayWithGems();
    if (!account->IsShowRUStore()) {
        SetState(StoreItemState::Purchasing);
        return account->storeManager->InitiatePurchase(Id);
    }
    // Comes before ShowPayment(), so the screen finds the new, still empty links and not those of
    // an earlier attempt.
    UPayRequestLinks();
    SetState(StoreItemState::Purchasing);
    if (const auto screens = Find<IStoreScreens>()) screens->ShowPayment(shared_from_this());
}

// Only asks the player. The gems are checked in GemPay(), after the answer.
void StoreItem::PayWithGems() {
    const auto screens = Find<IStoreScreens>();
    if (!screens) return;
    screens->ConfirmGemPurchase(GemPrice, {nullptr, [self = weak_from_this()] {
                                               if (const auto item = self.lock()) item->GemPay();
                                           }});
}

void StoreItem::GemPay() {
    const auto& account = Account::Instance;
    // Checked again, because the state may have changed while the dialog was open. A second
    // confirmation during a running payment ends here.
    if (!account || State != StoreItemState::Available) return;
    // Having exactly the price is enough: 100 gems buy an item for 100.
    if (account->gemsController.Real() < GemPrice) {
        if (const auto screens = Find<IStoreScreens>()) screens->ShowNotEnoughGems();
        return;
    }
    SetState(StoreItemState::Purchasing);
    // The content of the product is delivered later, with the event "CompletePurchases".
    Command("GemPayment").Add("id", Id).Send([self = weak_from_this()](const base::JsonValue& reply) {
        // The profile is applied even if the item no longer exists.
        ApplyProfileAndTell(reply);
        if (const auto item = self.lock()) item->SetState(StoreItemState::Available);
    });
}

void StoreItem::UPayRequestLinks() {
    links.clear();
    lacksLink = false;
    // One request for each way to pay. The replies may come in any order, as each fills only its
    // own entry.
    for (const UKassaMode mode : {UKassaMode::sbp, UKassaMode::none, UKassaMode::sberbank}) RequestLink(mode);
}

// The mode sbp sends the placeholder bank and a payment method, sberbank the method alone, and
// none neither of them.
void StoreItem::RequestLink(UKassaMode mode) {
    // The empty entry makes HasLinks() false until this reply has brought an address.
    links[mode] = "";
    const auto ifIs = [](bool isIt, std::string_view text) {
        return isIt ? std::optional(std::string(text)) : std::nullopt;
    };
    Command("UMoneyInitPayment")
        .Add("item", Id)
        .Add("bank", ifIs(mode == UKassaMode::sbp, anyBank))
        .Add("paymentMethod", ifIs(mode != UKassaMode::none, base::EnumName(mode)))
        .Add("desc", LocalizedTitle())
        .Send([self = weak_from_this(), mode](const base::JsonValue& reply) {
            const auto item = self.lock();
            if (!item) return;
            GetString(reply, "purl", item->links[mode]);
            // Once set, it stays set until the next UPayRequestLinks(), even if the other links
            // arrive.
            item->lacksLink |= item->links[mode].empty();
        });
}

// The check for an empty map is needed because none_of() is true for it, which would report links
// before any were requested.
bool StoreItem::HasLinks() const {
    return !links.empty() &&
           std::ranges::none_of(links, [](const auto& link) { return link.second.empty(); });
}

// Makes the item available again before the payment page opens, so the player can start over after
// leaving that page.
void StoreItem::UPay(UKassaMode mode, std::string_view bank) {
    SetState(StoreItemState::Available);
    const bool isThroughBank = mode == UKassaMode::sbp;
    // A copy, so the stored link keeps its placeholder and another bank can be chosen later.
    std::string address = links[mode];
    if (isThroughBank) base::ReplaceAll(address, anyBank, bank);
    REPORT(UIShowView, "UMoney");
    foundation::OpenAddress(address, foundation::AddressKind::Web, isThroughBank ? bank : "");
}

// Follows the same order as Purchase(), so the price shown fits the way of paying. Empty if the
// shop's product isn't known yet.
std::string StoreItem::LocalizedPriceString() const {
    if (GemPrice > 0) return PriceInGems(std::to_string(GemPrice));
    if (Account::Instance && Account::Instance->IsShowRUStore()) return RuPrice;
    return Product ? Product->localizedPriceString : "";
}

// OldPriceProductID has two meanings: for gem prices it is the old amount itself, otherwise the id
// of the item or product whose price is shown as the old one.
std::string StoreItem::LocalizedClearancePriceString() const {
    if (GemPrice > 0 && !OldPriceProductID.empty()) return PriceInGems(OldPriceProductID);
    if (const auto item = oldPriceStoreItem.lock()) return item->LocalizedPriceString();
    return oldPriceProduct ? oldPriceProduct->localizedPriceString : "";
}

void StoreItem::SetProduct(ProductPtr product) {
    Product = std::move(product);
    SetState(StoreItemState::Available);
}

// Looks for an item of the shop first and asks for a bare product only if there is none. Items
// with a gem price need neither.
void StoreItem::CheckOldPriceProduct() {
    const auto& account = Account::Instance;
    if (OldPriceProductID.empty() || GemPrice > 0 || !account) return;
    oldPriceStoreItem = account->storeManager->FindItem(OldPriceProductID);
    if (oldPriceStoreItem.expired()) oldPriceProduct = account->storeManager->GetProduct(OldPriceProductID);
    EventUpdated();
}

void StoreItem::PurchaseFailed(PurchaseFailureReason reason) {
    SetState(StoreItemState::Available);
    EventPurchaseFailed(reason);
}

// The item stays in Purchasing until CompletedPurchase() or PurchaseFailed() releases it.
void StoreItem::ProcessPurchase(ProductPtr product) {
    Product = std::move(product);
    SetState(StoreItemState::Purchasing);
}

// The state changes first, so listeners such as the hero offers already see an available item.
void StoreItem::CompletedPurchase() {
    SetState(StoreItemState::Available);
    EventPurchaseComplete();
}

// Bonus is reset first, so it ends when "double" is no longer sent, while the other values are
// kept. The base version isn't called, so no metadata is stored and EventUpdated isn't raised.
void GemsStoreItem::UpdateData(const base::JsonValue& data) {
    GetInt(data, "gems", Gems);
    Bonus = false;
    GetBool(data, "double", Bonus);
    GetString(data, "price", RuPrice);
}

}  // namespace net
