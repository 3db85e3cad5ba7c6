#pragma once

#include <glm/gtc/quaternion.hpp>
#include <string_view>
#include <vector>

#include "battle/stepping/EcsRoles.h"
#include "presentation/effects/FXEntity.h"

namespace presentation {

class PoolSystem;

// A local effect follows its owner. A global one stays at a point of the world.
enum class Placement { Local, Global };

// Plays effects from the pools, unless isFXEnabled is off. One instance for the whole client.
class FXSystem : public battle::IEcsSystem,
                 public battle::IEcsDeactivateSystem,
                 public battle::IEcsCompleteGameSystem {
public:
    explicit FXSystem(PoolSystem& poolSystem) : poolSystem(poolSystem) {}

    // These return null if no effect was started. A global effect at most rotates with its owner.
    FXEntity* Play(std::string_view name, const glm::vec3& position, engine::SceneObject* owner,
                   Placement placement);
    FXEntity* Play(std::string_view name, const glm::vec3& position, const glm::quat& rotation,
                   engine::SceneObject* owner, Placement placement);
    // With "ignore", the effect is shown even if isFXEnabled is off.
    FXEntity* Play(const FXEntity* original, const glm::vec3& position, engine::SceneObject* owner,
                   Placement placement, bool ignore = false);
    FXEntity* Play(const FXEntity* original, const glm::vec3& position, const glm::quat& rotation,
                   engine::SceneObject* owner, Placement placement);

    // Returns the effect to its pool immediately, unless it is there already.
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
