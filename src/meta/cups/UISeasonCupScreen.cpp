/*
 * Fills the announcement of a cup in Init and plays its tweens in OnStart.
 */
#include "meta/cups/UISeasonCupScreen.h"

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"

namespace meta {

ENGINE_TYPE(UISeasonCupScreen);

void UISeasonCupScreen::Init(const net::Cup& shown) {
    const std::string name(base::EnumName(shown.CupName));
    // The enum name of the cup is the key of both the sprite and the description's term, so
    // renaming the enumerator breaks both lookups.
    cup->SetSprite(namedSpritesCup->GetSpriteOrDefault(name));
    uiTimer->SetTargetTime(shown.ActiveTime());
    title->SetText(shown.LocalizedName());
    description->SetText(foundation::Terms::Say("CUPS/REQUIRED_" + name));
}

void UISeasonCupScreen::OnStart() {
    for (const auto& tween : tweens) tween->Show(true);
}

}  // namespace meta
