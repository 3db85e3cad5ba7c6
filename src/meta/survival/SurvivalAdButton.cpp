/*
 * Shows the button while an advertisement ticket is available, and leads from a tap to the new
 * life. A tap disables the button and starts the advertisement, the reward callback asks the
 * server for the life, and the answer ends in TakeLife. In between, isAsking refuses further taps.
 */
#include "meta/survival/SurvivalAdButton.h"

#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/ads/AdsBonuses.h"
#include "net/shell/IRewardedAds.h"
#include "net/survival/SurvivalManager.h"

using foundation::ObjectExtensions::Find;

namespace meta {

ENGINE_TYPE(SurvivalAdButton);

void SurvivalAdButton::OnCreated() {
    adButtonTweener->showDelay = 0.8f;
    HideButton();
    // A hidden button can't be tapped, so it is made ready here for its next appearance.
    adButtonTweener->EventHideComplete.Set(this, [this] { button->SetInteractable(true); });
}

void SurvivalAdButton::OnEnabled() {
    if (const auto ads = Find<net::IRewardedAds>())
        ads->AvailableEvent().Add<&SurvivalAdButton::FollowAds>(this);
    // Undoes the disabling by an earlier tap. While a request is running, ClickAddLife still
    // refuses on account of isAsking.
    button->SetInteractable(true);
}

void SurvivalAdButton::OnDisabled() {
    if (const auto ads = Find<net::IRewardedAds>())
        ads->AvailableEvent().Remove<&SurvivalAdButton::FollowAds>(this);
}

void SurvivalAdButton::UpdateData(bool animated) {
    const auto& account = net::Account::Instance;
    if (!account || !account->survivalManager->IsAvailableAdTicket()) return HideButton();
    // An active button is left alone, so repeated updates don't start its animation again.
    if (!adButtonTweener->GetSceneObject().IsActive()) adButtonTweener->Show(animated);
}

// The button is enabled again if the player closes the advertisement early.
void SurvivalAdButton::ClickAddLife() {
    const auto ads = Find<net::IRewardedAds>();
    if (!ads || isAsking) return;
    button->SetInteractable(false);
    const auto closed = [this] {
        // If the reward came first, the button stays disabled until TakeLife. If this comes first,
        // the button is enabled until the request is answered, but isAsking blocks the tap.
        if (!isAsking) button->SetInteractable(true);
    };
    const auto rewarded = [this] {
        isAsking = true;
        net::AdsBonuses::GetFreeSurvivalLife({this, [this](bool) { TakeLife(); }});
    };
    ads->Show(net::AdType::FreeSurvivalLife, {this, closed}, {this, rewarded});
}

// Runs for either result of the request. The account decides instead: with a life in hand or no
// bonus left the button hides, and with 0 lives and 1 bonus left it stays for another try.
void SurvivalAdButton::TakeLife() {
    isAsking = false;
    button->SetInteractable(true);
    const auto& account = net::Account::Instance;
    if (account && (account->survivalManager->tickets > 0 || net::AdsBonuses::SurvivalLife.Count < 1))
        adButtonTweener->Hide(true);
}

}  // namespace meta
