#pragma once

#include "engine/text/Text.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Asks whether the player wants to leave their clan for another one.
class UIConfirmChangeClan : public ui::UIControl {
public:
    void Set(const std::string& currentClanName, const std::string& targetClanName);
    void ClickYes();

    // Raised when the dialog has hidden, if the player has said yes.
    engine::Event<> CompletedConfirm;

protected:
    void OnHideComplete(bool animated) override;

private:
    engine::Ref<engine::Text> message;
    bool result = false;

    ENGINE_CLASS(UIConfirmChangeClan, (ui::UIControl), (message, ClickYes))
};

}  // namespace meta
