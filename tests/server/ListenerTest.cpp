#include "server/Listener.h"

#include <boost/asio/buffer.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/write.hpp>

#include "base/serialization/Compressor.h"
#include "server/Player.h"

namespace server {
namespace {

namespace asio = boost::asio;
using asio::ip::tcp;
using namespace std::literals;

// A client that speaks in bytes, while the server runs between its reads.
struct ListenerTest : testing::Test {
    tcp::socket Connect(const char* address = "127.0.0.1") {
        tcp::socket socket(clients);
        socket.connect({asio::ip::make_address(address), listener.Port()});
        socket.non_blocking(true);
        return socket;
    }
    static std::string Packet(char type, std::string_view body) {
        std::string packet(1, type);
        for (int i = 0; i < 4; i++) packet += static_cast<char>(body.size() >> (8 * i));
        return packet + std::string(body);
    }
    // What the server says until it has said that much, or has closed.
    std::string Read(tcp::socket& socket, size_t count) {
        std::string bytes;
        const auto end = std::chrono::steady_clock::now() + 10s;
        while (bytes.size() < count && std::chrono::steady_clock::now() < end) {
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
    std::string Ask(tcp::socket& socket, const std::string& packet) {
        asio::write(socket, asio::buffer(packet));
        const std::string header = Read(socket, 5);
        if (header.size() != 5) return header;
        size_t length = 0;
        for (int i = 0; i < 4; i++) length |= size_t{static_cast<uint8_t>(header[i + 1])} << (8 * i);
        return header[0] + Read(socket, length);
    }

    asio::io_context io{1};
    asio::io_context clients{1};
    GameServer game{":memory:", ReadRules()};
    Listener listener{io, game, 0};
};

const std::string logIn = R"({"cmd":"Auth","version":"1.0","name":"one","pass":"secret"})";

TEST_F(ListenerTest, AnswersOnBothLoopbackAddresses) {
    for (const char* address : {"127.0.0.1", "::1"}) {
        tcp::socket socket = Connect(address);
        EXPECT_EQ(Ask(socket, "\x03"), "\x04");
        EXPECT_EQ(Ask(socket, Packet(1, R"({"cmd":"SetName"})"))[0], 1);
        const auto packed = base::Compressor::CompressToByteArray(std::string_view(logIn));
        const std::string reply =
            Ask(socket, Packet(9, {reinterpret_cast<const char*>(packed.data()), packed.size()}));
        EXPECT_NE(reply.find("Player1001"), std::string::npos);
    }
}

TEST_F(ListenerTest, PacksLongReplies) {
    tcp::socket socket = Connect();
    Ask(socket, Packet(1, logIn));
    Ask(socket, Packet(1, R"({"cmd":"KeyValue","type":"add","key":"k","value":")" + std::string(11'000, 'x') +
                              "\"}"));
    const std::string reply = Ask(socket, Packet(1, logIn));
    ASSERT_EQ(reply[0], 9);
    const std::string text = base::Compressor::DecompressToString(
        std::span(reinterpret_cast<const uint8_t*>(reply.data()) + 1, reply.size() - 1));
    EXPECT_NE(text.find(std::string(11'000, 'x')), std::string::npos);
}

TEST_F(ListenerTest, SendsAwayWhoMust) {
    tcp::socket first = Connect();
    tcp::socket second = Connect();
    Ask(first, Packet(1, logIn));
    Ask(second, Packet(1, logIn));
    EXPECT_EQ(Read(first, 100), "\x06\0\0\0\0|closed"s);
    listener.SetMaintenance(true);
    EXPECT_EQ(Read(second, 100), "\x05\0\0\0\0|closed"s);
    tcp::socket third = Connect();
    EXPECT_EQ(Read(third, 100), "\x05\0\0\0\0|closed"s);
    listener.SetMaintenance(false);
    listener.silence = 50ms;
    tcp::socket fourth = Connect();
    EXPECT_EQ(Read(fourth, 100), "\x08\0\0\0\0|closed"s);
}

TEST_F(ListenerTest, ClosesOnBentPackets) {
    const std::string packets[] = {
        "\x07",
        "\x01\x01\0\x20\0"s,  // a byte more than 2 MiB
        "\x01\xFF\xFF\xFF\xFF"s,
        Packet(9, "no gzip"),
    };
    for (const std::string& packet : packets) {
        tcp::socket socket = Connect();
        asio::write(socket, asio::buffer(packet));
        EXPECT_TRUE(Read(socket, 100).ends_with("|closed"));
    }
    tcp::socket socket = Connect();
    EXPECT_EQ(Ask(socket, "\x03"), "\x04");
}

}  // namespace
}  // namespace server
