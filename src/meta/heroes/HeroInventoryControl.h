#pragma once

#include <optional>

#include "engine/canvas/RectComponent.h"
#include "engine/input/PointerHandlers.h"
#include "engine/scene/UiEvent.h"
#include "engine/tweens/Tween.h"

namespace meta {

// Turns a model when the player drags sideways, and turns it back after a while. A short tap is a click.
class HeroInventoryControl : public engine::RectComponent,
                             public engine::IPointerDownHandler,
                             public engine::IPointerUpHandler,
                             public engine::IPointerExitHandler {
public:
    // Replaces the model that the template has set.
    void SetModel(engine::Transform& model);

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;
    void OnPointerExit(engine::PointerEvent& event) override;

    void OnStart() override;
    void OnLateUpdate() override;
    void OnDisabled() override;
    void OnAppPaused(bool) override { EndDrag(); }
    void OnAppFocused(bool) override { EndDrag(); }

private:
    void FollowFinger();
    void Show(float angle);
    void TurnBack();
    void EndDrag() { finger.reset(); }

    engine::Ref<engine::Transform> modelTransform;
    engine::Ref<engine::RectTransform> buttonHitBox;
    engine::UiEvent onClick;

    std::optional<int> finger;
    glm::vec3 firstAngles{0};
    glm::vec2 startPoint{0}, lastPoint{0};
    // In degrees: the angle shown, the target, the start of the interpolation, and the start of the drag.
    float shownAngle = 0, targetAngle = 0, currentAngle = 0, initAngle = 0;
    float lerp = 1;
    float clickTimer = 0;
    bool isSwipe = false;
    engine::Tween returnTween;

    ENGINE_CLASS(HeroInventoryControl,
                 (engine::RectComponent, engine::IPointerDownHandler, engine::IPointerUpHandler,
                  engine::IPointerExitHandler),
                 (modelTransform, buttonHitBox, onClick))
};

}  // namespace meta
