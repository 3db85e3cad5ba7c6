#pragma once

#include "engine/scene/SceneObject.h"

namespace presentation {

// Raises a part of its object by a random height, so that flying units aren't all at the same height.
class RandomObjectOffset : public engine::Component {
public:
    void OnCreated() override;
    void OnEnabled() override;

private:
    engine::Ref<engine::SceneObject> objectToMove;
    // The maximum height.
    float offset = 0;
    float defaultHeight = 0;

    ENGINE_CLASS(RandomObjectOffset, (engine::Component), (objectToMove, offset))
};

}  // namespace presentation
