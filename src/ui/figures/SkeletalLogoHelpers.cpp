/*
 * Puts a shared text texture into an attachment of the skeleton and shows it.
 */
#include "ui/figures/SkeletalLogoHelpers.h"

#include "engine/types/DefineType.h"
#include "foundation/components/TextRender.h"

namespace ui {

ENGINE_TYPE(SkeletalLogoBaseHelper);
ENGINE_TYPE(SkeletalLogoHelper);
ENGINE_TYPE(SkeletalLogoAnimatorHelper);

void SkeletalLogoBaseHelper::Initialize() {
    using namespace foundation;
    skeleton->GetAttachment(baseSkinName, txtSlot, txtKey).texture =
        isPlace ? &PlaceRender::Instance().GetSrcTexture() : &DistanceRender::Instance().GetSrcTexture();
    // Passes the new texture on to the slot's image.
    skeleton->SetToSetupPose();
}

}  // namespace ui
