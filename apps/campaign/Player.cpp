/*
 * Plays the part of a player by sending JSON requests to a game server in the same process.
 * Requests go through Try, which keeps the reply as a document and lets Read take over gold and
 * heroes from any profile in it; Ask does the same but throws on a refusal. Grow spends until the
 * server refuses everything, Squad and Win play a tower, and Rest moves to the next day. The
 * heroes and gold held here are therefore as fresh as the last profile received.
 */
#include "Player.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>

#include "base/json/JsonExtensions.h"
#include "base/text/EnumNames.h"
#include "server/Call.h"

using base::JsonValue;
using battle::HeroUtils::GetHeroClass;

namespace {

constexpr int32_t starsATower = 2;
// The daily income from ten minutes of play, without towers. Star chests stand in for all other chests.
constexpr int32_t goldADay = 1500, starsADay = 24;
// The most by which spells grow, in percent. Later, new heroes replace those whose spells have grown.
constexpr int32_t mostSpellsGrown = 30;

// Removes chance: chests hold average amounts and no abilities, and advertisements bring nothing.
server::Tables WithoutLuck(server::Tables rules) {
    // The tables came by value, so the caller's own stay as they are.
    for (server::AdBonus& bonus : rules.adBonuses) bonus.count = 0;
    for (server::ChestKind& chest : rules.chests) {
        // Both ends of a range become its middle, so any draw gives the same amount: 10 to 20
        // becomes 15 to 15. The loop goes over pointers in order to change the chest itself.
        for (server::Range* const range : {&chest.gold, &chest.exp})
            range->min = range->max = (range->min + range->max) / 2;
        chest.abilities.clear();
    }
    return rules;
}

}  // namespace

// The clock starts at the server's own time and is then replaced by one that returns "now", so
// that time passes only in Rest. The replacement holds "this", so the player must stay at its
// address.
Player::Player(const server::Tables& rules) : rows(rules.heroes), game(":memory:", WithoutLuck(rules)) {
    now = game.clock();
    game.clock = [this] { return now; };
    Ask(fmt::format(R"({{"cmd":"Auth","version":"{}","name":"player","pass":"secret"}})",
                    rules.newestVersion));
    // Makes the player an administrator, who may report results without a replay.
    game.Order(fmt::format("role {} 1", player));
}

// Heroes that can't be unlocked yet are passed over, since the result of Try is ignored. Each
// success starts the loop again from the campaign chests, so that upgrades wait until no chest can
// be opened. It ends when all three are refused in a row.
void Player::Grow() {
    for (const server::HeroRow& row : rows)
        if (row.IsWaiting())
            Try(fmt::format(R"({{"cmd":"UnlockHero","id":"{}"}})", base::EnumName(row.type)));
    while (TryToOpen("CampaignOpenChest") || TryToOpen("OpenStarsChest") || TryToUpgrade()) continue;
}

std::vector<Fighter> Player::Squad() const {
    std::map<battle::HeroClassEnum, Fighter> best;
    for (const Fighter& hero : heroes) {
        // A hero of a new class is inserted and then compared with itself, which changes nothing.
        // On equal power the earlier hero stays. The map keeps the squad in the order of the
        // classes.
        Fighter& other = best.try_emplace(GetHeroClass(hero.type), hero).first->second;
        if (hero.power > other.power) other = hero;
    }
    std::vector<Fighter> squad;
    for (const auto& [kind, hero] : best) squad.push_back(hero);
    return squad;
}

void Player::Win(int32_t tower, const std::vector<Fighter>& squad) {
    std::string places;
    for (const Fighter& hero : squad) {
        // These places are whole numbers, so AsInt loses nothing.
        const battle::FPVector2 place = PlaceOf(hero.type);
        places += fmt::format(R"({}{{"id":"{}","x":{},"y":{}}})", places.empty() ? "" : ",",
                              base::EnumName(hero.type), place.X.AsInt(), place.Y.AsInt());
    }
    Ask(fmt::format(R"({{"cmd":"GetGameInfo","gameType":"campaign","questID":"{}"}})", tower));
    Ask(fmt::format(R"({{"cmd":"BeginQuest","questID":"{}","heroes":[{}]}})", tower, places));
    // The id from the reply to BeginQuest ties the result to the battle just begun.
    const std::string battle(document->Root()["gameID"].AsString());
    Ask(fmt::format(
        R"({{"cmd":"CompleteQuest","questID":"{}","gameID":"{}","completionStatus":{},"debug":true}})", tower,
        battle, starsATower));
}

// The new gold and spell growth show in Gold() and Heroes() only after a later request brings a
// profile, because orders don't pass through Try.
void Player::Rest() {
    now += server::Call::millisecondsADay;
    spellsGrown = std::min(spellsGrown + 1, mostSpellsGrown);
    game.Order(fmt::format("give {} gold {}", player, goldADay));
    game.Order(fmt::format("give {} stars {}", player, starsADay));
}

bool Player::Try(const std::string& request) {
    game.Handle(*this, request);
    // Kept as a member because callers read further values from it, such as a chest's id. The next
    // request replaces it.
    document = std::make_unique<base::JsonDocument>(reply);
    if (document->Root().Find("error")) return false;
    if (const auto profile = document->Root().Find("profile")) Read(*profile);
    return true;
}

void Player::Ask(const std::string& request) {
    if (!Try(request)) throw std::runtime_error(fmt::format("{} is answered by {}", request, reply));
}

bool Player::TryToOpen(const std::string& chest) {
    if (!Try(fmt::format(R"({{"cmd":"{}"}})", chest))) return false;
    // A refusal to open ends quietly, but an opened chest that can't be completed throws.
    Ask(fmt::format(R"({{"cmd":"CompleteChest","id":"{}"}})", document->Root()["chest"]["id"].AsString()));
    return true;
}

// Heroes of low levels come first, because their upgrades are the cheapest.
bool Player::TryToUpgrade() {
    // Works on a copy, because a successful Try may have Read clear and refill "heroes" during the
    // loop. It stops at the first upgrade that is accepted, so that the next call sorts by the new
    // levels.
    std::vector<Fighter> order = heroes;
    std::ranges::stable_sort(order, {}, &Fighter::level);
    return std::ranges::any_of(order, [&](const Fighter& hero) {
        return Try(fmt::format(R"({{"cmd":"UpgradeHero","id":"{}"}})", base::EnumName(hero.type)));
    });
}

void Player::Read(JsonValue profile) {
    GetInt(profile, "gold", gold);
    // A profile without heroes leaves the known ones in place; otherwise the list is built anew.
    if (!profile.Find("heroes")) return;
    heroes.clear();
    GetArray(profile, "heroes", [&](JsonValue hero) {
        // Locked heroes may already have the level with which they join.
        if (hero["level"].AsInt() < 0 || hero["locked"].Count() > 0) return;
        heroes.push_back({.type = battle::HeroUtils::ParseType(hero["id"].AsString()),
                          .level = hero["level"].AsInt(),
                          .abilityPower = hero["abilityPower"].AsInt() + spellsGrown,
                          .power = hero["power"].AsInt()});
    });
}
