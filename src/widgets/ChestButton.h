#pragma once

#include "engine/canvas/Image.h"
#include "foundation/audio/UISoundPlayer.h"
#include "foundation/tables/SpriteTables.h"
#include "ui/controls/PanelTweens.h"

namespace widgets {

// A chest that a player works towards, and which he opens with a tap when it is full.
class ChestButton : public engine::RectComponent {
public:
    void SetState(foundation::ChestTypeEnum type, bool isAvailable, bool isOpen, bool animated);
    void SetGray(bool isGray);
    void ClickOpen() { onClick(); }

    engine::RectTransform& RT() const { return GetRect(); }

    engine::Event<> onClick;
    // For the owner: whether a tap opens it.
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
