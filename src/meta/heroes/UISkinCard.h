#pragma once

#include "battle/characters/Hero.h"
#include "engine/canvas/Image.h"
#include "engine/graphics/SpriteAtlas.h"
#include "ui/controls/UICardBase.h"

namespace meta {

// A look that a hero can wear.
class UISkinCard : public ui::UICardBase {
public:
    // An empty skin is the one that comes with his level.
    void UpdateData(std::shared_ptr<battle::Hero> hero, std::string skin);
    void UIClick();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateMarks(battle::Hero&);

    engine::Ref<engine::SpriteAtlas> iconsAtlas;
    engine::Ref<engine::Image> heroIcon;
    // What is seen on the look that he wears, and on the others.
    engine::Ref<engine::SceneObject> selectedObject, selectObject;
    std::shared_ptr<battle::Hero> hero;
    std::string skin;

    ENGINE_CLASS(UISkinCard, (ui::UICardBase), (iconsAtlas, heroIcon, selectedObject, selectObject, UIClick))
};

}  // namespace meta
