/*
 * Starts downloads from a local WebServer that gives a fixed answer, waits for their end and
 * checks that either the whole body or an error comes out.
 */
#include "engine/resources/Download.h"

#include <gtest/gtest.h>

#include <chrono>

#include "engine/resources/WebServer.h"

namespace engine {
namespace {

std::shared_ptr<const Download> Finish(std::shared_ptr<const Download> download) {
    // Polls up to 10,000 times, so a download that never ends fails the test after about ten
    // seconds instead of hanging it.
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
    // The body has 8 bytes, one more than the first limit. The redirect would lead from HTTP to a
    // local file.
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
