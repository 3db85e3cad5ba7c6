#pragma once

#include <vector>

#include "engine/input/PointerHandlers.h"
#include "engine/scene/UiEvent.h"
#include "engine/tweens/Tween.h"
#include "ui/graphics/UIHitBox.h"

namespace ui {

// A sheet that rests at the lower edge of the screen or further up. One finger drags, flicks or taps it to
// the other position. Its buttons lie below its hit box, so it passes presses and clicks on to them.
class UISliderMenuControl : public engine::RectComponent,
                            public engine::IPointerDownHandler,
                            public engine::IPointerUpHandler {
public:
    enum class State { low, hight };

    // "high" is an anchored position, "low" is measured from the lower edge of the canvas.
    void SetPositions(float high, float low);
    State GetState() const { return state; }

    engine::UiEvent onClick, onHightPosition, onLowPosition;

    void OnStart() override { Place(); }
    void OnUpdate() override;
    void OnDestroyed() override { positionAnimation.Kill(true); }
    void OnPointerDown(engine::PointerEvent& event) override;
    void OnPointerUp(engine::PointerEvent& event) override;

private:
    using Targets = std::vector<engine::Ref<engine::SceneObject>>;

    void Place();
    bool IsInside(const engine::RectTransform& rect, const glm::vec2& point) const;
    // Returns the objects with this handler below the pointer, or nothing if the pointer isn't over any of
    // innerButtonRects.
    template <class Handler>
    std::optional<Targets> FindBelow(const engine::PointerEvent& event) const;
    void ReleaseButtons(engine::PointerEvent& event);
    glm::vec2 ToCanvas(const glm::vec2& point) const;
    void Drag(const glm::vec2& point);
    void Tap(engine::PointerEvent& event);
    // Moves the sheet to the other position or, after too short a drag, back.
    void Settle(const glm::vec2& point);
    void Toggle(bool reverse);

    engine::Ref<UIHitBox> selfHitBox;
    std::vector<engine::Ref<engine::RectTransform>> innerButtonRects;
    engine::Ref<engine::RectTransform> movingRoot;
    bool blockX = false, blockY = false;
    bool isLowOnStart = false;
    bool needCloseOnClick = true;
    float lowPosition = 60;
    float highPosition = -66;
    float threshold = 200;       // units of a drag that lead to the other position
    float speedThreshold = 600;  // units a second that make a flick

    std::optional<int> finger;        // the one that moves the sheet
    std::optional<int> buttonFinger;  // the one that presses buttons
    Targets pressed;
    glm::vec2 previousPosition{0};  // in the canvas's space
    glm::vec2 startScreenPosition{0}, previousScreenPosition{0};
    float speed = 0;  // of the finger, in units a second
    bool isSwipe = false;
    float clickTimer = 0;
    engine::Tween positionAnimation;
    glm::vec2 calculatedLowPosition{0}, calculatedHighPosition{0};
    State state = State::hight;

    ENGINE_CLASS(UISliderMenuControl,
                 (engine::RectComponent, engine::IPointerDownHandler, engine::IPointerUpHandler),
                 (onClick, onHightPosition, onLowPosition, selfHitBox, innerButtonRects, movingRoot, blockX,
                  blockY, isLowOnStart, needCloseOnClick, lowPosition, highPosition, threshold,
                  speedThreshold))
};

}  // namespace ui
