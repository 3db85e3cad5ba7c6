#include "Celebrations.h"

#include "engine/types/DefineType.h"
#include "meta/clans/UINewRankScreen.h"
#include "net/account/Account.h"
#include "net/duels/DuelsManager.h"
#include "shell/popups/UILeagueUpScreen.h"
#include "shell/popups/UILeagueUpSurvivalScreen.h"
#include "shell/popups/UILevelUpScreen.h"
#include "ui/dialogs/UIControlStack.h"

ENGINE_TYPE(LeagueUp);
ENGINE_TYPE(SurvivalStage);
ENGINE_TYPE(LevelUp);
ENGINE_TYPE(RankUp);

namespace {

// Adds a reward to the account, but not yet to the number on the resource panel. The pop-up adds it there.
void PayIn(net::CurrencyController& currency, int amount) {
    currency.UpdateValue(currency.Real() + amount);
    currency.Reserv(amount);
}

}  // namespace

void LeagueUp::OnStart() {
    net::LeagueUpEvent event;
    event.league = league;
    event.reward.Gold = gold;
    event.reward.Gems = gems;
    net::Account::Instance->duelsManager->SetLeague(league);
    ui::UIControlStack::GetActive()
        ->Create<shell::UILeagueUpScreen>(ui::DialogMode::FullscreenTransparent, false)
        .Init(event)
        .Show();
}

void SurvivalStage::OnStart() {
    ui::UIControlStack::GetActive()
        ->Create<shell::UILeagueUpSurvivalScreen>(ui::DialogMode::FullscreenTransparent, false)
        .Init(stage)
        .Show();
}

void LevelUp::OnStart() {
    net::SimpleReward reward;
    reward.Gold = gold;
    reward.Gems = gems;
    PayIn(net::Account::Instance->goldController, gold);
    PayIn(net::Account::Instance->gemsController, gems);
    ui::UIControlStack& stack = *ui::UIControlStack::GetActive();
    auto& screen = stack.Create<shell::UILevelUpScreen>(ui::DialogMode::FullscreenTransparent, false);
    stack.LockInterfaceAuto(screen);
    screen.Init(from - 1, to - 1, reward);
    screen.Show();
}

void RankUp::OnStart() {
    ui::UIControlStack::GetActive()
        ->Create<meta::UINewRankScreen>(ui::DialogMode::FullscreenTransparent, false)
        .Init(rank)
        .Show();
}
