#pragma once

#include <string>

#include "engine/canvas/Image.h"
#include "engine/text/InputField.h"
#include "ui/controls/UIControl.h"

namespace meta {

// The dialog in which players choose their name. A name can be saved if it differs from the current one.
class UISetNameControl : public ui::UIControl {
public:
    // Raised with the new name.
    engine::Event<const std::string&> completeEdit;
    // Where the dialog was opened from: "Profile", "Settings" or "Clan".
    std::string From = "Unknown";

    // Whether the server has generated the name, like "Player1002".
    static bool IsGenerated(std::string_view name);

    void UIClickOk();
    void CheckForValidName(const std::string& name);
    void OnSelectedEvent();
    void EnableSaveButton() { SetSaveButton(true); }
    void DisableSaveButton() { SetSaveButton(false); }

    void OnCreated() override;
    void OnStart() override;

protected:
    void OnShow(bool animated) override;
    void OnShowComplete() override;

private:
    void SetSaveButton(bool isEnabled);
    void TakeResult(int32_t code);

    engine::Ref<engine::InputField> inputField;
    engine::Ref<engine::SceneObject> fromClanPageText, descriptionText;
    engine::Ref<engine::Material> grayMaterial;
    engine::Ref<engine::Image> buttonImage;
    bool requestSetName = false;
    bool isSaveButtonDisabled = false;
    bool isInputFieldWasSelected = false;

    ENGINE_CLASS(UISetNameControl, (ui::UIControl),
                 (inputField, fromClanPageText, descriptionText, grayMaterial, buttonImage, UIClickOk))
};

// Tells the player that the server has rejected the name.
class UISetNameError : public ui::UIControl {
    ENGINE_CLASS(UISetNameError, (ui::UIControl))
};

}  // namespace meta
