/*
 * Places the child cards in a grid that fits the viewport, and makes the grid high enough for
 * them. A redraw has two steps: Calculate() derives cell size, scale, gaps and the number of lines
 * from the canvas's aspect, and SetCells() turns them into positions and raises Refreshed. Both
 * work on currentSettings, a fresh copy for each pass, so adjustments don't add up over repeated
 * redraws.
 */
#include "meta/barrack/UIInventoryLayout.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/SceneObject.h"
#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(UIInventoryLayout);

namespace {

constexpr float TARGET_WIDTH = 1242;
constexpr float EPSILON = 0.00001f;

// Floats near 1242 are about 0.00012 apart, so this is practically an exact match. Landscape
// format relies on it to recognize the width that portrait format has set.
bool HasTargetWidth(const engine::RectTransform& rect) {
    return std::abs(rect.GetSize().x - TARGET_WIDTH) < EPSILON;
}

// Returns how many lines the cells need in addition to the first one.
int32_t CountMoreLines(int32_t cells, int32_t inLine) { return (cells + inLine - 1) / inLine - 1; }

}  // namespace

// The shape of the configured cell is kept here, so that enlarged cells can get their other side
// from it.
void UIInventoryLayout::OnCreated() { initialAspect = settings.CellSize.x / settings.CellSize.y; }

void UIInventoryLayout::OnEnabled() { needToRedraw = true; }

void UIInventoryLayout::OnLateUpdate() {
    if (needToRedraw) Redraw();
}

void UIInventoryLayout::Redraw() {
    // An inactive grid stays marked, and OnLateUpdate() tries again until it is active.
    needToRedraw = !GetSceneObject().IsActiveInHierarchy();
    if (needToRedraw) return;
    Calculate();
    SetCells();
    // Cleared at the end, because Calculate() changes the grid's height, which may mark it again
    // through OnRectSizeChanged().
    needToRedraw = false;
}

std::vector<engine::RectTransform*> UIInventoryLayout::GetCells() const {
    std::vector<engine::RectTransform*> cells;
    for (const auto& child : GetSceneObject().GetChildren())
        cells.push_back(engine::As<engine::RectTransform>(&child->GetTransform()));
    return cells;
}

void UIInventoryLayout::Calculate() {
    constexpr float withoutCanvas = 0.5f;
    // Without a canvas the aspect is 0.5, which counts as a tall portrait screen.
    const glm::vec2 canvas = canvasRect ? canvasRect->GetSize() : glm::vec2(withoutCanvas, 1);
    const float aspect = canvas.x / canvas.y;
    currentSettings = settings;
    const std::vector<engine::RectTransform*> cells = GetCells();
    const auto count = static_cast<int32_t>(cells.size());
    if (aspect <= 1) {
        CalculatePortrait(count);
        constexpr float widePhone = 0.5625f;
        if (aspect < widePhone) SpreadHeight();
    } else {
        CalculateLandscape(count);
    }
    // The cards aren't resized, only scaled to match their cells.
    for (engine::RectTransform* const cell : cells) cell->SetLocalScale({scale, scale, 1});
    // Two more rows of 200 with gaps of 20 and a padding of 10 at both ends give 200 + 220 * 2 +
    // 20 = 660. SpreadHeight() must have run before, because it changes the gap and the top
    // padding.
    const float height =
        currentSettings.CellSize.y +
        (currentSettings.CellSize.y + currentSettings.Spacing.y) * static_cast<float>(internalRows) +
        currentSettings.top + currentSettings.bottom;
    GetRect().SetSize(1, height);
}

void UIInventoryLayout::CalculatePortrait(int32_t count) {
    engine::RectTransform& viewport = *viewportRectTransform;
    // Pins the viewport to the fixed width, centered and at full height. This comes first, because
    // the cell width below is derived from it.
    if (isInventoryStyle && !HasTargetWidth(viewport)) {
        viewport.SetAnchorMin({0.5f, 0});
        viewport.SetAnchorMax({0.5f, 1});
        viewport.SetAnchoredPosition({0, 0});
        viewport.SetSizeDelta({TARGET_WIDTH, 0});
    }
    const auto inRow = static_cast<float>(elementsInRowPortrait);
    glm::vec2& cell = currentSettings.CellSize;
    // A viewport of 1242 with gaps of 14, four columns and no padding gives (1242 - 42) / 4 = 300.
    cell.x =
        (viewport.GetSize().x - settings.left - settings.Spacing.x * (inRow - 1) - settings.right) / inRow;
    // Wider cells also grow in height: from 240 x 320 to 300 x 400, with a scale of 1.25. Narrower
    // cells only scale the cards down, and the rows keep their configured height.
    if (settings.CellSize.x <= cell.x) {
        cell.y = cell.x / initialAspect;
        scale = cell.y / settings.CellSize.y;
    } else {
        scale = cell.x / settings.CellSize.x;
    }
    // Nine cards in rows of four need two more rows after the first. Without cards the result is
    // -1, which SpreadHeight() checks for.
    internalRows = CountMoreLines(count, elementsInRowPortrait);
}

// Distributes the spare height of tall screens among the rows.
void UIInventoryLayout::SpreadHeight() {
    const float spare = viewportRectTransform->GetSize().y - viewPortHight;
    // Without any row, the division below would be by zero.
    if (spare <= 0 || internalRows < 0) return;
    // A spare height of 90 and three rows add 30 to each gap and to the top padding, as far as
    // their limits allow.
    const float share = spare / static_cast<float>(internalRows + 1);
    currentSettings.Spacing.y += std::clamp(share, 0.0f, settings.maxYSpacing);
    currentSettings.top += std::clamp(std::trunc(share), 0.0f, settings.maxYPadding);
}

void UIInventoryLayout::CalculateLandscape(int32_t count) {
    engine::RectTransform& viewport = *viewportRectTransform;
    // Undoes the fixed width from portrait format before the viewport's size is read.
    if (isInventoryStyle && HasTargetWidth(viewport)) viewport.SetPlace("fill");
    const auto rows = static_cast<float>(elementsInColumnLandscape);
    glm::vec2& cell = currentSettings.CellSize;
    cell.y = (viewport.GetSize().y - settings.top - settings.Spacing.y * (rows - 1) - settings.bottom) / rows;
    if (settings.CellSize.y <= cell.y) {
        cell.x = cell.y * initialAspect;
        scale = cell.x / settings.CellSize.x;
    } else {
        scale = cell.y / settings.CellSize.y;
    }
    // One gap is added because the last column has none after it. A room of 1000 with cells of 240
    // and gaps of 10 gives 1010 / 250, so four columns.
    const float room = viewport.GetSize().x - settings.left - settings.right + settings.Spacing.x;
    const int32_t columns = std::max(static_cast<int32_t>(room / (cell.x + settings.Spacing.x)), 1);
    // The remaining width is distributed between the columns and on both sides.
    const float rest = std::max(viewport.GetSize().x - cell.x * static_cast<float>(columns), 0.0f);
    // In the same example, the remaining 40 is split into five gaps of 8: three between the
    // columns and one on each side.
    const float gap = std::trunc(rest / static_cast<float>(columns + 1));
    currentSettings.Spacing.x = gap;
    currentSettings.left = currentSettings.right = gap;
    internalRows = CountMoreLines(count, columns);
}

int32_t UIInventoryLayout::FindLineLength() const {
    constexpr float tolerance = 0.001f;
    const auto& [axis, cell, spacing, left, right, top, bottom, mostPadding, mostSpacing] = currentSettings;
    const auto fit = [&](float room, float size, float gap) {
        // Cells without any extent all fit in one line, and the division below is avoided.
        if (size + gap <= 0) return std::numeric_limits<int32_t>::max();
        // The tolerance keeps a rounding error from dropping a cell that just fits. At least one
        // cell per line also keeps SetCells() from dividing by zero.
        return std::max(static_cast<int32_t>((room + gap + tolerance) / (size + gap)), 1);
    };
    const glm::vec2 size = GetRect().GetSize();
    return axis == Settings::Axis::Horizontal ? fit(size.x - left - right, cell.x, spacing.x)
                                              : fit(size.y - top - bottom, cell.y, spacing.y);
}

void UIInventoryLayout::SetCells() {
    // Uses the grid's own size, so with a vertical start axis the height from Calculate() must
    // already be set.
    const int32_t length = FindLineLength();
    const glm::vec2 cell = currentSettings.CellSize;
    const glm::vec2 start = cell * 0.5f + glm::vec2(currentSettings.left, currentSettings.top);
    const glm::vec2 way = cell + currentSettings.Spacing;
    int32_t number = 0;
    for (engine::RectTransform* const rect : GetCells()) {
        // In lines of four, card number 5 gets column 1 and row 1, both counted from 0. A vertical
        // start axis fills columns first, so the two are swapped.
        glm::vec2 place(number % length, number / length);
        if (currentSettings.StartAxis == Settings::Axis::Vertical) std::swap(place.x, place.y);
        const glm::vec2 position = start + way * place;
        rect->SetAnchorMin({0, 1});
        rect->SetAnchorMax({0, 1});
        rect->SetPivot({0.5f, 0.5f});
        // Rows are counted downwards from the top left anchor, but y grows upwards, hence the
        // minus.
        rect->SetAnchoredPosition({position.x, -position.y});
        number++;
    }
    Refreshed();
}

}  // namespace meta
