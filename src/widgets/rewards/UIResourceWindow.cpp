/*
 * Connects the counters, cameras and touch handling of the resource panel to the current account
 * and to the dialog that the panel accompanies. Account events lead to UpdateData(), which moves
 * the subscriptions to a new account; from then on its gold and gems events set the animated
 * counters, and these write the texts. SetVisibility() places three cameras around a dialog's
 * depth and remembers the former place for a return. Touches depend on both the place and the
 * slide-in: awaitsTouches holds back a permission until the panel has arrived.
 */
#include "widgets/rewards/UIResourceWindow.h"

#include "engine/types/DefineType.h"
#include "foundation/formatting/Utils.h"
#include "foundation/injection/IoCContainer.h"
#include "net/account/Account.h"
#include "net/account/Activities.h"
#include "net/account/Events.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/INavigation.h"

using ui::VisibilityEnum;

namespace widgets {

ENGINE_TYPE(UIResourceWindow);

void UIResourceWindow::OnCreated() {
    Instance = this;
    // The texts are written from the counters' own updates, so they follow a running count instead
    // of jumping to its end.
    goldAnimatedCounter->eventUpdate.Add<&UIResourceWindow::ShowGold>(this);
    gemAnimatedCounter->eventUpdate.Add<&UIResourceWindow::ShowGems>(this);
    SetVisibility(VisibilityEnum::OverLayerAndEnable, 2);
}

// ---- Depth and movement.

void UIResourceWindow::SetVisibility(VisibilityEnum mode, float dialogDepth) {
    // Depths relative to the dialog: of the panel, of its chest, and of what flies over the chest.
    struct Place {
        float bar, chest, overChest;
        bool isInteractable;
    };
    // Indexed by the value of the mode, so the order must match the enum; the empty first entry
    // stands for None. For a dialog at depth 2, the second entry gives 0.7, 0.8 and 0.9, all below
    // it. The last gives 2.1 and 2.2 for panel and chest but 1.7 for what flies, which is then
    // below the dialog.
    static constexpr Place places[] = {{},
                                       {-1.3f, -1.2f, -1.1f, false},
                                       {0.1f, 0.2f, 0.3f, true},
                                       {0.1f, 0.2f, 0.3f, false},
                                       {0.1f, 0.2f, -0.3f, false}};
    // The old place is saved even for None, which otherwise changes neither depths nor touches.
    // Returning twice therefore leads back to where it began.
    PreviouseVisibility = std::exchange(Visibility, mode);
    PreviousDepth = std::exchange(DepthDialog, dialogDepth);
    if (mode == VisibilityEnum::None) return;
    const Place& place = places[static_cast<size_t>(mode)];
    mainCamera->depth = dialogDepth + place.bar;
    chestPanel->ChestCamera().depth = dialogDepth + place.chest;
    chestPanel->GetCameraOver3D().depth = dialogDepth + place.overChest;
    SetInteractable(place.isInteractable);
}

void UIResourceWindow::SetInteractable(bool value) {
    // An explicit choice replaces one that still waits for the slide-in, so the end of the slide
    // can't overrule it.
    awaitsTouches = false;
    SwitchTouches(value);
    ShowWaysToMore();
}

void UIResourceWindow::SwitchTouches(bool value) {
    canvasGroup->SetInteractable(value);
    canvasGroup->SetBlocksRaycasts(value);
}

void UIResourceWindow::AnimateShow(bool animated) {
    if (animated) {
        if (chestPanel->IsActive()) chestPanel->PlayChestAppearAnimation();
        // This must be read before touches are switched off. "|=" keeps the permission if a second
        // call comes during the slide, when IsInteractable() is already false.
        awaitsTouches |= IsInteractable();
        SwitchTouches(false);
    }
    positionTween->EventShowComplete.Set(this, [this] {
        if (std::exchange(awaitsTouches, false)) SwitchTouches(true);
    });
    positionTween->Show(animated);
}

void UIResourceWindow::AnimateHide(engine::Event<> complete, bool animate) {
    if (!positionTween->IsHiding()) {
        positionTween->EventHideComplete = std::move(complete);
        return positionTween->Hide(animate);
    }
    // The panel is hiding already: this callback is added to the earlier ones.
    positionTween->EventHideComplete.Add(this, [complete = std::move(complete)] { complete(); });
    // The callback is added first, so that it is already registered when the slide is cut short.
    if (!animate) positionTween->Kill(true);
}

void UIResourceWindow::SetVisibleChestButtons(bool visible, bool animated) {
    chestPanel->SetVisibleChestButtons(visible, animated);
}

// ---- Contents.

void UIResourceWindow::OnEnabled() {
    net::Events::EventAccountUpdated.Add<&UIResourceWindow::UpdateData>(this);
    UpdateData();
}

void UIResourceWindow::OnDisabled() {
    net::Events::EventAccountUpdated.Remove<&UIResourceWindow::UpdateData>(this);
    // This also forgets the account, so the next OnEnabled() subscribes again and refreshes the
    // counters.
    Unbind();
}

// Hides the "+" signs where the shop can't be opened: in a battle, and below a dialog that takes the taps.
void UIResourceWindow::ShowWaysToMore() {
    const auto navigation = foundation::ObjectExtensions::Find<INavigation>();
    // A panel that is still sliding in counts as interactive, so the signs don't vanish for the
    // length of the slide. Without a navigation object, its window check is passed over.
    const bool isOpen = (IsInteractable() || awaitsTouches) && !net::Activities::IsShopLocked() &&
                        (!navigation || navigation->IsMainWindowActive());
    for (const auto& way : waysToMore) way->SetActive(isOpen);
}

// Subscribes to the counters of a new account. They change when rewards arrive.
void UIResourceWindow::UpdateData() {
    ShowWaysToMore();
    const auto& present = net::Account::Instance;
    // For an account that is already bound only the signs are refreshed. Going on would subscribe
    // to its events again.
    if (!present || account.lock() == present) return;
    Unbind();
    account = present;
    present->goldController.eventVisualChanged.Add<&UIResourceWindow::OnGoldChanged>(this);
    present->gemsController.eventVisualChanged.Add<&UIResourceWindow::OnGemsChanged>(this);
    // The events report only later changes, so the present amounts are fetched here.
    OnGoldChanged(false);
    OnGemsChanged(false);
    chestPanel->OpenButtonForceEnable(true);
    const auto stack = ui::UIControlStack::GetActive();
    if (stack && stack->HasControl("UIChallengeDescriptionScreen")) return;
    // Experience that is still flying isn't shown yet.
    if (!ExpProgressBarResources::IsProcess) expProgressBar->SimpleUpdateExp(false);
}

void UIResourceWindow::Unbind() {
    // The account is held weakly. If it is gone, its events went with it and there is nothing to
    // remove.
    if (const auto last = account.lock()) {
        last->goldController.eventVisualChanged.Remove<&UIResourceWindow::OnGoldChanged>(this);
        last->gemsController.eventVisualChanged.Remove<&UIResourceWindow::OnGemsChanged>(this);
    }
    account.reset();
}

void UIResourceWindow::OnGoldChanged(bool returned) {
    if (const auto present = account.lock())
        goldAnimatedCounter->SetValue(present->goldController.Visual(), returned);
}

void UIResourceWindow::OnGemsChanged(bool returned) {
    if (const auto present = account.lock())
        gemAnimatedCounter->SetValue(present->gemsController.Visual(), returned);
}

namespace {

void ShowShort(engine::Text& text, const ui::IntAnimatedCounter& counter) {
    constexpr int64_t longLimit = 100'000;
    text.SetText(foundation::Utils::FormatShortValue(counter.GetCurrentValue(), longLimit));
}

}  // namespace

void UIResourceWindow::ShowGold() { ShowShort(*goldAmountText, *goldAnimatedCounter); }
void UIResourceWindow::ShowGems() { ShowShort(*gemsAmountText, *gemAnimatedCounter); }

// ---- Ways to the shop.

void UIResourceWindow::UIGoToGold() {
    const auto navigation = foundation::ObjectExtensions::Find<INavigation>();
    // The lock is checked again at the tap, because the signs are refreshed only on certain events
    // and may be out of date.
    if (navigation && !net::Activities::IsShopLocked()) navigation->GoToGoldStore();
}

void UIResourceWindow::UIGoToGems() {
    const auto navigation = foundation::ObjectExtensions::Find<INavigation>();
    if (navigation && !net::Activities::IsShopLocked()) navigation->GoToGemsStore();
}

}  // namespace widgets
