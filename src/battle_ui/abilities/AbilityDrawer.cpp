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

engine::Sequence UINewAbilityView::Animate() {
    tween.Kill();
    return tween = AnimateCast(GetRect(), *canvasGroup, 0.8f);
}

engine::Tween AbilityDrawer::ShowCast(const battle::EntityConfig& caster) {
    constexpr int32_t blue = 2;
    if (GetAbilityIndex(caster.AbilityPower) < blue) return {};
    UINewAbilityView& badge = engine::Instantiate(badgeTemplate, this);
    badge.GetSceneObject().SetActive(true);
    badge.Init(caster);
    return badge.Animate();
}

}  // namespace battle_ui
