/*
 * Holds the basic data of chat rows and breaks rich text tags in messages, so that they aren't
 * read as markup.
 */
#include "net/chat/BaseChatMessageModel.h"

#include "base/text/ParseNumber.h"

namespace net {
namespace {

// Whether a "<" is followed by a ">" on the same line.
bool HasTag(std::string_view text) {
    bool isOpen = false;
    for (const char letter : text) {
        // "<b>" counts as a tag; "a > b" doesn't, nor does a "<" whose ">" comes after a line
        // break.
        if (letter == '>' && isOpen) return true;
        if (letter == '<') isOpen = true;
        if (letter == '\n') isOpen = false;
    }
    return false;
}

}  // namespace

int64_t ToIndexNumber(std::string_view id) { return base::ParseNumber<int64_t>(id).value_or(0); }

BaseChatMessageModel::BaseChatMessageModel(std::string_view id, base::DateTime dateTime,
                                           EnumTypeChannel typeChannel)
    : ID(id), IndexNumber(ToIndexNumber(id)), DateTime(dateTime), TypeChannel(typeChannel) {}

void BaseChatMessageModel::SetOriginalMessage(std::string text) {
    if (text == originalMessage) return;
    originalMessage = std::move(text);
    // originalMessage must be set by now, because SetPrepareMessage() compares the new text with
    // it.
    SetPrepareMessage(BreakRichTextTags(originalMessage));
}

// Only stores the prepared text if it differs from the original: a channel has thousands of messages.
void BaseChatMessageModel::SetPrepareMessage(std::string text) {
    prepareMessageCached = text == originalMessage ? std::string() : std::move(text);
}

SpacingMessageModel::SpacingMessageModel(TypeSpacingMessage type, std::string_view id, int32_t day)
    : BaseChatMessageModel(id), type(type) {
    hash = day;
    SetFake();
}

float SpacingMessageModel::GetSpacing() const {
    constexpr float heights[] = {0, 47, 27, 5};
    // The type is used as an index, so its values must run from 0 to 3 in the order of these
    // heights.
    return heights[static_cast<size_t>(type)];
}

std::string BreakTags(const std::string& text) {
    if (!HasTag(text)) return text;
    std::string broken;
    for (const char letter : text) {
        broken += letter;
        // Puts an invisible piece between "<" and the tag's name: "<b>" becomes "<<size=0>
        // </size>b>". Once the text has one tag, each "<" in it is treated this way.
        if (letter == '<') broken += "<size=0> </size>";
    }
    return broken;
}

}  // namespace net
