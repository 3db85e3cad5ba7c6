/*
 * Takes campaign and bonus battles from the choice of the squad to the result screen. A campaign
 * battle starts locally first, and the server is told afterwards. At the end both modes describe
 * the battle, pack the remaining work into a "paid" callback and pass it to Complete, which sends
 * the result. A loss gets its screen before the reply, a win after it. A fakeGame quest bypasses
 * the server and restarts.
 */
#include "battle_host/injections/CampaignGameControlInjection.h"

#include <array>

#include "battle/modes/GoldAmountSystems.h"
#include "battle/modes/IGoldAmountSystem.h"
#include "battle/stepping/QuestGameExtension.h"
#include "battle_host/GamePlayer.h"
#include "battle_host/NewBattle.h"
#include "battle_host/brokers/BattleReports.h"
#include "battle_host/injections/Squad.h"
#include "battle_host/shell/IResultScreens.h"
#include "battle_host/shell/IWelcomeOverlays.h"
#include "battle_ui/boosters/AdEnergyX3Controller.h"
#include "battle_ui/screens/UICampaignGameController.h"
#include "foundation/audio/SoundManager.h"
#include "net/account/Account.h"
#include "net/campaign/AdventureManager.h"
#include "net/campaign/BonusesManager.h"
#include "net/campaign/Campaign.h"
#include "net/requests/BattleRequests.h"
#include "net/tutorial/TutorialManager.h"

using battle_ui::DataClick;
using foundation::ObjectExtensions::Find;
using net::ServerRequest::Reward;

namespace battle_host {
namespace {

// Null without an account or outside the towers. The pointer leads into the account's campaign, so
// the code that handles a reply calls this again instead of keeping it.
net::Campaign::Tower* FindTower() {
    const auto& account = net::Account::Instance;
    return account ? account->campaign->GetTowerByQuestID(Host().GetQuestID()) : nullptr;
}

// Whether this is a tutorial battle in which the squad doesn't start at its last positions.
bool IsLessonWithoutPlaces(bool isTutorial) {
    // Indices count from 0, so these are the towers numbered 1, 3 and 5.
    constexpr std::array lessons = {0, 2, 4};
    const net::Campaign::Tower* const tower = FindTower();
    return isTutorial && tower && std::ranges::find(lessons, tower->Index) != lessons.end();
}

void PlayResultSounds(bool isWin) {
    auto* const sounds = foundation::SoundManager::GetInstance();
    if (!sounds) return;
    isWin ? sounds->PlayGameWinMusic() : sounds->PlayGameLoseMusic();
    isWin ? sounds->PlayGameWinEntry() : sounds->PlayGameLoseEntry();
}

void ShowResult(const BattleResult& result) {
    if (const auto screens = Find<IResultScreens>()) screens->ShowResult(result);
}

int32_t GetGoldLeftPercent(battle::QuestGame& game) {
    const auto gold = game.GetSystem<battle::IGoldAmountSystem>();
    // A game without a gold system gives 0, the same as one with no gold left.
    return gold ? battle::Constants::GoldProgressPercent(*gold, gold->GetGoldAmount(), 100) : 0;
}

// Sends the result to the server. A loss is shown immediately, a win when the reply has brought the reward.
void Complete(battle::QuestGame& game, int32_t stars,
              std::function<void(const Reward& reward, const Reward& rewardAD)> complete) {
    PlayResultSounds(stars > 0);
    // A loss has no reward to wait for. The "paid" callbacks rely on this and don't open a screen
    // for 0 stars.
    if (stars == 0) {
        BattleResult loss;
        loss.isWin = false;
        ShowResult(loss);
    }
    const auto answered = Host().TakeResultAnswer();
    // The ID may come later than the end of the battle, so the quest ID and the stars are copied.
    // The game is captured by reference and must still exist then.
    Host().WithGameID([&game, questId = Host().GetQuestID(), stars, answered, complete](const auto& id) {
        const auto paid = [answered, complete](const Reward& reward, const Reward& rewardAD) {
            answered();
            complete(reward, rewardAD);
        };
        // Leave the battle if the server refuses a win, because no result screen opens then.
        const auto refused = [stars, answered] {
            if (answered() && stars > 0) Host().ExitGame();
        };
        net::ServerRequest::CompleteQuest(questId, id, game, {nullptr, paid}, {nullptr, refused});
    });
}

}  // namespace

battle::Configs CampaignGameControlInjection::GamePrepare(const battle::QuestInfo& quest, bool isTutorial) {
    // A tutorial passes false here, unlike the duel and the clan boss, which always pass true.
    const battle::Configs candidates = FindCandidates(quest, !isTutorial);
    if (net::Account::Instance && !IsLessonWithoutPlaces(isTutorial)) Host().LoadPositions(candidates);
    // The last argument is where a duel passes its gold hero level. The campaign has none.
    return OfferSquad(quest, candidates, 0);
}

void CampaignGameControlInjection::OnPlayGame(battle_ui::UICampaignGameController& screen) {
    const ArrangedSquad squad(screen.Arrangement().GetCardExpoView());
    // With nobody placed the click changes nothing, and the lesson goes on.
    if (squad.bodies.empty()) return;
    screen.EndLesson();
    Host().SetCachedPositions(squad.heroes);
    const std::string questId = Host().GetQuestID();
    if (net::Account::Instance && !questId.empty()) {
        // Read before the arrangement is locked and the battle starts, so that the request names
        // the heroes as they were placed.
        const battle::Configs placed = screen.Arrangement().GetActiveHeroes();
        screen.Arrangement().RemoveTouchControl();
        Host().Play(squad.heroes, squad.bodies);
        // The server isn't told about a teaser, a battle that only shows what a hero's spell does.
        if (!Host().GetGame()->QuestInfo->fakeGame) {
            // The battle is already running, so the request gets two handlers: one for the ID and
            // one for a refusal. Triple energy is examined when the first of them runs, not when
            // the request is sent.
            net::ServerRequest::BeginQuest(questId, placed,
                                           Host().TakeGameID([energyX3 = engine::Ref(screen.EnergyX3())] {
                                               if (energyX3 && energyX3->IsActivated())
                                                   Host().ActivateEnergyX3();
                                           }),
                                           TakeRefusal());
            screen.ReportBeginQuest();
        }
    } else {
        // Without an account or a quest ID the battle is played locally and nothing is sent.
        Host().Play(squad.heroes, squad.bodies);
    }
    screen.ShowStartMessage();
}

void CampaignGameControlInjection::GameComplete(battle::QuestGame& game, int32_t stars,
                                                const DataClick& clicks) {
    // Leaves before anything touches the tower, the tutorial or the reports.
    if (game.QuestInfo->fakeGame) {
        PlayResultSounds(stars > 0);
        return Host().Restart();
    }
    // Copy the quest before the server's reply updates its stars, because the report needs the old number.
    std::optional<net::Quest> quest;
    if (const auto* tower = FindTower()) {
        quest = tower->quest;
        // The tutorial hears of a won tower twice: here before the request, and through
        // CompleteTower after the result is shown.
        if (stars > 0) net::TutorialManager::CompleteTowerTransaction(tower->Index);
    }
    BattleResult result;
    result.heroDeathCount = game.CurrentFrame->statistics.heroesDeathCount;
    if (game.QuestInfo->HasGoldRunner()) result.goldLeftPercent = GetGoldLeftPercent(game);
    // The battle and the clicks are summarised now, because the callback runs after the reply,
    // when the references may no longer be valid. It is mutable because it fills in its own copy
    // of the result.
    const auto paid = [result, stars, quest, battle = net::Describe(game), clicks = Count(clicks)](
                          const Reward& reward, const Reward& rewardAD) mutable {
        result.reward = reward.value_or(net::SimpleReward());
        result.rewardAD = rewardAD.value_or(net::SimpleReward());
        // The larger number wins: 2 stars with a reward of 3 give 3, and 2 with a reward of 0 stay
        // 2. A loss stays 0 whatever the reward says.
        result.stars = stars > 0 ? std::max(stars, result.reward.Stars) : 0;
        if (quest) REPORT(CompleteQuest, *quest, battle, reward, result.stars, false, clicks);
        // The saved quest is only a copy for the report. The new stars must go to the tower
        // itself.
        net::Campaign::Tower* const tower = FindTower();
        if (tower) tower->UpdateCompletionStatus(result.stars);
        const auto account = net::Account::Instance;
        if (account) account->adventureManager->InternalUpdateQuestsStatus(Host().GetQuestID(), result.stars);
        // Complete has already shown the loss. The report and the status updates above are made
        // for losses too.
        if (stars == 0) return;
        if (account && account->campaign->LastTower)
            REPORT(PropertyCampaignQuest, account->campaign->LastTower->Index + 1);
        ShowResult(result);
        if (tower) net::TutorialManager::CompleteTower(tower->Index);
    };
    Complete(game, stars, paid);
}

void BonusGameControlInjection::CreateTutorial(engine::Transform& parent) {
    if (const auto overlays = Find<IWelcomeOverlays>()) overlays->Create(battle::GameType::bonus, parent);
}

void BonusGameControlInjection::GameComplete(battle::QuestGame& game, int32_t stars,
                                             const DataClick& clicks) {
    BattleResult result;
    result.stars = stars;
    result.isBonus = true;
    result.goldLeftPercent = GetGoldLeftPercent(game);
    std::optional<net::Quest> quest;
    // A bonus battle belongs to no tower, so its quest comes from the bonuses. Without one the
    // report is left out, but the result is still sent.
    if (const auto& account = net::Account::Instance)
        if (const auto* bonus = account->bonusesManager->GetBonusByQuestID(Host().GetQuestID()))
            quest = bonus->quest;
    // The second reward is unnamed because a bonus battle doesn't use the one for an
    // advertisement.
    const auto paid = [result, stars, quest, battle = net::Describe(game), clicks = Count(clicks)](
                          const Reward& reward, const Reward&) mutable {
        if (quest) REPORT(CompleteQuest, *quest, battle, reward, stars, false, clicks);
        // A loss is reported as well, but its screen is already open.
        if (stars == 0) return;
        result.reward = reward.value_or(net::SimpleReward());
        ShowResult(result);
    };
    Complete(game, stars, paid);
}

}  // namespace battle_host
