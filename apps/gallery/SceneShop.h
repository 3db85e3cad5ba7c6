#pragma once

#include "engine/scroll/ScrollView.h"
#include "net/ads/AdsManager.h"
#include "net/services/IPurchaseService.h"

// The phone's store of a scene. Goods arrive a moment after they were paid for.
class SceneShop : public net::IPurchaseService {
public:
    // Sells the same goods as the real store.
    SceneShop() { SellIn("en"); }

    // Sets the language of the goods: Russian with prices in roubles, others in euros.
    void SellIn(const std::string& language);

    // Completes immediately, so that a scene begins with the prices.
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

// Opens the dialogs for missing gems, gold or experience, the game's own ad, VIP status and web payments.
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

// Fills the shop with many packs, and scrolls up and down forever.
class FullShop : public engine::Component {
public:
    void OnStart() override;
    void OnUpdate() override;

private:
    int packs = 60;
    engine::Ref<engine::ScrollView> list;

    ENGINE_CLASS(FullShop, (engine::Component), (packs, list))
};

// Makes rewarded advertisements available in its scene.
class SceneAds : public engine::Component {
public:
    void OnCreated() override;
    void OnStart() override { net::AdsManager::Create(); }

    ENGINE_CLASS(SceneAds, (engine::Component))
};
