/*
 * Switches the button's parts to match one look. Every part is set on each call, so nothing
 * remains from the previous look.
 */
#include "meta/rewards/OpenNextButton.h"

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(OpenNextButton);

void OpenNextButton::Show(Look look, const std::string& price) {
    GetSceneObject().SetActive(true);
    // Earned shows neither this nor an icon, but its price text is still set.
    oneMore->SetActive(look != Look::Earned);
    gemIconButtonNext->SetActive(look == Look::Gems);
    starIconButtonNext->SetActive(look == Look::Stars);
    ADIconButtonNext->SetActive(look == Look::Ad);
    backGreenNextButton->SetActive(look != Look::Ad);
    backADNextButton->SetActive(look == Look::Ad);
    priceButtonNext->SetText(price);
}

}  // namespace meta
