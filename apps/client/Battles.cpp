/*
 * Turns what the account offers into named battles, each with a function that starts it. Starting
 * one shows the loading screen, asks the server for the game's details, and creates the game from
 * the record made of the answer. Towers and bonuses share this path and differ only in their type,
 * names and quest.
 */
#include "Battles.h"

#include <fmt/format.h>

#include "battle_host/GamePlayer.h"
#include "battle_host/QuestGameFactory.h"
#include "net/account/Account.h"
#include "net/campaign/BonusesManager.h"
#include "net/campaign/Campaign.h"
#include "net/requests/ServerRequest.h"
#include "ui/dialogs/ScreenLoad.h"

using battle::GameType;
using battle_host::GamePlayer;
using net::Account;
using ui::ScreenLoad;

namespace {

using MakeRecord = std::function<std::shared_ptr<battle::ReplayInfo>(const net::ServerGameInfo&)>;

struct Request {
    GameType type;
    std::string questId;
    std::string gameName, gameTitle;
    bool startsByItself = false;
};

// Returns before the battle exists, because the rest happens in begin when the answer arrives.
// Therefore begin captures request and makeRecord by value: the caller's objects may be gone by
// then.
void Start(const Request& request, const MakeRecord& makeRecord) {
    ScreenLoad::ShowNow(true);
    GamePlayer::Instance->GameName = request.gameName;
    GamePlayer::Instance->GameTitle = request.gameTitle;
    const auto begin = [request, makeRecord](std::shared_ptr<net::ServerGameInfo> info) {
        // Without details there is nothing to start, so the loading screen is taken away and the
        // player is back at the list.
        if (!info) return ScreenLoad::HideNow();
        GamePlayer& host = *GamePlayer::Instance;
        host.ShouldStartAutomatically = request.startsByItself;
        host.SetCachedPositions(info->positions);
        host.CreateNewGame(makeRecord(*info));
    };
    net::ServerRequest::GetGameInfo(request.type, request.questId, {GamePlayer::Instance.Get(), begin});
}

void StartCampaign(const Request& request) {
    Start(request, [id = request.questId](const net::ServerGameInfo& info) {
        return battle_host::QuestGameFactory::CreateReplayInfoForCampaign(id, info);
    });
}

}  // namespace

std::vector<Battle> ListBattles() {
    std::vector<Battle> battles;
    const Account& account = *Account::Instance;
    for (const auto& tower : account.campaign->listTowers) {
        if (!tower->IsOpen() || tower->IsLocked) continue;
        const Request request{GameType::campaign, tower->quest->id, tower->Name(), tower->Title()};
        // Index counts from zero, so index 0 is shown as "Tower 1".
        battles.push_back({fmt::format("Tower {}", tower->Index + 1), [request] { StartCampaign(request); }});
    }
    for (const auto& bonus : account.bonusesManager->Bonuses) {
        // A bonus may have no level, and the quest is read through it.
        if (!bonus.level) continue;
        const net::Quest& quest = bonus.level->quest;
        const Request request{GameType::bonus, quest.id, "Bonus_" + quest.name, "Bonus " + quest.name};
        battles.push_back({"Bonus " + quest.name, [request] { StartCampaign(request); }});
    }
    return battles;
}
