#include "meta/chat/rows/MessageContentTextUser.h"

#include <algorithm>

#include "engine/types/DefineType.h"

namespace meta {

ENGINE_TYPE(MessageContentTextUser);

void MessageContentTextUser::SetText(const std::string& text, int32_t emojiCount) {
    constexpr float sizes[] = {128, 108, 88};
    onlyEmojies = emojiCount >= 1 && emojiCount <= 3;
    message->SetText(text);
    message->SetFontSize(onlyEmojies ? sizes[emojiCount - 1] : baseFontSize);
    message->SetAlignment(onlyEmojies ? engine::TextAlignment::Center : engine::TextAlignment::Left);
}

glm::vec2 MessageContentTextUser::CalculatePreffered(float maxWidth, float timeWidth, bool hasButton) {
    constexpr float additionalHeightForTimer = 40;
    constexpr float SPACING_BETWEEN_TEXT_AND_DATE = 5;
    constexpr float translateButtonWidth = 60.5f;
    constexpr float LINE_HEIGHT = 50;
    const float margin = hasButton ? translateButtonWidth : 0;
    message->SetMargins({0, 0, margin, 0});
    // The text wraps at the width of the widest bubble.
    GetRect().SetSize(0, maxWidth);
    glm::vec2 size = message->Measure(maxWidth);
    if (timeWidth > 0 && onlyEmojies) {
        size.y += additionalHeightForTimer;
    } else if (timeWidth > 0) {
        const float needed = timeWidth + SPACING_BETWEEN_TEXT_AND_DATE;
        const int lines = message->GetLineCount();
        const float last = lines > 0 ? message->GetLineRect(lines - 1).width : 0;
        const bool hasRoom = maxWidth - margin - last >= needed;
        if (!hasRoom) {
            size.x = maxWidth;
        } else if (lines > 1 || !hasButton) {
            size.x += needed;
        }
        // Put the time on a line of its own if the last line has no room, or if the button would cover it.
        if (!hasRoom || (lines == 1 && hasButton)) size.y += additionalHeightForTimer;
    }
    return {std::min(size.x, maxWidth), std::max(size.y, LINE_HEIGHT)};
}

}  // namespace meta
