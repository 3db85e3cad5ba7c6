#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <span>
#include <vector>

#include "engine/graphics/Color.h"

namespace engine {

struct Vertex {
    glm::vec3 position{0};
    Color8 color;
    glm::vec4 uv0{0};
    glm::vec4 uv1{0};
};

// A list of triangles. Clear() keeps the memory, so that filling the mesh again allocates nothing.
class Mesh {
public:
    void Clear();
    void Reserve(int quads);
    int GetVertexCount() const { return static_cast<int>(vertices.size()); }
    void AddVertex(const Vertex& vertex);
    void AddVertex(const glm::vec3& position, Color8 color, const glm::vec2& uv) {
        AddVertex({position, color, {uv, 0, 0}});
    }
    // The corners are indices of vertices that were added before.
    void AddTriangle(int first, int second, int third);

    std::span<const Vertex> GetVertices() const { return vertices; }
    std::span<Vertex> EditVertices();
    std::span<const uint32_t> GetIndices() const { return indices; }

    // The corners of the bounding box; zeros for an empty mesh.
    const glm::vec3& GetLow() const;
    const glm::vec3& GetHigh() const;
    // Meshes with the same number hold the same triangles: a change gives a number that no mesh had before.
    uint64_t GetRevision() const;

private:
    void Examine() const;

    std::vector<Vertex> vertices;
    std::vector<uint32_t> indices;
    mutable uint64_t revision = 0;  // 0: the mesh has changed since the last Examine()
    mutable glm::vec3 low{0};
    mutable glm::vec3 high{0};
};

}  // namespace engine
