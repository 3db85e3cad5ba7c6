#pragma once

#include "engine/scene/SpriteRenderer.h"
#include "engine/tweens/Tween.h"
#include "presentation/pools/PoolEntity.h"

namespace presentation {

// The bar above the swamp monster that shows how much of its shield is left.
class SwampMonsterBarEntity : public PoolEntity {
public:
    void Show();
    // Fades the bar out, and then returns it to its pool.
    void Hide();
    // Both values are from 0 to 1.
    void SetBarValue(float value);
    void SetAlpha(float alpha);

    void OnPoolRelease() override;

private:
    float GetAlpha() const;
    void FadeTo(float alpha);

    engine::Ref<engine::SpriteRenderer> meshRenderer;
    engine::Tween alphaFade;

    ENGINE_CLASS(SwampMonsterBarEntity, (PoolEntity), (meshRenderer))
};

}  // namespace presentation
