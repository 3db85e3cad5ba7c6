#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace meta {

// Keeps from a new player what he doesn't need yet: it appears when the tutorial is over.
class AfterTutorial : public engine::Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Follow();

    std::vector<engine::Ref<engine::SceneObject>> objects;

    ENGINE_CLASS(AfterTutorial, (engine::Component), (objects))
};

}  // namespace meta
