#include "meta/offers/HeroOffers.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/core/Log.h"
#include "meta/map/MapControl.h"
#include "meta/offers/UICampaignHeroOffer.h"
#include "net/account/Account.h"
#include "ui/controls/UIControlFaders.h"
#include "ui/dialogs/UIControlStack.h"

using net::CampaignHeroOffer;

namespace meta {

namespace {

using Offer = CampaignHeroOffer::Offer;
using Pack = std::shared_ptr<net::StoreItem>;
using ViewType = UICampaignHeroOffer::ViewType;

CampaignHeroOffer& Offers() { return *net::Account::Instance->offerManager; }

// The window grows out of the button and shrinks back into it. Without a button it stays in place.
template <class Window>
void Open(const Offer& offer, ViewType type, engine::Transform* button) {
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    const auto fill = [&](Window& window) {
        // Set here, because Show() first completes the hiding of the previous window, which resets the flag.
        Offers().IsWindowShown = true;
        stack.LockInterfaceAuto(window, {nullptr, [] { Offers().IsWindowShown = false; }},
                                {nullptr, [] { Offers().UpdateData(); }});
        auto& fader = *window.GetSceneObject().template FindComponent<ui::UIControlFaderScalePosition>();
        fader.attachTransform = button;
        fader.IsShowFromAttach = fader.IsHideToAttach = button != nullptr;
        window.Init(offer, type);
    };
    if (stack.Show<Window>(ui::DialogMode::FullscreenTransparent, fill)) return;
    Offers().IsWindowShown = false;
    // Drop an expired offer, because it would be due again in the next frame.
    offer->IsTimeOut() ? Offers().Break(*offer) : Offers().UpdateData();
}

engine::Transform* FindButton(const Offer& offer) {
    return MapControl::Instance ? &MapControl::Instance->OfferPanel().GetTransformButton(offer) : nullptr;
}

void OpenStarter(const Offer& offer, ViewType type, engine::Transform* button) {
    CampaignHeroOffer::IsShownOnceStarterPack() = true;
    Offers().data.IsNeedShowStarterPack = false;
    Open<UICampaignHeroOfferStarterPack>(offer, type, button);
}

// Drops an offer that no window can show, because it would be due again and again.
void Refuse(const Offer& offer) {
    engine::LogError(fmt::format("No window shows the offer of {} packs, the first with the view \"{}\"",
                                 offer->StoreItemsCount(), offer->GetFirstStoreItemOrDefault()->ViewType));
    Offers().Break(*offer);
}

// Wraps a pack that the shop sells without an offer, because the window needs one.
Offer MakeOffer(const Pack& pack, battle::HeroEnum hero) {
    const auto offer = std::make_shared<CampaignHeroOffer::ItemHero>(hero, 0);
    offer->UpdateData({pack});
    offer->timer = pack->ValidTime.value_or(CampaignHeroOffer::EndOf(*pack));
    return offer;
}

void ShowUpgradeInStore() {
    CampaignHeroOffer::Data& data = Offers().data;
    const Pack pack = data.cursorStoreOfferUpgradePack;
    if (!std::exchange(data.IsNeedShowUpgradePack, false) || !pack || !pack->DropInfo ||
        pack->DropInfo->heroes.empty())
        return;
    Open<UICampaignHeroOffer>(
        MakeOffer(pack, pack->DropInfo->heroes.front().heroType),
        pack->ViewType == "upgrade" ? ViewType::StoreLegendary : ViewType::StoreLegend_195, nullptr);
}

void ShowStarterInStore() {
    CampaignHeroOffer::Data& data = Offers().data;
    const Pack pack = data.cursorStoreOfferStarterPack;
    constexpr auto hero = battle::HeroEnum::Frost_Mage;
    if (!std::exchange(data.IsNeedShowStarterPack, false) || !pack || !pack->DropInfo ||
        !std::ranges::count(pack->DropInfo->heroes, hero, &net::DropItemModel::heroType))
        return;
    // Don't let the map open a window for the same pack as well.
    if (const Offer own = data.GetStarterPackItemStore(hero)) own->isNeedShow = false;
    OpenStarter(MakeOffer(pack, hero), ViewType::StoreStarterPack, nullptr);
}

}  // namespace

void HeroOffers::ShowOnMap() {
    if (!std::exchange(Offers().data.IsNeedShow, false)) return;
    const Offer offer = Offers().GetAvaibleOffer();
    if (!offer) return;
    const std::string& view = offer->GetFirstStoreItemOrDefault()->ViewType;
    const bool isUpgrade = view == "upgrade";
    if (offer->StoreItemsCount() == 2 && isUpgrade)
        Open<UICampaignHeroOfferDouble>(offer, ViewType::CampaignHero, FindButton(offer));
    else if (offer->StoreItemsCount() != 2 && view == "starter")
        OpenStarter(offer, ViewType::CampaignHero, FindButton(offer));
    else if (offer->StoreItemsCount() != 2 && (isUpgrade || view == "upgrade_195"))
        Open<UICampaignHeroOffer>(offer, ViewType::CampaignHero, FindButton(offer));
    else
        Refuse(offer);
}

// Shows starter packs only. All other offers wait until the player is on the map.
void HeroOffers::ShowInSurvival(const engine::SceneObject& page) {
    const auto& starters = Offers().data.starterPackOfferHeroes;
    if (std::ranges::none_of(starters, [](const Offer& offer) { return offer->isNeedShow; })) return;
    const Offer offer = Offers().GetAvaibleOfferStarterPack();
    auto* const button = page.FindComponentBelow<OfferUpgradeHeroButton>();
    if (offer) OpenStarter(offer, ViewType::CampaignHero, button ? &button->GetTransform() : nullptr);
}

void HeroOffers::ShowInStore() {
    ShowUpgradeInStore();
    if (!Offers().IsWindowShown) ShowStarterInStore();
}

}  // namespace meta
