/*
 * Shows the account's piggy bank as a shop card, with an animated progress bar and a screen that
 * explains it. UpdateAccountData is the card's entry point: it binds the card to the bank's
 * product, then refreshes the bar, the texts and the advertisement button. UpdateBar compares the
 * bank with the values shown last and either sets PiggyBankView at once or lets it animate the
 * gain. Taps are checked against the bank's current state, and clickProcess keeps a second
 * advertisement from starting while one is being handled.
 */
#include "meta/store/PiggyBank.h"

#include <fmt/format.h>

#include "engine/text/Localization.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/shell/IRewardedAds.h"
#include "net/store/PiggyBankManager.h"
#include "net/store/StoreManager.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/dialogs/UIControlStack.h"

using foundation::ObjectExtensions::Find;
using net::IRewardedAds;
using ui::FlowTooltip;

namespace meta {

ENGINE_TYPE(PiggyBankView);
ENGINE_TYPE(UIPiggyBankStoreItem);
ENGINE_TYPE(UIPiggyBankScreen);

namespace {

// Returns null while there is no account, so callers check the result before they use it.
std::shared_ptr<net::PiggyBankManager> GetBank() {
    return net::Account::Instance ? net::Account::Instance->piggyBankManager : nullptr;
}

std::string Translate(std::string_view term, const char* otherwise) {
    return engine::Engine::Get().localization.Translate(term).value_or(otherwise);
}

// Formats the bar's text: 30 of 50 gives "30/50", while 50 of 50 puts the translated "full" label
// before "50/50".
std::string Describe(int64_t current, int64_t required) {
    const std::string amount = fmt::format("{}/{}", current, required);
    return current < required
               ? amount
               : fmt::format("{}: {}", Translate("PIGGY_PROGRESS_FULL", "PIGGY BANK FULL"), amount);
}

}  // namespace

void PiggyBankView::Init(int32_t current, int32_t required) {
    progressBar->SetTextFormatFunction(Describe);
    progressBar->UpdateProgressInstant(current, required, true);
    highlightObject->SetActive(current >= required);
}

// The added amount and the falling gem belong to the animation, so they stay hidden until
// AnimateProgress() turns them on.
void PiggyBankView::OnEnabled() {
    addText->GetSceneObject().SetActive(false);
    gem->GetSceneObject().SetActive(false);
}

engine::Sequence PiggyBankView::AnimateProgress(int32_t next, bool isCompleted) {
    constexpr float fadeIn = 0.35f, stay = 0.7f, fadeOut = 0.5f;
    // Read the old value before SetValue() replaces it: going from 30 to 45 shows +15.
    addText->SetText(fmt::format("+{}<sprite name=\"Gems\">", next - progressBar->GetCurrentValue()));
    addText->GetSceneObject().SetActive(true);
    addTextGroup->SetAlpha(0);
    if (soundPlayer) soundPlayer->Play(piggyFullClip.Get());
    progressBar->SetValue(next, true);
    // A sequence that is still running would move the same gem and fade the same text as the new
    // one.
    tween.Kill();
    gem->GetSceneObject().SetActive(true);
    gem->SetAnchoredPosition({0, figure->GetSize().y * 0.6f});
    tween = engine::MakeSequence();
    tween.Append(engine::TweenAnchoredPosition(gem, {0, 0}, fadeIn).SetEase(engine::Ease::InQuad));
    // The gem disappears as it lands, just before the figure's punch.
    tween.AppendCallback(this, [this] { gem->GetSceneObject().SetActive(false); });
    tween.Append(engine::PunchScale(figure.Get(), glm::vec3(0.15f), fadeIn, 4));
    tween.Insert(0.1f, engine::TweenAlpha(addTextGroup, 1, fadeIn));
    // The text stays until the bar has finished and 0.7 seconds more. If the bar takes 0.5
    // seconds, the fade begins at 1.2.
    tween.Insert(progressBar->GetAnimationDuration() + stay, engine::TweenAlpha(addTextGroup, 0, fadeOut));
    if (isCompleted) tween.AppendCallback(this, [this] { highlightObject->SetActive(true); });
    return tween;
}

void UIPiggyBankStoreItem::OnEnabled() {
    UIStoreItemBase::OnEnabled();
    if (const auto ads = Find<IRewardedAds>())
        ads->AvailableEvent().Add<&UIPiggyBankStoreItem::RefreshAdButton>(this);
}

// Mirrors OnEnabled(), so that a disabled card no longer reacts to changes in the availability of
// advertisements.
void UIPiggyBankStoreItem::OnDisabled() {
    UIStoreItemBase::OnDisabled();
    if (const auto ads = Find<IRewardedAds>())
        ads->AvailableEvent().Remove<&UIPiggyBankStoreItem::RefreshAdButton>(this);
}

void UIPiggyBankStoreItem::UpdateAccountData() {
    const auto bank = GetBank();
    if (!bank) return;
    // Bind the card again only when it has no item yet or the bank now sells a different product.
    if (!Data() || Data()->Id != bank->productId)
        Initialize(net::Account::Instance->storeManager->GetOrCreateStoreItem(bank->productId));
    UpdateBar();
    timer->SetTargetTime(bank->validTime);
    adText->SetText(fmt::format("<sprite name=\"Ad\">+{}<sprite name=\"Gems\">", bank->adsGems));
    levelText->SetText(fmt::format("{}: {}", Translate("HERO_UPGRADE/LEVEL", "Level"), bank->level));
    RefreshAdButton();
}

void UIPiggyBankStoreItem::UpdateBar() {
    const auto bank = GetBank();
    // A changed capacity or a drop in gems means a different piggy bank, so the bar jumps instead
    // of animating. With 40 of 100 shown, 60 of 100 may animate, but 10 of 100 may not. The empty
    // savedMax differs from any capacity, so the first update jumps too.
    const bool isAnother = savedMax != bank->required || bank->current < savedCurrent;
    if (isAnother || !bank->ShouldAnimateValue) {
        view->Init(bank->current, bank->required);
    } else if (bank->current != savedCurrent) {
        // Clear the flag so that the gain is animated only once, even if the account data is
        // refreshed again.
        bank->ShouldAnimateValue = false;
        view->AnimateProgress(bank->current, bank->IsFull());
    }
    savedMax = bank->required;
    savedCurrent = bank->current;
}

// The advertisement is only offered while the piggy bank is more than half full.
void UIPiggyBankStoreItem::RefreshAdButton() {
    const auto bank = GetBank();
    if (!bank) return;
    const auto ads = Find<IRewardedAds>();
    // The division drops the remainder: with a capacity of 25 the half is 12, so the offer starts
    // at 13 gems.
    const bool isOffered = bank->current > bank->required / 2 && bank->adsCount > 0;
    adButton->GetSceneObject().SetActive(isOffered);
    // The waiter covers an advertisement in progress, a missing service and one that isn't ready.
    adButton->SetWaiterActive(clickProcess || !ads || !ads->IsReady());
    gemCurrentText->GetSceneObject().SetActive(!isOffered);
    gemCurrentText->SetText(fmt::format("<sprite name=\"Gems\">{}", bank->current));
}

void UIPiggyBankStoreItem::SetBusy(bool value) {
    clickProcess = value;
    RefreshAdButton();
}

void UIPiggyBankStoreItem::ClickAd() {
    const auto bank = GetBank();
    const auto ads = Find<IRewardedAds>();
    if (clickProcess || !bank || !ads) return;
    if (bank->IsFull()) {
        FlowTooltip::ShowHint(FlowTooltip::PIGGY_FULL);
    } else if (bank->adsCount < 1) {
        FlowTooltip::ShowHint(FlowTooltip::AD_SHOP_REWARD);
    } else {
        SetBusy(true);
        // The event goes to Show() and, through the callback, on to GetAd(). It merely clears the
        // flag and refreshes the button, so raising it twice leaves the same state.
        const engine::Event<> done(this, [this] { SetBusy(false); });
        ads->Show(net::AdType::Piggy, done, {nullptr, [done] { net::PiggyBankManager::GetAd(done); }});
    }
}

// The purchase starts only with a full bank. A missing bank gets the same hint as one that isn't
// full.
void UIPiggyBankStoreItem::ClickPurchase() {
    const auto bank = GetBank();
    if (bank && bank->IsFull())
        InitiatePurchase();
    else
        FlowTooltip::ShowHint(FlowTooltip::PIGGY_EMPTY);
}

void UIPiggyBankStoreItem::Click() {
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    stack.LockInterfaceAuto(stack.Create<UIPiggyBankScreen>(ui::DialogMode::FullscreenTransparent));
}

void UIPiggyBankStoreItem::OnUpdateData() {
    UIStoreItemBase::OnUpdateData();
    // The price stays hidden while the item is initialising.
    const bool isReady = Data()->State != net::StoreItemState::Initialising;
    priceText->GetSceneObject().SetActive(isReady);
    if (isReady) priceText->SetText(Data()->LocalizedPriceString());
}

void UIPiggyBankScreen::OnStart() {
    // The tweens run before the check for a bank, so the screen appears even without one.
    for (const auto& tween : tweens) tween->Show(true);
    const auto bank = GetBank();
    if (!bank) return;
    timer->SetTargetTime(bank->validTime);
    // Exactly one of the two descriptions is active, depending on whether the bank is full.
    descText->SetActive(!bank->IsFull());
    descFullText->SetActive(bank->IsFull());
}

}  // namespace meta
