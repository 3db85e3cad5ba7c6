#pragma once

#include <functional>
#include <vector>

#include "net/services/IPushService.h"

namespace net {

// Simulates the push messages of a phone. A script sends them.
class ScriptedPushes : public IPushService {
public:
    static ScriptedPushes& Get();

    // Registers a new random token each time.
    void Start(IPushListener& listener) override;
    // Simulates a message with this action that arrives or is tapped. Queued until Start() is called.
    void Push(std::string_view action, bool isTapped);

private:
    IPushListener* listener = nullptr;
    std::vector<std::function<void(IPushListener&)>> waiting;
};

}  // namespace net
