#include "Console.h"

#include <boost/asio/post.hpp>
#include <csignal>
#include <cstdio>
#include <iostream>
#include <thread>

#include "base/diagnostics/Log.h"

Console::Console(boost::asio::io_context& io, std::function<void(const std::string& line)> obey)
    : signals(io, SIGINT, SIGTERM) {
    signals.async_wait([&io](const auto&, int) { io.stop(); });
    // Waiting for a line would hold up the replies to clients. The thread ends with the program.
    std::thread([&io, obey = std::move(obey)] {
        for (std::string line; std::getline(std::cin, line);)
            boost::asio::post(io, [&io, obey, line] {
                if (line == "quit") {
                    base::LogInfo("console: quit");
                    return io.stop();
                }
                obey(line);
                std::fflush(stdout);
            });
    }).detach();
}
