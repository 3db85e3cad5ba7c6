#pragma once

#include "engine/scroll/RecyclingList.h"
#include "meta/chat/rows/EventMessageVH.h"
#include "net/chat/Messages.h"

namespace meta {

// Keeps the day of what is in view at the upper edge of a channel's list. The next day pushes it away.
class AttachmentChatHeader : public engine::RectComponent {
public:
    void Init(engine::RecyclingList& newList, EventMessageVH& itemTemplate);
    // The channel that the list shows, or none.
    void SetMessages(std::shared_ptr<net::ChatData::Messages> newMessages);
    void UpdateCustom();

private:
    struct Place {
        std::shared_ptr<net::DateMessageModel> day;
        // From the upper edge of the view.
        float inset = 0;
        // Which row of the list it covers, or -1.
        int covered = -1;
    };
    Place Find() const;

    engine::Ref<engine::RecyclingList> list;
    engine::Ref<EventMessageVH> header;
    std::shared_ptr<net::ChatData::Messages> messages;

    ENGINE_CLASS(AttachmentChatHeader, (engine::RectComponent))
};

// The row of a channel's list in a holder.
BaseMessageVH& GetMessageRow(const engine::RowHolder& holder);

}  // namespace meta
