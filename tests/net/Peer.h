#pragma once

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <string>
#include <string_view>

#include "net/link/ServerLink.h"

namespace net {

// The server's end of the link. It sends what the test wants, and reads on the test's own thread.
class Peer {
public:
    explicit Peer(const char* address = "127.0.0.1");

    int Port() const { return acceptor.local_endpoint().port(); }
    // Waits for the client.
    void Accept();
    // The text of the next request; pings before it are counted.
    std::string ReadRequest();
    // Waits for a ping.
    void ReadPing();
    void SendBytes(std::string_view bytes);
    void Send(PacketsType type, std::string_view body = {});
    void Reply(std::string_view json) { Send(PacketsType::COMMAND, json); }
    void Close() { socket.close(); }

    int pings = 0;
    PacketsType lastType{};

private:
    uint8_t ReadByte();
    std::string Read(size_t count);

    boost::asio::io_context io;
    boost::asio::ip::tcp::acceptor acceptor;
    boost::asio::ip::tcp::socket socket{io};
};

}  // namespace net
