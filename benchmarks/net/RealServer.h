/*
 * Runs a game server inside the benchmark's own process and connects a client to it over the local
 * network. Constructing a Client starts the server first, then points the link at the server's
 * port; LogIn then drives the link until it is authenticated. The server works on its own thread,
 * while the client advances only through calls to OnUpdate. Both keep their data in memory, so
 * nothing remains after a run.
 */
#pragma once

#include <Paths.h>

#include <boost/asio/io_context.hpp>
#include <thread>

#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"
#include "engine/Engine.h"
#include "foundation/settings/StoredValues.h"
#include "math/LutMaker.h"
#include "net/account/Account.h"
#include "net/link/TCPConnection.h"
#include "server/Listener.h"

namespace net {

// The real game server, on a thread of its own.
struct Server {
    Server() {
        // Set before the thread starts, while nobody else uses the listener.
        listener.pace = {};
        thread = std::thread([this] { io.run(); });
    }
    ~Server() {
        // run() returns after the stop, so join can't come first. The thread has to be joined
        // before its object is destroyed, or the program would be terminated.
        io.stop();
        thread.join();
    }

    // Called while the member game is being initialised, so the lookup tables and the character
    // settings are in place before the game server is constructed.
    static server::Tables ReadRules() {
        math::FPLut::Init(math::MakeLut);
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
        server::Tables rules = server::ReadTables(paths::Data("/server"), paths::Assets());
        rules.leastVersion.clear();
        return rules;
    }

    boost::asio::io_context io{1};
    // A second passes at each reading, because nobody may write more than ten messages in ten seconds.
    int64_t now = 1'900'000'000'000;
    server::GameServer game{":memory:", ReadRules(), server::Families(), [this] { return now += 1000; }};
    // With port 0 the system picks a free port, which Port() then tells the client. The listener
    // uses io and game, so it is declared after them.
    server::Listener listener{io, game, 0};
    std::thread thread;
};

struct Client {
    Client() {
        foundation::OpenPreferences(":memory:");
        TCPConnection::Create();
        Link().Settings = {"127.0.0.1", server.listener.Port(), "Benchmark"};
    }
    ~Client() { Account::Instance = nullptr; }

    TCPConnection& Link() { return *TCPConnection::Instance; }
    void LogIn() {
        Link().Connect();
        while (!Link().IsConnected()) Link().OnUpdate();
        Link().Auth();
        while (!Link().IsAuthenticated()) Link().OnUpdate();
    }

    // Members are constructed before the constructor's body runs, so the port is known when the
    // link's settings are filled in.
    Server server;
    engine::Engine engine;
};

}  // namespace net
