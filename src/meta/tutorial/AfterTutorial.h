#pragma once

#include <vector>

#include "engine/routines/Routine.h"
#include "engine/scene/Component.h"

namespace meta {

// Keeps from a new player what he doesn't need yet. When the tutorial's last words are gone, one thing
// appears after the other.
class AfterTutorial : public engine::Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Follow();
    void ShowAll(bool isShown);
    engine::Routine Reveal();

    std::vector<engine::Ref<engine::SceneObject>> objects;
    // Others come first, so many seconds.
    float delay = 0;
    bool isHidden = false;

    ENGINE_CLASS(AfterTutorial, (engine::Component), (objects, delay))
};

}  // namespace meta
