#pragma once

#include "engine/canvas/Image.h"
#include "foundation/audio/UISoundPlayer.h"
#include "foundation/tables/SpriteTables.h"
#include "ui/controls/PanelTweens.h"

namespace widgets {

// A chest that the player works towards. When it is full, a tap opens it.
class ChestButton : public engine::RectComponent {
public:
    void SetState(foundation::ChestTypeEnum type, bool isAvailable, bool isOpen, bool animated);
    void SetGray(bool isGray);
    void ClickOpen() { onClick(); }

    engine::RectTransform& RT() const { return GetRect(); }

    engine::Event<> onClick;
    // Whether a tap opens the chest. onClick is raised in any case, so its handler has to check this.
    bool isClickable = false;

private:
    engine::Ref<foundation::UISoundPlayer> soundPlayer;
    engine::Ref<foundation::ClipPreset> openButtonShowClip;
    engine::Ref<foundation::ChestsSprites> chestsSprites;
    engine::Ref<engine::Image> chestImage;
    engine::Ref<ui::AlphaTweenChestButton> fullChestImageObject;
    engine::Ref<engine::Material> grayBlueMaterial;

    ENGINE_CLASS(ChestButton, (engine::RectComponent),
                 (soundPlayer, openButtonShowClip, chestsSprites, chestImage, fullChestImageObject,
                  grayBlueMaterial, ClickOpen))
};

}  // namespace widgets
