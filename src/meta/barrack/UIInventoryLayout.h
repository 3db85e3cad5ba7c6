#pragma once

#include <vector>

#include "engine/canvas/RectComponent.h"
#include "engine/core/Event.h"

namespace meta {

// Lays out cards in a grid as wide as the screen, with a fixed number of columns in portrait format, or a
// fixed number of rows in landscape format. Tall screens get wider gaps between the rows.
class UIInventoryLayout : public engine::RectComponent {
public:
    struct Settings {
        enum class Axis { Horizontal, Vertical };
        BOOST_DESCRIBE_NESTED_ENUM(Axis, Horizontal, Vertical)

        Axis StartAxis = Axis::Horizontal;
        glm::vec2 CellSize{100};
        glm::vec2 Spacing{0};
        // The padding between the cells and the edges.
        float left = 0, right = 0, top = 0, bottom = 0;
        float maxYPadding = 50;
        float maxYSpacing = 50;
    };

    // Raised when all cards have been placed.
    engine::Event<> Refreshed;

    // Places the cards now, or as soon as the grid is active.
    void Redraw();

    void OnCreated() override;
    void OnEnabled() override;
    void OnRectSizeChanged() override { needToRedraw = true; }
    void OnLateUpdate() override;

private:
    std::vector<engine::RectTransform*> GetCells() const;
    void Calculate();
    void CalculatePortrait(int32_t count);
    void CalculateLandscape(int32_t count);
    void SpreadHeight();
    void SetCells();
    int32_t FindLineLength() const;

    Settings settings;
    engine::Ref<engine::RectTransform> viewportRectTransform, canvasRect;
    int32_t elementsInRowPortrait = 4;
    int32_t elementsInColumnLandscape = 2;
    float viewPortHight = 1050;
    bool isInventoryStyle = true;

    Settings currentSettings;
    int32_t internalRows = 0;  // the number of rows after the first
    float scale = 1;           // of the cards
    float initialAspect = 1;
    bool needToRedraw = true;

    ENGINE_CLASS(UIInventoryLayout, (engine::RectComponent),
                 (settings, viewportRectTransform, canvasRect, elementsInRowPortrait,
                  elementsInColumnLandscape, viewPortHight, isInventoryStyle, Redraw))
};

BOOST_DESCRIBE_STRUCT(UIInventoryLayout::Settings, (),
                      (StartAxis, CellSize, Spacing, left, right, top, bottom, maxYPadding, maxYSpacing))

}  // namespace meta
