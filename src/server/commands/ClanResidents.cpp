#include <algorithm>

#include "server/commands/Battles.h"
#include "server/commands/ClanBoss.h"
#include "server/commands/Clans.h"
#include "server/commands/Families.h"

// The server's own clans. Its players are their members, and fight, so that whoever joins one isn't alone.

namespace server {
namespace {

// Each member fights some six times a day.
constexpr int64_t actPeriod = 15 * 60'000;

std::vector<int64_t> ResidentsOf(const Tables& tables, int32_t number) {
    std::vector<int64_t> players;
    for (size_t i = 0; i < tables.residents.size(); i++)
        if (tables.residents[i].clan == number) players.push_back(static_cast<int64_t>(i) + 1);
    // The strongest lead.
    std::ranges::reverse(players);
    return players;
}

ClanRank RankAt(size_t place) {
    constexpr ClanRank ranks[] = {ClanRank::LEADER,  ClanRank::LEADER_VICE, ClanRank::GENERAL,
                                  ClanRank::OFFICER, ClanRank::OFFICER,     ClanRank::VETERAN,
                                  ClanRank::VETERAN, ClanRank::VETERAN};
    return place < std::size(ranks) ? ranks[place] : ClanRank::SOLDIER;
}

void FoundOwnClan(Call& call, int32_t number, const Clans::Own& own) {
    const int64_t clan = FoundClan(
        call,
        {.name = own.name, .emblem = own.emblem, .title = own.title, .level = own.level, .isOwn = true});
    const std::vector<int64_t> players = ResidentsOf(call.tables, number);
    for (size_t i = 0; i < players.size(); i++) {
        Call theirs(call.world, players[i]);
        EnterClan(theirs, clan, RankAt(i));
    }
    call.db.Run("INSERT INTO ownClan (number, clan, nextAct) VALUES (?1, ?2, ?3)", number, clan,
                call.ServerTime());
}

// Those who are missing: a database may be older than they.
void FoundOwnClans(Call& call) {
    for (int32_t number = 1; const Clans::Own& own : call.tables.clans.own) {
        if (!call.db.Find("SELECT clan FROM ownClan WHERE number = ?1", number))
            FoundOwnClan(call, number, own);
        number++;
    }
}

// What a player who comes by does for his clan.
void ActAsMember(Call& call) {
    call.db.Run("UPDATE player SET seen = ?2 WHERE id = ?1", call.player, call.ServerTime());
    JoinTournament(call, ClanOf(call));
    call.Did(Deed::ExpWon, 5 + DrawSeed() % 10);
    call.Did(Deed::StarsWon, 1 + DrawSeed() % 3);
    if (DrawSeed() % 2 == 0) AddClanStar(call);
    HurtBoss(call, 20'000 + DrawSeed() % 25'000);
    RollDice(call);
}

void ActInClans(Call& call) {
    std::vector<std::pair<int32_t, int64_t>> due;
    call.db.Each(
        "SELECT number, clan FROM ownClan WHERE nextAct <= ?1",
        [&](const Row& row) { due.emplace_back(static_cast<int32_t>(row.Number(0)), row.Number(1)); },
        call.ServerTime());
    for (const auto& [number, clan] : due) {
        call.db.Run("UPDATE ownClan SET nextAct = ?2 WHERE number = ?1", number,
                    call.ServerTime() + actPeriod / 2 + DrawSeed() % actPeriod);
        std::vector<int64_t> players = ResidentsOf(call.tables, number);
        std::erase_if(players, [&](int64_t player) { return ClanIdOf(call, player) != clan; });
        if (players.empty()) continue;
        Call theirs(call.world, players[static_cast<size_t>(DrawSeed()) % players.size()]);
        ActAsMember(theirs);
        std::ranges::move(theirs.pushes, std::back_inserter(call.pushes));
    }
}

}  // namespace

const Family clanResidents{
    .name = "clanResidents",
    .schema = {"CREATE TABLE ownClan (number INTEGER PRIMARY KEY, clan INTEGER NOT NULL, nextAct INTEGER NOT "
               "NULL)",
               "CREATE INDEX ownClanByAct ON ownClan (nextAct)"},
    .start = FoundOwnClans,
    .tick = ActInClans,
};

}  // namespace server
