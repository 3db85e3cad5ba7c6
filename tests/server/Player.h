#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <vector>

#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "server/GameServer.h"

namespace server {

// Loads the characters, and returns the real rules of the game, for tests of its balance.
Tables ReadRealRules();
// The same rules with the prices and rewards that all other tests expect, so that the real ones can change.
Tables ReadRules();
// Rules with which players begin with eight heroes, and adventures are harder than towers.
Tables ReadRulesForVeterans();

// The members of a command that founds a clan. The player needs the level and the gold for it.
constexpr const char* foundClan = R"("cmd":"ClanCreate","name":"Alone","emblem":"icon_tower","title":"")";

// A client that calls the server without a connection.
class Player : public IClient {
public:
    explicit Player(GameServer& game) : game(game) {}
    // Leaves the server, and checks that none of its queries had to read a whole table.
    ~Player() override;

    // Sends a request, and returns the reply, even if it is a refusal.
    base::JsonValue Ask(const std::string& request);
    // Sends a request, and returns the code of the refusal, or 0.
    int32_t CodeOf(const std::string& request);
    void LogIn(const std::string& name, const std::string& password = "secret");
    // Reports the result of a battle as an administrator, without fighting it. Frees the hero who waits
    // there.
    base::JsonValue Claim(const std::string& quest, int32_t stars, const char* hero = "Knight");
    int64_t Gold();

    void Reply(std::string_view text) override { reply = text; }
    void Push(std::string_view text) override { pushes.emplace_back(text); }
    void EndForAnother() override { isEnded = true; }

    std::string reply;
    std::vector<std::string> pushes;
    bool isEnded = false;

private:
    GameServer& game;
    std::unique_ptr<base::JsonDocument> document;
};

}  // namespace server
