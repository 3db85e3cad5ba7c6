/*
 * Opens celebration pop-ups as soon as their components start, with values from the scene. Each
 * component prepares the account or the event where its screen needs it, then opens the screen on
 * the active dialog stack or through the screen's own function.
 */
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
    // The real amount grows first, and the same sum is then reserved, so the two calls must get
    // equal amounts.
    currency.UpdateValue(currency.Real() + amount);
    currency.Reserv(amount);
}

}  // namespace

void LeagueUp::OnStart() {
    net::LeagueUpEvent event;
    event.league = league;
    event.reward.Gold = gold;
    event.reward.Gems = gems;
    // The account gets the new league before the screen opens, so both agree.
    net::Account::Instance->duelsManager->SetLeague(league);
    ui::UIControlStack::GetActive()->Show<shell::UILeagueUpScreen>(
        ui::DialogMode::FullscreenTransparent, [&](shell::UILeagueUpScreen& screen) { screen.Init(event); });
}

void SurvivalStage::OnStart() {
    ui::UIControlStack::GetActive()->Show<shell::UILeagueUpSurvivalScreen>(
        ui::DialogMode::FullscreenTransparent,
        [this](shell::UILeagueUpSurvivalScreen& screen) { screen.Init(stage); });
}

void LevelUp::OnStart() {
    net::SimpleReward reward;
    reward.Gold = gold;
    reward.Gems = gems;
    // The rewards are paid in before the pop-up opens, because it is the pop-up that releases them
    // to the resource panel.
    PayIn(net::Account::Instance->goldController, gold);
    PayIn(net::Account::Instance->gemsController, gems);
    // The screen counts levels from 0, so the default step from 1 to 2 is passed as 0 and 1.
    shell::UILevelUpScreen::Open(from - 1, to - 1, reward);
}

void RankUp::OnStart() {
    ui::UIControlStack::GetActive()->Show<meta::UINewRankScreen>(
        ui::DialogMode::FullscreenTransparent, [this](meta::UINewRankScreen& screen) { screen.Init(rank); });
}
