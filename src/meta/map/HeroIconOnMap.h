#pragma once

#include "engine/scene/SceneObject.h"

namespace meta {

// The next hero whose tower is hidden by the clouds, shown above them.
class HeroIconOnMap : public engine::Component {
public:
    void OnStart() override;

private:
    void Bind();
    void UpdateData();
    void ShowFigure(const std::string& name);

    engine::Ref<engine::SceneObject> container;
    engine::Ref<engine::SceneObject> currentHeroObject;

    ENGINE_CLASS(HeroIconOnMap, (engine::Component), (container))
};

}  // namespace meta
