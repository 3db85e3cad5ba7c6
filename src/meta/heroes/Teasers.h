#pragma once

#include "battle/characters/HeroEnum.h"
#include "battle/levels/QuestInfo.h"

// Battles that show what a hero's spell does. They can't be lost, and bring no reward.
namespace meta::Teasers {

std::shared_ptr<battle::QuestInfo> ReadLevel(battle::HeroEnum hero);
void Play(battle::HeroEnum hero);

}  // namespace meta::Teasers
