/*
 * Shows a clan and decides in Initialize whether the player can join it. The result grays the
 * button and later steers the tap, which either hides the dialog and starts joining, or opens a
 * bubble with the reason. The clan to join is read back from the view that Initialize has filled.
 */
#include "meta/clans/ClanInfoLiteDialog.h"

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "meta/clans/ClanInfoDialog.h"
#include "meta/clans/ClanWindow.h"
#include "net/account/Account.h"
#include "net/account/Activities.h"
#include "net/clans/Clan.h"
#include "ui/controls/BubbleBase.h"
#include "ui/dialogs/UIControlStack.h"

using net::Account;
using ui::BubbleBase;

namespace meta {

ENGINE_TYPE(ClanInfoLiteDialog);

void ClanInfoLiteDialog::OnCreated() {
    UIControl::OnCreated();
    // This dialog isn't on the stack yet, so only other clan dialogs are removed.
    if (const auto stack = ui::UIControlStack::GetActive())
        stack->RemoveFromHierarchy(true, {&StaticType(), &ClanInfoDialog::StaticType()});
}

void ClanInfoLiteDialog::Initialize(const std::shared_ptr<net::Clan>& clan) {
    clanInfoView->UpdateData(clan, false);
    const auto& account = Account::Instance;
    // The stored level counts from 0, so a player with a stored 9 meets a joinLevel of 10. A clan
    // with 50 of 50 members is full.
    canJoin = account && account->profile->level + 1 >= clan->joinLevel &&
              clan->membersCount < clan->maxMembers && !account->HasClan() &&
              !net::Activities::IsClanLocked();
    joinButtonImage->SetMaterial(canJoin ? nullptr : grayMaterial.Get());
}

void ClanInfoLiteDialog::OnClickJoin() {
    // The gray button still reacts to taps, so the player gets an explanation instead of silence.
    if (!canJoin) return ExplainLimit();
    Hide();
    ClanWindow::JoinClan(clanInfoView->ClanData()->id, true);
}

void ClanInfoLiteDialog::ExplainLimit() {
    BubbleBase::Settings settings(BubbleBase::Settings::Preset::ByEdge, bubbleArea.Get(), bubbleTarget.Get(),
                                  false);
    settings.targetPadding.top = 13;
    settings.arrowOffset = 80;
    auto& bubble = BubbleBase::Create<BubbleBase>(settings);
    const auto* const original =
        engine::Engine::Get().resources.Load<engine::Text>("UIBubble/HintTextContent");
    auto& text = engine::Instantiate(original);
    // The text is set before it goes into the bubble, and the bubble is sized only once it has its
    // content.
    text.SetText(foundation::Terms::Say("CLAN/HINT_LIMIT"));
    bubble.PushContent(text.GetSceneObject());
    bubble.SetSize();
    bubble.SetBubble();
    bubble.Show();
}

}  // namespace meta
