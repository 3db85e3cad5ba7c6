#pragma once

#include "engine/text/Text.h"

namespace meta {

// The text of a message. Leaves space for the time in the last line if possible.
class MessageContentTextUser : public engine::RectComponent {
public:
    // A text of one to three emoji and nothing else is shown large.
    void SetText(const std::string& text, int32_t emojiCount);
    // Returns the size for a bubble of at most maxWidth. timeWidth is 0 if the time is shown elsewhere. With
    // hasButton the upper right corner stays free.
    glm::vec2 CalculatePreffered(float maxWidth, float timeWidth, bool hasButton);

private:
    engine::Ref<engine::Text> message;
    float baseFontSize = 44;
    bool onlyEmojies = false;

    ENGINE_CLASS(MessageContentTextUser, (engine::RectComponent), (message, baseFontSize))
};

}  // namespace meta
