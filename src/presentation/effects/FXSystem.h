#pragma once

#include <glm/gtc/quaternion.hpp>
#include <string_view>
#include <vector>

#include "battle/stepping/EcsRoles.h"
#include "presentation/effects/FXEntity.h"

namespace presentation {

class PoolSystem;

// Where an effect is played: at a point of the world, or beside an object that it follows.
enum class Placement { Local, Global };

// Plays effects from the pools, unless the player has switched them off. One for the whole client.
class FXSystem : public battle::IEcsSystem,
                 public battle::IEcsDeactivateSystem,
                 public battle::IEcsCompleteGameSystem {
public:
    explicit FXSystem(PoolSystem& poolSystem) : poolSystem(poolSystem) {}

    // Each gives none when nothing was started. An owner of a global effect lends it at most its rotation.
    FXEntity* Play(std::string_view name, const glm::vec3& position, engine::SceneObject* owner,
                   Placement placement);
    FXEntity* Play(std::string_view name, const glm::vec3& position, const glm::quat& rotation,
                   engine::SceneObject* owner, Placement placement);
    // Some are shown whatever the player says.
    FXEntity* Play(const FXEntity* original, const glm::vec3& position, engine::SceneObject* owner,
                   Placement placement, bool ignore = false);
    FXEntity* Play(const FXEntity* original, const glm::vec3& position, const glm::quat& rotation,
                   engine::SceneObject* owner, Placement placement);

    // Back to its pool at once. Nothing happens when it is there already.
    void StopImmediately(FXEntity* effect);
    void ForceStopAll();

    void Deactivate() override { ForceStopAll(); }
    void CompleteGame() override { ForceStopAll(); }
    size_t GetRunningCount() const { return currentList.size(); }

private:
    FXEntity* Start(std::string_view name, const glm::vec3& position, const glm::quat* rotation,
                    engine::SceneObject* owner, Placement placement);

    PoolSystem& poolSystem;
    std::vector<engine::Ref<FXEntity>> currentList;
};

}  // namespace presentation
