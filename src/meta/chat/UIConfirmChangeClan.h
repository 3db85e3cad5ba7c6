#pragma once

#include "engine/text/Text.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Asks whether the player wants to leave his clan for another one.
class UIConfirmChangeClan : public ui::UIControl {
public:
    void Set(const std::string& currentClanName, const std::string& targetClanName);
    void ClickYes();

    // When the dialog has gone after a yes.
    engine::Event<> CompletedConfirm;

protected:
    void OnHideComplete(bool animated) override;

private:
    engine::Ref<engine::Text> message;
    bool result = false;

    ENGINE_CLASS(UIConfirmChangeClan, (ui::UIControl), (message, ClickYes))
};

}  // namespace meta
