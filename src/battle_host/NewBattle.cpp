/*
 * Starts a battle from the menus, or explains to the player why none starts. Begin() hands the
 * name, the positions and the record to GamePlayer, which creates the game. A refusal before the
 * start goes straight to TellThatNothingBegins(); one that arrives later gets there through the
 * handler from TakeRefusal(), provided that the same battle is still open.
 */
#include "battle_host/NewBattle.h"

#include "battle/stepping/QuestGame.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/shell/IMainScreen.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/dialogs/ScreenLoad.h"

using battle::GameType;
using foundation::ObjectExtensions::Find;

namespace battle_host {
namespace {

// Returns the key of a hint. Campaign, adventure and bonus battles share the general one.
const char* ReasonFor(GameType mode) {
    switch (mode) {
        case GameType::arena:
            return "HINTS/NO_DUEL";
        case GameType::survival:
            return "HINTS/NO_RUN";
        case GameType::clanBoss:
            return "HINTS/NO_BOSS";
        default:
            return "HINTS/NO_BATTLE";
    }
}

}  // namespace

void Begin(const NewBattle& battle, const net::ServerGameInfo& info,
           std::shared_ptr<battle::ReplayInfo> record) {
    GamePlayer& host = *GamePlayer::Instance;
    // Two towers may be tapped at the same time. Ignore the second, which would rename the first battle.
    if (host.IsPreparing()) return;
    // All of this is set before CreateNewGame(), so that the new game finds its own name and
    // positions, not those of the battle before.
    host.GameName = battle.name;
    host.GameTitle = battle.title;
    host.ShouldStartAutomatically = battle.shouldStartAutomatically;
    host.SetCachedPositions(info.positions);
    host.CreateNewGame(std::move(record));
}

bool TellThatNothingBegins(GameType mode) {
    // Captures the mode by value, because the hint may be shown long after this function has
    // returned.
    const auto tell = [mode] { ui::FlowTooltip::ShowHint(ReasonFor(mode)); };
    const auto& host = GamePlayer::Instance;
    if (!host || !host->GetGame()) {
        ui::ScreenLoad::HideNow();
        tell();
        return false;
    }
    // Set before ExitGame(), so that the action is in place when the menus return. Without a main
    // screen the battle is still left, but no hint appears.
    if (const auto main = Find<IMainScreen>()) main->SetActionAfterReturnFromGame({nullptr, tell});
    host->ExitGame();
    return true;
}

engine::Event<> TakeRefusal() {
    // The weak pointer remembers which battle was refused without keeping it alive. If the player
    // has left it or begun another by the time the refusal arrives, the comparison fails and the
    // newer battle goes on.
    return {&Host(), [begun = std::weak_ptr(Find<battle::QuestGame>())] {
                const auto game = begun.lock();
                if (game && game.get() == Host().GetGame()) TellThatNothingBegins(Host().GetGameType());
            }};
}

}  // namespace battle_host
