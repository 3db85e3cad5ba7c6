#pragma once

#include "meta/barrack/CupInventoryItem.h"
#include "ui/lists/SimpleScrollView.h"

namespace meta {

// Spreads the cups over a strip that glides sideways, and shows the one that is being played for.
class InventoryCupLayout : public engine::RectComponent {
public:
    void GotoActiveCup();

    void OnEnabled() override { needsLayout = true; }
    void OnRectSizeChanged() override { needsLayout = true; }
    void OnLateUpdate() override;
    void OnDisabled() override { tweener.Kill(); }

private:
    void Layout();
    // Gives how large its cups may be.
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
