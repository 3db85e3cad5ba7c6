#pragma once

#include "battle/characters/HeroEnum.h"

namespace meta::Teasers {

// Lets the player see what a hero's spell does: a battle that he can't lose, and that counts for nothing.
void Play(battle::HeroEnum hero);

}  // namespace meta::Teasers
