/*
 * Checks the purchase service against a real HTTP server that runs inside the test. The server
 * writes the requested language into each product title, so a test sees from the title alone which
 * request the shop has answered. Replies come late and can be made to fail, which lets tests
 * change the language or deliver goods while a request is still open.
 */
#include "net/services/ShopPurchases.h"

#include <fmt/format.h>

#include <atomic>

#include "HttpServer.h"
#include "base/text/Words.h"
#include "foundation/formatting/Terms.h"
#include "meta/store/StoreFixture.h"
#include "net/store/StoreManager.h"

using foundation::Terms;

namespace meta {
namespace {

// A shop that sells every requested product, with the language in the title. Replies to payments are delayed.
struct ServedShop {
    ServedShop() { net::ShopPurchases::shop = server.GetAddress().substr(std::string("http://").size()); }
    ~ServedShop() { net::ShopPurchases::shop.clear(); }

    static HttpServer::Reply Answer(const HttpServer::Request& request) {
        if (request.path == "/confirm") return {.body = "{}"};
        if (request.path == "/pay")
            return {.body = R"({"transaction":"1"})", .delay = std::chrono::milliseconds(50)};
        std::string products;
        const std::string& ids = request.fields.at("products");
        // The loop has no step of its own: Cut has to shorten the rest each time. For "a,b" it
        // writes two objects with one comma between them.
        for (std::string_view rest = ids; !rest.empty();)
            products +=
                fmt::format(R"({}{{"id":"{}","title":"Pack, {}","text":"1 €","price":1}})",
                            products.empty() ? "" : ",", base::Cut(rest, ','), request.fields.at("language"));
        // The first comparison keeps the counter from sinking below zero. With 1, one request gets
        // the 503 and the next one gets products.
        if (failures > 0 && failures-- > 0) return {.body = "", .status = 503};
        return {.body = R"({"currency":"EUR","products":[)" + products + "]}",
                .delay = std::chrono::milliseconds(100)};
    }

    // How many of the next requests fail.
    static inline std::atomic<int32_t> failures = 0;
    const HttpServer server{0, &Answer};
};

// ServedShop comes first among the bases, so the shop's address is set before ShopFixture
// registers the service, and is cleared only after that fixture is gone.
struct ShopPurchasesTest : ServedShop, ShopFixture<net::ShopPurchases> {
    // The language is global and would otherwise leak into the next test.
    ~ShopPurchasesTest() override { Terms::SetLanguage("en"); }

    static net::StoreItem& Pack() { return *net::Account::Instance->storeManager->GetGemsItems().front(); }
    void AwaitTitle(const std::string& title) {
        WaitUntil([&] { return Pack().LocalizedTitle() == title; });
    }
    bool IsOnSheet(const std::string& title) const {
        return See("PurchaseSheet").find(title) != std::string::npos;
    }
};

TEST_F(ShopPurchasesTest, AskAgainForWhatNobodyAnswers) {
    failures = 1;
    Terms::SetLanguage("ru");
    AwaitTitle("Pack, ru");
}

TEST_F(ShopPurchasesTest, SpeakTheLanguageThatIsChosen) {
    // The language changes before the shop has replied to the first request.
    Terms::SetLanguage("ru");
    AwaitTitle("Pack, ru");
    Pack().Purchase();
    EXPECT_TRUE(IsOnSheet("Pack, ru"));
    Terms::SetLanguage("en");
    AwaitTitle("Pack, en");
    EXPECT_TRUE(IsOnSheet("Pack, en"));
}

TEST_F(ShopPurchasesTest, SellAgainWhatTheServerHasGivenBeforeTheShopAnswers) {
    AwaitTitle("Pack, en");
    Pack().Purchase();
    Wait(1);
    Do("touch PurchaseSheet/Pay");
    // The payment's reply is held back for 50 ms, so the purchase is still open here.
    EXPECT_EQ(Pack().State, net::StoreItemState::Purchasing);
    const base::JsonDocument given(R"([{"id":")" + Pack().Id + R"(","store":"legal"}])");
    net::Account::Instance->HandleEvent("CompletePurchases", given.Root());
    // The shop has replied to the payment by the time this title arrives.
    Terms::SetLanguage("ru");
    AwaitTitle("Pack, ru");
    EXPECT_EQ(Pack().State, net::StoreItemState::Available);
}

}  // namespace
}  // namespace meta
