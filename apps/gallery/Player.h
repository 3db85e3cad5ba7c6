#pragma once

#include <functional>
#include <memory>

#include "SceneServer.h"
#include "net/link/TCPConnection.h"

// A player who has logged in, and whose account the screens show. The account is read from
// assets/gallery/account, where each file holds a part of the document that the server would send.
class Player {
public:
    // Logs in. The clocks start at the time at which the account was written.
    Player();
    ~Player();

    // Throws for a name that the account doesn't have, because the client would ignore it.
    void CheckNames(const base::JsonValue& change) const;
    // Changes the account as an update from the server does.
    static void Change(const base::JsonValue& account);

    const std::shared_ptr<SceneServer> server = std::make_shared<SceneServer>();

private:
    const std::string account;
    // Swapped with TCPConnection::makeLink as long as the player exists.
    std::function<std::unique_ptr<net::ServerLink>()> makeLink = [server = server] {
        return std::make_unique<SceneLink>(server);
    };
};
