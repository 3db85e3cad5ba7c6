#pragma once

#include "meta/rankings/RecyclingScrollView.h"

namespace meta {

// Where the player's own row is shown.
enum class TypeEntryItem {
    None,   // not decided yet
    Entry,  // in the list itself
    Upper,  // a copy is pinned to an edge
    Lower,
    Hide  // the player isn't in the list
};

// Pins a copy of the player's own row to the upper or lower edge of a ranking while the row is out of view.
class AttachmentHeader : public engine::RectComponent {
public:
    // Call this once for each list, after RecyclingScrollView::Init().
    void InitWithSameItemViewsHolder(RecyclingScrollView& list, LeaderboardBaseItem& itemTemplate);
    bool IsInitialized() const { return bool(list); }
    // Updates the copy when the list has a new model.
    void UpdateModel();
    TypeEntryItem GetState() const { return state; }

private:
    void Follow();
    TypeEntryItem Find() const;

    engine::Ref<RecyclingScrollView> list;
    engine::Ref<LeaderboardBaseItem> copy;
    TypeEntryItem state = TypeEntryItem::None;

    ENGINE_CLASS(AttachmentHeader, (engine::RectComponent))
};

}  // namespace meta
