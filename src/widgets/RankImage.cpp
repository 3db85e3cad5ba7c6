/*
 * Picks the sprite by the name of the rank's enum value, so the keys of the table must match those
 * names.
 */
#include "widgets/RankImage.h"

#include "base/text/EnumNames.h"
#include "engine/types/DefineType.h"

namespace widgets {

ENGINE_TYPE(RankImage);

void RankImage::Set(net::ClanRankEnum rank) {
    engine::Sprite* const sprite = sprites ? sprites->GetSpriteOrDefault(base::EnumName(rank)) : nullptr;
    if (sprite) image->SetSprite(sprite);
}

}  // namespace widgets
