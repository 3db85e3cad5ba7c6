#pragma once

#include "battle_ui/abilities/CastPanel.h"
#include "battle_ui/abilities/UIAbilityView.h"

namespace battle_ui {

// Shows a card for each spell that one side casts. The other cards move up when one goes.
class PVPAbilityList : public CastPanel {
public:
    static constexpr float INTERVAL = 3;  // seconds that a card stays

protected:
    engine::Tween ShowCast(const battle::EntityConfig& caster) override;

private:
    engine::Ref<UIAbilityView> cardTemplate;

    ENGINE_CLASS(PVPAbilityList, (CastPanel), (cardTemplate))
};

}  // namespace battle_ui
