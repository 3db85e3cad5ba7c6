/*
 * Keeps a card for each opponent and moves it between a row in a vertical list and a page in a
 * horizontal scroll view. The card and the slot at the same index belong together, and both
 * vectors grow in step and don't shrink. PlaceOf picks the row or the page by isFullMode, so the
 * flag must be set before cards are placed. An animated switch flies the cards through a temporary
 * parent and then settles them just as a switch without animation does.
 */
#include "meta/duels/DuelItemsListController.h"

#include <algorithm>

#include "engine/tweens/Shortcuts.h"
#include "engine/types/DefineType.h"
#include "net/duels/DuelData.h"

namespace meta {

ENGINE_TYPE(DuelItemsListController);

void DuelItemsListController::OnStart() {
    horizontalScrollRect->PageChanged.Add<&DuelItemsListController::PageChanged>(this);
    horizontalScrollRect->SizeChanged.Add<&DuelItemsListController::UpdateHorizontalContainerSizes>(this);
}

// ---- The cards.

void DuelItemsListController::UpdateData(const Opponents& opponents) {
    while (slots.size() < opponents.size()) CreateSlot();
    // Slots left over from a longer list are switched off and kept: after 5 opponents, an update
    // with 3 leaves indices 3 and 4 inactive.
    for (size_t i = 0; i < slots.size(); ++i) {
        const bool isUsed = i < opponents.size();
        for (engine::RectTransform* place : {slots[i].row.Get(), slots[i].page.Get()})
            place->GetSceneObject().SetActive(isUsed);
        slots[i].button->GetSceneObject().SetActive(isUsed);
        itemsList[i]->GetSceneObject().SetActive(isUsed);
        if (isUsed) itemsList[i]->UpdateData(opponents[i]);
    }
    PutLastAdFirst(opponents);
    // A flight in progress would go on moving the cards after they have been placed, so it is
    // stopped first.
    sequence.Kill();
    PlaceItems();
    UpdateContanersMode();
}

void DuelItemsListController::CreateSlot() {
    const int index = static_cast<int>(slots.size());
    Slot& slot = slots.emplace_back();
    slot.row = &engine::Instantiate(verticalItemContainerPrototype, verticalContent);
    slot.page = &engine::Instantiate(horizontalItemContainerPrototype, horizontalScrollRect->GetContent());
    slot.button = &engine::Instantiate(buttonPrototype, &buttonsContainerCanvasGroup->GetTransform());
    // The captured index stays right, because slots are neither removed nor reordered.
    slot.button->m_OnClick.Add(this, [this, index] { SetActiveItem(index); });
    itemsList.emplace_back(&engine::Instantiate(itemPrefab, slot.row));
    UpdateHorizontalContainerSizes();
}

// If the only remaining fight requires an advertisement, moves it to the top, where the player sees it.
void DuelItemsListController::PutLastAdFirst(const Opponents& opponents) {
    const auto isOpen = [](const auto& opponent) { return !opponent->HasResult(); };
    const auto last = std::ranges::find_if(opponents, isOpen);
    if (last != opponents.end() && last != opponents.begin() && (*last)->withAD &&
        std::ranges::count_if(opponents, isOpen) == 1) {
        // Two cards trade their data and stay where they are: if opponents[3] is the last open
        // one, card 0 shows it and card 3 shows opponents[0].
        itemsList.front()->UpdateData(*last);
        itemsList[static_cast<size_t>(last - opponents.begin())]->UpdateData(opponents.front());
    }
    for (size_t i = 0; i < itemsList.size(); ++i)
        itemsList[i]->clickAction = {this, [this, i] { SetMode(!isFullMode, static_cast<int>(i), true); }};
}

DuelsEnemyItem* DuelItemsListController::GetItem(std::string_view id) const {
    const auto found = std::ranges::find_if(itemsList, [&](const auto& item) {
        // A switched-off card may still hold an earlier opponent, so it doesn't count as shown.
        return item->GetSceneObject().IsActive() && item->GetDuelData()->id == id;
    });
    return found == itemsList.end() ? nullptr : found->Get();
}

// ---- Switching between list and pages.

void DuelItemsListController::SetMode(bool full, int activePage, bool animated) {
    isFullMode = full;
    sequence.Kill();
    if (full) {
        horizontalScrollRect->ChangePage(activePage, false);
        PageChanged(activePage);
    }
    if (!animated) {
        PlaceItems();
        UpdateContanersMode();
        return eventModeChanged();
    }
    constexpr float seconds = 0.35f;
    const engine::Sequence steps = engine::MakeSequence();
    for (size_t i = 0; i < itemsList.size(); ++i) {
        if (!itemsList[i]->GetSceneObject().IsActive()) continue;
        engine::RectTransform& card = itemsList[i]->GetRect();
        // A common parent takes the cards out of their rows or pages, so that they can cross both
        // layouts and be ordered among themselves.
        card.GetSceneObject().SetParent(temporaryRectTransform, true);
        // The other cards pass below the active one.
        if (static_cast<int>(i) != horizontalScrollRect->GetActivePage())
            card.GetSceneObject().SetSiblingIndex(0);
        steps.Join(engine::TweenPosition(&card, PlaceOf(i).GetPosition(), seconds));
        itemsList[i]->SetMode(full, true);
    }
    steps.Join(engine::TweenAlpha(buttonsContainerCanvasGroup, full ? 1.0f : 0.0f, seconds));
    // The groups change over when the flight ends, and listeners hear of the new mode after the
    // cards have settled.
    steps.OnComplete(this, [this] {
        PlaceItems();
        UpdateContanersMode();
        eventModeChanged();
    });
    sequence = steps;
}

void DuelItemsListController::PlaceItems() {
    for (size_t i = 0; i < itemsList.size(); ++i) {
        itemsList[i]->GetSceneObject().SetParent(&PlaceOf(i), false);
        // A flight leaves the card with some offset, which has to be cleared against the new
        // parent.
        itemsList[i]->GetRect().SetAnchoredPosition(glm::vec2(0));
        itemsList[i]->SetMode(isFullMode, false);
    }
}

// Shows either the list or the pages.
void DuelItemsListController::UpdateContanersMode() {
    // Alpha alone would leave an invisible group catching clicks meant for the other layout.
    const auto show = [](engine::CanvasGroup& group, bool isShown) {
        group.SetAlpha(isShown ? 1.0f : 0.0f);
        group.SetBlocksRaycasts(isShown);
        group.SetInteractable(isShown);
    };
    show(*verticalGroup, !isFullMode);
    show(*horizontalGroup, isFullMode);
    show(*buttonsContainerCanvasGroup, isFullMode);
}

void DuelItemsListController::PageChanged(int index) {
    constexpr float dotSize = 24;
    // There may be no slot for the page, such as for page 0 before the first opponents arrive.
    if (index < 0 || index >= static_cast<int>(slots.size())) return;
    for (int i = 0; i < static_cast<int>(slots.size()); ++i)
        slots[i].button->GetRect().SetSizeDelta(glm::vec2(i == index ? 2 * dotSize : dotSize));
}

void DuelItemsListController::UpdateHorizontalContainerSizes() {
    // A page takes the size of the view, so that one card at a time fills it. New slots need this
    // as much as a resized view does.
    const glm::vec2 view = horizontalScrollRect->GetViewRect().GetSize();
    for (const Slot& slot : slots) slot.page->SetSizeDelta(view);
    for (const auto& item : itemsList) item->SetFullSize(itemSizeRectTransform->GetSize());
}

}  // namespace meta
