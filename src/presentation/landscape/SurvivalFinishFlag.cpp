/*
 * Shows the shared distance texture on the flag's material once the flag is enabled, and ties the
 * visibility of the animated object to enabling and to the return to the pool.
 */
#include "presentation/landscape/SurvivalFinishFlag.h"

#include "engine/types/DefineType.h"
#include "foundation/components/TextRender.h"

namespace presentation {

ENGINE_TYPE(SurvivalFinishFlag);

void SurvivalFinishFlag::OnEnabled() {
    distanceMaterial->SetMainTexture(&foundation::DistanceRender::Instance().GetSrcTexture());
    flagAnimator->GetSceneObject().SetActive(true);
}

void SurvivalFinishFlag::OnPoolRelease() {
    PoolEntity::OnPoolRelease();
    flagAnimator->GetSceneObject().SetActive(false);
}

}  // namespace presentation
