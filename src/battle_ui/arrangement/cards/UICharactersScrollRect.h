#pragma once

#include "engine/scroll/ScrollView.h"

namespace battle_ui {

// A list of cards that stands still while one of them is dragged.
class UICharactersScrollRect : public engine::ScrollView {
public:
    void OnDrag(engine::PointerEvent& event) override {
        if (!lockDrag) ScrollView::OnDrag(event);
    }

    bool lockDrag = false;

private:
    ENGINE_CLASS(UICharactersScrollRect, (engine::ScrollView))
};

}  // namespace battle_ui
