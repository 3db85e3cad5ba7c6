#include "server/commands/Duels.h"

#include <algorithm>
#include <random>

#include "battle/characters/EntityConfig.h"
#include "battle/levels/ReplayInfo.h"
#include "server/commands/Accounts.h"
#include "server/commands/Battles.h"
#include "server/commands/Boosters.h"
#include "server/commands/Families.h"
#include "server/commands/Heroes.h"

// Fights against stored squads. Each may be fought until it is beaten with all stars: the best fight counts.

namespace server {

using base::JsonWriter;
using battle::GameType;

namespace {

constexpr std::string_view duelPrefix = "duel";
constexpr std::string_view profilePrefix = "rival";
constexpr int32_t mostStars = 3;

struct Duelist {
    int32_t rating = 0;
    int32_t chestProgress = 0;
    // When new opponents come for free.
    int64_t nextReset = 0;
};

struct Opponent {
    int64_t id = 0;
    const League* league = nullptr;
    const battle::Configs* squad = nullptr;
    int32_t rating = 0;
    int32_t stars = 0;

    std::string Duel() const { return std::string(duelPrefix) + std::to_string(id); }
    std::string Profile() const { return std::string(profilePrefix) + std::to_string(id); }
};

const League& LeagueOf(Call& call, const Duelist& duelist) {
    const auto& leagues = call.tables.duels.leagues;
    const auto above = std::ranges::upper_bound(leagues, duelist.rating, {}, &League::minRating);
    return above == leagues.begin() ? leagues.front() : *std::prev(above);
}

void Store(Call& call, const Duelist& duelist) {
    call.db.Run(
        "INSERT OR REPLACE INTO duelist (player, rating, chestProgress, nextReset) VALUES (?1, ?2, ?3, ?4)",
        call.player, duelist.rating, duelist.chestProgress, duelist.nextReset);
    call.Changed("duels");
}

struct Choice {
    int32_t league;
    int32_t squad;
};

// From the player's league and those beside it, the weaker first.
std::vector<Choice> ChooseOpponents(const std::vector<League>& leagues, const League& own) {
    const auto last = static_cast<int32_t>(std::ssize(leagues)) - 1;
    const int32_t middle = std::clamp(static_cast<int32_t>(own.type), 1, last - 1);
    std::vector<Choice> choices;
    for (int32_t league = middle - 1; league <= middle + 1; league++) {
        const auto& squads = leagues[static_cast<size_t>(league)].squads;
        for (int32_t squad = 0; squad < std::ssize(squads); squad++) choices.push_back({league, squad});
    }
    static std::mt19937 random{std::random_device()()};
    std::ranges::shuffle(choices, random);
    choices.resize(std::min(choices.size(), static_cast<size_t>(own.battles)));
    std::ranges::stable_sort(choices, {}, &Choice::league);
    return choices;
}

void DrawOpponents(Call& call, Duelist& duelist) {
    const Duels& rules = call.tables.duels;
    call.db.Run("DELETE FROM opponent WHERE player = ?1", call.player);
    for (const Choice& choice : ChooseOpponents(rules.leagues, LeagueOf(call, duelist))) {
        const int32_t rating = rules.leagues[static_cast<size_t>(choice.league)].minRating + DrawSeed() % 100;
        call.db.Run("INSERT INTO opponent (player, league, squad, rating) VALUES (?1, ?2, ?3, ?4)",
                    call.player, choice.league, choice.squad, rating);
    }
    duelist.nextReset = call.Now() + rules.resetSeconds * 1000;
    Store(call, duelist);
}

Duelist Read(Call& call) {
    Duelist duelist;
    call.db.Each(
        "SELECT rating, chestProgress, nextReset FROM duelist WHERE player = ?1",
        [&](const Row& row) {
            duelist = {static_cast<int32_t>(row.Number(0)), static_cast<int32_t>(row.Number(1)),
                       row.Number(2)};
        },
        call.player);
    if (duelist.nextReset == 0) DrawOpponents(call, duelist);
    return duelist;
}

std::vector<Opponent> ReadOpponents(Call& call) {
    const auto& leagues = call.tables.duels.leagues;
    std::vector<Opponent> opponents;
    call.db.Each(
        "SELECT id, league, squad, rating, stars FROM opponent WHERE player = ?1 ORDER BY id",
        [&](const Row& row) {
            const League& league = leagues[static_cast<size_t>(row.Number(1)) % leagues.size()];
            opponents.push_back({row.Number(0), &league,
                                 &league.squads[static_cast<size_t>(row.Number(2)) % league.squads.size()],
                                 static_cast<int32_t>(row.Number(3)), static_cast<int32_t>(row.Number(4))});
        },
        call.player);
    return opponents;
}

Opponent FindOpponent(Call& call, std::string_view duel) {
    for (const Opponent& opponent : ReadOpponents(call))
        if (opponent.Duel() == duel) return opponent;
    Call::Refuse("There is no such opponent");
}

std::string NameOf(Call& call, const Opponent& opponent) {
    const auto& names = call.tables.duels.names;
    return names[static_cast<size_t>(opponent.id) % names.size()];
}

int32_t PowerOf(const Opponent& opponent) {
    int32_t sum = 0;
    for (const auto& hero : *opponent.squad) sum += server::PowerOf({hero->GetName(), hero->level});
    return sum;
}

// The hero who leads the squad.
std::string AvatarOf(const Opponent& opponent) { return (*opponent.squad)[0]->GetName(); }

battle::PvpPlayer BannerOf(Call& call, const Opponent& opponent) {
    battle::PvpPlayer banner(1);
    banner.serverID = opponent.Profile();
    banner.name = NameOf(call, opponent);
    banner.avatar = AvatarOf(opponent);
    banner.power = PowerOf(opponent);
    return banner;
}

Setup PrepareDuel(Call& call, const std::string& quest) {
    // The seeds are asked for without one.
    if (quest.empty()) return {};
    const Opponent opponent = FindOpponent(call, quest);
    if (opponent.stars == mostStars) Call::Refuse("This opponent is beaten");
    battle::ReplayInfo record;
    record.questType = GameType::arena;
    record.pvpPart.league0 = LeagueOf(call, Read(call)).type;
    record.pvpPart.league1 = opponent.league->type;
    record.pvpPart.enemiesConfigs = *opponent.squad;
    record.pvpPart.enemy = BannerOf(call, opponent);
    record.pvpPart.player.serverID = std::to_string(call.player);
    record.pvpPart.player.name = PlayerName(call, call.player);
    record.pvpPart.player.power = PowerOfHeroes(call);
    JsonWriter writer;
    WriteObject(writer, [&] { record.Serialize(writer); });
    return {{}, writer.ToString()};
}

void DuelBegin(Call& call) { BeginBattle(call, GameType::arena, call.Text("id")); }

// A better fight than before brings what it is better by.
int32_t PayStars(Call& call, const Opponent& opponent, int32_t stars) {
    const Duels& rules = call.tables.duels;
    const int32_t won = std::max(stars - opponent.stars, 0);
    const int32_t rating = rules.rating[static_cast<size_t>(opponent.stars + won)] -
                           rules.rating[static_cast<size_t>(opponent.stars)];
    WriteObject(call.reply, "reward", [&] {
        WriteProperty(call.reply, "rating", rating);
        WriteProperty(call.reply, "crow", won);
    });
    call.db.Run("UPDATE opponent SET stars = stars + ?2 WHERE id = ?1", opponent.id, won);

    Duelist duelist = Read(call);
    const League& before = LeagueOf(call, duelist);
    duelist.rating += rating;
    duelist.chestProgress = std::min(duelist.chestProgress + won, rules.chestPrice);
    Store(call, duelist);
    if (const League& league = LeagueOf(call, duelist); &league != &before) {
        call.Tell(call.player, "NewLeague",
                  [&](Call& theirs) { WriteProperty(theirs.reply, "league", base::EnumName(league.type)); });
    }
    return rating;
}

void DuelComplete(Call& call) {
    const Opponent opponent = FindOpponent(call, call.Text("id"));
    // The command may carry the id of an earlier battle.
    const Battle battle = FindLastBattle(call, GameType::arena, opponent.Duel());
    const Result result = Judge(call, battle);
    const int32_t rating = PayStars(call, opponent, result.stars);
    EndBattle(call, battle, result,
              {.rating = rating,
               .level = static_cast<int32_t>(opponent.league->type),
               .opponent = BannerOf(call, opponent)});
    call.isDocument = true;
}

// Falls evenly to nothing by the time when they are due, as the client shows it.
int32_t ResetPrice(Call& call, const Duelist& duelist) {
    const Duels& rules = call.tables.duels;
    const int64_t left = std::max<int64_t>((duelist.nextReset - call.Now()) / 1000, 0);
    const int64_t step = std::max<int64_t>(rules.resetSeconds / std::max(rules.resetPrice.value, 1), 1);
    return static_cast<int32_t>(std::min<int64_t>((left + step - 1) / step, rules.resetPrice.value));
}

void DuelsReset(Call& call) {
    Duelist duelist = Read(call);
    const Price price{call.tables.duels.resetPrice.currency, ResetPrice(call, duelist)};
    Charge(call, price);
    DrawOpponents(call, duelist);
    WritePrice(call.reply, "resetPrice", price);
}

void WriteOpponent(Call& call, JsonWriter& writer, const Opponent& opponent) {
    WriteProperty(writer, "id", opponent.Duel());
    WriteObject(writer, "profile", [&] {
        WriteProperty(writer, "id", opponent.Profile());
        WriteProperty(writer, "name", NameOf(call, opponent));
        WriteProperty(writer, "avatar", AvatarOf(opponent));
        WriteProperty(writer, "level", (*opponent.squad)[0]->level);
        WriteProperty(writer, "power", PowerOf(opponent));
    });
    WriteProperty(writer, "league", base::EnumName(opponent.league->type));
    WriteProperty(writer, "rating", opponent.rating);
    WriteProperty(writer, "stars", opponent.stars);
    WriteProperty(writer, "lastRating",
                  opponent.stars > 0 ? call.tables.duels.rating[static_cast<size_t>(opponent.stars)] : 0);
    WriteProperty(writer, "energyX3", HasEnergyX3(call, GameType::arena, opponent.Duel()));
    WriteObject(writer, "gameData", [] {});
    writer.Name("heroes");
    battle::ReplayInfo::SerializeHeroes(writer, "type", *opponent.squad);
}

void WriteDuels(Call& call, JsonWriter& writer) {
    const Duels& rules = call.tables.duels;
    const Duelist duelist = Read(call);
    const League& league = LeagueOf(call, duelist);
    WriteObject(writer, [&] {
        WriteProperty(writer, "league", base::EnumName(league.type));
        WriteProperty(writer, "rating", duelist.rating);
        WriteProperty(writer, "canUseEnergyX3", true);
        WriteProperty(writer, "resetReady", call.Now() >= duelist.nextReset);
        call.WriteTime(writer, "nextResetTime", duelist.nextReset);
        WriteProperty(writer, "resetDuration", rules.resetSeconds * 1000);
        WritePrice(writer, "resetPrice", rules.resetPrice);
        WriteProperty(writer, "chestType", league.chest);
        WriteProperty(writer, "chestPrice", rules.chestPrice);
        WriteProperty(writer, "chestProgress", duelist.chestProgress);
        WriteArray(writer, "enemies", [&] {
            for (const Opponent& opponent : ReadOpponents(call))
                WriteObject(writer, [&] { WriteOpponent(call, writer, opponent); });
        });
    });
}

void WriteRating(Call& call, JsonWriter& writer) {
    const Duelist duelist{
        .rating =
            call.db.Find<int32_t>("SELECT rating FROM duelist WHERE player = ?1", call.player).value_or(0)};
    WriteObject(writer, [&] {
        WriteProperty(writer, "league", base::EnumName(LeagueOf(call, duelist).type));
        WriteProperty(writer, "rating", duelist.rating);
    });
}

void WriteLeagues(Call& call, JsonWriter& writer) {
    writer.StartArray();
    for (const League& league : call.tables.duels.leagues) {
        WriteObject(writer, [&] {
            WriteProperty(writer, "league", base::EnumName(league.type));
            WriteObject(writer, "rating", [&] {
                WriteProperty(writer, "min", league.minRating);
                WriteProperty(writer, "max", league.maxRating);
            });
            WriteProperty(writer, "chest", league.chest);
            WriteProperty(writer, "battles", league.battles);
        });
    }
    writer.EndArray();
}

void WriteNoPass(Call&, JsonWriter& writer) {
    writer.StartArray();
    writer.EndArray();
}

}  // namespace

std::string FindDuelWith(Call& call, std::string_view profile) {
    for (const Opponent& opponent : ReadOpponents(call))
        if (opponent.Profile() == profile) return opponent.Duel();
    Call::Refuse("There is no such opponent");
}

const Family duels{
    .name = "duels",
    .schema = {"CREATE TABLE duelist (player INTEGER PRIMARY KEY, rating INTEGER NOT NULL, "
               "chestProgress INTEGER NOT NULL, nextReset INTEGER NOT NULL)",
               "CREATE TABLE opponent (id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER NOT NULL, "
               "league INTEGER NOT NULL, squad INTEGER NOT NULL, rating INTEGER NOT NULL, "
               "stars INTEGER NOT NULL DEFAULT 0)"},
    .members = {{"duels", WriteDuels}},
    .document = {{"duelsPass", WriteNoPass}, {"duels", WriteLeagues}},
    .info = {{"duels", WriteRating}},
    .commands = {{"DuelBegin", DuelBegin}, {"DuelComplete", DuelComplete}, {"DuelsReset", DuelsReset}},
    .modes = {{GameType::arena, PrepareDuel}},
};

}  // namespace server
