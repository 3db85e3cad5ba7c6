#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/tweens/Tween.h"
#include "ui/controls/UIButton.h"
#include "ui/dialogs/DialogSettings.h"
#include "ui/graphics/BackWithHole.h"

namespace ui {

// The back screen: a dark layer behind a dialog, with its own canvas and camera.
class Backscreen : public engine::Component {
public:
    void Show(bool isAnimation, const DialogSettings& settings);
    void Hide(bool isAnimation);
    // Cross-fades from another back screen. Together they stay as dark as the settings say.
    void SwitchFlow(Backscreen& from, bool isAnimation, const DialogSettings& settings);
    // Jumps to the end of a running fade.
    void Complete();

    // Sets the depth of the camera and the sorting order of the canvas.
    void SetCanvas(float depth, int order);

    // Whether a fade is running.
    bool IsProcess() const { return isProcess; }
    // True from the start of a fade-in to the start of the next fade-out.
    bool IsShow() const { return isShow; }

    // Has a single handler: use Set(), not Add().
    engine::Event<> onClick;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void InitShow(const DialogSettings& settings);
    void InitHide();
    void EndHide();
    void BackPrepareOn(const engine::Ref<engine::RectTransform>& hole);
    void SetObjectsActive(bool value);
    void SetAlpha(float value);
    // Returns the opacity for a tween value from 0 to 1. It rises fast at first, then slowly.
    static float GetAlpha(float value, float baseAlpha);
    // Ignores taps during a fade, because the dialog isn't fully visible yet.
    void Click(UIButton&) {
        if (!isProcess) onClick();
    }

    engine::Ref<engine::Canvas> canvas;
    engine::Ref<engine::CanvasGroup> canvasGroup;
    engine::Ref<BackWithHole> backWithHole;
    engine::Ref<UIButton> uiButton;
    engine::Ref<engine::RectTransform> emptyRectTransform;  // used when the settings have no Hole
    engine::Tween backTween;
    bool isProcess = false;
    bool isShow = false;

    ENGINE_CLASS(Backscreen, (engine::Component),
                 (canvas, canvasGroup, backWithHole, uiButton, emptyRectTransform))
};

}  // namespace ui
