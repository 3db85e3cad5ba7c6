#pragma once

#include <array>
#include <boost/describe/class.hpp>
#include <vector>

#include "engine/graphics/Mesh.h"
#include "engine/resources/Asset.h"

namespace engine {

// A mesh from a data file, which lists each triangle by the indices of its corners.
class MeshAsset : public Asset {
public:
    const Mesh& GetMesh() const { return mesh; }

private:
    struct Corner {
        glm::vec3 position{0};
        Color color = white;
        glm::vec2 uv{0};
        BOOST_DESCRIBE_CLASS(Corner, (), (position, color, uv), (), ())
    };

    void OnFieldsLoaded() override;

    std::vector<Corner> corners;
    std::vector<std::array<int, 3>> triangles;
    Mesh mesh;

    ENGINE_CLASS(MeshAsset, (Asset), (corners, triangles))
};

}  // namespace engine
