/*
 * Fills the view of one spell: the hero's name selects the icon, while the power selects the
 * frame, the text colour and the object that marks a high quality.
 */
#include "battle_ui/abilities/UIAbilityView.h"

#include <fmt/format.h>

#include "battle/modes/Constants.h"
#include "engine/types/DefineType.h"
#include "foundation/CommonConstants.h"
#include "foundation/SceneHelpers.h"

namespace battle_ui {

ENGINE_TYPE(UIAbilityView);

void UIAbilityView::UpdateData(std::string_view heroName, int32_t abilityPower) {
    constexpr int32_t master = 250;
    constexpr int epic = 3;
    const int quality = battle::Constants::GetAbilityIndex(abilityPower);
    const auto frame = unitItemSprites->GetFrameData(abilityPower);
    icon->SetSprite(unitItemSprites->GetUnitAbilityIcon(heroName));
    value->SetText(fmt::format("{}%", abilityPower));
    border->SetSprite(frame.border);
    // The corner is optional, unlike the icon, the text and the border, which are used without a
    // check.
    if (cornerStuff) cornerStuff->SetSprite(frame.corner);
    if (coloredText) value->SetColor(foundation::CommonConstants::GetAbilityColor(quality));
    foundation::SetActiveIfNot(epicObject.Get(), quality == epic);
    // Above epic, the power decides between the last two objects: 249 shows legendObject, and 250
    // shows masterObject instead.
    foundation::SetActiveIfNot(legendObject.Get(), quality > epic && abilityPower < master);
    foundation::SetActiveIfNot(masterObject.Get(), abilityPower >= master);
}

}  // namespace battle_ui
