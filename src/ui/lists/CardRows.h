#pragma once

#include <vector>

#include "engine/canvas/RectTransform.h"

namespace ui {

// Places cards of equal size in centered rows in the middle of their container. Scales the container so that
// all rows fit into its size, but never above largestScale.
void PlaceInRows(engine::RectTransform& container,
                 const std::vector<engine::Ref<engine::RectTransform>>& cards, int inRow, float gap,
                 float largestScale);

}  // namespace ui
