#pragma once

#include "engine/input/PointerHandlers.h"
#include "ui/controls/UIControl.h"
#include "ui/graphics/BubbleFrame.h"

namespace widgets {

// A bubble that explains what the player has tapped, until the next tap. Only one is open at a time. To open
// one, instantiate its template, a full-screen canvas, and call Initialize() with the anchor's rectangle in
// pixels: ui::RectTransformExtension::GetScreenRectWithPadding(anchor). The template's pivot puts the bubble
// above or below the anchor; if there is no room, it changes sides.
class HintBase : public engine::RectComponent, public engine::IPointerDownHandler {
public:
    // Closes the current bubble, if there is one.
    static void Clear();

    // With isAnyTouchSkipEnabled a tap anywhere closes the bubble, and also has its usual effect.
    virtual void Initialize(const engine::Rect& anchor, bool isAnyTouchSkipEnabled);
    void SetCurrent() { currentBubble = this; }
    void CloseHint();

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnUpdate() override;

protected:
    // Called when the bubble has appeared.
    virtual void OnShown() { isAllowedToHide = true; }
    // Replaces the current bubble by this one.
    void Place(const engine::Rect& anchor, bool isAnyTouchSkip);
    // Keeps the bubble on the screen, with its arrow at the anchor and, if possible, its middle at this x
    // coordinate. Call it again after changing the bubble's size.
    void Fit(float middle = 0);

    engine::Ref<ui::TooltipImage> tooltipImage;
    engine::Ref<engine::RectTransform> bubbleRect;
    engine::Ref<ui::UIControl> uiControl;
    engine::Rect anchorRect;  // in canvas coordinates
    bool isAllowedToHide = false;

private:
    void ShowCompleteHandler(ui::UIControl& control);

    static inline engine::Ref<HintBase> currentBubble;

    engine::Ref<engine::SceneObject> hitBox;
    bool isBelow = false;  // whether the template puts the bubble below the anchor
    bool isAnyTouchSkipEnabled = false;

    ENGINE_CLASS(HintBase, (engine::RectComponent, engine::IPointerDownHandler),
                 (tooltipImage, bubbleRect, uiControl, hitBox, CloseHint))
};

}  // namespace widgets
