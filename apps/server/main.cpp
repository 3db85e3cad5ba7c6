// The game server: it stores the players' state, and simulates every battle again to check its result.

#include <Paths.h>
#include <fmt/format.h>
#include <sys/resource.h>
#include <sys/stat.h>

#include <cstdio>
#include <cstdlib>
#include <memory>

#include "Console.h"
#include "Help.h"
#include "ServiceOptions.h"
#include "base/diagnostics/Log.h"
#include "base/diagnostics/ServiceLog.h"
#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"
#include "math/LutMaker.h"
#include "server/Listener.h"

namespace {

constexpr const char* usage = R"(Usage: server [OPTION]...

The game server. It accepts connections from this machine only.

  --port PORT          listen on this port; 0 chooses a free one (default: 9182)
  --data FILE          the database of the players (default: server.db)
  --shop FILE          the database of the shop, to deliver what was paid there
  --ahead HOURS        set the server's clock ahead, to test later days
  --late MILLISECONDS  delay each reply, as on a slow connection

While it runs, it takes these orders from the standard input, one a line:
  quit                         end the server
  maintenance                  disconnect all players and refuse new ones; the next "maintenance" ends this
)";

// Executes an order from the console, prints the answer there, and logs the order.
void Obey(const std::string& line, server::GameServer& game, server::Listener& listener) {
    if (line == "maintenance") {
        listener.SetMaintenance(!listener.IsMaintenance());
        const char* const answer = listener.IsMaintenance() ? "Players are sent away" : "Players are welcome";
        base::LogInfo(fmt::format("console: maintenance: {}", answer));
        fmt::print("{}\n", answer);
    } else {
        try {
            if (const std::string answer = game.Order(line); !answer.empty()) fmt::print("{}\n", answer);
        } catch (const std::exception& error) {
            fmt::print("{}\n", error.what());
        }
    }
}

// Lets the server have as many open connections as the system permits, instead of the usual 1024 files.
// Without a free file, nobody can log in, and no payment is delivered.
void AllowManyConnections() {
    rlimit files{};
    if (getrlimit(RLIMIT_NOFILE, &files) != 0) return;
    files.rlim_cur = files.rlim_max;
    setrlimit(RLIMIT_NOFILE, &files);
}

}  // namespace

int main(int argc, char** argv) {
    if (AsksForHelp(argc, argv)) {
        fmt::print("{}{}", usage, server::DescribeOrders());
        return 0;
    }
    base::StartServiceLog("server");
    // Hides the database from other users of the machine: it contains private messages.
    umask(027);
    AllowManyConnections();
    try {
        uint16_t port = 9182, ahead = 0, late = 0;
        std::string data = "server.db", shop;
        ReadServiceOptions(argc, argv,
                           {{"--port", &port},
                            {"--data", &data},
                            {"--shop", &shop},
                            {"--ahead", &ahead},
                            {"--late", &late}});
        math::FPLut::Init(math::MakeLut);
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
        server::Tables tables = server::ReadTables(paths::Data("/server"), paths::Assets());
        tables.payments = shop;
        auto game = std::make_unique<server::GameServer>(
            data, std::move(tables), server::Families(),
            [ahead] { return server::ReadClock() + ahead * int64_t{3'600'000}; });
        boost::asio::io_context io(1);
        server::Listener listener(io, *game, port);
        listener.late = std::chrono::milliseconds(late);
        const Console console(io, [&](const std::string& line) { Obey(line, *game, listener); });
        base::LogInfo(fmt::format("Listening on port {}", listener.Port()));
        io.run();
        // Closes the database, which leaves a single file.
        game.reset();
        std::fflush(stdout);
        std::_Exit(0);
    } catch (const std::exception& error) {
        base::LogError(error.what());
        return 2;
    }
}
