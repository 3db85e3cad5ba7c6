#pragma once

#include "engine/input/PointerHandlers.h"
#include "ui/controls/UIControl.h"
#include "ui/graphics/BubbleFrame.h"

namespace widgets {

// A bubble that explains what the player has touched, until the next touch. There is one at a time. Its
// template is a full-screen canvas; whoever opens it instantiates that, and initializes it with what it
// explains, in pixels: ui::RectTransformExtension::GetScreenRectWithPadding(anchor). It lies above that, or
// below as its template's pivot says, and on the other side where it has no room.
class HintBase : public engine::RectComponent, public engine::IPointerDownHandler {
public:
    // Ends the present one, if there is one.
    static void Clear();

    // With the flag any touch anywhere closes it, and does what it would do without the bubble.
    virtual void Initialize(const engine::Rect& anchor, bool isAnyTouchSkipEnabled);
    void SetCurrent() { currentBubble = this; }
    void CloseHint();

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnUpdate() override;

protected:
    // It has appeared.
    virtual void OnShown() { isAllowedToHide = true; }
    // Takes the place of the present one.
    void Place(const engine::Rect& anchor, bool isAnyTouchSkip);
    // Lies whole on the screen, around that x if it can, its arrow at the anchor. Whoever changes its size
    // calls it again.
    void Fit(float middle = 0);

    engine::Ref<ui::TooltipImage> tooltipImage;
    engine::Ref<engine::RectTransform> bubbleRect;
    engine::Ref<ui::UIControl> uiControl;
    engine::Rect anchorRect;  // on the canvas
    bool isAllowedToHide = false;

private:
    void ShowCompleteHandler(ui::UIControl& control);

    static inline engine::Ref<HintBase> currentBubble;

    engine::Ref<engine::SceneObject> hitBox;
    bool isBelow = false;  // its place in the template
    bool isAnyTouchSkipEnabled = false;

    ENGINE_CLASS(HintBase, (engine::RectComponent, engine::IPointerDownHandler),
                 (tooltipImage, bubbleRect, uiControl, hitBox, CloseHint))
};

}  // namespace widgets
