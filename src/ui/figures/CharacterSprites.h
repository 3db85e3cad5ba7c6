#pragma once

#include <string>
#include <string_view>

#include "battle/characters/HeroUtils.h"
#include "engine/graphics/SpriteAtlas.h"

// A hero's portrait in an atlas; none when it isn't there.
namespace ui::CharacterSprites {

engine::Sprite* GetHeroSprite(std::string_view characterType, const engine::SpriteAtlas& atlas);
// In a look of its own, if one is given.
engine::Sprite* GetHeroSprite(const engine::SpriteAtlas& atlas, battle::HeroClassEnum heroType,
                              std::string skin);

}  // namespace ui::CharacterSprites
