/*
 * Brings the client from nothing to the list of battles, and answers the events of the connection.
 * LoadMain registers the services and starts a routine that connects, loads the main scene, logs
 * in, and then announces the account and adds the list. The steps wait for each other, with the
 * loading screen shown until the log-in is through. A lost link is retried, whereas a double
 * log-in, a wrong version or a refused log-in ends the program.
 */
#include "Shell.h"

#include "BattleList.h"
#include "ResultDialog.h"
#include "StandIns.h"
#include "battle_host/GamePreload.h"
#include "battle_host/GameScreens.h"
#include "battle_host/IoCClientStartup.h"
#include "battle_host/saving/UncompletedGame.h"
#include "engine/Engine.h"
#include "engine/core/Log.h"
#include "engine/resources/Resources.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Scene.h"
#include "foundation/audio/SoundManager.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/link/TCPConnection.h"
#include "ui/dialogs/ScreenLoad.h"

using net::TCPConnection;
using ui::ScreenLoad;

Shell::~Shell() {
    // The battle that runs is kept for the account.
    engine::Engine::Get().scenes.Load("Empty");
    // The scene is left before this, while the connection, the account and the services still
    // exist; they are taken down only afterwards.
    if (TCPConnection::Instance) TCPConnection::Instance->Close();
    net::Account::Instance = nullptr;
    foundation::ObjectExtensions::SetActive(nullptr);
}

void Shell::LoadMain() {
    auto services = std::make_shared<foundation::IoCContainer>();
    // The container refers to this very object, so the Shell must outlive its use there. The
    // destructor therefore clears the active container.
    services->RegisterSingleton<net::IConnectionScreens>(*this);
    battle_host::RegisterBrokers(*services);
    RegisterStandIns(*services);
    services->RegisterSingleton<battle_host::IResultScreens, ResultScreens>();
    foundation::ObjectExtensions::SetActive(services);
    ScreenLoad::ShowNow(false);
    // LoadMain can run again while an earlier load is unfinished. Without this, two routines would
    // connect and load side by side.
    ScreenLoad::loadingRoutine.Stop();
    ScreenLoad::loadingRoutine = engine::StartRoutine(*ScreenLoad::GetInstance(), AsyncLoadMain());
}

engine::Routine Shell::AsyncLoadMain() {
    engine::Engine& engine = engine::Engine::Get();
    ScreenLoad::GetInstance()->ShowConnectionText();
    TCPConnection::Create();
    TCPConnection& link = *TCPConnection::Instance;
    link.Connect();
    co_await engine::Until([&link] { return link.IsConnected(); });
    // A speed set before the link was lost mustn't carry over into the menus.
    engine.time.scale = 1;
    ScreenLoad::GetInstance()->HideConnectionText();
    const engine::Ref load = engine.scenes.LoadOverFrames("Main");
    // Loading the scene fills the first 70% of the bar: half loaded shows 0.35. The rest is left
    // for the log-in.
    while (load && !load->GetScene()) {
        ScreenLoad::SetProgress(0.7f * load->GetProgress());
        co_await engine::NextFrame();
    }
    link.Auth();
    co_await engine::Until([&link] { return link.IsAuthenticated(); });
    ScreenLoad::SetProgress(1);
    ScreenLoad::loadingRoutine = {};
    ScreenLoad::HideNow();
    // The list is created only below, so it misses these two events and reads the account itself
    // when it is enabled.
    net::Events::EventAccountInitialized();
    net::Events::EventAccountUpdated();
    ui::UIControlStack& menus = battle_host::GameScreens::Instance->MainStack();
    ui::UIControlStack::ChangeActive(&menus, false);
    engine::Instantiate(engine.resources.Load<BattleList>("BattleList"), &menus);
    battle_host::GamePreload::ReadAhead();
    // If an interrupted battle is taken up again, the menu music mustn't start.
    if (battle_host::CheckAndLoadUncompletedGame()) co_return;
    if (auto* sounds = foundation::SoundManager::GetInstance()) sounds->PlayMenuMusic();
}

void Shell::OnDisconnect() { ScreenLoad::OnDisconnect(); }

void Shell::ShowConnectionError(engine::Event<> retry) {
    engine::LogWarning("The link is lost");
    ScreenLoad::GetInstance()->ShowConnectionText();
    // The pause of a second keeps a dead link from being retried without a break.
    engine::StartRoutine(*ScreenLoad::GetInstance(), [retry]() -> engine::Routine {
        co_await engine::RealSeconds(1);
        retry();
    });
}

void Shell::ShowDoubleLogin(engine::Event<>) {
    engine::LogError("The account has logged in elsewhere");
    engine::Engine::Get().Quit();
}

void Shell::ShowWrongVersion(const std::string& address) {
    engine::LogError("A newer version is needed: " + address);
    engine::Engine::Get().Quit();
}

void Shell::ShowLogInRefused() {
    engine::LogError("The log-in is refused");
    engine::Engine::Get().Quit();
}
