/*
 * Runs the cards for free gold, experience and chests. What is left to take lives in the shared
 * AdsBonuses data, not in the card, and Refresh redraws the card whenever that data or the
 * availability of advertisements changes. A tap marks the card busy, shows an advertisement if one
 * is needed, and then requests the reward. Refresh is virtual, so events that reach FreeItem also
 * update the parts that the derived cards add.
 */
#include "meta/store/FreeItems.h"

#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/rewards/UIOpenChestControl.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/shell/IRewardedAds.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/rewards/RewardItemCreator.h"

using foundation::ObjectExtensions::Find;
using net::AdsBonuses;
using net::IRewardedAds;
using Currency = foundation::PriceInfo::CurrencyType;

namespace meta {

ENGINE_TYPE(FreeItem);
ENGINE_TYPE(FreeCurrencyItem);
ENGINE_TYPE(FreeChestItem);

void FreeItem::OnEnabled() {
    AdsBonuses::FreeBase* const data = GetData();
    // A card without data hides itself before subscribing to anything. OnDisabled and OnAppPaused
    // repeat the null check, since Refresh uses the data without one.
    if (!data) return GetSceneObject().SetActive(false);
    data->EventUpdated.Add<&FreeItem::Follow>(this);
    if (const auto ads = Find<IRewardedAds>()) ads->AvailableEvent().Add<&FreeItem::Follow>(this);
    Refresh();
}

void FreeItem::OnDisabled() {
    if (AdsBonuses::FreeBase* const data = GetData()) data->EventUpdated.Remove<&FreeItem::Follow>(this);
    if (const auto ads = Find<IRewardedAds>()) ads->AvailableEvent().Remove<&FreeItem::Follow>(this);
}

void FreeItem::OnAppPaused(bool) {
    if (GetData()) Refresh();
}

void FreeItem::Refresh() {
    const bool hasSome = GetData()->Count > 0;
    buttonDisabledObject->SetActive(!hasSome);
    buttonObject->SetActive(hasSome);
    const auto ads = Find<IRewardedAds>();
    const bool isAdReady = ads && ads->IsReady();
    // With two left but no advertisement ready, the button stays visible with a waiter on it. With
    // none left, the disabled button replaces it and there is no waiter.
    isAdButtonDisabled = !hasSome || !isAdReady;
    button->SetWaiterActive(hasSome && !isAdReady);
}

void FreeItem::SetBusy(bool value) {
    // Passing false doesn't clear this flag. Call Refresh afterwards, as the handlers below do, to
    // work it out again.
    if (value) isAdButtonDisabled = true;
    disableObject->SetActive(value);
}

void FreeItem::ShowThatNoneIsLeft() { ui::FlowTooltip::ShowHint(ui::FlowTooltip::AD_SHOP_REWARD); }

AdsBonuses::FreeCurrency* FreeCurrencyItem::GetData() const {
    if (currencyType == Currency::Gold) return &AdsBonuses::Gold;
    // Currencies other than gold and experience have no free offer, and the null makes OnEnabled
    // hide the card.
    return currencyType == Currency::Exp ? &AdsBonuses::Exp : nullptr;
}

void FreeCurrencyItem::Refresh() {
    FreeItem::Refresh();
    rewardText->SetText(GetData()->Price.ToRichString());
}

namespace {

// Requests the reward without using the card, because a purchase may have closed the list in the meantime.
void TakeReward(AdsBonuses::FreeCurrency& data) {
    // The price is copied now, so the report and the animation show what was on offer at the time
    // of the request.
    data.GetReward({nullptr, [price = data.Price](bool isGiven) {
                        if (!isGiven) return;
                        REPORT(FreeCurrency, price);
                        if (auto* const item = widgets::RewardItemCreator::CreateReward(price))
                            item->StartAnimation(false, widgets::TypeStartAnimation::ScaleFade, true);
                    }});
}

}  // namespace

void FreeCurrencyItem::Click() {
    if (!GetData()) return;
    const auto ads = Find<IRewardedAds>();
    if (isAdButtonDisabled || !ads) return ShowThatNoneIsLeft();
    SetBusy(true);
    // The first handler belongs to the card and makes it usable again. The second has no owner and
    // captures the shared data instead of the card, so the reward doesn't depend on the card.
    ads->Show(currencyType == Currency::Exp ? net::AdType::FreeExp : net::AdType::FreeGold,
              {this,
               [this] {
                   SetBusy(false);
                   Refresh();
               }},
              {nullptr, [data = GetData()] { TakeReward(*data); }});
}

void FreeChestItem::Refresh() {
    FreeItem::Refresh();
    const AdsBonuses::FreeChest& data = AdsBonuses::Chest;
    chestImage->SetSprite(chestsSprites->GetSprite(data.Chest));
    // FreeItem::Refresh has just set buttonObject by the count alone. This corrects it, so it has
    // to come second: at most one of the two buttons is visible, depending on HasAd.
    buttonObject->SetActive(data.Count > 0 && !data.HasAd);
    buttonAdObject->SetActive(data.Count > 0 && data.HasAd);
    countText->GetSceneObject().GetParent()->SetActive(data.Count > 0);
    countText->SetText(std::to_string(data.Count));
}

void FreeChestItem::Click() {
    const AdsBonuses::FreeChest& data = AdsBonuses::Chest;
    // Ignore taps while the previous one is being processed.
    if (disableObject->IsActive()) return;
    // A chest that needs no advertisement ignores isAdButtonDisabled, so it can be taken even when
    // no advertisement is ready.
    if (data.Count == 0 || (data.HasAd && isAdButtonDisabled)) return ShowThatNoneIsLeft();
    SetBusy(true);
    const auto ads = Find<IRewardedAds>();
    if (!data.HasAd || !ads) return TakeChest();
    ads->Show(net::AdType::FreeChest,
              {this,
               [this] {
                   SetBusy(false);
                   Refresh();
               }},
              {this, [this] { TakeChest(); }});
}

// If the server refuses, the card stays as it is.
void FreeChestItem::TakeChest() {
    AdsBonuses::GetFreeChest({this, [this](const net::Chest* chest) {
                                  // Frees the card on both outcomes, before the chest opens;
                                  // otherwise a refusal would leave it blocked.
                                  SetBusy(false);
                                  Refresh();
                                  if (chest) UIOpenChestControl::Open(*chest);
                              }});
}

}  // namespace meta
