/*
 * Exchanges commands, replies and events with a TCP server on a background thread that runs two
 * coroutines. A request passes from requestsQueue to sendedRequestsQueue when it is written, and
 * on to processRequestsQueue when its reply arrives, where the owner of the link takes it. Events
 * have their own queue, with a reply count that keeps them in order with the replies. The mutex
 * guards what both threads touch, while the socket, the buffers and sendedRequestsQueue belong to
 * the background thread. The first exception is kept for Failure().
 */
#include "net/link/ServerLink.h"

#include <fmt/format.h>

#include <array>
#include <atomic>
#include <boost/asio/awaitable.hpp>
#include <boost/asio/bind_executor.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/connect.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/asio/write.hpp>
#include <cstring>
#include <deque>
#include <mutex>
#include <thread>

#include "base/json/Secrets.h"
#include "base/serialization/Compressor.h"

namespace net {

namespace asio = boost::asio;
using asio::ip::tcp;
using boost::system::error_code;
using Clock = PendingRequest::Clock;

namespace {

// One byte for the type and four for the length.
constexpr size_t headerSize = 5;

// The length is written with its lowest byte first: 300, which is 0x12C, becomes 2C 01 00 00.
void WriteHeader(uint8_t* buffer, PacketsType type, uint32_t length) {
    buffer[0] = static_cast<uint8_t>(type);
    for (int i = 0; i < 4; i++) buffer[i + 1] = static_cast<uint8_t>(length >> (8 * i));
}

uint32_t ReadLength(const uint8_t* buffer) {
    uint32_t length = 0;
    // Each byte is widened before the shift, so that the top one isn't moved into the sign bit of
    // an int.
    for (int i = 0; i < 4; i++) length |= uint32_t{buffer[i + 1]} << (8 * i);
    return length;
}

std::string TextOf(const tcp::endpoint& endPoint) {
    return fmt::format("{}:{}", endPoint.address().to_string(), endPoint.port());
}

}  // namespace

// The state that a link shares with its thread. It can outlive the link, because nobody waits for the thread.
// Run() connects and then writes, while Read() reads.
class ServerLink::Wire : public std::enable_shared_from_this<Wire> {
public:
    explicit Wire(LinkTimes times) : times(times) {}

    void Start(std::string host, int port) {
        // Only the first call has an effect, since the socket and the queues serve a single
        // connection.
        if (isStarted.exchange(true)) return;
        // Spawned before the thread starts, because io.run() returns at once when it has no work.
        asio::co_spawn(io, Run(std::move(host), std::to_string(port)), asio::detached);
        // The thread is detached, because resolving a host name can block for any time.
        std::thread([self = shared_from_this()] { self->io.run(); }).detach();
    }
    // Makes io.run() return without finishing the coroutines. The thread then releases its
    // reference to this object.
    void Stop() { io.stop(); }

    void Send(PendingRequest request) {
        // Counted before it is queued. Otherwise the reply could be counted off first, and
        // openRequests would drop below zero for a moment.
        openRequests++;
        {
            const std::lock_guard lock(mutex);
            requestsQueue.push_back(std::move(request));
        }
        // Wakes ProcessOutputAsync() from its wait. The timer isn't safe for use from two threads,
        // so the cancellation is posted to the background thread. If isConnected is still false
        // here, no wake-up is needed: the request is already queued, and the output loop looks
        // into the queue before its first wait.
        if (isConnected) asio::post(io, [this] { newRequest.cancel(); });
    }

    // Moves the front element out under the lock. It never waits for one: an empty queue gives
    // nullopt.
    template <class T>
    std::optional<T> Take(std::deque<T>& queue) {
        const std::lock_guard lock(mutex);
        if (queue.empty()) return std::nullopt;
        std::optional<T> first(std::move(queue.front()));
        queue.pop_front();
        return first;
    }

    // Called for the header of each packet, so any packet counts as a sign of life, not just a
    // PONG. Clearing pingSend allows the next ping.
    void NotifyActivity() {
        lastActivity = Clock::now().time_since_epoch();
        pingSend = false;
    }
    // Meaningful only after the first NotifyActivity(); before that, it counts from the epoch of
    // the clock.
    Clock::duration Silence() const { return Clock::now().time_since_epoch() - lastActivity.load(); }

    const LinkTimes times;
    std::atomic<bool> isStarted = false;
    // Set once and never reset, even when the connection fails later.
    std::atomic<bool> isConnected = false;
    std::atomic<int> openRequests = 0;
    // In bytes. Larger requests are compressed.
    std::atomic<int64_t> zipLimit = std::numeric_limits<int64_t>::max();

    mutable std::mutex mutex;  // guards the members below, up to "local"
    std::deque<PendingRequest> requestsQueue;
    std::deque<PendingRequest> processRequestsQueue;
    // Each event, with the number of replies that arrived before it and have to be handled first.
    std::deque<std::pair<uint64_t, std::string>> eventsQueue;
    // The number of replies received over the whole life of the link. It doesn't fall when they
    // are taken.
    uint64_t replies = 0;
    std::exception_ptr failure;
    std::string remote;
    std::string local;

private:
    asio::awaitable<void> Run(std::string host, std::string port) {
        try {
            co_await Connect(std::move(host), std::move(port));
            asio::co_spawn(io, Read(), asio::detached);
            co_await ProcessOutputAsync();
        } catch (const boost::system::system_error&) {
            // Once connected, leave the error to Read(): the server's last packet may name the reason.
            if (!isConnected) Fail(std::current_exception());
        } catch (...) {
            // These errors come from checks on the writing side, such as the ping time-out. They
            // leave the socket open, so Read() wouldn't notice them.
            Fail(std::current_exception());
        }
    }
    asio::awaitable<void> Read() {
        try {
            co_await ProcessInputAsync();
        } catch (...) {
            Fail(std::current_exception());
        }
    }
    void Fail(std::exception_ptr reason) {
        const std::lock_guard lock(mutex);
        // Later errors are often mere consequences of the first: closing the socket after a write
        // time-out also makes the pending read fail.
        if (!failure) failure = std::move(reason);
    }

    asio::awaitable<void> Connect(std::string host, std::string port) {
        error_code error;
        co_await TryConnect(tcp::v6(), host, port, error);
        // IPv4 gets its turn only when the name didn't resolve to IPv6 or none of those addresses
        // accepted. Its result then replaces the first error.
        if (error) co_await TryConnect(tcp::v4(), host, port, error);
        if (error) throw boost::system::system_error(error);
        {
            const std::lock_guard lock(mutex);
            remote = TextOf(socket.remote_endpoint());
            local = TextOf(socket.local_endpoint());
        }
        // Starts the measurement of silence. Without this, CheckSilence() would count from the
        // epoch of the clock before the first request.
        NotifyActivity();
        isConnected = true;
    }

    // On return, "error" tells the outcome of the last step. If resolving fails, the list is
    // empty, the loop is skipped and the error of the resolver remains.
    asio::awaitable<void> TryConnect(tcp protocol, const std::string& host, const std::string& port,
                                     error_code& error) {
        tcp::resolver resolver(io);
        const auto found = co_await resolver.async_resolve(protocol, host, port,
                                                           asio::redirect_error(asio::use_awaitable, error));
        for (const auto& entry : found) {
            CreateClient(protocol, error);
            if (error) continue;
            // Without this limit, connecting to a server that doesn't answer would take minutes.
            asio::steady_timer limit(io, times.pingTimeout);
            // Closing the socket makes the pending async_connect() fail, and the loop goes on with
            // the next address. If the attempt ends in time, the destructor of the timer cancels
            // the wait, and the handler does nothing. Each address has its own limit: with 20 s
            // and three silent addresses, this takes up to 60 s.
            limit.async_wait([this](error_code ended) {
                if (!ended) socket.close(ended);
            });
            co_await socket.async_connect(entry, asio::redirect_error(asio::use_awaitable, error));
            if (!error) co_return;
        }
    }

    // Opens a socket that sends small requests without delay and discards unsent data when it is closed.
    void CreateClient(tcp protocol, error_code& error) {
        // Removes the socket of a failed attempt, because open() reports an error on one that is
        // already open.
        socket.close(error);
        socket.open(protocol, error);
        if (error) return;
        socket.set_option(tcp::no_delay(true));
        socket.set_option(asio::socket_base::receive_buffer_size(8192));
        socket.set_option(asio::socket_base::linger(true, 0));
    }

    // Sends one request per round, or sleeps for at most pingInterval when there is none. Nothing
    // suspends between the look into the queue and the start of the wait, so a wake-up posted by
    // Send() can't slip in between and get lost.
    asio::awaitable<void> ProcessOutputAsync() {
        for (;;) {
            auto request = Take(requestsQueue);
            if (!request) {
                error_code woken;
                newRequest.expires_after(times.pingInterval);
                co_await newRequest.async_wait(asio::redirect_error(asio::use_awaitable, woken));
                // No error means that the time ran out, so a ping is due. A cancelled wait means a
                // new request, which the next round takes.
                if (!woken) co_await Ping();
                continue;
            }
            CheckSilence();
            co_await Write(*std::move(request));
        }
    }

    // Throws if the server is silent for too long. Called before each ping and each request.
    void CheckSilence() const {
        if (Silence() > times.pingTimeout) throw std::runtime_error("Ping time out");
    }

    asio::awaitable<void> Ping() {
        // Checked even if no ping will be sent. An idle loop comes here every 5 s by default, so a
        // silence of more than 20 s is noticed after about 25 s at the latest.
        CheckSilence();
        // Only one ping is under way at a time. The flag stays set until a packet arrives.
        if (pingSend.exchange(true)) co_return;
        // A ping is a single byte. All other packets have a header with their length.
        const auto ping = PacketsType::PING;
        co_await WriteBytes(asio::buffer(&ping, 1));
    }

    // Closes the connection if the server accepts no data for pingTimeout.
    template <class Buffers>
    asio::awaitable<void> WriteBytes(const Buffers& bytes) {
        // Lives in the coroutine, like the bytes that the callers pass by reference, so both stay
        // valid until the write has ended. Its destructor cancels the last wait.
        asio::steady_timer limit(io);
        // Asio calls this before the first write and after each partial one. Each call restarts
        // the timer and thereby cancels the previous wait, so the limit applies to a pause without
        // progress, not to the whole packet. A large request on a slow line may take longer than
        // pingTimeout.
        const auto goesOn = [this, &limit](const error_code& error, size_t) {
            limit.expires_after(times.pingTimeout);
            limit.async_wait([this](error_code ended) {
                if (ended) return;
                // The close makes both the write and the pending read fail, but their errors
                // arrive after this handler, so this reason is the one that is kept.
                Fail(std::make_exception_ptr(std::runtime_error("Write time out")));
                socket.close(ended);
            });
            // transfer_all() looks only at the error and ignores the number of bytes, so 0 will
            // do.
            return asio::transfer_all()(error, 0);
        };
        co_await asio::async_write(socket, bytes, goesOn, asio::use_awaitable);
    }

    asio::awaitable<void> Write(PendingRequest request) {
        // The request waits for its reply without its text, which is needed only for sending.
        const std::string text = std::move(request.requestData);
        // A text of exactly zipLimit bytes is still sent plain.
        const bool isPacked = static_cast<int64_t>(text.size()) > zipLimit;
        // A plain packet is assembled in outBuff, which holds 2097152 bytes, so the text may have
        // 2097147 at most. A compressed body is sent from its own memory and doesn't need to fit.
        if (!isPacked && text.size() + headerSize > MAX_PACKET_SIZE)
            throw std::runtime_error("The request is too long");
        // Queued before the first byte is sent, so that the reply always finds its request.
        request.sendTime = Clock::now();
        sendedRequestsQueue.push_back(std::move(request));
        if (isPacked) {
            const auto body = base::Compressor::CompressToByteArray(text);
            WriteHeader(outBuff.get(), PacketsType::ZIP_COMMAND, static_cast<uint32_t>(body.size()));
            // Sends header and body in one operation, without copying the body behind the header.
            const std::array<asio::const_buffer, 2> parts{asio::buffer(outBuff.get(), headerSize),
                                                          asio::buffer(body)};
            co_await WriteBytes(parts);
        } else {
            WriteHeader(outBuff.get(), PacketsType::COMMAND, static_cast<uint32_t>(text.size()));
            std::memcpy(outBuff.get() + headerSize, text.data(), text.size());
            co_await WriteBytes(asio::buffer(outBuff.get(), headerSize + text.size()));
        }
    }

    asio::awaitable<void> ProcessInputAsync() {
        for (;;) {
            // Every round starts at a packet boundary. The body has to be read completely before
            // the next round, or its bytes would be taken for a header.
            co_await TryReadUntilAsync(headerSize);
            NotifyActivity();
            const auto type = static_cast<PacketsType>(inBuff[0]);
            // Type and length are copied out now, because the body overwrites the header in
            // inBuff. Only commands and events have a body; for ERROR, this number just goes into
            // the message.
            const uint32_t length = ReadLength(inBuff.get());
            switch (type) {
                case PacketsType::COMMAND:
                case PacketsType::EVENT:
                case PacketsType::ZIP_COMMAND:
                    // inBuff has exactly this size, so a longer body would be written past its
                    // end.
                    if (length > MAX_PACKET_SIZE) throw std::runtime_error("A packet is too long");
                    co_await TryReadUntilAsync(length);
                    TakeBody(type, {inBuff.get(), length});
                    break;
                case PacketsType::PONG:
                    break;
                case PacketsType::MAINTENANCE:
                    // The exceptions thrown here end the loop and reach Failure() through Read().
                    // Their type decides what TCPConnection shows to the player.
                    throw MaintenanceException();
                case PacketsType::DOUBLE_LOGIN:
                    throw DoudleLoginException();
                case PacketsType::BLOCKED:
                case PacketsType::TIMEOUT:
                    throw TimeoutException();
                case PacketsType::ERROR:
                    throw std::runtime_error(fmt::format("Protocol error [{}]", length));
                case PacketsType::PING:
                    throw std::runtime_error("Unknown packet [PING]");
                default:
                    throw std::runtime_error(fmt::format("Unknown packet [{}]", inBuff[0]));
            }
        }
    }

    // Reads this number of bytes to the start of inBuff.
    asio::awaitable<void> TryReadUntilAsync(size_t until) {
        // A read may return fewer bytes than requested: a header can arrive as 3 bytes and then 2.
        // With a length of 0, nothing is read, so an empty body is valid.
        for (size_t count = 0; count < until;) {
            error_code error;
            count += co_await socket.async_read_some(asio::buffer(inBuff.get() + count, until - count),
                                                     asio::redirect_error(asio::use_awaitable, error));
            if (error == asio::error::eof) throw std::runtime_error("Connection closed by remote");
            if (error) throw boost::system::system_error(error);
        }
    }

    void TakeBody(PacketsType type, std::span<const uint8_t> body) {
        // The text gets its own memory, because the next packet overwrites inBuff. Decompression
        // happens before the lock is taken, so it doesn't hold up the other thread.
        std::string text = type == PacketsType::ZIP_COMMAND
                               ? base::Compressor::DecompressToString(body)
                               : std::string(reinterpret_cast<const char*>(body.data()), body.size());
        if (type == PacketsType::EVENT) {
            const std::lock_guard lock(mutex);
            // An event that arrives after three replies is stored with a 3, and TakeEvent() holds
            // it back until three replies were taken.
            eventsQueue.emplace_back(replies, std::move(text));
            return;
        }
        // Replies have no id: each belongs to the oldest request.
        if (sendedRequestsQueue.empty())
            throw std::runtime_error("Unknown command response. \n" + base::WithoutSecrets(text));
        PendingRequest request = std::move(sendedRequestsQueue.front());
        sendedRequestsQueue.pop_front();
        request.recieveTime = Clock::now();
        request.responseData = std::move(text);
        {
            // The reply and its count change under the same lock, because TakeEvent() subtracts
            // one from the other.
            const std::lock_guard lock(mutex);
            processRequestsQueue.push_back(std::move(request));
            ++replies;
        }
        // Comes last, so that a reply can already be taken when HasAnyRequests() no longer counts
        // its request.
        openRequests--;
    }

    // Declared before the socket and the timer, which are built on it and have to be destroyed
    // before it.
    asio::io_context io{1};
    tcp::socket socket{io};
    asio::steady_timer newRequest{io};
    // Needs no lock, since only the coroutines use it, and they share one thread.
    std::deque<PendingRequest> sendedRequestsQueue;
    std::atomic<Clock::duration> lastActivity{};
    std::atomic<bool> pingSend = false;
    // Reused for all packets. Parts that are never written to take up no memory.
    std::unique_ptr<uint8_t[]> inBuff{new uint8_t[MAX_PACKET_SIZE]};
    std::unique_ptr<uint8_t[]> outBuff{new uint8_t[MAX_PACKET_SIZE]};
};

ServerLink::ServerLink(LinkTimes times) : wire(std::make_shared<Wire>(times)) {}
// The thread may still hold the Wire, which is then destroyed when the thread lets go of it.
ServerLink::~ServerLink() { wire->Stop(); }

void ServerLink::Connect(std::string host, int port) { wire->Start(std::move(host), port); }

// Stays true after a failed attempt. Such a link has to be replaced before another try.
bool ServerLink::IsConnecting() const { return wire->isStarted && !wire->isConnected; }

std::string ServerLink::RemoteEndPoint() const {
    const std::lock_guard lock(wire->mutex);
    return wire->remote;
}

std::string ServerLink::LocalEndPoint() const {
    const std::lock_guard lock(wire->mutex);
    return wire->local;
}

void ServerLink::Send(PendingRequest request) { wire->Send(std::move(request)); }
void ServerLink::SetZipLimit(int64_t limit) { wire->zipLimit = limit; }

bool ServerLink::HasAnyRequests() const { return wire->openRequests > 0; }

bool ServerLink::HasAnswered() const {
    const std::lock_guard lock(wire->mutex);
    return !wire->processRequestsQueue.empty();
}

std::optional<PendingRequest> ServerLink::TakeAnswered() { return wire->Take(wire->processRequestsQueue); }
std::optional<std::string> ServerLink::TakeEvent() {
    const std::lock_guard lock(wire->mutex);
    auto& events = wire->eventsQueue;
    // The replies taken so far are those received minus those still queued. With 5 received and 2
    // queued, 3 are taken: an event stored with a 3 is due, while one with a 4 waits for the next
    // TakeAnswered().
    const uint64_t taken = wire->replies - wire->processRequestsQueue.size();
    if (events.empty() || events.front().first > taken) return {};
    std::string text = std::move(events.front().second);
    events.pop_front();
    return text;
}

std::chrono::milliseconds ServerLink::Silence() const {
    return std::chrono::duration_cast<std::chrono::milliseconds>(wire->Silence());
}

std::exception_ptr ServerLink::Failure() const {
    const std::lock_guard lock(wire->mutex);
    return wire->failure;
}

}  // namespace net
