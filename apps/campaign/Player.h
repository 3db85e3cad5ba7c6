#pragma once

#include <memory>
#include <string>
#include <vector>

#include "Trial.h"
#include "base/json/JsonDocument.h"
#include "server/GameServer.h"

// Makes the most of what towers bring, and of ten minutes a day, without buying anything. His account lies on
// a server of its own, so he gets what everybody gets; only luck is left out.
class Player : public server::IClient {
public:
    explicit Player(const server::Tables& rules);

    // Calls whoever waits on an open tower, opens chests as far as stars and keys last, and pays for
    // upgrades.
    void Grow();
    // The strongest of each class.
    std::vector<Fighter> Squad() const;
    const std::vector<Fighter>& Heroes() const { return heroes; }
    int32_t Gold() const { return gold; }
    // With two stars, whatever his fights bring: else a change to one tower would shift all later ones.
    void Win(int32_t tower, const std::vector<Fighter>& squad);
    // Until the next day, with all that this one brings beside its tower.
    void Rest();

    void Reply(std::string_view text) override { reply = text; }
    void Push(std::string_view) override {}
    void EndForAnother() override {}

private:
    // False when it is refused.
    bool Try(const std::string& request);
    void Ask(const std::string& request);
    bool TryToOpen(const std::string& chest);
    bool TryToUpgrade();
    void Read(base::JsonValue profile);

    const std::vector<server::HeroRow> rows;
    int64_t now = 0;
    // By a percent a day, as luck has it on average.
    int32_t spellsGrown = 0;
    server::GameServer game;
    std::string reply;
    std::unique_ptr<base::JsonDocument> document;
    std::vector<Fighter> heroes;
    int32_t gold = 0;
};
