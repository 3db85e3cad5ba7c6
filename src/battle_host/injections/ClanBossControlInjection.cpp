/*
 * Prepares, starts and finishes a battle against the clan boss. The account's clanBossEvent sends
 * both requests: one right after the battle has started locally, the other when it is over and its
 * ID is known. The result is described before that wait and shown once the server has accepted it,
 * while a refusal makes the host leave the game. The battle doesn't start unless the event is
 * active.
 */
#include "battle_host/injections/ClanBossControlInjection.h"

#include "battle/combat/CombatLogSystem.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/NewBattle.h"
#include "battle_host/injections/Squad.h"
#include "battle_host/shell/IMainScreen.h"
#include "battle_host/shell/IResultScreens.h"
#include "battle_host/shell/IWelcomeOverlays.h"
#include "battle_ui/boosters/AdEnergyX3Controller.h"
#include "battle_ui/screens/UIClanBossGameController.h"
#include "foundation/audio/SoundManager.h"
#include "net/account/Account.h"
#include "net/events/ClanBossEvent.h"

using foundation::ObjectExtensions::Find;

namespace battle_host {
namespace {

// Returns the player's stars and damage. The clan only gets its reward when the boss is gone.
BattleResult Describe(battle::QuestGame& game) {
    // The game must have both the completion system and the combat log, which are used without a
    // test.
    BattleResult result;
    result.isClanBossReward = true;
    result.stars =
        static_cast<int32_t>(game.GetSystem<battle::IEcsCompletionStatusSystem>()->GetCompletionStatus());
    result.isWin = result.stars > 0;
    result.reward.Stars = result.stars;
    result.reward.Damage = game.GetSystem<battle::CombatLogSystem>()->ClanBossDamageAmount.AsInt();
    battle::GameFrame& frame = *game.CurrentFrame;
    // Buried heroes are counted here, because frame.Heroes no longer contains them.
    result.heroDeathCount = frame.diedHeroes.Count();
    for (const battle::EntityRef& hero : frame.Heroes) {
        const auto unit = frame.GetGameEntity(hero);
        // With 1 hero buried and 4 in the frame, of whom 3 live and 1 is dead and no longer
        // attackable, this gives 3 alive and 2 dead. A dead hero who can still be attacked is in
        // neither number.
        if (!unit->HealthComponent.IsDead())
            result.heroesAliveCount++;
        else if (!unit->IsAttackable())
            result.heroDeathCount++;
    }
    return result;
}

void ShowReward(const BattleResult& result) {
    if (auto* sounds = foundation::SoundManager::GetInstance()) {
        sounds->PlayGameWinMusic();
        sounds->PlayGameWinEntry();
    }
    const auto main = Find<IMainScreen>();
    // Registered before the result opens, so that the way back to the clan boss is ready when the
    // player leaves the battle.
    if (main) main->SetActionAfterReturnFromGame({nullptr, [main] { main->ShowClanBossScreen(); }});
    if (const auto screens = Find<IResultScreens>()) screens->ShowResult(result);
}

}  // namespace

void ClanBossControlInjection::TutorialClanBossCreate(engine::Transform& parent) {
    if (const auto overlays = Find<IWelcomeOverlays>()) overlays->Create(battle::GameType::clanBoss, parent);
}

battle::Configs ClanBossControlInjection::GamePrepare(const battle::QuestInfo& quest) {
    const battle::Configs candidates = FindCandidates(quest, true);
    if (net::Account::Instance) Host().LoadPositions(candidates);
    return OfferSquad(quest, candidates, 0);
}

void ClanBossControlInjection::OnPlayGame(battle_ui::UIClanBossGameController& screen) {
    const ArrangedSquad squad(screen.Arrangement().GetCardExpoView());
    if (squad.bodies.empty()) return;
    Host().SetCachedPositions(squad.heroes);
    screen.ShowStartMessage();
    screen.CalculateDmgAmountForCounterPulse(squad.heroes);
    const auto& account = net::Account::Instance;
    // Unlike a campaign battle, this one isn't played without an account.
    if (!account) return;
    const auto boss = account->clanBossEvent;
    // The boss's phase is over, or the player was expelled from the clan.
    if (!boss || boss->State() != net::ClanBossEvent::EventState::ACTIVE) {
        TellThatNothingBegins(battle::GameType::clanBoss);
        return;
    }
    // Done after the checks, so that the squad can still be moved if nothing begins.
    screen.Arrangement().RemoveTouchControl();
    Host().Play(squad.heroes, squad.bodies);
    const auto begun = Host().TakeGameID([energyX3 = engine::Ref(screen.EnergyX3())] {
        if (energyX3 && energyX3->IsActivated()) Host().ActivateEnergyX3();
    });
    // The begin request has a single handler for both outcomes, so this one sorts them: a refusal
    // goes to "refused", otherwise the ID goes to "begun".
    const auto answered = [begun, refused = TakeRefusal()](const std::string& id, bool isRefused) {
        isRefused ? refused() : begun(id);
    };
    boss->ClanBossBeginRequest(squad.heroes, {&Host(), answered});
}

void ClanBossControlInjection::GameComplete() {
    battle::QuestGame& game = *Host().GetGame();
    const auto answered = Host().TakeResultAnswer();
    // The result is described here, at the end of the battle, and not when the ID arrives. The
    // game itself is captured by reference for the request and must still exist then.
    Host().WithGameID([&game, answered, result = Describe(game)](const std::string& id) {
        const auto paid = [answered, result](const std::optional<net::SimpleReward>&) {
            // Both handlers ask "answered" first and do nothing if it returns false.
            if (answered()) ShowReward(result);
        };
        const auto refused = [answered] {
            if (answered()) Host().ExitGame();
        };
        const auto& account = net::Account::Instance;
        const bool isSent =
            account && account->clanBossEvent &&
            account->clanBossEvent->ClanBossCompleteRequest(id, game, {&Host(), paid}, {&Host(), refused});
        // A request that wasn't sent brings no reply, so the refusal is run by hand. Otherwise the
        // player would wait for a result that never comes.
        if (!isSent) refused();
    });
}

}  // namespace battle_host
