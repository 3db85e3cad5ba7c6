#pragma once

#include <vector>

#include "engine/scene/Component.h"

// Shows one of several pages. The tab of this page shows its child "On", and the other tabs show "Off".
class Pages : public engine::Component {
public:
    void Show(int page);

private:
    std::vector<engine::Ref<engine::SceneObject>> pages;
    std::vector<engine::Ref<engine::SceneObject>> tabs;

    ENGINE_CLASS(Pages, (engine::Component), (pages, tabs, Show))
};
