#include "SceneShop.h"

#include <Paths.h>
#include <fmt/format.h>

#include <algorithm>

#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/ads/AdsManager.h"
#include "net/shell/IStoreScreens.h"

using foundation::ObjectExtensions::Find;

ENGINE_TYPE(SceneAds);

SceneShop::SceneShop() {
    const base::JsonDocument table(base::ReadFile(paths::Data("/server/store.json")),
                                   base::JsonSyntax::Relaxed);
    GetArray(table.Root(), "wares", [&](base::JsonValue ware) {
        int32_t cents = 0;
        GetInt(ware, "cents", cents);
        if (cents == 0) return;
        products.push_back(std::make_shared<net::Product>(
            net::Product{std::string(ware["id"].AsString()), std::string(ware["title"]["en"].AsString()),
                         fmt::format("{}.{:02} €", cents / 100, cents % 100), cents / 100.0, "EUR", ""}));
    });
}

void SceneShop::Initialize(net::ProductIds, std::weak_ptr<net::IPurchaseListener> newListener) {
    listener = std::move(newListener);
    if (const auto told = listener.lock()) told->OnInitialized();
}

void SceneShop::InitiatePurchase(const std::string& id) {
    const auto product = std::ranges::find(products, id, [](const auto& known) { return known->id; });
    Find<net::IStoreScreens>()->ShowSheet(**product, false,
                                          [this, id](std::optional<net::PurchaseFailureReason> refusal) {
                                              if (!refusal) return Pay(id);
                                              if (const auto told = listener.lock())
                                                  told->OnPurchaseFailed(id, *refusal);
                                          });
}

void SceneShop::Pay(const std::string& id) {
    engine::StartRoutine(engine::Routines::Get().GetHost(), [id]() -> engine::Routine {
        constexpr double longEnoughToBeSeen = 0.7;
        co_await engine::Seconds(longEnoughToBeSeen);
        const base::JsonDocument given(fmt::format(R"([{{"id":"{}","store":"legal"}}])", id));
        net::Account::Instance->HandleEvent("CompletePurchases", given.Root());
    });
}

void SceneAds::OnCreated() {
    foundation::ObjectExtensions::GetIoC()->RegisterSingleton<net::IRewardedAds, net::RewardedAds>();
}
