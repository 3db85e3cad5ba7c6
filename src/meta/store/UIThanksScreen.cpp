/*
 * Confirms a number of gems in one dialog, and thanks for gems in a screen that sends them flying
 * when it hides. goodsCountToReturn has to be set before showing, as both the text and the
 * animation use it.
 */
#include "meta/store/UIThanksScreen.h"

#include "engine/types/DefineType.h"
#include "widgets/rewards/RewardItemCreator.h"

namespace meta {

ENGINE_TYPE(UIRequirementsDialog);
ENGINE_TYPE(UIThanksScreen);

void UIRequirementsDialog::Init(int32_t gemsCount) { gemsCountText->SetText(std::to_string(gemsCount)); }

void UIRequirementsDialog::UIOkClick() {
    EventSuccess();
    Hide();
}

void UIThanksScreen::OnShow(bool animated) {
    UIControl::OnShow(animated);
    goodsCount->SetText(std::to_string(goodsCountToReturn));
    for (const auto& tween : tweens) tween->Show(true);
}

void UIThanksScreen::OnHide(bool animated) {
    UIControl::OnHide(animated);
    Play(okClip);
    // Without a created gem the screen hides with only the sound.
    if (auto* const gems = widgets::RewardItemCreator::CreateGem(goodsCountToReturn))
        gems->StartAnimation(false, widgets::TypeStartAnimation::ScaleFade, true);
}

}  // namespace meta
