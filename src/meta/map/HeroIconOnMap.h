#pragma once

#include "engine/scene/SceneObject.h"

namespace meta {

// Whom one of the first towers beyond the clouds will bring.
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
