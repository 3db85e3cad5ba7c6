#pragma once

#include "battle_ui/abilities/CastPanel.h"
#include "battle_ui/abilities/UIAbilityView.h"

namespace battle_ui {

// Shows a card for each spell that one side casts. When a card disappears, the others move up.
class PVPAbilityList : public CastPanel {
public:
    static constexpr float INTERVAL = 3;  // how long a card is shown, in seconds

protected:
    engine::Tween ShowCast(const battle::EntityConfig& caster) override;

private:
    engine::Ref<UIAbilityView> cardTemplate;

    ENGINE_CLASS(PVPAbilityList, (CastPanel), (cardTemplate))
};

}  // namespace battle_ui
