#pragma once

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

#include "engine/scene/Component.h"

namespace engine {

// The position, rotation and scale of a scene object: x points right, y up, z forward. Every object has one,
// its first component.
class Transform : public Component {
public:
    // Relative to the parent.
    const glm::vec3& GetLocalPosition() const { return position; }
    const glm::quat& GetLocalRotation() const { return rotation; }
    const glm::vec3& GetLocalScale() const { return scale; }
    virtual void SetLocalPosition(const glm::vec3& value);
    void SetLocalRotation(const glm::quat& value);
    void SetLocalScale(const glm::vec3& value);

    glm::vec3 GetPosition() const { return glm::vec3(GetMatrix()[3]); }
    glm::quat GetRotation() const;
    // Exact unless parents are both rotated and scaled unevenly.
    glm::vec3 GetScale() const;
    void SetPosition(const glm::vec3& value);
    void SetRotation(const glm::quat& value);
    void SetScale(const glm::vec3& value);

    glm::vec3 GetForward() const { return GetRotation() * glm::vec3(0, 0, 1); }

    // Converts from the object's own space to that of the world.
    const glm::mat4& GetMatrix() const;
    glm::vec3 ToWorld(const glm::vec3& point) const;
    // An axis with a scale of 0 results in 0, without affecting the others.
    glm::vec3 ToLocal(const glm::vec3& point) const;

    void RotateAbout(const glm::vec3& worldAxis, float degrees);
    void LookAt(const glm::vec3& point, const glm::vec3& up = {0, 1, 0});

    // Whether the matrix may have changed since ClearChanged().
    bool HasChanged() const { return hasChanged; }
    void ClearChanged();

    void FieldsSet() override;

protected:
    // Marks the matrices of this object and all its children as outdated.
    void Invalidate();
    void MoveTo(const glm::vec3& localPosition);
    // Called when the object has got another parent, or become a root.
    virtual void FollowParent() { Invalidate(); }

private:
    friend class SceneObject;

    const Transform* GetParent() const;

    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1};
    // If this matrix is outdated, so are those of all children, and Invalidate() needn't visit them.
    mutable glm::mat4 matrix{1};
    mutable bool isOutdated = true;
    bool hasChanged = true;

    ENGINE_CLASS(Transform, (Component), (position, rotation, scale))
};

// Returns a rotation by degrees about z, then x, then y, so that y always turns about the vertical.
glm::quat RotationFromAngles(const glm::vec3& degrees);
// The angles of a rotation, each from -180 to 180, x from -90 to 90.
glm::vec3 GetAngles(const glm::quat& rotation);
// Returns a rotation that turns z to the direction, and y as close to up as possible.
glm::quat LookRotation(const glm::vec3& direction, const glm::vec3& up = {0, 1, 0});

}  // namespace engine
