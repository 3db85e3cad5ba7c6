/*
 * Shows the picture of a chest, and a second object that is visible only while the chest can be
 * opened.
 */
#include "widgets/ChestButton.h"

#include "engine/types/DefineType.h"

namespace widgets {

ENGINE_TYPE(ChestButton);

void ChestButton::SetState(foundation::ChestTypeEnum type, bool isAvailable, bool isOpen, bool animated) {
    chestImage->SetSprite(chestsSprites->GetSprite(type));
    isClickable = isAvailable && isOpen;
    if (!isClickable) return fullChestImageObject->Hide(false);
    // Repeated updates of a full chest stop here, so the animation and sound are not started
    // again.
    if (fullChestImageObject->GetSceneObject().IsActive()) return;
    fullChestImageObject->Show(animated);
    if (animated) soundPlayer->Play(openButtonShowClip.Get());
}

void ChestButton::SetGray(bool isGray) { chestImage->SetMaterial(isGray ? grayBlueMaterial.Get() : nullptr); }

}  // namespace widgets
