#pragma once

#include "engine/canvas/RectTransform.h"
#include "ui/controls/UIControl.h"

namespace meta {

// The list of all packs in the shop, for players who are looking for a gift.
class UIGiftShopScreen : public ui::UIControl {
public:
    void OnStart() override;

private:
    engine::Ref<engine::RectTransform> listRect;

    ENGINE_CLASS(UIGiftShopScreen, (ui::UIControl), (listRect))
};

// The list of all packs for developers.
class UIAllPurchases : public UIGiftShopScreen {
    ENGINE_CLASS(UIAllPurchases, (UIGiftShopScreen))
};

}  // namespace meta
