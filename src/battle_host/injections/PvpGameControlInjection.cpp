/*
 * Prepares, starts and finishes an arena duel, using the host's quest ID as the opponent's ID.
 * DuelsManager keeps the squad's positions and sends the requests. The duel starts locally before
 * the server hears of it. At the end the league, the opponent's earlier stars and the battle are
 * recorded before the request, and the reply then opens the result screen or makes the host leave
 * the game.
 */
#include "battle_host/injections/PvpGameControlInjection.h"

#include "battle/modes/duel/PvpGameCommonSystem.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/NewBattle.h"
#include "battle_host/injections/Squad.h"
#include "battle_host/shell/IMainScreen.h"
#include "battle_host/shell/IResultScreens.h"
#include "battle_host/shell/IWelcomeOverlays.h"
#include "battle_ui/arrangement/CharacterAlignmentManager.h"
#include "battle_ui/arrangement/IPositionSaver.h"
#include "battle_ui/boosters/AdEnergyX3Controller.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/duels/DuelsManager.h"

using foundation::ObjectExtensions::Find;

namespace battle_host {
namespace {

// Dereferences the account, so the methods below test Account::Instance before they call this.
net::DuelsManager& Duels() { return *net::Account::Instance->duelsManager; }

BattleResult Describe(const battle::PvpGameCommonSystem& duel) {
    BattleResult result;
    result.isPVP = true;
    // The league before this duel. The server's reply may change it.
    result.league = Duels().League();
    result.stars = static_cast<int32_t>(duel.GetCompletionStatus());
    result.goldLeftPercent = duel.GetGoldPercent();
    result.heroDeathCount = duel.Result.heroDeathCountTeam0;
    result.leftPlayer = duel.Player1;
    result.rightPlayer = duel.Player0;
    return result;
}

}  // namespace

void PvpGameControlInjection::CreateTutorial(engine::Transform& parent) {
    if (const auto overlays = Find<IWelcomeOverlays>()) overlays->Create(battle::GameType::arena, parent);
}

battle::Configs PvpGameControlInjection::GamePrepare(const battle::QuestInfo& quest,
                                                     battle_ui::IPositionSaver& positionSaver) {
    const battle::Configs candidates = FindCandidates(quest, true);
    // Without an account there are no saved positions to load and no gold hero level, so 0 is
    // passed.
    if (!net::Account::Instance) return OfferSquad(quest, candidates, 0);
    positionSaver.LoadPositions(candidates);
    return OfferSquad(quest, candidates, Duels().GetGoldHeroLevel());
}

void PvpGameControlInjection::PlayGame(battle_ui::CharacterAlignmentManager& arrangement,
                                       battle_ui::AdEnergyX3Controller* energyX3) {
    const ArrangedSquad squad(arrangement.GetCardExpoView());
    if (squad.bodies.empty() || !net::Account::Instance) return;
    // Saved before the opponent is examined, so the arrangement is kept even if no duel begins.
    Duels().SavePositions(squad.heroes);
    const std::string opponent = Host().GetQuestID();
    if (opponent.empty()) return;
    arrangement.RemoveTouchControl();
    Host().Play(squad.heroes, squad.bodies);
    // Runs on the server's confirmation and reads the offer then. The offer may be null, because
    // the caller can pass none.
    const auto begun = [offer = engine::Ref(energyX3)] {
        if (offer && offer->IsActivated()) Host().ActivateEnergyX3();
    };
    Duels().DuelBegin(opponent, squad.heroes, {&Host(), begun}, TakeRefusal());
    REPORT(BeginDuel, Duels().League());
}

void PvpGameControlInjection::GameComplete(battle::QuestGame& game) {
    if (!net::Account::Instance) return;
    const auto answered = Host().TakeResultAnswer();
    const auto opponent = Duels().GetDuelById(Host().GetQuestID());
    // Captured before the request, because the reply may change the league and the stars. An
    // unknown opponent counts as 0 stars.
    const auto report = [league = Duels().League(), bestStars = opponent ? opponent->stars : 0,
                         battle = net::Describe(game)](const net::SimpleReward& reward, int32_t stars) {
        REPORT(CompleteDuel, league, bestStars, battle, reward, stars, false);
    };
    // The result is described while the game is at hand, and the lambda is mutable so that the
    // reward can be added to it later.
    const auto paid = [answered, report, result = Describe(*game.GetSystem<battle::PvpGameCommonSystem>())](
                          const net::SimpleReward& reward) mutable {
        // The report is sent for any accepted duel. Only the screens depend on "answered".
        report(reward, result.stars);
        if (!answered()) return;
        result.reward = reward;
        // The resource window is brought up before the result screen.
        if (const auto main = Find<IMainScreen>()) main->ShowResourceWindow(true, true);
        if (const auto screens = Find<IResultScreens>()) screens->ShowResult(result);
    };
    const auto refused = [answered] {
        if (answered()) Host().ExitGame();
    };
    // Duels get no id from the server, so there is none to wait for.
    Duels().DuelComplete(Host().GetQuestID(), Host().GameID.value_or(""), game, {&Host(), paid},
                         {&Host(), refused});
}

void PvpGameControlInjection::GameExit() {
    // PlayGame starts no duel without an account, so there is none to leave.
    if (net::Account::Instance) Duels().DuelExit();
}

}  // namespace battle_host
