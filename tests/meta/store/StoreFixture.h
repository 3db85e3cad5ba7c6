#pragma once

#include "Menus.h"
#include "SceneShop.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/store/StoreScreens.h"
#include "net/ads/AdsManager.h"
#include "net/services/PackageList.h"
#include "shell/SceneFixture.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {

// A player with little money, who can use a shop and advertisements.
template <class Shop>
struct ShopFixture : SceneFixture {
    ShopFixture() {
        const auto services = std::make_shared<foundation::IoCContainer>();
        services->RegisterSingleton<net::IStoreScreens, StoreScreens>();
        services->RegisterSingleton<net::IPurchaseService, Shop>();
        services->RegisterSingleton<net::IPackageManager, net::PackageList>();
        services->RegisterSingleton<ui::IUIBroker, Menus>();
        services->RegisterSingleton<foundation::ISettingsBroker, PlainSettings>();
        foundation::ObjectExtensions::SetActive(services);
        Open("buying");
        // The account only finds the purchase service when the store is updated.
        Update(R"({ "profile": { "store": {} } })");
        TakeSent();
    }
    ~ShopFixture() override {
        engine.scenes.Load("Empty");
        foundation::ObjectExtensions::SetActive(nullptr);
    }
};
using StoreFixture = ShopFixture<SceneShop>;

}  // namespace meta
