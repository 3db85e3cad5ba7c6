#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <string>

// Answers programs of this machine over HTTP, in place of an online service:
//     HttpServer server(0, [](const HttpServer::Request& request) { return HttpServer::Reply{"Hello"}; });
class HttpServer {
public:
    struct Request {
        // The path without the query, such as "/translate".
        std::string path;
        // The fields of the query and of a posted form.
        std::map<std::string, std::string> fields;
        std::string body;
        // The number of requests that the server is answering, including this one.
        int32_t open = 1;
    };
    struct Reply {
        std::string body;
        int status = 200;
        std::string type = "text/plain; charset=utf-8";
        // The time after which the reply is sent. Other requests are answered meanwhile.
        std::chrono::milliseconds delay{0};
    };
    // Called on the server's own thread, for one request at a time.
    using Answer = std::function<Reply(const Request&)>;

    // Port 0 chooses a free port. Throws if the port can't be opened.
    HttpServer(uint16_t port, Answer answer);
    ~HttpServer();

    uint16_t GetPort() const;
    std::string GetAddress() const { return "http://127.0.0.1:" + std::to_string(GetPort()); }

private:
    class Listener;
    std::unique_ptr<Listener> listener;
};
