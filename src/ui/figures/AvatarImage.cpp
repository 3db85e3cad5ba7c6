/*
 * Selects which child of an avatar's object is active, and does nothing if the same avatar is set
 * again.
 */
#include "ui/figures/AvatarImage.h"

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"

namespace ui {

ENGINE_TYPE(AvatarImage);

void AvatarImage::SetAvatar(const std::string& avatar) {
    if (selected == avatar) return;
    selected = avatar;
    const auto& pictures = GetSceneObject().GetChildren();
    const engine::SceneObject* shown = GetSceneObject().FindChild(avatar);
    engine::Sprite* const card = !shown && heroSprites ? heroSprites->GetUnitIcon(avatar) : nullptr;
    if (card) {
        heroImage->SetSprite(card);
        shown = &heroImage->GetSceneObject();
    }
    // There must be at least one child. heroImage has to be on a direct child, because the loop
    // below reaches only those.
    if (!shown) shown = pictures[0].get();
    for (const auto& picture : pictures) foundation::SetActiveIfNot(picture.get(), picture.get() == shown);
}

}  // namespace ui
