/*
 * Fills the flash with a booster's sprite and its translated name in capitals, then plays it once
 * set up. The enum's name is the key to both, so renaming a value needs matching sprites and
 * terms.
 */
#include "battle_ui/boosters/BoosterFlash.h"

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"
#include "foundation/formatting/Terms.h"
#include "ui/controls/NameValidators.h"

namespace battle_ui {

ENGINE_TYPE(BoosterFlash);

std::string GetBoosterName(battle::GlobalAbilityEnum booster) {
    const std::string term = "EFFECT/" + std::string(base::EnumName(booster));
    return foundation::Terms::Say(term);
}

void BoosterFlash::Show(battle::GlobalAbilityEnum booster) {
    icon->SetSprite(boostersSprites->GetSprite(base::EnumName(booster)));
    text->SetText(ui::ToUpperCase(GetBoosterName(booster)));
    animation->UpdateSequence();
    animation->Play(false);
}

}  // namespace battle_ui
