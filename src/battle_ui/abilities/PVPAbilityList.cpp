#include "battle_ui/abilities/PVPAbilityList.h"

#include "battle_ui/abilities/CastBadge.h"
#include "engine/types/DefineType.h"

namespace battle_ui {

ENGINE_TYPE(PVPAbilityList);

void PVPAbilityList::OnStart() {
    foundation::ObjectExtensions::Inject(*this);
    globalEvents->AbilityUsed.Add<&PVPAbilityList::OnAbilityUsed>(this);
}

void PVPAbilityList::OnDestroyed() {
    if (globalEvents) globalEvents->AbilityUsed.Remove<&PVPAbilityList::OnAbilityUsed>(this);
}

void PVPAbilityList::OnAbilityUsed(uint8_t side, battle::EntityRef hero) {
    const auto config = game->CurrentFrame->GetConfig(hero);
    if (side != playerIndx || !config) return;
    UIAbilityView& card = engine::Instantiate(cardTemplate, this);
    card.GetSceneObject().SetActive(true);
    card.UpdateData(*config);
    AnimateCast(card.GetRect(), *card.GetSceneObject().FindComponent<engine::CanvasGroup>(), INTERVAL);
}

}  // namespace battle_ui
