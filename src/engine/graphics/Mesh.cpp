/*
 * Collects vertices and triangles, and computes the bounding box and revision only when one of
 * them is asked for. Changes just set the revision to 0, and the next getter calls Examine() to
 * renew all three together.
 */
#include "engine/graphics/Mesh.h"

#include <glm/common.hpp>
#include <stdexcept>

namespace engine {

void Mesh::Clear() {
    vertices.clear();
    indices.clear();
    revision = 0;
}

void Mesh::Reserve(int quads) {
    vertices.reserve(4 * static_cast<size_t>(quads));
    indices.reserve(6 * static_cast<size_t>(quads));
}

void Mesh::AddVertex(const Vertex& vertex) {
    vertices.push_back(vertex);
    revision = 0;
}

void Mesh::AddTriangle(int first, int second, int third) {
    for (const int index : {first, second, third}) {
        if (index < 0 || index >= GetVertexCount())
            throw std::out_of_range("A triangle needs vertices of its mesh");
        indices.push_back(static_cast<uint32_t>(index));
    }
    revision = 0;
}

// The mesh counts as changed from this call on, not from the writing. Finish writing before asking
// for the box or revision, or call this again.
std::span<Vertex> Mesh::EditVertices() {
    revision = 0;
    return vertices;
}

const glm::vec3& Mesh::GetLow() const {
    Examine();
    return low;
}

const glm::vec3& Mesh::GetHigh() const {
    Examine();
    return high;
}

uint64_t Mesh::GetRevision() const {
    Examine();
    return revision;
}

void Mesh::Examine() const {
    if (revision != 0) return;
    // One counter serves all meshes and is raised before use, so 0 stays free to mean "changed".
    static uint64_t last = 0;
    revision = ++last;
    low = high = vertices.empty() ? glm::vec3(0) : vertices[0].position;
    for (const Vertex& vertex : vertices) {
        low = glm::min(low, vertex.position);
        high = glm::max(high, vertex.position);
    }
}

}  // namespace engine
