/*
 * Offers a single replay of the quest and plays it after an advertisement step. UIShowClick leads
 * through the ads broker to LoadReplay, then through the network broker to Play, each step running
 * as the callback of the one before. Success is set in Play before the dialog hides, so it can be
 * read afterwards.
 */
#include "battle_ui/replays/TipsDialogNew.h"

#include "battle_ui/replays/ReplayListItem.h"
#include "engine/types/DefineType.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/dialogs/UIControlStack.h"

namespace battle_ui {

ENGINE_TYPE(TipsDialogNew);

TipsDialogNew* TipsDialogNew::CreateAndShow(const std::string& questID) {
    return ui::UIControlStack::GetActive()->Show<TipsDialogNew>(
        ui::DialogMode::Popup, [&](TipsDialogNew& dialog) { dialog.questID = questID; });
}

void TipsDialogNew::OnStart() {
    adsImage->SetActive(adsManagerBroker->HasHintAD());
    networkBroker->QuestGetHelpReplays(questID, {this, [this](const auto& replays) { ShowReplay(replays); }});
}

void TipsDialogNew::ShowReplay(const INetworkBroker::Replays& replays) {
    awaiter->SetActive(false);
    mainIcon->SetActive(true);
    // Just the first replay is offered. Without one, replayInfo is null and UIShowClick does
    // nothing.
    replayInfo = replays.empty() ? nullptr : replays.front();
    const bool isFound = replayInfo != nullptr;
    // An empty squad still clears the cards that were in the container.
    ShowSquad(isFound ? replayInfo->heroesConfigs : battle::Configs(), *cardTemplate, *heroesContainer);
    emptyMessage->SetActive(!isFound);
    button->SetActive(isFound);
    botTitleContainer->SetActive(isFound);
}

void TipsDialogNew::UIShowClick() {
    if (replayInfo) adsManagerBroker->ShowTipsReplay({this, [this] { LoadReplay(); }});
}

void TipsDialogNew::LoadReplay() {
    // If the analytics broker returns false, the replay isn't requested and the dialog stays open.
    if (!analyticsManagerBroker->ViewHintQuest(questID)) return;
    ui::ScreenLoad::ShowNow(true);
    networkBroker->GetReplay(replayInfo, {this, [this] { Play(); }});
}

// If the replay can't be loaded, the player's battle goes on.
void TipsDialogNew::Play() {
    Success = replayInfo->replay.has_value();
    if (Success) {
        replayInfo->questID = questID;
        gamePlayer->StartReplay(replayInfo);
    } else {
        ui::ScreenLoad::HideNow();
    }
    Hide();
}

void TipsDialogNew::UICloseClick() {
    // A battle that isn't paused is left alone.
    if (game && game->IsValid && game->IsPaused()) game->SetPaused(false);
    Hide();
}

}  // namespace battle_ui
