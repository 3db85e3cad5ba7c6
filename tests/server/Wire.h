#pragma once

#include <boost/asio/buffer.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/write.hpp>
#include <string>
#include <string_view>

#include "server/Listener.h"
#include "server/Player.h"

namespace server {

namespace asio = boost::asio;
using asio::ip::tcp;

// A server and clients that exchange bytes. The server runs while a client reads.
struct Wire {
    tcp::socket Connect(const char* address = "127.0.0.1");
    static std::string Packet(char type, std::string_view body);
    // Reads until the server has sent this many bytes or closed the connection.
    std::string Read(tcp::socket& socket, size_t count);
    // The type of the next packet, and its body.
    std::string Next(tcp::socket& socket);
    std::string Ask(tcp::socket& socket, const std::string& packet);

    asio::io_context io{1};
    asio::io_context clients{1};
    GameServer game{":memory:", ReadRulesForVeterans()};
    Listener listener{io, game, 0};
};

}  // namespace server
