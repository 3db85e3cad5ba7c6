#pragma once

#include <string>

#include "engine/core/Event.h"

namespace shell {

// Assets that don't come with the game. Their catalogues are listed below the base address, each with its
// version: { "content": 3 }.
struct RemoteCatalogueSettings {
    static inline std::string RemoteBaseURL;

    // The base address is about to be used, and the cache about to be cleared.
    static inline engine::Event<> eventUpdated, eventDataUnloadAll;

    // Goes to where the account's assets lie, and takes the catalogues that are newer.
    static void AdjustURL();
    static void ClearCache();
};

}  // namespace shell
