#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "server/Family.h"

namespace server {

// The connection of one client, as the game sees it.
class IClient {
public:
    virtual ~IClient() = default;
    virtual void Reply(std::string_view text) = 0;
    virtual void Push(std::string_view text) = 0;
    // Tells the client that he has logged in elsewhere, and ends the connection.
    virtual void EndForAnother() = 0;

    // Whose it is; nobody's before the log-in.
    int64_t player = 0;
};

// The machine's, in milliseconds since 1970.
int64_t ReadClock();

// Carries out one command after the other. Each is stored before it is answered.
class GameServer {
public:
    GameServer(const std::filesystem::path& data, Tables tables,
               std::span<const Family* const> families = Families(),
               std::function<int64_t()> now = ReadClock);

    // Answers in any case.
    void Handle(IClient& client, std::string_view request);
    void Leave(IClient& client);
    // What the server's owner types. Returns what is to be printed; throws with the right form for a mistake.
    std::string Order(std::string_view line);
    // The queries so far that read a whole table, which holds everybody up.
    std::vector<std::string> FindSlowQueries();
    // Once a second: what goes on by itself, and who is to be told that a day has turned.
    void Tick();

    // Replaceable.
    std::function<int64_t()> clock;
    // What all lots are drawn from, 32 bits each time: std::mt19937(1) draws the same each time.
    std::function<uint32_t()> random;

private:
    struct Seat {
        IClient* client = nullptr;
        // The player's, as he was told last.
        int64_t day = 0;
    };

    std::string Answer(IClient& client, std::string_view request, std::vector<Push>& pushes);
    void Enter(Call& call);
    void TakeSeat(IClient& client, Call& call);
    void EndDeleted(const Call& call);
    void End(IClient& client);
    std::vector<int64_t> Online() const;
    void Send(const std::vector<Push>& pushes);

    // What no command asks for, in a transaction of its own.
    void Act(int64_t player, base::FunctionRef<void(Call&)> act);
    // The same where nobody waits for it: a failure goes to the log.
    void TryToAct(int64_t player, base::FunctionRef<void(Call&)> act);
    void RefreshSome();
    static void Refresh(Call& call, Seat& seat);

    Database database;
    const Tables tables;
    const World world;
    // Of the players who are online.
    std::map<int64_t, Seat> seats;
    // Whose log-in is being answered.
    int64_t entering = 0;
    int64_t lastRefreshed = 0;
};

}  // namespace server
