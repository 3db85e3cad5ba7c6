#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "ui/controls/UITween.h"

namespace ui {

// Shows the button of a chest by dropping it into place, and hides it by fading it out.
class AlphaTweenChestButton : public UITween {
public:
    void Show(bool isAnimation) override;
    void Hide(bool isAnimation) override;

    void OnDisabled() override { Kill(true); }

private:
    void FindPlaces();
    // Returns the height that a notch hides, or 0 if useSafeOffset isn't set.
    float GetSafeOffset() const;
    float GetScreenTop() const;

    float duration = 0.35f;
    engine::Ref<engine::CanvasGroup> alphaGroup;
    bool toAnimateFromScreenTop = false;  // false: from just above its position
    bool useSafeOffset = false;
    // Determined when the button is first shown.
    std::optional<glm::vec2> targetPosition, preparePosition;

    ENGINE_CLASS(AlphaTweenChestButton, (UITween),
                 (duration, alphaGroup, toAnimateFromScreenTop, useSafeOffset))
};

// Slides a panel in from the left, and back. Meanwhile a mask clips it.
class BoosterPanelTween : public UITween {
public:
    void Show(bool isAnimation) override;
    void Hide(bool isAnimation) override;

    void OnCreated() override;
    void OnDisabled() override { Kill(false); }

private:
    void Place(float x);
    void Mask();
    void Unmask();

    engine::Ref<engine::RectTransform> maskRect, planeRect;
    engine::Ref<engine::SceneObject> safeParent;  // the panel's parent while it isn't masked

    ENGINE_CLASS(BoosterPanelTween, (UITween), (maskRect, planeRect))
};

}  // namespace ui
