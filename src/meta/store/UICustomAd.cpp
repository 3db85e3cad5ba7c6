/*
 * Runs an advertisement for a pack of our own shop, with a countdown that ends by showing the exit
 * button. Init takes the first pack of a group, creates its card and subscribes to the pack, whose
 * events then refresh the price and the button or close the screen after a purchase. The reward is
 * raised when hiding has completed, or later if a chest comes first. OnDestroyed removes the
 * subscriptions that Init made.
 */
#include "meta/store/UICustomAd.h"

#include "engine/Engine.h"
#include "engine/text/Localization.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/settings/ApplicationSettings.h"
#include "meta/rewards/UIOpenChestControl.h"
#include "meta/store/StoreAssetsController.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/store/StoreManager.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {

ENGINE_TYPE(UICustomAd);

namespace {

// Whether the chest of a bought pack can open immediately. If not, it opens only when the screen that has
// requested the advertisement is closed, so the reward for watching must not wait for the chest.
bool MayPackOpen() {
    const ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    return !stack.IsInterfaceLocked() && !stack.GetControl<UIOpenChestControl>();
}

// Raises the reward the next time a UIOpenChestControl closes. The event is static, so no
// particular chest has to exist yet.
void AwardAfterChest(const engine::Event<>& reward) {
    auto& closed = UIOpenChestControl::StaticEventClose;
    // The handler must know its own subscription to remove it, but Add returns that only after the
    // handler has been made. Both therefore share this object, which is filled in by the
    // assignment.
    const auto waiting = std::make_shared<engine::Subscription>();
    *waiting = closed.Add(nullptr, [waiting, reward](UIOpenChestControl&) {
        UIOpenChestControl::StaticEventClose.Remove(*waiting);
        reward();
    });
}

}  // namespace

void UICustomAd::Init(const std::string& adsName, bool hasTimer) {
    const auto& account = net::Account::Instance;
    // With nothing to advertise, the player may leave immediately. data stays null, which ClickBuy
    // and OnDestroyed check for.
    if (!account || account->storeManager->GetGroup(adsName).empty()) {
        messageObject->SetActive(false);
        return AllowToClose();
    }
    data = account->storeManager->GetGroup(adsName).front();
    // Asked before a purchase can happen. Once the pack's own chest is on the stack, GetControl
    // would find it and the answer would be false.
    opensPack = MayPackOpen();
    if (UIStoreItem* const card = CreateStoreCard(*data, *containerRect)) {
        // Set before Initialize, so that the drawing done there already leaves out the price. This
        // screen shows it in priceText.
        card->SetHidePrice(true);
        card->Initialize(data);
    }
    const auto message = engine::Engine::Get().localization.Translate("INAPP_INFO/" + data->Id);
    messageObject->SetActive(message && !message->empty());
    messageText->SetText(message.value_or(""));
    StartCountdown(hasTimer);
    data->EventPurchaseComplete.Add<&UICustomAd::HandlePurchase>(this);
    data->EventUpdated.Add<&UICustomAd::Refresh>(this);
    Refresh();
    REPORT(ShowOfferAds, "AdsFree");
}

void UICustomAd::StartCountdown(bool hasTimer) {
    constexpr float debugSeconds = 4, atOnce = 0.1f;
    const bool isDebug = foundation::ApplicationSettings::IsDebugActive.Value();
    const auto seconds = static_cast<float>(net::Account::Instance->SelfAdDuration);
    // The share grows evenly from 0 to 1: with a SelfAdDuration of 20, the circle is half full
    // after 10 seconds. Debug mode shortens this to 4 seconds. Without a timer the tween still
    // runs, for 0.1 seconds, so that the exit button appears by the same path.
    tween = engine::TweenValue(this, 0, 1, hasTimer ? (isDebug ? debugSeconds : seconds) : atOnce,
                               [this](float share) { circleProgress->SetFillAmount(share); })
                .SetEase(engine::Ease::Linear)
                .OnComplete(this, [this] { AllowToClose(); });
}

void UICustomAd::AllowToClose() {
    circleProgress->GetSceneObject().SetActive(false);
    exitButton->SetActive(true);
}

void UICustomAd::Refresh() {
    priceText->SetText(data->LocalizedPriceString());
    const bool isAvailable = data->State == net::StoreItemState::Available;
    button->SetInteractable(isAvailable);
    buttonImage->SetMaterial(isAvailable ? nullptr : grayMaterial.Get());
}

void UICustomAd::ClickBuy() {
    if (data) data->Purchase();
}

// A purchase closes the screen even during the countdown. isBought is kept for OnHideComplete,
// which decides when to reward.
void UICustomAd::HandlePurchase() {
    isBought = true;
    Hide();
}

void UICustomAd::OnHideComplete(bool animated) {
    UIControl::OnHideComplete(animated);
    // Taking the event out leaves OnReward empty, so a repeated call has no listeners to reward
    // again. The reward doesn't depend on a purchase, nor on a pack having been found.
    const auto reward = std::exchange(OnReward, {});
    if (isBought && opensPack) return AwardAfterChest(reward);
    reward();
}

void UICustomAd::OnDestroyed() {
    // The callbacks of the tween use this object, so it must not outlive the screen.
    tween.Kill();
    if (data) {
        data->EventPurchaseComplete.Remove<&UICustomAd::HandlePurchase>(this);
        data->EventUpdated.Remove<&UICustomAd::Refresh>(this);
    }
    UIControl::OnDestroyed();
}

}  // namespace meta
