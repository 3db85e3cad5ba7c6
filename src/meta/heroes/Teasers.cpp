/*
 * Starts a short campaign battle that presents a hero. ReadLevel loads the hero's level, and Play
 * hands it to the shared game host after clearing flying rewards and showing the loading screen.
 */
#include "meta/heroes/Teasers.h"

#include "base/text/EnumNames.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/QuestGameFactory.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "net/battles/ServerGameInfo.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/rewards/UIFlyingRewardBase.h"

namespace meta::Teasers {

std::shared_ptr<battle::QuestInfo> ReadLevel(battle::HeroEnum hero) {
    const engine::Resources& resources = engine::Engine::Get().resources;
    const std::string own = "Teasers/" + std::string(base::EnumName(hero)) + "_teaser";
    // A hero without a teaser file gets the Knight's.
    auto level = battle::QuestInfo::Deserialize(
        resources.ReadFile(resources.Has(own) ? own : "Teasers/Knight_teaser"));
    // Set here, so the type stored in the file doesn't matter.
    level->questType = battle::GameType::campaign;
    return level;
}

void Play(battle::HeroEnum hero) {
    net::ServerGameInfo info;
    info.questInfo = ReadLevel(hero);
    ui::UIFlyingRewardBase::ClearAllFXs();
    ui::ScreenLoad::ShowNow(true);
    battle_host::GamePlayer& host = *battle_host::GamePlayer::Instance;
    // The host is shared between games, so names left by an earlier one must go before the new
    // game is created.
    host.GameName.clear();
    host.GameTitle.clear();
    host.ShouldStartAutomatically = false;
    host.CreateNewGame(battle_host::QuestGameFactory::CreateReplayInfoForCampaign("empty", info));
}

}  // namespace meta::Teasers
