/*
 * Starts battles from the map, or wins a tower without fighting. Start covers the map with the
 * loading screen, requests the level and passes the answer on to battle_host; Play does the same
 * with the names of the adventure. WinWithoutBattle begins a quest and completes it at once, which
 * takes two requests in a row because the second needs the battle id from the first.
 */
#include "meta/map/MapBattles.h"

#include "battle/characters/EntityConfig.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/NewBattle.h"
#include "battle_host/QuestGameFactory.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/campaign/AdventureManager.h"
#include "net/heroes/HeroManager.h"
#include "net/requests/BattleRequests.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/rewards/UIFlyingRewardBase.h"

using battle::GameType;
using battle_host::GamePlayer;

namespace meta::MapBattles {
namespace {

// Adds the settings of the adventure, because the server sends the level as that of a tower.
void MakeAdventure(battle::QuestInfo& level) {
    level.difficulty = net::Account::Instance->adventureManager->difficulty;
    level.questType = GameType::adventure;
}

}  // namespace

void Start(GameType type, std::string_view questId, std::string gameName, std::string gameTitle) {
    ui::UIFlyingRewardBase::ClearAllFXs();
    ui::ScreenLoad::ShowNow(true);
    // The id is copied into a string, because the text behind the view may be gone when the answer
    // arrives.
    const auto begin = [=, id = std::string(questId)](std::shared_ptr<net::ServerGameInfo> info) {
        // Null means that no level came back, so battle_host is told that nothing begins.
        if (!info) {
            battle_host::TellThatNothingBegins(type);
            return;
        }
        // Has to happen before Begin and CreateReplayInfoForCampaign, which both receive this
        // info.
        if (type == GameType::adventure && info->questInfo) MakeAdventure(*info->questInfo);
        battle_host::Begin({gameName, gameTitle}, *info,
                           battle_host::QuestGameFactory::CreateReplayInfoForCampaign(id, *info));
    };
    net::ServerRequest::GetGameInfo(type, questId, {GamePlayer::Instance.Get(), begin});
}

void Play(const net::Quest& level) {
    const std::string title = foundation::Terms::Say("ADVENTURE/TITLE");
    Start(GameType::adventure, level.id, "Adventure_" + level.name, title + " " + level.name);
}

void WinWithoutBattle(net::Campaign::Tower& tower, engine::Event<bool> done) {
    using namespace net::ServerRequest;
    GamePlayer* const host = GamePlayer::Instance.Get();
    const std::string id = tower.quest->id;
    // Put a hero on the field, otherwise the server refuses the battle.
    const auto heroes = net::Account::Instance->heroManager->CreateEntitiesList(GameType::campaign, false);
    // The list must contain at least one hero.
    heroes[0]->position = {};
    // The tower is captured by reference and must outlive the requests, while the callback is
    // copied.
    const auto win = [&tower, done](const auto&, const auto&) {
        tower.UpdateCompletionStatus(net::Campaign::MAX_QUEST_STARS);
        done(true);
    };
    // Shared by both requests, so done gets false whichever of them is refused.
    const auto refuse = [done] { done(false); };
    GetGameInfo(GameType::campaign, id, {});
    BeginQuest(
        id, heroes,
        {host,
         [=](const std::string& battle) {
             CompleteQuestDebug(id, battle, net::Campaign::MAX_QUEST_STARS, {host, win}, {host, refuse});
         }},
        {host, refuse});
}

}  // namespace meta::MapBattles
