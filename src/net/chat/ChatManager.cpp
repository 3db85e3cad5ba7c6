#include "net/chat/ChatManager.h"

#include "net/account/Profile.h"
#include "net/link/TCPConnection.h"
#include "net/requests/Replies.h"

namespace net {

bool ChatManager::FindPlayersForInvite(std::string_view searchValue,
                                       engine::Event<const Profiles&> resultList, bool recommended) {
    // As players count their level.
    constexpr int32_t minLevel = 6;
    if (TCPConnection::Instance->HasAnyRequests()) return false;
    Command("FindPlayer")
        .Add("search", searchValue)
        .Add("invite", true)
        .Add("minLevel", minLevel)
        .Add("recommended", recommended ? std::optional(true) : std::nullopt)
        .Send([resultList = std::move(resultList)](const base::JsonValue& reply) {
            Profiles profiles;
            GetArray(reply, "profiles", [&](base::JsonValue profile) {
                profiles.push_back(std::make_shared<Profile>(profile));
            });
            resultList(profiles);
        });
    return true;
}

}  // namespace net
