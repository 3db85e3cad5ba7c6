#pragma once

#include <vector>

#include "engine/scene/Component.h"

// Shows one of several pages. The tab of each has a child "On", seen with its page, and a child "Off".
class Pages : public engine::Component {
public:
    void Show(int page);

private:
    std::vector<engine::Ref<engine::SceneObject>> pages;
    std::vector<engine::Ref<engine::SceneObject>> tabs;

    ENGINE_CLASS(Pages, (engine::Component), (pages, tabs, Show))
};
