#include "battle_host/NewBattle.h"

#include "battle_host/GamePlayer.h"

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

}  // namespace battle_host
