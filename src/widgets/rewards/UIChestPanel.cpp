/*
 * Shows the progress towards the next star chest, with the chest itself and a button to open it or
 * to watch an advertisement. Account updates go through HandleEventAccountUpdated(), which binds a
 * new account and changes the chest when no screen forbids it. UpdateState() then passes the
 * visible number of stars to the counter and the animator and chooses the button. The visible
 * number leaves out stars that are still flying, while the real number includes them, and the code
 * uses both. The account is held weakly, so methods lock it before use.
 */
#include "widgets/rewards/UIChestPanel.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/input/ScreenPoints.h"
#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/chests/ChestKeysManager.h"
#include "net/chests/ChestsManager.h"
#include "net/requests/ChestRequests.h"
#include "net/shell/IRewardScreens.h"
#include "net/shell/IRewardedAds.h"
#include "net/tutorial/TutorialManager.h"
#include "ui/controls/RectTransformExtension.h"
#include "ui/dialogs/UIControlStack.h"

using foundation::ObjectExtensions::Find;

namespace widgets {

ENGINE_TYPE(UIChestPanel);

namespace {

// The chest doesn't change while one of these screens is open, because the change darkens them.
constexpr const char* shownFirst[] = {"UIChallengeDescriptionScreen", "UIOpenChestControl",
                                      "GameResultScreen"};

}  // namespace

// ---- Subscriptions.

void UIChestPanel::OnCreated() {
    activeChestPanel = this;
    if (const auto& services = foundation::ObjectExtensions::GetIoC()) {
        // The newest panel takes the place of one registered earlier.
        services->Delete<ui::IChestPanel>();
        services->RegisterSingleton<ui::IChestPanel>(*this);
    }
    net::Events::EventAccountUpdated.Add<&UIChestPanel::HandleEventAccountUpdated>(this);
    // The counter raises this as its number changes, so the label follows an animated count.
    chestProgressCounter->eventUpdate.Add<&UIChestPanel::SetStarsText>(this);
}

void UIChestPanel::OnEnabled() {
    // ChangeChest() does nothing while the panel is inactive, so a change missed in that time is
    // made up for here.
    HandleEventAccountUpdated();
    // The service is kept so that OnDisabled() unsubscribes from the same object. It is null if
    // none is registered.
    ads = Find<net::IRewardedAds>();
    if (ads) ads->AvailableEvent().Add<&UIChestPanel::OnAdsAvailable>(this);
}

void UIChestPanel::OnDisabled() {
    // An inactive button doesn't hear of the release. The chest would stay pressed down.
    if (animator) OnTouchUp();
    // Otherwise the effect of the last star would play again when the panel returns.
    if (starAppearanceEffect) starAppearanceEffect->SetActive(false);
    if (ads) ads->AvailableEvent().Remove<&UIChestPanel::OnAdsAvailable>(this);
    ads = nullptr;
}

void UIChestPanel::OnDestroyed() {
    net::Events::EventAccountUpdated.Remove<&UIChestPanel::HandleEventAccountUpdated>(this);
    if (const auto last = account.lock())
        last->starsController.eventVisualChanged.Remove<&UIChestPanel::OnStarsChanged>(this);
    // Don't unregister another panel that has been registered since.
    if (Find<ui::IChestPanel>().get() == this)
        foundation::ObjectExtensions::GetIoC()->Delete<ui::IChestPanel>();
}

void UIChestPanel::HandleEventAccountUpdated() {
    const auto& present = net::Account::Instance;
    if (!present || !uiMainChest || !present->chestsManager->NextStarChestInfo()) return;
    // An expired account locks to null, which also differs from the present one and leads to a new
    // binding.
    if (account.lock() != present) Bind(present);
    ChangeChest(*present);
}

void UIChestPanel::Bind(const std::shared_ptr<net::Account>& present) {
    if (const auto last = account.lock())
        last->starsController.eventVisualChanged.Remove<&UIChestPanel::OnStarsChanged>(this);
    account = present;
    // This is the price for the label. It is renewed together with the chest, so the text doesn't
    // show the next price beside the old chest.
    safeStarChestPrice = present->chestsManager->StarChestPrice();
    present->starsController.eventVisualChanged.Add<&UIChestPanel::OnStarsChanged>(this);
    uiMainChest->UpdateChestType(false, {});
    UpdateState(false);
}

void UIChestPanel::ChangeChest(net::Account& present) {
    const auto next = present.chestsManager->nextStarsChestType;
    const auto stack = ui::UIControlStack::GetActive();
    if (!IsActive() || uiMainChest->GetCurrentChestType() == next) return;
    const auto covers = [&](const char* screen) { return stack->HasControl(screen); };
    // A change refused here isn't queued. The type still differs, so the next call of
    // HandleEventAccountUpdated() tries again. Without a control stack nothing holds the change
    // back.
    if (stack && (stack->IsInterfaceLocked() || std::ranges::any_of(shownFirst, covers))) return;
    uiMainChest->UpdateChestType(next > uiMainChest->GetCurrentChestType(),
                                 {this, [this](bool animated) {
                                      // The account is locked again because it may be gone by the
                                      // time this callback runs.
                                      if (const auto now = account.lock())
                                          safeStarChestPrice = now->chestsManager->StarChestPrice();
                                      UpdateState(animated);
                                  }});
}

// ---- Display.

void UIChestPanel::UpdateState(bool animated) {
    const auto present = account.lock();
    if (!present) return;
    const int64_t stars = present->starsController.Visual();
    chestProgressCounter->SetValue(stars, animated);
    animator->Set(engine::GetNameId("Full"), stars >= present->chestsManager->StarChestPrice());
    ButtonsHandler(animated);
}

void UIChestPanel::SetStarsText() {
    chestLabel->SetText(fmt::format("{}/{}", chestProgressCounter->GetCurrentValue(), safeStarChestPrice));
}

// In place of the count of stars, shows the button for the chest or for an advertisement, if available.
void UIChestPanel::ButtonsHandler(bool animated) {
    ChooseButton(animated);
    // This reads the result of ChooseButton(), so it must come second. A button that is being
    // hidden no longer counts, and the title returns at once.
    titleObject->SetActive(!openButtonTween->IsActiveAndNotHidding() &&
                           !adsButtonTween->IsActiveAndNotHidding());
}

void UIChestPanel::ChooseButton(bool animated) {
    const auto present = account.lock();
    if (!present) return;
    // The order of the checks matters: a forced disable wins over everything, then a tutorial
    // leaves the buttons as they are, and only then do the stars decide.
    if (openButtonForceDisable) {
        openButtonTween->GetSceneObject().SetActive(false);
        adsButtonTween->GetSceneObject().SetActive(false);
        return;
    }
    if (net::TutorialManager::IsTutorialActive()) return;
    if (present->starsController.Visual() < present->chestsManager->StarChestPrice())
        return ShowAdOrNothing(*present, animated);
    adsButtonTween->Hide(animated);
    // The open button is about to appear, so an advertisement may be offered again for a later
    // chest.
    if (!openButtonTween->IsActiveAndNotHidding()) hasSeenAdButton = false;
    ShowButton(*openButtonTween, animated);
}

void UIChestPanel::ShowAdOrNothing(const net::Account& present, bool animated) {
    // Once the player has gone on to the chest dialog with the advertisement button in view, the
    // button stays off until the open button has been shown.
    if (hasSeenAdButton) return adsButtonTween->GetSceneObject().SetActive(false);
    openButtonTween->Hide(animated);
    // Don't offer an advertisement if the stars that are still flying will be enough for the chest.
    if (present.starsController.Real() >= present.chestsManager->StarChestPrice()) return;
    if (present.hasChestAD && !present.isChestADViewed && ads && ads->IsReady())
        ShowButton(*adsButtonTween, animated);
    else
        adsButtonTween->Hide(animated);
}

void UIChestPanel::ShowButton(ui::UITween& button, bool animated) {
    // UpdateState() runs often. Without this check the button would start its animation and sound
    // again each time.
    if (button.IsActiveAndNotHidding()) return;
    button.Show(animated);
    if (animated) soundPlayer->Play(button2ShowClip.Get());
}

// The chest is drawn by another camera. It follows its button, which moves with the resource panel.
void UIChestPanel::OnLateUpdate() {
    // This runs late in the frame, when the button has already moved; otherwise the chest would
    // lag behind it.
    Follow(uiMainChest->GetRect(), *chestCamera);
    Follow(*aboveChest, *cameraOver3D);
}

void UIChestPanel::Follow(engine::RectTransform& follower, const engine::Camera& camera) const {
    const glm::vec2 seenAt = ui::RectTransformExtension::GetScreenPosition(*chestButton);
    // The button's point on the screen is converted to the follower's parent as seen by the given
    // camera. If there is no such point, the follower stays where it was.
    if (const auto place = engine::ScreenPointToLocal(*follower.GetParentRect(), seenAt, &camera))
        follower.SetLocalPosition({*place, 0});
}

glm::vec2 UIChestPanel::GetStarScreenPoint() {
    return ui::RectTransformExtension::GetScreenPosition(*starTransform);
}

void UIChestPanel::PlayChestAppearAnimation() { animator->Play("Appear"); }

void UIChestPanel::PlayStarAppearAnimation() {
    // Switching the effect off first makes it start from the beginning when stars arrive in quick
    // succession.
    starAppearanceEffect->SetActive(false);
    // A star may arrive while the panel is hidden. Its effect would wait for the panel's return.
    starAppearanceEffect->SetActive(IsActive());
}

// ---- Control by other classes.

void UIChestPanel::SetVisibleChestButtons(bool visible, bool animated) {
    chestGroupButtonsTween->Kill(true);
    if (visible) {
        // Both buttons are switched off so that ButtonsHandler() finds neither showing and brings
        // in the right one anew, animated if asked.
        openButtonTween->GetSceneObject().SetActive(false);
        adsButtonTween->GetSceneObject().SetActive(false);
        chestGroupButtonsTween->Show(false);
        ButtonsHandler(animated);
    } else {
        chestGroupButtonsTween->Hide(animated);
    }
    // Touches are blocked as soon as hiding begins, not when the animation ends.
    chestButtonsGroup->SetBlocksRaycasts(visible);
}

void UIChestPanel::OpenButtonForceDisable() {
    if (account.expired()) return;
    openButtonForceDisable = true;
    UpdateState(false);
}

// With update false only the flag changes, and the buttons stay off until the next call that
// chooses them.
void UIChestPanel::OpenButtonForceEnable(bool update) {
    if (account.expired()) return;
    openButtonForceDisable = false;
    if (update) UpdateState(false);
}

void UIChestPanel::AnimateChestButton(bool animated) { ButtonsHandler(animated); }

void UIChestPanel::UpdateChestPanel() {
    HandleEventAccountUpdated();
    // The call above may leave without touching the counter, so the text is set directly.
    SetStarsText();
}

// ---- Touches.

void UIChestPanel::OnTouchDown() {
    // Play() shows the pressed state at once, and the flag holds it until OnTouchUp().
    animator->Play("TouchDown");
    animator->Set(engine::GetNameId("TouchDown"), true);
}

void UIChestPanel::OnTouchUp() { animator->Set(engine::GetNameId("TouchDown"), false); }

// This counts the real stars, so the chest can open while some of them are still flying.
bool UIChestPanel::CanOpenAtOnce(const net::Account& present) const {
    return (IsFastOpen || net::TutorialManager::IsTutorialActive()) &&
           present.starsController.Real() >= present.chestsManager->StarChestPrice() &&
           present.chestKeysManager->CanOpenChest();
}

void UIChestPanel::UIOpenChestDialog() {
    const auto present = account.lock();
    const auto screens = Find<net::IRewardScreens>();
    if (!present || !screens || screens->IsChestShopOpen()) return;
    // This must be noted before UpdateState(), which reads the flag and may switch the button off.
    // An earlier true is kept.
    hasSeenAdButton |= adsButtonTween->IsActiveAndNotHidding();
    UpdateState(true);
    if (CanOpenAtOnce(*present))
        return net::ServerRequest::OpenChest(*present->chestsManager->NextStarChestInfo(), {},
                                             {this, [this] { CompletedOpen(); }});
    screens->ShowChestShop();
}

}  // namespace widgets
