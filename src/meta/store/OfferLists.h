#pragma once

#include "engine/canvas/RectTransform.h"
#include "ui/controls/UIControl.h"

namespace meta {

// All that is sold, below each other, whatever shelf it lies on: for whoever looks for a gift.
class UIGiftShopScreen : public ui::UIControl {
public:
    void OnStart() override;

private:
    engine::Ref<engine::RectTransform> listRect;

    ENGINE_CLASS(UIGiftShopScreen, (ui::UIControl), (listRect))
};

// The same for developers.
class UIAllPurchases : public UIGiftShopScreen {
    ENGINE_CLASS(UIAllPurchases, (UIGiftShopScreen))
};

}  // namespace meta
