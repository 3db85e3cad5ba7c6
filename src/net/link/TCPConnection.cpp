/*
 * Runs the game's side of the connection, driven by OnUpdate(). Each update passes replies to
 * their callbacks and events to the account, follows the state of the link, and turns a failure of
 * the link into a screen for the player. A link serves only one connection, so closing replaces
 * it, and linkCount reveals to Dispatch() that a handler has done this. The ways to end a
 * connection share an order: Disconnect() first, then UnloadScene(), and only then the next
 * screen.
 */
#include "net/link/TCPConnection.h"

#include <fmt/format.h>

#include "base/diagnostics/Log.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "base/json/Secrets.h"
#include "engine/Engine.h"
#include "engine/scene/Scene.h"
#include "engine/types/DefineType.h"
#include "foundation/injection/IoCContainer.h"
#include "foundation/settings/ApplicationSettings.h"
#include "foundation/time/Clock.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/analytics/AnalyticsManager.h"
#include "net/link/ServerPresets.h"
#include "net/shell/IConnectionScreens.h"

namespace net {

ENGINE_TYPE(TCPConnection);

using foundation::ApplicationSettings::IsDebugActive;

namespace {

// Calls the connection screens. They are looked up each time, because a restart of the game replaces them.
template <class... Parameters, class... Arguments>
void Show(void (IConnectionScreens::*what)(Parameters...), Arguments&&... arguments) {
    if (const auto screens = foundation::ObjectExtensions::Find<IConnectionScreens>())
        (screens.get()->*what)(std::forward<Arguments>(arguments)...);
}

void LoadMainScreen() { Show(&IConnectionScreens::LoadMain); }

// Returns the milliseconds of an interval without its whole seconds.
int64_t Milliseconds(PendingRequest::Clock::duration interval) {
    return std::chrono::duration_cast<std::chrono::milliseconds>(interval).count() % 1000;
}

// Whether the account was deleted. The server reports this like a second log-in. Allows for a wrong clock.
bool HasLeft(const Account* account) {
    // A deletion time up to a minute ahead counts as reached: at 12:00:00, one of 12:00:59 does,
    // and one of 12:01:00 doesn't.
    return account && account->DeletionTime() < foundation::Now() + std::chrono::minutes(1);
}

}  // namespace

void TCPConnection::Create() {
    if (Instance) return;
    auto& object = engine::SceneObject::Create("TCPConnection");
    engine::Engine::Get().scenes.Keep(object);
    Instance = &object.AddComponent<TCPConnection>();
}

void TCPConnection::OnCreated() {
    Settings = FindServerPreset("Production");
    // Also creates the first link, which the other methods use without a check.
    Clear();
}

void TCPConnection::Connect() {
    // isConnected is set only by a later update. If the link is established but no update has
    // noticed it yet, this check passes, and the link itself ignores the second start.
    if (isConnected || link->IsConnecting()) return;
    base::LogInfo("Try Connect");
    link->Connect(Settings.conHost, Settings.conPort);
}

// The response is called from a later OnUpdate(), never from here. Requests made before the
// connection exists wait in the link.
void TCPConnection::Send(std::string_view request, Response response) {
    if (IsDebugActive.Value()) base::LogInfo("REQUEST: " + base::WithoutSecrets(request));
    PendingRequest pending;
    pending.requestData = request;
    pending.eventResponse = std::move(response);
    pending.startTime = PendingRequest::Clock::now();
    link->Send(std::move(pending));
}

void TCPConnection::RunIfEmptyCommands(engine::Event<> action) {
    // Looks only at replies that have arrived, not at requests still waiting for one. If there are
    // some, the action runs after DispatchReplies() has handled them, unless Close() drops it
    // first.
    if (!link->HasAnswered()) return action();
    eventEmptyCommandQueue.Add(nullptr, [action = std::move(action)] { action(); });
}

void TCPConnection::OnUpdate() {
    // Keeps the account alive: the handler of a reply may close the link and reset Account::Instance.
    const auto account = Account::Instance;
    try {
        Dispatch();
    } catch (const MaintenanceException&) {
        OnDisconnected();
    } catch (const DoudleLoginException&) {
        OnDoubleLogin();
    } catch (const std::exception& error) {
        // An exception from the callback of a reply ends up here too, and closes the connection
        // like a failure of the link.
        base::LogError(fmt::format("The connection has failed: {}", error.what()));
        OnDisconnected();
    }
    // The flag covers a failure in this update only. A later one shows the error screen, unless
    // the flag has been set again.
    autoConnect = false;
}

void TCPConnection::Dispatch() {
    // The failure is read first and thrown last, so that everything that arrived before it is still handled.
    const uint32_t before = linkCount;
    const std::exception_ptr failure = link->Failure();
    DispatchReplies();
    // Handles the events that came after the last reply.
    if (isAuthenticated) DispatchEvents();
    // A handler has replaced the link. The failure belongs to the old one and must not close the
    // new one.
    if (linkCount != before) return;
    FollowConnection();
    if (failure) std::rethrow_exception(failure);
}

void TCPConnection::DispatchReplies() {
    // Check for a reply before handling events: all events that precede the reply have arrived by then.
    while (link->HasAnswered()) {
        // TakeEvent() returns only events that precede the next reply, so later ones are handled
        // after its callback. Before the log-in, events stay in the link.
        if (isAuthenticated) DispatchEvents();
        // An event handler may have closed the link.
        auto request = link->TakeAnswered();
        if (!request) break;
        request->executeTime = PendingRequest::Clock::now();
        if (IsDebugActive.Value()) {
            base::LogInfo(fmt::format("RESPONSE: {} send-recv [{}] recv-exec[{}] ",
                                      base::WithoutSecrets(request->responseData),
                                      Milliseconds(request->recieveTime - request->sendTime),
                                      Milliseconds(request->executeTime - request->recieveTime)));
        }
        if (request->eventResponse) request->eventResponse(request->responseData);
    }
    // The queue is emptied before its actions run, so an action that calls RunIfEmptyCommands()
    // adds to a fresh queue and not to the one being run.
    std::exchange(eventEmptyCommandQueue, {})();
}

void TCPConnection::DispatchEvents() {
    // The link is looked up in each round. If a handler replaces it, the loop goes on with the new
    // one and leaves the old events behind.
    while (const auto text = link->TakeEvent()) {
        if (IsDebugActive.Value()) base::LogInfo("EVENT:" + base::WithoutSecrets(*text));
        const base::JsonDocument event(*text);
        for (const auto [name, value] : event.Root().Members()) {
            eventPushed(name, value);
            // Read again for each member, because the handler of the previous one may have reset
            // it.
            if (const auto account = Account::Instance) account->HandleEvent(name, value);
        }
    }
}

void TCPConnection::FollowConnection() {
    if (!isConnected) {
        // The link sets its remote address once it is connected, so an empty one means that it is
        // still trying.
        if (link->RemoteEndPoint().empty()) return;
        base::LogInfo(
            fmt::format("Connected to {} from local {}", link->RemoteEndPoint(), link->LocalEndPoint()));
        isConnected = true;
        eventConnected();
        return;
    }
    const bool isSilent = link->Silence() > times.warningTimeout;
    // Only a change goes further, so the warning is switched once when the silence exceeds the
    // limit and once when it ends.
    if (isSilent == hasConnectionProblem) return;
    hasConnectionProblem = isSilent;
    base::LogInfo(isSilent ? "OnConnectionProblem" : "OnConnectionOk");
    Show(&IConnectionScreens::ShowWarning, isSilent);
}

void TCPConnection::OnDisconnected() {
    // Read and cleared in one step. A quiet failure leads straight to the main screen, without an
    // error message.
    const bool isQuiet = std::exchange(autoConnect, false);
    Show(&IConnectionScreens::OnDisconnect);
    Disconnect();
    UnloadScene();
    if (isQuiet) return LoadMainScreen();
    REPORT(ShowDisconnect);
    Show(&IConnectionScreens::ShowConnectionError, engine::Event<>(nullptr, LoadMainScreen));
}

void TCPConnection::OnDoubleLogin() {
    // Has to be determined first, because UnloadScene() resets the account.
    const bool isDeleted = HasLeft(Account::Instance.get());
    Show(&IConnectionScreens::OnDisconnect);
    Disconnect();
    UnloadScene();
    Show(isDeleted ? &IConnectionScreens::ShowAccountDeleted : &IConnectionScreens::ShowDoubleLogin,
         engine::Event<>(nullptr, LoadMainScreen));
}

void TCPConnection::OnWrongVersion(const std::string& address) {
    Show(&IConnectionScreens::OnDisconnect);
    Disconnect();
    UnloadScene();
    Show(&IConnectionScreens::ShowWrongVersion, address);
}

void TCPConnection::Close() {
    // These actions were waiting for replies of the link that is about to be dropped.
    eventEmptyCommandQueue.Clear();
    isConnected = false;
    // Raised while the old link is still in place, so requests that its handlers send are dropped
    // with that link.
    Events::EventAccountClosed();
    Clear();
}

void TCPConnection::RenewLink() {
    link = makeLink();
    linkCount++;
}

void TCPConnection::Clear() {
    RenewLink();
    isAuthenticated = false;
    // Takes the warning down if it is showing, since the new link starts without a problem.
    if (std::exchange(hasConnectionProblem, false)) Show(&IConnectionScreens::ShowWarning, false);
}

// Close() alone ends the connection without raising eventDisconnected.
void TCPConnection::Disconnect() {
    Close();
    eventDisconnected();
}

void TCPConnection::UnloadScene() {
    Show(&IConnectionScreens::ClearErrors);
    engine::Engine::Get().scenes.Load("Empty");
    // Drops requests that the old scene made at its end. They would reach the next server before the log-in.
    if (!isConnected) RenewLink();
    // Comes after the load, so that the old scene can still find the account while it ends.
    Account::Instance = nullptr;
}

// Only returns to the main screen. It doesn't call Connect() itself.
void TCPConnection::Reconnect() {
    Disconnect();
    UnloadScene();
    LoadMainScreen();
}

}  // namespace net
