#pragma once

#include <memory>

#include "meta/clans/ClanEmblemControl.h"
#include "net/account/ProfileFullInfo.h"
#include "net/social/SocialManager.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/WrittenText.h"
#include "ui/figures/AvatarImage.h"
#include "widgets/RankImage.h"

namespace meta {

// Offers to switch accounts, because the player's identity at a service is linked to another account.
class UISocialLinkDialog : public ui::UIControl {
public:
    using ui::UIControl::Show;
    static void Show(const net::ProfileFullInfo& profile, const engine::Event<bool>& eventClose);

    void UpdateData(const net::ProfileFullInfo& full);
    void UIClickOk();
    void UIClickClose();

private:
    ui::WrittenText nameText, clanNameText;
    engine::Ref<engine::Text> levelText, offlineText;
    engine::Ref<ui::AvatarImage> cupImage;
    engine::Ref<engine::SceneObject> offlineObject, onlineObject;
    engine::Ref<ClanEmblemControl> clanEmblem;
    engine::Ref<widgets::RankImage> rankImage;
    bool Success = false;

    ENGINE_CLASS(UISocialLinkDialog, (ui::UIControl),
                 (nameText, levelText, offlineText, clanNameText, cupImage, offlineObject, onlineObject,
                  clanEmblem, rankImage, UIClickOk, UIClickClose))
};

// Opens UISocialLinkDialog for the library "net", which doesn't know any screens.
class SocialLinkDialog : public net::ISocialLinkDialog {
public:
    void Show(std::shared_ptr<net::ProfileFullInfo> account, engine::Event<bool> answer) override {
        UISocialLinkDialog::Show(*account, answer);
    }
};

}  // namespace meta
