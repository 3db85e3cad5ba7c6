#pragma once

#include "engine/core/Event.h"

namespace net {

// What the push message was about that brought the player here. Whoever receives it says so, and the place
// that it leads to cleans up.
struct OpenedPush {
    static inline bool isReceived = false;
    static inline bool isAboutChat = false;
    static inline bool isAboutSupportDesk = false;
    static inline bool isAboutClanBoss = false;
    // The player has opened one: while he is logged in, he is led there at once.
    static inline engine::Event<> eventOpened;

    static bool IsKnown() { return isAboutChat || isAboutSupportDesk || isAboutClanBoss; }
    static void Clean() { isAboutChat = isAboutSupportDesk = isAboutClanBoss = false; }
};

}  // namespace net
