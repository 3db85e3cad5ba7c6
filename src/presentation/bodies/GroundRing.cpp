/*
 * Creates a ring as a child of a body, fades it by a tween and removes it again; without a sprite
 * below it, the ring stays as instantiated and FadeTo() does nothing.
 */
#include "presentation/bodies/GroundRing.h"

#include "engine/Engine.h"
#include "engine/tweens/Tweens.h"
#include "foundation/CommonConstants.h"

namespace presentation {
namespace {

constexpr float fadeTime = 0.35f;

}  // namespace

void GroundRing::Create(const engine::SceneObject* original, engine::SceneObject& body) {
    if (!original) return;
    object = &engine::Instantiate(original, &body);
    picture = object->FindComponentBelow<engine::SpriteRenderer>(engine::Look::InactiveToo);
    if (!picture) return;
    picture->SetColor(foundation::CommonConstants::HideColor);
    object->SetActive(false);
}

void GroundRing::FadeTo(const engine::Color& color) {
    if (!picture) return;
    // An earlier fade-out that is still running would otherwise deactivate the ring at its end,
    // even if it is to appear again.
    tween.Kill();
    if (color.w > 0) object->SetActive(true);
    tween = engine::Engine::Get().tweens.To(picture.Get(), &engine::SpriteRenderer::GetColor,
                                            &engine::SpriteRenderer::SetColor, color, fadeTime);
    if (color.w > 0) return;
    tween.OnComplete(object.Get(), [ring = object] { ring->SetActive(false); });
}

void GroundRing::Destroy() {
    tween.Kill();
    engine::Destroy(object);
    object = nullptr;
    picture = nullptr;
}

}  // namespace presentation
