/*
 * Shows how far the rating has filled the player's chest, opens the chest when it is full, and
 * swaps it for a preview while a higher league is in view. UpdateData subscribes to the current
 * account's progress, whose later visual changes arrive in UpdateChest. ShowLeague chooses between
 * the own chest and a preview, and that choice also decides what a click does.
 */
#include "meta/duels/CrownChest.h"

#include <fmt/format.h>

#include "engine/types/DefineType.h"
#include "meta/duels/Duels.h"
#include "net/requests/ChestRequests.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/dialogs/UIControlStack.h"
#include "widgets/hints/ChestHint.h"

using net::Account;

namespace meta {

ENGINE_TYPE(CrownChest);

void CrownChest::OnCreated() { chestProgressCounter->eventUpdate.Add<&CrownChest::ShowCount>(this); }

void CrownChest::OnDisabled() {
    if (const auto followed = account.lock())
        followed->duelsManager->chestCrownProgress.eventVisualChanged.Remove<&CrownChest::UpdateChest>(this);
    // Forgetting the account makes the next UpdateData subscribe again, even if the same player is
    // still logged in.
    account.reset();
    UIControl::OnDisabled();
}

// Subscribes to the progress of the current account, because each log-in creates a new account object.
void CrownChest::Follow() {
    if (account.lock() == Account::Instance) return;
    account = Account::Instance;
    Duels().chestCrownProgress.eventVisualChanged.Add<&CrownChest::UpdateChest>(this);
}

// Compares the displayed value, while OpenChest tests the real one before it asks the server.
bool CrownChest::IsFull() const { return Duels().chestCrownProgress.Visual() >= Duels().chestsPrice; }

void CrownChest::UpdateData(bool animated) {
    Follow();
    chestImage->SetSprite(chestsSprites->GetSprite(Duels().chestType));
    chestProgressLabelPart2->SetText(fmt::format("/{}", Duels().chestsPrice));
    UpdateChest(animated);
}

void CrownChest::UpdateChest(bool animated) {
    chestProgressCounter->SetValue(Duels().chestCrownProgress.Visual(), animated);
    // An animated counter writes the label through eventUpdate. Without animation, the label is
    // written here at once.
    if (!animated) ShowCount();
    // The former state has to be read before the toggle below changes it, or the sound for a newly
    // filled chest would not play.
    const bool isFull = IsFull(), wasFull = fullChestImageObject->IsActiveAndNotHidding();
    // There is no animation below a dialog, because nobody would see it.
    const bool isSeen = isFull && ui::UIControlStack::GetActive()->IsEmpty();
    fullChestImageObject->TryToggle(isFull, isSeen);
    chestProgressTween->TryToggle(!isFull, isSeen);
    if (isSeen && !wasFull && GetSceneObject().IsActiveInHierarchy()) Play(openButtonShowClip);
}

void CrownChest::ShowLeague(const net::LeagueInfo& league, bool animated) {
    const auto former = std::exchange(previewLeagueInfo, league).chestType;
    // Lower leagues count as own too, so a preview appears just for a higher one.
    const bool isOwn = league.leagueType <= Duels().League();
    chestCanvasGroup->SetBlocksRaycasts(isOwn);
    ToggleOwn(isOwn, animated);
    ChestPreview& shown = nextChests[cursorPreview];
    if (isOwn) return shown.tween->Hide(animated);
    if (former == league.chestType && shown.tween->IsActiveAndNotHidding()) return;
    shown.tween->Hide(animated);
    // Taking the previews in turn leaves the picture that fades out untouched: with two of them,
    // the index goes 0, 1, 0.
    cursorPreview = (cursorPreview + 1) % nextChests.size();
    nextChests[cursorPreview].image->SetSprite(chestsSprites->GetSprite(league.chestType));
    nextChests[cursorPreview].tween->Show(animated);
}

void CrownChest::ToggleOwn(bool isShown, bool animated) {
    if (std::exchange(isOwnShown, isShown) == isShown) return;
    for (const auto& tween : chestTweens) tween->Toggle(isShown, animated);
}

void CrownChest::ClickOnChest() { IsFull() && isOwnShown ? OpenChest() : ClickShowPreviewChestHint(); }

void CrownChest::OpenChest() {
    // A request is still waiting for its reply, so a second click must not send another.
    if (request) return;
    if (Duels().chestCrownProgress.Real() < Duels().chestsPrice) {
        ui::FlowTooltip::ShowHint(ui::FlowTooltip::NOT_ENOUGH_RATING);
        return;
    }
    request = true;
    net::ServerRequest::DuelsOpenChest({this, [this] { request = false; }});
}

void CrownChest::ClickShowPreviewChestHint() {
    widgets::ChestHint::ShowContent(previewLeagueInfo.chestType, *chestHintIcon);
}

}  // namespace meta
