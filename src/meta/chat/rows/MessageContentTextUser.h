#pragma once

#include "engine/text/Text.h"

namespace meta {

// The text of a message, whose last line leaves room for the time if it can.
class MessageContentTextUser : public engine::RectComponent {
public:
    // One to three emoji without anything else are large.
    void SetText(const std::string& text, int32_t emojiCount);
    // The room that it takes, at most so wide. The time's width is 0 when that stands elsewhere; a button at
    // the upper right corner is to be left free.
    glm::vec2 CalculatePreffered(float maxWidth, float timeWidth, bool hasButton);

private:
    engine::Ref<engine::Text> message;
    float baseFontSize = 44;
    bool onlyEmojies = false;

    ENGINE_CLASS(MessageContentTextUser, (engine::RectComponent), (message, baseFontSize))
};

}  // namespace meta
