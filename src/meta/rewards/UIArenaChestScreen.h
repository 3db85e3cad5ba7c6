#pragma once

#include "engine/canvas/Image.h"
#include "foundation/tables/SpriteTables.h"
#include "ui/controls/UIControl.h"

namespace meta {

// The chest that the crowns of duels have filled.
class UIArenaChestScreen : public ui::UIControl {
public:
    void UIOpenClick();

    void OnStart() override;

private:
    engine::Ref<foundation::ChestsSprites> chestsSprites;
    engine::Ref<engine::Image> chestIcon;
    bool request = false;  // is on its way

    ENGINE_CLASS(UIArenaChestScreen, (ui::UIControl), (chestsSprites, chestIcon, UIOpenClick))
};

}  // namespace meta
