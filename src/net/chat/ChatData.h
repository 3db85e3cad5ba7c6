#pragma once

#include <map>

#include "base/json/JsonValue.h"
#include "net/chat/BaseChatMessageModel.h"

// What the server sends of the chat, and what isn't sent yet.
namespace net::ChatData {

// A message as it is to be shown. What this client doesn't know, or can't name the author of, gives a bare
// row. One above the player's read mark may celebrate him.
MessageRow Parse(const base::JsonValue& data, BaseChatMessageModel::EnumTypeChannel channel,
                 int64_t lastRead);

// The unsent text of each channel.
class BufferInputContainer {
public:
    const std::string& GetBuffer(const std::string& channelName) { return bufferInput[channelName]; }
    void SetBuffer(const std::string& channelName, std::string value) {
        bufferInput[channelName] = std::move(value);
    }
    void ClearBuffer(const std::string& channelName) { bufferInput.erase(channelName); }

private:
    std::map<std::string, std::string> bufferInput;
};

}  // namespace net::ChatData
