/*
 * Turns the corners and triangles loaded from data into a mesh, adding all corners first because
 * triangles may refer only to existing vertices.
 */
#include "engine/graphics/MeshAsset.h"

#include <algorithm>
#include <stdexcept>

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(MeshAsset);

void MeshAsset::OnFieldsLoaded() {
    mesh.Clear();
    for (const Corner& corner : corners) mesh.AddVertex(corner.position, ToColor8(corner.color), corner.uv);
    for (const auto& [first, second, third] : triangles) {
        // Mesh::AddTriangle() checks this as well, but its message couldn't name the asset.
        if (std::max({first, second, third}) >= mesh.GetVertexCount() || std::min({first, second, third}) < 0)
            throw std::runtime_error(GetName() + ": a triangle needs corners that the mesh has");
        mesh.AddTriangle(first, second, third);
    }
}

}  // namespace engine
