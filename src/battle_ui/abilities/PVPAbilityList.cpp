/*
 * Shows a cast as a card copied from the template, which AnimateCast() removes after INTERVAL.
 */
#include "battle_ui/abilities/PVPAbilityList.h"

#include "battle_ui/abilities/CastBadge.h"
#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(PVPAbilityList);

engine::Tween PVPAbilityList::ShowCast(const battle::EntityConfig& caster) {
    UIAbilityView& card = engine::Instantiate(cardTemplate, this);
    card.GetSceneObject().SetActive(true);
    card.UpdateData(caster);
    // The template's object needs a CanvasGroup, because the result is used without a check.
    return AnimateCast(card.GetRect(), *card.GetSceneObject().FindComponent<engine::CanvasGroup>(), INTERVAL);
}

}  // namespace battle_ui
