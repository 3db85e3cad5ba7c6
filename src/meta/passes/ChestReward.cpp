/*
 * Shows a reward by switching on the children whose name fits it and, if the reward isn't enabled,
 * giving the images the gray material. A chest uses one group of children, other rewards two
 * others.
 */
#include "meta/passes/ChestReward.h"

#include <algorithm>

#include "base/text/EnumNames.h"
#include "engine/canvas/Image.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(ChestReward);

void ChestReward::SetChestQualityFromLeague(battle::LeagueType league, bool isEnabled) {
    constexpr const char* names[] = {"Gray", "Green", "Blue", "Epic", "Legend", "Master"};
    constexpr int inBand = 3;
    // Three leagues share a quality: 7 / 3 is 2, which gives Blue. The clamp keeps values from 18
    // up at Master.
    ShowOnly(*chestQualities, names[std::clamp(static_cast<int>(league) / inBand, 0, 5)], isEnabled);
}

void ChestReward::UpdateData(const net::DuelsPassInfo::Reward& reward, bool isEnabled) {
    using Type = net::DailyRewardInfo::RewardType;
    const bool isChest = reward.rewardType == Type::CHEST;
    chests->SetActive(isChest);
    chestQualities->SetActive(!isChest);
    simpleRewards->SetActive(!isChest);
    if (isChest) return ShowOnly(*chests, base::EnumName(reward.chestType), isEnabled);
    const std::string name(base::EnumName(reward.rewardType));
    // An ability of quality X selects the child AbilityX.
    ShowOnly(*simpleRewards,
             reward.rewardType == Type::ABILITY
                 ? "Ability" + std::string(base::EnumName(reward.AbilityQuality()))
                 : name,
             isEnabled);
}

void ChestReward::ShowOnly(engine::SceneObject& group, std::string_view name, bool isEnabled) const {
    for (const auto& child : group.GetChildren()) {
        // Without a child of that name the whole group ends up hidden.
        child->SetActive(child->name == name);
        if (auto* const image = child->FindComponent<engine::Image>())
            image->SetMaterial(isEnabled ? nullptr : grayMaterial.Get());
    }
}

}  // namespace meta
