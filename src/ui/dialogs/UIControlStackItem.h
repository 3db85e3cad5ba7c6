#pragma once

#include <memory>

#include "engine/canvas/Canvas.h"
#include "engine/scene/Camera.h"
#include "foundation/injection/IoCContainer.h"
#include "ui/controls/UIControl.h"
#include "ui/dialogs/IUIBroker.h"

namespace ui {

class UIControlStack;

// A dialog's place in a stack: its own canvas and camera. It follows what the dialog does.
class UIControlStackItem : public engine::Component {
public:
    void Init(UIControlStack& controlsStack, const DialogSettings& settings, float depth);
    void IntegrateInStack(UIControlStackItem* previous, UIControl& control);
    void Hide(bool animated);
    // What its dialog still does until it is destroyed means nothing to the stack.
    void Forsake();

    engine::Canvas* GetCanvas() const { return canvas.Get(); }
    engine::Camera* GetUiCamera() const { return uiCamera.Get(); }

    DialogSettings Settings;
    engine::Ref<UIControl> Owner;
    engine::Ref<UIControlStack> ControlsStack;
    engine::Ref<UIControlStackItem> Previous, Next;

    // Something opaque no longer lies over it, or begins to.
    void OnEnableInStack() { SetDrawn(true); }
    void OnDisableInStack() { SetDrawn(false); }
    bool IsEnable() const { return isEnable; }

    void AdjustResourcePanel();
    void AdjustChestPanel();
    // Makes what lies around it fit the dialog, as if that had just been shown.
    void SetActualState();

    void OnDestroyed() override { Forsake(); }

private:
    void SetDrawn(bool value);
    void ShowBeginHandler(UIControl&, bool animated);
    void ShowCompleteHandler(UIControl&, bool animated);
    void HideBeginHandler(UIControl& control, bool animated);
    void HideCompleteHandler(UIControl& control, bool animated);
    void CompleteShow();
    // What lies over it keeps the focus, and the back screen that it has.
    void HideUnderOthers(bool animated);
    // The nearest one from there down that has the resource panel over itself.
    static UIControlStackItem* SearchInDeaphStackItemWithVisibleResourcePanel(UIControlStackItem* item);
    // The nearest one from there down that has the dark around itself.
    static UIControlStackItem* SearchInDeaphStackItemWithBack(UIControlStackItem* item);

    std::shared_ptr<IUIBroker> uiBroker;
    INJECTED(uiBroker)

    engine::Ref<engine::Canvas> canvas;
    engine::Ref<engine::Camera> uiCamera;
    bool isEnable = true;

    ENGINE_CLASS(UIControlStackItem, (engine::Component), (canvas, uiCamera))
};

}  // namespace ui
