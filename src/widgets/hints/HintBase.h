#pragma once

#include "engine/input/PointerHandlers.h"
#include "ui/controls/UIControl.h"
#include "ui/graphics/BubbleFrame.h"

namespace widgets {

// A bubble that explains what the player has touched, until the next touch. There is one at a time. Its
// template is a full-screen canvas; whoever opens it instantiates that, and initializes it with the point on
// the screen that it explains: ui::RectTransformExtension::GetScreenPosition(anchor).
class HintBase : public engine::RectComponent, public engine::IPointerDownHandler {
public:
    // Ends the present one, if there is one.
    static void Clear();

    // With the flag any touch anywhere closes it, and does what it would do without the bubble.
    virtual void Initialize(const glm::vec2& screenPos, bool isAnyTouchSkipEnabled);
    void SetCurrent() { currentBubble = this; }
    void CloseHint();

    void OnPointerDown(engine::PointerEvent& event) override;
    void OnUpdate() override;

protected:
    // It has appeared.
    virtual void OnShown() { isAllowedToHide = true; }
    // Takes the place of the present one, its arrow at that fraction of its width.
    void Place(const glm::vec2& screenPos, bool isAnyTouchSkip);
    void PointAt(float fraction);
    // Where the anchor is, as a fraction of the bubble.
    float FindArrow() const { return localPosition.x / bubbleRect->GetSize().x + 0.5f; }

    engine::Ref<ui::TooltipImage> tooltipImage;
    engine::Ref<engine::RectTransform> bubbleRect;
    engine::Ref<ui::UIControl> uiControl;
    bool isAllowedToHide = false;

private:
    void ShowCompleteHandler(ui::UIControl& control);

    static inline engine::Ref<HintBase> currentBubble;

    engine::Ref<engine::SceneObject> hitBox;
    glm::vec2 localPosition{0};
    bool isAnyTouchSkipEnabled = false;

    ENGINE_CLASS(HintBase, (engine::RectComponent, engine::IPointerDownHandler),
                 (tooltipImage, bubbleRect, uiControl, hitBox, CloseHint))
};

}  // namespace widgets
