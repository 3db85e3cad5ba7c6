#pragma once

#include "engine/canvas/RectComponent.h"
#include "engine/graphics/Material.h"

namespace widgets {

// Tells a material that looks like frosted glass where the ground behind it lies in the world, as the
// "_BackgroundRect": left, bottom, right and top.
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
