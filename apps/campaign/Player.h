#pragma once

#include <memory>
#include <string>
#include <vector>

#include "Trial.h"
#include "base/json/JsonDocument.h"
#include "server/GameServer.h"

// A simulated player who plays ten minutes a day, uses all rewards, and never pays. Runs a game server of its
// own, with rules that leave nothing to chance.
class Player : public server::IClient {
public:
    explicit Player(const server::Tables& rules);

    // Spends all that the player has: unlocks heroes, opens chests, and buys upgrades.
    void Grow();
    // The strongest hero of each class.
    std::vector<Fighter> Squad() const;
    const std::vector<Fighter>& Heroes() const { return heroes; }
    int32_t Gold() const { return gold; }
    // Wins a tower, always with two stars, so that changing it doesn't affect the income for later ones.
    void Win(int32_t tower, const std::vector<Fighter>& squad);
    // Moves the clock to the next day, and gives the player the daily income.
    void Rest();

    void Reply(std::string_view text) override { reply = text; }
    void Push(std::string_view) override {}
    void EndForAnother() override {}

private:
    // Returns false when the server refuses the request.
    bool Try(const std::string& request);
    void Ask(const std::string& request);
    bool TryToOpen(const std::string& chest);
    bool TryToUpgrade();
    void Read(base::JsonValue profile);

    const std::vector<server::HeroRow> rows;
    int64_t now = 0;
    // By how many percent the heroes' spells have grown: one each day at first, the average gain from chests.
    int32_t spellsGrown = 0;
    server::GameServer game;
    std::string reply;
    std::unique_ptr<base::JsonDocument> document;
    std::vector<Fighter> heroes;
    int32_t gold = 0;
};
