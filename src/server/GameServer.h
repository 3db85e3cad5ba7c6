#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "server/Call.h"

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

// Carries out one command after the other. Each is stored before it is answered.
class GameServer {
public:
    GameServer(const std::filesystem::path& data, Tables tables);

    // Answers in any case.
    void Handle(IClient& client, std::string_view request);
    void Leave(IClient& client);
    // What the server's owner types. Returns what is to be printed; throws with one line for a mistake.
    std::string Order(std::string_view line);
    // Tells players whose day has turned, or to whom something came back.
    void Tick();

    // In milliseconds since 1970, replaceable.
    std::function<int64_t()> clock;

private:
    std::string Answer(IClient& client, std::string_view request, std::vector<Push>& pushes);
    void Send(const std::vector<Push>& pushes);
    void Update(int64_t player, std::string_view event);

    std::string Give(int64_t player, std::string_view what, int64_t amount);

    Database database;
    const Tables tables;
    const World world;
    std::map<int64_t, IClient*> online;
    std::map<int64_t, int64_t> days;
    int64_t cleanedOn = 0;
};

}  // namespace server
