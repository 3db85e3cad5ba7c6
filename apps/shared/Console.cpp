#include "Console.h"

#include <fcntl.h>
#include <fmt/format.h>

#include <boost/asio/post.hpp>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <iostream>
#include <thread>

#include "base/diagnostics/Log.h"

Console::Console(boost::asio::io_context& io, std::function<void(const std::string& line)> obey)
    : signals(io, SIGINT, SIGTERM) {
    // Otherwise the program would be killed as soon as whatever reads its log ends.
    std::signal(SIGPIPE, SIG_IGN);
    // SIGHUP means that the terminal was closed. Under nohup it is ignored already, and the program goes on.
    if (std::signal(SIGHUP, SIG_IGN) != SIG_IGN) signals.add(SIGHUP);
    signals.async_wait([&io](const auto&, int signal) {
        base::LogInfo(fmt::format("Ended by signal {} ({})", signal, strsignal(signal)));
        io.stop();
    });
    // Keeps a named pipe open, which would otherwise end with the first program that writes to it.
    open("/dev/stdin", O_WRONLY | O_NOCTTY);
    // Waiting for a line would hold up the replies to clients. The thread ends with the program.
    std::thread([&io, obey = std::move(obey)] {
        for (std::string line; std::getline(std::cin, line);)
            boost::asio::post(io, [&io, obey, line] {
                if (line == "quit") {
                    base::LogInfo("console: quit");
                    return io.stop();
                }
                // Printing a long reply throws if nobody reads the output any more.
                base::Guard([&] { obey(line); }, base::LogWarning);
                std::fflush(stdout);
            });
    }).detach();
}
