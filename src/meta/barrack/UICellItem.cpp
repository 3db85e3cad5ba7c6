/*
 * Remembers a card and centers it in its parent by moving its anchors and pivot to the middle.
 */
#include "meta/barrack/UICellItem.h"

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(UICellItem);

void UICellItem::Set(ui::UICardBase& card) {
    currentItem = &card;
    constexpr glm::vec2 middle(0.5f);
    engine::RectTransform& rect = card.GetRect();
    rect.SetAnchorMin(middle);
    rect.SetAnchorMax(middle);
    rect.SetPivot(middle);
    rect.SetAnchoredPosition({0, 0});
}

}  // namespace meta
