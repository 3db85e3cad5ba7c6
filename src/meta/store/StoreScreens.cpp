/*
 * Opens the dialogs, tooltips and pages that net::IStoreScreens asks for, mostly on the active
 * UIControlStack. The caller's callbacks and data reach a new screen through a fill function that
 * is passed along when it is opened. ShowSheet, ShowPayment and ShowOwnAd also report the end
 * themselves if their screen can't be opened, so that the caller doesn't wait for an answer that
 * nobody would give.
 */
#include "meta/store/StoreScreens.h"

#include "foundation/injection/IoCContainer.h"
#include "meta/store/PaymentDialog.h"
#include "meta/store/PiggyBank.h"
#include "meta/store/PurchaseDialogs.h"
#include "meta/store/UICustomAd.h"
#include "net/account/Activities.h"
#include "net/store/StoreItem.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/INavigation.h"

using ui::DialogMode;
using ui::UIControlStack;

namespace meta {

void StoreScreens::ShowSheet(const net::Product& product, bool isDeveloper, Decision decided) {
    // Captures by reference, so it may only run during this call. decided is passed on without a
    // move, because the failure branch below still needs it.
    const auto fill = [&](PurchaseSheet& sheet) { sheet.Init(product, isDeveloper, decided); };
    if (!UIControlStack::GetActive()->Show<PurchaseSheet>(DialogMode::Popup, fill))
        decided(net::PurchaseFailureReason::Unknown);
}

void StoreScreens::ShowPurchaseFailed() { ui::FlowTooltip::ShowHint("HINTS/PURCHASE_FAILED"); }

void StoreScreens::ConfirmGemPurchase(int32_t gems, engine::Event<> confirmed) {
    UIControlStack::GetActive()->Show<UIConfirmGemPurchase>(DialogMode::Popup,
                                                            [&](UIConfirmGemPurchase& dialog) {
                                                                dialog.Init(gems);
                                                                dialog.EventConfirm = std::move(confirmed);
                                                            });
}

void StoreScreens::ShowNotEnoughGems() {
    const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>();
    // Without navigation, or while the shop is locked, the player stays on the current page and
    // gets only the hint.
    if (navigation && !net::Activities::IsShopLocked()) navigation->GoToGemsStore();
    ui::FlowTooltip::ShowHint(ui::FlowTooltip::NOT_ENOUGH_REAL);
}

void StoreScreens::ShowPayment(std::shared_ptr<net::StoreItem> item) {
    UIControlStack& stack = *UIControlStack::GetActive();
    ui::DialogSettings settings(DialogMode::Popup);
    settings.BackAlpha = 0;
    // Fill is used here instead of Show, so this function shows the dialog itself. It also locks
    // the interface before Init receives the item.
    const auto open = [&](PaymentDialog& dialog) {
        dialog.Show();
        stack.LockInterfaceAuto(dialog);
        dialog.Init(item);
    };
    if (!stack.Fill<PaymentDialog>(settings, open)) item->PurchaseFailed(net::PurchaseFailureReason::Unknown);
}

void StoreScreens::ShowOwnAd(bool hasTimer, engine::Event<> closed, engine::Event<> rewarded) {
    const auto fill = [&](UICustomAd& screen) {
        screen.Init("ads", hasTimer);
        // closed is copied, since the failure branch below may still have to raise it. rewarded is
        // used only by the screen and can be moved.
        screen.HideCompleteEvent.Add(nullptr, [closed](ui::UIControl&) { closed(); });
        screen.OnReward = std::move(rewarded);
    };
    // If the screen didn't open, the caller learns that the advertisement is over, but no reward
    // is raised.
    if (!UIControlStack::GetActive()->Show<UICustomAd>(DialogMode::FullscreenTransparentCustom, fill))
        closed();
}

void StoreScreens::AnnouncePiggyBank() {
    if (const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>())
        navigation->LazyCreateDialog<UIPiggyBankScreen>(DialogMode::FullscreenTransparent, {},
                                                        {.isLocking = true});
}

}  // namespace meta
