/*
 * Switches a window between its main and info pages and fills in the price and the objects for a
 * new hero; the buttons are connected in OnStart and do no more than turn pages or hide the
 * window.
 */
#include "meta/offers/UIStarterPackFrostFull.h"

#include "engine/types/DefineType.h"
#include "foundation/time/Clock.h"

namespace meta {

ENGINE_TYPE(UIStarterPackFrostFull);

void UIStarterPackFrostFull::OnStart() {
    for (const auto& button : {buttonClose, buttonOk})
        button->eventClick.Add(this, [this](ui::UIButton&) { Hide(); });
    buttonInfo->eventClick.Add(this, [this](ui::UIButton&) { SetPage(TypePage::Info); });
    buttonBack->eventClick.Add(this, [this](ui::UIButton&) { SetPage(TypePage::Main); });
    // The countdown is set to thirty minutes from the moment OnStart runs; it isn't taken from an
    // offer.
    timer->SetTargetTime(foundation::Now() + std::chrono::minutes(30));
}

void UIStarterPackFrostFull::SetWindow(bool isNewHero, const std::string& price) {
    for (const auto& object : objectsNewHeroIceMagic) object->SetActive(isNewHero);
    textPrice->SetText(price);
}

void UIStarterPackFrostFull::SetPage(TypePage page) {
    mainPage->SetActive(page == TypePage::Main);
    infoPage->SetActive(page == TypePage::Info);
}

}  // namespace meta
