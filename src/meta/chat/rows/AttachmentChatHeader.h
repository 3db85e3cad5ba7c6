#pragma once

#include "engine/scroll/RecyclingList.h"
#include "meta/chat/rows/EventMessageVH.h"
#include "net/chat/Messages.h"

namespace meta {

// Pins the date of the messages in view to the upper edge of a channel's list. The next date pushes it away.
class AttachmentChatHeader : public engine::RectComponent {
public:
    void Init(engine::RecyclingList& newList, EventMessageVH& itemTemplate);
    // Sets the messages of the channel that the list shows; null if it shows none.
    void SetMessages(std::shared_ptr<net::ChatData::Messages> newMessages);
    // Moves the pinned date with the list. Unless "redraws" is set, its text only changes with the day shown.
    void UpdateCustom(bool redraws = false);

private:
    struct Place {
        std::shared_ptr<net::DateMessageModel> day;
        // The distance of the pinned date from the upper edge of the view.
        float inset = 0;
        // The index of the row that the pinned date covers, or -1.
        int covered = -1;
    };
    Place Find() const;

    engine::Ref<engine::RecyclingList> list;
    engine::Ref<EventMessageVH> header;
    std::shared_ptr<net::ChatData::Messages> messages;

    ENGINE_CLASS(AttachmentChatHeader, (engine::RectComponent))
};

// Returns the message row of a holder, which must belong to a channel's list.
BaseMessageVH& GetMessageRow(const engine::RowHolder& holder);

}  // namespace meta
