#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/graphics/Material.h"

namespace widgets {

// For a material that looks like frosted glass: sets its "_BackgroundRect" to the left, bottom, right and top
// edge of this rectangle in the world.
class FakeBlurMaterialHelper : public engine::RectComponent {
public:
    void OnEnabled() override { UpdateMaterial(); }
    void OnRectSizeChanged() override { UpdateMaterial(); }
    void OnLateUpdate() override;

private:
    void UpdateMaterial();

    engine::Ref<engine::Material> material;
    glm::vec3 prevScale{0};

    ENGINE_CLASS(FakeBlurMaterialHelper, (engine::RectComponent), (material))
};

}  // namespace widgets
