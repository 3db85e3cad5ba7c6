#include "meta/map/MapBattles.h"

#include "battle_host/GamePlayer.h"
#include "battle_host/NewBattle.h"
#include "battle_host/QuestGameFactory.h"
#include "net/account/Account.h"
#include "net/campaign/AdventureManager.h"
#include "net/requests/BattleRequests.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/rewards/UIFlyingRewardBase.h"

using battle::GameType;
using battle_host::GamePlayer;

namespace meta::MapBattles {
namespace {

// The server sends the levels of towers, which know nothing of the adventure.
void MakeAdventure(battle::QuestInfo& level) {
    level.difficulty = net::Account::Instance->adventureManager->difficulty;
    level.questType = GameType::adventure;
}

}  // namespace

void Start(GameType type, std::string_view questId, std::string gameName, std::string gameTitle) {
    ui::UIFlyingRewardBase::ClearAllFXs();
    ui::ScreenLoad::ShowNow(true);
    const auto begin = [=, id = std::string(questId)](std::shared_ptr<net::ServerGameInfo> info) {
        if (!info) return ui::ScreenLoad::HideNow();
        if (type == GameType::adventure && info->questInfo) MakeAdventure(*info->questInfo);
        battle_host::Begin({gameName, gameTitle}, *info,
                           battle_host::QuestGameFactory::CreateReplayInfoForCampaign(id, *info));
    };
    net::ServerRequest::GetGameInfo(type, questId, {GamePlayer::Instance.Get(), begin});
}

void Play(const net::Quest& level) {
    Start(GameType::adventure, level.id, "Adventure_" + level.name, "ADVENTURE " + level.name);
}

}  // namespace meta::MapBattles
