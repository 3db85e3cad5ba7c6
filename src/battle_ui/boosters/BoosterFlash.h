#pragma once

#include "battle/combat/abilities/GlobalAbilityEnum.h"
#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "foundation/tables/NamedTables.h"
#include "ui/timeline/SequenceComposerTresset.h"

namespace battle_ui {

// Names a booster over the field when it takes effect.
class BoosterFlash : public engine::Component {
public:
    void Show(battle::GlobalAbilityEnum booster);

private:
    engine::Ref<ui::timeline::SequenceComposerTresset> animation;
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Text> text;
    engine::Ref<foundation::NamedSprites> boostersSprites;

    ENGINE_CLASS(BoosterFlash, (engine::Component), (animation, icon, text, boostersSprites))
};

// Returns the booster's name in the player's language.
std::string GetBoosterName(battle::GlobalAbilityEnum booster);

}  // namespace battle_ui
