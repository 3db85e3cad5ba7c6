/*
 * Shows a game message or, if the model is no event, the date of the row, and fits the bubble to
 * it. An event with a time gets another color, a time line and the full width. UpdateViews must
 * run before UpdateSize, which measures the text and checks whether the time is active.
 */
#include "meta/chat/rows/EventMessageVH.h"

#include <algorithm>

#include "engine/types/DefineType.h"
#include "foundation/SceneHelpers.h"
#include "net/chat/EventMessageModel.h"
#include "net/chat/Extensions.h"
#include "ui/emoji/EmojiAssetManager.h"

namespace meta {

ENGINE_TYPE(EventMessageVH);

void EventMessageVH::UpdateViews(const net::MessageRow& row) {
    BaseMessageVH::UpdateViews(row);
    // The row is reused, and its last date may have been hidden under the pinned one.
    SetVisibleMyItemInList(true);
    const auto* const event = dynamic_cast<const net::EventMessageModel*>(row.get());
    const bool hasTime = event && event->IsShowTime();
    constexpr engine::Color usual(0.5390625f, 0.7734375f, 0.91796875f, 1),
        important(0.99609375f, 0.9140625f, 0, 1);
    textContent->SetColor(hasTime ? important : usual);
    // Process emoji, which the names of players may contain.
    textContent->SetText(
        event ? ui::EmojiAssetManager::Instance().Process(event->MakeText()).text
              : net::Extensions::GetDateText(row->DateTime, net::Extensions::DateForm::Header));
    // Depending on the message, a tap opens a menu for a player, the rules, or the clan's tournament.
    button->interactable = event && (event->IsClickable() || hasTime);
    foundation::SetActiveIfNot(&timeAndNotification->GetSceneObject(), hasTime);
    if (hasTime) timeAndNotification->SetTime(row->DateTime);
}

void EventMessageVH::UpdateSize() {
    constexpr float maxWidth = 1160, minWidth = 200, minHeight = 63.91f;
    constexpr float side = 40, timeHeight = 44;
    // A row 1000 wide leaves 920 for the text; from 1160 on it stays at 1080.
    const float most = std::min(GetRect().GetSize().x, maxWidth) - 2 * side;
    const glm::vec2 text = textContent->Measure(most);
    const bool hasTime = timeAndNotification->GetSceneObject().IsActive();
    // A text 50 high gets the least height of 63.91, but 50 + 59 = 109 with a time.
    const float height = std::max(text.y + (hasTime ? timeHeight + 15 : 0), minHeight);
    // Without a time the bubble hugs the text: a width of 300 gives 381, while 100 would give 181
    // and is raised to 200.
    container->SetSizeDelta({hasTime ? most + 2 * side : std::max(text.x + 2 * side + 1, minWidth), 0});
    textContent->GetRect().SetOffsetMin({side, hasTime ? timeHeight : 0});
    GetRect().SetSize(1, height);
}

}  // namespace meta
