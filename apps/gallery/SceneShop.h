#pragma once

#include "engine/scroll/ScrollView.h"
#include "net/ads/AdsManager.h"
#include "net/services/IPurchaseService.h"

// The phone's store of a scene: whoever pays has what he bought a moment later.
class SceneShop : public net::IPurchaseService {
public:
    // It knows the same ware as the real one.
    SceneShop() { SellIn("en"); }

    // In Russian for roubles, else for euros.
    void SellIn(const std::string& language);

    // At once, so that a scene begins with the prices.
    void Initialize(net::ProductIds ids, std::weak_ptr<net::IPurchaseListener> newListener) override;
    void SetDeveloper(bool) override {}
    const std::vector<net::ProductPtr>& GetProducts() const override { return products; }
    void FetchAdditionalProducts(net::ProductIds, std::function<void()> success,
                                 std::function<void(net::InitializationFailureReason)>) override {
        success();
    }
    void InitiatePurchase(const std::string& id) override;
    void ConfirmPendingPurchase(const std::string&) override {}
    bool CanRestore() const override { return true; }
    void RestoreTransactions(engine::Event<bool> result) override { result(true); }

private:
    void Pay(const std::string& id);

    std::vector<net::ProductPtr> products;
    std::weak_ptr<net::IPurchaseListener> listener;
};

// Opens what the player meets when he lacks something, or pays in another way than by his phone's store.
class Buying : public engine::Component {
public:
    void LackGems();
    void LackGold();
    void LackExp();
    void ShowOwnAd();
    void ShowVip();
    void PayOnWeb();

    ENGINE_CLASS(Buying, (engine::Component), (LackGems, LackGold, LackExp, ShowOwnAd, ShowVip, PayOnWeb))
};

// Fills a shop with many packs, and looks through them without end.
class FullShop : public engine::Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    int packs = 60;
    engine::Ref<engine::ScrollView> list;

    ENGINE_CLASS(FullShop, (engine::Component), (packs, list))
};

// Lets advertisements be watched in its scene.
class SceneAds : public engine::Component {
public:
    void OnCreated() override;
    void OnStart() override { net::AdsManager::Create(); }

    ENGINE_CLASS(SceneAds, (engine::Component))
};
