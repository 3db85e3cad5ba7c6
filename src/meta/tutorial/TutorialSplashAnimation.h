#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectComponent.h"
#include "engine/tweens/Tween.h"

namespace meta {

// Bursts each time that its object is switched on: it grows, fades, and switches it off.
class TutorialSplashAnimation : public engine::RectComponent {
public:
    void OnCreated() override { initScale = GetTransform().GetLocalScale(); }
    void OnEnabled() override;
    void OnDestroyed() override { tween.Kill(); }

private:
    engine::Ref<engine::CanvasGroup> canvasGroup;
    engine::Tween tween;
    glm::vec3 initScale{1};

    ENGINE_CLASS(TutorialSplashAnimation, (engine::RectComponent), (canvasGroup))
};

}  // namespace meta
