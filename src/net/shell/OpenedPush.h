#pragma once

#include "engine/core/Event.h"

namespace net {

// The topic of the push message that the player has opened. Set by AnalyticsPushListener, and reset by the
// screen to which it leads.
struct OpenedPush {
    static inline bool isReceived = false;
    static inline bool isAboutChat = false;
    static inline bool isAboutSupportDesk = false;
    static inline bool isAboutClanBoss = false;
    // Raised when the player opens a push message. MainController then leads the player to its topic.
    static inline engine::Event<> eventOpened;

    static bool IsKnown() { return isAboutChat || isAboutSupportDesk || isAboutClanBoss; }
    static void Clean() { isAboutChat = isAboutSupportDesk = isAboutClanBoss = false; }
};

}  // namespace net
