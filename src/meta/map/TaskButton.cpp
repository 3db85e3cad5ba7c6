/*
 * Shows the chest of the next boss and keeps it current through account updates while the button
 * is enabled. UpdateData hides the content if there is no such chest, and otherwise sets the
 * picture and the state of the open button. Click either requests the chest or, while the boss
 * still stands, names its tower in a hint and scrolls the map there.
 */
#include "meta/map/TaskButton.h"

#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "meta/map/MapExpander.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/requests/ChestRequests.h"
#include "ui/controls/RectTransformExtension.h"

using net::Account, net::Campaign;

namespace meta {

ENGINE_TYPE(TaskButton);

void TaskButton::OnEnabled() {
    UIControl::OnEnabled();
    net::Events::EventAccountUpdated.Add<&TaskButton::UpdateData>(this);
    UpdateData();
}

void TaskButton::OnDisabled() {
    net::Events::EventAccountUpdated.Remove<&TaskButton::UpdateData>(this);
    UIControl::OnDisabled();
}

void TaskButton::UpdateData() {
    if (!Account::Instance) return;
    const Campaign& campaign = *Account::Instance->campaign;
    const Campaign::Tower* const tower = campaign.NextBossTower;
    // A next tower may lack a boss, and a boss may lack a chest; in both cases the content
    // disappears.
    const bool hasChest = tower && tower->Boss && tower->Boss->chest;
    contentGO->SetActive(hasChest);
    if (!hasChest) return;
    chestImage->SetSprite(chestsSprites->GetSprite(*tower->Boss->chest));
    const bool isReady = campaign.NextBossRewardReady;
    // Toggled only on a change, so that account updates in the same state don't play the tween
    // again.
    if (openButtonTween->IsActiveAndNotHidding() != isReady) openButtonTween->Toggle(isReady, true);
}

void TaskButton::Click() {
    const Campaign& campaign = *Account::Instance->campaign;
    const Campaign::Tower* const tower = campaign.NextBossTower;
    if (!tower || !tower->Boss) return;
    if (campaign.NextBossRewardReady) return net::ServerRequest::CampaignOpenChest();
    // Index counts from zero, so the tower with index 9 is called 10, as on its title.
    const std::string text = foundation::Terms::Say("KILL_BOSS", "{level}", std::to_string(tower->Index + 1));
    engine::Instantiate(hintTemplate)
        .Initialize(text, ui::RectTransformExtension::GetScreenRectWithPadding(*hintContainer), false);
    MapExpander::Instance->MoveToBossTower();
}

}  // namespace meta
