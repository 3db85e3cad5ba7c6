/*
 * Keeps the rectangle in the material up to date when the scale changes, which OnLateUpdate()
 * finds by comparing it with the last one.
 */
#include "widgets/visuals/FakeBlurMaterialHelper.h"

#include "engine/types/DefineType.h"

namespace widgets {

ENGINE_TYPE(FakeBlurMaterialHelper);

void FakeBlurMaterialHelper::OnLateUpdate() {
    const glm::vec3 scale = GetRect().GetScale();
    const glm::vec3 change = scale - prevScale;
    // This is a squared length, so changes below about 0.00001 are ignored.
    if (glm::dot(change, change) < 1e-10f) return;
    prevScale = scale;
    UpdateMaterial();
}

void FakeBlurMaterialHelper::UpdateMaterial() {
    static const int backgroundRect = engine::GetNameId("_BackgroundRect");
    if (!material) return;
    const auto corners = GetRect().GetWorldCorners();
    // Corner 0 is the bottom left one and corner 2 the top right one.
    material->SetVector(backgroundRect, {corners[0].x, corners[0].y, corners[2].x, corners[2].y});
}

}  // namespace widgets
