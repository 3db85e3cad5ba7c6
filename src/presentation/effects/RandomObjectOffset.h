#pragma once

#include "engine/scene/SceneObject.h"

namespace presentation {

// Lifts a part of its object, each time by another height: what flies together doesn't fly in a row.
class RandomObjectOffset : public engine::Component {
public:
    void OnCreated() override;
    void OnEnabled() override;

private:
    engine::Ref<engine::SceneObject> objectToMove;
    // At most so much.
    float offset = 0;
    float defaultHeight = 0;

    ENGINE_CLASS(RandomObjectOffset, (engine::Component), (objectToMove, offset))
};

}  // namespace presentation
