/*
 * Sells products through the shop program, which is asked over HTTP. Requests other than
 * confirmations pass through Ask(), which waits in a routine and hands over the parsed reply, or
 * null. Initialize() fills the product list; Pay() and TellPending() then replace an entry with a
 * paid copy and give it to the listener. The purchase ends with ConfirmPendingPurchase(), whose
 * counter also tells a running Pay() that its product was already delivered.
 */
#include "net/services/ShopPurchases.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>

#include "base/diagnostics/Log.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "engine/Engine.h"
#include "engine/routines/Routines.h"
#include "engine/text/Localization.h"
#include "engine/tweens/Shortcuts.h"
#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/shell/IStoreScreens.h"

namespace net {
namespace {

engine::Component& Host() { return engine::Routines::Get().GetHost(); }

// Without a shop this returns a download that has already failed, so callers need no special case.
std::shared_ptr<const engine::Download> Post(const std::string& path, const engine::WebForm& form) {
    if (ShopPurchases::shop.empty()) {
        const auto nothing = std::make_shared<engine::Download>();
        nothing->error = "There is no shop";
        nothing->isDone = true;
        return nothing;
    }
    return engine::StartDownload(fmt::format("http://{}/{}", ShopPurchases::shop, path), {.seconds = 10},
                                 form);
}

std::string PlayerId() { return Account::Instance ? Account::Instance->id : std::string(); }

// Confirms a purchase, because an unconfirmed product can't be bought again. Retries until the shop replies,
// even if another account logs in.
engine::Routine Confirm(std::string account, std::string product) {
    // The routine owns copies of both strings, so each retry names the account that confirmed the
    // purchase. Only a reply without an error ends the loop.
    for (;;) {
        const auto answer = Post("confirm", {{"account", account}, {"product", product}});
        while (!answer->isDone) co_await engine::NextFrame();
        if (answer->error.empty()) co_return;
        co_await engine::RealSeconds(2);
    }
}

engine::Routine Await(std::shared_ptr<const engine::Download> download,
                      std::function<void(const engine::Download&)> done) {
    // Wait at least one frame, even if the download is already done. Listeners rely on being
    // called in a later frame than their request.
    do co_await engine::NextFrame();
    while (!download->isDone);
    done(*download);
}

}  // namespace

ShopPurchases::ShopPurchases() {
    engine::Engine::Get().localization.languageChanged.Add<&ShopPurchases::Translate>(this);
}

void ShopPurchases::Ask(std::string path, engine::WebForm form, Answered answered) {
    engine::StartRoutine(
        Host(),
        Await(Post(path, form), [self = weak_from_this(), answered](const engine::Download& download) {
            // The routine belongs to the host and can outlive this object. This object must be
            // held by a shared_ptr, because otherwise the weak pointer is always expired and each
            // reply is dropped.
            if (self.expired()) return;
            std::unique_ptr<base::JsonDocument> answer;
            // If the bytes can't be parsed, "answer" stays null, and the reply counts as missing.
            if (download.error.empty())
                base::Guard([&] { answer = std::make_unique<base::JsonDocument>(download.bytes); },
                            &base::LogWarning);
            const base::JsonValue root = answer ? answer->Root() : base::JsonValue();
            // The value lives only during this call, so callbacks must copy what they want to
            // keep.
            answered(answer ? &root : nullptr);
        }));
}

void ShopPurchases::AskForProducts(const ProductIds& ids, Answered answered) {
    const std::string language = engine::Engine::Get().localization.GetLanguage();
    const engine::WebForm form{{"account", PlayerId()},
                               {"products", fmt::format("{}", fmt::join(ids, ","))},
                               {"language", language}};
    Ask("products", form, [this, ids, language, answered](const base::JsonValue* answer) {
        // Try again if the shop doesn't reply. Otherwise products may have no prices until the next log-in.
        if (!answer && !shop.empty()) {
            constexpr float pause = 2;
            engine::CallLater(
                this, pause, [this, ids, answered] { AskForProducts(ids, answered); }, true);
            return;
        }
        // The language may have changed while the shop was replying. If English titles arrive
        // after a switch to Polish, they are dropped and requested again.
        if (answer && language != engine::Engine::Get().localization.GetLanguage())
            return AskForProducts(ids, answered);
        answered(answer);
    });
}

void ShopPurchases::Initialize(ProductIds ids, std::weak_ptr<IPurchaseListener> newListener) {
    listener = std::move(newListener);
    products.clear();
    AskForProducts(ids, [this, asked = listener](const base::JsonValue* answer) {
        const auto told = asked.lock();
        // Ignore the reply if the listener is gone or a later Initialize() has replaced it.
        if (!told || told != listener.lock()) return;
        if (!answer) return told->OnInitializeFailed(InitializationFailureReason::PurchasingUnavailable);
        // The order matters: TellPending() skips products that aren't in the list yet, and the
        // listener expects OnInitialized() before any pending purchase.
        TakeProducts(*answer);
        if (products.empty())
            return told->OnInitializeFailed(InitializationFailureReason::NoProductsAvailable);
        told->OnInitialized();
        TellPending(*answer);
    });
}

void ShopPurchases::TakeProducts(const base::JsonValue& answer) {
    // The shop names one currency for the whole reply; each product gets a copy.
    std::string currency;
    GetString(answer, "currency", currency);
    GetArray(answer, "products", [&](base::JsonValue data) {
        auto product = std::make_shared<Product>();
        GetString(data, "id", product->id);
        GetString(data, "title", product->localizedTitle);
        GetString(data, "text", product->localizedPriceString);
        GetDouble(data, "price", product->localizedPrice);
        product->isoCurrencyCode = currency;
        // A known id keeps its existing object, which others may hold and which may carry a
        // transaction id. New products go to the end, in the shop's order.
        if (!Find(product->id)) products.push_back(std::move(product));
    });
}

// Changes the existing products, because other objects hold them.
void ShopPurchases::Translate() {
    ProductIds ids;
    for (const ProductPtr& product : products) ids.insert(product->id);
    // Without products there is nothing to translate. A first request that is still running checks
    // the language itself.
    if (ids.empty()) return;
    AskForProducts(ids, [this](const base::JsonValue* answer) {
        if (!answer) return;
        // Only titles change here. Products that the reply leaves out keep their old ones.
        GetArray(*answer, "products", [&](base::JsonValue data) {
            if (const ProductPtr product = Find(data["id"].AsString()))
                GetString(data, "title", std::const_pointer_cast<Product>(product)->localizedTitle);
        });
        if (const auto told = listener.lock()) told->OnProductsTranslated();
    });
}

void ShopPurchases::TellPending(const base::JsonValue& answer) {
    GetArray(answer, "pending", [&](base::JsonValue data) {
        std::string id, transaction;
        GetString(data, "id", id);
        GetString(data, "transaction", transaction);
        // Looked up again for each purchase, because ProcessPurchase() runs other code that may
        // release the listener.
        const auto told = listener.lock();
        const ProductPtr product = Find(id);
        if (!told || !product) return;
        // Each payment gets its own copy. If the same product is pending twice, as "t1" and "t2",
        // the listener's first object still says "t1" after the second is processed.
        auto paid = std::make_shared<Product>(*product);
        paid->transactionID = transaction;
        // This compares pointers, so just this entry is exchanged, and it keeps its place in the
        // list.
        std::ranges::replace(products, product, ProductPtr(paid));
        told->ProcessPurchase(paid);
    });
}

void ShopPurchases::FetchAdditionalProducts(ProductIds ids, std::function<void()> success,
                                            std::function<void(InitializationFailureReason)> failure) {
    AskForProducts(ids, [this, success, failure](const base::JsonValue* answer) {
        // Null means that there is no shop, because AskForProducts() repeats requests that got no
        // reply.
        if (!answer) return failure(InitializationFailureReason::PurchasingUnavailable);
        TakeProducts(*answer);
        // This says that the shop replied, even if the reply added no products.
        success();
    });
}

ProductPtr ShopPurchases::Find(std::string_view id) const {
    const auto found = std::ranges::find(products, id, [](const ProductPtr& product) { return product->id; });
    return found == products.end() ? nullptr : *found;
}

void ShopPurchases::Fail(const std::string& id, PurchaseFailureReason reason) {
    const auto screens = foundation::ObjectExtensions::Find<IStoreScreens>();
    // Players who cancelled know it already, so they see no message. The listener is told in
    // either case.
    if (screens && reason != PurchaseFailureReason::UserCancelled) screens->ShowPurchaseFailed();
    if (const auto told = listener.lock()) told->OnPurchaseFailed(id, reason);
}

void ShopPurchases::InitiatePurchase(const std::string& id) {
    const ProductPtr product = Find(id);
    const auto screens = foundation::ObjectExtensions::Find<IStoreScreens>();
    if (!product || !screens) return Fail(id, PurchaseFailureReason::ProductUnavailable);
    screens->ShowSheet(*product, isDeveloper,
                       [this, self = weak_from_this(), id](std::optional<PurchaseFailureReason> refusal) {
                           if (self.expired()) return;
                           // No refusal means that the player agreed to pay.
                           refusal ? Fail(id, *refusal) : Pay(id);
                       });
}

// A lost reply counts as a failure. If the payment went through, the server still delivers the product.
void ShopPurchases::Pay(const std::string& id) {
    // Remembers the number of confirmations at the start. If it was 3 and is 4 when the reply
    // comes, the product was delivered meanwhile, and a second ProcessPurchase() would grant it
    // twice.
    const auto take = [this, id, before = confirmed[id]](const base::JsonValue* answer) {
        // If the server has delivered the product before the shop replied, the purchase is already complete.
        if (confirmed[id] != before) return;
        const ProductPtr product = Find(id);
        const auto told = listener.lock();
        if (!told || !product) return;
        // This stays Unknown if the shop didn't reply.
        PurchaseFailureReason reason = PurchaseFailureReason::Unknown;
        if (answer) GetEnum(*answer, "error", reason);
        const auto transaction = answer ? answer->Find("transaction", base::JsonType::String) : std::nullopt;
        // The transaction id alone decides: a reply without it is a failure, whatever else it
        // contains.
        if (!transaction) return Fail(id, reason);
        auto paid = std::make_shared<Product>(*product);
        paid->transactionID = transaction->AsString();
        std::ranges::replace(products, product, ProductPtr(paid));
        told->ProcessPurchase(paid);
    };
    // Sent only once, unlike the request for products, because a repeat after a lost reply could
    // charge the player twice.
    Ask("pay", {{"account", PlayerId()}, {"product", id}}, take);
}

void ShopPurchases::ConfirmPendingPurchase(const std::string& id) {
    // Count now, not when the shop replies, so that a payment still waiting for its reply sees the
    // delivery. The player's id is also read now, before another account can log in.
    ++confirmed[id];
    engine::StartRoutine(Host(), Confirm(PlayerId(), id));
}

}  // namespace net
