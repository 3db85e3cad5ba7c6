/*
 * Displays a prize as a chest or as an amount of currency, and runs the claim of it. SetReward()
 * picks one of the two pictures and resets the button. A tap goes through UIClickClaim(), which
 * disables the button and notifies the listeners; AllowClaim() undoes this after a refusal.
 * AnimateReward() plays the effects of a successful claim and reports their end through the given
 * event.
 */
#include "meta/rankings/RewardView.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/Engine.h"
#include "engine/routines/Routines.h"
#include "engine/types/DefineType.h"
#include "net/link/TCPConnection.h"
#include "ui/controls/RectTransformExtension.h"
#include "widgets/rewards/ResourcePanel.h"
#include "widgets/rewards/RewardItemCreator.h"

namespace meta {

using foundation::ChestTypeEnum;
using net::EventRewards::Reward;

ENGINE_TYPE(RewardView);

void RewardView::SetReward(const Reward* reward) {
    // The view can be filled again after a claim, so the button loses its disabled state and gray
    // color.
    if (claim) {
        claim->SetInteractable(true);
        claimBack->SetMaterial(nullptr);
    }
    if (!reward) return ShowChest(ChestTypeEnum::ShopEpic, 1);
    switch (reward->kind) {
        case Reward::Kind::Chest:
            return ShowChest(reward->ChestType, reward->Count);
        case Reward::Kind::Card:
            // The number of cards isn't shown: a count of 1 hides the label.
            return ShowChest(reward->ChestType, 1);
        default:
            ShowCurrency(*reward);
    }
}

void RewardView::ShowChest(ChestTypeEnum type, int32_t count) {
    chestObject->SetActive(true);
    currencyObject->SetActive(false);
    chestImage->SetSprite(chestsSprites->GetSprite(type));
    // A single chest has no number. With a count of 3 the label shows the prefix followed by 3.
    chestCountObject->SetActive(count >= 2);
    chestCount->SetText(fmt::format("{}{}", countPrefix, count));
}

void RewardView::ShowCurrency(const Reward& reward) {
    chestObject->SetActive(false);
    chestCountObject->SetActive(false);
    currencyObject->SetActive(true);
    const auto sprite = currencySprites.find(std::string(reward.Name()));
    // A currency without an entry in the table gets no sprite, but its amount is still shown.
    currencyImage->SetSprite(sprite != currencySprites.end() ? sprite->second.Get() : nullptr);
    currencyCount->SetText(fmt::format("{}", reward.Count));
}

void RewardView::AnimateReward(const net::SimpleReward& reward, engine::Event<> complete) {
    if (soundPlayer) soundPlayer->Play(getRewardClip.Get());
    const std::pair<int32_t, engine::ParticleSystem*> effects[] = {{reward.Exp, expClaimFX.Get()},
                                                                   {reward.Gold, goldClaimFX.Get()},
                                                                   {reward.Gems, gemsClaimFX.Get()},
                                                                   {reward.Stars, starsClaimFX.Get()}};
    // Only the first positive amount in the order of the array has its effect played. With Exp 0,
    // Gold 50 and Gems 5 this is the gold effect.
    const auto effect = std::ranges::find_if(effects, [](const auto& entry) { return entry.first > 0; });
    if (effect != std::end(effects) && effect->second) effect->second->Play();

    widgets::ShowResourceWindow(
        {.openButtonActive = false, .interactable = false, .fastOpen = false, .changeLayer = true});
    widgets::RewardItem* const item = widgets::RewardItemCreator::CreateReward(reward);
    // The animation may outlive the view, so the callback checks this reference before it uses the
    // view.
    const engine::Ref self = this;
    // Calls "complete" in either case, so the caller isn't left waiting. If the view is active,
    // the resource window is hidden first and passes the event on.
    const engine::Event<> finish(nullptr, [self, complete] {
        if (self && self->IsActive())
            widgets::HideResourceWindow(true, complete, true);
        else
            complete();
    });
    // Without an item there is no animation that could end, so the end is reported at once.
    if (!item) return finish();
    // The flying item replaces the picture at its place.
    const engine::Rect picture =
        ui::RectTransformExtension::GetScreenRectWithPadding(currencyImage->GetRect());
    const engine::Screen& screen = engine::Engine::Get().GetScreen();
    // The position is a fraction of the screen: a center at x = 960 on a screen 1920 wide gives
    // 0.5.
    item->SetViewPosition(picture.GetCenter() / glm::vec2(screen.width, screen.height));
    // Hidden only after its rectangle has been read for the start of the flight.
    currencyObject->SetActive(false);
    item->StartAnimation(false, widgets::TypeStartAnimation::ScaleFade, true, {}, finish);
}

void RewardView::UIClickClaim() {
    constexpr float untilGray = 0.3f;
    // Ignore taps during another request: the claim would have no effect, but the button would stay disabled.
    if (!claim->interactable || net::TCPConnection::Instance->HasAnyRequests()) return;
    // Disabled before the listeners run, so that a second tap is ignored and a refusal can enable
    // the button again through AllowClaim().
    claim->SetInteractable(false);
    engine::StartRoutine(*this, [this]() -> engine::Routine {
        co_await engine::RealSeconds(untilGray);
        // If the server has refused the claim by now, the button is enabled again and keeps its color.
        if (!claim->interactable) claimBack->SetMaterial(gray.Get());
    });
    OnClaimEvent();
    OnClaim();
}

void RewardView::AllowClaim() {
    claim->SetInteractable(true);
    claimBack->SetMaterial(nullptr);
}

}  // namespace meta
