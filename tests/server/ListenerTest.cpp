#include "server/Listener.h"

#include <fmt/format.h>

#include "base/serialization/Compressor.h"
#include "server/Wire.h"

namespace server {
namespace {

using namespace std::literals;

struct ListenerTest : testing::Test, Wire {};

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
    const std::string value(11'000, 'x');
    Ask(socket, Packet(1, fmt::format(R"({{"cmd":"KeyValue","type":"add","key":"k","value":"{}"}})", value)));
    const std::string reply = Ask(socket, Packet(1, logIn));
    ASSERT_EQ(reply[0], 9);
    const std::string text = base::Compressor::DecompressToString(
        std::span(reinterpret_cast<const uint8_t*>(reply.data()) + 1, reply.size() - 1));
    EXPECT_NE(text.find(value), std::string::npos);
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
