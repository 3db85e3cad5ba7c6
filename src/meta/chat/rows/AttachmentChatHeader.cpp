/*
 * Works out from the rows in view which date to pin and where, and draws it with a separate copy
 * of the event row. Scrolling, new messages and outside calls all lead to UpdateCustom, which asks
 * Find for the place and applies it. Init must come first, since the other methods use the list
 * and the header it sets.
 */
#include "meta/chat/rows/AttachmentChatHeader.h"

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"

namespace meta {

using engine::ListEnd;

ENGINE_TYPE(AttachmentChatHeader);

BaseMessageVH& GetMessageRow(const engine::RowHolder& holder) {
    return *holder.GetRoot().GetSceneObject().FindComponent<BaseMessageVH>();
}

void AttachmentChatHeader::Init(engine::RecyclingList& newList, EventMessageVH& itemTemplate) {
    list = &newList;
    header = &engine::Instantiate(engine::Ref(&itemTemplate), &GetSceneObject());
    header->GetSceneObject().name = "Header 0";
    header->GetSceneObject().SetActive(false);
    list->valueChanged.Add(this, [this](const glm::vec2&) { UpdateCustom(); });
}

void AttachmentChatHeader::SetMessages(std::shared_ptr<net::ChatData::Messages> newMessages) {
    messages = std::move(newMessages);
    UpdateCustom();
}

AttachmentChatHeader::Place AttachmentChatHeader::Find() const {
    constexpr float height = 63.91f, pinned = 20, areaHeader = 130.91f, offsetFirstItem = 27;
    const auto& holders = list->GetHolders();
    if (!messages || holders.empty()) return {};
    const int top = holders.front()->GetItemIndex();
    if (top >= std::ssize(messages->Data())) return {};
    // At the top of the list the row with the first date is still visible, so don't pin a date.
    if (top == 0 && list->GetItemInset(0, ListEnd::Start) >= -offsetFirstItem) return {};
    // The day of the topmost row is pinned until a later date row in view takes over.
    const auto day = messages->GetDay(messages->Data()[static_cast<size_t>(top)]->hash);
    for (const auto& holder : holders) {
        const int index = holder->GetItemIndex();
        const float inset = list->GetItemInset(index, ListEnd::Start);
        // Rows this far down can't touch the pinned date yet, and the rows after them are lower
        // still.
        if (inset > areaHeader || index >= std::ssize(messages->Data())) break;
        auto next =
            std::dynamic_pointer_cast<net::DateMessageModel>(messages->Data()[static_cast<size_t>(index)]);
        // Skips messages, and dates that have left the view: at an inset of -70 the lower edge is
        // at -6.09.
        if (!next || inset + height < 0) continue;
        if (inset <= pinned) return {std::move(next), pinned, index};
        // The next date pushes the pinned one up. At an inset of 130.91 the pinned date is still
        // at 20, and at 100 it has moved to -10.91.
        return {day, inset + pinned - areaHeader, -1};
    }
    return {day, pinned, -1};
}

void AttachmentChatHeader::UpdateCustom(bool redraws) {
    const Place place = Find();
    for (const auto& holder : list->GetHolders()) {
        BaseMessageVH& row = GetMessageRow(*holder);
        // Runs even if no date is pinned, so that a date row hidden earlier appears again; -1
        // matches no row.
        if (dynamic_cast<const net::DateMessageModel*>(row.GetModel().get()))
            row.SetVisibleMyItemInList(holder->GetItemIndex() != place.covered);
    }
    foundation::SetActiveIfNot(&header->GetSceneObject(), place.day != nullptr);
    if (!place.day) return;
    if (redraws || header->GetModel() != place.day) {
        header->UpdateViews(place.day);
        header->UpdateSize();
    }
    // Insets grow downwards but positions grow upwards, hence the minus.
    header->GetRect().SetAnchoredPosition({0, -place.inset});
}

}  // namespace meta
