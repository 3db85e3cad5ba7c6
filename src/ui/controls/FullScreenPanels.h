#pragma once

#include "engine/canvas/RectComponent.h"

// Panels that extend under a notch or rounded corners of the screen, or stay clear of them.
namespace ui {

// Keeps its rectangle inside the safe area.
class SafeAreaRect : public engine::RectComponent {
public:
    // These two return the edges of the safe area, in pixels from the bottom of the screen.
    static float TopOffset();
    static float BottomOffset();
    // These two return the edges of the safe area as fractions of the screen's height.
    static float TopShiftCorner();
    static float BottomShiftCorner();

    void OnStart() override;

    ENGINE_CLASS(SafeAreaRect, (engine::RectComponent))
};

// UITopPanel, UIBottomPanel and UIContentPanel don't adapt to later changes of the safe area.

// Grows by the height of the screen above the safe area.
class UITopPanel : public engine::RectComponent {
public:
    void OnCreated() override;

    ENGINE_CLASS(UITopPanel, (engine::RectComponent))
};

// A UITopPanel with references to its three parts.
class Layout3Slice : public UITopPanel {
    engine::Ref<engine::RectTransform> top, center, bottom;

    ENGINE_CLASS(Layout3Slice, (UITopPanel), (top, center, bottom))
};

// Grows by the height of the screen below the safe area.
class UIBottomPanel : public engine::RectComponent {
public:
    void OnCreated() override;

    ENGINE_CLASS(UIBottomPanel, (engine::RectComponent))
};

// Shrinks by the heights of the screen above and below the safe area.
class UIContentPanel : public engine::RectComponent {
public:
    void OnCreated() override;

    ENGINE_CLASS(UIContentPanel, (engine::RectComponent))
};

class UIBackground : public engine::RectComponent {
public:
    // Sets the distances of the upper and the lower edge from their anchors.
    void Refresh(float topOffset, float bottomOffset);

    ENGINE_CLASS(UIBackground, (engine::RectComponent))
};

// Scales its object by the scale factor of the canvas.
class ApplyCanvasScale : public engine::RectComponent {
public:
    void OnRectSizeChanged() override;

    ENGINE_CLASS(ApplyCanvasScale, (engine::RectComponent))
};

}  // namespace ui
