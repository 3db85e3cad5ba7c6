#include "widgets/UITextInputDialog.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/clans/Clan.h"

namespace widgets {

ENGINE_TYPE(UITextInputDialog);

void UITextInputDialog::OnCreated() {
    const auto& account = net::Account::Instance;
    _inputField->SetText(account && account->clan ? account->clan->noticeText.value_or("") : "");
}

// Until the dialog is fully visible, it ignores taps and typed text.
void UITextInputDialog::OnShowComplete() {
    UIControl::OnShowComplete();
    _inputField->Activate();
}

void UITextInputDialog::OnOkButtonClick() {
    OnMessageSavedEvent(_inputField->GetText());
    Hide();
}

}  // namespace widgets
