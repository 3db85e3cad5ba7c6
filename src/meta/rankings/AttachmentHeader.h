#pragma once

#include "meta/rankings/RecyclingScrollView.h"

namespace meta {

// Where the player's own row is shown.
enum class TypeEntryItem {
    None,   // not decided yet
    Entry,  // in the list itself
    Upper,  // a copy is pinned to an edge
    Lower,
    Hide  // there is none
};

// Lies over the view of a ranking, and pins a copy of the player's own row to the edge behind which that is.
class AttachmentHeader : public engine::RectComponent {
public:
    // Once for each list, and after it has its template.
    void InitWithSameItemViewsHolder(RecyclingScrollView& list, LeaderboardBaseItem& itemTemplate);
    bool IsInitialized() const { return bool(list); }
    // Of what the list shows now.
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
