#include <algorithm>

#include "server/commands/Battles.h"
#include "server/commands/ClanBoss.h"
#include "server/commands/Clans.h"
#include "server/commands/Families.h"

// What the server's own players do for clans, so that nobody is alone in his: most are members of its own
// clans, the others join whoever invites them.

namespace server {
namespace {

// How often each of them fights.
constexpr int64_t actsADay = 6;
// In the place of a clan's number: those who have come without one.
constexpr int32_t withoutClan = 0;
// Before an invitation is answered.
constexpr int64_t thinkingTime = 5'000;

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

void BeginActs(Call& call, int32_t number, int64_t clan) {
    call.db.Run("INSERT INTO ownClan (number, clan, nextAct) VALUES (?1, ?2, ?3)", number, clan,
                call.ServerTime());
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
    BeginActs(call, number, clan);
}

// Those who are missing: a database may be older than they.
void FoundOwnClans(Call& call) {
    const auto isThere = [&](int32_t number) {
        return call.db.Find("SELECT clan FROM ownClan WHERE number = ?1", number).has_value();
    };
    if (!isThere(withoutClan)) BeginActs(call, withoutClan, 0);
    for (int32_t number = 1; const Clans::Own& own : call.tables.clans.own) {
        if (!isThere(number)) FoundOwnClan(call, number, own);
        number++;
    }
}

void ComeBy(Call& call) {
    call.db.Run("UPDATE player SET seen = ?2 WHERE id = ?1", call.player, call.ServerTime());
}

// A player does something for his clan. One that its people have left he leaves as well, so
// that the next founder finds somebody.
void Act(Call& call) {
    ComeBy(call);
    const auto clan = FindClan(call, ClanIdOf(call, call.player));
    if (!clan) return;
    if (!clan->isOwn && IsAbandoned(call, clan->id)) return LeaveClan(call);
    JoinTournament(call, *clan);
    call.Did(Deed::ExpWon, 5 + DrawSeed() % 10);
    call.Did(Deed::StarsWon, 1 + DrawSeed() % 3);
    if (DrawSeed() % 2 == 0) AddClanStar(call);
    HurtBoss(call, 20'000 + DrawSeed() % 25'000);
    RollDice(call);
}

// Runs as a command of his own, and tells what it tells.
void RunAs(Call& call, int64_t player, base::FunctionRef<void(Call& theirs)> run) {
    Call theirs(call.world, player);
    run(theirs);
    std::ranges::move(theirs.pushes, std::back_inserter(call.pushes));
}

void ActInClans(Call& call) {
    std::vector<int32_t> due;
    call.db.Each(
        "SELECT number FROM ownClan WHERE nextAct <= ?1",
        [&](const Row& row) { due.push_back(static_cast<int32_t>(row.Number(0))); }, call.ServerTime());
    for (const int32_t number : due) {
        const std::vector<int64_t> players = ResidentsOf(call.tables, number);
        const int64_t pause = Call::millisecondsADay / actsADay / std::max<int64_t>(std::ssize(players), 1);
        call.db.Run("UPDATE ownClan SET nextAct = ?2 WHERE number = ?1", number,
                    call.ServerTime() + pause / 2 + DrawSeed() % pause);
        if (!players.empty()) RunAs(call, players[static_cast<size_t>(DrawSeed()) % players.size()], Act);
    }
}

void AnswerInvites(Call& call) {
    std::vector<std::pair<int64_t, int64_t>> invites;
    call.db.Each(
        "SELECT player, clan FROM clanInvite WHERE player <= ?1 AND time <= ?2 ORDER BY time",
        [&](const Row& row) { invites.emplace_back(row.Number(0), row.Number(1)); },
        std::ssize(call.tables.residents), call.ServerTime() - thinkingTime);
    for (const auto& [player, clan] : invites) {
        RunAs(call, player, [&](Call& theirs) {
            ComeBy(theirs);
            AnswerInvite(theirs, clan);
        });
    }
}

}  // namespace

const Family clanResidents{
    .name = "clanResidents",
    .schema = {"CREATE TABLE ownClan (number INTEGER PRIMARY KEY, clan INTEGER NOT NULL, nextAct INTEGER NOT "
               "NULL)",
               "CREATE INDEX ownClanByAct ON ownClan (nextAct)"},
    .start = FoundOwnClans,
    .tick =
        [](Call& call) {
            AnswerInvites(call);
            ActInClans(call);
        },
};

}  // namespace server
