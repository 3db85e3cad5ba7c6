/*
 * Turns a list of world points into a flat strip of triangles that faces the camera, for fixed
 * lines and for trails. LineRenderer gets its points from outside, while TrailRenderer records
 * them in OnSimulate() and drops them by age. Both share LineLook::Build() for the mesh,
 * FindReach() for the bounds and one material. AddTo() rebuilds the mesh on each call, since the
 * strip depends on the view.
 */
#include "engine/particles/LineRenderer.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/scene/Transform.h"
#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(LineRenderer);
ENGINE_TYPE(TrailRenderer);

namespace {

Material& GetLineMaterial() {
    // Created at the first call and never deleted, so no destructor runs for it when the program
    // ends.
    static auto* material = new Material(Shader::GetBuiltIn("Sprite"));
    return *material;
}

std::optional<WorldRenderer::Reach> FindReach(const std::vector<glm::vec3>& points, float width) {
    // The radius -1 marks a line that has nothing to draw, in line with AddTo(), which also needs
    // two points.
    if (points.size() < 2) return WorldRenderer::Reach{{}, -1};
    glm::vec3 low(INFINITY), high(-INFINITY);
    for (const glm::vec3& point : points) {
        low = glm::min(low, point);
        high = glm::max(high, point);
    }
    // The sphere around the bounding box, plus the width. Points at x = 0 and x = 2 with width 0.1
    // give the centre x = 1 and the radius 1.1.
    return WorldRenderer::Reach{(low + high) * 0.5f, glm::length(high - low) * 0.5f + width};
}

}  // namespace

void LineLook::Build(Mesh& mesh, const std::vector<glm::vec3>& points, const CameraView& view) const {
    mesh.Clear();
    if (points.size() < 2) return;
    float length = 0;
    for (size_t i = 1; i < points.size(); ++i) length += glm::distance(points[i - 1], points[i]);
    float passed = 0;
    for (size_t i = 0; i < points.size(); ++i) {
        if (i > 0) passed += glm::distance(points[i - 1], points[i]);
        const float part = length > 0 ? passed / length : 0;
        // The direction at a point runs from its previous to its next neighbour, which smooths
        // corners. The first and last point use themselves in place of the missing neighbour.
        const glm::vec3 along = points[std::min(i + 1, points.size() - 1)] - points[i > 0 ? i - 1 : 0];
        const glm::vec3 toCamera =
            view.isOrthographic ? view.rotation * glm::vec3(0, 0, -1) : view.position - points[i];
        glm::vec3 across = glm::cross(along, toCamera);
        const float size = glm::length(across);
        const float half = width * 0.5f * (widthAlong.keys.empty() ? 1 : widthAlong.Evaluate(part));
        // Where the line points at the camera, or neighbours coincide, the cross product has no
        // usable length. The strip then shrinks to zero width there instead of dividing by zero.
        across = size > 1e-6f ? across / size * half : glm::vec3(0);
        Color shade(1);
        if (!colors.empty()) {
            // With three colors, part 0.75 gives place 1.5, an equal mix of colors[1] and
            // colors[2]. The limits keep both indices valid at the end of the line.
            const float place = part * static_cast<float>(colors.size() - 1);
            const auto first = std::min(static_cast<size_t>(place), colors.size() - 1);
            shade = glm::mix(colors[first], colors[std::min(first + 1, colors.size() - 1)],
                             place - static_cast<float>(first));
        }
        const float u = texture == LineTexture::Stretch ? part : passed / std::max(repeatLength, 1e-3f);
        mesh.AddVertex(points[i] + across, ToColor8(shade), {u, 1});
        mesh.AddVertex(points[i] - across, ToColor8(shade), {u, 0});
        if (i == 0) continue;
        const int last = mesh.GetVertexCount();
        // Joins the two newest vertices to the pair before them. At the second point last is 4,
        // which gives the triangles 0, 2, 1 and 1, 2, 3.
        mesh.AddTriangle(last - 4, last - 2, last - 3);
        mesh.AddTriangle(last - 3, last - 2, last - 1);
    }
}

Material& LineRenderer::GetKindMaterial() const { return GetLineMaterial(); }
std::optional<WorldRenderer::Reach> LineRenderer::GetReach() const { return FindReach(points, look.width); }
void LineRenderer::AddTo(const WorldDrawing& drawing) {
    if (points.size() < 2) return;
    look.Build(mesh, points, drawing.view);
    // The points are already in world space, hence the identity matrix.
    AddMesh(drawing, mesh, texture.Get(), glm::mat4(1));
}

Material& TrailRenderer::GetKindMaterial() const { return GetLineMaterial(); }
std::optional<WorldRenderer::Reach> TrailRenderer::GetReach() const {
    return FindReach(GetPlaces(), look.width);
}

std::vector<glm::vec3> TrailRenderer::GetPlaces() const {
    std::vector<glm::vec3> places;
    for (const Point& point : points) places.push_back(point.place);
    return places;
}

void TrailRenderer::OnSimulate() {
    const double now = Engine::Get().time.seconds;
    // Points expire even while isEmitting is false, so a trail fades out after it is switched off.
    // An object at rest ends up with a single point, which isn't drawn.
    std::erase_if(points, [&](const Point& point) { return point.time < now - seconds; });
    const glm::vec3 place = GetTransform().GetPosition();
    if (isEmitting && (points.empty() || glm::distance(points.back().place, place) >= leastDistance))
        points.push_back({place, now});
}

void TrailRenderer::BuildMesh(Mesh& built, const CameraView& view) const {
    look.Build(built, GetPlaces(), view);
}

void TrailRenderer::AddTo(const WorldDrawing& drawing) {
    if (points.size() < 2) return;
    BuildMesh(mesh, drawing.view);
    AddMesh(drawing, mesh, texture.Get(), glm::mat4(1));
}

}  // namespace engine
