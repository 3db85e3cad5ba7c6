/*
 * Stores position, rotation and scale relative to the parent, and derives the world matrix only
 * when it is asked for. Local setters end in Invalidate(), which marks the matrices of the object
 * and its children as outdated; GetMatrix() recomputes them from the root down. Setters for world
 * values convert into the parent's space, then use the local setters. The free functions at the
 * end convert between rotations, angles and directions.
 */
#include "engine/scene/Transform.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

#include "engine/types/DefineType.h"

namespace engine {

ENGINE_TYPE(Transform);

namespace {

constexpr float nothing = 1e-12f;

// Divides each axis on its own: (4, 3, 2) by (2, 0, 1) gives (2, 0, 2).
glm::vec3 DivideOrZero(const glm::vec3& value, const glm::vec3& divisor) {
    glm::vec3 result{0};
    for (int i = 0; i < 3; ++i)
        if (std::abs(divisor[i]) > nothing) result[i] = value[i] / divisor[i];
    return result;
}

}  // namespace

const Transform* Transform::GetParent() const {
    const SceneObject* parent = GetSceneObject().GetParent();
    return parent ? &parent->GetTransform() : nullptr;
}

void Transform::SetLocalPosition(const glm::vec3& value) { MoveTo(value); }
// Not virtual, so that a class overriding SetLocalPosition() can still store the private position.
void Transform::MoveTo(const glm::vec3& localPosition) {
    position = localPosition;
    Invalidate();
}
void Transform::SetLocalRotation(const glm::quat& value) {
    rotation = value;
    Invalidate();
}
void Transform::SetLocalScale(const glm::vec3& value) {
    scale = value;
    Invalidate();
}

glm::quat Transform::GetRotation() const {
    const Transform* parent = GetParent();
    return parent ? parent->GetRotation() * rotation : rotation;
}

glm::vec3 Transform::GetScale() const {
    // Undoing the world rotation leaves the scale on the diagonal, including its sign.
    const auto turnedBack = glm::mat3_cast(glm::conjugate(GetRotation())) * glm::mat3(GetMatrix());
    return {turnedBack[0][0], turnedBack[1][1], turnedBack[2][2]};
}

void Transform::SetPosition(const glm::vec3& value) {
    const Transform* parent = GetParent();
    SetLocalPosition(parent ? parent->ToLocal(value) : value);
}
void Transform::SetRotation(const glm::quat& value) {
    const Transform* parent = GetParent();
    SetLocalRotation(parent ? glm::normalize(glm::conjugate(parent->GetRotation()) * value) : value);
}
void Transform::SetScale(const glm::vec3& value) {
    // With a local scale of 1, GetScale() returns what the parents contribute. If that is 2 and 6
    // is wanted, the local scale becomes 3.
    SetLocalScale({1, 1, 1});
    SetLocalScale(DivideOrZero(value, GetScale()));
}

const glm::mat4& Transform::GetMatrix() const {
    if (!isOutdated) return matrix;
    const glm::mat3 turned = glm::mat3_cast(rotation);
    matrix = glm::mat4(glm::vec4(turned[0] * scale.x, 0), glm::vec4(turned[1] * scale.y, 0),
                       glm::vec4(turned[2] * scale.z, 0), glm::vec4(position, 1));
    // This also updates the parent's matrix, so a current matrix never has an outdated one above
    // it, as Invalidate() requires.
    if (const Transform* parent = GetParent()) matrix = parent->GetMatrix() * matrix;
    isOutdated = false;
    return matrix;
}

glm::vec3 Transform::ToWorld(const glm::vec3& point) const { return GetMatrix() * glm::vec4(point, 1); }

glm::vec3 Transform::ToLocal(const glm::vec3& point) const {
    // Converts through each parent, because a matrix with a scale of zero has no inverse.
    const Transform* parent = GetParent();
    const glm::vec3 inParent = parent ? parent->ToLocal(point) : point;
    // Undoes the steps of GetMatrix() in reverse order: position, rotation, scale.
    return DivideOrZero(glm::conjugate(rotation) * (inParent - position), scale);
}

void Transform::RotateAbout(const glm::vec3& worldAxis, float degrees) {
    // Multiplying from the left turns about the world's axis rather than the object's own. The
    // axis must not have zero length.
    SetRotation(glm::angleAxis(glm::radians(degrees), glm::normalize(worldAxis)) * GetRotation());
}

void Transform::LookAt(const glm::vec3& point, const glm::vec3& up) {
    SetRotation(LookRotation(point - GetPosition(), up));
}

void Transform::ClearChanged() {
    GetMatrix();  // while the matrix is outdated, Invalidate() wouldn't set hasChanged
    hasChanged = false;
}

void Transform::FieldsSet() {
    Invalidate();
    Component::FieldsSet();
}

void Transform::Invalidate() {
    if (isOutdated) return;
    isOutdated = true;
    hasChanged = true;
    for (const auto& child : GetSceneObject().GetChildren()) child->GetTransform().Invalidate();
}

glm::quat RotationFromAngles(const glm::vec3& degrees) {
    const glm::vec3 radians = glm::radians(degrees);
    return glm::angleAxis(radians.y, glm::vec3(0, 1, 0)) * glm::angleAxis(radians.x, glm::vec3(1, 0, 0)) *
           glm::angleAxis(radians.z, glm::vec3(0, 0, 1));
}

glm::vec3 GetAngles(const glm::quat& rotation) {
    const glm::mat3 m = glm::mat3_cast(rotation);
    // This is the cosine of x, never negative, which keeps x within 90 degrees. An x of 100
    // therefore comes back as 80, with half turns about y and z.
    const float cosine = std::hypot(m[0][1], m[1][1]);
    const float x = std::atan2(-m[2][1], cosine);
    // Looking straight up or down, y and z turn about the same axis, so the whole angle counts as y.
    if (cosine < 1e-4f) return glm::degrees(glm::vec3(x, std::atan2(-m[0][2], m[0][0]), 0.0f));
    return glm::degrees(glm::vec3(x, std::atan2(m[2][0], m[2][2]), std::atan2(m[0][1], m[1][1])));
}

glm::quat LookRotation(const glm::vec3& direction, const glm::vec3& up) {
    const float length = glm::length(direction);
    if (length < nothing) return {1, 0, 0, 0};
    const glm::vec3 forward = direction / length;
    glm::vec3 right = glm::cross(up, forward);
    // If up is parallel to the direction, the cross product vanishes and another axis replaces up.
    // Looking along y with the default up, right becomes z.
    if (glm::length(right) < 1e-6f)
        right = glm::cross(std::abs(forward.x) < 0.9f ? glm::vec3(1, 0, 0) : glm::vec3(0, 0, 1), forward);
    right = glm::normalize(right);
    return glm::normalize(glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward)));
}

}  // namespace engine
