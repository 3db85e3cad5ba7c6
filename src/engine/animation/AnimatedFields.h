#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/animation/StateMachine.h"
#include "engine/scene/Transform.h"
#include "engine/types/FieldBinding.h"

namespace engine {

// The fields that clips animate, on one object and below it. If several clips animate the same field, it gets
// their weighted mean.
class AnimatedFields {
public:
    // Finds the field that a clip moves, and returns its index for Add().
    size_t Bind(SceneObject& root, const StateMachine::Move& move);

    void Add(size_t field, float value, float weight);
    // Sets the fields to the values that were added since the last call.
    void Apply();
    // Restores the values that the fields had before they were animated.
    void Reset();
    void Clear() { fields.clear(); }

private:
    struct Angles {
        Ref<Transform> transform;
        glm::vec3 degrees;
    };
    struct Field {
        std::string object, name;
        // Only one of these three is set.
        std::optional<FieldBinding> binding;
        Ref<SceneObject> active;
        std::shared_ptr<Angles> angles;
        int axis = 0;

        double original = 0;
        double present = 0;
        float sum = 0;
        float weight = 0;
    };

    std::shared_ptr<Angles> FindAngles(Transform& transform) const;
    static void Set(Field& field, double value);

    std::vector<Field> fields;
};

}  // namespace engine
