/*
 * Checks the packet protocol over real loopback sockets. A packet starts with a byte for its type,
 * such as 1 for text and 9 for packed text, and a length of four bytes follows where there is
 * content. Client and server share one thread: Read runs the server's loop, so nothing is answered
 * while a test merely writes or sleeps. Some tests shorten the listener's `silence` or `pace` to
 * see a limit take effect within milliseconds.
 */
#include "server/Listener.h"

#include <fmt/format.h>

#include <algorithm>
#include <random>
#include <thread>

#include "Allocations.h"
#include "base/serialization/Compressor.h"
#include "server/Wire.h"

namespace server {
namespace {

using namespace std::literals;

struct ListenerTest : testing::Test, Wire {};

std::string Zip(std::string_view text) {
    const auto packed = base::Compressor::CompressToByteArray(text);
    return Wire::Packet(9, {reinterpret_cast<const char*>(packed.data()), packed.size()});
}

const std::string logIn = R"({"cmd":"Auth","version":"1.0","name":"one","pass":"secret"})";

TEST_F(ListenerTest, AnswersOnBothLoopbackAddresses) {
    for (const char* address : {"127.0.0.1", "::1"}) {
        tcp::socket socket = Connect(address);
        EXPECT_EQ(Ask(socket, "\x03"), "\x04");
        EXPECT_EQ(Ask(socket, Packet(1, R"({"cmd":"SetName"})"))[0], 1);
        Ask(socket, Zip(logIn));
        const std::string reply = Ask(socket, Packet(1, R"({"cmd":"SetName","name":"Rook"})"));
        EXPECT_NE(reply.find("Rook"), std::string::npos);
    }
}

TEST_F(ListenerTest, PacksLongReplies) {
    tcp::socket socket = Connect();
    Ask(socket, Packet(1, logIn));
    // The value becomes part of the reply to the next log-in, which is then long enough to be sent
    // packed.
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
    // The suffix s keeps the zero bytes, at which a plain literal would end. The first byte tells
    // the reason: 6 for a newer log-in, 5 for maintenance, 8 for silence.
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
    // The length has its lowest byte first, so 01 00 20 00 is 0x200001. The last packet is small
    // when it arrives and exceeds the limit only when it is unpacked.
    const std::string packets[] = {
        "\x07",
        "\x01\x01\0\x20\0"s,  // a byte more than 2 MiB
        "\x01\xFF\xFF\xFF\xFF"s,
        Packet(9, "no gzip"),
        Zip(std::string((2 << 20) + 1, ' ')),
    };
    for (const std::string& packet : packets) {
        tcp::socket socket = Connect();
        asio::write(socket, asio::buffer(packet));
        EXPECT_TRUE(Read(socket, 100).ends_with("|closed"));
    }
    tcp::socket socket = Connect();
    EXPECT_EQ(Ask(socket, "\x03"), "\x04");
}

TEST_F(ListenerTest, TakesMemoryForWhatArrives) {
    tcp::socket socket = Connect();
    // Completes the connection first, so that its memory isn't counted. The next packet announces
    // 2,097,152 bytes, of which 4 arrive.
    Ask(socket, "\x03");
    const int64_t before = Allocations::Now().bytes;
    asio::write(socket, asio::buffer("\x01\0\0\x20\0"s + "half"));
    io.run_for(20ms);
    EXPECT_LT(Allocations::Now().bytes - before, 100'000);
}

TEST_F(ListenerTest, SlowsDownWhoAsksTooMuch) {
    listener.pace = 50ms;
    tcp::socket socket = Connect();
    const auto before = std::chrono::steady_clock::now();
    asio::write(socket, asio::buffer(std::string(250, '\x03')));
    EXPECT_EQ(Read(socket, 5 * 250).size(), 5u * 250);
    EXPECT_GE(std::chrono::steady_clock::now() - before, 2 * listener.pace);
}

TEST_F(ListenerTest, GivesUpWhoNeverReads) {
    tcp::socket first = Connect();
    Ask(first, Packet(1, logIn));
    // Each later reply to a log-in contains 75 KB that can't be compressed.
    std::mt19937 random(1);
    std::string value;
    for (int i = 0; i < 99'000; i++) value += static_cast<char>('0' + random() % 64);
    // A backslash would begin an escape in the JSON string. '~' isn't among the 64 characters, so
    // there are still 64 different ones.
    std::ranges::replace(value, '\\', '~');
    Ask(first, Packet(1, fmt::format(R"({{"cmd":"KeyValue","type":"add","key":"k","value":"{}"}})", value)));

    listener.silence = 300ms;
    tcp::socket socket = Connect();
    std::string requests;
    // 300 replies of 75 KB would be more than 22 MB, so a rest below 10 MiB shows that the server
    // has stopped queueing.
    for (int i = 0; i < 300; i++) requests += Packet(1, logIn);
    asio::write(socket, asio::buffer(requests));
    // Runs the server until the second log-in ends the first connection, and then until too much is queued.
    Read(first, 100);
    while (io.poll() > 0) {
    }
    // Nobody runs the server meanwhile, so the time is already up at the next poll.
    std::this_thread::sleep_for(listener.silence);
    io.poll();
    const std::string rest = Read(socket, 100 << 20);
    EXPECT_TRUE(rest.ends_with("|closed"));
    EXPECT_LT(rest.size(), size_t{10} << 20);
}

}  // namespace
}  // namespace server
