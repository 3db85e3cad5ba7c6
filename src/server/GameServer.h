#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "server/Family.h"

namespace server {

// The connection to a client.
class IClient {
public:
    virtual ~IClient() = default;
    virtual void Reply(std::string_view text) = 0;
    virtual void Push(std::string_view text) = 0;
    // Tells the client that the player has logged in elsewhere, and closes the connection.
    virtual void EndForAnother() = 0;

    // The player of this connection; 0 before log-in.
    int64_t player = 0;
};

// The machine's time, in milliseconds since 1970.
int64_t ReadClock();

// Runs the commands of all clients one after another. Each is committed before its reply is sent.
class GameServer {
public:
    GameServer(const std::filesystem::path& data, Tables tables,
               std::span<const Family* const> families = Families(),
               std::function<int64_t()> now = ReadClock);

    // Runs a command. The client always gets a reply, even if the command fails.
    void Handle(IClient& client, std::string_view request);
    void Leave(IClient& client);
    // Runs a console order, and returns the text to print. The error for a wrong order tells the right form.
    std::string Order(std::string_view line);
    // Returns the queries so far that scan a whole table, and so keep all players waiting.
    std::vector<std::string> FindSlowQueries();
    // Called once a second: runs Family::tick, and tells players when their day has changed.
    void Tick();

    // The server's clock. Tests and the program "campaign" replace it, so that they needn't wait.
    std::function<int64_t()> clock;
    // The source of all random draws, 32 bits each. Tests seed it to get the same draws each time.
    std::function<uint32_t()> random;

private:
    struct Seat {
        IClient* client = nullptr;
        // The day on the player's clock at the last check.
        int64_t day = 0;
    };

    std::string Answer(IClient& client, std::string_view request, std::vector<Push>& pushes);
    void Enter(Call& call);
    void TakeSeat(IClient& client, Call& call);
    void EndDeleted(const Call& call);
    void End(IClient& client);
    std::vector<int64_t> Online() const;
    void Send(const std::vector<Push>& pushes);

    std::string Obey(std::string_view line);
    // Runs a background task or a console order in a transaction of its own. "name" describes it in the log.
    void Act(std::string name, int64_t player, base::FunctionRef<void(Call&)> act);
    // Like Act(), but logs a failure instead of throwing.
    void TryToAct(const std::string& name, int64_t player, base::FunctionRef<void(Call&)> act);
    void RefreshSome();
    static void Refresh(Call& call, Seat& seat);

    Database database;
    const Tables tables;
    // See World::task.
    std::string task;
    Failures failures;
    const World world;
    // The connections of online players, by the player's id.
    std::map<int64_t, Seat> seats;
    // The player whose log-in is being processed, or 0.
    int64_t entering = 0;
    int64_t lastRefreshed = 0;
};

}  // namespace server
