/*
 * Shows a row of cards with the active one in front, moved by a scroll view whose content only
 * provides the pages. RecreateContent() replaces the cards, and UpdateData() then refreshes them,
 * sets the page limits and scrolls to a page. UpdateView() derives each card's position, scale and
 * opacity from the scroll position, so it must run after that position or the cards change.
 */
#include "widgets/lists/SwipeListControl.h"

#include <algorithm>
#include <cmath>

#include "engine/input/ScreenPoints.h"
#include "engine/types/DefineType.h"

namespace widgets {

ENGINE_TYPE(SwipeListControlItem);
ENGINE_TYPE(SwipeListControl);

void SwipeListControlItem::Set(float opacity, bool interactable) {
    canvasGroup->SetAlpha(opacity);
    // A card that isn't interactable lets taps through to whatever lies behind it.
    canvasGroup->SetBlocksRaycasts(interactable);
    canvasGroup->SetInteractable(interactable);
}

void SwipeListControl::OnStart() {
    scrollSnap->PositionChanged.Add<&SwipeListControl::HandlePosition>(this);
    scrollSnap->PageChangedFix.Add<&SwipeListControl::HandlePage>(this);
    scrollSnap->Clicked.Add<&SwipeListControl::HandlerClicked>(this);
    // Must be set before RecreateContent(), because UpdateData() does nothing until then.
    isStarted = true;
    RecreateContent();
}

void SwipeListControl::RecreateContent() {
    ClearContent();
    CreateContent();
    UpdateData(true);
}

void SwipeListControl::ClearContent() {
    // The list is emptied before the cards are destroyed, so it never holds a card that is on its
    // way out.
    for (const auto& item : std::exchange(items, {}))
        if (item) engine::Destroy(&item->GetSceneObject());
}

// The player scrolls an empty content with a page for each card. UpdateView() then places the cards to match.
void SwipeListControl::CreateContent() {
    SetParameters();
    for (int i = 0; i < parameters.pageCount; i++) {
        items.emplace_back(&engine::Instantiate(swipeListControlItemTemplate, view));
        items.back()->clickEvent = ClickedOnItem;
        items.back()->GetSceneObject().SetActive(true);
    }
    // Anchors are fractions of the parent, so a maximum of 5 stretches the content to the fifth
    // view width, for 5 pages.
    scrollSnap->GetContent()->SetAnchorMax({static_cast<float>(parameters.pageCount), 1});
}

void SwipeListControl::UpdateData(bool isScrollToDefault) {
    if (!isStarted) return;
    if (facadeUIHitBox) facadeUIHitBox->Init(*scrollSnap);
    SetParameters();
    scrollSnap->SetLimitPage(true, parameters.swapPageLimit0, parameters.swapPageLimit1);
    for (size_t i = 0; i < items.size(); i++) UpdateItemSwapeList(*items[i], static_cast<int>(i));
    isScrollToDefault ? ScrollToDefault(false) : ScrollToCursor(false);
    UpdateView();
}

void SwipeListControl::UpdateView() {
    // The scroll position in pages. At -600 in a view 300 wide it is -2, so card 2 gets page 0,
    // the middle, and card 3 gets page 1.
    const float way =
        scrollSnap->GetContent()->GetAnchoredPosition().x / scrollSnap->GetViewRect().GetSize().x;
    for (int i = 0; i < static_cast<int>(items.size()); i++) {
        if (i < parameters.firstVisibleItemIndex)
            items[i]->Set(0, false);
        else
            Place(*items[i], static_cast<float>(i) + way, i == GetActivePage());
    }
}

void SwipeListControl::Place(SwipeListControlItem& item, float page, bool isActive) const {
    const float far = std::abs(page);
    // A parabola that is 0 in the middle and 1 one page away. It peaks at X_POSITION_RATIO pages,
    // after which cards move back inwards. With a ratio of 2, cards 1, 2 and 3 pages away get 1,
    // 4/3 and 1. The ratio must not be 0.5, which would divide by zero.
    const float curve = far * (2 * X_POSITION_RATIO - far) / (2 * X_POSITION_RATIO - 1);
    item.GetRect().SetAnchoredPosition({std::copysign(X_SIDE_OFFSET * curve, page),
                                        Y_MAIN_OFFSET - far * far * (Y_MAIN_OFFSET - Y_SIDE_OFFSET)});
    // The lower limit keeps distant cards from being mirrored by a negative scale.
    const float scale = std::clamp(MAIN_SCALE - far * (MAIN_SCALE - SIDE_SCALE), 0.0f, 100.0f);
    item.GetRect().SetLocalScale({scale, scale, 0});
    item.Set(std::clamp(MAIN_ALPHA - far * (MAIN_ALPHA - SIDE_ALPHA), 0.0f, 1.0f), isActive);
}

void SwipeListControl::ChangePage(int page, bool animated) {
    scrollSnap->ChangePage(page, animated);
    if (!animated) UpdateView();
}

void SwipeListControl::ClickSwapLeft() {
    const int page = scrollSnap->GetVisiblePage();
    // The limits are pages that can still be reached: from limit 0 itself there is no way further
    // left.
    if (page > parameters.swapPageLimit0) ChangePage(page - 1, true);
}

void SwipeListControl::ClickSwapRight() {
    const int page = scrollSnap->GetVisiblePage();
    if (page < parameters.swapPageLimit1) ChangePage(page + 1, true);
}

// A tap beside the middle card turns a page.
void SwipeListControl::HandlerClicked(engine::PointerEvent& event) {
    const engine::RectTransform& viewport = scrollSnap->GetViewRect();
    const auto point = engine::ScreenPointToLocal(viewport, event.position, event.pressCamera.Get());
    if (!point) return;
    const glm::vec2 size = viewport.GetSize(), place = *point - viewport.GetRect().GetCenter();
    // Ignores taps in the top quarter of the viewport and above it, as place is measured from the
    // center.
    if (place.y > size.y / 4) return;
    // Only taps at or beyond the viewport's sides turn a page. With a width of 400, x from 200
    // goes right, x up to -200 goes left, and anything between does nothing.
    if (place.x >= size.x / 2) ClickSwapRight();
    if (place.x <= -size.x / 2) ClickSwapLeft();
}

}  // namespace widgets
