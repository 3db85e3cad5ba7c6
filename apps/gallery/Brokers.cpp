/*
 * Supplies the interface with services that answer locally, without an account server. The
 * constructor fills a container and makes it active, then registers sign-ins with the social
 * manager, which is reached through static calls. The destructor clears that manager again, so an
 * object of this class has to live as long as the screens that use it.
 */
#include "Brokers.h"

#include <array>

#include "Menus.h"
#include "Places.h"
#include "SceneShop.h"
#include "foundation/battle/GlobalEvents.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/store/StoreScreens.h"
#include "net/services/PackageList.h"
#include "net/social/SocialManager.h"
#include "net/social/UIFBFriendsControl.h"
#include "shell/main/RewardScreens.h"

namespace {

// A sign-in that the player never completes.
struct NoSignIn : net::ISignIn {
    // The callback is dropped without a call, so whoever waits for an identity gets neither a
    // success nor a failure.
    void SignIn(std::function<void(std::optional<net::Identity>)>) override {}
};

// Shows no new survival stage, because the player of a scene has reached it long ago.
struct Rewards : shell::RewardScreens {
    void ShowSurvivalNewStage(int32_t) override {}
};

struct ThreeFriends : net::IFriends {
    void GetFriends(engine::Event<std::vector<net::FBFriend>> callback) override {
        // The size has to match the three names below, because the index of a friend also picks
        // the name. The ids count from 1, so "Ada" has the id "1" and "Cyril" the id "3".
        std::vector<net::FBFriend> friends(3);
        for (size_t i = 0; i < friends.size(); i++) {
            friends[i].fbUiserId = std::to_string(i + 1);
            friends[i].name = std::array{"Ada", "Bela", "Cyril"}[i];
        }
        // The answer comes before GetFriends returns, so callers must be ready for it at once.
        callback(std::move(friends));
    }
};

}  // namespace

Brokers::Brokers() {
    const auto container = std::make_shared<foundation::IoCContainer>();
    container->RegisterSingleton(std::make_shared<foundation::GlobalEvents>());
    container->RegisterSingleton<ui::IUIBroker, Menus>();
    container->RegisterSingleton<foundation::ISettingsBroker, PlainSettings>();
    container->RegisterSingleton<foundation::IAdsManagerBroker, NoAds>();
    container->RegisterSingleton<widgets::INavigation, Places>();
    container->RegisterSingleton<net::IRewardScreens, Rewards>();
    container->RegisterSingleton<net::IFriends, ThreeFriends>();
    container->RegisterSingleton<net::IStoreScreens, meta::StoreScreens>();
    container->RegisterSingleton<net::IPurchaseService, SceneShop>();
    container->RegisterSingleton<net::IPackageManager, net::PackageList>();
    foundation::ObjectExtensions::SetActive(container);
    // Screens hide the sign-in buttons of services that aren't registered.
    using enum net::SocialManager::ServiceEnum;
    for (const auto service : {googleId, fb})
        net::SocialManager::Register(service, std::make_unique<NoSignIn>());
}

// The sign-ins sit in static state and would otherwise outlive this object.
Brokers::~Brokers() { net::SocialManager::Clear(); }
