#include "battle_host/NewBattle.h"

#include "battle_host/GamePlayer.h"
#include "battle_host/shell/IMainScreen.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/dialogs/ScreenLoad.h"

namespace battle_host {

void Begin(const NewBattle& battle, const net::ServerGameInfo& info,
           std::shared_ptr<battle::ReplayInfo> record) {
    GamePlayer& host = *GamePlayer::Instance;
    host.GameName = battle.name;
    host.GameTitle = battle.title;
    host.ShouldStartAutomatically = battle.shouldStartAutomatically;
    host.SetCachedPositions(info.positions);
    host.CreateNewGame(std::move(record));
}

bool TellThatNothingBegins(const char* term) {
    const auto tell = [term] { ui::FlowTooltip::ShowHint(term); };
    const auto& host = GamePlayer::Instance;
    const auto main = foundation::ObjectExtensions::Find<IMainScreen>();
    if (host && host->GetGame() && main) {
        main->SetActionAfterReturnFromGame({nullptr, tell});
        host->ExitGame();
        return true;
    }
    ui::ScreenLoad::HideNow();
    tell();
    return false;
}

}  // namespace battle_host
