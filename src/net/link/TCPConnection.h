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

// The one link to the game server. It sends commands, hands their replies and the server's events to the main
// thread, frame by frame, and leads back to the start when the connection is lost.
class TCPConnection : public engine::Component {
public:
    using PacketsType = net::PacketsType;
    using ServerRequest = PendingRequest;
    using Response = std::function<void(std::string_view reply)>;

    struct ServerSettings {
        std::string conHost;
        int conPort = 0;
        // Each preset has its own log-in.
        std::string name;
    };

    static inline engine::Ref<TCPConnection> Instance;
    // For all connections from the next one on.
    static inline LinkTimes times;
    static inline std::function<std::unique_ptr<ServerLink>()> makeLink = [] {
        return std::make_unique<ServerLink>(times);
    };

    static inline engine::Event<> eventConnected;
    static inline engine::Event<> eventDisconnected;
    // Something that the server told by itself, before the account handles it.
    static inline engine::Event<std::string_view, base::JsonValue> eventPushed;

    // Makes the instance, once; it stays when scenes change.
    static void Create();

    ServerSettings Settings;

    // Does nothing while there is a connection, or one on its way.
    void Connect();
    // Each reply comes at most once, in the order of the requests, inside a frame; after a loss of the
    // connection it never comes.
    void Send(std::string_view request, Response response = {});
    bool HasAnyRequests() const { return link->HasAnyRequests(); }
    // At once, or when all replies that have arrived are handled.
    void RunIfEmptyCommands(engine::Event<> action);
    void SetZipLimit(int64_t limit) { link->SetZipLimit(limit); }

    bool IsConnected() const { return isConnected; }
    bool IsAuthenticated() const { return isAuthenticated; }
    bool HasConnectionProblem() const { return hasConnectionProblem; }
    // What is read now may have waited since the application was put aside.
    bool IsCatchingUp() const { return autoConnect; }
    std::string GetRemoteEndPointInfo() const { return link->RemoteEndPoint(); }
    std::string GetLocalEndPointInfo() const { return link->LocalEndPoint(); }

    void Close();
    void Disconnect();
    // The player forgets the account, and sees an empty scene.
    void UnloadScene();
    void Reconnect();

    // Logs in with what is stored for the preset, or as a new player.
    void Auth(engine::Event<> success = {});
    bool HasLogin() const { return !GetLogin().empty(); }
    std::string GetLogin() const;
    std::string GetPass() const;
    std::string LoginKey() const { return Settings.name + "_Login"; }
    std::string PassKey() const { return Settings.name + "_Pass"; }
    void SetLoginPass(std::string_view login, std::string_view pass);
    // A pair that nobody can guess.
    void SetLoginPassNew();
    void DeleteLogin();

    // These leave the connection and start again.
    void ConnectWithNewAccount();
    void ConnectWithAccount(const std::string& login, const std::string& pass);
    void ConnectToProductionServer() { SwitchTo("Production"); }
    void ConnectToDeveloperServer() { SwitchTo("Developer"); }
    void ConnectToDebuggerServer() { SwitchTo("Debugger"); }
    void ConnectToLocalhostServer() { SwitchTo("Localhost"); }
    // Given as host:port.
    void ConnectToDebuggerServer(std::string_view address);

    void OnCreated() override;
    void OnUpdate() override;
    void OnDestroyed() override { Close(); }
    void OnAppPaused(bool) override { autoConnect = true; }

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
    // Tells links apart: a new one may lie where the last one did.
    uint32_t linkCount = 0;
    engine::Event<> eventEmptyCommandQueue;
    bool isConnected = false;
    bool isAuthenticated = false;
    bool hasConnectionProblem = false;
    // The application was put aside or came back: in the next frame a loss of the connection is no news.
    bool autoConnect = false;

    ENGINE_CLASS(TCPConnection, (engine::Component))
};

}  // namespace net
