#pragma once

#include "battle/characters/HeroEnum.h"
#include "engine/scene/SceneObject.h"

namespace meta {

// The picture of a hero on a button beside the map, with a glow behind it.
class HeroOnButton : public engine::Component {
public:
    // Hides the picture if there is no template for the hero.
    void Show(battle::HeroEnum hero);
    void Remove();
    void SetGlowing(bool isGlowing);
    bool IsShown() const { return content->IsActive(); }

private:
    // Contains a template for each hero, by name.
    std::string folder = "Map/HeroesButtons/";
    engine::Ref<engine::SceneObject> content, container;
    engine::Ref<engine::SceneObject> currentHeroObject, effectObject;

    ENGINE_CLASS(HeroOnButton, (engine::Component), (folder, content, container))
};

}  // namespace meta
