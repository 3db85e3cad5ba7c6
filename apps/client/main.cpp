// The game: its window, the link to the server, and all of its screens.

#include <Paths.h>
#include <fmt/format.h>

#include <algorithm>
#include <cstdio>
#if __has_include(<malloc.h>)
#include <malloc.h>
#endif

#include "../shared/Assets.h"
#include "../shared/Guide.h"
#include "../shared/Help.h"
#include "../shared/Showing.h"
#include "BattleReport.h"
#include "Options.h"
#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"
#include "engine/Engine.h"
#include "engine/graphics/SceneRenderer.h"
#include "engine/resources/Resources.h"
#include "foundation/settings/ApplicationSettings.h"
#include "foundation/settings/StoredValues.h"
#include "math/LutMaker.h"
#include "meta/support/SupportDeskScreen.h"
#include "net/account/Account.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/link/Deployment.h"
#include "net/link/ServerPresets.h"
#include "net/link/TCPConnection.h"
#include "net/services/AnalyticsFile.h"
#include "net/services/ShopPurchases.h"
#include "net/store/StoreManager.h"
#include "presentation/camera/VirtualCameraManager.h"
#include "presentation/effects/FXSystem.h"
#include "presentation/pools/PoolSystem.h"
#include "shell/notices/DeviceNotifications.h"
#include "shell/startup/Game.h"
#include "ui/dialogs/ScreenLoad.h"
#include "widgets/pictures/ImageDownloader.h"

namespace {

// A missing screen counts as loading, since nothing can be seen yet. A screen that is fading, with
// an alpha below 1, doesn't count, because the game already shows through it.
bool IsLoading() {
    const auto* const screen = ui::ScreenLoad::GetInstance();
    return !screen || (ui::ScreenLoad::IsActive() &&
                       screen->GetSceneObject().FindComponent<engine::CanvasGroup>()->GetAlpha() >= 1);
}

// Whether a purchase waits for the phone's store or the server.
bool IsBuying() {
    // There is no account before the log-in, and then nothing can be in purchase.
    const auto& account = net::Account::Instance;
    return account && std::ranges::any_of(account->storeManager->GetStoreItems(), [](const auto& item) {
               return item.second->State == net::StoreItemState::Purchasing;
           });
}

// Prevents fragmentation of the heap: large blocks such as pictures are allocated outside it, and returned to
// the system when freed. Free memory at its end is kept for the next page, and for base::TakeHeapRoom.
void KeepHeapWhole() {
#ifdef __GLIBC__
    // 256 << 10 is 262144 bytes, or 256 KiB, and 24 << 20 is 24 MiB. Setting these values also
    // stops glibc from adjusting the thresholds by itself while the program runs, which would let
    // larger blocks into the heap.
    mallopt(M_MMAP_THRESHOLD, 256 << 10);
    mallopt(M_TRIM_THRESHOLD, 24 << 20);
#endif
}

// Sets up everything in the order of its dependencies, shows the game until it ends, and then
// prints the measurements. Errors are thrown to main.
void Run(const ClientOptions& options) {
    // The stores are opened before the engine and the game are created, so that both find the
    // saved values. Without a folder none of them is opened.
    if (!options.home.empty()) {
        foundation::OpenPreferences(options.home + "/preferences");
        foundation::OpenSecrets(options.home + "/secrets");
        shell::DeviceNotifications::Get().Open(options.home + "/notifications.json");
        widgets::ImageDownloader::SetFolder(options.home + "/DownloadCache");
        meta::SupportDeskScreen::ticketsFile = options.home + "/tickets.json";
        const std::string reports = options.home + "/analytics.jsonl";
        // Both services append to the same file, and the second argument tells their entries
        // apart.
        net::AnalyticsManager::UseServices(std::make_unique<net::AnalyticsFile>(reports, "analytics"),
                                           std::make_unique<net::AnalyticsFile>(reports, "attribution"));
    }
    net::ShopPurchases::shop = options.shop;
    engine::Engine engine;
    engine.SetScreen(options.GetScreen());
    OpenAssets();
    foundation::ApplicationSettings::FollowDisplay();
    net::ReadDeployment(base::ReadFile(paths::Data("/deployment.json")));
    net::TCPConnection::Create();
    if (!options.server.empty()) {
        const auto settings = net::ParseServerAddress(options.server);
        if (!settings)
            throw std::runtime_error(fmt::format("--server needs HOST:PORT, not '{}'", options.server));
        // Replaces the address in the connection made above, before showing.Run() begins. An
        // address that can't be parsed has already thrown.
        net::TCPConnection::Instance->Settings = *settings;
    }
    Showing showing("Zelvan", options);
    // Called while the game is shown. It dereferences the connection, which must therefore exist
    // before showing.Run().
    showing.isWaiting = [] {
        const auto& link = *net::TCPConnection::Instance;
        return !link.IsConnected() || link.HasAnyRequests() || IsBuying();
    };
    showing.isCovered = &IsLoading;
    // Locals are destroyed in reverse order, so the report goes before showing, to which it keeps
    // a reference, and before the engine, from which its destructor removes a handler.
    const BattleReport report(showing);
    const shell::Game game(options.link);
    // In the game, frames don't wait for textures, so measured frames mustn't either.
    if (options.bench) engine.renderer.GetDevice()->waitsForTextures = false;
    showing.Run();
    for (const SlowFrame& frame : showing.slowest)
        fmt::print("{:.1f} ms at {:.2f} s: {}\n", frame.milliseconds, frame.second,
                   fmt::join(frame.newTextures, ", "));
    if (options.bench)
        fmt::print("The picture stood still for {} frames at most, at {:.2f} s\n", showing.standstill.frames,
                   showing.standstill.second);
}

}  // namespace

// Returns 0 after a normal run or the help text, and 2 after an exception, whose message goes to
// stderr so that stdout holds only results.
int main(int argc, char** argv) {
    // Comes first, so asking for help neither starts a log nor reads any file.
    if (AsksForHelp(argc, argv)) {
        fmt::print("{}\n", ClientUsage());
        return 0;
    }
    KeepHeapWhole();
    base::StartLog("client");
    try {
        ClientOptions options = ParseClientOptions(argc, argv);
        // The options keep only a pointer to the guide, so it has to live until Run returns.
        Guide guide;
        options.guide = &guide;
        math::FPLut::Init(math::MakeLut);
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
        Run(options);
        // Buffered output may fail only when it is written, for instance on a full disk. Checking
        // here turns that into exit code 2 instead of a silent loss.
        if (std::fflush(stdout) != 0) throw std::runtime_error("Can't write the result");
    } catch (const std::exception& error) {
        fmt::print(stderr, "client: {}\n", error.what());
        return 2;
    }
}
