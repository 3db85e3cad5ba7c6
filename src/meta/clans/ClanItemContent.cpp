/*
 * Fills one row of a clan's member list and runs the menu behind a tap on it. UpdateData() stores
 * the member, and a later tap reads that member to choose between opening the profile at once and
 * offering a menu. A menu choice goes through Choose(), and leadership or expulsion then waits in
 * Confirm() for the player's consent. From the menu onwards the member travels as an argument or
 * an id, not through the row's field.
 */
#include "meta/clans/ClanItemContent.h"

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "foundation/formatting/Terms.h"
#include "foundation/formatting/Utils.h"
#include "meta/clans/ClanTexts.h"
#include "meta/profile/OpenProfile.h"
#include "net/account/Account.h"
#include "net/chat/BaseChatMessageModel.h"
#include "net/clans/Clan.h"
#include "net/link/TCPConnection.h"
#include "net/requests/ClanRequests.h"
#include "ui/dialogs/UIConfirmationDialog.h"
#include "ui/dialogs/UIControlStack.h"

using net::Account, net::ClanRankEnum;
using ui::CustomHint;

namespace meta {

ENGINE_TYPE(ClanItemContent);

void ClanItemContent::UpdateData(const std::shared_ptr<net::Member>& shown, int32_t place) {
    constexpr int32_t shortPowerLimit = 10'000;
    member = shown;
    const net::Profile& profile = *member->profile;
    // Places and levels count from 0 in the data but from 1 on the screen, so place 0 reads "1".
    position->SetText(std::to_string(place + 1));
    position->SetColor(member->IsMe() ? engine::Color(0, 1, 0, 1) : engine::white);
    cupImage->SetAvatar(profile.avatar);
    playerName->SetText(profile.name);
    profile.AdjustTextForList(playerName);
    level->SetText(std::to_string(profile.level + 1));
    if (power) power->SetText(foundation::Utils::FormatShortValue(member->power, shortPowerLimit));
    // A NOOB gets no badge. The sprites of the other ranks are found by the name of the enum
    // value, so renaming a rank means renaming its sprite too.
    const bool hasRank = member->rank != ClanRankEnum::NOOB;
    foundation::SetActiveIfNot(rankContainer.Get(), hasRank);
    if (hasRank) rankImage->SetSprite(ranksSprites->GetSprite(base::EnumName(member->rank)));
    foundation::SetActiveIfNot(onlineStatus.Get(), profile.online);
    // An offline member who cannot be kicked shows neither of the two marks.
    foundation::SetActiveIfNot(lostStatus.Get(), !profile.online && member->CanBeKicked);
}

// An empty result means that a tap opens the profile directly. The leader's branch does not look
// at CanBeKicked, while the other branch requires it: a general who taps a member without that
// flag gets no menu.
ClanItemContent::Buttons ClanItemContent::FindButtons() const {
    using enum CustomHint::TypeButton;
    const ClanRankEnum own = Account::Instance->ClanRank();
    if (member->CanKick() && own == ClanRankEnum::LEADER) return {Leader, Profile, Kick};
    const bool mayAsk = member->CanKick() || own == ClanRankEnum::GENERAL;
    return mayAsk && member->CanBeKicked ? Buttons{Profile, Kick} : Buttons();
}

void ClanItemContent::Click() {
    // FindButtons() uses both the member and the account without checks of its own.
    if (!member || !Account::Instance) return;
    const Buttons buttons = ViewPort && IsAvaibleEdit ? FindButtons() : Buttons();
    buttons.empty() ? OpenProfile(member->id, *this) : ShowMenu(buttons);
}

void ClanItemContent::ShowMenu(const Buttons& buttons) {
    constexpr float buttonWidth = 600;
    const ui::BubbleBase::Settings settings(ui::BubbleBase::Settings::Preset::Base, ViewPort.Get(),
                                            &GetRect(), false);
    auto& menu = ui::BubbleBase::Create<CustomHint>(settings);
    menu.SetButtons(buttonWidth, buttons);
    // Keep the member, because the row may show another one by the time the player chooses.
    menu.ClickedButton.Add(this,
                           [this, chosen = member](CustomHint::TypeButton type) { Choose(*chosen, type); });
    menu.SetSize();
    menu.SetBubble();
    menu.Show();
}

void ClanItemContent::Choose(const net::Member& chosen, CustomHint::TypeButton type) {
    switch (type) {
        case CustomHint::TypeButton::Leader:
            return Confirm(chosen, LEADER_CONFIRMATION,
                           [](const net::Member& heir) { net::ServerRequest::ClanSetLeader(heir.id); });
        case CustomHint::TypeButton::Kick:
            return Kick(chosen);
        // Profile arrives here, the one other button that FindButtons() offers.
        default:
            OpenProfile(chosen.id, *this);
    }
}

void ClanItemContent::Kick(const net::Member& chosen) {
    Confirm(chosen, KICK_CONFIRMATION, [](const net::Member& expelled) { expelled.Kick({}); });
}

// The dialog outlives this call, so the event keeps a copy of the id and takes over the action. It
// holds no reference to the row or to the member given here.
void ClanItemContent::Confirm(const net::Member& chosen, const char* term,
                              std::function<void(const net::Member&)> act) {
    if (net::TCPConnection::Instance->HasAnyRequests()) return;
    const std::string message = foundation::Terms::Say(term, "{0}", net::BreakTags(chosen.profile->name));
    // The member may have left the clan by the time the player confirms, so look for them again.
    const engine::Event<> confirmed(nullptr, [id = chosen.id, act = std::move(act)] {
        // If the account, the clan or the member is gone by now, confirming does nothing.
        // Otherwise the action receives the member as the clan holds them at this moment.
        const auto& account = Account::Instance;
        if (!account || !account->clan) return;
        if (const auto* const present = account->clan->GetMember(id)) act(*present);
    });
    ui::UIControlStack::GetActive()->Show<ui::UIConfirmationDialog>(
        ui::DialogMode::Popup, [&](ui::UIConfirmationDialog& dialog) { dialog.Init(message, confirmed); });
}

}  // namespace meta
