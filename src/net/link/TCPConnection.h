#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "base/json/JsonValue.h"
#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "net/link/ServerLink.h"

namespace net {

// The game's only connection to its server. Sends commands, handles replies and events on the main thread,
// and restarts the game when the connection is lost.
class TCPConnection : public engine::Component {
public:
    using PacketsType = net::PacketsType;
    using ServerRequest = PendingRequest;
    using Response = std::function<void(std::string_view reply)>;

    struct ServerSettings {
        std::string conHost;
        int conPort = 0;
        // The name of the preset. Log-ins are stored separately for each preset.
        std::string name;
    };

    static inline engine::Ref<TCPConnection> Instance;
    // Changes to these two apply from the next connection on.
    static inline LinkTimes times;
    static inline std::function<std::unique_ptr<ServerLink>()> makeLink = [] {
        return std::make_unique<ServerLink>(times);
    };

    static inline engine::Event<> eventConnected;
    // Guarded, so that the game reconnects even if a handler throws.
    static inline engine::GuardedEvent<> eventDisconnected;
    // Raised for each event that the server pushes, before the account handles it.
    static inline engine::Event<std::string_view, base::JsonValue> eventPushed;

    // Creates the instance if there is none. It survives scene changes.
    static void Create();

    ServerSettings Settings;

    // Does nothing if a connection exists or is being established.
    void Connect();
    // Responses are called on the main thread, in the order of the requests. If the connection is lost, they
    // are never called.
    void Send(std::string_view request, Response response = {});
    bool HasAnyRequests() const { return link->HasAnyRequests(); }
    // Runs the action after the replies that have already arrived, or immediately if there are none.
    void RunIfEmptyCommands(engine::Event<> action);
    void SetZipLimit(int64_t limit) { link->SetZipLimit(limit); }

    bool IsConnected() const { return isConnected; }
    bool IsAuthenticated() const { return isAuthenticated; }
    bool HasConnectionProblem() const { return hasConnectionProblem; }
    // True in the first frame after a pause of the app. Replies handled in it may have been sent long before.
    bool IsCatchingUp() const { return autoConnect; }
    std::string GetRemoteEndPointInfo() const { return link->RemoteEndPoint(); }
    std::string GetLocalEndPointInfo() const { return link->LocalEndPoint(); }

    void Close();
    void Disconnect();
    // Clears the account and loads an empty scene.
    void UnloadScene();
    void Reconnect();

    // Logs in with the log-in stored for the preset. If there is none, creates a new account.
    void Auth(engine::Event<> success = {});
    bool HasLogin() const { return !GetLogin().empty(); }
    std::string GetLogin() const;
    std::string GetPass() const;
    std::string LoginKey() const { return Settings.name + "_Login"; }
    std::string PassKey() const { return Settings.name + "_Pass"; }
    void SetLoginPass(std::string_view login, std::string_view pass);
    // Stores a random login and password.
    void SetLoginPassNew();
    void DeleteLogin();

    // The functions below disconnect and restart the game from the loading screen.
    void ConnectWithNewAccount();
    void ConnectWithAccount(const std::string& login, const std::string& pass);
    void ConnectToProductionServer() { SwitchTo("Production"); }
    void ConnectToDeveloperServer() { SwitchTo("Developer"); }
    void ConnectToDebuggerServer() { SwitchTo("Debugger"); }
    void ConnectToLocalhostServer() { SwitchTo("Localhost"); }
    // Expects "host:port".
    void ConnectToDebuggerServer(std::string_view address);

    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override { Close(); }
    void OnAppPaused(bool) override;

private:
    void Dispatch();
    void DispatchReplies();
    void DispatchEvents();
    void FollowConnection();
    void OnDisconnected();
    void OnDoubleLogin();
    void OnWrongVersion(const std::string& address);
    void OnLogInRefused();
    void Clear();
    void RenewLink();

    void TakeAuthReply(const base::JsonValue& reply, const engine::Event<>& success);
    void SwitchTo(std::string_view preset);
    void SwitchTo(ServerSettings settings);

    std::unique_ptr<ServerLink> link;
    // Identifies the current link. A pointer can't, because a new link may get the previous one's address.
    uint32_t linkCount = 0;
    engine::Event<> eventEmptyCommandQueue;
    bool isConnected = false;
    bool isAuthenticated = false;
    bool hasConnectionProblem = false;
    // Set when the app is paused or resumed. If the connection is lost in the next frame, the game reconnects
    // without a message.
    bool autoConnect = false;

    ENGINE_CLASS(TCPConnection, (engine::Component))
};

}  // namespace net
