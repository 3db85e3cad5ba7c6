#pragma once

#include "engine/animation/Animator.h"
#include "engine/graphics/Material.h"
#include "presentation/pools/PoolEntity.h"

namespace presentation {

// Stands where a survival run ended, and shows how far that was.
class SurvivalFinishFlag : public PoolEntity {
public:
    // Lets it be set up.
    void Start() { flagAnimator->Play("Start"); }

    void OnEnabled() override;
    void OnPoolRelease() override;

private:
    engine::Ref<engine::Animator> flagAnimator;
    engine::Ref<engine::Material> distanceMaterial;

    ENGINE_CLASS(SurvivalFinishFlag, (PoolEntity), (flagAnimator, distanceMaterial))
};

}  // namespace presentation
