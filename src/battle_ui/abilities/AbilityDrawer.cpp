#include "battle_ui/abilities/AbilityDrawer.h"

#include <fmt/format.h>

#include "battle/modes/Constants.h"
#include "battle_ui/abilities/CastBadge.h"
#include "engine/types/DefineType.h"

using battle::Constants::GetAbilityIndex;

namespace battle_ui {

ENGINE_TYPE(UINewAbilityView);
ENGINE_TYPE(AbilityDrawer);

void UINewAbilityView::Init(const battle::EntityConfig& config) {
    value->SetText(fmt::format("{}%", config.AbilityPower));
    backObjects[GetAbilityIndex(config.AbilityPower)]->SetActive(true);
}

void UINewAbilityView::Animate() {
    tween.Kill();
    tween = AnimateCast(GetRect(), *canvasGroup, 0.8f);
}

void AbilityDrawer::OnStart() {
    foundation::ObjectExtensions::Inject(*this);
    globalEvents->AbilityUsed.Add<&AbilityDrawer::OnAbilityUsed>(this);
    globalEvents->gameWillBeDestroyed.Add<&AbilityDrawer::Clear>(this);
}

void AbilityDrawer::OnDestroyed() {
    if (!globalEvents) return;
    globalEvents->AbilityUsed.Remove<&AbilityDrawer::OnAbilityUsed>(this);
    globalEvents->gameWillBeDestroyed.Remove<&AbilityDrawer::Clear>(this);
}

void AbilityDrawer::Clear() {
    for (const auto& badge : GetSceneObject().GetChildren()) engine::Destroy(badge.get());
}

void AbilityDrawer::OnAbilityUsed(uint8_t side, battle::EntityRef hero) {
    constexpr int32_t blue = 2;
    const auto config = game->CurrentFrame->GetConfig(hero);
    if (side != playerIndx || !config || GetAbilityIndex(config->AbilityPower) < blue) return;
    UINewAbilityView& badge = engine::Instantiate(badgeTemplate, this);
    badge.GetSceneObject().SetActive(true);
    badge.Init(*config);
    badge.Animate();
}

}  // namespace battle_ui
