#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "net/chat/UserMessageModel.h"

namespace meta {

// The time of a message. The player's own messages also show their delivery: one grey tick when sent, two
// when delivered, two green ones when read.
class MessageTimeAndNotifilcation : public engine::RectComponent {
public:
    void SetTime(base::DateTime time);
    void SetNotificationDelivery(net::UserMessageModel::EnumTypeDelivery mark);
    float GetWidth() const;

private:
    engine::Ref<engine::Text> timeText;
    // Shown to the right of the time.
    engine::Ref<engine::RectTransform> ticks;
    engine::Ref<engine::Image> ArrowNotifilcationLeft, ArrowNotifilcationRight;

    ENGINE_CLASS(MessageTimeAndNotifilcation, (engine::RectComponent),
                 (timeText, ticks, ArrowNotifilcationLeft, ArrowNotifilcationRight))
};

}  // namespace meta
