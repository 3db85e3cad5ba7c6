#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "base/text/DateTime.h"

namespace net {

// A row of a channel, as its list shows them from the oldest to the newest. A bare one stands for a message
// that this client can't show.
class BaseChatMessageModel {
public:
    enum class EnumTypeChannel { None, Main, Clan, Private = 4 };

    explicit BaseChatMessageModel(std::string_view id, base::DateTime dateTime = base::MinDateTime,
                                  EnumTypeChannel typeChannel = EnumTypeChannel::None);
    BaseChatMessageModel(const BaseChatMessageModel&) = delete;
    BaseChatMessageModel& operator=(const BaseChatMessageModel&) = delete;
    virtual ~BaseChatMessageModel() = default;

    // The client put it there: a day, a gap, or the line above unread messages.
    bool IsFake() const { return isFake; }
    void SetFake() { isFake = true; }

    const std::string& GetOriginalMessage() const { return originalMessage; }
    void SetOriginalMessage(std::string text);
    // What is to be shown: without a player's own markup, and with pictures for emoji.
    const std::string& GetPrepareMessage() const {
        return prepareMessageCached.empty() ? originalMessage : prepareMessageCached;
    }
    void SetPrepareMessage(std::string text);

    const std::string ID;
    // The id as a number, or 0.
    const int64_t IndexNumber;
    const base::DateTime DateTime;
    const EnumTypeChannel TypeChannel;
    bool IsMy = false;
    // It doesn't go on with what the same player wrote above.
    bool IsFirstSameID = true;
    // The day that it belongs to, as Extensions::GetDayKey writes it.
    int32_t hash = 0;

protected:
    virtual std::string BreakRichTextTags(const std::string& text) const { return text; }

private:
    bool isFake = false;
    std::string originalMessage;
    std::string prepareMessageCached;
};

// Ids and marks are numbers that rise with time; 0 for anything else.
int64_t ToIndexNumber(std::string_view id);

using MessageRow = std::shared_ptr<BaseChatMessageModel>;

enum class TypeSpacingMessage { None, DateAndEvent, GroupMessage, Message };

// The gap between two rows.
class SpacingMessageModel : public BaseChatMessageModel {
public:
    SpacingMessageModel(TypeSpacingMessage type, std::string_view id, int32_t day);

    // Its height.
    float GetSpacing() const;

    TypeSpacingMessage type;
};

// A text in which no "<" begins a tag.
std::string BreakTags(const std::string& text);

}  // namespace net
