/*
 * Computes each card's place from its index, then one scale for the whole container. The first
 * card's size stands for all, and inRow must be above 0.
 */
#include "ui/lists/CardRows.h"

#include <algorithm>

namespace ui {

void PlaceInRows(engine::RectTransform& container,
                 const std::vector<engine::Ref<engine::RectTransform>>& cards, int inRow, float gap,
                 float largestScale) {
    if (cards.empty()) return;
    const glm::vec2 cell = cards.front()->GetSize() + gap;
    // Rounds up: 7 cards with 3 in a row need 3 rows.
    const int count = static_cast<int>(cards.size()), rows = (count + inRow - 1) / inRow;
    for (int i = 0; i < count; ++i) {
        // A shorter last row is centered by its own count. Three cards get the offsets -2, 0 and
        // 2, a single one gets 0.
        const int row = i / inRow, inThis = std::min(count - row * inRow, inRow);
        // Offsets from the center, in half cells.
        cards[static_cast<size_t>(i)]->SetAnchoredPosition(
            cell * glm::vec2(i % inRow * 2 - inThis + 1, rows - 1 - row * 2) * 0.5f);
    }
    // Each cell includes a gap, but the last one in a row or column needs none, so one gap is
    // subtracted.
    const glm::vec2 scales = container.GetSize() / (cell * glm::vec2(std::min(count, inRow), rows) - gap);
    container.SetLocalScale(glm::vec3(std::min({scales.x, scales.y, largestScale})));
}

}  // namespace ui
