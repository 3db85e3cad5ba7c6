#include "ui/figures/AvatarImage.h"

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"

namespace ui {

ENGINE_TYPE(AvatarImage);

void AvatarImage::SetAvatar(const std::string& avatar) {
    if (selected == avatar) return;
    selected = avatar;
    const auto& pictures = GetSceneObject().GetChildren();
    const bool isKnown = GetSceneObject().FindChild(avatar) != nullptr;
    for (const auto& picture : pictures)
        foundation::SetActiveIfNot(picture.get(), isKnown ? picture->name == avatar : picture == pictures[0]);
}

}  // namespace ui
