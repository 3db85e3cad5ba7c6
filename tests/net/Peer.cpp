#include "net/Peer.h"

#include <boost/asio/read.hpp>
#include <boost/asio/write.hpp>

#include "base/serialization/Compressor.h"

namespace net {

namespace asio = boost::asio;
using asio::ip::tcp;

Peer::Peer(const char* address) : acceptor(io, tcp::endpoint(asio::ip::make_address(address), 0)) {}

void Peer::Accept() { socket = acceptor.accept(); }

std::string Peer::Read(size_t count) {
    std::string bytes(count, '\0');
    asio::read(socket, asio::buffer(bytes));
    return bytes;
}

uint8_t Peer::ReadByte() { return static_cast<uint8_t>(Read(1)[0]); }

void Peer::ReadPing() {
    if (ReadByte() != static_cast<uint8_t>(PacketsType::PING)) throw std::runtime_error("No ping");
    pings++;
}

std::string Peer::ReadRequest() {
    for (;;) {
        lastType = static_cast<PacketsType>(ReadByte());
        if (lastType != PacketsType::PING) break;
        pings++;
    }
    uint32_t length = 0;
    for (int i = 0; i < 4; i++) length |= uint32_t{ReadByte()} << (8 * i);
    const std::string body = Read(length);
    if (lastType != PacketsType::ZIP_COMMAND) return body;
    return base::Compressor::DecompressToString(
        std::span(reinterpret_cast<const uint8_t*>(body.data()), body.size()));
}

void Peer::SendBytes(std::string_view bytes) { asio::write(socket, asio::buffer(bytes)); }

void Peer::Send(PacketsType type, std::string_view body) {
    std::string packet(1, static_cast<char>(type));
    for (int i = 0; i < 4; i++) packet += static_cast<char>(body.size() >> (8 * i));
    SendBytes(packet + std::string(body));
}

}  // namespace net
