/*
 * These components pass changes of their object's state on to something else. ShadowDistanceSaver
 * changes a value of the renderer that is shared, so overlapping savers must be disabled in the
 * reverse order of enabling.
 */
#include "foundation/components/ObjectEvents.h"

#include "engine/Engine.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/types/DefineType.h"

namespace foundation {

ENGINE_TYPE(DestroyWhenDisable);
ENGINE_TYPE(DirectActivate);
ENGINE_TYPE(ShadowDistanceSaver);
ENGINE_TYPE(TransformEventHandler);

void ShadowDistanceSaver::OnEnabled() {
    float& shadowDistance = engine::Engine::Get().renderer.shadowDistance;
    previous = shadowDistance;
    shadowDistance = distance;
}

void ShadowDistanceSaver::OnDisabled() { engine::Engine::Get().renderer.shadowDistance = previous; }

}  // namespace foundation
