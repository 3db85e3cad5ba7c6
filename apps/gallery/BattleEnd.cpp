#include "BattleEnd.h"

#include "Brokers.h"
#include "engine/types/DefineType.h"
#include "foundation/battle/IGamePlayer.h"
#include "foundation/injection/IoCContainer.h"
#include "foundation/settings/ApplicationSettings.h"
#include "meta/rewards/GameResultScreen.h"
#include "meta/survival/SurvivalEndController.h"
#include "meta/survival/SurvivorReplayAdController.h"
#include "net/account/Account.h"
#include "net/ads/AdsManager.h"
#include "ui/dialogs/ScreenLoad.h"
#include "widgets/rewards/ResourcePanel.h"

ENGINE_TYPE(BattleEnd);
ENGINE_TYPE(RunEnd);
ENGINE_TYPE(GoOn);
ENGINE_TYPE(AllRewards);

namespace {

// Stands in for GamePlayer after a battle, and reports Restart() and ExitGame() to Brokers::asked.
class NoBattle : public foundation::IGamePlayer {
public:
    bool GetShouldStartAutomatically() const override { return false; }
    void SetShouldStartAutomatically(bool) override {}
    std::string GetGameTitle() const override { return "Tower 7"; }
    std::string GetQuestID() const override { return "7"; }
    void Restart() override { Brokers::asked("Restart"); }
    // There is no battle to leave, so after the report the loading screen is simply taken away.
    void ExitGame() override {
        Brokers::asked("ExitGame");
        ui::ScreenLoad::HideNow();
    }
    void ExitFakeGame() override {}
    void StartReplay(std::shared_ptr<battle::ReplayInfo>) override {}
    bool DestroyGame() override { return true; }
    // Callers get no game here and have to cope with null.
    battle::QuestGame* GetGame() const override { return nullptr; }
    battle::GameType GetGameType() const override { return battle::GameType::campaign; }
};

// Adds to the real value: 100 and an amount of 250 give 350. A negative amount would lower it.
void Credit(net::CurrencyController& currency, int amount) { currency.UpdateValue(currency.Real() + amount); }

// Registers the stand-in, and adds the rewards to the account.
void EndBattle(int gold, int gems) {
    foundation::IoCContainer& services = *foundation::ObjectExtensions::GetIoC();
    services.RegisterSingleton<foundation::IGamePlayer, NoBattle>();
    services.RegisterSingleton<net::IRewardedAds, net::RewardedAds>();
    Credit(net::Account::Instance->goldController, gold);
    Credit(net::Account::Instance->gemsController, gems);
}

}  // namespace

void BattleEnd::OnStart() {
    // The account is credited before the screen opens, so the totals it can read already include
    // the reward.
    EndBattle(gold, gems);
    net::Account& account = *net::Account::Instance;
    Credit(account.starsController, newStars);
    account.exp += exp;

    foundation::ApplicationSettings::IsClanBossBotEnabled.SetValue(isAutomatic);

    battle_host::BattleResult result;
    // The outcome follows from the stars: 0 is a defeat, and 1 or more a win.
    result.isWin = stars > 0;
    result.stars = stars;
    result.isBonus = isBonus;
    // Any damage above zero turns the result into that of a clan boss.
    result.isClanBossReward = damage > 0;
    result.heroDeathCount = heroesLost;
    result.goldLeftPercent = goldLeft;
    // These are the stars credited to the account, set apart from the stars of the battle itself
    // above.
    result.reward.Stars = newStars;
    result.reward.Gold = gold;
    result.reward.Gems = gems;
    result.reward.Exp = exp;
    result.reward.Damage = damage;
    // Offered for watching a video, so it is only part of the result and isn't credited above.
    result.rewardAD.Gold = goldForAd;
    meta::GameResultScreen::Open(result);
}

// Like BattleEnd, but a run has a distance and a record instead of stars, and its bot has a
// setting of its own.
void RunEnd::OnStart() {
    EndBattle(gold, gems);
    foundation::ApplicationSettings::IsSurvivalBotEnabled.SetValue(isAutomatic);
    battle_host::SurvivalResult result;
    result.reward.Gold = gold;
    result.reward.Gems = gems;
    result.distance = distance;
    result.isNewRecord = isNewRecord;
    widgets::ShowResourceWindow();
    meta::SurvivalEndController::Open(result);
}

// The controller must sit on the same object as this component, because the result of the search
// isn't checked.
void GoOn::OnStart() { GetSceneObject().FindComponent<meta::SurvivorReplayAdController>()->Init(); }

// Fills every kind of reward used here at once, so that all their items appear together in one
// animation.
void AllRewards::OnStart() {
    battle_host::BattleResult result;
    result.isPVP = result.isClanBossReward = result.isShowStarInContainer = true;
    result.league = battle::LeagueType::BLUE_I;
    net::SimpleReward& reward = result.reward;
    reward.Gold = 250;
    reward.Gems = 15;
    reward.Exp = 8;
    reward.Stars = 4;
    // Negative, to show a loss of rating among the gains.
    reward.Rating = -12;
    reward.Damage = 48200;
    reward.NY = 30;
    reward.SV = 7;
    net::Account& account = *net::Account::Instance;
    // Only gold, gems, stars and experience reach the account. Rating, damage, NY and SV exist
    // just in the result that is shown.
    Credit(account.goldController, reward.Gold);
    Credit(account.gemsController, reward.Gems);
    Credit(account.starsController, reward.Stars);
    account.exp += reward.Exp;
    // The items are created under the nearest canvas above this object, so the component has to be
    // placed inside one.
    auto& animator =
        widgets::RewardItemCreator::Create(*GetSceneObject().FindComponentAbove<engine::Canvas>());
    animator.Initialize(result, true, false);
    animator.CreateAnimateFull(true, {}, false, widgets::TypeStartAnimation::ScaleFade);
}
