#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/canvas/RectComponent.h"
#include "engine/core/Event.h"

namespace ui {

enum class TypeDirection { left, center, right };
BOOST_DESCRIBE_ENUM(TypeDirection, left, center, right)

// A reward that flies to a counter or a chest. Positions are in the space of the moving object's parent.
class UIFlyingRewardBase : public engine::RectComponent {
public:
    // Returns the directions in turn, for numbers from 1: center, left, right, center...
    static TypeDirection GetTypeDirection(int64_t reservStars);
    // Returns the point to which a reward scatters before it flies on.
    glm::vec2 GetTarget(TypeDirection direction, const glm::vec2& from) const;

    virtual void Kill() = 0;
    virtual void StopAnimation() { SequenceKilledEvent(); }
    static bool IsAnyFlying();
    // Destroys all flying rewards, for screens that open or close.
    static void ClearAllFXs();

    // Raised when the flight is stopped from outside. Has a single handler: use Set(), not Add().
    engine::Event<> SequenceKilledEvent;

    TypeDirection typeDirection = TypeDirection::left;
    float FREEZE_TIME = 0.8f;             // seconds of scattering
    float angleSector = 30;               // degrees between two directions
    float unitSphereCoeff = 200;          // how far rewards scatter
    float distanceSpeedCoeff = 0.00125f;  // seconds for each unit of the way

protected:
    void Register() { fxList.emplace_back(&GetSceneObject()); }
    void Unregister() { std::erase(fxList, &GetSceneObject()); }

    bool isDead = false;
    glm::vec2 position0{0}, position1{0};

private:
    static inline std::vector<engine::Ref<engine::SceneObject>> fxList;

    ENGINE_CLASS(UIFlyingRewardBase, (engine::RectComponent),
                 (typeDirection, FREEZE_TIME, angleSector, unitSphereCoeff, distanceSpeedCoeff))
};

}  // namespace ui
