/*
 * Opens profile screens the way their data arrives: the own profile directly, another player's
 * from the callback of a server request. The page can be chosen only once the dialog is on the
 * stack.
 */
#include "ProfileScreens.h"

#include "BattleServices.h"
#include "engine/types/DefineType.h"
#include "meta/profile/UIProfileDialog.h"
#include "meta/profile/UISocialLinkDialog.h"
#include "net/requests/ProfileRequests.h"
#include "ui/dialogs/UIControlStack.h"

ENGINE_TYPE(ProfileScreen);
ENGINE_TYPE(LinkedAccount);

void ProfileScreen::OnStart() {
    // The characters are read before a profile is opened.
    ReadCharacters();
    // The page is copied, because the callback for another player may run after OnStart() has
    // returned. Page 0 needs no move of the slider.
    const auto choose = [page = page] {
        if (page == 0) return;
        auto* const dialog = ui::UIControlStack::GetActive()->GetControl<meta::UIProfileDialog>();
        dialog->GetSceneObject().FindComponentBelow<ui::UIToggleSlider>()->SetSlider(page, false, true);
    };
    if (player.empty()) {
        meta::ShowOwnProfile();
        return choose();
    }
    net::ServerRequest::GetFullProfile(player, {this, [choose](const auto& info) {
                                                    meta::ShowProfile(info);
                                                    choose();
                                                }});
}

void LinkedAccount::OnStart() {
    net::ServerRequest::GetFullProfile(
        player, {this, [](const auto& info) { meta::UISocialLinkDialog::Show(*info, {}); }});
}
