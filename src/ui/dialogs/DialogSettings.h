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

// How the panel with the player's resources is shown while a dialog is open.
enum class VisibilityEnum {
    None,
    UnderLayer,
    OverLayerAndEnable,
    OverLayerAndDisable,
    OverLayerWithoutButton
};
BOOST_DESCRIBE_ENUM(VisibilityEnum, None, UnderLayer, OverLayerAndEnable, OverLayerAndDisable,
                    OverLayerWithoutButton)

// How a dialog covers what is below it. The mode sets the defaults, and callers override what they need.
struct DialogSettings {
    DialogSettings() : DialogSettings(DialogMode::Popup) {}
    DialogSettings(DialogMode mode);

    DialogMode Mode;
    VisibilityEnum Visibility = VisibilityEnum::UnderLayer;
    // The opacity of the back screen; 0 for none.
    float BackAlpha = 0;
    bool BackBlocksRaycasts = true;
    // The area that the back screen doesn't darken.
    engine::Ref<engine::RectTransform> Hole;

    bool HasBack() const { return BackAlpha > 0; }
    // Whether a tap on the back screen closes the dialog.
    bool HasBackClick() const { return Mode == DialogMode::Popup || Mode == DialogMode::PopupWithPanel; }
    // Whether anything below the dialog stays visible.
    bool IsTransparent() const {
        return Mode != DialogMode::Fullscreen && Mode != DialogMode::FullscreenWithPanelChest;
    }
    // Whether the dialog fills the screen, transparent or not.
    bool IsFullscreen() const {
        return Mode >= DialogMode::FullscreenTransparent && Mode <= DialogMode::FullscreenWithPanelChest;
    }
    // Whether the resource panel is drawn over the dialog.
    bool HasResources() const { return Visibility >= VisibilityEnum::OverLayerAndEnable; }
};

}  // namespace ui
