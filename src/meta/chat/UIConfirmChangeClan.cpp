/*
 * Fills in the question with both clan names, and reports a yes after the dialog has hidden
 * instead of at the click.
 */
#include "meta/chat/UIConfirmChangeClan.h"

#include "base/text/Words.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"
#include "net/chat/BaseChatMessageModel.h"

namespace meta {

ENGINE_TYPE(UIConfirmChangeClan);

void UIConfirmChangeClan::Set(const std::string& currentClanName, const std::string& targetClanName) {
    // The English text serves if the key has no translation; both versions need the same marks for
    // the names.
    std::string text = engine::Engine::Get()
                           .localization.Translate("CHAT/CONFIRM_CHANGE_CLAN")
                           .value_or("Leave from {current} join to {target}");
    for (const auto& [mark, name] :
         {std::pair("{current}", currentClanName), std::pair("{target}", targetClanName)})
        base::ReplaceAll(text, mark, "<b><color=#a35a00>" + net::BreakTags(name) + "</color></b>");
    message->SetText(text);
}

void UIConfirmChangeClan::ClickYes() {
    // Must be set before Hide, because OnHideComplete reads it to tell a yes from any other way of
    // closing.
    result = true;
    Hide();
}

void UIConfirmChangeClan::OnHideComplete(bool animated) {
    UIControl::OnHideComplete(animated);
    if (result) CompletedConfirm();
}

}  // namespace meta
