#pragma once

#include <vector>

#include "engine/scene/Component.h"

// Shows one of several pages. The child "On" of a tab is shown with its page, the child "Off" without it.
class Pages : public engine::Component {
public:
    void Show(int page);

private:
    std::vector<engine::Ref<engine::SceneObject>> pages;
    std::vector<engine::Ref<engine::SceneObject>> tabs;

    ENGINE_CLASS(Pages, (engine::Component), (pages, tabs, Show))
};
