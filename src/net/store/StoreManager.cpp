/*
 * Merges the server's product lists with the phone's store and closes purchases once the server
 * reports them. UpdateData fills one map of items, then CheckController starts the phone's store
 * or asks it for ids that are new. The answers come back through the listener, and SetProducts
 * attaches them to the items by id. InitiatePurchase only opens a payment; CompletePurchases ends
 * it from the server's list, by kind of payment. A set storeListener means that a start was
 * requested, and a set storeController that it succeeded.
 */
#include "net/store/StoreManager.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <ranges>

#include "base/diagnostics/Log.h"
#include "foundation/injection/IoCContainer.h"
#include "foundation/settings/ApplicationSettings.h"
#include "foundation/time/Clock.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/requests/ChestRequests.h"
#include "net/requests/Replies.h"

namespace net {

using base::JsonValue;

// The phone's store only has a weak pointer to the listener, which is destroyed with the manager.
class StoreManager::StoreListener : public IPurchaseListener {
public:
    explicit StoreListener(StoreManager& owner) : owner(owner) {}

    void OnInitialized() override { owner.OnInitialized(); }
    void OnInitializeFailed(InitializationFailureReason reason) override { owner.OnInitializeFailed(reason); }
    void OnProductsTranslated() override {
        // LocalizedTitle reads the product at each call, so the items only have to tell their
        // listeners to ask again.
        for (const auto& [id, item] : owner.itemsMap) item->EventUpdated();
    }
    void ProcessPurchase(const ProductPtr& product) override {
        // An id without an item is ignored here. The confirmation comes later, in
        // CompleteLegalPurchase, after the server has listed the purchase.
        if (const auto item = owner.FindItem(product->id)) item->ProcessPurchase(product);
    }
    void OnPurchaseFailed(const std::string& id, PurchaseFailureReason reason) override {
        owner.OnPurchaseFailed(id, reason);
    }

private:
    StoreManager& owner;
};

namespace {

// The keys under "inapp" that are read as ordinary items. "gems" isn't among them, because
// ReadGems creates its own type of item.
constexpr std::string_view groups[] = {"campaign", "daily",  "starter", "banner",
                                       "ads",      "prices", "piggy",   "event"};
// CompleteGemPurchase cuts this off for the report, so "com.velmora.zelvan.vipweek" would become
// "vipweek".
constexpr std::string_view idPrefix = "com.velmora.zelvan.";

bool IsDebug() { return foundation::ApplicationSettings::IsDebugActive.Value(); }

// The current time as a 64-bit number: ticks of 100 ns since the year 1, and a flag that marks local time.
int64_t TicksOfNow() {
    const auto ticks = (foundation::Now() - base::MinDateTime).count();
    // The flag is the sign bit, so the result is negative: 5 ticks would give
    // -9223372036854775803. The detour through uint64_t allows the bit to be set without signed
    // arithmetic.
    return static_cast<int64_t>(static_cast<uint64_t>(ticks) | uint64_t{1} << 63);
}

// A missing or null key keeps the old offers and raises no event, while an empty array clears
// them. The event comes last, so its listeners see the whole new list.
template <class Item>
void ReadOffers(const JsonValue& store, std::string_view key, std::vector<Item>& items,
                const engine::GuardedEvent<>& told) {
    const auto list = store.Find(key);
    if (!list || list->Type() == base::JsonType::Null) return;
    items.clear();
    GetArray(*list, [&](JsonValue offer) { items.emplace_back(offer); });
    told();
}

}  // namespace

StoreManager::StoreManager() = default;
StoreManager::~StoreManager() = default;

void StoreManager::UpdateData(const JsonValue& store) {
    ReadOffers(store, "gold", goldItems, eventGoldListUpdated);
    ReadOffers(store, "exp", expItems, eventExpListUpdated);
    if (const auto inapp = store.Find("inapp")) {
        if (const auto gems = inapp->Find("gems")) ReadGems(*gems);
        for (const std::string_view name : groups) {
            const auto group = inapp->Find(name);
            if (!group) continue;
            // An item that has left the group stays in itemsMap, so a purchase still running for
            // it can be completed.
            groupsMap[std::string(name)] = ReadItems(*group);
            eventStoreUpdated(std::string(name));
        }
    }
    // Runs after the lists are read, because TakeNewIds collects the ids from itemsMap.
    CheckController();
}

// Rebuilds the list but keeps the object of each known id and only updates its data, so pointers
// held elsewhere stay current.
void StoreManager::ReadGems(const JsonValue& list) {
    gemsItems.clear();
    GetArray(list, [&](JsonValue data) {
        const std::string id(data["id"].AsString());
        auto& item = itemsMap[id];
        if (!item) item = std::make_shared<GemsStoreItem>(id);
        // The cast fails if the id was first created as a plain StoreItem, for instance by
        // ReadItems. An existing object can't change its type, so the entry is logged and skipped,
        // and the rest of the list is still read.
        const auto gems = std::dynamic_pointer_cast<GemsStoreItem>(item);
        if (!gems) return base::LogError(id + " isn't a pack of gems");
        gems->UpdateData(data);
        gemsItems.push_back(gems);
    });
    // Amounts of 500, 100 and 100 become 100, 100 and 500. Being stable, the sort leaves the two
    // equal packs in the server's order.
    std::ranges::stable_sort(gemsItems, {}, [](const auto& item) { return item->Gems; });
    eventGemsListUpdated();
    eventStoreUpdated("gems");
}

// Returns the items in the server's order. An id that is listed twice gives the same object twice.
// GetAllOffers uses this too, without putting the items in a group.
StoreManager::Items StoreManager::ReadItems(const JsonValue& list) {
    Items items;
    GetArray(list, [&](JsonValue data) {
        const std::string id(data["id"].AsString());
        const auto item = GetOrCreateStoreItem(id);
        // The pack keeps the data that ReadGems gave it and is left out of this result.
        if (std::dynamic_pointer_cast<GemsStoreItem>(item))
            return base::LogError(id + " is already listed as a pack of gems");
        item->UpdateData(data);
        items.push_back(item);
    });
    return items;
}

std::shared_ptr<StoreItem> StoreManager::FindItem(std::string_view id) const {
    // Unlike operator[], find adds no null entry for an unknown id. The loops over itemsMap use
    // the pointers without a test.
    const auto found = itemsMap.find(id);
    return found == itemsMap.end() ? nullptr : found->second;
}

std::shared_ptr<StoreItem> StoreManager::GetOrCreateStoreItem(const std::string& id) {
    auto& item = itemsMap[id];
    if (!item) item = std::make_shared<StoreItem>(id);
    return item;
}

void StoreManager::GetAllOffers(std::function<void(const Items&)> callback) {
    // The handler finds the manager through Account::Instance instead of capturing this, because
    // the account can be gone when the reply comes. The callback then gets an empty list, as it
    // does if the reply has no "list".
    Command("GetAllOffers").Send([callback = std::move(callback)](const JsonValue& reply) {
        const auto& account = Account::Instance;
        Items items;
        if (const auto list = reply.Find("list"); list && account) {
            items = account->storeManager->ReadItems(*list);
            account->storeManager->CheckController();
        }
        callback(items);
    });
}

// Once a listener exists, the start has been requested, and later calls only look for new ids.
// Until the store is ready, FetchAdditional leaves those ids alone, and OnInitialized picks them
// up.
void StoreManager::CheckController() {
    if (storeListener) return FetchAdditional();
    const auto service = foundation::ObjectExtensions::Find<IPurchaseService>();
    if (!service) return;
    service->SetDeveloper(false);
    const ProductIds ids = TakeNewIds();
    base::LogInfo(fmt::format("Requested products: {}", fmt::join(ids, ", ")));
    // Must be stored before Initialize, since the service doesn't keep the listener alive itself.
    storeListener = std::make_shared<StoreListener>(*this);
    service->Initialize(ids, storeListener);
}

// Collecting an id also marks it as requested, so a second call doesn't return it again. Code that
// fails to get the products must take the ids out of requestedProducts, or they won't be asked for
// again.
ProductIds StoreManager::TakeNewIds() {
    ProductIds added;
    const auto add = [&](const std::string& id) {
        if (!id.empty() && requestedProducts.insert(id).second) added.insert(id);
    };
    for (const auto& [id, item] : itemsMap) {
        // The phone's store doesn't sell these, and their OldPriceProductID holds a price instead
        // of an id, so neither value may be requested.
        if (item->GemPrice > 0) continue;
        add(id);
        add(item->OldPriceProductID);
    }
    return added;
}

void StoreManager::OnInitialized() {
    base::LogInfo("StoreManager OnInitialized");
    storeController = foundation::ObjectExtensions::Find<IPurchaseService>();
    storeController->SetDeveloper(IsDebug());
    SetProducts(false);
    const auto& products = storeController->GetProducts();
    // Makes the server report purchases again that were completed before the store was ready.
    if (!products.empty() && Account::Instance) ServerRequest::GetStore(products.front()->isoCurrencyCode);
    // Requests the ids that were read between Initialize and this point.
    FetchAdditional();
}

// With onlyNew, an item that already has its product is skipped, so a later fetch only touches the
// items that were still waiting.
void StoreManager::SetProducts(bool onlyNew) {
    if (IsDebug()) {
        const auto ids = storeController->GetProducts() |
                         std::views::transform([](const ProductPtr& product) { return product->id; });
        base::LogInfo(fmt::format("Available products\n{}", fmt::join(ids, "\n")));
    }
    for (const ProductPtr& product : storeController->GetProducts())
        if (const auto item = FindItem(product->id); item && !(onlyNew && item->Product))
            item->SetProduct(product);
    // An old price refers to another product, which may only have come with this answer. So all
    // items are checked again, even those skipped above.
    for (const auto& [id, item] : itemsMap) item->CheckOldPriceProduct();
}

// Resets the listener, so that the next update of the shop starts the phone's store again.
void StoreManager::OnInitializeFailed(InitializationFailureReason reason) {
    base::LogInfo(fmt::format("Purchasing failed to initialize. Reason: {}", base::EnumName(reason)));
    if (reason == InitializationFailureReason::PurchasingUnavailable) base::LogInfo("Billing disabled!");
    if (reason == InitializationFailureReason::NoProductsAvailable)
        base::LogInfo("No products available for purchase!");
    if (reason == InitializationFailureReason::AppNotKnown)
        base::LogError("Is your App correctly uploaded on the relevant publisher console?");
    storeListener = nullptr;
    // Makes the next start request all ids, not just those added since the failed one.
    requestedProducts.clear();
}

void StoreManager::FetchAdditional() {
    if (!storeController) return;
    const ProductIds additional = TakeNewIds();
    if (additional.empty()) return;
    base::LogInfo("FetchAdditionalProducts");
    // Stands for the life of the manager, which owns the listener. The callbacks use this only
    // while the listener still exists.
    const std::weak_ptr<StoreListener> present = storeListener;
    storeController->FetchAdditionalProducts(
        additional,
        [this, present] {
            if (!present.expired()) SetProducts(true);
        },
        [this, present, additional](InitializationFailureReason reason) {
            if (present.expired()) return;
            // Hands the ids back, so that the next FetchAdditional tries them again.
            for (const std::string& id : additional) requestedProducts.erase(id);
            base::LogInfo(fmt::format("FetchAdditionalProductsFail {}", base::EnumName(reason)));
        });
}

ProductPtr StoreManager::GetProduct(std::string_view id) const {
    if (!storeController) return nullptr;
    const auto& products = storeController->GetProducts();
    const auto found = std::ranges::find(products, id, [](const ProductPtr& product) { return product->id; });
    return found == products.end() ? nullptr : *found;
}

// Answers at once if the product is known, otherwise after a fetch, and with null if the fetch
// fails or doesn't bring it. The caller must have checked storeController. If the listener goes
// away during the fetch, the callback isn't called.
void StoreManager::GetOrLoadProduct(const std::string& id, std::function<void(const ProductPtr&)> callback) {
    if (const ProductPtr product = GetProduct(id)) return callback(product);
    const std::weak_ptr<StoreListener> present = storeListener;
    storeController->FetchAdditionalProducts(
        {id},
        [this, present, id, callback] {
            if (!present.expired()) callback(GetProduct(id));
        },
        [present, callback](InitializationFailureReason reason) {
            base::LogError(fmt::format("[CompletePurchases] FetchAdditional: {}", base::EnumName(reason)));
            // Without this call, the item would stay in the state Purchasing forever.
            if (!present.expired()) callback(nullptr);
        });
}

// Before the store is ready, this does nothing and raises no event.
void StoreManager::InitiatePurchase(const std::string& id) {
    if (!storeController) return;
    storeController->InitiatePurchase(id);
    PurchaseProcessInitiated();
}

void StoreManager::OnPurchaseFailed(const std::string& id, PurchaseFailureReason reason) {
    base::LogInfo(fmt::format("OnPurchaseFailed: {} reason: {}", id, base::EnumName(reason)));
    if (const auto item = FindItem(id)) item->PurchaseFailed(reason);
    // Raised even for an unknown id, so that whoever reacted to PurchaseProcessInitiated also
    // hears of the end.
    PurchaseProcessFinished();
}

// An entry without "store" counts as "legal", a payment in the phone's store. A value other than
// these three matches no branch and is ignored.
void StoreManager::CompletePurchases(const JsonValue& list) {
    GetArray(list, [&](JsonValue entry) {
        std::string id, store;
        GetString(entry, "id", id);
        GetString(entry, "store", store, "legal");
        if (store == "legal") CompleteLegalPurchase(id);
        if (store == "gems") CompleteGemPurchase(id, entry);
        if (store == "ukassa") CompleteWebPurchase(id);
    });
}

void StoreManager::CompleteLegalPurchase(const std::string& id) {
    // The entry can be left for now: OnInitialized makes the server report it again.
    if (!storeController) return;
    GetOrLoadProduct(id, [this, id](const ProductPtr& product) {
        if (!product) {
            base::LogWarning("[CompletePurchases] FetchAdditional: No Product");
            return CompleteSimplePurchase(id);
        }
        base::LogInfo("[CompletePurchases] OK");
        // Comes only after the server has listed the purchase, so one that it hasn't delivered
        // stays pending in the phone's store.
        storeController->ConfirmPendingPurchase(id);
        const auto item = FindItem(id);
        // The item is missing if no list has named the id so far; the payment is reported all the
        // same.
        if (item) item->CompletedPurchase();
        REPORT(Payment, product->transactionID, product->localizedPrice, id, product->isoCurrencyCode);
        if (id == VIPWeek) REPORT(Subscribe, product->localizedPrice, product->isoCurrencyCode);
        PurchaseProcessFinished();
        base::LogInfo("[CompletePurchases] ConfirmPendingPurchase: " + id);
    });
}

void StoreManager::CompleteSimplePurchase(const std::string& id) {
    if (const auto item = FindItem(id)) item->CompletedPurchase();
    PurchaseProcessFinished();
}

void StoreManager::CompleteGemPurchase(const std::string& id, const JsonValue& entry) {
    CompleteSimplePurchase(id);
    // A view into id, not a copy, so it must not outlive this call.
    const std::string_view name =
        id.starts_with(idPrefix) ? std::string_view(id).substr(idPrefix.size()) : id;
    GetIntValue(entry, "gems", [&](int32_t gems) {
        REPORT(InAppPurchase, name, InAppPurchaseType::Store, 1,
               {foundation::PriceInfo::CurrencyType::Gems, gems});
    });
}

void StoreManager::CompleteWebPurchase(const std::string& id) {
    // Ends the purchase first, because a web payment doesn't depend on the phone's store. That
    // store only supplies the price and currency for the report, which is left out without them.
    CompleteSimplePurchase(id);
    if (!storeController) return;
    GetOrLoadProduct(id, [id](const ProductPtr& product) {
        if (!product) return;
        REPORT(Payment, fmt::format("umoney_{}", TicksOfNow()), product->localizedPrice, id,
               product->isoCurrencyCode);
    });
}

bool StoreManager::IsRUBCurrency() const {
    // The first product stands for all of them. Without products the answer is false, which can
    // therefore also mean that the currency isn't known yet.
    return storeController && !storeController->GetProducts().empty() &&
           storeController->GetProducts().front()->isoCurrencyCode == "RUB";
}

bool StoreManager::HasRestoreAction() const { return storeController && storeController->CanRestore(); }

void StoreManager::RestoreTransactions(engine::Event<bool> result) {
    // Answers at once, so that the caller isn't left waiting for a store that isn't ready.
    if (!storeController) return result(false);
    storeController->RestoreTransactions(std::move(result));
}

}  // namespace net
