#pragma once

#include "meta/tutorial/TutorialMenu.h"

// Updates the TutorialMenu of its object in every frame, as the main screen does.
class FollowTutorial : public engine::Component {
public:
    void OnUpdate() override {
        auto& menu = *GetSceneObject().FindComponent<meta::TutorialMenu>();
        menu.ForceUpdateState();
        menu.UpdateHints();
    }

    ENGINE_CLASS(FollowTutorial, (engine::Component))
};
