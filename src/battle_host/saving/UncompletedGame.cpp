#include "battle_host/saving/UncompletedGame.h"

#include <algorithm>

#include "battle/combat/abilities/BoostersSystem.h"
#include "battle/combat/abilities/GameAbilitySystem.h"
#include "battle/stepping/QuestGame.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/NewBattle.h"
#include "battle_host/saving/ReplaySaver.h"
#include "net/account/Account.h"
#include "net/boosters/BoostersManager.h"
#include "net/campaign/AdventureManager.h"
#include "net/campaign/BonusesManager.h"
#include "net/campaign/Campaign.h"
#include "net/duels/DuelsManager.h"
#include "net/events/ClanBossEvent.h"
#include "net/requests/BattleRequests.h"
#include "net/survival/SurvivalManager.h"
#include "net/tutorial/TutorialManager.h"
#include "ui/controls/FlowTooltip.h"
#include "ui/dialogs/ScreenLoad.h"

using battle::GameType;

namespace battle_host {
namespace {

bool IsSameRun(const TempReplay& saved, const net::SurvivalManager& run) {
    return run.uuid == saved.uuid && run.ticketId == saved.ticketId &&
           run.battleSeed == saved.ReplayInfo->survivalPart.battleSeed;
}

// Whether the account still has the triple energy that the battle has used. It may have been used up on
// another device, and the server would refuse the result.
bool HasItsEnergyX3(const TempReplay& saved, bool isActive) {
    return isActive || saved.isOver || !saved.boosters.Map().Find(battle::GlobalAbilityEnum::EnergyX3);
}

bool StillFits(const TempReplay& saved) {
    const net::Account& account = *net::Account::Instance;
    const std::string questId = saved.ReplayInfo->questID.value_or("");
    switch (saved.ReplayInfo->questInfo->questType) {
        case GameType::arena: {
            const auto duel = account.duelsManager->GetDuelById(questId);
            return duel && HasItsEnergyX3(saved, duel->EnergyX3);
        }
        case GameType::survival:
            return IsSameRun(saved, *account.survivalManager);
        case GameType::campaign:
            return account.campaign->GetTowerByQuestID(questId) &&
                   HasItsEnergyX3(saved, !account.boostersManager->FreeEnergyX3.empty());
        case GameType::adventure:
            return std::ranges::count(account.adventureManager->GetQuests(), questId, &net::Quest::id) > 0;
        case GameType::bonus:
            return account.bonusesManager->GetBonusByQuestID(questId);
        case GameType::clanBoss:
            return account.clanBossEvent &&
                   account.clanBossEvent->State() == net::ClanBossEvent::EventState::ACTIVE;
        default:
            return false;
    }
}

// Sets the values of the account that the battle needs, such as the reward of the survival run so far.
void Enter(const TempReplay& saved) {
    const net::Account& account = *net::Account::Instance;
    const battle::QuestInfo& quest = *saved.ReplayInfo->questInfo;
    if (quest.IsPvpQuest()) account.duelsManager->DuelEnter();
    if (quest.questType == GameType::clanBoss) account.clanBossEvent->StoredValues();
    if (!quest.IsSurvivalQuest()) return;
    saved.ReplayInfo->survivalPart.survivalInfo = account.survivalManager->survivalInfo;
    if (saved.SurvivalReward) account.survivalManager->currentGameReward = *saved.SurvivalReward;
}

// Activates triple energy if the battle lacks it, because the server's reply to its start was lost.
void ActivateEnergyX3() {
    GamePlayer& host = *GamePlayer::Instance;
    const battle::QuestGame* const game = host.GetGame();
    if (game && !game->GetSystem<battle::GameAbilitySystem>()->HasEnergyX3) host.ActivateEnergyX3();
}

// Reports the start of the battle again if the server's reply was lost, because the server may not know the
// battle and would refuse its result. Duels get no id, so their start is always reported again.
void BeginAgain() {
    GamePlayer& host = *GamePlayer::Instance;
    if (!host.GameID.value_or("").empty()) return;
    const net::Account& account = *net::Account::Instance;
    const battle::Configs& squad = host.GetGame()->CurrentFrame->heroes;
    const engine::Event<> refused = TakeRefusal();
    // A refusal is ignored if the duel is over: the server may have its result already.
    if (host.GetGameType() == GameType::arena)
        return account.duelsManager->DuelBegin(host.GetQuestID(), squad, {&host, &ActivateEnergyX3},
                                               host.GetGame()->IsComplete() ? engine::Event<>() : refused);
    const engine::Event<const std::string&> begun = host.TakeGameID(&ActivateEnergyX3);
    switch (host.GetGameType()) {
        case GameType::survival:
            return account.survivalManager->SurvivalBegin(squad, begun, refused);
        case GameType::clanBoss:
            return account.clanBossEvent->ClanBossBeginRequest(
                squad,
                {&host, [=](const std::string& id, bool isRefused) { isRefused ? refused() : begun(id); }});
        default:
            return net::ServerRequest::BeginQuest(host.GetQuestID(), squad, begun, refused);
    }
}

}  // namespace

std::optional<GameType> CheckAndLoadUncompletedGame() {
    std::optional<TempReplay> saved = ReplaySaver::GetReplay();
    const bool isTutorial = net::TutorialManager::IsTutorialActive();
    if (!saved) {
        if (ReplaySaver::RemoveOlderReplay() && !isTutorial) ui::FlowTooltip::ShowHint("HINTS/BATTLE_GONE");
        return {};
    }
    GamePlayer& host = *GamePlayer::Instance;
    host.ShouldStartAutomatically = saved->shouldStartAutomatically;
    host.SetCachedPositions(std::move(saved->cachedPositions));
    const bool beginsAnew = isTutorial && !saved->isOver;
    if (beginsAnew || !saved->ReplayInfo->questInfo || !StillFits(*saved)) {
        ReplaySaver::RemoveReplay();
        // No message for a finished battle, because the server may have its result already.
        if (!beginsAnew && !saved->isOver) ui::FlowTooltip::ShowHint("HINTS/BATTLE_GONE");
        return {};
    }
    host.GameTitle = saved->title;
    host.GameName = saved->gameName;
    host.GameID = saved->ReplayInfo->gameId;
    const GameType type = saved->ReplayInfo->questInfo->questType;
    Enter(*saved);
    ui::ScreenLoad::ShowNow(true);
    host.RestoreGame(saved->ReplayInfo, [&host, boosters = saved->boosters] {
        host.GetGame()->GetSystem<battle::BoostersSystem>()->Boosters = boosters;
        BeginAgain();
    });
    return type;
}

}  // namespace battle_host
