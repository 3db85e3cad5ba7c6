#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/RectComponent.h"
#include "engine/tweens/Tween.h"

namespace meta {

// Plays whenever its object is activated: grows, fades out, and deactivates the object.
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
