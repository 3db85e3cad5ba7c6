/*
 * Answers HTTP requests from this machine, using coroutines on a single thread of its own.
 * Accept() starts a Serve() for each connection, which reads a request, passes it through
 * Respond() to the callback, waits for the reply's delay and sends it. As the callback runs on
 * that one thread, its calls never overlap and the count of open requests needs no lock, but a
 * slow callback holds up every connection.
 */
#include "HttpServer.h"

#include <boost/asio/awaitable.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/redirect_error.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <charconv>
#include <chrono>
#include <thread>

#include "base/diagnostics/Log.h"
#include "base/text/Words.h"

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = beast::http;
using asio::ip::tcp;

namespace {

// This limit applies to reading a request and to sending its reply separately.
constexpr std::chrono::seconds longest{30};
constexpr uint64_t maxBody = 1 << 20;

// Decodes "a+b%21" to "a b!".
std::string Decode(std::string_view text) {
    std::string decoded;
    for (size_t i = 0; i < text.size(); i++) {
        uint8_t byte = 0;
        const char* const digits = text.data() + i + 1;
        // A percent sign without two hexadecimal digits after it is kept as it is, as in "5%" or
        // "%2x". The check of the pointer makes sure that both digits were used.
        if (text[i] == '%' && i + 2 < text.size() &&
            std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2) {
            decoded += static_cast<char>(byte);
            i += 2;
        } else {
            decoded += text[i] == '+' ? ' ' : text[i];
        }
    }
    return decoded;
}

// Splits before decoding, so that an encoded separator stays in the value: "a=1%26b" gives a the
// value "1&b". If a name occurs twice, the last one wins.
void ReadFields(std::string_view text, std::map<std::string, std::string>& fields) {
    while (!text.empty()) {
        std::string_view value = base::Cut(text, '&');
        const std::string name = Decode(base::Cut(value, '='));
        fields[name] = Decode(value);
    }
}

// Reads a part of a form: a header with the field's name, an empty line, and the value.
void ReadPart(std::string_view part, std::map<std::string, std::string>& fields) {
    const size_t value = part.find("\r\n\r\n");
    // The leading "; " prevents a match within "; filename=".
    constexpr std::string_view mark = "; name=\"";
    const size_t name = part.substr(0, value).find(mark);
    // Skips what is not a field, such as the "--" that follows the last boundary.
    if (value == part.npos || name == part.npos) return;
    const std::string_view rest = part.substr(name + mark.size());
    fields[std::string(rest.substr(0, rest.find('"')))] = part.substr(value + 4);
}

// Reads the parts of a form. They are separated by the boundary, which always begins a line.
void ReadParts(std::string_view body, const std::string& boundary,
               std::map<std::string, std::string>& fields) {
    // The line break before a boundary belongs to the boundary and not to the value. It is
    // therefore part of the search, and the 2 added to "at" lets the next round remove it together
    // with the boundary.
    const std::string next = "\r\n" + boundary;
    for (size_t at = body.find(boundary); at != body.npos;) {
        body.remove_prefix(at + boundary.size());
        at = body.find(next);
        ReadPart(body.substr(0, at), fields);
        if (at != body.npos) at += 2;
    }
}

// The target is cut at the question mark before it is decoded, so "%3F" can be part of a path.
// Fields of the body replace those of the same name in the target.
HttpServer::Request ReadRequest(http::request<http::string_body>& message) {
    HttpServer::Request request;
    request.body = std::move(message.body());
    std::string_view target = message.target();
    request.path = Decode(base::Cut(target, '?'));
    ReadFields(target, request.fields);
    const std::string_view type = message[http::field::content_type];
    if (type.starts_with("application/x-www-form-urlencoded")) ReadFields(request.body, request.fields);
    constexpr std::string_view parts = "multipart/form-data; boundary=";
    if (type.starts_with(parts))
        ReadParts(request.body, "--" + std::string(type.substr(parts.size())), request.fields);
    return request;
}

}  // namespace

class HttpServer::Listener {
public:
    // With port 0 the system chooses one, which the field "port" then reads back from the
    // acceptor. If the port is taken, the acceptor throws before the thread exists.
    Listener(uint16_t port, Answer answer)
        : answer(std::move(answer)), acceptor(io, {asio::ip::address_v4::loopback(), port}) {
        // Has to come before the thread starts: run() returns at once if there is no work.
        asio::co_spawn(io, Accept(), asio::detached);
        thread = std::thread([this] { io.run(); });
    }
    // Must not run on the server's own thread, for instance from the callback, since a thread
    // can't join itself. Replies that are still delayed are dropped.
    ~Listener() {
        io.stop();
        thread.join();
    }

    uint16_t GetPort() const { return port; }

private:
    asio::awaitable<void> Accept() {
        for (;;) {
            boost::system::error_code error;
            // The error is stored instead of thrown, because an exception would end this loop and
            // no connection would be accepted any more.
            tcp::socket socket =
                co_await acceptor.async_accept(asio::redirect_error(asio::use_awaitable, error));
            if (!error) {
                asio::co_spawn(io, Serve(beast::tcp_stream(std::move(socket))), asio::detached);
                continue;
            }
            // There may be too many open files. Try again when some have been closed.
            asio::steady_timer pause(io, std::chrono::milliseconds(100));
            co_await pause.async_wait(asio::use_awaitable);
        }
    }

    asio::awaitable<void> Serve(beast::tcp_stream stream) {
        try {
            // Lives as long as the connection, because a read may already fetch the beginning of
            // the next request.
            beast::flat_buffer buffer;
            for (bool isKept = true; isKept;) {
                stream.expires_after(longest);
                http::request_parser<http::string_body> parser;
                parser.body_limit(maxBody);
                co_await http::async_read(stream, buffer, parser, asio::use_awaitable);
                http::request<http::string_body> message = parser.release();
                isKept = message.keep_alive();
                // Comes before Respond(), so that the request counts itself: if another one is
                // still waiting for its delay, the callback sees 2.
                const Open counted(open);
                Reply reply = Respond(message);
                // Waiting on a timer leaves the thread free for other connections, which sleeping
                // would not.
                asio::steady_timer delay(io, reply.delay);
                co_await delay.async_wait(asio::use_awaitable);
                // The limit starts anew, so that the delay doesn't use up the time for sending.
                stream.expires_after(longest);
                co_await http::async_write(stream, Write(message, std::move(reply)), asio::use_awaitable);
            }
        } catch (const boost::system::system_error&) {
            // The client has closed the connection, or its request can't be parsed.
        }
    }

    // An exception from the callback becomes an empty reply with status 500, and the connection
    // goes on. The body has been moved out of the message afterwards, but Write() needs only its
    // version and its keep-alive flag.
    Reply Respond(http::request<http::string_body>& message) const {
        try {
            Request request = ReadRequest(message);
            request.open = open;
            return answer(request);
        } catch (const std::exception& error) {
            base::LogWarning(std::string("A request can't be answered: ") + error.what());
            return {.body = {}, .status = 500};
        }
    }

    static http::response<http::string_body> Write(const http::request<http::string_body>& message,
                                                   Reply reply) {
        http::response<http::string_body> response(static_cast<http::status>(reply.status),
                                                   message.version());
        response.set(http::field::content_type, reply.type);
        response.keep_alive(message.keep_alive());
        response.body() = std::move(reply.body);
        // Sets the length from the body, so the body has to be in place.
        response.prepare_payload();
        return response;
    }

    // Counts a request until its reply has been sent.
    struct Open {
        explicit Open(int32_t& count) : count(count) { ++count; }
        ~Open() { --count; }
        Open(const Open&) = delete;
        Open& operator=(const Open&) = delete;
        int32_t& count;
    };

    // The order of these fields matters. The acceptor needs io, and the port is read from the
    // acceptor. Destroying io also destroys waiting coroutines, whose Open objects still decrement
    // "open", so "open" is declared before io.
    const Answer answer;
    int32_t open = 0;
    asio::io_context io{1};
    tcp::acceptor acceptor;
    const uint16_t port = acceptor.local_endpoint().port();
    std::thread thread;
};

HttpServer::HttpServer(uint16_t port, Answer answer)
    : listener(std::make_unique<Listener>(port, std::move(answer))) {}
// Defined here because unique_ptr needs the complete Listener to delete it.
HttpServer::~HttpServer() = default;

uint16_t HttpServer::GetPort() const { return listener->GetPort(); }
