#pragma once

#include "engine/text/Text.h"
#include "foundation/account/PriceInfo.h"
#include "ui/controls/UIControl.h"

namespace meta {

// Asks whether the player wants to buy chest keys at this price.
class UIConfirmBuyKey : public ui::UIControl {
public:
    engine::Event<> EventConfirm;

    void Init(const foundation::PriceInfo& price, const foundation::PriceInfo& goods);
    void OkClick();

private:
    engine::Ref<foundation::ClipPreset> okClip;
    engine::Ref<engine::Text> goodsCount, gemText;

    ENGINE_CLASS(UIConfirmBuyKey, (ui::UIControl), (okClip, goodsCount, gemText, OkClick))
};

}  // namespace meta
