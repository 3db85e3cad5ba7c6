#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/animation/StateMachine.h"
#include "engine/scene/Transform.h"
#include "engine/types/FieldBinding.h"

namespace engine {

// The fields below one object that clips move. Each is found once. When several clips move one, it gets their
// mean by weight.
class AnimatedFields {
public:
    // Where a clip's move ends up: an index for Add.
    size_t Bind(SceneObject& root, const StateMachine::Move& move);

    void Add(size_t field, float value, float weight);
    // Sets what was added since the last time.
    void Apply();
    // Gives every field the value from before the first clip.
    void Reset();
    void Clear() { fields.clear(); }

private:
    struct Angles {
        Ref<Transform> transform;
        glm::vec3 degrees;
    };
    struct Field {
        std::string object, name;
        // One of these.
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
