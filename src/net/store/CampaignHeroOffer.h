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

// Marks that the server still holds unopened chests of a paid offer.
struct OfferProcessingData {};

// The offers of hero packs. When a hero joins the player, packs for this hero are offered on the map for a
// while. This class opens no window: the main screen asks for the offer to show.
class CampaignHeroOffer {
public:
    struct Data;

    // An offer for a hero. It starts when its window first opens. When it ends, the window opens a last time.
    class ItemHero : public std::enable_shared_from_this<ItemHero> {
    public:
        ItemHero(battle::HeroEnum id, int32_t towerIndex) : id(id), towerIndex(towerIndex) {}
        ~ItemHero();

        const battle::HeroEnum id;
        // If there are several offers, the one with the lowest index is shown first.
        const int32_t towerIndex;
        bool isNeedShow = false;
        // Whether the hero has just joined the player.
        bool unlock = false;
        bool active = false;
        // The end of the offer.
        base::DateTime timer = base::MinDateTime;
        // Raised when one of the packs was bought.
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
        // Whether any offer has to be shown in its window.
        bool IsNeedShow = false;
        bool IsNeedShowStarterPack = false, IsNeedShowUpgradePack = false;
        // In the order of their towers.
        Offers campaignOfferHeroes, starterPackOfferHeroes;
        // The packs for the offer windows of the shop.
        std::shared_ptr<StoreItem> cursorStoreOfferUpgradePack, cursorStoreOfferStarterPack;

        Offer GetStarterPackItemStore(battle::HeroEnum hero) const;
    };

    CampaignHeroOffer();
    ~CampaignHeroOffer();

    // Raised after each update of the offers, except while a window is open.
    engine::GuardedEvent<const Data&> Updated;
    // Whether the window of an offer is open. Set by the code that opens the window.
    bool IsWindowShown = false;
    // The offer whose button was tapped, until the main screen has looked for the offer to show.
    Offer Clicked;
    bool IsInit = true;
    Data data;

    // Whether each of these packs was offered since the player logged in. A reconnect doesn't reset this.
    static bool& IsShownOnceStarterPack();
    static bool& IsShownOnceUpgradePack();

    // Called after the log-in, and when the shop's products have changed or a window was closed.
    void UpdateData();
    // Called when heroes, tutorial or campaign have changed.
    void UpdateState();
    // Marks the hero's offer as new. The next UpdateState() handles it.
    void UnlockHero(const battle::Hero& hero);

    // These two return the offer to show now, or null, and start its time.
    Offer GetAvaibleOffer();
    Offer GetAvaibleOfferStarterPack();
    // Called when the offer's button is tapped, and when its time is over.
    void ClickedButton(ItemHero& offer);
    void TimeOutOffer(ItemHero& offer);
    // Ends an offer that was bought or finally declined.
    void Break(ItemHero& offer);

    // Returns the end of an offer for this pack that starts now.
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

    // The state that is stored on the server.
    std::string saved;
};

}  // namespace net
