/*
 * Plays the server's part over blocking reads: Accept takes the client's connection, after which
 * ReadRequest and ReadPing consume its bytes in the order they came. A packet is a type byte, a
 * four-byte length and the body, while a ping is the type byte alone, so the type decides how much
 * is read next.
 */
#include "net/Peer.h"

#include <poll.h>

#include <boost/asio/write.hpp>

#include "base/serialization/Compressor.h"

namespace net {

namespace asio = boost::asio;
using asio::ip::tcp;

namespace {

// Waits for the client. After a minute this throws, so that a silent client can't block the tests.
void WaitFor(int handle) {
    pollfd waited{.fd = handle, .events = POLLIN, .revents = 0};
    if (poll(&waited, 1, 60'000) != 1) throw std::runtime_error("The client is silent");
}

}  // namespace

// Port 0 lets the system choose a free port, which Port() then reads back.
Peer::Peer(const char* address) : acceptor(io, tcp::endpoint(asio::ip::make_address(address), 0)) {}

void Peer::Accept() {
    WaitFor(acceptor.native_handle());
    socket = acceptor.accept();
}

std::string Peer::Read(size_t count) {
    std::string bytes(count, '\0');
    for (size_t done = 0; done < count;) {
        WaitFor(socket.native_handle());
        // One read may bring fewer bytes than asked for, so the next one continues behind those
        // already there.
        done += socket.read_some(asio::buffer(bytes.data() + done, count - done));
    }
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
    // The lowest byte comes first: 2C 01 00 00 makes 0x2C + 0x100 = 300.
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
