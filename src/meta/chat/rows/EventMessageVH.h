#pragma once

#include "engine/text/Text.h"
#include "meta/chat/rows/BaseMessageVH.h"
#include "meta/chat/rows/MessageButton.h"
#include "meta/chat/rows/MessageTimeAndNotifilcation.h"

namespace meta {

// A centered line with a date or a message from the game itself.
class EventMessageVH : public BaseMessageVH {
public:
    void UpdateViews(const net::MessageRow& row) override;
    void UpdateSize() override;

private:
    engine::Ref<engine::Text> textContent;
    engine::Ref<MessageTimeAndNotifilcation> timeAndNotification;
    engine::Ref<MessageButton> button;

    ENGINE_CLASS(EventMessageVH, (BaseMessageVH), (textContent, timeAndNotification, button))
};

}  // namespace meta
