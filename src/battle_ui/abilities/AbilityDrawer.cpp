/*
 * Shows a short-lived badge with the power of a cast, if its quality is high enough. ShowCast()
 * copies the template, fills the copy and returns its animation, which CastPanel keeps so that it
 * can pause it. AnimateCast() destroys the badge at the end.
 */
#include "battle_ui/abilities/AbilityDrawer.h"

#include <fmt/format.h>

#include "battle/modes/Constants.h"
#include "battle_ui/abilities/CastBadge.h"
#include "engine/core/Names.h"
#include "engine/graphics/Material.h"
#include "engine/types/DefineType.h"
#include "foundation/CommonConstants.h"

using battle::Constants::GetAbilityIndex;

namespace battle_ui {

ENGINE_TYPE(UINewAbilityView);
ENGINE_TYPE(AbilityDrawer);

void UINewAbilityView::Init(const battle::EntityConfig& config) {
    static const int outline = engine::GetNameId("_OutlineColor");
    const int quality = GetAbilityIndex(config.AbilityPower);
    value->SetText(fmt::format("{}%", config.AbilityPower));
    value->GetFontMaterial().SetColor(outline, foundation::CommonConstants::GetAbilityColor(quality));
    // Switches one background on and none off, so the others have to be inactive in the template.
    // The quality must be a valid index of backObjects.
    backObjects[static_cast<size_t>(quality)]->SetActive(true);
}

engine::Sequence UINewAbilityView::Animate() {
    // Ends an animation that is still running, otherwise two would change the same badge.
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
