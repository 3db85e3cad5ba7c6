/*
 * Clones a row once and, whenever the list scrolls, works out where the player's own row is. Find
 * derives the state from the row's insets, and Follow applies it to both the row and the copy. The
 * list is null until InitWithSameItemViewsHolder has run, and only UpdateModel tests for that.
 */
#include "meta/rankings/AttachmentHeader.h"

#include "engine/types/DefineType.h"

namespace meta {

using engine::ListEnd;
using enum TypeEntryItem;

ENGINE_TYPE(AttachmentHeader);

void AttachmentHeader::InitWithSameItemViewsHolder(RecyclingScrollView& newList,
                                                   LeaderboardBaseItem& itemTemplate) {
    list = &newList;
    copy = &engine::Instantiate(engine::Ref(&itemTemplate), &GetSceneObject());
    copy->GetSceneObject().name = "Header 0";
    copy->GetSceneObject().SetActive(false);
    list->valueChanged.Add(this, [this](const glm::vec2&) { Follow(); });
}

void AttachmentHeader::UpdateModel() {
    if (!list) return;
    const net::ModelItem* const my = list->GetModel().GetMy();
    if (my) copy->UpdateData(*my);
    // Find never returns None, so Follow sees a change and places the copy anew.
    state = None;
    Follow();
}

TypeEntryItem AttachmentHeader::Find() const {
    const int my = list->GetModel().indexOrderMyModelInList;
    if (my < 0 || list->GetHolders().empty()) return Hide;
    // A negative inset pins the copy, while 0 still counts as in view. The start is tested first,
    // so Upper wins if both insets are negative.
    if (list->GetItemInset(my, ListEnd::Start) < 0) return Upper;
    return list->GetItemInset(my, ListEnd::Finish) < 0 ? Lower : Entry;
}

void AttachmentHeader::Follow() {
    const TypeEntryItem next = Find();
    // Repeat this even if the state is the same, because the list shows the row again whenever it rebinds it.
    list->SetVisibleMyItemInList(next == Entry);
    if (next == state) return;
    state = next;
    const bool isPinned = state == Upper || state == Lower;
    copy->GetSceneObject().SetActive(isPinned);
    if (!isPinned) return;
    // Makes the copy as wide as the rows.
    engine::RectTransform& rect = copy->GetRect();
    const engine::RectTransform& rows = *list->GetContent();
    rect.SetSizeDelta({rows.GetSizeDelta().x, rect.GetSizeDelta().y});
    // Anchors and pivot share this edge, so an offset of 0 puts the copy flush against it.
    const float edge = state == Upper ? 1.0f : 0.0f;
    rect.SetAnchorMin({rect.GetAnchorMin().x, edge});
    rect.SetAnchorMax({rect.GetAnchorMax().x, edge});
    rect.SetPivot({rect.GetPivot().x, edge});
    rect.SetAnchoredPosition({rows.GetAnchoredPosition().x, 0});
}

}  // namespace meta
