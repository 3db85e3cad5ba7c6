// A stand-in for the phone's store. Like that, it keeps payments when the game ends before their delivery.

#include <Paths.h>
#include <fmt/format.h>

#include <cstdio>
#include <cstdlib>
#include <memory>

#include "Console.h"
#include "ServiceOptions.h"
#include "Shop.h"
#include "base/diagnostics/Log.h"
#include "base/diagnostics/ServiceLog.h"

namespace {

constexpr const char* usage =
    R"(shop [--port 9183] [--data shop.db] [--currency EUR]     answers on this machine alone

While it runs it takes lines, and goes on when they end:
    quit
    list                         what was paid, and what the game has confirmed
With RUB it speaks Russian. Delete its file and the server's together, or new players get what old ones have paid.)";

}  // namespace

int main(int argc, char** argv) {
    if (argc == 2 && argv[1] == std::string_view("--help")) {
        fmt::print("{}\n", usage);
        return 0;
    }
    base::StartServiceLog("shop");
    try {
        uint16_t port = 9183;
        std::string data = "shop.db", currency = "EUR";
        ReadServiceOptions(argc, argv, {{"--port", &port}, {"--data", &data}, {"--currency", &currency}});
        auto shop = std::make_unique<Shop>(data, currency, server::ReadShop(paths::Data("/server")));
        auto web =
            std::make_unique<HttpServer>(port, [&](const auto& request) { return shop->Answer(request); });
        shop->SetAddress(web->GetAddress());
        boost::asio::io_context io(1);
        const Console console(io, [&](const std::string& line) {
            if (line == "list")
                fmt::print("{}", shop->List());
            else
                fmt::print("There are only quit and list\n");
        });
        base::LogInfo(fmt::format("Listening on port {}", web->GetPort()));
        io.run();
        web.reset();
        // Closes the journal, which leaves a single file.
        shop.reset();
        std::fflush(stdout);
        std::_Exit(0);
    } catch (const std::exception& error) {
        base::LogError(error.what());
        return 2;
    }
}
