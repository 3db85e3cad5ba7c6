#include <algorithm>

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
    call.Did(Deed::ExpWon, call.Draw(5, 14));
    call.Did(Deed::StarsWon, call.Draw(1, 3));
    if (call.Draw(0, 1) == 0) AddClanStar(call);
    HurtBoss(call, call.Draw(20'000, 44'999));
    RollDice(call);
}

struct OwnClan {
    int32_t number = 0;
    int64_t clan = 0;
    int64_t nextAct = 0;
};

// One of its members comes by.
void Act(Call& call, const OwnClan& own) {
    std::vector<int64_t> players = ResidentsOf(call.tables, own.number);
    std::erase_if(players, [&](int64_t player) { return ClanIdOf(call, player) != own.clan; });
    if (players.empty()) return;
    Call theirs(call.world, players[static_cast<size_t>(call.Draw(0, std::ssize(players) - 1))]);
    ActAsMember(theirs);
    std::ranges::move(theirs.pushes, std::back_inserter(call.pushes));
}

int64_t DrawPause(Call& call) { return call.Draw(actPeriod / 2, actPeriod * 3 / 2); }

void StoreNextAct(Call& call, const OwnClan& own) {
    call.db.Run("UPDATE ownClan SET nextAct = ?2 WHERE number = ?1", own.number, own.nextAct);
}

std::vector<OwnClan> ReadOwnClans(Call& call) {
    std::vector<OwnClan> clans;
    for (int32_t number = 1; number <= std::ssize(call.tables.clans.own); number++)
        call.db.Each(
            "SELECT clan, nextAct FROM ownClan WHERE number = ?1",
            [&](const Row& row) {
                clans.push_back({number, row.Number(0), row.Number(1)});
            },
            number);
    return clans;
}

// Those whose members didn't come as they do: the server was off, or its clock was wrong.
std::vector<OwnClan> FindLateClans(Call& call) {
    std::vector<OwnClan> clans = ReadOwnClans(call);
    std::erase_if(clans, [&](const OwnClan& own) {
        return std::abs(own.nextAct - call.ServerTime()) <= 2 * actPeriod;
    });
    return clans;
}

// At the time when it would have been, and nobody is told.
void ActThen(Call& call, const OwnClan& own) {
    World then = call.world;
    then.clock = [time = own.nextAct] { return time; };
    then.isOnline = [](int64_t) { return false; };
    then.online = [] { return std::vector<int64_t>(); };
    Call theirs(then, 0);
    Act(theirs, own);
}

// They do what they would have done, but no more than in a day.
void CatchUpInClans(Call& call) {
    WakeResidents(call);
    const int64_t now = call.ServerTime();
    for (OwnClan& own : FindLateClans(call)) {
        own.nextAct = std::clamp(own.nextAct, now - Call::millisecondsADay, now);
        for (; own.nextAct < now - actPeriod; own.nextAct += DrawPause(call)) ActThen(call, own);
        StoreNextAct(call, own);
    }
}

void ActInClans(Call& call) {
    for (OwnClan& own : ReadOwnClans(call)) {
        if (own.nextAct > call.ServerTime()) continue;
        Act(call, own);
        own.nextAct = call.ServerTime() + DrawPause(call);
        StoreNextAct(call, own);
    }
}

void BeginClans(Call& call) {
    FoundOwnClans(call);
    CatchUpInClans(call);
}

void LiveInClans(Call& call) {
    CatchUpInClans(call);
    ActInClans(call);
}

}  // namespace

void WakeResidents(Call& call) {
    if (FindLateClans(call).empty()) return;
    const int64_t now = call.ServerTime();
    for (int64_t player = 1; player <= std::ssize(call.tables.residents); player++)
        call.db.Run("UPDATE player SET seen = ?2 WHERE id = ?1 AND seen NOT BETWEEN ?3 AND ?4", player,
                    now - call.Draw(0, Call::millisecondsADay / 2), now - Call::millisecondsADay, now);
}

const Family clanResidents{
    .name = "clanResidents",
    .schema = {"CREATE TABLE ownClan (number INTEGER PRIMARY KEY, clan INTEGER NOT NULL, nextAct INTEGER NOT "
               "NULL)",
               "CREATE INDEX ownClanByAct ON ownClan (nextAct)"},
    .start = BeginClans,
    .tick = LiveInClans,
};

}  // namespace server
