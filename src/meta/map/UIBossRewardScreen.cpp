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
    if (tower && tower->Boss && tower->Boss->chest) bossAvatar->Populate({tower->Boss->name});
}

void UIBossRewardScreen::ClickClaim() {
    Hide();
    if (net::Account::Instance->campaign->NextBossRewardReady) {
        net::ServerRequest::CampaignOpenChest(eventCompleteAndClose);
    } else {
        eventCompleteAndClose();
    }
}

}  // namespace meta
