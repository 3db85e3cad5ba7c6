#pragma once

#include <functional>

#include "engine/text/InputField.h"
#include "meta/profile/ProfileItem.h"
#include "net/requests/Callbacks.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Asks the player for the message of an invitation to the clan, and stores it for the next invitation.
class ClanInviteDialog : public ui::UIControl {
public:
    static constexpr auto KEY = "JoinMessageText";

    // Opens the dialog and sends the invitation. "sent" is called together with the request, "answered" with
    // the reply; neither of them if the player cancels.
    static void Invite(const std::shared_ptr<net::Profile>& profile, std::function<void()> sent,
                       net::ServerRequest::Agreed answered);

    void Init(const std::shared_ptr<net::Profile>& profile);
    std::string Message() const { return SavedText(); }
    static std::string SavedText();
    void UiOnInviteClick();

    bool Success = false;
    std::shared_ptr<net::Profile> Profile;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Save(const std::string& text);

    engine::Ref<engine::InputField> messageInput;
    engine::Ref<ProfileItem> profileItem;

    ENGINE_CLASS(ClanInviteDialog, (ui::UIControl), (messageInput, profileItem, UiOnInviteClick))
};

}  // namespace meta
