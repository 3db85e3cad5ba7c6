/*
 * Derives a camera's matrices from its parameters and uses them to carry points and rays between
 * the world, the viewport and the screen. The matrix getters return an override first if one is
 * set and compute the matrix otherwise. The way into the picture multiplies by these matrices, and
 * the way back inverts their product in doubles. Nothing is cached, so a changed field takes
 * effect at the next call.
 */
#include "engine/graphics/CameraView.h"

#include <cmath>
#include <glm/ext/matrix_clip_space.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/trigonometric.hpp>

namespace engine {

namespace {

// Converts normalised device coordinates to the world. Floats would be too inexact far from the origin.
glm::dvec3 Unproject(const glm::dmat4& clipToWorld, const glm::dvec3& point) {
    const glm::dvec4 world = clipToWorld * glm::dvec4(point, 1);
    return glm::dvec3(world) / world.w;
}

}  // namespace

float CameraView::GetAspect() const {
    if (aspect) return *aspect;
    const float width = pictureSize.x * viewport.width;
    const float height = pictureSize.y * viewport.height;
    // A picture without area, or a NaN, gives 1 instead of a division by zero.
    return width > 0 && height > 0 ? width / height : 1;
}

glm::mat4 CameraView::GetProjection() const {
    if (projection) return *projection;
    if (isOrthographic) {
        const float width = orthographicSize * GetAspect();
        return glm::orthoRH_NO(-width, width, -orthographicSize, orthographicSize, nearPlane, farPlane);
    }
    return glm::perspectiveRH_NO(glm::radians(fieldOfView), GetAspect(), nearPlane, farPlane);
}

glm::mat4 CameraView::GetWorldToCamera() const {
    if (worldToCamera) return *worldToCamera;
    const glm::mat4 toLocal =
        glm::mat4_cast(glm::conjugate(rotation)) * glm::translate(glm::mat4(1), -position);
    // The world looks along +z and camera space along -z, so z is mirrored last: a point 5 ahead
    // gets z = -5.
    return glm::scale(glm::mat4(1), {1, 1, -1}) * toLocal;
}

PixelRect CameraView::GetPixelRect() const {
    const auto round = [](float value) { return static_cast<int>(std::lround(value)); };
    const int left = round(viewport.x * pictureSize.x);
    const int bottom = round(viewport.y * pictureSize.y);
    // The edges are rounded, not the size, so that neighbouring viewports meet without a gap. In a
    // picture 5 wide, two halves have edges 0, 3 and 5, thus widths 3 and 2.
    return {left, bottom, round(viewport.GetRight() * pictureSize.x) - left,
            round(viewport.GetTop() * pictureSize.y) - bottom};
}

glm::vec3 CameraView::WorldToViewport(const glm::vec3& point) const {
    const glm::vec4 local = GetWorldToCamera() * glm::vec4(point, 1);
    const glm::vec4 clip = GetProjection() * local;
    return {clip.x / clip.w * 0.5f + 0.5f, clip.y / clip.w * 0.5f + 0.5f, -local.z};
}

glm::vec3 CameraView::ViewportToWorld(const glm::vec3& point) const {
    // Converts the distance from the camera, point.z, to a depth in normalised device coordinates.
    const glm::vec4 clip = GetProjection() * glm::vec4(0, 0, -point.z, 1);
    const glm::dvec3 place(point.x * 2 - 1, point.y * 2 - 1, clip.z / clip.w);
    return Unproject(glm::inverse(glm::dmat4(GetWorldToClip())), place);
}

glm::vec3 CameraView::ViewportToScreen(const glm::vec3& point) const {
    return {(viewport.x + point.x * viewport.width) * pictureSize.x,
            (viewport.y + point.y * viewport.height) * pictureSize.y, point.z};
}

glm::vec3 CameraView::ScreenToViewport(const glm::vec3& point) const {
    return {(point.x / pictureSize.x - viewport.x) / viewport.width,
            (point.y / pictureSize.y - viewport.y) / viewport.height, point.z};
}

Ray CameraView::ViewportToRay(const glm::vec2& point) const {
    const glm::dmat4 clipToWorld = glm::inverse(glm::dmat4(GetWorldToClip()));
    const glm::dvec2 place(point.x * 2 - 1, point.y * 2 - 1);
    const glm::dvec3 from = Unproject(clipToWorld, {place, -1});
    // The ray runs from the near plane to the far plane at the same place of the picture, which
    // also holds for orthographic cameras.
    return {from, glm::normalize(Unproject(clipToWorld, {place, 1}) - from)};
}

glm::mat4 PerspectiveOffCenter(float left, float right, float bottom, float top, float near, float far) {
    return glm::frustumRH_NO(left, right, bottom, top, near, far);
}

}  // namespace engine
