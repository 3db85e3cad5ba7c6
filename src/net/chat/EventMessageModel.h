#pragma once

#include <vector>

#include "net/chat/BaseChatMessageModel.h"

namespace net {

// What the game itself tells: a text of a term with values in it.
class EventMessageModel : public BaseChatMessageModel {
public:
    struct Value {
        // As it stands in the text: "{actor}".
        std::string key;
        std::string text;
        // It is looked up. What players chose themselves never is.
        bool isTerm = false;
    };

    EventMessageModel(std::string_view id, base::DateTime dateTime, EnumTypeChannel typeChannel,
                      std::string localizeKey, std::vector<Value> values = {});

    // In the player's language; a player's own markup and emoji are still as he wrote them.
    std::string MakeText() const;
    virtual bool IsShowTime() const { return false; }

    // Whom the row's menu is about; it has none without him.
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

// Above the first message of a day.
class DateMessageModel : public BaseChatMessageModel {
public:
    DateMessageModel(std::string_view id, base::DateTime dateTime, int32_t day)
        : BaseChatMessageModel(id, dateTime) {
        hash = day;
        SetFake();
    }
};

}  // namespace net
