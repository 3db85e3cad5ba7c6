#pragma once

#include "engine/canvas/Image.h"
#include "engine/text/Text.h"
#include "net/chat/UserMessageModel.h"

namespace meta {

// When a message was written, and how far an own one has come: a grey tick when it was sent, two when the
// other one has got it, green when he has read it.
class MessageTimeAndNotifilcation : public engine::RectComponent {
public:
    void SetTime(base::DateTime time);
    void SetNotificationDelivery(net::UserMessageModel::EnumTypeDelivery mark);
    float GetWidth() const;

private:
    engine::Ref<engine::Text> timeText;
    // Right of the text.
    engine::Ref<engine::RectTransform> ticks;
    engine::Ref<engine::Image> ArrowNotifilcationLeft, ArrowNotifilcationRight;

    ENGINE_CLASS(MessageTimeAndNotifilcation, (engine::RectComponent),
                 (timeText, ticks, ArrowNotifilcationLeft, ArrowNotifilcationRight))
};

}  // namespace meta
