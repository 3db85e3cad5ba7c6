#pragma once

#include <vector>

#include "engine/routines/Routine.h"
#include "engine/scene/Component.h"

namespace meta {

// Hides objects that new players don't need yet. When the last message of the tutorial is gone, they appear
// one after another.
class AfterTutorial : public engine::Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void Follow();
    void ShowAll(bool isShown);
    engine::Routine Reveal();

    std::vector<engine::Ref<engine::SceneObject>> objects;
    // Seconds to wait, so that the objects of another AfterTutorial can appear first.
    float delay = 0;
    bool isHidden = false;

    ENGINE_CLASS(AfterTutorial, (engine::Component), (objects, delay))
};

}  // namespace meta
