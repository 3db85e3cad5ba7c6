#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/graphics/MeshAsset.h"

namespace ui {

// Shows a mesh in its own colors, a unit for each of its own.
class UIRenderMesh : public engine::MaskableGraphic {
public:
    // The material has its own, if any.
    engine::Texture* GetMainTexture() const override { return nullptr; }

protected:
    void FillMesh(engine::Mesh& filled) override;

private:
    engine::Ref<engine::MeshAsset> mesh;

    ENGINE_CLASS(UIRenderMesh, (engine::MaskableGraphic), (mesh))
};

}  // namespace ui
