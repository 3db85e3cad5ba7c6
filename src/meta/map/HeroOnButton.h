#pragma once

#include "battle/characters/HeroEnum.h"
#include "engine/scene/SceneObject.h"

namespace meta {

// A hero's face on a button beside the map, and the light behind him.
class HeroOnButton : public engine::Component {
public:
    // Hides without a template for him.
    void Show(battle::HeroEnum hero);
    void Remove();
    void SetGlowing(bool isGlowing);
    bool IsShown() const { return content->IsActive(); }

private:
    // Before his name.
    std::string folder = "Map/HeroesButtons/";
    engine::Ref<engine::SceneObject> content, container;
    engine::Ref<engine::SceneObject> currentHeroObject, effectObject;

    ENGINE_CLASS(HeroOnButton, (engine::Component), (folder, content, container))
};

}  // namespace meta
