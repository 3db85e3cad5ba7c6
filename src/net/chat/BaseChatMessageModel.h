#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "base/text/DateTime.h"

namespace net {

// A row of a channel. An instance of this base class stands for a message that this client can't show.
class BaseChatMessageModel {
public:
    enum class EnumTypeChannel { None, Main, Clan, Private = 4 };

    explicit BaseChatMessageModel(std::string_view id, base::DateTime dateTime = base::MinDateTime,
                                  EnumTypeChannel typeChannel = EnumTypeChannel::None);
    BaseChatMessageModel(const BaseChatMessageModel&) = delete;
    BaseChatMessageModel& operator=(const BaseChatMessageModel&) = delete;
    virtual ~BaseChatMessageModel() = default;

    // Whether the client added this row: a date, a gap, or the label above unread messages.
    bool IsFake() const { return isFake; }
    void SetFake() { isFake = true; }

    const std::string& GetOriginalMessage() const { return originalMessage; }
    void SetOriginalMessage(std::string text);
    // The text to show: the player's own markup is disabled, and emoji are replaced by pictures.
    const std::string& GetPrepareMessage() const {
        return prepareMessageCached.empty() ? originalMessage : prepareMessageCached;
    }
    void SetPrepareMessage(std::string text);

    const std::string ID;
    // The id as a number; 0 if it isn't one.
    const int64_t IndexNumber;
    const base::DateTime DateTime;
    const EnumTypeChannel TypeChannel;
    bool IsMy = false;
    // False if the message above is by the same player.
    bool IsFirstSameID = true;
    // The day of the row, as returned by Extensions::GetDayKey().
    int32_t hash = 0;

protected:
    virtual std::string BreakRichTextTags(const std::string& text) const { return text; }

private:
    bool isFake = false;
    std::string originalMessage;
    std::string prepareMessageCached;
};

// Parses the id of a message. Newer messages have higher ids. Returns 0 if the string isn't a number.
int64_t ToIndexNumber(std::string_view id);

using MessageRow = std::shared_ptr<BaseChatMessageModel>;

enum class TypeSpacingMessage { None, DateAndEvent, GroupMessage, Message };

// The gap between two rows.
class SpacingMessageModel : public BaseChatMessageModel {
public:
    SpacingMessageModel(TypeSpacingMessage type, std::string_view id, int32_t day);

    // The height of the gap.
    float GetSpacing() const;

    TypeSpacingMessage type;
};

// Changes the text so that no "<" begins a tag.
std::string BreakTags(const std::string& text);

}  // namespace net
