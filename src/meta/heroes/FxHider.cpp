/*
 * Fades an effect by writing an alpha to the materials of its renderers. Each change goes through
 * Write, which also records the value, so Hide can start from the current alpha even in the middle
 * of a fade. SetAlpha stops a running fade first, so that two tweens don't compete.
 */
#include "meta/heroes/FxHider.h"

#include "engine/scene/SceneObject.h"
#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(FxHider);

void FxHider::Show(float alpha, bool animated) {
    if (!animated) return SetAlpha(alpha);
    Fade(0, alpha);
}

void FxHider::Hide() {
    Fade(_alpha, 0);
    // Fade assigns a new tween, so the callback has to be added after it.
    fadeTweener.OnComplete(this, [this] { engine::Destroy(&GetSceneObject()); });
}

void FxHider::SetAlpha(float alpha) {
    fadeTweener.Kill();
    Write(alpha);
}

void FxHider::Fade(float from, float to) {
    constexpr float seconds = 0.35f;
    SetAlpha(from);
    fadeTweener = engine::TweenValue(this, from, to, seconds, [this](float alpha) {
                      Write(alpha);
                  }).SetEase(engine::Ease::InOutCubic);
}

void FxHider::Write(float alpha) {
    static const int keyAlpha = engine::GetNameId("_Alpha");
    _alpha = alpha;
    for (const auto& renderer : renderers)
        for (int slot = 0; slot < renderer->GetMaterialCount(); slot++)
            if (engine::Material* const material = renderer->GetMaterial(slot))
                material->SetFloat(keyAlpha, alpha);
}

}  // namespace meta
