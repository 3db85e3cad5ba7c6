/*
 * Starts real servers on this machine and sends them requests, through the engine's downloads or a
 * plain socket. The handlers write what they were given into the reply, so a test can compare
 * path, fields and the number of open requests as text. Port 0 lets the system choose a free port,
 * which the tests then ask the server for.
 */
#include "HttpServer.h"

#include <gtest/gtest.h>

#include <boost/asio/ip/tcp.hpp>
#include <thread>

#include "engine/resources/Download.h"

namespace shell {
namespace {

TEST(HttpServerTest, AnswersWhatAClientPosts) {
    const HttpServer server(0, [](const HttpServer::Request& request) {
        if (request.path == "/fault") throw std::runtime_error("on purpose");
        std::string text = request.path;
        // Fields come out sorted by name, not in the order sent: "to" before "from" in the address
        // gives "from" before "to" in the reply.
        for (const auto& [name, value] : request.fields) text += "|" + name + "|" + value;
        return HttpServer::Reply{text, request.path == "/nowhere" ? 404 : 200};
    });
    const auto ask = [&](const std::string& path, engine::WebForm form = {},
                         engine::FormCoding coding = engine::FormCoding::Address) {
        const auto download = engine::StartDownload(server.GetAddress() + path, {}, std::move(form), coding);
        while (!download->isDone) std::this_thread::yield();
        return download->error.empty() ? download->bytes : "error";
    };
    EXPECT_EQ(ask("/look?to=en%2Bru&from="), "/look|from||to|en+ru");
    // Fields of the address and of the posted form end up in the same collection.
    EXPECT_EQ(ask("/translate?a=1", {{"text", "Привет & 100% = ?\n"}, {"to", "de"}}),
              "/translate|a|1|text|Привет & 100% = ?\n|to|de");
    EXPECT_EQ(
        ask("/parts", {{"list", "auto:ru=a\r\n\r\nb"}, {"action", "Translate"}}, engine::FormCoding::Parts),
        "/parts|action|Translate|list|auto:ru=a\r\n\r\nb");
    EXPECT_EQ(ask("/nowhere"), "error");
    EXPECT_EQ(ask("/fault"), "error");
    EXPECT_EQ(ask("/still there"), "error") << "an address has no blank";
    // The server still answers after a handler has thrown.
    EXPECT_EQ(ask("/there"), "/there");
}

TEST(HttpServerTest, ReadsFormsWithAnyBoundary) {
    const HttpServer server(0, [](const HttpServer::Request& request) {
        std::string text;
        for (const auto& [name, value] : request.fields) text += name + "=" + value + "|";
        return HttpServer::Reply{text};
    });
    for (const std::string boundary : {"", "b", "----long"}) {
        SCOPED_TRACE(boundary);
        // The boundary only ends a value at the beginning of a line.
        const std::string line = "--" + boundary;
        // The value holds the boundary in the middle of a line, followed by what looks like a
        // header and a blank line. A reader that searched for the boundary anywhere would cut the
        // value after "x ".
        const std::string value = "x " + line + "; name=\"more\"\r\n\r\ny";
        const std::string body =
            line + "\r\nContent-Disposition: form-data; name=\"text\"\r\n\r\n" + value + "\r\n" + line +
            "\r\nContent-Disposition: form-data; name=\"to\"\r\n\r\nde\r\n" + line + "--\r\n";
        boost::asio::ip::tcp::iostream stream("127.0.0.1", std::to_string(server.GetPort()));
        // Connection: close makes the server end the stream, which the reading below needs to come
        // to an end.
        stream << "POST / HTTP/1.1\r\nHost: here\r\nConnection: close\r\nContent-Length: " << body.size()
               << "\r\nContent-Type: multipart/form-data; boundary=" << boundary << "\r\n\r\n"
               << body << std::flush;
        const std::string reply(std::istreambuf_iterator<char>(stream), {});
        EXPECT_TRUE(reply.ends_with("\r\n\r\ntext=" + value + "|to=de|")) << reply;
    }
}

TEST(HttpServerTest, AnswersOthersWhileOneWaits) {
    // The server is on the heap so that the test can destroy it while a request is still waiting.
    auto server = std::make_unique<HttpServer>(0, [](const HttpServer::Request& request) {
        // The number of open requests includes this one, so a lone request gets "1".
        HttpServer::Reply reply{std::to_string(request.open)};
        if (request.path == "/soon") reply.delay = std::chrono::milliseconds(20);
        if (request.path == "/late") reply.delay = std::chrono::hours(1);
        return reply;
    });
    const auto ask = [&](const std::string& path) {
        const auto download = engine::StartDownload(server->GetAddress() + path);
        while (!download->isDone) std::this_thread::yield();
        return download->bytes;
    };
    EXPECT_EQ(ask("/soon"), "1");
    const auto late = engine::StartDownload(server->GetAddress() + "/late");
    while (ask("/soon") != "2") ASSERT_FALSE(late->isDone);
    // Destroying the server must end the waiting request with an error, long before its hour is
    // over.
    server.reset();
    while (!late->isDone) std::this_thread::yield();
    EXPECT_NE(late->error, "");
}

}  // namespace
}  // namespace shell
