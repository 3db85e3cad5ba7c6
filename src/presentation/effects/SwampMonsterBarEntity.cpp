/*
 * Drives a bar through two values of its own material, the fill and the opacity. Show and Hide
 * both fade through FadeTo, which keeps a single tween, and the end of Hide's fade returns the bar
 * to the pool.
 */
#include "presentation/effects/SwampMonsterBarEntity.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/core/Names.h"
#include "engine/tweens/Tweens.h"
#include "engine/types/DefineType.h"
#include "presentation/pools/PoolSystem.h"

namespace presentation {

ENGINE_TYPE(SwampMonsterBarEntity);

namespace {

const int barValue = engine::GetNameId("_BarValue"), alphaValue = engine::GetNameId("_Alpha");
constexpr float fadeTime = 0.35f;

}  // namespace

float SwampMonsterBarEntity::GetAlpha() const { return meshRenderer->GetOwnMaterial().GetFloat(alphaValue); }

void SwampMonsterBarEntity::SetAlpha(float alpha) {
    meshRenderer->GetOwnMaterial().SetFloat(alphaValue, std::clamp(alpha, 0.0f, 1.0f));
}

void SwampMonsterBarEntity::SetBarValue(float value) {
    // Values outside the range are cut off, so 1.2 shows a full bar.
    meshRenderer->GetOwnMaterial().SetFloat(barValue, std::clamp(value, 0.0f, 1.0f));
}

void SwampMonsterBarEntity::FadeTo(float alpha) {
    alphaFade.Kill();
    alphaFade = engine::Engine::Get().tweens.To(this, &SwampMonsterBarEntity::GetAlpha,
                                                &SwampMonsterBarEntity::SetAlpha, alpha, fadeTime);
    alphaFade.SetEase(engine::Ease::Linear);
}

void SwampMonsterBarEntity::Show() {
    SetAlpha(0);
    FadeTo(1);
}

void SwampMonsterBarEntity::Hide() {
    FadeTo(0);
    // Must follow FadeTo, which replaces alphaFade: a callback added earlier would belong to the
    // old tween.
    alphaFade.OnComplete(this, [this] { poolSystem->Release(this); });
}

void SwampMonsterBarEntity::OnPoolRelease() {
    // Otherwise a running fade would go on writing to a bar that is already in the pool.
    alphaFade.Kill();
    PoolEntity::OnPoolRelease();
}

}  // namespace presentation
