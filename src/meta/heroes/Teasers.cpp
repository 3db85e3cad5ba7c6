#include "meta/heroes/Teasers.h"

#include "base/text/EnumNames.h"
#include "battle/levels/QuestInfo.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/QuestGameFactory.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "net/battles/ServerGameInfo.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/rewards/UIFlyingRewardBase.h"

namespace meta::Teasers {

namespace {

std::string ReadLevel(battle::HeroEnum hero) {
    const engine::Resources& resources = engine::Engine::Get().resources;
    const std::string own = "Teasers/" + std::string(base::EnumName(hero)) + "_teaser";
    return resources.ReadFile(resources.Has(own) ? own : "Teasers/Knight_teaser");
}

}  // namespace

void Play(battle::HeroEnum hero) {
    net::ServerGameInfo info;
    info.questInfo = battle::QuestInfo::Deserialize(ReadLevel(hero));
    info.questInfo->questType = battle::GameType::campaign;
    ui::UIFlyingRewardBase::ClearAllFXs();
    ui::ScreenLoad::ShowNow(true);
    battle_host::GamePlayer& host = *battle_host::GamePlayer::Instance;
    host.GameName.clear();
    host.GameTitle.clear();
    host.ShouldStartAutomatically = false;
    host.CreateNewGame(battle_host::QuestGameFactory::CreateReplayInfoForCampaign("empty", info));
}

}  // namespace meta::Teasers
