#include <algorithm>

#include "server/commands/ClanBoss.h"
#include "server/commands/Clans.h"
#include "server/commands/Families.h"

// Residents in clans, so that no player is alone in theirs. Most are members of the server's own clans. The
// others join any clan that invites them.

namespace server {
namespace {

// How often each resident does something for their clan.
constexpr int64_t actsADay = 6;
// The group number of residents that were created without a clan.
constexpr int32_t withoutClan = 0;
// How long residents wait before they answer an invitation.
constexpr int64_t thinkingTime = 5'000;

std::vector<int64_t> ResidentsOf(const Tables& tables, int32_t number) {
    std::vector<int64_t> players;
    for (size_t i = 0; i < tables.residents.size(); i++)
        if (tables.residents[i].clan == number) players.push_back(static_cast<int64_t>(i) + 1);
    // The strongest come first, because the first one leads the clan.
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

// Creates the server's own clans that the database lacks.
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

// Simulates what a member does for their clan.
void Work(Call& call) {
    ComeBy(call);
    const auto clan = FindClan(call, ClanIdOf(call, call.player));
    if (!clan) return;
    JoinTournament(call, *clan);
    call.Did(Deed::ExpWon, call.Draw(5, 14));
    // Depends on the week, so that different clans do well in each tournament.
    const int64_t zeal = (clan->id + WeekOf(*clan)) % 3;
    call.Did(Deed::StarsWon, call.Draw(1, 2 + zeal));
    if (call.Draw(0, 1) == 0) AddClanStar(call);
}

void FightBoss(Call& call) {
    if (ClanIdOf(call, call.player) == 0) return;
    HurtBoss(call, call.Draw(20'000, 44'999));
    RollDice(call);
}

// Makes a resident leave a clan without active players, so that others can invite them.
void LeaveAbandonedClan(Call& call) {
    const auto clan = FindClan(call, ClanIdOf(call, call.player));
    if (clan && !clan->isOwn && IsAbandoned(call, clan->id)) LeaveClan(call);
}

// Residents created for the same clan, or for none. At nextAct, one of them acts in their current clan.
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

// Whether the group's next act is too far from now, because the server was off or its clock was wrong.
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

// Makes up for an act that was due in the past. Nobody is told about it.
void ActThen(Call& call, const Group& group) {
    World quiet = call.world;
    quiet.isOnline = [](int64_t) { return false; };
    quiet.online = [] { return std::vector<int64_t>(); };
    World past = quiet;
    past.clock = [time = group.nextAct] { return time; };
    const int64_t player = DrawPlayer(call, group);
    Call then(past, player);
    Work(then);
    // Use the current time: this may start the day for rolling dice, and players would miss one in the past.
    Call now(quiet, player);
    FightBoss(now);
}

// Makes up for all acts that were missed, but at most for those of one day.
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

// Runs a function in a call of another player, and adds its push messages to those of this call.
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
    .schema = {"CREATE TABLE ownClan (number INTEGER PRIMARY KEY, clan INTEGER NOT NULL, "
               "nextAct INTEGER NOT NULL)",
               "CREATE INDEX ownClanByAct ON ownClan (nextAct)"},
    .start = BeginClans,
    .tick = LiveInClans,
};

}  // namespace server
