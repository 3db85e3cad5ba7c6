/*
 * Shows the time of a message and, where the layout has them, two ticks for its delivery. The
 * right offset of the time text doubles as the record of the room that the ticks take, which
 * GetWidth reads back.
 */
#include "meta/chat/rows/MessageTimeAndNotifilcation.h"

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "net/chat/Extensions.h"

namespace meta {

ENGINE_TYPE(MessageTimeAndNotifilcation);

void MessageTimeAndNotifilcation::SetTime(base::DateTime time) {
    timeText->SetText(net::Extensions::GetTimeText(time));
}

void MessageTimeAndNotifilcation::SetNotificationDelivery(net::UserMessageModel::EnumTypeDelivery mark) {
    using enum net::UserMessageModel::EnumTypeDelivery;
    constexpr engine::Color grey(0.609375f, 0.609375f, 0.609375f, 1);
    constexpr engine::Color green(0.27734375f, 0.5546875f, 0.27734375f, 1);
    // Rows without ticks keep the time text as it was laid out.
    if (!ticks) return;
    foundation::SetActiveIfNot(&ticks->GetSceneObject(), mark != None);
    ArrowNotifilcationLeft->SetColor(mark == Read ? green : grey);
    ArrowNotifilcationRight->SetColor(mark == Read ? green : grey);
    // Follows SetColor, whose colors are opaque; a message that is just sent shows one tick.
    ArrowNotifilcationRight->SetAlpha(mark == Send ? 0 : 1);
    const float width = mark == None ? 0 : ticks->GetSize().x;
    timeText->GetRect().SetOffsetMax({-width, timeText->GetRect().GetOffsetMax().y});
}

float MessageTimeAndNotifilcation::GetWidth() const {
    // The offset is negative, so subtracting adds the ticks: a text of 80 and an offset of -40
    // make 120.
    return timeText->Measure().x - timeText->GetRect().GetOffsetMax().x;
}

}  // namespace meta
