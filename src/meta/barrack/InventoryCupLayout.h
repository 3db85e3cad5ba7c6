#pragma once

#include "meta/barrack/CupInventoryItem.h"
#include "ui/lists/SimpleScrollView.h"

namespace meta {

// Lays the cups out in a strip that scrolls sideways, and scrolls to the campaign's current cup.
class InventoryCupLayout : public engine::RectComponent {
public:
    void GotoActiveCup();

    void OnEnabled() override { needsLayout = true; }
    void OnRectSizeChanged() override { needsLayout = true; }
    void OnLateUpdate() override;
    void OnDisabled() override { tweener.Kill(); }

private:
    void Layout();
    // Resizes the strip to its parent. Returns the largest scale that the cups may have in it.
    float FitStrip();

    std::vector<engine::Ref<CupInventoryItem>> cups;
    engine::Ref<ui::SimpleScrollView> scroller;
    engine::Tween tweener;
    float oldAspect = 0;
    bool isCupShowed = false;
    bool needsLayout = true;

    ENGINE_CLASS(InventoryCupLayout, (engine::RectComponent), (cups, scroller))
};

}  // namespace meta
