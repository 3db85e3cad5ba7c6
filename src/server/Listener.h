#pragma once

#include <boost/asio/awaitable.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <list>
#include <memory>
#include <set>

#include "server/GameServer.h"

namespace server {

class Connection;

// Lets clients in, on this machine alone.
class Listener {
public:
    // Port 0 takes a free one. Throws when it can listen on neither protocol.
    Listener(boost::asio::io_context& io, GameServer& game, uint16_t port);
    ~Listener();

    uint16_t Port() const;
    // Sends everybody away, and whoever comes, until it is called again.
    void SetMaintenance(bool value);
    bool IsMaintenance() const { return isMaintenance; }
    // How long a client may be silent.
    std::chrono::milliseconds silence{60'000};
    // All that is sent leaves so much later, as over a phone's line.
    std::chrono::milliseconds late{0};

private:
    // False when somebody else has the port.
    bool Open(uint16_t port);
    boost::asio::awaitable<void> Accept(boost::asio::ip::tcp::acceptor& acceptor);
    boost::asio::awaitable<void> Tick();

    boost::asio::io_context& io;
    GameServer& game;
    std::list<boost::asio::ip::tcp::acceptor> acceptors;
    std::set<std::shared_ptr<Connection>> connections;
    bool isMaintenance = false;
};

}  // namespace server
