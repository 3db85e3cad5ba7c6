/*
 * Holds one timed offer for each hero in the two tables below and fills it with matching packs
 * from StoreManager. UpdateData() loads the stored state on its first call and refreshes the packs
 * on each call that no open window blocks. UnlockHero() only sets flags, which UpdateState() turns
 * into a request to show the offer. GetAvaibleOffer() then picks the offer, starts its time and
 * clears that request. SaveAndUpdateListener() comes last in these updates: it stores changed
 * campaign offers, recomputes data.IsNeedShow and raises Updated.
 */
#include "net/store/CampaignHeroOffer.h"

#include <fmt/chrono.h>
#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "base/json/JsonExtensions.h"
#include "base/text/EnumNames.h"
#include "battle/characters/Hero.h"
#include "battle/characters/HeroUtils.h"
#include "foundation/time/Clock.h"
#include "net/account/Account.h"
#include "net/campaign/Campaign.h"
#include "net/store/StoreManager.h"
#include "net/tutorial/TutorialManager.h"

namespace net {

using base::JsonValue;
using battle::HeroEnum;
using foundation::Now;

namespace {

// The heroes whose packs are offered. If there are several offers, the lowest number is shown first.
constexpr std::pair<HeroEnum, int32_t> towerUnlockHeroIndex[] = {
    {HeroEnum::Knight, 0}, {HeroEnum::Axeman, 2},  {HeroEnum::Fire_Mage, 4}, {HeroEnum::Arbalester, 11},
    {HeroEnum::Rogue, 16}, {HeroEnum::Archer, 24}, {HeroEnum::Healer, 34},   {HeroEnum::Frost_Mage, 44},
};
// Must keep at least one entry, because Load() and SaveAndUpdateListener() use the front starter
// offer unchecked. The end of that first offer is the only one kept in ShownOnce.
constexpr std::pair<HeroEnum, int32_t> storeHeroIndex[] = {{HeroEnum::Frost_Mage, 0}};

constexpr const char* key = "CampaignOffer";
// The length of an offer whose pack names no time of at least one minute.
constexpr int32_t usualMinutes = 20;

// The local time in ticks of 100 ns since the year 1.
int64_t ToTicks(base::DateTime time) { return (foundation::ToLocal(time) - base::MinDateTime).count(); }
// Reverses ToTicks(). Both go through local time, so a stored value must be read back with this
// function and not as universal time.
base::DateTime FromTicks(int64_t ticks) {
    return foundation::FromLocal(base::MinDateTime + base::DateTime::duration(ticks));
}

// Accepts the hero at any place in the pack, while IsForHero() looks at the first hero alone. A
// campaign pack with Knight first and Rogue second therefore belongs to Knight's offer and not to
// Rogue's.
bool HasHero(const StoreItem& item, HeroEnum hero) {
    return item.DropInfo && std::ranges::count(item.DropInfo->heroes, hero, &DropItemModel::heroType) > 0;
}

bool IsForHero(const StoreItem& item, HeroEnum hero) {
    return item.DropInfo && !item.DropInfo->heroes.empty() && item.DropInfo->heroes.front().heroType == hero;
}

// If the player has tapped an offer, returns only that one: others may be waiting for flying rewards.
CampaignHeroOffer::Offers ThoseToShow(const CampaignHeroOffer::Offers& offers,
                                      const CampaignHeroOffer::Offer& clicked) {
    CampaignHeroOffer::Offers found;
    std::ranges::copy_if(offers, std::back_inserter(found), [&](const CampaignHeroOffer::Offer& offer) {
        return offer->isNeedShow && offer->IsAvaibleStoreItems() && (!clicked || offer == clicked);
    });
    return found;
}

// Expects offers that have packs, as ThoseToShow() returns them, because the first pack is
// dereferenced for its time.
void Activate(const CampaignHeroOffer::Offers& offers) {
    for (const auto& offer : offers) {
        // An offer that is already active keeps its end, so opening its window again doesn't
        // prolong it. Starter offers arrive here active, with their end set by UpdateStoreItems()
        // or CheckStarterPacks().
        if (!offer->active) {
            offer->active = true;
            offer->unlock = false;
            offer->timer = CampaignHeroOffer::EndOf(*offer->GetFirstStoreItemOrDefault());
        }
        // The request is fulfilled. If the offer's time is over, SaveAndUpdateListener() can set
        // it again as long as the offer stays active and has packs.
        offer->isNeedShow = false;
    }
}

// Returns null for an empty list.
CampaignHeroOffer::Offer Lowest(const CampaignHeroOffer::Offers& offers) {
    const auto lowest =
        std::ranges::min_element(offers, {}, [](const auto& offer) { return offer->towerIndex; });
    return lowest == offers.end() ? nullptr : *lowest;
}

// The offers that a player has seen since the program started.
struct ShownOnce {
    std::string player;
    bool starter = false, upgrade = false;
    // The end of the starter pack's offer, which isn't stored on the server.
    std::optional<base::DateTime> starterEnd = {};
};
// The static object outlives each CampaignHeroOffer, so a new one for the same player finds the
// flags and the starter pack's end again. A different account id resets all of them.
ShownOnce& Remembered() {
    static ShownOnce shown;
    const std::string player = Account::Instance ? Account::Instance->id : std::string();
    if (shown.player != player) shown = {player};
    return shown;
}

}  // namespace

// Removes the subscriptions from the packs, which are shared and may live longer than the offer.
CampaignHeroOffer::ItemHero::~ItemHero() { UpdateData({}); }

// The initial timer, MinDateTime, also counts as over, so callers check "active" as well.
bool CampaignHeroOffer::ItemHero::IsTimeOut() const { return timer <= Now(); }

std::shared_ptr<StoreItem> CampaignHeroOffer::ItemHero::GetFirstStoreItemOrDefault() const {
    return storeItemList.empty() ? nullptr : storeItemList.front();
}

// Replaces the packs and follows their purchases. The handler holds a weak pointer, so a
// subscription doesn't keep the offer alive, and lock() keeps it alive while Completed runs.
void CampaignHeroOffer::ItemHero::UpdateData(std::vector<std::shared_ptr<StoreItem>> items) {
    // subscriptions[i] belongs to storeItemList[i], so the old handlers must be removed before
    // either list changes.
    for (size_t i = 0; i < storeItemList.size(); i++)
        storeItemList[i]->EventPurchaseComplete.Remove(subscriptions[i]);
    subscriptions.clear();
    storeItemList = std::move(items);
    for (const auto& item : storeItemList)
        subscriptions.push_back(item->EventPurchaseComplete.Add(nullptr, [self = weak_from_this()] {
            if (const auto offer = self.lock()) offer->Completed(*offer);
        }));
}

// Ends the offer but leaves its packs in place. The timer only ever moves back: an end in 10
// minutes becomes now, while an end an hour ago stays as it is.
void CampaignHeroOffer::ItemHero::Break() {
    timer = std::min(timer, Now());
    unlock = active = isNeedShow = false;
}

std::string CampaignHeroOffer::ItemHero::ToString() const {
    return fmt::format("id: {} unlock: {} active: {} timer: {:%F %T} isNeedShow: {}", base::EnumName(id),
                       unlock, active, std::chrono::floor<std::chrono::seconds>(foundation::ToLocal(timer)),
                       isNeedShow);
}

CampaignHeroOffer::Offer CampaignHeroOffer::Data::GetStarterPackItemStore(HeroEnum hero) const {
    const auto found =
        std::ranges::find(starterPackOfferHeroes, hero, [](const Offer& offer) { return offer->id; });
    return found == starterPackOfferHeroes.end() ? nullptr : *found;
}

CampaignHeroOffer::CampaignHeroOffer() {
    const auto make = [this](const auto& heroes, Offers& offers) {
        for (const auto& [hero, tower] : heroes) {
            offers.push_back(std::make_shared<ItemHero>(hero, tower));
            // Buying any pack of the offer ends the whole offer. The handler holds a plain "this",
            // which is why the destructor clears Completed.
            offers.back()->Completed.Add(nullptr, [this](ItemHero& offer) { Break(offer); });
        }
    };
    make(towerUnlockHeroIndex, data.campaignOfferHeroes);
    make(storeHeroIndex, data.starterPackOfferHeroes);
}

// Unsubscribes from the offers, because a window may keep one of them alive.
CampaignHeroOffer::~CampaignHeroOffer() {
    for (const Offers* offers : {&data.campaignOfferHeroes, &data.starterPackOfferHeroes})
        for (const Offer& offer : *offers) offer->Completed.Clear();
}

// With AddMinutesToTimer at 45 the offer ends in 45 minutes. If it is missing, 0 or negative, the
// offer ends in 20.
base::DateTime CampaignHeroOffer::EndOf(const StoreItem& pack) {
    const int32_t minutes = pack.AddMinutesToTimer.value_or(0);
    return Now() + std::chrono::minutes(minutes >= 1 ? minutes : usualMinutes);
}

// Returns a reference so that callers can set the flag. It points into the static object of
// Remembered() and reads as false again after a change of player.
bool& CampaignHeroOffer::IsShownOnceStarterPack() { return Remembered().starter; }
bool& CampaignHeroOffer::IsShownOnceUpgradePack() { return Remembered().upgrade; }

// Does nothing while an offer's window is open, so the packs on display aren't exchanged by this
// call.
void CampaignHeroOffer::UpdateData() {
    if (IsWindowShown) return;
    if (IsInit) {
        IsInit = false;
        // Must come before UpdateStoreItems(), which ends offers without packs. Loading afterwards
        // could make such an offer active again.
        Load();
        UpdateStoreItems();
        CheckIsNeedShow();
    } else {
        UpdateStoreItems();
        // No check for packs is needed here, because UpdateStoreItems() has just made the offers
        // without packs inactive.
        for (const Offers* offers : {&data.campaignOfferHeroes, &data.starterPackOfferHeroes})
            for (const Offer& offer : *offers)
                if (offer->active && offer->IsTimeOut()) offer->isNeedShow = true;
    }
    SaveAndUpdateListener();
}

// Waits for the first UpdateData(): saving earlier would write the initial state over the stored
// one. During the tutorial the flags of UnlockHero() simply stay set for a later call.
void CampaignHeroOffer::UpdateState() {
    if (IsInit || TutorialManager::IsTutorialActive()) return;
    CheckIsNeedShow();
    SaveAndUpdateListener();
}

// Heroes without an entry in the table are ignored. Clearing "active" lets Activate() give the
// offer a fresh time, even if an earlier offer for this hero was still running. Nothing is saved
// here, as UpdateState() does that.
void CampaignHeroOffer::UnlockHero(const battle::Hero& hero) {
    for (const Offer& offer : data.campaignOfferHeroes) {
        if (offer->id != hero.heroType) continue;
        offer->unlock = true;
        offer->active = offer->isNeedShow = false;
    }
}

// Takes the starter offer's end from memory and the campaign offers from the account's cache.
// Offers that the stored text doesn't mention keep their present state.
void CampaignHeroOffer::Load() {
    if (const auto end = Remembered().starterEnd) {
        data.starterPackOfferHeroes.front()->active = true;
        data.starterPackOfferHeroes.front()->timer = *end;
    }
    // This text is also what SaveAndUpdateListener() compares with, so an unchanged state isn't
    // written again.
    saved = Account::Instance->GetCachedString(key, "");
    if (saved.empty()) return;
    const base::JsonDocument document(saved);
    GetArray(document.Root(), "heroes", [&](JsonValue entry) {
        HeroEnum hero{};
        GetStringValue(entry, "id",
                       [&](std::string_view name) { hero = battle::HeroUtils::ParseType(name); });
        for (const Offer& offer : data.campaignOfferHeroes) {
            if (offer->id != hero) continue;
            GetBool(entry, "u", offer->unlock);
            GetBool(entry, "a", offer->active);
            // Starts from the present timer, so that the offer keeps its end if GetLong() stores
            // nothing.
            int64_t ticks = ToTicks(offer->timer);
            GetLong(entry, "t", ticks);
            offer->timer = FromTicks(ticks);
        }
    });
}

// Gives each offer its current packs and ends those that have none left. It also runs right before
// an offer is chosen, so a pack that has left the shop can't be returned.
void CampaignHeroOffer::UpdateStoreItems() {
    StoreManager& store = *Account::Instance->storeManager;
    for (const Offer& offer : data.campaignOfferHeroes) {
        std::vector<std::shared_ptr<StoreItem>> items;
        // A campaign offer can hold several packs. The first in the group's order is the one whose
        // time Activate() uses.
        std::ranges::copy_if(store.GetGroup("campaign"), std::back_inserter(items),
                             [&](const auto& item) { return IsForHero(*item, offer->id); });
        offer->UpdateData(items);
        if (items.empty()) offer->Break();
    }
    for (const Offer& offer : data.starterPackOfferHeroes) {
        const auto& group = store.GetGroup("starter");
        // A starter offer takes just one pack, which needs both the matching view type and the
        // hero somewhere in its contents.
        const auto found = std::ranges::find_if(group, [&](const auto& item) {
            return item->ViewType == "starter" && HasHero(*item, offer->id);
        });
        if (found == group.end()) {
            offer->UpdateData({});
            offer->Break();
            continue;
        }
        offer->UpdateData({*found});
        // If the pack has no ValidTime, CheckStarterPacks() sets the end when the offer starts.
        if ((*found)->ValidTime) offer->timer = *(*found)->ValidTime;
    }
}

// Requests the starter offer at most once per player while the program runs, since the flag it
// checks is the one it sets.
void CampaignHeroOffer::CheckStarterPacks() {
    const auto& account = Account::Instance;
    const auto* const last = account->campaign->LastTower;
    // The last tower's index must have reached StarterOffer: with StarterOffer at 5, index 5
    // passes (5 < 6) and index 4 doesn't (5 < 5).
    const bool isFarEnough = last && account->StarterOffer < last->Index + 1;
    for (const Offer& offer : data.starterPackOfferHeroes) {
        if (!offer->IsAvaibleStoreItems() || IsShownOnceStarterPack() ||
            TutorialManager::IsTutorialActive() || !isFarEnough)
            continue;
        IsShownOnceStarterPack() = data.IsNeedShowStarterPack = true;
        offer->isNeedShow = true;
        // The time starts here and not in Activate(), which skips active offers. An offer restored
        // by Load() is already active and keeps its end, and a ValidTime was copied by
        // UpdateStoreItems().
        if (!offer->active && !offer->GetFirstStoreItemOrDefault()->ValidTime)
            offer->timer = EndOf(*offer->GetFirstStoreItemOrDefault());
        offer->active = true;
    }
}

// Requests a window for heroes who have just joined and for active offers whose time is over. A
// running offer needs none.
void CampaignHeroOffer::CheckIsNeedShow() {
    CheckStarterPacks();
    for (const Offer& offer : data.campaignOfferHeroes) {
        // A hero who has just joined takes precedence over the timer. "unlock" stays set until
        // Activate() starts the offer's time.
        if (offer->unlock) {
            offer->active = false;
            offer->isNeedShow = offer->IsAvaibleStoreItems();
        } else if (offer->IsAvaibleStoreItems() && offer->active && offer->IsTimeOut()) {
            offer->isNeedShow = true;
        }
    }
}

// Starter offers win over campaign offers, and among equals the lowest index wins. The time starts
// for all that wait, not just for the one returned: with Knight (0) and Rogue (16) waiting, Knight
// is returned and Rogue's time runs too. A set Clicked narrows the choice to that offer.
CampaignHeroOffer::Offer CampaignHeroOffer::GetAvaibleOffer() {
    UpdateStoreItems();
    const Offers starters = ThoseToShow(data.starterPackOfferHeroes, Clicked);
    const Offers others = ThoseToShow(data.campaignOfferHeroes, Clicked);
    Activate(starters);
    Activate(others);
    SaveAndUpdateListener();
    return starters.empty() ? Lowest(others) : Lowest(starters);
}

// Works like GetAvaibleOffer() for the starter offers alone, so it starts no campaign offer's
// time.
CampaignHeroOffer::Offer CampaignHeroOffer::GetAvaibleOfferStarterPack() {
    UpdateStoreItems();
    const Offers starters = ThoseToShow(data.starterPackOfferHeroes, Clicked);
    Activate(starters);
    SaveAndUpdateListener();
    return Lowest(starters);
}

// Sets isNeedShow again, because Activate() cleared it when the window first opened and
// ThoseToShow() would otherwise skip the offer. The timer isn't touched. The offer must be owned
// by a shared_ptr, as those made in the constructor are.
void CampaignHeroOffer::ClickedButton(ItemHero& offer) {
    Clicked = offer.shared_from_this();
    data.IsNeedShow = offer.isNeedShow = true;
}

void CampaignHeroOffer::TimeOutOffer(ItemHero& offer) {
    if (offer.active) offer.isNeedShow = !IsWindowShown;
    SaveAndUpdateListener();
}

// Without packs the offer fails the check in SaveAndUpdateListener(), so it isn't requested again
// there.
void CampaignHeroOffer::Break(ItemHero& offer) {
    offer.UpdateData({});
    offer.Break();
    SaveAndUpdateListener();
}

// Starter offers and isNeedShow are left out: the starter's end is kept in ShownOnce, and
// CheckIsNeedShow() derives isNeedShow from the stored values. The short keys must match those in
// Load().
std::string CampaignHeroOffer::Serialize() const {
    base::JsonWriter writer;
    WriteObject(writer, [&] {
        WriteArray(writer, "heroes", [&] {
            for (const Offer& offer : data.campaignOfferHeroes)
                WriteObject(writer, [&] {
                    WriteProperty(writer, "id", base::EnumName(offer->id));
                    WriteProperty(writer, "u", offer->unlock);
                    WriteProperty(writer, "a", offer->active);
                    WriteProperty(writer, "t", ToTicks(offer->timer));
                });
        });
    });
    return writer.ToString();
}

void CampaignHeroOffer::SaveAndUpdateListener() {
    // Compares the whole text, so the cache is written only if a stored value has changed.
    if (std::string now = Serialize(); now != saved) {
        saved = std::move(now);
        Account::Instance->SetCached(key, saved);
    }
    const Offer& starter = data.starterPackOfferHeroes.front();
    Remembered().starterEnd = starter->active ? std::optional(starter->timer) : std::nullopt;
    // Computed anew each time. The loops stop at the first offer that needs its window, with
    // campaign offers checked before starter offers, and later offers keep their own flags.
    data.IsNeedShow = false;
    for (const Offers* offers : {&data.campaignOfferHeroes, &data.starterPackOfferHeroes}) {
        for (const Offer& offer : *offers) {
            if (data.IsNeedShow || !offer->IsAvaibleStoreItems()) continue;
            if (!offer->isNeedShow && !(offer->active && offer->IsTimeOut())) continue;
            offer->isNeedShow = data.IsNeedShow = true;
        }
    }
    // Held back while a window is open. The UpdateData() call after the window closes catches up.
    if (!IsWindowShown) Updated(data);
}

void CampaignHeroOffer::StackOffersTest() {
    base::DateTime end = Now() + std::chrono::hours(30);
    for (const Offer& offer : data.campaignOfferHeroes) {
        if (!offer->IsAvaibleStoreItems()) continue;
        offer->active = true;
        offer->unlock = offer->isNeedShow = false;
        // exchange() returns the old end and moves it on, so the offers with packs end after 30,
        // 35, 40 hours and so on. Skipped offers leave no gap.
        offer->timer = std::exchange(end, end + std::chrono::hours(5));
    }
    SaveAndUpdateListener();
}

// Leaves the packs and the starter offers alone, so UnlockHero() can start a campaign offer again
// afterwards.
void CampaignHeroOffer::SkipAllOffers() {
    for (const Offer& offer : data.campaignOfferHeroes) {
        offer->active = offer->unlock = offer->isNeedShow = false;
        offer->timer = Now();
    }
    SaveAndUpdateListener();
}

}  // namespace net
