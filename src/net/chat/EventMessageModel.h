#pragma once

#include <vector>

#include "net/chat/BaseChatMessageModel.h"

namespace net {

// A message of the game itself: a localised text with placeholders.
class EventMessageModel : public BaseChatMessageModel {
public:
    struct Value {
        // The placeholder in the text, such as "{actor}".
        std::string key;
        std::string text;
        // Whether the text is a term to translate. Never set for names that players have chosen.
        bool isTerm = false;
    };

    EventMessageModel(std::string_view id, base::DateTime dateTime, EnumTypeChannel typeChannel,
                      std::string localizeKey, std::vector<Value> values = {});

    // Returns the text in the player's language. Emoji aren't replaced by pictures yet.
    std::string MakeText() const;
    virtual bool IsShowTime() const { return false; }

    // The player whose menu opens when the row is tapped. If this is empty, taps do nothing.
    std::string actorID;
    bool IsClickable() const { return !actorID.empty(); }

private:
    const std::string localizeKey;
    const std::vector<Value> values;
};

class BanUserEventMessageModel : public EventMessageModel {
public:
    using EventMessageModel::EventMessageModel;
    bool IsShowTime() const override { return true; }
};

class TournamentEventMessageModel : public EventMessageModel {
public:
    using EventMessageModel::EventMessageModel;
    bool IsShowTime() const override { return true; }
};

// The date above the first message of a day.
class DateMessageModel : public BaseChatMessageModel {
public:
    DateMessageModel(std::string_view id, base::DateTime dateTime, int32_t day)
        : BaseChatMessageModel(id, dateTime) {
        hash = day;
        SetFake();
    }
};

}  // namespace net
