#pragma once

#include "meta/tutorial/TutorialMenu.h"

// Has the overlay beside it show what is due, as the main screen does in every frame.
class FollowTutorial : public engine::Component {
public:
    void OnUpdate() override {
        auto& menu = *GetSceneObject().FindComponent<meta::TutorialMenu>();
        menu.ForceUpdateState();
        menu.UpdateHints();
    }

    ENGINE_CLASS(FollowTutorial, (engine::Component))
};
