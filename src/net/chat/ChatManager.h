#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"

namespace net {

struct Profile;

// The player's chat. So far it finds others.
class ChatManager {
public:
    using Profiles = std::vector<std::shared_ptr<Profile>>;

    // Calls back with those whose name holds the text, or whose id it is; recommended are players without a
    // clan. False while another request waits: nothing is sent then.
    bool FindPlayersForInvite(std::string_view searchValue, engine::Event<const Profiles&> resultList,
                              bool recommended = false);
};

}  // namespace net
