#pragma once

#include <functional>
#include <vector>

#include "net/services/IPushService.h"

namespace net {

// Stands in for a phone's push messages: they come from whoever tries the game.
class ScriptedPushes : public IPushService {
public:
    static ScriptedPushes& Get();

    // With another token each time.
    void Start(IPushListener& listener) override;
    // A message about such an action has come, or was tapped. Before the start it waits.
    void Push(std::string_view action, bool isTapped);

private:
    IPushListener* listener = nullptr;
    std::vector<std::function<void(IPushListener&)>> waiting;
};

}  // namespace net
