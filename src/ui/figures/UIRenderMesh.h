#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/graphics/MeshAsset.h"

namespace ui {

// Shows a mesh in its own colors. A unit of the mesh is a unit of the canvas.
class UIRenderMesh : public engine::MaskableGraphic {
public:
    // Null, because the texture is that of the material.
    engine::Texture* GetMainTexture() const override { return nullptr; }

protected:
    void FillMesh(engine::Mesh& filled) override;

private:
    engine::Ref<engine::MeshAsset> mesh;

    ENGINE_CLASS(UIRenderMesh, (engine::MaskableGraphic), (mesh))
};

}  // namespace ui
