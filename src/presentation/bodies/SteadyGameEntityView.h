#pragma once

#include "engine/scene/Transform.h"
#include "presentation/bodies/GameEntityView.h"

namespace presentation {

// Shows a body where its unit is on the way between two steps of the battle, and jerks it back when it is
// hit. Only the picture is shifted, and what lies on the ground below it: the body itself, which the camera
// and effects follow, stands where it was moved.
class SteadyGameEntityView : public GameEntityView {
public:
    // What is to lie on the ground below a body's picture.
    static engine::SceneObject& GetGround(engine::SceneObject& body);

    // Before the animators, which write the picture's place, too.
    void OnUpdate() override { TakeBack(); }
    // After them, and before shadows and rings follow.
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
    // Of the picture, from where the animators have put it.
    glm::vec3 shift{0};
    float lean = 0;
    glm::vec3 push{0};
    // Where the unit stood at the last two steps, and how much of the way between them was shown.
    glm::vec3 before{0}, now{0};
    float share = 1;
    int32_t step = -1;

    ENGINE_CLASS(SteadyGameEntityView, (GameEntityView), (picture, ground))
};

}  // namespace presentation
