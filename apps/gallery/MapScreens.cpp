/*
 * Both components create a transparent full-screen dialog on the active UIControlStack, fill it
 * from the account and only then show it.
 */
#include "MapScreens.h"

#include "engine/types/DefineType.h"
#include "meta/map/UIBaloonScreen.h"
#include "meta/map/UIChallengeDescriptionScreen.h"
#include "net/account/Account.h"
#include "ui/dialogs/UIControlStack.h"

ENGINE_TYPE(FirstBalloon);
ENGINE_TYPE(FirstChallenge);

void FirstBalloon::OnStart() {
    auto& screen = ui::UIControlStack::GetActive()->Create<meta::UIBaloonScreen>(
        ui::DialogMode::FullscreenTransparent, false);
    // The account needs at least one bonus here. The screen gets a pointer to the account's own
    // entry.
    screen.Init(&net::Account::Instance->bonusesManager->Bonuses.front());
    screen.Show();
}

void FirstChallenge::OnStart() {
    auto& screen = ui::UIControlStack::GetActive()->Create<meta::UIChallengeDescriptionScreen>(
        ui::DialogMode::FullscreenTransparent, false);
    screen.UpdateData(net::Account::Instance->campaign->GetChallengeTower(0), {});
    screen.Show();
}
