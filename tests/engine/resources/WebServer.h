/*
 * Gives tests an HTTP address inside their own process. The constructor listens before it starts
 * the thread, so a client may connect to url at once. The answer goes out as it stands and must
 * include the status line and headers.
 */
#pragma once

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <string>
#include <thread>

namespace engine {

// A server on the loopback address that sends the same reply to every request.
struct WebServer {
    explicit WebServer(std::string answer) {
        // The port stays zero, so the system picks a free one, which getsockname reads back.
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        listen(listener, 16);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/picture";
        thread = std::thread([this, answer = std::move(answer)] {
            for (int client; (client = accept(listener, nullptr, nullptr)) >= 0; close(client)) {
                requests++;
                char request[4096];
                if (read(client, request, sizeof request) > 0)
                    (void)!write(client, answer.data(), answer.size());
            }
        });
    }
    ~WebServer() {
        // The shutdown makes a blocked accept fail, which ends the loop. Closing waits for the
        // join, when the thread no longer uses the descriptor.
        shutdown(listener, SHUT_RDWR);
        thread.join();
        close(listener);
    }

    int listener = socket(AF_INET, SOCK_STREAM, 0);
    std::string url;
    std::atomic<int> requests = 0;
    std::thread thread;
};

}  // namespace engine
