#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/graphics/Material.h"
#include "net/duels/DuelsPassInfo.h"

namespace meta {

// A reward in the duels' pass. Its pictures are found by name below chestQualities, simpleRewards and chests.
class ChestReward : public engine::RectComponent {
public:
    void SetChestQualityFromLeague(battle::LeagueType league, bool isEnabled);
    void UpdateData(const net::DuelsPassInfo::Reward& reward, bool isEnabled);

private:
    // Shows the child with this name, and hides the others.
    void ShowOnly(engine::SceneObject& group, std::string_view name, bool isEnabled) const;

    engine::Ref<engine::SceneObject> chestQualities, simpleRewards, chests;
    engine::Ref<engine::Material> grayMaterial;

    ENGINE_CLASS(ChestReward, (engine::RectComponent), (chestQualities, simpleRewards, chests, grayMaterial))
};

}  // namespace meta
