#pragma once

#include <boost/describe/enum.hpp>

#include "engine/canvas/RectTransform.h"

namespace ui {

enum class DialogMode {
    Popup,
    PopupWithPanel,
    FullscreenTransparent,
    FullscreenTransparentCustom,
    FullscreenTransparentWithPanel,
    Fullscreen,
    FullscreenWithPanelChest,
    Tutorial,
    Pause,
    Backscreen,
};
BOOST_DESCRIBE_ENUM(DialogMode, Popup, PopupWithPanel, FullscreenTransparent, FullscreenTransparentCustom,
                    FullscreenTransparentWithPanel, Fullscreen, FullscreenWithPanelChest, Tutorial, Pause,
                    Backscreen)

// Where the panel with the player's resources stands while a dialog is open.
enum class VisibilityEnum {
    None,
    UnderLayer,
    OverLayerAndEnable,
    OverLayerAndDisable,
    OverLayerWithoutButton
};
BOOST_DESCRIBE_ENUM(VisibilityEnum, None, UnderLayer, OverLayerAndEnable, OverLayerAndDisable,
                    OverLayerWithoutButton)

// How a dialog lies over what is below it. A mode gives all of it, and callers change what they want.
struct DialogSettings {
    DialogSettings() : DialogSettings(DialogMode::Popup) {}
    DialogSettings(DialogMode mode);

    DialogMode Mode;
    VisibilityEnum Visibility = VisibilityEnum::UnderLayer;
    // How dark it gets behind the dialog; 0 for no back screen.
    float BackAlpha = 0;
    // Whether the back screen takes the touches.
    bool BackBlocksRaycasts = true;
    // What the back screen leaves bright.
    engine::Ref<engine::RectTransform> Hole;

    bool HasBack() const { return BackAlpha > 0; }
    // A tap on the back screen closes the dialog.
    bool HasBackClick() const { return Mode == DialogMode::Popup || Mode == DialogMode::PopupWithPanel; }
    // Something of what lies below can still be seen.
    bool IsTransparent() const {
        return Mode != DialogMode::Fullscreen && Mode != DialogMode::FullscreenWithPanelChest;
    }
    // As large as the screen, seen through or not.
    bool IsFullscreen() const {
        return Mode >= DialogMode::FullscreenTransparent && Mode <= DialogMode::FullscreenWithPanelChest;
    }
    // The panel stands over the dialog.
    bool HasResources() const { return Visibility >= VisibilityEnum::OverLayerAndEnable; }
};

}  // namespace ui
