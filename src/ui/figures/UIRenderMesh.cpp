/*
 * Fills the graphic with the asset's mesh, or empties it without one.
 */
#include "ui/figures/UIRenderMesh.h"

#include "engine/types/DefineType.h"

namespace ui {

ENGINE_TYPE(UIRenderMesh);

void UIRenderMesh::FillMesh(engine::Mesh& filled) { filled = mesh ? mesh->GetMesh() : engine::Mesh(); }

}  // namespace ui
