#include "engine/resources/Download.h"

#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <thread>

namespace engine {
namespace {

// Answers one request on a loopback address.
struct WebServer {
    explicit WebServer(std::string answer) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        listen(listener, 1);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/picture";
        thread = std::thread([this, answer = std::move(answer)] {
            const int client = accept(listener, nullptr, nullptr);
            char request[4096];
            if (read(client, request, sizeof request) > 0) (void)!write(client, answer.data(), answer.size());
            close(client);
        });
    }
    ~WebServer() {
        thread.join();
        close(listener);
    }

    int listener = socket(AF_INET, SOCK_STREAM, 0);
    std::string url;
    std::thread thread;
};

std::shared_ptr<const Download> Finish(std::shared_ptr<const Download> download) {
    for (int i = 0; i < 10'000 && !download->isDone; i++)
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_TRUE(download->isDone);
    return download;
}

TEST(DownloadTest, FetchesWithinItsLimits) {
    const std::string found = "HTTP/1.0 200 OK\r\n\r\n12345678";
    {
        WebServer server(found);
        const auto download = Finish(StartDownload(server.url));
        EXPECT_EQ(download->error, "");
        EXPECT_EQ(download->bytes, "12345678");
    }
    const std::pair<std::string, size_t> refused[] = {
        {found, 7},
        {"HTTP/1.0 404 Not Found\r\n\r\nnothing", 100},
        {"HTTP/1.0 302 Found\r\nLocation: file:///etc/hostname\r\n\r\n", 100},
    };
    for (const auto& [answer, limit] : refused) {
        WebServer server(answer);
        const auto download = Finish(StartDownload(server.url, {.bytes = limit}));
        EXPECT_NE(download->error, "") << answer;
        EXPECT_EQ(download->bytes, "");
    }
    EXPECT_NE(Finish(StartDownload("file:///etc/hostname"))->error, "");
}

}  // namespace
}  // namespace engine
