#pragma once

#include <chrono>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace net {

// A command to the server, with its reply and the times of each step.
struct PendingRequest {
    using Clock = std::chrono::steady_clock;

    std::string requestData;
    // Called with the reply. May be empty.
    std::function<void(std::string_view)> eventResponse;
    std::string responseData;
    Clock::time_point startTime;
    Clock::time_point sendTime;
    Clock::time_point recieveTime;
    Clock::time_point executeTime;
};

struct LinkTimes {
    std::chrono::milliseconds pingInterval{5000};
    // How long the server may be silent before the player is warned, and before the connection is closed.
    std::chrono::milliseconds warningTimeout{8000};
    std::chrono::milliseconds pingTimeout{20000};
};

enum class PacketsType : uint8_t {
    COMMAND = 1,
    EVENT = 2,
    PING = 3,
    PONG = 4,
    MAINTENANCE = 5,
    DOUBLE_LOGIN = 6,
    BLOCKED = 7,
    TIMEOUT = 8,
    ZIP_COMMAND = 9,
    ERROR = 255,
};

// The reasons for which the server closes a connection.
struct MaintenanceException : std::runtime_error {
    MaintenanceException() : runtime_error("The server is under maintenance") {}
};
struct DoudleLoginException : std::runtime_error {
    DoudleLoginException() : runtime_error("The account has logged in elsewhere") {}
};
struct TimeoutException : std::runtime_error {
    TimeoutException() : runtime_error("The server has ended the connection") {}
};

// A connection to the server: the socket, the queues, and the thread that moves data between them. It can't
// be reused, and its destructor doesn't wait for the thread. All functions may be called at any time. The
// virtual ones can be overridden to simulate a server.
class ServerLink {
public:
    static constexpr uint32_t MAX_PACKET_SIZE = 2 << 20;

    explicit ServerLink(LinkTimes times);
    virtual ~ServerLink();

    // Tries IPv6 first, then IPv4.
    virtual void Connect(std::string host, int port);
    bool IsConnecting() const;
    // The server's "address:port"; empty until the connection is established.
    virtual std::string RemoteEndPoint() const;
    std::string LocalEndPoint() const;

    // Requests are queued until the connection is established.
    virtual void Send(PendingRequest request);
    // Requests of more than "limit" bytes are compressed. Until a limit is set, none are.
    void SetZipLimit(int64_t limit);

    // Whether any request hasn't been sent yet or still waits for its reply.
    virtual bool HasAnyRequests() const;
    virtual bool HasAnswered() const;
    // The oldest answered request, and the oldest event. An event waits until earlier replies were taken.
    virtual std::optional<PendingRequest> TakeAnswered();
    std::optional<std::string> TakeEvent();

    virtual std::chrono::milliseconds Silence() const;
    // The exception that ended the connection; null while there is none.
    std::exception_ptr Failure() const;

private:
    class Wire;
    std::shared_ptr<Wire> wire;
};

}  // namespace net
