#include <algorithm>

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

// What a player does for his clan.
void Work(Call& call) {
    ComeBy(call);
    const auto clan = FindClan(call, ClanIdOf(call, call.player));
    if (!clan) return;
    JoinTournament(call, *clan);
    call.Did(Deed::ExpWon, call.Draw(5, 14));
    // Each week other clans do well in their tournament.
    const int64_t zeal = (clan->id + WeekOf(*clan)) % 3;
    call.Did(Deed::StarsWon, call.Draw(1, 2 + zeal));
    if (call.Draw(0, 1) == 0) AddClanStar(call);
}

void FightBoss(Call& call) {
    if (ClanIdOf(call, call.player) == 0) return;
    HurtBoss(call, call.Draw(20'000, 44'999));
    RollDice(call);
}

// So that the next founder finds somebody.
void LeaveAbandonedClan(Call& call) {
    const auto clan = FindClan(call, ClanIdOf(call, call.player));
    if (clan && !clan->isOwn && IsAbandoned(call, clan->id)) LeaveClan(call);
}

// Those who were brought for one of the server's clans, or without one. Wherever they are now, one after the
// other comes by.
struct Group {
    int32_t number = 0;
    int64_t nextAct = 0;
    std::vector<int64_t> players;

    int64_t Pause() const { return Call::millisecondsADay / actsADay / std::ssize(players); }
};

int64_t DrawPause(Call& call, const Group& group) {
    return call.Draw(group.Pause() / 2, group.Pause() * 3 / 2);
}

int64_t DrawPlayer(Call& call, const Group& group) {
    return group.players[static_cast<size_t>(call.Draw(0, std::ssize(group.players) - 1))];
}

void StoreNextAct(Call& call, const Group& group) {
    call.db.Run("UPDATE ownClan SET nextAct = ?2 WHERE number = ?1", group.number, group.nextAct);
}

std::vector<Group> ReadGroups(Call& call) {
    std::vector<Group> groups;
    for (int32_t number = withoutClan; number <= std::ssize(call.tables.clans.own); number++) {
        const auto nextAct = call.db.Find("SELECT nextAct FROM ownClan WHERE number = ?1", number);
        std::vector<int64_t> players = ResidentsOf(call.tables, number);
        if (nextAct && !players.empty()) groups.push_back({number, *nextAct, std::move(players)});
    }
    return groups;
}

// It didn't come as it does: the server was off, or its clock was wrong.
bool IsLate(Call& call, const Group& group) {
    return std::abs(group.nextAct - call.ServerTime()) > 2 * group.Pause();
}

void Wake(Call& call, const std::vector<Group>& groups) {
    if (std::ranges::none_of(groups, [&](const Group& group) { return IsLate(call, group); })) return;
    const int64_t now = call.ServerTime();
    for (int64_t player = 1; player <= std::ssize(call.tables.residents); player++)
        call.db.Run("UPDATE player SET seen = ?2 WHERE id = ?1 AND seen NOT BETWEEN ?3 AND ?4", player,
                    now - call.Draw(0, Call::millisecondsADay / 2), now - Call::millisecondsADay, now);
}

// At the time when it would have been, and nobody is told.
void ActThen(Call& call, const Group& group) {
    World quiet = call.world;
    quiet.isOnline = [](int64_t) { return false; };
    quiet.online = [] { return std::vector<int64_t>(); };
    World past = quiet;
    past.clock = [time = group.nextAct] { return time; };
    const int64_t player = DrawPlayer(call, group);
    Call then(past, player);
    Work(then);
    // The boss's phases go on now alone: a day for the dice that began then would be over for people.
    Call now(quiet, player);
    FightBoss(now);
}

// They do what they would have done, but no more than in a day.
void CatchUpInClans(Call& call, std::vector<Group>& groups) {
    Wake(call, groups);
    const int64_t now = call.ServerTime();
    for (Group& group : groups) {
        if (!IsLate(call, group)) continue;
        group.nextAct = std::clamp(group.nextAct, now - Call::millisecondsADay, now);
        for (; group.nextAct < now - group.Pause(); group.nextAct += DrawPause(call, group))
            ActThen(call, group);
        StoreNextAct(call, group);
    }
}

// Runs as a command of his own, and tells what it tells.
void RunAs(Call& call, int64_t player, base::FunctionRef<void(Call& theirs)> run) {
    Call theirs(call.world, player);
    run(theirs);
    std::ranges::move(theirs.pushes, std::back_inserter(call.pushes));
}

void ActInClans(Call& call, std::vector<Group>& groups) {
    for (Group& group : groups) {
        if (group.nextAct > call.ServerTime()) continue;
        RunAs(call, DrawPlayer(call, group), [](Call& theirs) {
            LeaveAbandonedClan(theirs);
            Work(theirs);
            FightBoss(theirs);
        });
        group.nextAct = call.ServerTime() + DrawPause(call, group);
        StoreNextAct(call, group);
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

void BeginClans(Call& call) {
    FoundOwnClans(call);
    std::vector<Group> groups = ReadGroups(call);
    CatchUpInClans(call, groups);
}

void LiveInClans(Call& call) {
    std::vector<Group> groups = ReadGroups(call);
    CatchUpInClans(call, groups);
    AnswerInvites(call);
    ActInClans(call, groups);
}

}  // namespace

void WakeResidents(Call& call) { Wake(call, ReadGroups(call)); }

const Family clanResidents{
    .name = "clanResidents",
    .schema = {"CREATE TABLE ownClan (number INTEGER PRIMARY KEY, clan INTEGER NOT NULL, nextAct INTEGER NOT "
               "NULL)",
               "CREATE INDEX ownClanByAct ON ownClan (nextAct)"},
    .start = BeginClans,
    .tick = LiveInClans,
};

}  // namespace server
