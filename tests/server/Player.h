#pragma once

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <vector>

#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "server/GameServer.h"

namespace server {

// The characters, and the rules of the game as they are published.
Tables ReadRules();
// With them, players begin with eight heroes, and adventures are harder than towers.
Tables ReadRulesForVeterans();

// The members of a command for who has the level and the gold.
constexpr const char* foundClan = R"("cmd":"ClanCreate","name":"Alone","emblem":"icon_tower","title":"")";

// A client without a wire.
class Player : public IClient {
public:
    explicit Player(GameServer& game) : game(game) {}
    // Also asks the server how it has looked for all that it needed.
    ~Player() override;

    // The reply, also when it is a refusal.
    base::JsonValue Ask(const std::string& request);
    // The code of a refusal, or 0.
    int32_t CodeOf(const std::string& request);
    void LogIn(const std::string& name, const std::string& password = "secret");
    // An administrator claims how one hero's battle for a quest went.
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
