/*
 * Shows the offer of triple energy in four battle modes and activates it. EnableMode draws the
 * offer from the account's state, while OnClick leads through an advertisement or a price check to
 * a request to the server. Wait makes the handler of that request: it blocks further clicks until
 * the reply and turns the toggle on if the server agrees. The campaign and the arena find their
 * tower or duel by the host's current quest ID.
 */
#include "battle_host/injections/AdEnergyInjection.h"

#include "battle_host/GamePlayer.h"
#include "battle_ui/boosters/AdEnergyX3Controller.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/boosters/BoostersManager.h"
#include "net/campaign/Campaign.h"
#include "net/duels/DuelsManager.h"
#include "net/events/ClanBossEvent.h"
#include "net/shell/IRewardScreens.h"
#include "net/shell/IRewardedAds.h"
#include "net/survival/SurvivalManager.h"

using battle::GameType;
using battle_ui::AdEnergyX3Controller;
using battle_ui::EnergyX3Type;
using foundation::ObjectExtensions::Find;
using net::Account;
using net::BoostersManager;

namespace battle_host {
namespace {

// The number of the current tower, counted from 1. Empty outside the campaign.
std::string FindTowerNumber() {
    const auto* const tower =
        Account::Instance->campaign->GetTowerByQuestID(GamePlayer::Instance->GetQuestID());
    // An Index of 0 gives "1". An empty string therefore means that there is no tower, which is
    // how the callers test for one.
    return tower ? std::to_string(tower->Index + 1) : std::string();
}

// In the arena the host's quest ID is the opponent's ID. The result is null if there is no such
// duel.
std::shared_ptr<net::DuelData> FindDuel() {
    return Account::Instance->duelsManager->GetDuelById(GamePlayer::Instance->GetQuestID());
}

// An offer may lack some of its objects, so an empty reference is skipped.
void SetActive(const engine::Ref<engine::SceneObject>& object, bool value) {
    if (object) object->SetActive(value);
}
void ShowMark(AdEnergyX3Controller& offer, bool value) {
    if (offer.circleMark) offer.circleMark->GetSceneObject().SetActive(value);
}
// The price, if given, follows the text after a space. Without it the text stands alone.
void SetCaption(AdEnergyX3Controller& offer, std::string_view term,
                const foundation::PriceInfo* price = nullptr) {
    if (!offer.subtitles) return;
    const std::string text = foundation::Terms::Say(term);
    offer.subtitles->SetText(price ? text + " " + price->ToRichStringWithSpace() : text);
}

// Enables the button immediately, because an offer for gems doesn't need an advertisement.
void OfferForGems(AdEnergyX3Controller& offer, const foundation::PriceInfo& price) {
    SetCaption(offer, "X3_BUY", &price);
    offer.toggle->Activate();
}

void ShowAd(engine::Event<> rewarded) {
    // If there are no advertisements, "rewarded" never runs and nothing is activated.
    if (const auto ads = Find<net::IRewardedAds>())
        ads->Show(net::AdType::EnergyX3Campaign, {}, std::move(rewarded));
}

}  // namespace

// Needs an account, which is dereferenced before the mode is examined.
bool HasEnergyX3(GameType mode) {
    const Account& account = *Account::Instance;
    switch (mode) {
        case GameType::campaign:
            // A free booster doesn't count in an adventure, where no tower is found.
            return !FindTowerNumber().empty() && !account.boostersManager->FreeEnergyX3.empty();
        case GameType::arena: {
            const auto duel = FindDuel();
            return duel && duel->EnergyX3;
        }
        case GameType::survival:
            return account.survivalManager->EnergyX3;
        case GameType::clanBoss:
            return account.clanBossEvent && account.clanBossEvent->EnergyX3;
        default:
            return false;
    }
}

void AdEnergyInjection::EnableMode(AdEnergyX3Controller& offer, EnergyX3Type type) {
    if (!Account::Instance) return;
    // The default caption. The campaign and the arena replace it with a price when the offer costs
    // gems, so it must be set first.
    SetCaption(offer, "X3_ACTIVATE");
    switch (type) {
        case EnergyX3Type::campaign:
            return EnableCampaign(offer);
        case EnergyX3Type::arena:
            return EnableArena(offer);
        case EnergyX3Type::survival:
            return offer.toggle->SetIsOn(HasEnergyX3(GameType::survival));
        case EnergyX3Type::clanBoss:
            return offer.toggle->SetIsOn(HasEnergyX3(GameType::clanBoss));
    }
}

void AdEnergyInjection::EnableCampaign(AdEnergyX3Controller& offer) {
    // Hide the offer in adventures, which share this screen: triple energy is only for towers.
    offer.GetSceneObject().SetActive(!FindTowerNumber().empty());
    const BoostersManager& boosters = *Account::Instance->boostersManager;
    const bool isFree = HasEnergyX3(GameType::campaign);
    ShowMark(offer, !isFree);
    offer.toggle->SetIsOn(isFree);
    // -1 if the server hasn't sent a number.
    const int32_t left = boosters.AvailableEnergyX3;
    const bool isNoneLeft = left < 1 && left != -1;
    // With 3 left the mark shows 3, and with -1 it shows 0 rather than a negative number. With 0
    // left the mark isn't updated, and the caption gets the price instead.
    if (offer.circleMark && !isNoneLeft) offer.circleMark->Set(std::max(left, 0));
    SetActive(offer.backAd, !isNoneLeft);
    SetActive(offer.backBuy, left == 0);
    if (isNoneLeft) OfferForGems(offer, boosters.EnergyX3Price);
}

// The arena has no advertisements, so the counter and the advertising background are hidden and
// the price is shown from the start. The whole offer disappears if the duels manager doesn't allow
// triple energy.
void AdEnergyInjection::EnableArena(AdEnergyX3Controller& offer) {
    offer.toggle->SetIsOn(HasEnergyX3(GameType::arena));
    ShowMark(offer, false);
    SetActive(offer.backAd, false);
    SetActive(offer.backBuy, true);
    OfferForGems(offer, Account::Instance->ArenaEnergyX3Price);
    offer.GetSceneObject().SetActive(Account::Instance->duelsManager->canUseEnergyX3);
}

void AdEnergyInjection::OnClick(AdEnergyX3Controller& offer, EnergyX3Type type) {
    // An activated offer ignores clicks, so it can't be paid for twice.
    if (!Account::Instance || isWaiting || offer.IsActivated()) return;
    switch (type) {
        case EnergyX3Type::campaign:
            return OnClickCampaign(offer);
        case EnergyX3Type::arena:
            return OnClickArena(offer);
        case EnergyX3Type::survival:
            // Wait is called inside the event, so clicks are blocked only once the advertisement
            // has been rewarded. If it were called here, an advertisement closed early would leave
            // them blocked.
            return ShowAd(
                {&offer, [this, &offer] { BoostersManager::AdActivateSurvivalBooster(Wait(offer)); }});
        case EnergyX3Type::clanBoss:
            return ShowAd(
                {&offer, [this, &offer] { BoostersManager::AdActivateClanBossBooster(Wait(offer)); }});
    }
}

void AdEnergyInjection::OnClickCampaign(AdEnergyX3Controller& offer) {
    const std::string tower = FindTowerNumber();
    if (tower.empty()) return;
    // Holds its own copy of the tower number, because it may run long after the click, when an
    // advertisement or the shop is done.
    const auto activate = [this, &offer, tower] {
        BoostersManager::ActivateCampaignBooster(tower, Wait(offer));
    };
    const BoostersManager& boosters = *Account::Instance->boostersManager;
    // With 2 left the click shows an advertisement, with 0 it goes to the price check.
    if (boosters.AvailableEnergyX3 > 0)
        ShowAd({&offer, activate});
    else
        Buy(offer, boosters.EnergyX3Price, activate);
}

void AdEnergyInjection::OnClickArena(AdEnergyX3Controller& offer) {
    const auto duel = FindDuel();
    if (!duel) return;
    // The ID is copied, so the request names the duel that was clicked even if the shop comes in
    // between.
    Buy(offer, Account::Instance->ArenaEnergyX3Price,
        [this, &offer, id = duel->profile->id] { BoostersManager::AdActivateDuelBooster(id, Wait(offer)); });
}

void AdEnergyInjection::Buy(AdEnergyX3Controller& offer, const foundation::PriceInfo& price,
                            std::function<void()> activate) {
    // This only checks that the price can be met. Nothing is deducted here.
    if (Account::Instance->CheckPrice(price)) return activate();
    const auto screens = Find<net::IRewardScreens>();
    if (!screens) return;
    // The price is captured by value, because the reference may no longer be valid when the shop
    // answers. The account is then checked again, so the shop's "true" alone doesn't activate
    // anything.
    screens->ShowGemShop(price, {&offer, [price, activate = std::move(activate)](bool canPay) {
                                     if (canPay && Account::Instance->CheckPrice(price)) activate();
                                 }});
}

AdEnergyInjection::Activated AdEnergyInjection::Wait(AdEnergyX3Controller& offer) {
    // Blocks clicks from this moment, so call Wait only when passing its result straight to a
    // request. Without a reply the offer would stay blocked.
    isWaiting = true;
    return {&offer, [this, &offer](bool isAgreed) {
                // Cleared before the answer is examined, so that the player can try again after a
                // refusal.
                isWaiting = false;
                if (!isAgreed) return;
                offer.toggle->SetIsOn(true);
                ShowMark(offer, false);
            }};
}

}  // namespace battle_host
