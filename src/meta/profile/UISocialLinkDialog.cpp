/*
 * Shows an account's name, avatar, level, presence, clan and rank, and reports whether the player
 * accepted. Show gives the control stack a callback that fills the dialog and ties the answer to
 * HideEvent. The buttons only set Success and hide.
 */
#include "meta/profile/UISocialLinkDialog.h"

#include "engine/types/DefineType.h"
#include "meta/profile/PlayerTexts.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {

ENGINE_TYPE(UISocialLinkDialog);

void UISocialLinkDialog::Show(const net::ProfileFullInfo& profile, const engine::Event<bool>& eventClose) {
    const auto fill = [&](UISocialLinkDialog& dialog) {
        dialog.UpdateData(profile);
        // Captures the event by value, because the caller's reference may be gone by the time the
        // dialog is hidden.
        dialog.HideEvent.Add(&dialog,
                             [&dialog, eventClose](ui::UIControl&, bool) { eventClose(dialog.Success); });
    };
    // Answers at once if no dialog was shown, since no HideEvent will follow.
    if (!ui::UIControlStack::GetActive()->Show<UISocialLinkDialog>(ui::DialogMode::Popup, fill))
        eventClose(false);
}

void UISocialLinkDialog::UpdateData(const net::ProfileFullInfo& full) {
    const net::Profile& profile = *full.profile;
    PlayerTexts::ShowName(nameText, profile);
    cupImage->SetAvatar(profile.avatar);
    // Levels count from 0, so level 4 is shown as "5".
    levelText->SetText(std::to_string(profile.level + 1));
    onlineObject->SetActive(profile.online);
    offlineObject->SetActive(!profile.online);
    if (!profile.online) offlineText->SetText(PlayerTexts::DescribeAbsence(profile));
    PlayerTexts::ShowClan(clanNameText, *clanEmblem, full.clan.get());
    PlayerTexts::ShowRank(*rankImage, full.clan ? full.clanRank : net::ClanRankEnum::NOOB);
}

void UISocialLinkDialog::UIClickOk() {
    Success = true;
    Hide();
}

void UISocialLinkDialog::UIClickClose() {
    Success = false;
    Hide();
}

}  // namespace meta
