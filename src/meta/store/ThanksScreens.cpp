/*
 * Confirms a number of gems in one dialog, and in another screen sends the gems to the resource
 * bar as it hides. The opener must set goodsCountToReturn before the screen is shown, as OnShow
 * prints it and OnHide hands over the same number.
 */
#include "meta/store/ThanksScreens.h"

#include "engine/types/DefineType.h"
#include "net/account/Account.h"
#include "widgets/rewards/HeldMoney.h"
#include "widgets/rewards/UIResourceWindow.h"

namespace meta {

ENGINE_TYPE(UIRequirementsDialog);
ENGINE_TYPE(UIThanksScreen);

void UIRequirementsDialog::Init(int32_t gemsCount) { gemsCountText->SetText(std::to_string(gemsCount)); }

void UIRequirementsDialog::UIOkClick() {
    // Listeners run while the dialog is still shown.
    EventSuccess();
    Hide();
}

void UIThanksScreen::OnShow(bool animated) {
    UIControl::OnShow(animated);
    goodsCount->SetText(std::to_string(goodsCountToReturn));
    for (const auto& tween : {topElement, topElement2, centralElement, botElement}) tween->Show(true);
}

void UIThanksScreen::OnHide(bool animated) {
    UIControl::OnHide(animated);
    Play(okClip);
    // Added before StartAnimation, so that the handler is in place when the gems arrive.
    gemItem->eventAppearTarget.Add(nullptr,
                                   widgets::TakeOver(&net::Account::gemsController, goodsCountToReturn));
    // Without a resource window, gemItem keeps the target it had.
    if (const auto& bar = widgets::UIResourceWindow::Instance) gemItem->SetTargetTransform(bar->GemIcon());
    gemItem->ChangeParentToTargetCanvas();
    gemItem->StartAnimation(true, widgets::TypeStartAnimation::Static, true);
}

}  // namespace meta
