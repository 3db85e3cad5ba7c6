/*
 * Follows purchases from the catalogue to delivery, with a purchase service and store screens that
 * act when the test says so. A catalogue update makes the store ask the service for products; the
 * test then puts products on sale and reports success or failure through the listener. Purchases
 * go one of three ways: to the platform's service, to the server for gems, or to a payment page
 * for roubles. Both fakes write into one string, so the tests check what was called and in which
 * order. TakeSeen empties that string, and each check therefore covers what happened since the
 * last one.
 */
#include "net/store/StoreManager.h"

#include <fmt/format.h>

#include "engine/text/Localization.h"
#include "net/CommandFixture.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/shell/IStoreScreens.h"

namespace net {
namespace {

// A purchase service that replies when the test wants it to.
struct HeldPurchases : IPurchaseService {
    explicit HeldPurchases(std::string& seen) : seen(seen) {}

    void Initialize(ProductIds ids, std::weak_ptr<IPurchaseListener> newListener) override {
        // Just a weak pointer is kept, so this fake doesn't prolong the listener's life.
        listener = std::move(newListener);
        Note("ask", ids);
    }
    void SetDeveloper(bool) override {}
    const std::vector<ProductPtr>& GetProducts() const override { return products; }
    // Neither callback is called here. The test picks the outcome later by calling fetched or
    // failure, and a second fetch replaces both.
    void FetchAdditionalProducts(ProductIds ids, std::function<void()> success,
                                 std::function<void(InitializationFailureReason)> newFailure) override {
        Note("fetch", ids);
        fetched = std::move(success);
        failure = std::move(newFailure);
    }
    void InitiatePurchase(const std::string& id) override { seen += "buy " + id + "; "; }
    void ConfirmPendingPurchase(const std::string& id) override { seen += "confirm " + id + "; "; }
    bool CanRestore() const override { return false; }
    void RestoreTransactions(engine::Event<bool> result) override { result(false); }

    // Adds a product silently. The store learns of it when the test calls OnInitialized or
    // fetched.
    void Sell(const std::string& id, const char* currency = "EUR") {
        products.push_back(std::make_shared<Product>(
            Product{id, "A " + id, "1 " + std::string(currency), 1, currency, "t"}));
    }
    // Needs a store that has called Initialize and still lives, because the locked pointer is used
    // without a check.
    IPurchaseListener& Listener() const { return *listener.lock(); }
    void Note(const char* what, const ProductIds& ids) {
        seen += what;
        for (const std::string& id : ids) seen += " " + id;
        seen += "; ";
    }

    std::string& seen;
    std::vector<ProductPtr> products;
    std::weak_ptr<IPurchaseListener> listener;
    std::function<void()> fetched;
    std::function<void(InitializationFailureReason)> failure;
};

struct SeenStoreScreens : IStoreScreens {
    explicit SeenStoreScreens(std::string& seen) : seen(seen) {}

    void ShowSheet(const Product&, bool, Decision) override {}
    void ShowPurchaseFailed() override {}
    // The player agrees at once, so whatever follows the confirmation is written right behind the
    // question.
    void ConfirmGemPurchase(int32_t gems, engine::Event<> confirmed) override {
        seen += fmt::format("pay {}? ", gems);
        confirmed();
    }
    void ShowNotEnoughGems() override { seen += "too few; "; }
    void ShowPayment(std::shared_ptr<StoreItem> item) override { payment = item; }
    void ShowOwnAd(bool, engine::Event<>, engine::Event<>) override {}
    void AnnouncePiggyBank() override { seen += "piggy; "; }

    std::string& seen;
    std::shared_ptr<StoreItem> payment;
};

struct StoreManagerTest : CommandFixture {
    StoreManagerTest() {
        container->RegisterSingleton<IPurchaseService>(purchases);
        container->RegisterSingleton<IStoreScreens>(screens);
    }

    StoreManager& Store() { return *Account::Instance->storeManager; }
    // The id must be in the catalogue, since the result is dereferenced unchecked.
    StoreItem& Item(const char* id) { return *Store().FindItem(id); }
    void Update(const char* store) {
        const base::JsonDocument document(store);
        Store().UpdateData(document.Root());
    }
    // The server reports which purchases it has delivered.
    void Complete(const char* list) {
        const base::JsonDocument document(list);
        Account::Instance->HandleEvent("CompletePurchases", document.Root());
    }
    // Returns the text and leaves an empty string in its place.
    std::string TakeSeen() { return std::exchange(seenHere, {}); }

    // Declared before the two fakes, which hold a reference to it, so it exists when they are made
    // and outlasts the pointers below.
    std::string seenHere;
    std::shared_ptr<HeldPurchases> purchases = std::make_shared<HeldPurchases>(seenHere);
    std::shared_ptr<SeenStoreScreens> screens = std::make_shared<SeenStoreScreens>(seenHere);
};

// The item "pack" stands in three groups and "small" in two. An oldPrice can name another product,
// as "worth" does, or give an amount, as "80" does for the chest that costs gems.
constexpr const char* catalogue = R"({"inapp":{
    "gems":[{"id":"large","gems":500,"double":true},{"id":"small","gems":100},{"id":"pack","gems":1}],
    "campaign":[{"id":"small"},{"id":"pack","oldPrice":"worth"}],
    "daily":[{"id":"pack","price":"99 RUB"},{"id":"chest","gemPrice":50,"oldPrice":"80"}]}})";

TEST_F(StoreManagerTest, APackIsBoughtWhenTheServerSaysSo) {
    Update(R"({"inapp":{"gems":[{"id":"large","gems":500,"double":true},{"id":"small","gems":100}]}})");
    EXPECT_EQ(TakeSeen(), "ask large small; ");
    StoreItem& small = Item("small");
    // The smaller pack comes first, although the catalogue lists it second.
    EXPECT_EQ(Store().GetGemsItems().front().get(), &small);
    // The service has reported no products yet, so this purchase does nothing and isn't remembered
    // for later.
    small.Purchase();
    EXPECT_EQ(TakeSeen(), "");
    purchases->Sell("small");
    purchases->Sell("large");
    purchases->Listener().OnInitialized();
    // The currency of the products on sale goes to the server as soon as the service is ready.
    EXPECT_EQ(peer.ReadRequest(), R"({"cmd":"GetStore","ISO":"EUR"})");
    EXPECT_EQ(small.LocalizedPriceString(), "1 EUR");

    int initiated = 0, finished = 0, completed = 0;
    Store().PurchaseProcessInitiated.Add(nullptr, [&] { initiated++; });
    Store().PurchaseProcessFinished.Add(nullptr, [&] { finished++; });
    // The first handler throws, and the second must still be called, with the item back to
    // Available and the process finished.
    small.EventPurchaseComplete.Add(nullptr, [] { throw std::runtime_error("The item's card has failed"); });
    small.EventPurchaseComplete.Add(nullptr, [&] { completed++; });
    small.Purchase();
    // The item is already being purchased, so the second call sends nothing.
    small.Purchase();
    EXPECT_EQ(TakeSeen(), "buy small; ");
    purchases->Listener().ProcessPurchase(purchases->products[0]);
    // Payment by the platform isn't enough: the item stays in Purchasing until the server reports
    // the delivery.
    EXPECT_EQ(small.State, StoreItemState::Purchasing);
    // The item is named twice with different stores, but it is confirmed once and completed once.
    Complete(R"([{"id":"small","store":"legal"},{"id":"small","store":"elsewhere"}])");
    EXPECT_EQ(TakeSeen(), "confirm small; ");
    EXPECT_EQ(small.State, StoreItemState::Available);
    EXPECT_EQ(std::tuple(initiated, finished, completed), std::tuple(1, 1, 1));

    std::optional<PurchaseFailureReason> reason;
    small.EventPurchaseFailed.Add(nullptr, [&](PurchaseFailureReason why) { reason = why; });
    small.Purchase();
    purchases->Listener().OnPurchaseFailed("small", PurchaseFailureReason::UserCancelled);
    EXPECT_EQ(reason, PurchaseFailureReason::UserCancelled);
    EXPECT_EQ(small.State, StoreItemState::Available);
}

TEST_F(StoreManagerTest, PricesComeWithTheFirstCatalogueAfterThereIsAShop) {
    Update(R"({"inapp":{"gems":[{"id":"small","gems":100}]}})");
    TakeSeen();
    // With no shop the item remains in the catalogue, but it has an empty price and can't be
    // bought.
    purchases->Listener().OnInitializeFailed(InitializationFailureReason::PurchasingUnavailable);
    Item("small").Purchase();
    EXPECT_EQ(TakeSeen(), "");
    EXPECT_EQ(Item("small").LocalizedPriceString(), "");
    // An update without items keeps the known ones and is enough to make the store try the service
    // again.
    Update("{}");
    EXPECT_EQ(TakeSeen(), "ask small; ");
    purchases->Sell("small");
    purchases->Listener().OnInitialized();
    EXPECT_EQ(Item("small").LocalizedPriceString(), "1 EUR");
}

TEST_F(StoreManagerTest, OneItemStandsInAllGroups) {
    Update(catalogue);
    // An item that is listed as gems and again as a pack stays a pack of gems.
    EXPECT_EQ(TakeSeen(), "ask large pack small; ");
    // Both campaign items were already taken as gems, so this group stays empty, and the daily
    // group keeps just the chest. The chest is also absent from the ids above, as it is paid with
    // gems.
    EXPECT_EQ(Store().GetGroup("campaign").size(), 0u);
    EXPECT_EQ(Store().GetGroup("daily").size(), 1u);
    EXPECT_EQ(Item("chest").LocalizedPriceString(), "<sprite name=\"Gems\">50");
    EXPECT_EQ(Item("chest").LocalizedClearancePriceString(), "<sprite name=\"Gems\">80");

    // Products that are added while the store is starting are requested afterwards.
    Update(R"({"inapp":{"ads":[{"id":"ad","oldPrice":"worth"}]}})");
    EXPECT_EQ(TakeSeen(), "");
    purchases->Sell("small");
    purchases->Listener().OnInitialized();
    // The request covers the item itself and the product that gives its old price.
    EXPECT_EQ(TakeSeen(), "fetch ad worth; ");
    // After a failure the products are requested again. An unknown product can still be completed.
    purchases->failure(InitializationFailureReason::PurchasingUnavailable);
    Store().FetchAdditional();
    EXPECT_EQ(TakeSeen(), "fetch ad worth; ");
    purchases->Sell("ad");
    purchases->Sell("worth");
    purchases->fetched();
    // The old price of "ad" is the current price of the product "worth", so it needs both products
    // to be fetched.
    EXPECT_EQ(Item("ad").LocalizedClearancePriceString(), "1 EUR");
    Item("ad").Purchase();
    int finished = 0;
    Store().PurchaseProcessFinished.Add(nullptr, [&] { finished++; });
    // No item has the id "gone", yet the process that "ad" began is finished. The later failure
    // doesn't finish it a second time.
    Complete(R"([{"id":"gone"}])");
    purchases->failure(InitializationFailureReason::NoProductsAvailable);
    EXPECT_EQ(finished, 1);
}

TEST_F(StoreManagerTest, GemsPayAtTheServer) {
    Update(R"({"inapp":{"daily":[{"id":"com.velmora.zelvan.chest","gemPrice":50}]}})");
    StoreItem& chest = Item("com.velmora.zelvan.chest");
    TakeSeen();
    chest.Purchase();
    // The balance is compared after the player has agreed, and no request is sent when it falls
    // short.
    EXPECT_EQ(TakeSeen(), "pay 50? too few; ");
    // A balance of 60 covers the price of 50, so the next purchase reaches the server.
    Account::Instance->gemsController.Initialize(60);
    chest.Purchase();
    EXPECT_EQ(peer.ReadRequest(), R"({"cmd":"GemPayment","id":"com.velmora.zelvan.chest"})");
    EXPECT_EQ(chest.State, StoreItemState::Purchasing);
    Answer(refusal);
    EXPECT_EQ(chest.State, StoreItemState::Available);
    // The player isn't asked to pay for something that is sold out.
    Update(R"({"inapp":{"daily":[{"id":"com.velmora.zelvan.chest","availableCount":0,"maxCount":1}]}})");
    chest.Purchase();
    // This one question belongs to the purchase that the server refused. The purchase after the
    // update, with an availableCount of 0, has added nothing.
    EXPECT_EQ(TakeSeen(), "pay 50? ");
}

TEST_F(StoreManagerTest, RoublesPayOnTheWeb) {
    const base::JsonDocument settings(R"({"shared":{"useRUStore":"0"},"profile":{"level":0}})");
    Account::Instance->UpdateData(settings.Root());
    engine.localization.SetLanguage("ru", {});
    Update(R"({"inapp":{"ads":[{"id":"ad","price":"99 RUB"}]}})");
    EXPECT_FALSE(Account::Instance->IsShowRUStore());
    purchases->Sell("ad", "RUB");
    purchases->Listener().OnInitialized();
    // Takes the request that follows initialization out of the way, so the next ones read are
    // those for payment.
    peer.ReadRequest();
    Answer("{}");
    StoreItem& ad = Item("ad");
    // The catalogue's own rouble price is shown, not the "1 RUB" that the service offers.
    EXPECT_EQ(ad.LocalizedPriceString(), "99 RUB");
    ad.Purchase();
    // The payment screen gets the very item from the store, and the links are added to that object
    // later.
    EXPECT_EQ(screens->payment.get(), &ad);
    // The client requests a payment address for each way to pay.
    for (const char* const way :
         {R"("bank":"bank100000000004","paymentMethod":"sbp",)", "", R"("paymentMethod":"sberbank",)"}) {
        // In the format string doubled braces stand for literal ones, and the single pair takes
        // the members for this way to pay.
        EXPECT_EQ(peer.ReadRequest(),
                  fmt::format(R"({{"cmd":"UMoneyInitPayment","item":"ad",{}"desc":"A ad"}})", way));
        // Links are still missing before each of the three replies, so they count as present after
        // the last one.
        EXPECT_FALSE(ad.HasLinks());
        peer.Reply(R"({"purl":"https://pay"})");
    }
    Wait([&] { return ad.HasLinks(); });
}

}  // namespace
}  // namespace net
