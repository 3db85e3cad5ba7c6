// The game, as far as it goes: the player's battles, from the server to their results.

#include <fmt/format.h>

#include <cstdio>

#include "../shared/Showing.h"
#include "BattleReport.h"
#include "Options.h"
#include "Shell.h"
#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"
#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Layers.h"
#include "engine/sound/SoundIndex.h"
#include "engine/text/Letters.h"
#include "foundation/formatting/Terms.h"
#include "foundation/settings/StoredValues.h"
#include "math/FileLutProvider.h"
#include "net/link/Deployment.h"
#include "net/link/ServerPresets.h"
#include "net/link/TCPConnection.h"

namespace {

void ReadData(engine::Engine& engine) {
    engine.version = "1.0";
    engine.layers.names = {"Default", "Figures", "Stage", "Hero"};
    for (const char* folder :
         {ZELVAN_ASSETS "/art", ZELVAN_ASSETS "/bodies", ZELVAN_TEMPLATES, ZELVAN_CLIENT})
        engine.resources.AddFolder(folder);
    AddSounds(engine.resources, ZELVAN_ASSETS "/sounds/index.json");
    engine.letters.font = engine.resources.Load<engine::FontFamily>("Fonts/Text");
    engine.letters.sprites = engine.resources.Load<engine::TextSprites>("TextSprites");
    foundation::Terms::SetLanguage("en");
    net::ReadDeployment(base::ReadFile(ZELVAN_DEPLOYMENT));
}

void Run(const ClientOptions& options) {
    if (!options.home.empty()) {
        foundation::OpenPreferences(options.home + "/preferences");
        foundation::OpenSecrets(options.home + "/secrets");
    }
    engine::Engine engine;
    engine.SetScreen({options.size.x, options.size.y});
    ReadData(engine);
    net::TCPConnection::Create();
    if (!options.server.empty()) {
        const auto settings = net::ParseServerAddress(options.server);
        if (!settings) throw std::runtime_error(fmt::format("'{}' is no server: HOST:PORT", options.server));
        net::TCPConnection::Instance->Settings = *settings;
    }
    Showing showing("Zelvan", options.size, options.script, options.folder);
    showing.isWaiting = [] {
        const auto& link = *net::TCPConnection::Instance;
        return !link.IsConnected() || link.HasAnyRequests();
    };
    const BattleReport report;
    Shell shell;
    shell.LoadMain();
    showing.Run();
}

}  // namespace

int main(int argc, char** argv) {
    if (argc == 2 && argv[1] == std::string_view("--help")) {
        fmt::print("{}\n", clientUsage);
        return 0;
    }
    base::StartLog("client");
    try {
        const ClientOptions options = ParseClientOptions(argc, argv);
        math::FPLut::Init(math::FileLutProvider(ZELVAN_ASSETS "/Lut"));
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(ZELVAN_ASSETS "/Characters.json")));
        Run(options);
        if (std::fflush(stdout) != 0) throw std::runtime_error("Can't write the result");
    } catch (const std::exception& error) {
        fmt::print(stderr, "client: {}\n", error.what());
        return 2;
    }
}
