/*
 * Keeps an emblem and its picture in step; a value without a table entry or sprite disables the
 * image, so the previous clan's picture doesn't stay visible.
 */
#include "meta/clans/ClanEmblemControl.h"

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(ClanEmblemControl);

void ClanEmblemControl::SetEmblem(foundation::ClanEmblemEnum value) {
    emblem = value;
    UpdateData();
}

void ClanEmblemControl::UpdateData() {
    const auto* const entry = sprites->GetData(emblem);
    const bool hasPicture = entry && entry->sprite;
    emblemImage->SetEnabled(hasPicture);
    if (hasPicture) emblemImage->SetSprite(entry->sprite.Get());
}

}  // namespace meta
