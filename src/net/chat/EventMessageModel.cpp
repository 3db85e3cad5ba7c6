/*
 * Builds the text of an event row when it is asked for, from the term and the values kept since
 * parsing.
 */
#include "net/chat/EventMessageModel.h"

#include "base/text/Words.h"
#include "net/chat/Extensions.h"

namespace net {

EventMessageModel::EventMessageModel(std::string_view id, base::DateTime dateTime,
                                     EnumTypeChannel typeChannel, std::string localizeKey,
                                     std::vector<Value> values)
    : BaseChatMessageModel(id, dateTime, typeChannel),
      localizeKey(std::move(localizeKey)),
      values(std::move(values)) {}

std::string EventMessageModel::MakeText() const {
    std::string text = Extensions::GetMessage(localizeKey);
    // Terms are translated and put in lower case. Other values may be names chosen by players, so
    // their tags are broken.
    for (const auto& [key, value, isTerm] : values)
        base::ReplaceAll(text, key,
                         isTerm ? Extensions::ToLower(Extensions::GetMessage(value)) : BreakTags(value));
    return text;
}

}  // namespace net
