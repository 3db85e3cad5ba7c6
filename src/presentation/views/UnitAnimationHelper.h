#pragma once

#include "engine/animation/Animator.h"
#include "engine/tweens/Curve.h"
#include "presentation/bodies/GameEntityView.h"

namespace presentation {

// During each attack, bends a unit towards its target and back.
class UnitAnimationHelper : public GameEntityView {
public:
    void OnCreated() override { animator = GetSceneObject().FindComponent<engine::Animator>(); }
    void OnUpdate() override;

protected:
    void OnRegister() override;

private:
    void OnChangeTarget(const battle::ChangeTarget& event);
    void OnTurnEvent(const battle::TurnEvent& event);
    // Returns nullopt if one of the two units is gone.
    std::optional<float> FindLook(const battle::EntityRef& unit, const battle::EntityRef& target, float angle,
                                  bool inverse) const;
    void TurnTarget(float value) { curve.keys = {{0, 0}, {0.5f, value}, {1, 0}}; }

    engine::Curve curve;
    engine::Ref<engine::Animator> animator;
    float lookValue = 0;

    ENGINE_CLASS(UnitAnimationHelper, (GameEntityView))
};

}  // namespace presentation
