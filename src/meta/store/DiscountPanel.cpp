/*
 * Shows a running discount as a picture, a percentage and a countdown. DiscountPanel first lets
 * DiscountImage choose the picture by the account's DiscountName, then takes the figures from the
 * talent or the hero manager, depending on discountType, and passes them to Show.
 */
#include "meta/store/DiscountPanel.h"

#include <cmath>

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "foundation/formatting/Terms.h"
#include "net/account/Account.h"
#include "net/heroes/HeroManager.h"
#include "net/talents/TalentManager.h"
#include "net/tutorial/TutorialManager.h"

using net::Account;

namespace meta {

ENGINE_TYPE(DiscountImage);
ENGINE_TYPE(DiscountPanel);

void DiscountImage::OnUpdateData(bool animated) {
    BaseView::OnUpdateData(animated);
    for (const auto& image : discountImages)
        image->GetSceneObject().SetActive(image->GetSceneObject().name == Account::Instance->DiscountName);
}

void DiscountPanel::OnUpdateData(bool animated) {
    DiscountImage::OnUpdateData(animated);
    const net::TalentManager& talents = *Account::Instance->talentManager;
    const net::HeroManager& heroes = *Account::Instance->heroManager;
    if (discountType == DiscountType::Talents)
        Show(talents.HasDiscount, "DISCOUNT_TALENTS", talents.Discount, talents.DiscountTime());
    else
        Show(heroes.HasDiscount, "DISCOUNT_UPGRADE", heroes.heroUpgradeDiscount,
             heroes.heroUpgradeDiscountTime);
}

void DiscountPanel::Show(bool hasDiscount, std::string_view term, double factor, base::DateTime end) {
    const bool isShown = hasDiscount && !net::TutorialManager::IsTutorialActive();
    discountMessageObject->SetActive(isShown);
    // The replacement object is visible exactly when the message is not.
    foundation::SetActiveIfNot(disableObject.Get(), !isShown);
    if (layoutElement) layoutElement->SetIgnoresLayout(!isShown);
    // While hidden, the text and the timer keep their old values; the next visible update sets
    // both.
    if (!isShown) return;
    // The factor is the part of the price that is still paid, so 0.8 means 20 percent off. In
    // float the product can land just below 20, and a plain cast would then show 19.
    const auto percent = static_cast<int32_t>(std::nearbyint((1 - static_cast<float>(factor)) * 100));
    discountMessageText->SetText(
        foundation::Terms::Translate(term, "{0}", std::to_string(percent)).value_or(""));
    discountTimer->SetTargetTime(end);
}

}  // namespace meta
