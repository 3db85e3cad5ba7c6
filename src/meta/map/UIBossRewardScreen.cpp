#include "meta/map/UIBossRewardScreen.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "net/campaign/Campaign.h"
#include "net/requests/ChestRequests.h"

namespace meta {

ENGINE_TYPE(UIBossRewardScreen);

void UIBossRewardScreen::OnStart() {
    for (const auto& tween : tweens) tween->Show(true);
    const net::Campaign& campaign = *net::Account::Instance->campaign;
    const net::Campaign::Tower* const tower = campaign.NextBossTower;
    if (!tower || !tower->Boss || !tower->Boss->chest) return;
    bossAvatar->Populate({tower->Boss->name});
    if (tower->Index + 1 == campaign.TowersCount) {
        titleText->SetTerm("BOSS_REWARD/LAST_TITLE");
        messageText->SetTerm("BOSS_REWARD/LAST_MESSAGE");
    }
    tutorial = TutorialUIBossRewardScreen::Create(*this);
}

// Raises the event even if a tapped notification closes the screen, because callers wait for it.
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
    // The chest opens before this screen hides, otherwise the map would be visible for a moment.
    if (isReady) net::ServerRequest::CampaignOpenChest(eventCompleteAndClose);
    Hide();
    if (!isReady) eventCompleteAndClose();
}

}  // namespace meta
