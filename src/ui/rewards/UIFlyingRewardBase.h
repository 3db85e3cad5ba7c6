#pragma once

#include <glm/vec2.hpp>
#include <vector>

#include "engine/canvas/RectComponent.h"
#include "engine/core/Event.h"

namespace ui {

enum class TypeDirection { left, center, right };
BOOST_DESCRIBE_ENUM(TypeDirection, left, center, right)

// The base of whatever the player gets and sees fly to the place where it counts. Points lie in the space of
// the parent of what moves.
class UIFlyingRewardBase : public engine::RectComponent {
public:
    // Numbered from 1 on, they fan out: center, left, right, center...
    static TypeDirection GetTypeDirection(int64_t reservStars);
    // Where one that starts here scatters to, before it flies.
    glm::vec2 GetTarget(TypeDirection direction, const glm::vec2& from) const;

    virtual void Kill() = 0;
    virtual void StopAnimation() { SequenceKilledEvent(); }
    static bool IsAnyFlying();
    // Whatever still flies is gone: for screens that open or close.
    static void ClearAllFXs();

    // One handler, set whole: the flight was stopped from outside.
    engine::Event<> SequenceKilledEvent;

    TypeDirection typeDirection = TypeDirection::left;
    float FREEZE_TIME = 0.8f;             // seconds of scattering
    float angleSector = 30;               // degrees between two directions
    float unitSphereCoeff = 200;          // how far they scatter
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
