/*
 * Plays the phone's store for a scene, and brings its shop into chosen states. A purchase goes
 * from InitiatePurchase to a sheet; a refusal there is passed to the listener, while consent leads
 * to Pay, which hands the account a purchase event after a short wait. The components open
 * dialogs, fill the store manager with generated packs, or register the service for
 * advertisements.
 */
#include "SceneShop.h"

#include <Paths.h>
#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/store/BuyDialogs.h"
#include "meta/store/UIVIPDialog.h"
#include "net/account/Account.h"
#include "net/shell/IStoreScreens.h"
#include "net/store/StoreManager.h"
#include "ui/dialogs/UIControlStack.h"

using foundation::ObjectExtensions::Find;

ENGINE_TYPE(Buying);
ENGINE_TYPE(FullShop);
ENGINE_TYPE(SceneAds);

void SceneShop::SellIn(const std::string& language) {
    const base::JsonDocument table(base::ReadFile(paths::Data("/server/store.json")),
                                   base::JsonSyntax::Relaxed);
    const bool isRussian = language == "ru";
    products.clear();
    GetArray(table.Root(), "wares", [&](base::JsonValue ware) {
        int32_t cents = 0;
        GetInt(ware, "cents", cents);
        if (cents == 0) return;
        const std::string id(ware["id"].AsString()), title(ware["title"][language].AsString());
        // The same number means whole roubles in Russian and cents of a euro otherwise: 499
        // becomes "499 ₽" or "4.99 €". The padding to two digits turns 5 into "0.05 €".
        const std::string price =
            isRussian ? fmt::format("{} ₽", cents) : fmt::format("{}.{:02} €", cents / 100, cents % 100);
        products.push_back(std::make_shared<net::Product>(net::Product{
            id, title, price, isRussian ? cents : cents / 100.0, isRussian ? "RUB" : "EUR", ""}));
    });
}

void SceneShop::Initialize(net::ProductIds, std::weak_ptr<net::IPurchaseListener> newListener) {
    listener = std::move(newListener);
    // The store holds its listener weakly and so doesn't keep it alive; if it is gone, the call is
    // left out.
    if (const auto told = listener.lock()) told->OnInitialized();
}

void SceneShop::InitiatePurchase(const std::string& id) {
    const auto product = std::ranges::find(products, id, [](const auto& known) { return known->id; });
    Find<net::IStoreScreens>()->ShowSheet(**product, false,
                                          [this, id](std::optional<net::PurchaseFailureReason> refusal) {
                                              // An empty refusal counts as consent.
                                              if (!refusal) return Pay(id);
                                              if (const auto told = listener.lock())
                                                  told->OnPurchaseFailed(id, *refusal);
                                          });
}

// Reports success through the account, not through the listener, which this store tells only of
// its initialization and of refusals.
void SceneShop::Pay(const std::string& id) {
    engine::StartRoutine(engine::Routines::Get().GetHost(), [id]() -> engine::Routine {
        constexpr double longEnoughToBeSeen = 0.7;
        co_await engine::Seconds(longEnoughToBeSeen);
        // Doubled braces are how fmt writes single ones. The id "a" gives a list with one object,
        // whose "id" is "a" and whose "store" is "legal".
        const base::JsonDocument given(fmt::format(R"([{{"id":"{}","store":"legal"}}])", id));
        net::Account::Instance->HandleEvent("CompletePurchases", given.Root());
    });
}

namespace {

// Both the dialog for gems and the one for gold get this price, which is in gems.
const foundation::PriceInfo expensive(foundation::PriceInfo::CurrencyType::Gems, 1'000'000);

}  // namespace

void Buying::LackGems() { meta::BuyGemsDialog::Show({}, expensive); }
void Buying::LackGold() { meta::BuyGoldDialog::Show({}, expensive); }
void Buying::LackExp() {
    ui::UIControlStack::GetActive()->Create<meta::BuyExpDialog>(ui::DialogMode::FullscreenTransparentCustom);
}
void Buying::ShowOwnAd() { Find<net::IStoreScreens>()->ShowOwnAd(true, {}, {}); }
void Buying::ShowVip() { meta::UIVIPDialog::Open(); }

void Buying::PayOnWeb() {
    foundation::Terms::SetLanguage("ru");
    // SellIn isn't part of the interface, hence the cast. It holds only in a scene whose
    // registered purchase service is a SceneShop.
    static_cast<SceneShop&>(*Find<net::IPurchaseService>()).SellIn("ru");
    net::Account::Instance->storeManager->GetGemsItems().front()->Purchase();
}

void FullShop::OnStart() {
    std::string list;
    // With 60 packs, the ids run from pack0 to pack59 and the prices from 50 to 109 gems, while
    // the view type alternates, beginning with "upgrade". The comma stands before each pack except
    // the first, so none is left at the end.
    for (int i = 0; i < packs; i++)
        list += fmt::format(
            R"({}{{"id":"pack{}","gemPrice":{},"oldPrice":"999","viewType":"{}","chests":[{{"chest":{{"gold":3000,
                "heroes":[{{"type":"Archer","value":40}}],"abilities":[{{"hero":"Archer","power":150}}]}}}}]}})",
            i == 0 ? "" : ",", i, 50 + i, i % 2 == 0 ? "upgrade" : "starter");
    const base::JsonDocument store(R"({"inapp":{"starter":[)" + list + "]}}");
    net::Account::Instance->storeManager->UpdateData(store.Root());
}

void FullShop::OnUpdate() {
    engine::RectTransform& content = *list->GetContent();
    const float length = content.GetSize().y - list->GetViewport().GetSize().y;
    const auto seconds = static_cast<float>(engine::Engine::Get().time.seconds);
    // Up to second 2 the cosine's argument is 0, and the list rests at position 0. After that the
    // factor swings smoothly between 0 and 1 about every 6.3 seconds; near second 5.1 the content
    // has moved by its whole overhang beyond the viewport.
    content.SetAnchoredPosition(
        {content.GetAnchoredPosition().x, length * (1 - std::cos(std::max(seconds - 2, 0.0f))) / 2});
}

void SceneAds::OnCreated() {
    foundation::ObjectExtensions::GetIoC()->RegisterSingleton<net::IRewardedAds, net::RewardedAds>();
}
