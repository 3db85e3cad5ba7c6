#include "server/Listener.h"

#include <fmt/format.h>

#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/read.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <deque>

#include "base/diagnostics/Log.h"
#include "base/serialization/Compressor.h"

namespace server {

namespace asio = boost::asio;
using asio::ip::tcp;
using boost::system::error_code;

namespace {

// Not shared with the client on purpose: a mistake in a common list would go unnoticed.
enum PacketsType : uint8_t {
    Command = 1,
    Event = 2,
    Ping = 3,
    Pong = 4,
    Maintenance = 5,
    DoubleLogin = 6,
    TimeOut = 8,
    ZipCommand = 9,
};

// In bytes. maxRequest also applies to decompressed requests. Replies longer than packedFrom are compressed.
constexpr uint32_t maxRequest = 2 << 20;
constexpr size_t packedFrom = 10 << 10;
// In bytes. While more than this is queued for a client, its requests aren't read.
constexpr size_t muchWaiting = 1 << 20;
// In bytes. A client with more than this in its queue is disconnected.
constexpr size_t maxWaiting = 32 << 20;

std::string MakePacket(PacketsType type, std::string_view body = {}) {
    std::string packet(1, static_cast<char>(type));
    for (int i = 0; i < 4; i++) packet += static_cast<char>(body.size() >> (8 * i));
    packet += body;
    return packet;
}

}  // namespace

class Connection : public IClient, public std::enable_shared_from_this<Connection> {
public:
    Connection(tcp::socket socket, GameServer& game, const Listener& listener)
        : socket(std::move(socket)),
          game(game),
          silence(listener.silence),
          late(listener.late),
          pace(listener.pace),
          patience(this->socket.get_executor()),
          room(this->socket.get_executor()) {}

    // Handles packets until the client disconnects or is disconnected.
    asio::awaitable<void> Run() {
        try {
            for (;;) {
                Watch();
                co_await WaitForRoom();
                co_await KeepPace();
                uint8_t type = 0;
                co_await asio::async_read(socket, asio::buffer(&type, 1), asio::use_awaitable);
                // A ping is a single byte, so there is no body to read.
                if (type == Ping) {
                    Send(MakePacket(Pong));
                    continue;
                }
                if (type != Command && type != ZipCommand) throw std::runtime_error("an unknown packet");
                game.Handle(*this, co_await ReadBody(type == ZipCommand));
                if (isEnding) break;
            }
        } catch (const boost::system::system_error&) {
            // The client has disconnected.
        } catch (const std::exception& error) {
            base::LogWarning(fmt::format("{} is sent away: {}", player, error.what()));
        }
        game.Leave(*this);
        if (!isEnding) Close();
    }

    void Reply(std::string_view text) override {
        if (text.size() <= packedFrom) return Send(MakePacket(Command, text));
        const auto packed = base::Compressor::CompressToByteArray(text);
        Send(MakePacket(ZipCommand, {reinterpret_cast<const char*>(packed.data()), packed.size()}));
    }
    void Push(std::string_view text) override { Send(MakePacket(Event, text)); }
    void EndForAnother() override { End(DoubleLogin); }

    // Sends the reason, and closes the connection once the queue is empty.
    void End(PacketsType reason) {
        if (isEnding) return;
        Send(MakePacket(reason));
        isEnding = true;
        if (waiting.empty()) Close();
    }

private:
    void Close() {
        patience.cancel();
        error_code ignored;
        socket.shutdown(tcp::socket::shutdown_both, ignored);
        socket.close(ignored);
    }

    void Watch() {
        patience.expires_after(silence);
        patience.async_wait([self = weak_from_this()](error_code stopped) {
            const auto kept = self.lock();
            if (!stopped && kept) kept->GiveUp();
        });
    }

    void GiveUp() {
        // A client that doesn't read can't be told about the timeout, so just close the connection.
        if (isEnding || !waiting.empty()) return Close();
        End(TimeOut);
        Watch();
    }

    asio::awaitable<void> WaitForRoom() {
        while (waitingSize > muchWaiting) {
            error_code woken;
            room.expires_at(asio::steady_timer::time_point::max());
            co_await room.async_wait(asio::redirect_error(asio::use_awaitable, woken));
        }
    }

    // Waits after each hundred packets until "pace" has passed since the hundred began.
    asio::awaitable<void> KeepPace() {
        constexpr int64_t most = 100;
        if (++packets % most != 0) co_return;
        asio::steady_timer pause(socket.get_executor(), hundredBegan + pace);
        co_await pause.async_wait(asio::use_awaitable);
        hundredBegan = asio::steady_timer::clock_type::now();
    }

    asio::awaitable<std::string> ReadBody(bool isPacked) {
        uint8_t bytes[4];
        co_await asio::async_read(socket, asio::buffer(bytes), asio::use_awaitable);
        uint32_t length = 0;
        for (int i = 0; i < 4; i++) length |= uint32_t{bytes[i]} << (8 * i);
        if (length > maxRequest) throw std::runtime_error("a request is too long");
        // The buffer grows as data arrives, so that a false length can't take up memory.
        std::string body;
        co_await asio::async_read(socket, asio::dynamic_buffer(body), asio::transfer_exactly(length),
                                  asio::use_awaitable);
        if (!isPacked) co_return body;
        co_return base::Compressor::DecompressToString(
            std::span(reinterpret_cast<const uint8_t*>(body.data()), body.size()), maxRequest);
    }

    void Send(std::string packet) {
        if (isEnding) return;
        waitingSize += packet.size();
        if (waitingSize > maxWaiting) {
            isEnding = true;
            return Close();
        }
        waiting.push_back({std::move(packet), asio::steady_timer::clock_type::now() + late});
        if (waiting.size() == 1)
            asio::co_spawn(socket.get_executor(), Write(shared_from_this()), asio::detached);
    }

    static asio::awaitable<void> Write(std::shared_ptr<Connection> self) {
        asio::steady_timer line(self->socket.get_executor());
        while (!self->waiting.empty()) {
            const Parcel& parcel = self->waiting.front();
            if (self->late.count() > 0) {
                line.expires_at(parcel.leaves);
                co_await line.async_wait(asio::use_awaitable);
            }
            error_code error;
            co_await asio::async_write(self->socket, asio::buffer(parcel.packet),
                                       asio::redirect_error(asio::use_awaitable, error));
            self->waitingSize -= parcel.packet.size();
            self->waiting.pop_front();
            if (error) {
                self->waiting.clear();
                self->waitingSize = 0;
            }
            self->room.cancel();
        }
        if (self->isEnding) self->Close();
    }

    struct Parcel {
        std::string packet;
        asio::steady_timer::time_point leaves;
    };

    tcp::socket socket;
    GameServer& game;
    const std::chrono::milliseconds silence, late, pace;
    asio::steady_timer patience;
    // Cancelled after each sent packet, to wake WaitForRoom().
    asio::steady_timer room;
    // The queue of packets. The first one is being sent.
    std::deque<Parcel> waiting;
    size_t waitingSize = 0;
    int64_t packets = 0;
    asio::steady_timer::time_point hundredBegan = asio::steady_timer::clock_type::now();
    bool isEnding = false;
};

Listener::Listener(asio::io_context& io, GameServer& game, uint16_t port) : io(io), game(game) {
    // Port 0 picks a port that is free for IPv6, but it may be taken for IPv4. Then try again.
    int tries = port == 0 ? 20 : 1;
    while (!Open(port))
        if (--tries == 0) throw std::runtime_error(fmt::format("The port {} is taken", port));
    if (acceptors.empty()) throw std::runtime_error("This machine has no loopback address");
    for (tcp::acceptor& acceptor : acceptors) asio::co_spawn(io, Accept(acceptor), asio::detached);
    asio::co_spawn(io, Tick(), asio::detached);
}

bool Listener::Open(uint16_t port) {
    acceptors.clear();
    // Skip an address that fails, because a machine may support only IPv6 or only IPv4.
    for (const char* address : {"::1", "127.0.0.1"}) {
        const tcp::endpoint place(asio::ip::make_address(address), acceptors.empty() ? port : Port());
        tcp::acceptor acceptor(io);
        error_code error;
        acceptor.open(place.protocol(), error);
        if (error) continue;
        acceptor.set_option(tcp::acceptor::reuse_address(true), error);
        acceptor.bind(place, error);
        if (!error) acceptor.listen(asio::socket_base::max_listen_connections, error);
        if (error == asio::error::address_in_use) return false;
        if (!error) acceptors.push_back(std::move(acceptor));
    }
    return true;
}

Listener::~Listener() = default;

uint16_t Listener::Port() const { return acceptors.front().local_endpoint().port(); }

asio::awaitable<void> Listener::Accept(tcp::acceptor& acceptor) {
    for (;;) {
        error_code error;
        tcp::socket socket = co_await acceptor.async_accept(asio::redirect_error(asio::use_awaitable, error));
        if (error) {
            // Probably too many files are open. Try again when some have been closed.
            asio::steady_timer pause(io, std::chrono::milliseconds(100));
            co_await pause.async_wait(asio::use_awaitable);
            continue;
        }
        socket.set_option(tcp::no_delay(true), error);
        const auto connection = std::make_shared<Connection>(std::move(socket), game, *this);
        connections.insert(connection);
        asio::co_spawn(io, connection->Run(),
                       [this, connection](const std::exception_ptr&) { connections.erase(connection); });
        if (isMaintenance) connection->End(Maintenance);
    }
}

asio::awaitable<void> Listener::Tick() {
    asio::steady_timer second(io);
    // Tick at once and not after a second, so that the first tick runs before any request is answered.
    for (;;) {
        try {
            game.Tick();
        } catch (const std::exception& error) {
            base::LogError(fmt::format("A tick of the server fails: {}", error.what()));
        }
        second.expires_after(std::chrono::seconds(1));
        co_await second.async_wait(asio::use_awaitable);
    }
}

void Listener::SetMaintenance(bool value) {
    isMaintenance = value;
    if (!value) return;
    for (const auto& connection : std::set(connections)) connection->End(Maintenance);
}

}  // namespace server
