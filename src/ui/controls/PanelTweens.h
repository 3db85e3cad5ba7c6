#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "ui/controls/UITween.h"

namespace ui {

// Drops a chest's button into its place, and fades it away.
class AlphaTweenChestButton : public UITween {
public:
    void Show(bool isAnimation) override;
    void Hide(bool isAnimation) override;

    void OnDisabled() override { Kill(true); }

private:
    void FindPlaces();
    // How much the device hides at the top.
    float GetSafeOffset() const;
    float GetScreenTop() const;

    float duration = 0.35f;
    engine::Ref<engine::CanvasGroup> alphaGroup;
    bool toAnimateFromScreenTop = false;  // or from just above its place
    bool useSafeOffset = false;
    // Found at the first show.
    std::optional<glm::vec2> targetPosition, preparePosition;

    ENGINE_CLASS(AlphaTweenChestButton, (UITween),
                 (duration, alphaGroup, toAnimateFromScreenTop, useSafeOffset))
};

// Slides a panel in from the left, through a mask, and back.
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
    engine::Ref<engine::SceneObject> safeParent;  // of the panel

    ENGINE_CLASS(BoosterPanelTween, (UITween), (maskRect, planeRect))
};

}  // namespace ui
