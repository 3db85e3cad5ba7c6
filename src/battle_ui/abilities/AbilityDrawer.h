#pragma once

#include "battle_ui/abilities/CastPanel.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/text/Text.h"
#include "engine/tweens/Sequence.h"

namespace battle_ui {

// A badge with the power of a spell that has just been cast.
class UINewAbilityView : public engine::RectComponent {
public:
    void Init(const battle::EntityConfig& config);
    // Shows the badge for a moment, and then destroys it.
    engine::Sequence Animate();

private:
    engine::Ref<engine::Text> value;
    // The backgrounds, indexed by the quality of the spell.
    std::vector<engine::Ref<engine::SceneObject>> backObjects;
    engine::Ref<engine::CanvasGroup> canvasGroup;
    engine::Sequence tween;

    ENGINE_CLASS(UINewAbilityView, (engine::RectComponent), (value, backObjects, canvasGroup))
};

// Shows a badge for each spell of blue or better quality that one side of the battle casts.
class AbilityDrawer : public CastPanel {
protected:
    engine::Tween ShowCast(const battle::EntityConfig& caster) override;

private:
    engine::Ref<UINewAbilityView> badgeTemplate;

    ENGINE_CLASS(AbilityDrawer, (CastPanel), (badgeTemplate))
};

}  // namespace battle_ui
