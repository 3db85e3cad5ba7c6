#pragma once

#include <algorithm>
#include <cmath>

#include "engine/scroll/ScrollView.h"

namespace battle_ui {

// A list of cards that stands still while one of them is dragged.
class UICharactersScrollRect : public engine::ScrollView {
public:
    void OnBeginDrag(engine::PointerEvent& event) override {
        ScrollView::OnBeginDrag(event);
        if (GetContent()) before = GetContent()->GetAnchoredPosition();
    }
    void OnDrag(engine::PointerEvent& event) override {
        if (!lockDrag) ScrollView::OnDrag(event);
    }

    void OnEndDrag(engine::PointerEvent& event) override {
        ScrollView::OnEndDrag(event);
        // ScrollView takes the jump in StandStill() for a swipe, and would scroll on.
        if (lockDrag) StopMovement();
        before.reset();
    }
    // Called when a card is dragged: undoes what this touch has scrolled so far.
    void StandStill() {
        lockDrag = true;
        if (before) MoveTo(*before);
        StopMovement();
    }

    // Scrolls a share of the way to where the content is visible from "left" to "right". Returns whether it
    // is visible.
    bool Approach(float left, float right, float share) {
        const float x = GetContent()->GetAnchoredPosition().x;
        const float way = std::max(std::min(GetViewport().GetSize().x - right - x, 0.0f), -left - x);
        Shift({way * share, 0});
        return std::abs(way) < 1;
    }

    bool lockDrag = false;

private:
    std::optional<glm::vec2> before;

    ENGINE_CLASS(UICharactersScrollRect, (engine::ScrollView))
};

}  // namespace battle_ui
