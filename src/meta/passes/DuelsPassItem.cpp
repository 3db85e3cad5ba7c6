#include "meta/passes/DuelsPassItem.h"

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "meta/duels/Duels.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/duels/LeagueGroupType.h"
#include "widgets/rewards/RewardItemCreator.h"

using net::DuelsManager;
using RewardType = net::DailyRewardInfo::RewardType;

namespace meta {

ENGINE_TYPE(DuelsPassItem);

namespace {

foundation::ChestTypeEnum GetChestType(battle::LeagueType league) {
    using enum foundation::ChestTypeEnum;
    constexpr foundation::ChestTypeEnum types[] = {ArenaGray, ArenaGreen,     ArenaBlue,
                                                   ArenaEpic, ArenaLegendary, ArenaLegendary};
    return types[static_cast<size_t>(net::GroupOf(league))];
}

}  // namespace

const net::DuelsPassInfo& DuelsPassItem::Data() const {
    return Duels().duelsPass.at(static_cast<size_t>(Index()));
}

bool DuelsPassItem::IsAvailable() const { return !Data().done && Duels().rating >= Data().rating; }

void DuelsPassItem::UpdateView() {
    const net::DuelsPassInfo& step = Data();
    const bool isAvailable = IsAvailable();
    backgroundActive->SetActive(isAvailable);
    background->SetActive(!isAvailable);
    completedObject->SetActive(step.done);
    getButtonActive->GetSceneObject().SetActive(isAvailable);
    getButtonDisable->SetActive(!step.done && !isAvailable);
    waitObject->SetActive(false);
    if (chest) return chest->UpdateData(step.reward.chestType);
    const auto amount = step.ToPriceInfo();
    price->SetText(amount ? amount->ToRichString() : foundation::Terms::Say("ABILITY"));
    chestReward->SetChestQualityFromLeague(step.league, true);
    chestReward->UpdateData(step.reward, true);
    EventUpdate();
}

void DuelsPassItem::UIGetClick() {
    if (Data().reward.rewardType != RewardType::CHEST) soundPlayer->Play(rewardClip.Get());
    PlayBurst();
    getButtonActive->GetSceneObject().SetActive(false);
    waitObject->SetActive(true);
    Claim();
}

void DuelsPassItem::PlayBurst() {
    const auto amount = Data().ToPriceInfo();
    if (!amount) return;
    // As a sibling of the list of steps, the effect is drawn over the other steps.
    engine::SceneObject* const track = GetSceneObject().GetParent()->GetParent();
    engine::ParticleSystem& burst = engine::Instantiate(clickEffects.at(amount->Currency()), track, true);
    burst.GetSceneObject().SetActive(true);
    burst.Play();
}

void DuelsPassItem::Claim() {
    const net::DuelsPassInfo& step = Data();
    const engine::Event<bool> end{this, [this](bool isClaimed) { End(isClaimed); }};
    if (step.reward.rewardType == RewardType::CHEST)
        return DuelsManager::GetPassRewardChestCustom(step.id, end);
    // The ability comes in a chest of the step's league.
    if (step.reward.rewardType == RewardType::ABILITY)
        return DuelsManager::GetPassRewardChest(step.id, GetChestType(step.league), end);
    DuelsManager::GetPassRewardSimple(
        step.id, {nullptr, [end](const net::SimpleReward* reward) {
                      // Create the item before the account is updated, so that the counter waits for it.
                      if (auto* item = reward ? widgets::RewardItemCreator::CreateReward(*reward) : nullptr)
                          item->StartAnimation(false, widgets::TypeStartAnimation::ScaleFade, true);
                      end(reward != nullptr);
                  }});
}

// Marks a claimed step as done immediately, because the server sends the updated list only later.
void DuelsPassItem::End(bool isClaimed) {
    if (isClaimed) {
        REPORT(DuelPassGetReward, base::EnumName(Data().reward.rewardType));
        Duels().duelsPass.at(static_cast<size_t>(Index())).done = true;
    }
    UpdateView();
}

}  // namespace meta
