// A stand-in for the translation service: it only puts the language before the text.

#include <fmt/format.h>

#include <chrono>
#include <iostream>
#include <thread>

#include "Help.h"
#include "HttpServer.h"
#include "ServiceOptions.h"
#include "base/diagnostics/Log.h"

namespace {

constexpr const char* usage = R"(Usage: translator [OPTION]...

Replaces the translation service of the chat: it only puts the language before each text. It accepts
connections from this machine only, and ends when a line is typed.

  --port PORT           listen on this port; 0 chooses a free one (default: 9184)
  --delay MILLISECONDS  delay each reply

Requests are forms that are posted to any path, with the fields action=Translate and
list=auto:LANGUAGE=TEXT. Each is printed with the number of requests that are being answered.)";

// Takes auto:de=Hello apart: the mark is at 7, the language is the 2 letters from 5, and the text
// starts at 8. The reply is [de] Hello.
HttpServer::Reply Translate(const HttpServer::Request& request, std::chrono::milliseconds delay) {
    constexpr std::string_view automatic = "auto:";
    const auto action = request.fields.find("action");
    const auto list = request.fields.find("list");
    // npos stands both for a missing field and for one without an equals sign. The condition below
    // tests it before it looks into the list, so a missing field is never read. The first sign
    // counts, so the text itself may contain others.
    const size_t mark = list == request.fields.end() ? std::string::npos : list->second.find('=');
    if (action == request.fields.end() || action->second != "Translate" || mark == std::string::npos ||
        !list->second.starts_with(automatic))
        return {.body = "Expected action=Translate and list=auto:LANGUAGE=TEXT\n", .status = 400};
    // The prefix has no equals sign, so the mark is at 5 or later and the difference can't wrap.
    // For auto:=Hello the language is empty.
    const std::string language = list->second.substr(automatic.size(), mark - automatic.size());
    const std::string text = list->second.substr(mark + 1);
    fmt::print("{} open, {}: {}\n", request.open, language, text);
    // Output to a pipe or a file is buffered, so without this the lines would appear late.
    std::fflush(stdout);
    // The delay is handed over with the reply and not waited for here.
    return {.body = fmt::format("[{}] {}", language, text), .delay = delay};
}

}  // namespace

int main(int argc, char** argv) {
    if (AsksForHelp(argc, argv)) {
        fmt::print("{}\n", usage);
        return 0;
    }
    base::StartLog("translator");
    try {
        // Both are 16 bits wide, so the longest delay is 65535 milliseconds, about a minute.
        uint16_t port = 9184, delay = 0;
        ReadServiceOptions(argc, argv, {{"--port", &port}, {"--delay", &delay}});
        // The handler keeps a copy of the delay, so it has to be created after the options are
        // read.
        const HttpServer server(port, [delay](const auto& request) {
            return Translate(request, std::chrono::milliseconds(delay));
        });
        base::LogInfo(fmt::format("Listening on port {}", server.GetPort()));
        // The server replies on its own thread. Without any input the program runs until it is killed.
        std::string line;
        // Reading fails at once if the input is closed. Returning would then destroy the server,
        // so the main thread sleeps instead. Any line ends the program, even an empty one.
        if (!std::getline(std::cin, line)) std::this_thread::sleep_for(std::chrono::hours(24 * 365));
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "translator: {}\n", error.what());
        return 2;
    }
}
