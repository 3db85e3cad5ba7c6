/*
 * Reports to analytics that the player restarts the current battle. The public ReportRestart()
 * finds the quest, bonus level or duel by the id that GamePlayer holds, and its overload sends the
 * report for the two kinds based on a quest. Count() converts the click counters of the spell
 * buttons into the form that reports use.
 */
#include "battle_host/brokers/BattleReports.h"

#include "battle_host/GamePlayer.h"
#include "battle_ui/screens/UICampaignGameController.h"
#include "net/account/Account.h"
#include "net/campaign/BonusesManager.h"
#include "net/campaign/Campaign.h"
#include "net/duels/DuelsManager.h"

namespace battle_host {
namespace {

void ReportRestart(const net::Quest& quest, const battle::QuestGame& game) {
    // Stays empty unless the current screen is the campaign controller, so that a report without
    // click data differs from one with zero clicks.
    std::optional<net::SpellClicks> clicks;
    const auto* const screen =
        engine::As<battle_ui::UICampaignGameController>(battle_ui::UIGameControllerBase::currentGame.Get());
    if (screen) clicks = Count(screen->SpellButtons().ClickInfo);
    REPORT(CompleteQuest, quest, net::Describe(game), {}, quest.completionStatus, true, clicks);
}

}  // namespace

net::SpellClicks Count(const battle_ui::DataClick& clicks) {
    // The values are matched by position, so their order must follow the fields of
    // net::SpellClicks.
    return {clicks.counterSuccess, clicks.counterNoMana, clicks.counterCooldown, clicks.counterMiss,
            clicks.counterStunned};
}

void ReportRestart() {
    const auto& account = net::Account::Instance;
    const battle::QuestGame* const game = Host().GetGame();
    // A battle that isn't being played, or a session without an account, has nothing to report.
    if (!account || !game || !game->GamePlaying) return;
    const std::string id = Host().GetQuestID();
    switch (Host().GetGameType()) {
        case battle::GameType::campaign:
        case battle::GameType::adventure: {
            const auto* const tower = account->campaign->GetTowerByQuestID(id);
            // A tower may exist without a quest.
            if (tower && tower->quest) ReportRestart(*tower->quest, *game);
            break;
        }
        case battle::GameType::bonus:
            if (const auto* const bonus = account->bonusesManager->GetBonusByQuestID(id))
                ReportRestart(bonus->quest, *game);
            break;
        case battle::GameType::arena:
            if (const auto duel = account->duelsManager->GetDuelById(id))
                REPORT(CompleteDuel, account->duelsManager->League(), duel->stars, net::Describe(*game), {},
                       duel->stars, true);
            break;
        // Survival and clan boss battles send no report from here.
        default:
            break;
    }
}

}  // namespace battle_host
