/*
 * Shows the player's usable heroes at once and the replays when the network answers. CreateAndShow
 * passes the quest on to the dialog, OnStart requests the replays for it, and ShowReplays swaps
 * the waiting indicator for the list or the empty message.
 */
#include "battle_ui/replays/TipsDialog.h"

#include "battle/characters/EntityConfig.h"
#include "battle/characters/Hero.h"
#include "engine/types/DefineType.h"
#include "ui/dialogs/UIControlStack.h"
#include "ui/lists/TransformUtils.h"

namespace battle_ui {

ENGINE_TYPE(TipsDialog);

void TipsDialog::CreateAndShow(const std::string& questID) {
    ui::UIControlStack::GetActive()->Show<TipsDialog>(ui::DialogMode::Popup,
                                                      [&](TipsDialog& dialog) { dialog.questID = questID; });
}

void TipsDialog::OnStart() {
    battle::Configs heroes;
    // Locked heroes and those with a negative level are left out; level 0 still counts. The cards
    // get copies, not the broker's own objects.
    for (const auto& hero : networkBroker->GetHeroes())
        if (!hero->IsLocked() && hero->level >= 0) heroes.Add(std::make_shared<battle::EntityConfig>(*hero));
    ShowSquad(heroes, *cardTemplate, *heroesContainer);
    networkBroker->QuestGetHelpReplays(questID,
                                       {this, [this](const auto& replays) { ShowReplays(replays); }});
}

void TipsDialog::ShowReplays(const INetworkBroker::Replays& replays) {
    ui::TransformUtils::RemoveChildren(*replayItemsContainer);
    awaiter->SetActive(false);
    emptyMessage->SetActive(replays.empty());
    for (const auto& replay : replays)
        engine::Instantiate(replayItemTemplate.Get(), replayItemsContainer).UpdateData(replay);
}

void TipsDialog::UICloseClick() {
    // The battle resumes only if it is still valid, but the dialog closes in either case.
    if (game->IsValid) game->SetPaused(false);
    Hide();
}

}  // namespace battle_ui
