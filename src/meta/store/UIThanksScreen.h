#pragma once

#include "engine/text/Text.h"
#include "ui/controls/UIControl.h"
#include "ui/controls/UITween.h"

namespace meta {

// Shows how many gems something costs, and asks for a confirmation.
class UIRequirementsDialog : public ui::UIControl {
public:
    // Raised when the player has confirmed, before the dialog hides.
    engine::Event<> EventSuccess;

    void Init(int32_t gemsCount);
    void UIOkClick();

private:
    engine::Ref<engine::Text> gemsCountText;

    ENGINE_CLASS(UIRequirementsDialog, (ui::UIControl), (gemsCountText, UIOkClick))
};

// Thanks for a purchase of gems, which fly to their counter at the end.
class UIThanksScreen : public ui::UIControl {
public:
    int64_t goodsCountToReturn = 0;

protected:
    void OnShow(bool animated) override;
    void OnHide(bool animated) override;

private:
    engine::Ref<engine::Text> goodsCount;
    engine::Ref<foundation::ClipPreset> okClip;
    std::vector<engine::Ref<ui::UITween>> tweens;

    ENGINE_CLASS(UIThanksScreen, (ui::UIControl), (goodsCount, okClip, tweens))
};

}  // namespace meta
