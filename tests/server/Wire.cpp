/*
 * Lets a test play the client against a listening server on one thread. Read takes turns between
 * running the server's io_context and polling the non-blocking client socket, and Next builds on
 * it to take a packet apart: one type byte, four length bytes, then the body.
 */
#include "server/Wire.h"

#include <chrono>

namespace server {

using namespace std::literals;

tcp::socket Wire::Connect(const char* address) {
    tcp::socket socket(clients);
    socket.connect({asio::ip::make_address(address), listener.Port()});
    // A blocking read_some would stop the thread that also has to run the server.
    socket.non_blocking(true);
    return socket;
}

std::string Wire::Packet(char type, std::string_view body) {
    std::string packet(1, type);
    // The lowest byte goes first: 300 becomes 44, 1, 0, 0.
    for (int i = 0; i < 4; i++) packet += static_cast<char>(body.size() >> (8 * i));
    return packet + std::string(body);
}

std::string Wire::Read(tcp::socket& socket, size_t count) {
    std::string bytes;
    // At least ten seconds. A round takes longer when the server works in it, so that can't use up the time.
    for (int rounds = 10'000; bytes.size() < count && rounds > 0; rounds--) {
        io.run_for(1ms);
        char part[4096];
        boost::system::error_code error;
        const size_t size =
            socket.read_some(asio::buffer(part, std::min(sizeof part, count - bytes.size())), error);
        bytes.append(part, size);
        if (error && error != asio::error::would_block) return bytes + "|closed";
    }
    return bytes;
}

std::string Wire::Ask(tcp::socket& socket, const std::string& packet) {
    asio::write(socket, asio::buffer(packet));
    return Next(socket);
}

std::string Wire::Next(tcp::socket& socket) {
    const std::string header = Read(socket, 5);
    // "|closed" adds seven characters, so a header cut short never has five.
    if (header.size() != 5) return header;
    size_t length = 0;
    for (int i = 0; i < 4; i++) length |= size_t{static_cast<uint8_t>(header[i + 1])} << (8 * i);
    return header[0] + Read(socket, length);
}

}  // namespace server
