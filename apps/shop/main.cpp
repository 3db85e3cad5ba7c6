// A stand-in for the phone's store. It remembers payments whose goods haven't arrived, even if the game ends.

#include <Paths.h>
#include <fmt/format.h>
#include <sys/stat.h>

#include <cstdio>
#include <cstdlib>
#include <memory>

#include "Console.h"
#include "Help.h"
#include "ServiceOptions.h"
#include "Shop.h"
#include "base/diagnostics/Log.h"
#include "base/diagnostics/ServiceLog.h"

namespace {

constexpr const char* usage = R"(Usage: shop [OPTION]...

Replaces the phone's store and the web pages for payments. It accepts connections from this machine only.

  --port PORT          listen on this port; 0 chooses a free one (default: 9183)
  --data FILE          the database of the payments (default: shop.db)
  --currency CURRENCY  the currency of all prices; with RUB the pages are in Russian (default: EUR)

While it runs, it takes these orders from the standard input, one a line:
  quit                 end the shop
  list                 print all payments, and which of them the game has confirmed

To start again with new players, delete this database and that of the server together. Otherwise new
players get what old ones have paid for.)";

}  // namespace

int main(int argc, char** argv) {
    // Comes first, so that a question for help neither opens a database nor takes a port.
    if (AsksForHelp(argc, argv)) {
        fmt::print("{}\n", usage);
        return 0;
    }
    base::StartServiceLog("shop");
    // Hides the payments from other users of the machine.
    umask(027);
    try {
        uint16_t port = 9183;
        std::string data = "shop.db", currency = "EUR";
        // The options are written through these pointers, so one that isn't given keeps its
        // default from above.
        ReadServiceOptions(argc, argv, {{"--port", &port}, {"--data", &data}, {"--currency", &currency}});
        // The shop and the server are held by pointers so that they can be destroyed one by one
        // before the process ends.
        auto shop = std::make_unique<Shop>(data, currency, server::ReadShop(paths::Data("/server")));
        // The handler refers to the shop, so the shop has to exist before the server and outlive
        // it.
        auto web =
            std::make_unique<HttpServer>(port, [&](const auto& request) { return shop->Answer(request); });
        // With port 0 the address is known only once the server listens, so it can't be stored
        // earlier.
        shop->SetAddress(web->GetAddress());
        boost::asio::io_context io(1);
        const Console console(io, [&](const std::string& line) {
            if (line == "list")
                fmt::print("{}", shop->List());
            else
                fmt::print("There are only quit and list\n");
        });
        base::LogInfo(fmt::format("Listening on port {}", web->GetPort()));
        // Only the console gets this context, so the main thread stays here as long as the console
        // has work. Requests are answered on the server's own thread meanwhile.
        io.run();
        // The server ends first, because a request that came later would use a destroyed shop.
        web.reset();
        // Closes the journal, which leaves a single file.
        shop.reset();
        // _Exit() runs no destructors and flushes no streams, so the printed text would be lost
        // without this.
        std::fflush(stdout);
        std::_Exit(0);
    } catch (const std::exception& error) {
        base::LogError(error.what());
        return 2;
    }
}
