#pragma once

#include "engine/scroll/ScrollView.h"
#include "ui/lists/ScrollDirection.h"

namespace ui {

// A list that scrolls in one direction. Drags in the other direction are passed on to its parents, so that
// lists can be nested.
class SimpleScrollView : public engine::ScrollView {
public:
    ScrollDirection GetDirection() const { return direction; }
    void SetDirection(ScrollDirection value);

    // 0 is the left or lower end, 1 the other one. Values aren't clamped.
    float GetNormalizedPosition() const { return GetNormalisedPosition()[GetAxis()]; }
    void SetNormalizedPosition(float value) { SetNormalisedPosition(GetAxis(), value); }

    void OnCreated() override { SetDirection(direction); }
    void OnPotentialDrag(engine::PointerEvent& event) override;
    void OnBeginDrag(engine::PointerEvent& event) override;
    void OnDrag(engine::PointerEvent& event) override;
    void OnEndDrag(engine::PointerEvent& event) override;

private:
    int GetAxis() const { return static_cast<int>(direction); }

    ScrollDirection direction = ScrollDirection::Vertical;
    bool routeToParent = false;  // whether the parents receive the current drag

    ENGINE_CLASS(SimpleScrollView, (engine::ScrollView), (direction, SetNormalizedPosition))
};

}  // namespace ui
