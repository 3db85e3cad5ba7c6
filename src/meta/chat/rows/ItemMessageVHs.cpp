/*
 * Adds pictures and clan invitations to the user message row. The subclasses fill in their own
 * part in UpdateViews, while the overridden size and place methods tell the base class how much
 * room that part takes. Joining from an invitation goes straight to ClanWindow for a player
 * without a clan, and through a confirmation for a member of another one.
 */
#include "meta/chat/rows/ItemMessageVHs.h"

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "meta/chat/UIConfirmChangeClan.h"
#include "meta/clans/ClanWindow.h"
#include "meta/clans/OpenClansView.h"
#include "net/account/Account.h"
#include "net/clans/Clan.h"
#include "ui/dialogs/UIControlStack.h"

namespace meta {

ENGINE_TYPE(ItemMessageVH);
ENGINE_TYPE(NewAbilityUserMessageVH);
ENGINE_TYPE(NewCupUserMessageVH);
ENGINE_TYPE(InviteClanMessageVH);

float ItemMessageVH::GetItemWidth() const {
    constexpr float between = 29;
    return item->GetSize().x + between;
}

float ItemMessageVH::PlaceItem(float from) {
    // "from" is a distance down from the top, so it is negated; the returned height tells the
    // caller how much was used.
    item->SetAnchoredPosition({item->GetAnchoredPosition().x, -from});
    return item->GetSize().y;
}

void NewAbilityUserMessageVH::UpdateViews(const net::MessageRow& row) {
    auto& message = static_cast<net::NewAbilityUserMessageModel&>(*row);
    // The text is made first, so that the base class receives a row that already has it. The cast
    // needs a row of exactly this kind of message.
    message.SetOriginalMessage(message.MakeText());
    ability->UpdateData(message.HeroName, message.Power);
    ItemMessageVH::UpdateViews(row);
}

void NewCupUserMessageVH::UpdateViews(const net::MessageRow& row) {
    auto& message = static_cast<net::NewCupUserMessageModel&>(*row);
    message.SetOriginalMessage(message.MakeText());
    cup->SetSprite(cups->GetSpriteOrDefault(message.Cup));
    ItemMessageVH::UpdateViews(row);
}

void InviteClanMessageVH::UpdateViews(const net::MessageRow& row) {
    UserMessageVH::UpdateViews(row);
    const auto& clan = GetInvitation().Clan;
    foundation::SetActiveIfNot(&clanHeaderTransform->GetSceneObject(), clan != nullptr);
    // An invitation may lack its clan. The header is then hidden, and PlaceFoot takes no room for
    // it.
    if (!clan) return;
    clanHeader->UpdateData(clan);
    const auto own = net::Account::Instance ? net::Account::Instance->clan : nullptr;
    // There is nothing to join in the player's own clan.
    joinButton->SetActive(!own || own->id != clan->id);
}

float InviteClanMessageVH::PlaceFoot(float from) {
    if (!GetInvitation().Clan) return 0;
    clanHeaderTransform->SetAnchoredPosition({clanHeaderTransform->GetAnchoredPosition().x, -from});
    // The height of the line with the message's time, below the clan.
    constexpr float time = 50;
    // A clan header 120 high takes 170 in all.
    return clanHeaderTransform->GetSize().y + time;
}

void InviteClanMessageVH::ClickedClanJoin() {
    const auto& clan = GetInvitation().Clan;
    const auto own = net::Account::Instance->clan;
    // Checked again at the click, since the player's clan may have changed since the row was
    // filled.
    if (!clan || (own && own->id == clan->id)) return;
    if (!own) return ClanWindow::JoinClan(clan->id, true);
    ui::UIControlStack::GetActive()->Show<UIConfirmChangeClan>(
        ui::DialogMode::Popup, [&](UIConfirmChangeClan& dialog) {
            dialog.Set(own->name, clan->name);
            // The answer comes after this method has returned, so the handler keeps its own copy
            // of the id. The names above can be captured by reference because they are used while
            // the dialog is being filled.
            dialog.CompletedConfirm.Set(nullptr, [id = clan->id] { ClanWindow::JoinClan(id, true); });
        });
}

void InviteClanMessageVH::ClickedMessageHandler() { OpenClan(GetInvitation().Clan, *this); }

}  // namespace meta
