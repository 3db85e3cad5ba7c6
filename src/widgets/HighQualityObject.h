#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

namespace widgets {

// Has things that only strong devices can bear follow the player's setting.
class HighQualityObject : public engine::Component {
public:
    void HandleEventChanged(bool enabled);

    void OnStart() override;

private:
    std::vector<engine::Ref<engine::SceneObject>> targets;

    ENGINE_CLASS(HighQualityObject, (engine::Component), (targets))
};

}  // namespace widgets
