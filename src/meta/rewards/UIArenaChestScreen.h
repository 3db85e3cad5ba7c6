#pragma once

#include "engine/canvas/Image.h"
#include "foundation/tables/SpriteTables.h"
#include "ui/controls/UIControl.h"

namespace meta {

// The screen of a chest that was filled with the crowns of duels.
class UIArenaChestScreen : public ui::UIControl {
public:
    void UIOpenClick();

    void OnStart() override;

private:
    engine::Ref<foundation::ChestsSprites> chestsSprites;
    engine::Ref<engine::Image> chestIcon;
    bool request = false;  // true while the chest is requested

    ENGINE_CLASS(UIArenaChestScreen, (ui::UIControl), (chestsSprites, chestIcon, UIOpenClick))
};

}  // namespace meta
