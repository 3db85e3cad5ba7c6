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
    auto& sheet = UIControlStack::GetActive()->Create<PurchaseSheet>(DialogMode::Popup, false);
    sheet.Init(product, isDeveloper, std::move(decided));
    sheet.Show();
}

void StoreScreens::ConfirmGemPurchase(int32_t gems, engine::Event<> confirmed) {
    auto& dialog = UIControlStack::GetActive()->Create<UIConfirmGemPurchase>(DialogMode::Popup, false);
    dialog.Init(gems);
    dialog.EventConfirm = std::move(confirmed);
    dialog.Show();
}

void StoreScreens::ShowNotEnoughGems() {
    const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>();
    if (navigation && !net::Activities::IsShopLocked()) navigation->GoToGemsStore();
    ui::FlowTooltip::ShowHint(ui::FlowTooltip::NOT_ENOUGH_REAL);
}

void StoreScreens::ShowPayment(std::shared_ptr<net::StoreItem> item) {
    UIControlStack& stack = *UIControlStack::GetActive();
    ui::DialogSettings settings(DialogMode::Popup);
    settings.BackAlpha = 0;
    auto& dialog = stack.Create<PaymentDialog>(settings);
    stack.LockInterfaceAuto(dialog);
    dialog.Init(std::move(item));
}

void StoreScreens::ShowOwnAd(bool hasTimer, engine::Event<> closed, engine::Event<> rewarded) {
    auto& screen =
        UIControlStack::GetActive()->Create<UICustomAd>(DialogMode::FullscreenTransparentCustom, false);
    screen.Init("ads", hasTimer);
    screen.HideCompleteEvent.Add(nullptr, [closed = std::move(closed)](ui::UIControl&) { closed(); });
    screen.OnReward = std::move(rewarded);
    screen.Show();
}

void StoreScreens::AnnouncePiggyBank() {
    if (const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>())
        navigation->LazyCreateDialog<UIPiggyBankScreen>(DialogMode::FullscreenTransparent,
                                                        [](UIPiggyBankScreen& screen) { screen.Show(); },
                                                        {.isLocking = true});
}

}  // namespace meta
