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

// Accepts connections of clients, from this machine only.
class Listener {
public:
    // Port 0 picks a free one. Throws if the port is taken, or if neither IPv4 nor IPv6 works.
    Listener(boost::asio::io_context& io, GameServer& game, uint16_t port);
    ~Listener();

    uint16_t Port() const;
    // During maintenance, all clients are disconnected and new ones are turned away.
    void SetMaintenance(bool value);
    bool IsMaintenance() const { return isMaintenance; }
    // A client that sends nothing for this long is disconnected.
    std::chrono::milliseconds silence{60'000};
    // Delays everything that is sent, to simulate a slow mobile connection.
    std::chrono::milliseconds late{0};
    // The least time for a hundred packets of a client. The game sends at most some twenty a second.
    // Without a limit, one client could fill the log, or flood its clan by changing its name.
    std::chrono::milliseconds pace{1'000};

private:
    // Returns false if another process uses the port.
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
