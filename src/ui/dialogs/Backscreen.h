#pragma once

#include "engine/canvas/CanvasGroup.h"
#include "engine/tweens/Tween.h"
#include "ui/controls/UIButton.h"
#include "ui/dialogs/DialogSettings.h"
#include "ui/graphics/BackWithHole.h"

namespace ui {

// The darkness behind a dialog, with a canvas and a camera of its own.
class Backscreen : public engine::Component {
public:
    void Show(bool isAnimation, const DialogSettings& settings);
    void Hide(bool isAnimation);
    // Takes over from another one. All the while both together are as dark as the settings say.
    void SwitchFlow(Backscreen& from, bool isAnimation, const DialogSettings& settings);
    // Ends what runs at once.
    void Complete();

    // The depth of its camera.
    void SetCanvas(float depth, int order);

    // It is getting darker or brighter.
    bool IsProcess() const { return isProcess; }
    // From the start of a show to that of a hide.
    bool IsShow() const { return isShow; }

    // One handler, set whole.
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
    // Of the tweened value, so that it gets dark fast and then slowly.
    static float GetAlpha(float value, float baseAlpha);
    // Not as long as its dialog can't be seen.
    void Click(UIButton&) {
        if (!isProcess) onClick();
    }

    engine::Ref<engine::Canvas> canvas;
    engine::Ref<engine::CanvasGroup> canvasGroup;
    engine::Ref<BackWithHole> backWithHole;
    engine::Ref<UIButton> uiButton;
    engine::Ref<engine::RectTransform> emptyRectTransform;  // the hole when there is to be none
    engine::Tween backTween;
    bool isProcess = false;
    bool isShow = false;

    ENGINE_CLASS(Backscreen, (engine::Component),
                 (canvas, canvasGroup, backWithHole, uiButton, emptyRectTransform))
};

}  // namespace ui
