#pragma once

#include <string>
#include <string_view>

#include "battle/characters/HeroUtils.h"
#include "engine/graphics/SpriteAtlas.h"

// These functions return a hero's portrait from an atlas, or null if it has none.
namespace ui::CharacterSprites {

engine::Sprite* GetHeroSprite(std::string_view characterType, const engine::SpriteAtlas& atlas);
// If "skin" isn't empty, returns the portrait of that skin.
engine::Sprite* GetHeroSprite(const engine::SpriteAtlas& atlas, battle::HeroClassEnum heroType,
                              std::string skin);

}  // namespace ui::CharacterSprites
