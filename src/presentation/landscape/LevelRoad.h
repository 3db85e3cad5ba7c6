#pragma once

#include <vector>

#include "battle/stepping/QuestGame.h"
#include "engine/scene/SceneObject.h"
#include "presentation/landscape/IStaticEnvironment.h"

namespace presentation {

// Builds the road of a level from consecutive stretches, from behind the squad to beyond the level's end.
class LevelRoad : public engine::Component, public IStaticEnvironment {
public:
    void Init(battle::QuestGame& game) override;
    // Called directly for a map without a battle.
    void Lay(float distance);
    void Deactivate() override {}
    std::string GetGuid() const override { return std::to_string(GetInstanceId()); }

private:
    std::vector<engine::Ref<engine::SceneObject>> chunks;
    // Placed where the level ends.
    engine::Ref<engine::SceneObject> gate;
    // The road is at least this long, because in some modes levels have no length.
    float least = 60;
    std::vector<engine::Ref<engine::SceneObject>> laid;

    ENGINE_CLASS(LevelRoad, (engine::Component, IStaticEnvironment), (chunks, gate, least))
};

}  // namespace presentation
