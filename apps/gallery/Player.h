#pragma once

#include <functional>
#include <memory>

#include "SceneServer.h"
#include "net/link/TCPConnection.h"

// Somebody who has logged in, and whose account the screens show. It lies in assets/gallery/account, a file a
// family, as parts of the document that the server would send.
class Player {
public:
    // The clocks go on from the moment that the account was written.
    Player();
    ~Player();

    // Throws for a name that the account doesn't have: the client would pass over it.
    void CheckNames(const base::JsonValue& change) const;
    // As an update of the server does it.
    static void Change(const base::JsonValue& account);

    const std::shared_ptr<SceneServer> server = std::make_shared<SceneServer>();

private:
    const std::string account;
    // Changes places with the one for real servers as long as he is there.
    std::function<std::unique_ptr<net::ServerLink>()> makeLink = [server = server] {
        return std::make_unique<SceneLink>(server);
    };
};
