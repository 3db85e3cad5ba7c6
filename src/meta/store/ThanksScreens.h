#pragma once

#include "engine/text/Text.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"
#include "widgets/rewards/RewardItem.h"

namespace meta {

// So many gems are asked for.
class UIRequirementsDialog : public ui::UIControl {
public:
    engine::Event<> EventSuccess;

    void Init(int32_t gemsCount);
    void UIOkClick();

private:
    engine::Ref<engine::Text> gemsCountText;

    ENGINE_CLASS(UIRequirementsDialog, (ui::UIControl), (gemsCountText, UIOkClick))
};

// Thanks for a purchase with gems, which fly to the bar when it closes.
class UIThanksScreen : public ui::UIControl {
public:
    // Whoever opens it has taken them out of the counter.
    int64_t goodsCountToReturn = 0;

protected:
    void OnShow(bool animated) override;
    void OnHide(bool animated) override;

private:
    engine::Ref<engine::Text> title, goodsCount;
    engine::Ref<foundation::ClipPreset> okClip;
    engine::Ref<ui::UITween> topElement, topElement2, centralElement, botElement;
    engine::Ref<widgets::RewardItem> gemItem;

    ENGINE_CLASS(UIThanksScreen, (ui::UIControl),
                 (goodsCountToReturn, title, goodsCount, okClip, topElement, topElement2, centralElement,
                  botElement, gemItem))
};

}  // namespace meta
