#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <thread>

#include "engine/Engine.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Preferences.h"
#include "foundation/injection/IoCContainer.h"
#include "foundation/settings/StoredValues.h"
#include "net/Peer.h"
#include "net/account/Account.h"
#include "net/account/Events.h"
#include "net/link/TCPConnection.h"
#include "net/shell/IConnectionScreens.h"

namespace net {

// Records the screens that the player would see, in one text.
struct SeenScreens : IConnectionScreens {
    explicit SeenScreens(std::string& seen) : seen(seen) {}

    void LoadMain() override { seen += "main "; }
    void OnDisconnect() override { seen += "loading "; }
    void ShowWarning(bool isShown) override { seen += isShown ? "silent " : "ok "; }
    void ShowConnectionError(engine::Event<>) override { seen += "error "; }
    void ShowDoubleLogin(engine::Event<>) override { seen += "double "; }
    void ShowAccountDeleted(engine::Event<>) override { seen += "deleted "; }
    void ClearErrors() override {}
    void ShowWrongVersion(const std::string& address) override { seen += "version<" + address + "> "; }
    void ShowLogInRefused() override { seen += "refused "; }

    std::string& seen;
};

// The real link, connected over a loopback socket to a peer that the test controls.
struct LinkFixture : testing::Test {
    LinkFixture() {
        foundation::OpenPreferences(":memory:");
        foundation::OpenSecrets({});
        engine.resources.Add("Scenes/Empty", [] { return std::string("{}"); });
        container->RegisterSingleton<IConnectionScreens>(std::make_shared<SeenScreens>(seen));
        foundation::ObjectExtensions::SetActive(container);
        TCPConnection::times = {};
        std::swap(TCPConnection::makeLink, makeLink);
        TCPConnection::Create();
        Link().Settings = {"127.0.0.1", peer.Port(), "Test"};
    }
    ~LinkFixture() override {
        Account::Instance = nullptr;
        foundation::ObjectExtensions::SetActive(nullptr);
        std::swap(TCPConnection::makeLink, makeLink);
    }

    TCPConnection& Link() { return *TCPConnection::Instance; }

    void Connect() {
        Link().Connect();
        peer.Accept();
        Wait([&] { return Link().IsConnected(); });
    }
    // Logs in. The server replies with an account document that has these members.
    void LogIn(const std::string& members = R"("profile":{})") {
        Connect();
        Link().Auth();
        peer.ReadRequest();
        peer.Reply("{" + members + "}");
        Wait([&] { return Link().IsAuthenticated(); });
    }
    // Closes the server's end, and waits until the link has received everything. No frame runs meanwhile, so
    // the next frame handles all packets together.
    void HangUp() {
        peer.Close();
        for (int i = 0; i < 60'000 && !wire->Failure(); i++)
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        ASSERT_TRUE(wire->Failure());
    }
    // Runs frames until the condition is true, for a minute at most.
    template <class Condition>
    void Wait(const Condition& condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        while (!condition()) {
            ASSERT_LT(std::chrono::steady_clock::now(), end);
            engine.Step(0.016f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }

    std::string seen;
    // The link in use.
    ServerLink* wire = nullptr;
    std::function<std::unique_ptr<ServerLink>()> makeLink = [this] {
        auto link = std::make_unique<ServerLink>(TCPConnection::times);
        wire = link.get();
        return link;
    };
    engine::Engine engine;
    Peer peer;
    std::shared_ptr<foundation::IoCContainer> container = std::make_shared<foundation::IoCContainer>();
};

}  // namespace net
