#pragma once

#include <memory>

#include "engine/canvas/Canvas.h"
#include "engine/scene/Camera.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/controls/UIControl.h"
#include "ui/dialogs/IUIBroker.h"

namespace ui {

class UIControlStack;

// A dialog's place in a UIControlStack, with its own canvas and camera. Responds to the dialog's events.
class UIControlStackItem : public engine::Component {
public:
    void Init(UIControlStack& controlsStack, const DialogSettings& settings, float depth);
    void IntegrateInStack(UIControlStackItem* previous, UIControl& control);
    void Hide(bool animated);
    // Unsubscribes from the dialog, so that its events no longer change the stack.
    void Forsake();

    engine::Canvas* GetCanvas() const { return canvas.Get(); }
    engine::Camera* GetUiCamera() const { return uiCamera.Get(); }

    DialogSettings Settings;
    engine::Ref<UIControl> Owner;
    engine::Ref<UIControlStack> ControlsStack;
    engine::Ref<UIControlStackItem> Previous, Next;

    // These two start and stop drawing the dialog, depending on whether an opaque dialog covers it.
    void OnEnableInStack() { SetDrawn(true); }
    void OnDisableInStack() { SetDrawn(false); }
    bool IsEnable() const { return isEnable; }

    void AdjustResourcePanel();
    void AdjustChestPanel();
    // Updates the back screen, the resource panel and what is below, as if the dialog had just been shown.
    void SetActualState();

    void OnDestroyed() override { Forsake(); }

private:
    void SetDrawn(bool value);
    void ShowBeginHandler(UIControl&, bool animated);
    void ShowCompleteHandler(UIControl&, bool animated);
    void HideBeginHandler(UIControl& control, bool animated);
    void HideCompleteHandler(UIControl& control, bool animated);
    void CompleteShow();
    // Handles the hide of a dialog that isn't on top. The dialogs above keep the focus and their back screen.
    void HideUnderOthers(bool animated);
    // Returns the first item from this one down that has the resource panel over its dialog, or null.
    static UIControlStackItem* SearchInDeaphStackItemWithVisibleResourcePanel(UIControlStackItem* item);
    // Returns the first item from this one down that has a back screen, or null.
    static UIControlStackItem* SearchInDeaphStackItemWithBack(UIControlStackItem* item);

    std::shared_ptr<IUIBroker> uiBroker;
    INJECTED(uiBroker)

    engine::Ref<engine::Canvas> canvas;
    engine::Ref<engine::Camera> uiCamera;
    bool isEnable = true;

    ENGINE_CLASS(UIControlStackItem, (engine::Component), (canvas, uiCamera))
};

}  // namespace ui
