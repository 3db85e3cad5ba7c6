/*
 * Measures the server's answers to clan and ranking commands by calling GameServer directly,
 * without a network. A single Crowd holds the database file, the server and fifty logged-in
 * members, and the benchmarks share it, so what one changes is there for the next. Its first use
 * builds it, before the measuring loop. Answer repeats one request, Change switches between two,
 * and LeaveAndJoin lets the last member go and return. A reply with an error ends a run, since its
 * time would mean nothing.
 */
#include <Paths.h>
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include <deque>
#include <filesystem>

#include "base/diagnostics/Log.h"
#include "base/files/Files.h"
#include "battle/characters/CharactersSettings.h"
#include "math/LutMaker.h"
#include "server/GameServer.h"

// Clan commands with 100,000 players in 9,000 clans. All 50 members of the player's clan are online.

namespace server {
namespace {

// Stands in for a connection and keeps just the latest reply. Handle has answered by the time it
// returns, so the reply can be read straight afterwards.
struct Member : IClient {
    void Reply(std::string_view text) override { reply = text; }
    void Push(std::string_view) override {}
    void EndForAnother() override {}
    std::string reply;
};

struct Crowd {
    static constexpr int players = 100'000;
    static constexpr int clans = 9'000;
    static constexpr int members = 50;

    // The order matters: the server makes the tables, Fill writes the rows straight into them, and
    // only then does a server run on the full database. The clan of fifty is founded through
    // commands, raised to its last level in the closed database, and joined after a second login.
    Crowd() {
        base::SetLogSink([](base::LogLevel, std::string_view) {});
        math::FPLut::Init(math::MakeLut);
        battle::CharactersSettings::SetInstance(
            battle::CharactersSettings::Deserialize(base::ReadFile(paths::Assets("/Characters.json"))));
        // A run that was broken off may have left its file behind.
        std::filesystem::remove(file);
        // This server is closed again at once. It leaves behind the tables that Fill needs, as
        // Fill only inserts.
        GameServer(file, Rules());
        Fill();
        LogIn();
        for (const Member& member : online) {
            game->Order(fmt::format("give {} level 6", member.player));
        }
        Ask(R"({"cmd":"ClanCreate","name":"Fifty","emblem":"icon_tower","title":""})");
        // The server locks its database, so it has to be closed before the clan's level is changed there.
        game.reset();
        {
            Database db(file);
            // The clans from Fill have the ids 1000 to 9999, and the one just founded is taken to
            // be the one with the largest id.
            clan = db.Find("SELECT max(id) FROM clan").value_or(0);
            // Only a clan of the last level has room for 50 members.
            db.Run("UPDATE clan SET level = 25 WHERE id = ?1", clan);
        }
        // The same names and password lead to the same players as before.
        LogIn();
        // Starts at 1, because the first member founded the clan and is already in it: 1 + 49 =
        // 50.
        for (size_t i = 1; i < online.size(); i++)
            game->Handle(online[i], fmt::format(R"({{"cmd":"ClanJoin","id":"{}"}})", clan));
        game->Order(fmt::format("give {} exp 1000000", online.front().player));
    }
    // The new server is constructed before the assignment would release an old one. Because a
    // server locks its database, game has to be empty when this is called, as it is at first and
    // after the reset above.
    void LogIn() {
        game = std::make_unique<GameServer>(file, Rules());
        online.clear();
        // The server is handed references to these elements, so the deque is given its full size
        // once and not changed afterwards.
        online.resize(members);
        for (size_t i = 0; i < online.size(); i++)
            game->Handle(online[i],
                         fmt::format(R"({{"cmd":"Auth","version":"1.0","name":"m{}","pass":"p"}})", i));
    }
    ~Crowd() { std::filesystem::remove(file); }

    static Tables Rules() {
        Tables rules = ReadTables(paths::Data("/server"), paths::Assets());
        rules.leastVersion.clear();
        return rules;
    }
    // The result refers to the first member's reply, which the next request overwrites. Copy it if
    // it has to last longer.
    const std::string& Ask(const std::string& request) {
        game->Handle(online.front(), request);
        return online.front().reply;
    }
    // One transaction covers 9,000 clans and six rows for each of 100,000 players, 609,000 rows in
    // all. Committing them one by one would take far longer.
    void Fill() const {
        Database db(file);
        Database::Transaction transaction(db);
        const int64_t now = 1'900'000'000'000;
        for (int clan = 0; clan < clans; clan++)
            db.Run(
                "INSERT INTO clan (id, name, emblem, title, level, exp, isOwn, day, seen, members, free) "
                "VALUES (?1, 'Clan', 'Base', '', ?2, ?3, 0, 0, ?4, 11, 3)",
                1000 + clan, clan % 25, clan * 7 % 1000, now - clan);
        for (int i = 0; i < players; i++) {
            const int player = 10'000 + i;
            // Players are dealt out to the clans in turn: i = 7 and i = 9007 give the players
            // 10007 and 19007, both in clan 1007. The first 9,000 players, one for each clan, get
            // rank 0 below and the others rank 5.
            const int clan = 1000 + i % clans;
            db.Run(
                "INSERT INTO player (id, name, folded, gold, gems, stars, tooltips, seen, clan, level) "
                "VALUES (?1, 'Somebody', 'somebody', 0, 0, 0, 0, ?2, ?3, 6)",
                player, now, clan);
            db.Run("INSERT INTO clanMember (player, clan, rank, joined) VALUES (?1, ?2, ?3, ?4)", player,
                   clan, i < clans ? 0 : 5, now);
            db.Run("INSERT INTO clanFighter (player, clan, dealt) VALUES (?1, ?2, ?3)", player, clan, i);
            // The remainders make values repeat, so the rankings contain many ties: stars run from
            // 1 to 90, for example, which leaves more than a thousand players with each number.
            db.Run("INSERT INTO ranked (player, stars, power) VALUES (?1, ?2, ?3)", player, 1 + i % 90,
                   1000 + i % 70'000);
            db.Run("INSERT INTO duelist (player, rating, chestProgress, nextReset) VALUES (?1, ?2, 0, 0)",
                   player, 1 + i % 3000);
            db.Run(
                "INSERT INTO survival (player, uuid, battleSeed, checkpoint, distance, record, run, isPaid, "
                "ticketTime, reached, continues) VALUES (?1, '', 0, 0, 0, ?2, 0, 0, 0, 0, 0)",
                player, 1 + i % 2000);
        }
        transaction.Commit();
    }

    const std::string file = (std::filesystem::temp_directory_path() / "zelvan-crowd.db").string();
    std::unique_ptr<GameServer> game;
    std::deque<Member> online;
    int64_t clan = 0;
};

// Built at the first call and kept until the program ends, because filling the database takes much
// longer than a benchmark.
Crowd& GetCrowd() {
    static Crowd crowd;
    return crowd;
}

void Answer(benchmark::State& state, const std::string& request) {
    Crowd& crowd = GetCrowd();
    for (auto _ : state) {
        if (crowd.Ask(request).find("\"error\"") != std::string::npos) {
            // Asks once more to get the text of the error, as the reply was only searched above.
            state.SkipWithError(crowd.Ask(request).c_str());
            break;
        }
    }
}

BENCHMARK_CAPTURE(Answer, Open, R"({"cmd":"ClanGetOpen","locale":"en"})");
BENCHMARK_CAPTURE(Answer, Rating, R"({"cmd":"ClanRating","skip":0,"limit":100})");
BENCHMARK_CAPTURE(Answer, Info, R"({"cmd":"ClanGetInfo","id":"1007"})");
BENCHMARK_CAPTURE(Answer, Notice, R"({"cmd":"ClanNotice","message":"Boss at eight"})");
BENCHMARK_CAPTURE(Answer, Star, R"({"cmd":"ClanDailyComplete"})")->Iterations(1000);
BENCHMARK_CAPTURE(Answer, BossRating, R"({"cmd":"GuildBossRating","skip":0,"limit":100})");
BENCHMARK_CAPTURE(Answer, Tournament, R"({"cmd":"ClanStarTournamentStart"})");
BENCHMARK_CAPTURE(Answer, Contest, R"({"cmd":"ClanStarsTournamentGetList"})");

// In these rankings the player is among the last.
BENCHMARK_CAPTURE(Answer, DuelsRating, R"({"cmd":"DuelsRating","skip":0,"limit":100})");
BENCHMARK_CAPTURE(Answer, SurvivalRating, R"({"cmd":"SurvivalRating","skip":0,"limit":100})");
BENCHMARK_CAPTURE(Answer, StarsRating, R"({"cmd":"StarsRating","skip":0,"limit":100})");
BENCHMARK_CAPTURE(Answer, PowerRating, R"({"cmd":"PowerRating","skip":0,"limit":100})");

// The leader changes something and changes it back.
void Change(benchmark::State& state, const char* there, const char* back) {
    Crowd& crowd = GetCrowd();
    const int64_t member = crowd.online.back().player;
    bool isThere = false;
    for (auto _ : state) {
        isThere = !isThere;
        // The format is chosen while the program runs, so fmt::runtime turns off the check at
        // compile time. Both arguments are always passed, and fmt ignores a named one that the
        // text doesn't use.
        const std::string request = fmt::format(fmt::runtime(isThere ? there : back),
                                                fmt::arg("clan", crowd.clan), fmt::arg("member", member));
        if (crowd.Ask(request).find("\"error\"") != std::string::npos)
            return state.SkipWithError(crowd.online.front().reply.c_str());
    }
}

BENCHMARK_CAPTURE(Change, Settings, R"({{"cmd":"ClanUpdateSettings","id":"{clan}","joinLevel":5}})",
                  R"({{"cmd":"ClanUpdateSettings","id":"{clan}","joinLevel":0}})");
BENCHMARK_CAPTURE(Change, Rank, R"({{"cmd":"ClanRank","profileID":"{member}","type":"up"}})",
                  R"({{"cmd":"ClanRank","profileID":"{member}","type":"down"}})");

// A member leaves and comes back, once a second because nobody may join more than ten times in ten seconds.
void LeaveAndJoin(benchmark::State& state) {
    Crowd& crowd = GetCrowd();
    Member& member = crowd.online.back();
    for (auto _ : state) {
        // The old clock is read once and its value kept, so the new clock stands still during an
        // iteration. Capturing the number and not the old clock keeps the functions from nesting
        // deeper each time.
        crowd.game->clock = [now = crowd.game->clock() + 1000] { return now; };
        crowd.game->Handle(member, R"({"cmd":"ClanLeave"})");
        crowd.game->Handle(member, fmt::format(R"({{"cmd":"ClanJoin","id":"{}"}})", crowd.clan));
        // Only the reply to the join is checked, since the member keeps no earlier one.
        if (member.reply.find("\"result\":0") == std::string::npos)
            return state.SkipWithError(member.reply.c_str());
    }
}
BENCHMARK(LeaveAndJoin);

}  // namespace
}  // namespace server
