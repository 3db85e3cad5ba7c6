#pragma once

#include "battle/characters/Hero.h"
#include "engine/canvas/Image.h"
#include "engine/graphics/SpriteAtlas.h"
#include "ui/controls/UICardBase.h"

namespace meta {

class UISkinCard : public ui::UICardBase {
public:
    // An empty "skin" stands for the one that comes with the hero's level.
    void UpdateData(std::shared_ptr<battle::Hero> hero, std::string skin);
    void UIClick();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateMarks(battle::Hero&);

    engine::Ref<engine::SpriteAtlas> iconsAtlas;
    engine::Ref<engine::Image> heroIcon;
    // selectedObject is shown on the skin that the hero wears, selectObject on all others.
    engine::Ref<engine::SceneObject> selectedObject, selectObject;
    std::shared_ptr<battle::Hero> hero;
    std::string skin;

    ENGINE_CLASS(UISkinCard, (ui::UICardBase), (iconsAtlas, heroIcon, selectedObject, selectObject, UIClick))
};

}  // namespace meta
