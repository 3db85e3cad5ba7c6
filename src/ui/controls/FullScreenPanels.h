#pragma once

#include "engine/canvas/RectComponent.h"

// What reaches into the parts of the screen that a notch or a rounded corner hides, or stays out of them.
namespace ui {

// Keeps its rectangle inside the safe area.
class SafeAreaRect : public engine::RectComponent {
public:
    // The area's edges, in pixels from the screen's bottom.
    static float TopOffset();
    static float BottomOffset();
    // The same as fractions of the screen's height.
    static float TopShiftCorner();
    static float BottomShiftCorner();

    void OnStart() override;

    ENGINE_CLASS(SafeAreaRect, (engine::RectComponent))
};

// These adjust themselves once, when they are created.

// Grows by what is hidden at the top.
class UITopPanel : public engine::RectComponent {
public:
    void OnCreated() override;

    ENGINE_CLASS(UITopPanel, (engine::RectComponent))
};

// The same around three parts.
class Layout3Slice : public UITopPanel {
    engine::Ref<engine::RectTransform> top, center, bottom;

    ENGINE_CLASS(Layout3Slice, (UITopPanel), (top, center, bottom))
};

// Grows by what is hidden at the bottom.
class UIBottomPanel : public engine::RectComponent {
public:
    void OnCreated() override;

    ENGINE_CLASS(UIBottomPanel, (engine::RectComponent))
};

// Shrinks by both.
class UIContentPanel : public engine::RectComponent {
public:
    void OnCreated() override;

    ENGINE_CLASS(UIContentPanel, (engine::RectComponent))
};

class UIBackground : public engine::RectComponent {
public:
    // How far its upper and lower edges are from their anchors.
    void Refresh(float topOffset, float bottomOffset);

    ENGINE_CLASS(UIBackground, (engine::RectComponent))
};

// Is scaled as its canvas is.
class ApplyCanvasScale : public engine::RectComponent {
public:
    void OnRectSizeChanged() override;

    ENGINE_CLASS(ApplyCanvasScale, (engine::RectComponent))
};

}  // namespace ui
