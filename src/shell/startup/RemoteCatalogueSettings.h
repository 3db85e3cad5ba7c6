#pragma once

#include <string>

#include "engine/core/Event.h"

namespace shell {

// Assets that aren't shipped with the game. catalogues.json at the base address lists their catalogues, each
// with its version: { "content": 3 }.
struct RemoteCatalogueSettings {
    static inline std::string RemoteBaseURL;

    // eventUpdated is raised when RemoteBaseURL has been set, eventDataUnloadAll before the cache is cleared.
    static inline engine::Event<> eventUpdated, eventDataUnloadAll;

    // Takes the base address from the account, and updates the catalogues that have changed.
    static void AdjustURL();
    static void ClearCache();
};

}  // namespace shell
