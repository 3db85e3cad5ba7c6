/*
 * Brings the game from any state to its main scene. LoadMain() makes new services, shows the
 * loading screen and runs AsyncLoadMain(), which takes the opening link, connects, makes sure
 * there is a log-in, loads the scene, authenticates and hides the loading screen. ChangeLogIn()
 * asks for a log-in in a routine of its own and ends in LoadMain(). Both routines go through Run()
 * and share ScreenLoad::loadingRoutine, so a restart replaces a start that is still under way.
 */
#include "shell/startup/ScreenLoadUtils.h"

#include <fmt/format.h>

#include <chrono>
#include <ranges>
#include <utility>
#include <vector>

#include "base/collections/HeapRoom.h"
#include "battle_host/IoCClientStartup.h"
#include "engine/core/Log.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Scene.h"
#include "foundation/formatting/Terms.h"
#include "meta/profile/UISocialLinkDialog.h"
#include "meta/rewards/ResultScreens.h"
#include "meta/store/StoreScreens.h"
#include "meta/tutorial/CampaignTutorialInjection.h"
#include "meta/tutorial/WelcomeOverlays.h"
#include "net/account/Events.h"
#include "net/ads/AdsManager.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/link/TCPConnection.h"
#include "net/services/PackageList.h"
#include "net/services/ShopPurchases.h"
#include "net/social/LoginControl.h"
#include "shell/main/RewardScreens.h"
#include "shell/notices/NotificationManager.h"
#include "shell/startup/ConnectionScreens.h"
#include "shell/startup/LocalizationLoader.h"
#include "ui/dialogs/OverLoading.h"
#include "ui/dialogs/ScreenLoad.h"
#include "ui/dialogs/UIConfirmationDialog.h"

using net::TCPConnection;
using ui::ScreenLoad;

namespace shell::ScreenLoadUtils {
namespace {

using Clock = std::chrono::steady_clock;
// The heap memory that all pages need together.
constexpr size_t roomForPages = size_t{20} << 20;
// The time at which the program or the last restart began.
auto start = Clock::now();

// Binds the interfaces that network and battle code use to classes of the shell and the menus.
// LoadMain() calls this for each start, so a restart doesn't reuse the previous container.
std::shared_ptr<foundation::IoCContainer> MakeServices() {
    auto services = std::make_shared<foundation::IoCContainer>();
    battle_host::RegisterBrokers(*services);
    services->RegisterSingleton<net::IConnectionScreens, ConnectionScreens>();
    services->RegisterSingleton<battle_host::IResultScreens, meta::ResultScreens>();
    services->RegisterSingleton<net::IRewardScreens, RewardScreens>();
    services->RegisterSingleton<net::ISocialLinkDialog, meta::SocialLinkDialog>();
    services->RegisterSingleton<battle_host::IWelcomeOverlays, meta::WelcomeOverlays>();
    services->Register<battle_ui::ICampaignTutorialInjection, meta::CampaignTutorialInjection>();
    services->RegisterSingleton<net::IStoreScreens, meta::StoreScreens>();
    services->RegisterSingleton<net::IPurchaseService, net::ShopPurchases>();
    services->RegisterSingleton<net::IPackageManager, net::PackageList>();
    services->RegisterSingleton<net::IRewardedAds, net::RewardedAds>();
    return services;
}

// Returns at once if the loading screen has no log-in control. Otherwise it waits until the
// control's object is inactive, which is the sign that the player has finished.
engine::Routine AskForLogIn(const char* message) {
    const engine::Ref control = engine::As<net::LoginControl>(ScreenLoad::GetInstance()->GetLoginControl());
    if (!control) co_return;
    control->Ask(message);
    co_await engine::Until([control] { return !control->GetSceneObject().IsActive(); });
}

// Loads the main scene, which fills most of the progress bar.
engine::Routine LoadScene() {
    // With the scene half loaded, the bar stands at 0.35. The remaining 0.3 follows in one step
    // after authentication.
    constexpr float share = 0.7f;
    const engine::Ref load = engine::Engine::Get().scenes.LoadOverFrames("Main");
    while (load && !load->GetScene()) {
        ScreenLoad::SetProgress(share * load->GetProgress());
        co_await engine::NextFrame();
    }
    // Show this share even if the scene has loaded within a frame, because the log-in may take longer.
    ScreenLoad::SetProgress(share);
}

// Called when the account has arrived, before any screen uses it.
void HandleLogIn() {
    NotificationManager::Create();
    net::AnalyticsManager::Create();
    // The system's answer comes through a callback. The player's own setting is read only then,
    // and both must allow notifications for Auth() to get true.
    NotificationManager::IsSystemEnabled({nullptr, [](bool isAllowed) {
                                              const bool isWanted = NotificationManager::IsEnabled();
                                              net::AnalyticsManager::Auth(isAllowed && isWanted);
                                          }});
    net::AdsManager::Create();
    // This does nothing without an account, so it can't move to a point before the log-in.
    LocalizationLoader::CheckLocalizationFile();
}

// The order of the steps matters: each relies on what the earlier ones have set up.
engine::Routine AsyncLoadMain() {
    TCPConnection::Create();
    TCPConnection& link = *TCPConnection::Instance;
    // The link's log-in is stored in the connection, so the connection must exist already, and
    // HasLogin() must be asked later. Otherwise the player would be asked for a log-in that the
    // link contains.
    co_await ProcessLoginDeeplink();
    ScreenLoad::GetInstance()->ShowConnectionText();
    link.Connect();
    co_await engine::Until([&link] { return link.IsConnected(); });
    // A restart can come at any moment, so don't keep a time scale set before it.
    engine::Engine::Get().time.scale = 1;
    ScreenLoad::GetInstance()->HideConnectionText();
    if (!link.HasLogin()) co_await AskForLogIn("LOGIN/MESSAGE");
    co_await LoadScene();
    // Authenticate after the scene has loaded, so that the account events below find the main
    // scene in place.
    link.Auth({nullptr, &HandleLogIn});
    co_await engine::Until([&link] { return link.IsAuthenticated(); });
    ScreenLoad::SetProgress(1);
    // Takes 20 * 1024 * 1024 = 20,971,520 bytes for the pages while the loading screen still
    // covers the game.
    base::TakeHeapRoom(roomForPages);
    // Detach this routine. Otherwise the loading screen of an interrupted battle would stop it.
    ScreenLoad::loadingRoutine = {};
    ScreenLoad::HideNow();
    net::Events::EventAccountInitialized();
    net::Events::EventAccountUpdated();
    // Resetting start to the zero time point marks this start as finished, and LoadMain() then
    // takes a new time for the next one.
    const std::chrono::duration<double> passed = Clock::now() - std::exchange(start, {});
    engine::LogInfo(fmt::format("The main screen is ready after {:.2f} s", passed.count()));
}

// Asks before the current log-in is replaced, because a guest's log-in only exists on this device.
engine::Routine AskToBecomeAnother(engine::Event<> agreed) {
    auto& question = ui::OverLoading::Create<ui::UIConfirmationDialog>();
    question.Init(foundation::Terms::Say("LOGIN/ANOTHER"), std::move(agreed), {},
                  foundation::Terms::Say("CHANGE_ACCOUNT/TITLE"));
    question.Show();
    // The reference turns empty when the dialog is gone, so the start goes on whatever the answer
    // was.
    co_await engine::Until([question = engine::Ref(&question)] { return !question; });
}

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    for (size_t end = text.find(separator); end != text.npos; end = text.find(separator)) {
        parts.push_back(text.substr(0, end));
        text.remove_prefix(end + 1);
    }
    // The rest after the last separator, or the whole text if there was none.
    parts.push_back(text);
    return parts;
}

void Run(engine::Routine routine) {
    // Stop the old routine first, or two starts would drive the same connection and progress bar.
    ScreenLoad::loadingRoutine.Stop();
    ScreenLoad::loadingRoutine = engine::StartRoutine(*ScreenLoad::GetInstance(), std::move(routine));
}

}  // namespace

void LoadMain() {
    // Only a finished start leaves the zero time point. If a start is interrupted, the time keeps
    // counting from its beginning.
    if (start == Clock::time_point()) start = Clock::now();
    // The services must be active before the routine runs, because the steps of the start may look
    // them up.
    foundation::ObjectExtensions::SetActive(MakeServices());
    ScreenLoad::ShowNow(false);
    Run(AsyncLoadMain());
}

void ChangeLogIn() {
    ScreenLoad::OnDisconnect();
    TCPConnection::Instance->UnloadScene();
    // The lambda is gone while its routine still runs, so it must not capture anything.
    Run([]() -> engine::Routine {
        co_await AskForLogIn("LOGIN/REFUSED");
        // Run() stops the routine in this slot. Without emptying it, LoadMain() would stop the
        // very routine that is calling it.
        ScreenLoad::loadingRoutine = {};
        LoadMain();
    }());
}

engine::Routine ProcessLoginDeeplink() {
    // Empties the stored link, so that a restart doesn't apply it again.
    const std::string link = std::exchange(openingLink, {});
    if (link.empty()) co_return;
    const auto parts = Split(link, '?');
    // "login?u1?p1" has the three parts needed. A further "?" within the log-in or password makes
    // four, and the link is ignored.
    const bool isLogIn = parts.size() == 3 && (parts[0] == "zelvan://login" || parts[0] == "login");
    // Don't log the rest of the link, which may contain a password.
    engine::LogInfo(
        fmt::format("ProcessLoginDeeplink: {}", fmt::join(parts | std::views::take(isLogIn ? 2 : 1), "?")));
    if (!isLogIn) co_return;
    const std::string login(parts[1]), pass(parts[2]);
    if (login.empty() || pass.empty()) {
        engine::LogWarning("The link contains no log-in");
        co_return;
    }
    const auto take = [login, pass] { TCPConnection::Instance->SetLoginPass(login, pass); };
    // Also asks if only the password differs: a wrong one would lock players out of their own account.
    const TCPConnection& connection = *TCPConnection::Instance;
    // Without a log-in, or with exactly the same one, there is nothing to lose and no question is
    // asked.
    if (connection.HasLogin() && (connection.GetLogin() != login || connection.GetPass() != pass))
        co_await AskToBecomeAnother(engine::Event<>(nullptr, take));
    else
        take();
}

}  // namespace shell::ScreenLoadUtils
