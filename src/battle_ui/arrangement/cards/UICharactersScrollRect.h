#pragma once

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
        // Its way back was no throw.
        if (lockDrag) StopMovement();
        before.reset();
    }
    // A card was meant: the list goes back by what it has followed the finger.
    void StandStill() {
        lockDrag = true;
        if (before) MoveTo(*before);
        StopMovement();
    }

    bool lockDrag = false;

private:
    std::optional<glm::vec2> before;

    ENGINE_CLASS(UICharactersScrollRect, (engine::ScrollView))
};

}  // namespace battle_ui
