#pragma once

#include <vector>

#include "engine/animation/StateBehaviour.h"
#include "presentation/bodies/GameEntityView.h"

namespace presentation {

// A moment of an animation state: 0 is its start, 1 its end.
struct CameraEffectField {
    float eventTime = 0;
};
BOOST_DESCRIBE_STRUCT(CameraEffectField, (), (eventTime))

// Shakes the camera at moments of a unit's animation.
class CameraHelper : public engine::StateBehaviour {
public:
    void OnEnter(engine::Animator& animator, int layer) override;
    void OnUpdate(engine::Animator& animator, int layer) override;
    void OnExit(engine::Animator& animator, int layer) override;

private:
    template <class Test>
    void ShakeIf(const engine::Animator& animator, const Test& isNow);

    std::vector<CameraEffectField> effectsList;
    engine::Ref<GameEntityView> gameView;
    // The time of the state in the last two frames.
    float currentNormalizeTime = 0;
    float previousNormalizeTime = 0;

    ENGINE_CLASS(CameraHelper, (engine::StateBehaviour), (effectsList))
};

}  // namespace presentation
