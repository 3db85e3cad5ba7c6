#pragma once

#include "engine/animation/Animator.h"
#include "engine/graphics/Material.h"
#include "presentation/pools/PoolEntity.h"

namespace presentation {

// The flag at the end of a survival run, which shows the distance.
class SurvivalFinishFlag : public PoolEntity {
public:
    // Plays the animation in which the flag is set up.
    void Start() { flagAnimator->Play("Start"); }

    void OnEnabled() override;
    void OnPoolRelease() override;

private:
    engine::Ref<engine::Animator> flagAnimator;
    engine::Ref<engine::Material> distanceMaterial;

    ENGINE_CLASS(SurvivalFinishFlag, (PoolEntity), (flagAnimator, distanceMaterial))
};

}  // namespace presentation
