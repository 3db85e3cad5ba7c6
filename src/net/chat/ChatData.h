#pragma once

#include <map>

#include "base/json/JsonValue.h"
#include "net/chat/BaseChatMessageModel.h"

// Parses the server's chat messages, and keeps texts that haven't been sent yet.
namespace net::ChatData {

// Parses a message. Unknown types and unknown authors result in a plain BaseChatMessageModel. A message newer
// than lastRead may open a screen that shows the player's new rank.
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
