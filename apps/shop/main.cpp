// The phone's store for this machine: it takes payments, and keeps them when everything else ends.

#include <Paths.h>
#include <fmt/format.h>

#include <unistd.h>

#include <cstdio>
#include <iostream>

#include "ServiceOptions.h"
#include "Shop.h"
#include "base/diagnostics/Log.h"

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
    base::StartLog("shop");
    try {
        uint16_t port = 9183;
        std::string data = "shop.db", currency = "EUR";
        ReadServiceOptions(argc, argv, {{"--port", &port}, {"--data", &data}, {"--currency", &currency}});
        Shop shop(data, currency, server::ReadShop(paths::Data("/server")));
        const HttpServer web(port, [&](const auto& request) { return shop.Answer(request); });
        shop.SetAddress(web.GetAddress());
        base::LogInfo(fmt::format("Listening on port {}", web.GetPort()));
        for (std::string line; std::getline(std::cin, line);) {
            if (line == "quit") return 0;
            if (line == "list")
                fmt::print("{}", shop.List());
            else
                fmt::print(stderr, "shop: there are only quit and list\n");
            std::fflush(stdout);
        }
        for (;;) ::pause();
    } catch (const std::exception& error) {
        fmt::print(stderr, "shop: {}\n", error.what());
        return 2;
    }
}
