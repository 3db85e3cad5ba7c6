/*
 * Writes a map's settings into the one fog of the renderer. The kind and colour change at once,
 * while start, end and density move from the values now shown to the portrait ones.
 */
#include "presentation/landscape/FogHelper.h"

#include "engine/Engine.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/tweens/Tweens.h"
#include "engine/types/DefineType.h"

namespace presentation {

ENGINE_TYPE(FogHelper);

void FogHelper::OnEnabled() {
    engine::Fog& shown = engine::Engine::Get().renderer.fog;
    shown.isOn = fog;
    if (!fog) return;
    shown.isLinear = fogMode == FogMode::Linear;
    shown.color = color;
    // The member pointer lets one function animate all three numbers.
    const auto move = [this, &shown](float engine::Fog::*value, const FogData& target) {
        engine::Engine::Get().tweens.Value(this, shown.*value, target.portrait, 1,
                                           [&shown, value](float now) { shown.*value = now; });
    };
    move(&engine::Fog::start, start);
    move(&engine::Fog::end, end);
    move(&engine::Fog::density, density);
}

void FogHelper::OnDisabled() { engine::Engine::Get().renderer.fog.isOn = false; }

}  // namespace presentation
