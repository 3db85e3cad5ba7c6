#pragma once

#include "engine/text/InputField.h"
#include "ui/controls/UIControl.h"

namespace widgets {

// Lets the player write the clan's notice, or whatever else the header asks for.
class UITextInputDialog : public ui::UIControl {
public:
    engine::Event<const std::string&> OnMessageSavedEvent;

    void SetHeaderText(const std::string& value) { _headerText->SetText(value); }
    void SetInputFieldText(const std::string& value) { _inputField->SetText(value); }
    void OnOkButtonClick();

    // Fills in the clan's current notice.
    void OnCreated() override;

protected:
    void OnShowComplete() override;

private:
    engine::Ref<engine::Text> _headerText;
    engine::Ref<engine::InputField> _inputField;

    ENGINE_CLASS(UITextInputDialog, (ui::UIControl), (_headerText, _inputField, OnOkButtonClick))
};

}  // namespace widgets
