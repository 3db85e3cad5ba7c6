/*
 * Fills the dialog once, on creation, with a card for each pair of skin prefix and hero that has a
 * skin, grouped by prefix.
 */
#include "meta/heroes/UISelectSkinDialog.h"

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"
#include "meta/heroes/HeroSkins.h"
#include "net/account/Account.h"
#include "net/heroes/HeroManager.h"

namespace meta {

ENGINE_TYPE(UISelectSkinDialog);

void UISelectSkinDialog::OnCreated() {
    for (const std::string& people : availableSkins) {
        for (const auto& hero : net::Account::Instance->heroManager->Heroes) {
            // A prefix "Ice" and a class named "Mage" give "IceMage_0". An empty prefix gives an
            // empty name, which skips the template check below.
            const std::string skin =
                people.empty() ? "" : people + std::string(base::EnumName(hero->HeroClass())) + "_0";
            // Skip heroes that don't have this skin, such as pets.
            if (!skin.empty() && !HeroSkins::GetShopSkinTemplate(std::string_view(skin))) continue;
            engine::Instantiate(cardTemplate, cardContainer).UpdateData(hero, skin);
        }
    }
}

}  // namespace meta
