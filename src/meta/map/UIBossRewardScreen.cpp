#include "meta/map/UIBossRewardScreen.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/campaign/Campaign.h"
#include "net/requests/ChestRequests.h"

namespace meta {

ENGINE_TYPE(UIBossRewardScreen);

void UIBossRewardScreen::OnStart() {
    for (const auto& tween : tweens) tween->Show(true);
    const net::Campaign::Tower* const tower = net::Account::Instance->campaign->NextBossTower;
    if (!tower || !tower->Boss || !tower->Boss->chest) return;
    bossAvatar->Populate({tower->Boss->name});
    tutorial = TutorialUIBossRewardScreen::Create(*this);
}

// A notice may lead elsewhere, and whoever waits for the end would wait for ever.
void UIBossRewardScreen::OnHideComplete(bool animated) {
    UIControl::OnHideComplete(animated);
    if (!isClaimed) eventCompleteAndClose();
}

void UIBossRewardScreen::OnDestroyed() {
    if (tutorial) engine::Destroy(&tutorial->GetSceneObject());
    UIControl::OnDestroyed();
}

void UIBossRewardScreen::ClickClaim() {
    isClaimed = true;
    const bool isReady = net::Account::Instance->campaign->NextBossRewardReady;
    // Below the chest: else the map would flash up between them.
    if (isReady) net::ServerRequest::CampaignOpenChest(eventCompleteAndClose);
    Hide();
    if (!isReady) eventCompleteAndClose();
}

}  // namespace meta
