#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/json/JsonValue.h"
#include "base/text/DateTime.h"
#include "battle/characters/HeroEnum.h"
#include "engine/core/Event.h"
#include "net/store/StoreItem.h"

namespace battle {
struct Hero;
}

namespace net {

// What the server still holds of a paid offer: chests that wait to be opened.
struct OfferProcessingData {};

// The packs that heroes bring: for a while after one has joined, his lie on the map. It opens no window
// itself; the main screen asks what is to be shown.
class CampaignHeroOffer {
public:
    struct Data;

    // The offer of one hero. It waits until its window is free, runs until its end time, and then has a last
    // chance.
    class ItemHero : public std::enable_shared_from_this<ItemHero> {
    public:
        ItemHero(battle::HeroEnum id, int32_t towerIndex) : id(id), towerIndex(towerIndex) {}
        ~ItemHero();

        const battle::HeroEnum id;
        // Of several offers the lowest comes first.
        const int32_t towerIndex;
        bool isNeedShow = false;
        // The hero has just come.
        bool unlock = false;
        bool active = false;
        // The end.
        base::DateTime timer = base::MinDateTime;
        // One of its packs was bought.
        engine::Event<ItemHero&> Completed;

        const std::vector<std::shared_ptr<StoreItem>>& StoreItems() const { return storeItemList; }
        bool IsAvaibleStoreItems() const { return !storeItemList.empty(); }
        int32_t StoreItemsCount() const { return static_cast<int32_t>(storeItemList.size()); }
        bool IsTimeOut() const;
        std::shared_ptr<StoreItem> GetFirstStoreItemOrDefault() const;

        void UpdateData(std::vector<std::shared_ptr<StoreItem>> items);
        void Break();
        std::string ToString() const;

    private:
        std::vector<std::shared_ptr<StoreItem>> storeItemList;
        std::vector<engine::Subscription> subscriptions;
    };
    using Offer = std::shared_ptr<ItemHero>;
    using Offers = std::vector<Offer>;

    struct Data {
        // Some offer wants its window.
        bool IsNeedShow = false;
        bool IsNeedShowStarterPack = false, IsNeedShowUpgradePack = false;
        // In the order of their towers.
        Offers campaignOfferHeroes, starterPackOfferHeroes;
        // The packs that the shop's own windows show.
        std::shared_ptr<StoreItem> cursorStoreOfferUpgradePack, cursorStoreOfferStarterPack;

        Offer GetStarterPackItemStore(battle::HeroEnum hero) const;
    };

    CampaignHeroOffer();
    ~CampaignHeroOffer();

    // After each save, but for the time of an open window.
    engine::Event<const Data&> Updated;
    // An offer's window is open. Whoever opens it says so.
    bool IsWindowShown = false;
    bool IsInit = true;
    Data data;

    // Both were offered since the player logged in. A link that was lost and found changes nothing.
    static bool& IsShownOnceStarterPack();
    static bool& IsShownOnceUpgradePack();

    // The shop's wares have changed, or a window has closed. The first call comes after the log-in.
    void UpdateData();
    // Heroes, tutorial or campaign have changed.
    void UpdateState();
    // It waits for the next UpdateState.
    void UnlockHero(const battle::Hero& hero);

    // What is to be shown now; null for nothing. From then on it runs.
    Offer GetAvaibleOffer();
    Offer GetAvaibleOfferStarterPack();
    // Its button was tapped, or its countdown is over.
    void ClickedButton(ItemHero& offer);
    void TimeOutOffer(ItemHero& offer);
    // It was bought, or refused for good.
    void Break(ItemHero& offer);

    // When an offer of that pack ends that begins now.
    static base::DateTime EndOf(const StoreItem& pack);

    // For testers.
    void StackOffersTest();
    void SkipAllOffers();

private:
    void Load();
    void UpdateStoreItems();
    void CheckIsNeedShow();
    void CheckStarterPacks();
    void SaveAndUpdateListener();
    std::string Serialize() const;

    // What is kept at the server.
    std::string saved;
};

}  // namespace net
