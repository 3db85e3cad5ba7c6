/*
 * Turns taps in the chat into actions such as opening profiles and conversations, copying,
 * translating, deleting, banning and blocking. A tap either acts at once or builds a CustomHint
 * menu, whose handler later runs the chosen action. Menus and server replies outlive the tap, so
 * their handlers capture the message, profile or channel by value, and several of them compare it
 * with currentChannel or currentProfile before they touch the screen. Changes to channels and to
 * the blocklist go through Manager(), and the screen is brought up to date in the callbacks.
 */
#include "base/text/Utf.h"
#include "engine/graphics/Window.h"
#include "engine/text/RichText.h"
#include "foundation/injection/IoCContainer.h"
#include "meta/chat/ChatControl.h"
#include "meta/chat/ChatDialogs.h"
#include "meta/clans/ClanInviteDialog.h"
#include "meta/profile/OpenProfile.h"
#include "net/account/Account.h"
#include "net/account/Profile.h"
#include "net/account/ProfileFullInfo.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/chat/EventMessageModel.h"
#include "net/chat/Extensions.h"
#include "net/clans/ClanInfo.h"
#include "net/requests/ProfileRequests.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/controls/NameValidators.h"
#include "ui/dialogs/CustomHint.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/INavigation.h"

// The part of ChatControl that handles taps on rows and in menus.

namespace meta {

using ui::CustomHint;
using enum CustomHint::TypeButton;

namespace {

// Shared by the row menus and the header menu, so that they have the same width.
constexpr float BUTTONS_HINT_WIDTH = 600;

// Fills and opens a menu to which the caller has already attached its ClickedButton handler.
// Callers write None in place of a button that doesn't apply, so each menu can state its buttons
// as one list in a fixed order.
void ShowMenu(CustomHint& menu, const std::vector<CustomHint::TypeButton>& buttons) {
    menu.SetButtons(BUTTONS_HINT_WIDTH, buttons);
    menu.SetSize();
    menu.SetBubble();
    menu.Show();
}

// Creates a menu above or below a row, within the list.
CustomHint& CreateRowMenu(ChatAdapter& list, BaseMessageVH& row) {
    CustomHint::Settings settings;
    settings.target = &row.GetMenuTarget();
    settings.area = &list.GetViewport();
    settings.isAttachToCenterTarget = false;
    settings.preferEdgeAttach = CustomHint::Edge::Top;
    settings.areaPadding = {5, 5, 5, 5};
    settings.targetPadding = {0, 0, 11, -5};
    return CustomHint::Create<CustomHint>(settings);
}

// Returns the text of a message for copying, without the markup in the game's own messages.
std::string GetCopy(const net::UserMessageModel& message) {
    const std::string& text = message.GetOriginalMessage();
    // These two kinds derive from the ordinary user message, so they have to be told apart by a
    // cast. A text that a player typed is returned as it is: if it contains something like "<b>",
    // those characters belong to the message and must be copied too.
    const bool isNews = dynamic_cast<const net::NewAbilityUserMessageModel*>(&message) ||
                        dynamic_cast<const net::NewCupUserMessageModel*>(&message);
    return isNews ? base::ToUtf8(engine::ParseRichText(text).characters) : text;
}

// Reports the invitation only if the dialog answers that it was made. The handler has no owner and
// holds nothing but the shared profile, so it doesn't depend on the chat still being open.
void InviteInClan(const std::shared_ptr<net::Profile>& profile) {
    const auto answered = [profile](bool isInvited) {
        if (isInvited) REPORT(ClanInvite, *profile, "chat");
    };
    ClanInviteDialog::Invite(profile, [] {}, {nullptr, answered});
}

}  // namespace

// Picks the action by the model's type. User messages are tested first: a tap on the text opens
// the menu, and another tap on the row opens the author's profile. The cast also matches derived
// kinds, so news about abilities and cups behaves like a typed message here.
void ChatControl::MessageClickHandler(ChatAdapter& list, BaseMessageVH& row, TypeChatClick click) {
    const net::BaseChatMessageModel& model = *row.GetModel();
    if (const auto* const message = dynamic_cast<const net::UserMessageModel*>(&model)) {
        if (click == TypeChatClick::Message) return OpenHintByClickUserMessage(list, row);
        return OpenProfile(message->ProfileID, *this,
                           currentChannel->IsPrivate() ? TypeOpen::ChatPrivate : TypeOpen::Chat);
    }
    if (dynamic_cast<const net::BanUserEventMessageModel*>(&model)) return OnRulesButton();
    // Returns even if there is no tournament to go to, so that such a row never reaches the
    // general event menu below.
    if (dynamic_cast<const net::TournamentEventMessageModel*>(&model)) {
        const auto navigation = foundation::ObjectExtensions::Find<widgets::INavigation>();
        if (navigation && net::Account::Instance->clanStarsTournament) navigation->GoToClanTournament();
        return;
    }
    // Event rows that aren't clickable, and rows of other kinds such as spacing, ignore the tap.
    const auto* const event = dynamic_cast<const net::EventMessageModel*>(&model);
    if (event && event->IsClickable()) OpenHintByClickEvent(list, row, event->actorID);
}

// Serves the rows of players, including those in the blocklist dialog, see OpenBlockList(). The id
// refers into player, which lives until this call ends, so a function that needs the id in a
// server reply has to copy it.
void ChatControl::BaseListVhClicked(BaseChatItemHelper::Model player, TypeChatClick click) {
    const std::string& id = player->idProfile;
    switch (click) {
        case TypeChatClick::Item:
        case TypeChatClick::Private:
            return OpenPrivateChat(player->profile, false, true);
        case TypeChatClick::Delete:
            return UnsubscribePrivateChat(id);
        case TypeChatClick::Block:
            return AddUserInBlockList(id);
        case TypeChatClick::Unblock:
            return RemoveUserInBlockList(id);
        default:
            return OpenProfile(id, *this, TypeOpen::Chat);
    }
}

void ChatControl::OpenHintByClickUserMessage(ChatAdapter& list, BaseMessageVH& row) {
    // The static cast relies on MessageClickHandler(), which has checked the type. Sharing the
    // message keeps it alive while the menu is open, even if the row is reused or the message is
    // removed.
    const auto message = std::static_pointer_cast<net::UserMessageModel>(row.GetModel());
    // The menu acts on the channel in which it was opened, even if the player switches to another
    // one before choosing a button.
    const Channel channel = currentChannel;
    const bool isStaff = net::Account::IsAdmin() || net::Account::IsModerator();
    // Tells whether a translation may be offered, not whether there is one already. The latter is
    // checked separately for CopyTranslated.
    const bool isTranslated = !message->IsMy && !message->IsSingleEmoji() &&
                              net::Account::Instance->UseTranslator && message->IsMaybeTranslated();

    CustomHint& menu = CreateRowMenu(list, row);
    const auto title = [](const char* term) { return ui::ToUpperCase(net::Extensions::GetMessage(term)); };
    // Deleting needs a second confirmation, with these two texts as its title and question.
    menu.SetConfirmation({{Delete, title("CHAT/DELETE_MESSAGE"), title("CHAT/ARE_YOU_SURE_DELETE_MESSAGE")}});
    menu.ClickedButton.Add(this, [this, message, channel, &list](CustomHint::TypeButton button) {
        switch (button) {
            case PickName:
                return PickNameByProfile(message->GetProfile(), channel);
            case Copy:
                return engine::CopyText(GetCopy(*message));
            case CopyTranslated:
                return engine::CopyText(message->TranslatedMessage.value_or(""));
            case Delete:
                return channel->RequestDeleteItem(*message);
            case Translate:
                // The list updates the channel it shows now, so the request is dropped if that is
                // no longer the message's channel. Passing true lets the player choose the
                // language.
                if (list.GetChannel() == channel) list.Translate(message, true);
                return;
            case Ban:
                return BanAuthor(*message);
            default:
                return;
        }
    });
    // For example, a player who isn't staff gets Copy and Delete for their own message in a
    // private channel, but just Copy for their own message in the clan's channel. For someone
    // else's message in the clan's channel they get PickName and Copy, and Translate if the
    // message qualifies.
    ShowMenu(menu, {!message->IsMy && !channel->IsPrivate() ? PickName : None, Copy,
                    isStaff || (message->IsMy && channel->IsPrivate()) ? Delete : None,
                    isTranslated ? Translate : None,
                    isTranslated && message->IsTranslated() ? CopyTranslated : None, isStaff ? Ban : None});
}

void ChatControl::OpenHintByClickEvent(ChatAdapter& list, BaseMessageVH& row, const std::string& actorId) {
    CustomHint& menu = CreateRowMenu(list, row);
    // Copies the id, because actorId refers into the event, which may be gone when a button is
    // pressed.
    menu.ClickedButton.Add(this, [this, actorId, channel = currentChannel](CustomHint::TypeButton button) {
        // The menu has two buttons, so anything but PickName means the profile.
        button == PickName ? PickNameByID(actorId, channel) : OpenProfile(actorId, *this, TypeOpen::Chat);
    });
    ShowMenu(menu, {PickName, CustomHint::TypeButton::Profile});
}

void ChatControl::OnClickedHeaderPrivate() {
    if (!currentProfile) return;
    const std::string id = currentProfile->id;
    // Clearing, deleting and blocking are offered only if a private channel with this player
    // exists, and not in exclusive mode. Otherwise the menu is reduced to the profile and perhaps
    // the invitation.
    const bool hasChannel = !exclusiveMode && Manager().IsInPrivateChannel(id);
    auto& menu = CustomHint::Create<CustomHint>(
        {CustomHint::Settings::Preset::ByEdgeAndCenterView, nullptr, RTInfoButton.Get(), false});
    // Captures the very pointer held by currentProfile, because ClearPrivateChat() compares
    // pointers and not ids.
    menu.ClickedButton.Add(this, [this, id, profile = currentProfile](CustomHint::TypeButton button) {
        switch (button) {
            case Invite:
                return InviteInClan(profile);
            case Delete:
                return UnsubscribePrivateChat(id);
            case Clear:
                return ClearPrivateChat(profile);
            case Block:
                return AddUserInBlockList(id);
            case Unblock:
                return RemoveUserInBlockList(id);
            default:
                return OpenProfile(id, *this, TypeOpen::ChatPrivate);
        }
    });
    const auto withChannel = [hasChannel](CustomHint::TypeButton button) {
        return hasChannel ? button : None;
    };
    const bool isInvitable = net::ClanInfo::CanInviteToMyClan(*currentProfile).isPossible;
    // Block and Unblock share one place, chosen by the state of the blocklist at the moment the
    // menu opens.
    ShowMenu(menu, {CustomHint::TypeButton::Profile, isInvitable ? Invite : None, withChannel(Clear),
                    withChannel(Delete), withChannel(Manager().IsInBlocklist(id) ? Unblock : Block)});
}

// Starts a message addressed to the player: the name "Rex" gives the input "Rex, ". Does nothing
// if the channel is null or no longer the open one, so a late reply can't write into another
// conversation.
void ChatControl::PickNameByProfile(const Profile& profile, const Channel& channel) {
    if (!channel || channel != currentChannel) return;
    inputController->SetInput(profile->name + ", ");
    inputController->Focus();
}

// Events carry just an id. A profile that is already known is used at once, otherwise the server
// is asked. The channel is passed along in both cases, so that PickNameByProfile() can reject a
// reply that comes after the player has moved on.
void ChatControl::PickNameByID(const std::string& id, const Channel& channel) {
    if (const auto known = net::Account::Instance->sharedProfiles->GetProfileByID(id))
        return PickNameByProfile(known, channel);
    net::ServerRequest::GetFullProfile(
        id, {this, [this, channel](const std::shared_ptr<net::ProfileFullInfo>& info) {
                 PickNameByProfile(info->profile, channel);
             }});
}

// Does nothing if there is no ready channel with this player, since there is then nothing to
// delete on the server.
void ChatControl::UnsubscribePrivateChat(const std::string& idProfile) {
    const Channel channel = Manager().GetReadyPrivateChannel(idProfile);
    if (!channel) return;
    // The player may have opened another conversation by the time the server replies.
    Manager().RequestDeletePrivateChannel(channel->ID,
                                          {this, [this, idProfile] {
                                               if (currentProfile && currentProfile->id == idProfile)
                                                   SwitchScreen(Type::UsersList);
                                           }});
}

void ChatControl::AddUserInBlockList(const std::string& id) {
    // The input is updated in the callback rather than right after the call, because the request
    // has not been answered at that point.
    Manager().AddUserInBlockList(id, {this, [this] { SetLockInput(); }});
}

void ChatControl::RemoveUserInBlockList(const std::string& id) {
    Manager().RemoveUserInBlockList(id, {this, [this, id] {
                                             SetLockInput();
                                             // Reload the conversation if it is open. It may have changed.
                                             if (currentProfile && currentProfile->id == id)
                                                 Manager().RequestCreatePrivateChannel(id, {});
                                             // Null unless OpenBlockList() has set it, as players
                                             // can also be unblocked from a conversation.
                                             if (!blocklist) return;
                                             blocklist->ShowContent();
                                             // An empty dialog would offer nothing more to do, so
                                             // it closes after the last player is unblocked.
                                             if (Manager().IsEmptyBlocklist()) blocklist->Hide();
                                         }});
}

// Unblocks the other player of the open conversation, if there is one.
void ChatControl::OnUnlock() {
    if (currentProfile) RemoveUserInBlockList(currentProfile->id);
}

void ChatControl::ClearPrivateChat(const Profile& profile) {
    Manager().ClearPrivateChannel(profile->id, {this, [this, profile](const Channel& opened) {
                                                    // Compares the pointers, so the reply is ignored if
                                                    // the player has left the conversation or a
                                                    // different profile object has taken its place.
                                                    if (currentProfile != profile) return;
                                                    if (!opened)
                                                        ui::FlowTooltip::ShowHint("CHAT_UNAVAILABLE");
                                                    // Store the typed text, which Bind() would replace.
                                                    SaveInputTextInBuffer();
                                                    // Runs even if no channel came back. The hint then
                                                    // tells the player why, and the screen is still
                                                    // bound anew.
                                                    Bind(Type::UserChannel);
                                                }});
}

void ChatControl::BanAuthor(const net::UserMessageModel& message) {
    // Copies the author's id and the message's number, because the message may be gone by the time
    // a reason is chosen. The handler doesn't use this window, hence the null owner below.
    const auto ban = [id = message.ProfileID, number = message.ID](net::TypeBan reason) {
        Manager().BanUser(id, number, reason);
    };
    ui::UIControlStack::GetActive()->Show<ChatSelectBanDialog>(
        ui::DialogMode::Popup, [&](ChatSelectBanDialog& dialog) { dialog.onSelect.Set(nullptr, ban); });
}

void ChatControl::OpenBlockList() {
    blocklist = ui::UIControlStack::GetActive()->Show<ChatBlocklistDialog>(
        ui::DialogMode::Popup, [this](ChatBlocklistDialog& dialog) {
            // The same handler as for the list of conversations. Its Unblock case leads to
            // RemoveUserInBlockList(), which then refreshes this dialog through the blocklist
            // member.
            dialog.Clicked.Add<&ChatControl::BaseListVhClicked>(this);
            dialog.ShowContent();
        });
}

void ChatControl::OpenSearch() {
    // The setup below refers to this local function, so it has to run before Show() returns. The
    // handler takes just the id from the found profile.
    const auto open = [this](const net::Profile& profile) { OpenProfile(profile.id, *this, TypeOpen::Chat); };
    ui::UIControlStack::GetActive()->Show<SearchChatProfileDialog>(
        ui::DialogMode::Popup,
        [&](SearchChatProfileDialog& dialog) { dialog.onSelectProfile.Set(this, open); });
}

}  // namespace meta
