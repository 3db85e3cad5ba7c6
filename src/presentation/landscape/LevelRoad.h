#pragma once

#include <vector>

#include "battle/stepping/QuestGame.h"
#include "engine/scene/SceneObject.h"
#include "presentation/landscape/IStaticEnvironment.h"

namespace presentation {

// Lays the way of a level, from behind the squad to beyond its end, out of stretches that follow each other.
class LevelRoad : public engine::Component, public IStaticEnvironment {
public:
    void Init(battle::QuestGame& game) override;
    // For a map without a battle.
    void Lay(float distance);
    void Deactivate() override {}
    std::string GetGuid() const override { return std::to_string(GetInstanceId()); }

private:
    std::vector<engine::Ref<engine::SceneObject>> chunks;
    // Stands where the level ends.
    engine::Ref<engine::SceneObject> gate;
    // Where it ends itself, in modes without a length.
    float least = 60;
    std::vector<engine::Ref<engine::SceneObject>> laid;

    ENGINE_CLASS(LevelRoad, (engine::Component, IStaticEnvironment), (chunks, gate, least))
};

}  // namespace presentation
