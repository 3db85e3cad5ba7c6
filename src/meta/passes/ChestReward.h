#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/graphics/Material.h"
#include "net/duels/DuelsPassInfo.h"

namespace meta {

// What a step of a pass brings. The children of three objects are its pictures: the league's own, things, and
// chests, each found by its name.
class ChestReward : public engine::RectComponent {
public:
    void SetChestQualityFromLeague(battle::LeagueType league, bool isEnabled);
    void UpdateData(const net::DuelsPassInfo::Reward& reward, bool isEnabled);

private:
    // The others are hidden.
    void ShowOnly(engine::SceneObject& group, std::string_view name, bool isEnabled) const;

    engine::Ref<engine::SceneObject> chestQualities, simpleRewards, chests;
    engine::Ref<engine::Material> grayMaterial;

    ENGINE_CLASS(ChestReward, (engine::RectComponent), (chestQualities, simpleRewards, chests, grayMaterial))
};

}  // namespace meta
