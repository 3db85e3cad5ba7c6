#pragma once

#include "engine/scroll/ScrollView.h"
#include "ui/lists/ScrollDirection.h"

namespace ui {

// A list that glides in one direction. A drag across it belongs to whatever lies above it, so that lists can
// lie in each other.
class SimpleScrollView : public engine::ScrollView {
public:
    ScrollDirection GetDirection() const { return direction; }
    void SetDirection(ScrollDirection value);

    // 0 shows the left or lower end, 1 the other one. It isn't clamped.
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
    bool routeToParent = false;  // the drag that runs

    ENGINE_CLASS(SimpleScrollView, (engine::ScrollView), (direction, SetNormalizedPosition))
};

}  // namespace ui
