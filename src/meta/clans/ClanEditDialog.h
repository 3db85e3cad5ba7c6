#pragma once

#include "engine/text/InputField.h"
#include "meta/clans/ClanEmblemControl.h"
#include "net/requests/ClanRequests.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Edits the settings of the player's clan. Fields that the player hasn't changed are updated when others
// change the clan meanwhile.
class ClanEditDialog : public ui::UIControl {
public:
    void ClickUpdateSettings();
    void ClickChangeLanguage();
    void OnClickChangeEmblem();
    void OnClickRightMinLevel() { MoveMinLevel(1); }
    void OnClickLeftMinLevel() { MoveMinLevel(-1); }

    void OnStart() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // The clan's settings as last received, to find out which fields the player has changed.
    struct Settings {
        std::string name, title, locale;
        foundation::ClanEmblemEnum emblem = foundation::ClanEmblemEnum::Base;
        int32_t joinLevel = 0;
    };

    void FollowClan();
    void MoveMinLevel(int32_t change);
    void ShowMinLevel();
    void ShowLanguage();
    void Check();
    net::ServerRequest::ClanSettings FindChanges() const;

    engine::Ref<engine::InputField> nameInput, titleInput;
    engine::Ref<engine::Material> grayMaterial;
    engine::Ref<engine::Image> updateButtonImage;
    engine::Ref<ClanEmblemControl> emblemControl;
    engine::Ref<engine::Text> minLevelText, languageText;
    int32_t currentMinLevel = 0;
    std::string currentLocale;
    Settings known;

    ENGINE_CLASS(ClanEditDialog, (ui::UIControl),
                 (nameInput, titleInput, grayMaterial, updateButtonImage, emblemControl, minLevelText,
                  languageText, ClickUpdateSettings, ClickChangeLanguage, OnClickChangeEmblem,
                  OnClickRightMinLevel, OnClickLeftMinLevel))
};

}  // namespace meta
