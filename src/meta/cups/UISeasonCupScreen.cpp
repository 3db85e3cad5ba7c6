#include "meta/cups/UISeasonCupScreen.h"

#include "base/text/EnumNames.h"
#include "engine/Engine.h"
#include "engine/text/Localization.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(UISeasonCupScreen);

void UISeasonCupScreen::Init(const net::Cup& shown) {
    const std::string name(base::EnumName(shown.CupName));
    cup->SetSprite(namedSpritesCup->GetSpriteOrDefault(name));
    uiTimer->SetTargetTime(shown.ActiveTime());
    title->SetText(shown.LocalizedName());
    description->SetText(engine::Engine::Get().localization.Translate("CUPS/REQUIRED_" + name).value_or(""));
}

void UISeasonCupScreen::OnStart() {
    for (const auto& tween : tweens) tween->Show(true);
}

}  // namespace meta
