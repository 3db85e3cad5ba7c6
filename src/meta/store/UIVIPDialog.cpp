/*
 * Sells a week of VIP, or shows information instead if the account is VIP already. OnStart gives
 * the button its item before the base class goes on, and OnUpdateData chooses what is visible.
 * Restoring earlier purchases blocks both buttons until the store answers.
 */
#include "meta/store/UIVIPDialog.h"

#include "engine/types/DefineType.h"
#include "foundation/OpenAddress.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/link/Deployment.h"
#include "net/store/StoreManager.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {

ENGINE_TYPE(UIVIPDialog);

void UIVIPDialog::Open() { ui::UIControlStack::GetActive()->Create<UIVIPDialog>(ui::DialogMode::Popup); }

void UIVIPDialog::OnStart() {
    if (const auto& account = net::Account::Instance)
        buyButton->Initialize(
            account->storeManager->GetOrCreateStoreItem(std::string(net::StoreManager::VIPWeek)));
    BaseView::OnStart();
}

void UIVIPDialog::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    const net::Account& account = *net::Account::Instance;
    infoObject->SetActive(account.isVip);
    infoText->SetText(foundation::Terms::Say("VIP/INFO"));
    buyButton->GetSceneObject().SetActive(!account.isVip);
    // Restoring is offered only where the store has such an action.
    restore->GetSceneObject().SetActive(!account.isVip && account.storeManager->HasRestoreAction());
}

void UIVIPDialog::SetRestoring(bool value) {
    waitObject->SetActive(value);
    for (const auto& button : {buy, restore}) button->SetInteractable(!value);
    buyImage->SetMaterial(value ? grayMaterial.Get() : nullptr);
}

void UIVIPDialog::Restore() {
    // Comes before the request, so that even an immediate answer leaves the buttons enabled. The
    // callback ignores its argument and unblocks them after success and failure alike.
    SetRestoring(true);
    net::Account::Instance->storeManager->RestoreTransactions({this, [this](bool) { SetRestoring(false); }});
}

void UIVIPDialog::ShowPolicy() { foundation::OpenAddress(net::GetDeployment().privacyPolicy); }

}  // namespace meta
