#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

namespace widgets {

// Shows its targets only if the player has chosen high quality, because weak devices can't handle them.
class HighQualityObject : public engine::Component {
public:
    void HandleEventChanged(bool enabled);

    void OnStart() override;

private:
    std::vector<engine::Ref<engine::SceneObject>> targets;

    ENGINE_CLASS(HighQualityObject, (engine::Component), (targets))
};

}  // namespace widgets
