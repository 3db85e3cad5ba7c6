#pragma once

#include "engine/scene/Transform.h"
#include "presentation/bodies/GameEntityView.h"

namespace presentation {

// Interpolates a body's position between two steps of the battle, and pushes it back when it is hit. Only the
// picture and the objects on the ground below it are shifted. The body itself, which the camera and effects
// follow, stays where it is.
class SteadyGameEntityView : public GameEntityView {
public:
    // The parent for objects that lie on the ground below a body's picture.
    static engine::SceneObject& GetGround(engine::SceneObject& body);

    // Removes the shift before the animators run, because they set the picture's position, too.
    void OnUpdate() override { TakeBack(); }
    // Applies the shift after the animators, and before shadows and rings follow.
    void OnFace() override;
    void OnDisabled() override { TakeBack(); }

protected:
    void OnRegister() override;

private:
    void OnHit(const battle::HitEvent& event);
    void FollowSteps(const battle::GameEntity& unit);
    glm::vec3 FindWay();
    void TakeBack();

    engine::Ref<engine::Transform> picture, ground;
    // The shift of the picture from where the animators have placed it.
    glm::vec3 shift{0};
    float lean = 0;
    glm::vec3 push{0};
    // The positions of the unit at the last two steps, and how far between them it is shown, from 0 to 1.
    glm::vec3 before{0}, now{0};
    float share = 1;
    int32_t step = -1;

    ENGINE_CLASS(SteadyGameEntityView, (GameEntityView), (picture, ground))
};

}  // namespace presentation
