/*
 * Lists the battles that the account offers and starts the boss battles itself, while duels and
 * survival runs are started by their own classes. A boss battle begins in two steps: Start() asks
 * the server for the game's data, and when the reply arrives, Begin() has a replay record made
 * from it and hands both to the battle host.
 */
#include "meta/standins/Battles.h"

#include <fmt/format.h>

#include "battle_host/GamePlayer.h"
#include "battle_host/GameScreens.h"
#include "battle_host/NewBattle.h"
#include "battle_host/QuestGameFactory.h"
#include "engine/Engine.h"
#include "meta/duels/DuelBattles.h"
#include "meta/survival/SurvivalBattles.h"
#include "net/account/Account.h"
#include "net/duels/DuelsManager.h"
#include "net/events/ClanBossEvent.h"
#include "net/requests/BattleRequests.h"
#include "net/survival/SurvivalManager.h"
#include "ui/dialogs/ScreenLoad.h"

using battle::GameType;
using battle_host::GamePlayer;
using battle_host::GameScreens;
using net::Account;
using ui::ScreenLoad;

namespace meta {
namespace {

namespace Factory = battle_host::QuestGameFactory;
using MakeRecord = std::function<std::shared_ptr<battle::ReplayInfo>(const net::ServerGameInfo&)>;

struct Request {
    GameType type;
    std::string questId;
    std::string gameName, gameTitle;
    bool isAutomatic = false;
};

void Begin(const Request& request, const net::ServerGameInfo& info, const MakeRecord& makeRecord) {
    battle_host::Begin({request.gameName, request.gameTitle, request.isAutomatic}, info, makeRecord(info));
}

void Start(const Request& request, const MakeRecord& makeRecord) {
    ScreenLoad::ShowNow(true);
    // Captures by value, because the reply may come after Start() has returned.
    const auto begin = [request, makeRecord](std::shared_ptr<net::ServerGameInfo> info) {
        if (info) return Begin(request, *info, makeRecord);
        // The battle won't begin, so the loading screen has to be taken down here.
        ScreenLoad::HideNow();
        // The one before, whose result has been left.
        if (const auto host = GamePlayer::Instance) host->ExitGame();
    };
    net::ServerRequest::GetGameInfo(request.type, request.questId, {GamePlayer::Instance.Get(), begin});
}

void StartBoss(bool isAutomatic = false) {
    Start({GameType::clanBoss, "", "ClanBoss", "Clan boss", isAutomatic}, [](net::ServerGameInfo info) {
        GamePlayer::Instance->SetCachedPositions(Account::Instance->clanBossEvent->Positions);
        return Factory::CreateReplayInfoForBoss(info);
    });
}

void AddDuels(std::vector<Battle>& battles) {
    int number = 0;
    // Each battle keeps a copy of its list element, so it can start even after the list has
    // changed. Three enemies become "Duel 1" to "Duel 3".
    for (const auto& duel : Account::Instance->duelsManager->enemiesList)
        battles.push_back({fmt::format("Duel {}", ++number), [duel] { DuelBattles::Start(duel, false); }});
}

void AddSurvival(std::vector<Battle>& battles) {
    // Without a quest there is no run to start, so nothing is listed.
    if (!Account::Instance->survivalManager->QuestId.empty())
        battles.push_back({"Survival 1", [] { SurvivalBattles::Start(false); }});
}

void AddBoss(std::vector<Battle>& battles) {
    if (Account::Instance->clanBossEvent) battles.push_back({"Boss 1", [] { StartBoss(); }});
}

// In the order of the places.
constexpr void (*adders[])(std::vector<Battle>&) = {AddDuels, AddSurvival, AddBoss};

}  // namespace

void BeginNextBoss() { StartBoss(true); }
void FightBossAgain() { StartBoss(); }

std::vector<Battle> ListBattles(BattlePlace place) {
    std::vector<Battle> battles;
    // The place serves as the index, so the table and BattlePlace must keep the same order and
    // length.
    adders[static_cast<size_t>(place)](battles);
    return battles;
}

std::vector<Battle> ListBattles() {
    std::vector<Battle> battles;
    for (const auto add : adders) add(battles);
    return battles;
}

}  // namespace meta
