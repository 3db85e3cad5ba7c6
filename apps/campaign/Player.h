#pragma once

#include <memory>
#include <string>
#include <vector>

#include "Trial.h"
#include "base/json/JsonDocument.h"
#include "server/GameServer.h"

// A simulated player who uses all rewards of towers and of ten minutes a day, and never pays. The account
// lies on a server of its own, whose rules are those of the game without luck.
class Player : public server::IClient {
public:
    explicit Player(const server::Tables& rules);

    // Unlocks heroes who wait on open towers, opens chests as long as stars and keys last, and buys upgrades.
    void Grow();
    // The strongest hero of each class.
    std::vector<Fighter> Squad() const;
    const std::vector<Fighter>& Heroes() const { return heroes; }
    int32_t Gold() const { return gold; }
    // Wins a tower, always with two stars: otherwise a change to one tower would affect all later ones.
    void Win(int32_t tower, const std::vector<Fighter>& squad);
    // Goes on to the next day, and earns the daily income besides towers.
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
    // The growth of all heroes' spells in percent: one a day, which is the average of what chests bring.
    int32_t spellsGrown = 0;
    server::GameServer game;
    std::string reply;
    std::unique_ptr<base::JsonDocument> document;
    std::vector<Fighter> heroes;
    int32_t gold = 0;
};
