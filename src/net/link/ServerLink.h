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

// A command on its way to the server and back.
struct PendingRequest {
    using Clock = std::chrono::steady_clock;

    std::string requestData;
    // Called with the reply, if somebody wants it.
    std::function<void(std::string_view)> eventResponse;
    std::string responseData;
    Clock::time_point startTime;
    Clock::time_point sendTime;
    Clock::time_point recieveTime;
    Clock::time_point executeTime;
};

struct LinkTimes {
    std::chrono::milliseconds pingInterval{5000};
    // How long the server may be silent.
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

// What the server ends a connection with.
struct MaintenanceException : std::runtime_error {
    MaintenanceException() : runtime_error("The server is under maintenance") {}
};
struct DoudleLoginException : std::runtime_error {
    DoudleLoginException() : runtime_error("The account has logged in elsewhere") {}
};
struct TimeoutException : std::runtime_error {
    TimeoutException() : runtime_error("The server has ended the connection") {}
};

// One connection: its socket, its queues, and the thread that moves bytes between them. It is used once, and
// dropping it closes it without waiting. Each function may be called at any time. What is virtual can be
// answered by somebody else in the server's place.
class ServerLink {
public:
    static constexpr uint32_t MAX_PACKET_SIZE = 2 << 20;

    explicit ServerLink(LinkTimes times);
    virtual ~ServerLink();

    // By IPv6, or else by IPv4.
    virtual void Connect(std::string host, int port);
    bool IsConnecting() const;
    // Where the connection leads, once it is up: address:port, or empty.
    virtual std::string RemoteEndPoint() const;
    std::string LocalEndPoint() const;

    // Requests wait for the connection, when it isn't up yet.
    virtual void Send(PendingRequest request);
    // Larger requests are packed. None are before a limit is set.
    void SetZipLimit(int64_t limit);

    // Whether a request waits to be written or for its reply.
    virtual bool HasAnyRequests() const;
    virtual bool HasAnswered() const;
    // The next one that the server has answered, and the next event, unless a reply came before it.
    virtual std::optional<PendingRequest> TakeAnswered();
    std::optional<std::string> TakeEvent();

    virtual std::chrono::milliseconds Silence() const;
    // What has ended the connection, or none.
    std::exception_ptr Failure() const;

private:
    class Wire;
    std::shared_ptr<Wire> wire;
};

}  // namespace net
