/*
 * Runs arena duels: supplies the setup of a fight, turns its result into rating, gold and crowns,
 * and closes rating seasons in the MASTER leagues. The shared state is a Duelist row per player,
 * which commands load with ReadDuelist, change in memory and write back with Store. Loading can
 * itself write, because it settles a finished season and draws first opponents, so it must come
 * before the opponents are read. DuelBegin starts a fight, and DuelComplete judges it and pays
 * through PayDuel and TakeRating. The tick settles seasons of players who send no command and
 * announces free opponents.
 */
#include "server/commands/Duels.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/diagnostics/Log.h"
#include "base/json/JsonDocument.h"
#include "battle/characters/EntityConfig.h"
#include "battle/levels/ReplayInfo.h"
#include "server/commands/Accounts.h"
#include "server/commands/Battles.h"
#include "server/commands/Boosters.h"
#include "server/commands/Campaign.h"
#include "server/commands/Chests.h"
#include "server/commands/DuelsPass.h"
#include "server/commands/Events.h"
#include "server/commands/Families.h"
#include "server/commands/Medals.h"
#include "server/commands/Opponents.h"

// Duels against other players' squads. An opponent can be fought until all stars are won. The best fight
// counts.

namespace server {

using base::JsonWriter;
using battle::GameType;
using battle::LeagueType;

namespace {

constexpr std::string_view arena = "OPEN_ARENA";
// Also the highest index that RatingFor uses in the rating table, which therefore needs four
// entries, for 0 to 3 stars.
constexpr int32_t mostStars = 3;

// Seasons begin on a Monday and last four weeks. Day 0 of the clock was a Thursday.
constexpr int64_t seasonLength = 28 * Call::millisecondsADay;
constexpr int64_t firstMonday = 4 * Call::millisecondsADay;
// Numbers the seasons from 0. Day 31 gives (31 - 4) / 28 = 0 and day 32, a Monday, gives 1.
int64_t SeasonAt(int64_t time) { return (time - firstMonday) / seasonLength; }

// Indexes the table by the enum value, so the leagues must be listed in the order of LeagueType.
int32_t MasterRating(const Tables& tables) {
    return tables.duels.leagues[static_cast<size_t>(LeagueType::MASTER_III)].minRating;
}

// Inserts or updates the whole row except toldReset and isOffered. Those two belong to
// TellFreeOpponents and OfferToOthers, and keep their values here. Each change of a Duelist must
// end in this call, otherwise it is lost and the client isn't sent the new "duels".
void Store(Call& call, const Duelist& duelist) {
    call.db.Run(
        "INSERT INTO duelist (player, rating, chestProgress, nextReset, best, masterProgress, season, "
        "correction) VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8) ON CONFLICT (player) DO UPDATE SET rating = ?2, "
        "chestProgress = ?3, nextReset = ?4, best = ?5, masterProgress = ?6, season = ?7, correction = ?8",
        call.player, duelist.rating, duelist.chestProgress, duelist.nextReset, duelist.best,
        duelist.masterProgress, duelist.season, duelist.correction);
    call.Changed("duels");
}

// Replaces the opponents and restarts the waiting time. Times are in milliseconds but the rule is
// in seconds, hence the factor 1000. It also stores other changes that the caller has made to the
// duelist.
void RenewOpponents(Call& call, Duelist& duelist) {
    DrawOpponents(call, duelist);
    duelist.nextReset = call.Now() + call.tables.duels.resetSeconds * 1000;
    Store(call, duelist);
}

// Ends the season of a player in the MASTER leagues: they get medals by place, and all start the next season
// with the same rating. The old rating is kept, because a wrong clock may have ended the season.
void EndSeason(Call& call, Duelist& duelist, int64_t place) {
    // A season that was reopened can end a second time. Only the difference to the medals already
    // paid is given then: after 30 medals, a place worth 50 brings 20 more, and a place worth 20
    // brings -10.
    const auto paid = call.db.Find("SELECT medals FROM endedSeason WHERE player = ?1 AND season = ?2",
                                   call.player, duelist.season);
    const int32_t medals = MedalsFor(call.tables.duels.medals, place);
    GiveMedals(call, Contest::Duels, medals - static_cast<int32_t>(paid.value_or(0)));
    LogReward(call, fmt::format("{} medals", medals),
              fmt::format("season {}, place {} with rating {}", duelist.season, place, duelist.rating));
    // The table holds one row per player, so this replaces the row of an earlier season. It must
    // run before the rating and season are overwritten below, because ReopenSeason needs the old
    // values.
    call.db.Run("INSERT OR REPLACE INTO endedSeason (player, season, rating, medals) VALUES (?1, ?2, ?3, ?4)",
                call.player, duelist.season, duelist.rating, medals);
    duelist.rating = MasterRating(call.tables);
    // Takes the current season instead of adding 1, so a player who was away for several seasons
    // is settled once.
    duelist.season = SeasonAt(call.Now());
    Store(call, duelist);
}

// Resumes a season that a wrong clock had ended. Rating won since then is kept.
void ReopenSeason(Call& call, Duelist& duelist) {
    const int64_t season = SeasonAt(call.Now());
    const auto rating =
        call.db.Find("SELECT rating FROM endedSeason WHERE player = ?1 AND season = ?2", call.player, season);
    // Without a row for the current season there is nothing to restore, and the rating stays as it
    // is.
    if (!rating) return;
    // The season restarted at the MASTER rating, so what exceeds it was won since. If that rating
    // is 3000, the season ended at 3400 and the player now has 3050, the result is 3050 + 3400 -
    // 3000 = 3450. The endedSeason row stays, so that EndSeason knows which medals were paid.
    duelist.rating += static_cast<int32_t>(*rating) - MasterRating(call.tables);
    duelist.season = season;
    Store(call, duelist);
}

// Counts the better ratings, so players with equal rating share a place: two players behind one
// leader are both second. Residents count too.
int64_t PlaceOf(Call& call, const Duelist& duelist) {
    return 1 + call.db.Find("SELECT count(*) FROM duelist WHERE rating > ?1", duelist.rating).value_or(0);
}

// Reads the row without settling seasons or drawing opponents, unlike ReadDuelist. A player
// without a row gets the defaults of Duelist. The columns must be selected in the order of its
// fields, because they are assigned by position.
Duelist ReadStored(Call& call) {
    Duelist duelist;
    call.db.Each(
        "SELECT rating, chestProgress, nextReset, best, masterProgress, season, correction FROM duelist "
        "WHERE player = ?1",
        [&](const Row& row) {
            duelist = {
                static_cast<int32_t>(row.Number(0)), static_cast<int32_t>(row.Number(1)), row.Number(2),
                static_cast<int32_t>(row.Number(3)), static_cast<int32_t>(row.Number(4)), row.Number(5),
                static_cast<int32_t>(row.Number(6))};
        },
        call.player);
    duelist.nextReset = call.DueTime(duelist.nextReset, call.tables.duels.resetSeconds * 1000);
    return duelist;
}

// Ends the season for all players except residents, who keep their rating, so that others can overtake them.
void EndSeasons(Call& call) {
    const int64_t season = SeasonAt(call.ServerTime());
    // Residents have the lowest player ids. With 200 residents, the first person has id 201.
    const auto firstPerson = std::ssize(call.tables.residents) + 1;
    // A quick test for a single season to end, so that most ticks needn't walk through the
    // ranking.
    if (!call.db.Find(
            "SELECT player FROM duelist WHERE rating >= ?1 AND season < ?2 AND player >= ?3 LIMIT 1",
            MasterRating(call.tables), season, firstPerson))
        return;
    // Collects all places before any season is ended. EndSeason lowers ratings in the table that
    // is being ranked, which would otherwise move the players that follow.
    std::vector<std::pair<int64_t, int64_t>> places;
    int64_t place = 0;
    call.db.Each(
        "SELECT player, season FROM duelist WHERE rating >= ?1 ORDER BY rating DESC",
        [&](const Row& row) {
            // Counts every row, also residents and players who are already in the new season, so
            // that the place is the one in the full ranking.
            place++;
            if (row.Number(0) >= firstPerson && row.Number(1) < season)
                places.emplace_back(row.Number(0), place);
        },
        MasterRating(call.tables));
    for (const auto& [player, reached] : places) {
        Call theirs(call.world, player);
        // Not ReadDuelist, which would end the season itself with a place from PlaceOf, after
        // better players have already been set back.
        Duelist duelist = ReadStored(theirs);
        EndSeason(theirs, duelist, reached);
        call.TellChanges(player, {"duels"});
    }
}

void TellFreeOpponents(Call& call) {
    for (const int64_t player : call.world.online()) {
        Call theirs(call.world, player);
        // Marks and tests in one statement: a row comes back only if this reset time is due and
        // hasn't been marked yet. So an event is sent at most once per reset time, however often
        // the tick runs. RenewOpponents sets a new nextReset, which differs from the mark again.
        if (!call.db.Find(
                "UPDATE duelist SET toldReset = nextReset WHERE player = ?1 AND nextReset <= ?2 AND "
                "toldReset != nextReset RETURNING player",
                player, theirs.Now()) ||
            !IsActivityOpen(theirs, arena))
            continue;
        call.Tell(player, "DuelsUpdated", [](Call& told) { WriteProperty(told.reply, "resetReady", true); });
    }
}

void Tick(Call& call) {
    EndSeasons(call);
    TellFreeOpponents(call);
}

// Builds the setup as a serialized ReplayInfo that holds the opponent's stored squad and talents.
// League 0 is the player's, from the current rating, and league 1 is the one stored with the
// opponent.
Setup PrepareDuel(Call& call, const std::string& quest) {
    CheckActivity(call, arena);
    // GetGameInfo names no quest for duels, and needs no setup for them.
    if (quest.empty()) return {};
    const Opponent opponent = FindOpponent(call, quest);
    if (opponent.stars == mostStars) Call::Refuse("This opponent is beaten");
    const base::JsonDocument squad(opponent.squad);
    const base::JsonDocument talents(opponent.talents);
    battle::ReplayInfo record;
    record.questType = GameType::arena;
    record.enemyTalentsData = battle::ReplayInfo::DeserializeTalents(talents.Root());
    record.pvpPart.league0 = LeagueOf(call.tables, ReadDuelist(call).rating).type;
    record.pvpPart.league1 = opponent.league;
    record.pvpPart.enemiesConfigs = battle::ReplayInfo::DeserializeSquad(squad.Root());
    record.pvpPart.hasSanta = IsDressed(call, opponent.id);
    record.pvpPart.enemy = BannerOf(call, opponent.player);
    record.pvpPart.player = BannerOf(call, call.player);
    JsonWriter writer;
    WriteObject(writer, [&] { record.Serialize(writer); });
    return {{}, writer.ToString()};
}

// The player is offered to others after BeginBattle, so a duel that is refused there doesn't get
// that far.
void DuelBegin(Call& call) {
    BeginBattle(call, GameType::arena, call.Text("id"));
    OfferToOthers(call);
}

// Returns the change of the rating before Opponent::Weigh(). If an earlier fight has won stars, more stars
// only bring the difference. Losing the first fight costs rating, which later wins don't give back.
int32_t RatingFor(const Duels& rules, const Opponent& opponent, int32_t stars) {
    // Example with ratings of -10, 10, 20 and 30 for 0 to 3 stars: a first fight with 2 stars
    // brings 20, a later one with 3 stars brings 30 - 20 = 10, and another with 2 stars brings 0.
    // A lost first fight brings -10, and a win with 1 star after it brings 10, not 20, because the
    // entry for 0 stars isn't subtracted.
    const auto worth = [&](int32_t count) { return rules.rating[static_cast<size_t>(count)]; };
    if (stars > opponent.stars) return worth(stars) - (opponent.stars > 0 ? worth(opponent.stars) : 0);
    return opponent.isFought ? 0 : std::min(worth(stars), 0);
}

// Applies a change of rating, pays for a new highest league and stores the duelist, including
// changes that the caller made before.
void TakeRating(Call& call, Duelist& duelist, int32_t change) {
    duelist.rating += change;
    // Below MASTER, ReadDuelist leaves an old season number alone. Without this line, a player who
    // climbs into MASTER with such a number would have the season ended at the next read.
    duelist.season = SeasonAt(call.Now());
    const League& league = LeagueOf(call.tables, duelist.rating);
    // Compares with the best league ever reached, not the last one, so falling and climbing back
    // doesn't pay the reward again.
    if (static_cast<int32_t>(league.type) > duelist.best) {
        duelist.best = static_cast<int32_t>(league.type);
        Pay(call, league.reward, fmt::format("{}, rating {}", base::EnumName(league.type), duelist.rating));
        call.Tell(call.player, "NewLeague", [&](Call& theirs) {
            WriteProperty(theirs.reply, "league", base::EnumName(league.type));
            WriteProperty(theirs.reply, "gold", league.reward.gold);
            WriteProperty(theirs.reply, "gems", league.reward.gems);
        });
    }
    Store(call, duelist);
}

// Once the pass is claimed, counts crowns towards the next reward. Returns its gems when it is reached.
int32_t FillMasterReward(Call& call, Duelist& duelist, int32_t crowns) {
    const Duels& rules = call.tables.duels;
    if (!IsPassDone(call)) return 0;
    duelist.masterProgress += crowns;
    if (duelist.masterProgress < rules.masterRating) return 0;
    duelist.masterProgress -= rules.masterRating;
    return rules.masterGems;
}

struct Gain {
    // Stars won for the first time.
    int32_t stars = 0;
    // After Opponent::Weigh() and the limit in PayDuel, so it is what the player's rating really
    // changes by.
    int32_t rating = 0;
    Money money;
    // What the duel adds to the crown chest.
    int32_t crowns = 0;
};

// Expects the opponent as read before the fight, because its stars and isFought tell what was won
// earlier. Works out the whole gain first, then stores the fight and pays.
Gain PayDuel(Call& call, const Opponent& opponent, int32_t stars) {
    const Duels& rules = call.tables.duels;
    // May end a season first, so that this duel already counts for the new one.
    Duelist duelist = ReadDuelist(call);
    const auto league = static_cast<int32_t>(LeagueOf(call.tables, duelist.rating).type);
    const int32_t won = std::max(stars - opponent.stars, 0);
    // Victories always fill the crown chest, even if they bring little rating.
    const int32_t crowns = RatingFor(rules, opponent, stars);
    // The rating can't fall below 0: with 5 left, a loss of 10 becomes -5. Gold is paid per new
    // star and grows with the league before this duel: 2 stars at 50, plus 10 for each step in
    // league 3, make 2 * (50 + 30) = 160.
    Gain gain{won,
              std::max(opponent.Weigh(crowns), -duelist.rating),
              {.gold = won * (rules.starGold + league * rules.leagueGold)}};
    if (crowns > 0) {
        gain.crowns = crowns;
        duelist.chestProgress += crowns;
        gain.money.gems = FillMasterReward(call, duelist, crowns);
    }
    LogReward(
        call,
        fmt::format("{} rating{}{}", gain.rating, won > 0 ? ", " : "", Describe({.gold = gain.money.gold})),
        fmt::format("{}, {} stars", opponent.Duel(), stars));
    StoreFight(call, opponent, stars);
    // StoreFight gets a const opponent, so opponent.stars is still the count before this fight. A
    // duel thus counts as won once per opponent.
    if (stars > 0 && opponent.stars == 0) call.Did(Deed::DuelWon, 1);
    // This also stores the chest and master progress changed above.
    TakeRating(call, duelist, gain.rating);
    // Gems can't be missed here: they need crowns above 0, which RatingFor returns only for more
    // stars than before.
    if (won > 0) {
        Pay(call, gain.money);
        call.Did(Deed::StarsWon, won);
    }
    return gain;
}

// The opponent is read before PayDuel stores the fight, so it still has the earlier stars. Event
// points are paid for new stars only, so repeating a result brings none.
void DuelComplete(Call& call) {
    const Opponent opponent = FindOpponent(call, call.Text("id"));
    // Ignore the "gameID" in the command, which may be that of an earlier battle.
    const Battle battle = FindLastBattle(call, GameType::arena, opponent.Duel());
    const Result result = Judge(call, battle);
    const Gain gain = PayDuel(call, opponent, result.stars);
    WriteObject(call.reply, "reward", [&] {
        WriteProperty(call.reply, "rating", gain.rating);
        WriteProperty(call.reply, "crow", gain.crowns);
        WriteMoney(call.reply, gain.money);
        PayEventPoints(call, gain.stars);
    });
    EndBattle(call, battle, result,
              {.gold = gain.money.gold,
               .rating = gain.rating,
               .level = static_cast<int32_t>(opponent.league),
               .opponent = BannerOf(call, opponent.player)});
    call.isDocument = true;
}

void DuelsOpenChest(Call& call) {
    const int32_t price = call.tables.duels.chestPrice;
    Duelist duelist = ReadDuelist(call);
    if (duelist.chestProgress < price) Call::Refuse("The crown chest isn't full");
    LogReward(call, "a chest", fmt::format("crowns {} of {}", duelist.chestProgress, price));
    // Surplus crowns stay for the next chest: 130 crowns at a price of 100 leave 30. The chest is
    // that of the current league, not of the league in which the crowns were won.
    duelist.chestProgress -= price;
    Store(call, duelist);
    OpenChest(call, LeagueOf(call.tables, duelist.rating).chest, "Duels");
    call.Did(Deed::DuelsChestOpened, 1);
}

// The price of new opponents, which falls evenly to 0 until they are free. Same formula as in the client.
int32_t ResetPrice(Call& call, const Duelist& duelist) {
    const Duels& rules = call.tables.duels;
    const int64_t left = std::max<int64_t>((duelist.nextReset - call.Now()) / 1000, 0);
    // The seconds for which one unit of the price lasts. The inner limit avoids a division by 0 if
    // the price is 0, the outer one a step of 0 if the price exceeds the seconds.
    const int64_t step = std::max<int64_t>(rules.resetSeconds / std::max(rules.resetPrice.value, 1), 1);
    // Rounds up, so new opponents cost something until the last second. With 7200 seconds and a
    // price of 20, a step is 360 seconds, and 1000 seconds left cost 3. The upper limit is needed
    // because the step is rounded down: 100 seconds at a price of 30 give a step of 3, and would
    // cost 34 at the start.
    return static_cast<int32_t>(std::min<int64_t>((left + step - 1) / step, rules.resetPrice.value));
}

void DuelsReset(Call& call) {
    Duelist duelist = ReadDuelist(call);
    // Must be worked out before RenewOpponents, which moves nextReset and so would bring back the
    // full price.
    const Price price{call.tables.duels.resetPrice.currency, ResetPrice(call, duelist)};
    Charge(call, price);
    RenewOpponents(call, duelist);
    WritePrice(call.reply, "resetPrice", price);
}

void WriteOpponent(Call& call, JsonWriter& writer, const Opponent& opponent) {
    const auto& ratings = call.tables.duels.rating;
    WriteProperty(writer, "id", opponent.Duel());
    WriteObject(writer, "profile", [&] { WriteCard(call, opponent.player, writer); });
    WriteProperty(writer, "league", base::EnumName(opponent.league));
    WriteProperty(writer, "rating", opponent.rating);
    WriteProperty(writer, "stars", opponent.stars);
    // Not 0 after a fight, even if no rating was lost, because for 0 the client assumes that there was no
    // fight.
    WriteProperty(writer, "lastRating",
                  opponent.isFought ? opponent.Weigh(ratings[static_cast<size_t>(opponent.stars)]) : 0);
    WriteProperty(writer, "withAD", opponent.hasAd);
    WriteProperty(writer, "ny", IsDressed(call, opponent.id));
    WriteProperty(writer, "energyX3", HasEnergyX3(call, GameType::arena));
    // Both are stored as JSON text. They are parsed and copied so that the client gets them as
    // JSON values and not as quoted strings.
    for (const auto& [name, text] : {std::pair{"gameData", &opponent.talents}, {"heroes", &opponent.squad}}) {
        const base::JsonDocument document(*text);
        writer.Name(name);
        CopyValue(writer, document.Root());
    }
}

void WriteMasterReward(JsonWriter& writer, const Duels& rules, const Duelist& duelist) {
    WriteObject(writer, "masterReward", [&] {
        WriteProperty(writer, "required", rules.masterRating);
        WriteProperty(writer, "progress", duelist.masterProgress);
        WriteObject(writer, "reward", [&] {
            WriteProperty(writer, "rewardType", "GEMS");
            WriteProperty(writer, "count", rules.masterGems);
        });
    });
}

void WriteDuels(Call& call, JsonWriter& writer) {
    const Duels& rules = call.tables.duels;
    // Must come before ReadOpponents below, because it draws the opponents of a player who has
    // none yet.
    const Duelist duelist = ReadDuelist(call);
    const League& league = LeagueOf(call.tables, duelist.rating);
    WriteObject(writer, [&] {
        WriteProperty(writer, "league", base::EnumName(league.type));
        WriteProperty(writer, "rating", duelist.rating);
        WriteProperty(writer, "canUseEnergyX3", true);
        WriteProperty(writer, "resetReady", call.Now() >= duelist.nextReset);
        call.WriteTime(writer, "nextResetTime", duelist.nextReset);
        WriteProperty(writer, "resetDuration", rules.resetSeconds * 1000);
        // The full price, not the one from ResetPrice. The client lowers it by itself as time
        // passes.
        WritePrice(writer, "resetPrice", rules.resetPrice);
        WriteProperty(writer, "chestType", league.chest);
        WriteProperty(writer, "chestPrice", rules.chestPrice);
        WriteProperty(writer, "chestProgress", duelist.chestProgress);
        // The end of the current season, which is the start of the next. On day 40 the season is
        // 1, so this is day 4 + 2 * 28 = 60.
        call.WriteTime(writer, "seasonTime", firstMonday + (SeasonAt(call.Now()) + 1) * seasonLength);
        WriteProperty(writer, "deltaMedal", WaitingMedals(call, Contest::Duels));
        if (IsPassDone(call)) WriteMasterReward(writer, rules, duelist);
        WriteArray(writer, "enemies", [&] {
            for (const Opponent& opponent : ReadOpponents(call))
                WriteObject(writer, [&] { WriteOpponent(call, writer, opponent); });
        });
    });
}

void WriteRating(Call& call, JsonWriter& writer) {
    // Reads without side effects, so showing a rating doesn't end a season or draw opponents.
    const Duelist duelist = ReadStored(call);
    WriteObject(writer, [&] {
        WriteProperty(writer, "league", base::EnumName(LeagueOf(call.tables, duelist.rating).type));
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

// Whether the client shows the hint that leads to the arena. See the plan in assets/server/README.md.
void WriteHint(Call& call, JsonWriter& writer) {
    constexpr int32_t tower = 10;
    writer.Value(IsTowerOpen(call, tower));
}

// Has the hint sent again after stars are won. WriteHint then works out its value anew.
void Count(Call& call, Deed deed, int64_t) {
    if (deed == Deed::StarsWon) call.Changed("showArenaHint");
}

void GiveRating(Call& call, int32_t amount) {
    Duelist duelist = ReadDuelist(call);
    constexpr int32_t most = 1'000'000;
    // Compares with what is left up to the limit, because adding a huge amount first could
    // overflow. At a rating of 999,990, an amount of 20 is refused.
    if (amount > most - duelist.rating) Call::Refuse("The rating would be too high");
    TakeRating(call, duelist, amount);
}

}  // namespace

// Brings the duelist up to date before returning it. After EndSeason the season is the current
// one, so ReopenSeason doesn't follow. A season ahead of the clock means that the clock was set
// back. A nextReset of 0 stands for a player without opponents, be it a new one or one reset by
// the schema.
Duelist ReadDuelist(Call& call) {
    Duelist duelist = ReadStored(call);
    if (duelist.season < SeasonAt(call.Now()) && duelist.rating >= MasterRating(call.tables))
        EndSeason(call, duelist, PlaceOf(call, duelist));
    if (duelist.season > SeasonAt(call.Now())) ReopenSeason(call, duelist);
    if (duelist.nextReset == 0) RenewOpponents(call, duelist);
    return duelist;
}

const League& LeagueOf(const Tables& tables, int32_t rating) {
    const auto& leagues = tables.duels.leagues;
    // Finds the first league that starts above the rating and takes the one before it, so the
    // leagues must be sorted by minRating. With minimums of 0, 100 and 250, a rating of 100
    // belongs to the second. A rating below all minimums gets the first league.
    const auto above = std::ranges::upper_bound(leagues, rating, {}, &League::minRating);
    return above == leagues.begin() ? leagues.front() : *std::prev(above);
}

// Compares ids as text, so a profile that isn't a number simply matches nobody. Nothing is
// returned at the end because Refuse doesn't come back.
std::string FindDuelWith(Call& call, std::string_view profile) {
    for (const Opponent& opponent : ReadOpponents(call))
        if (std::to_string(opponent.player) == profile) return opponent.Duel();
    Call::Refuse("There is no such opponent");
}

void OfferToOthers(Call& call) {
    call.db.Run("UPDATE duelist SET isOffered = 1 WHERE player = ?1", call.player);
}

// The schema statements build on each other, so their order matters: "squad" is created and later
// dropped, and indexes follow their columns. SQLite needs a default for each NOT NULL column that
// is added. The default of correction must agree with Duelist. Setting nextReset to 0 makes
// ReadDuelist draw new opponents, since the old ones were deleted. The same UPDATE offers players
// who have fought in the arena or stored a formation under formationKey.
const Family duels{
    .name = "duels",
    .schema =
        {"CREATE TABLE duelist (player INTEGER PRIMARY KEY, rating INTEGER NOT NULL, "
         "chestProgress INTEGER NOT NULL, nextReset INTEGER NOT NULL)",
         "CREATE TABLE opponent (id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER NOT NULL, "
         "league INTEGER NOT NULL, squad INTEGER NOT NULL, rating INTEGER NOT NULL, "
         "stars INTEGER NOT NULL DEFAULT 0)",
         // Older opponents weren't players. Delete them but keep the table, otherwise their ids, to which
         // battles refer, would be reused.
         "DELETE FROM opponent", "ALTER TABLE opponent DROP COLUMN squad",
         "ALTER TABLE opponent ADD COLUMN rival INTEGER NOT NULL DEFAULT 0",
         "ALTER TABLE opponent ADD COLUMN heroes TEXT NOT NULL DEFAULT '[]'",
         "ALTER TABLE opponent ADD COLUMN talents TEXT NOT NULL DEFAULT '{}'",
         "ALTER TABLE opponent ADD COLUMN hasAd INTEGER NOT NULL DEFAULT 0",
         "ALTER TABLE opponent ADD COLUMN isFought INTEGER NOT NULL DEFAULT 0",
         "CREATE INDEX opponentOf ON opponent (player)",
         "ALTER TABLE duelist ADD COLUMN best INTEGER NOT NULL DEFAULT 0",
         "ALTER TABLE duelist ADD COLUMN masterProgress INTEGER NOT NULL DEFAULT 0",
         "ALTER TABLE duelist ADD COLUMN season INTEGER NOT NULL DEFAULT 0",
         "ALTER TABLE duelist ADD COLUMN toldReset INTEGER NOT NULL DEFAULT 0",
         "ALTER TABLE duelist ADD COLUMN isOffered INTEGER NOT NULL DEFAULT 0",
         "UPDATE duelist SET nextReset = 0, isOffered = player IN (SELECT player FROM fight WHERE mode = "
         "'arena') OR player IN (SELECT player FROM keyValue WHERE key = 'PositionsSlot_4')",
         "CREATE INDEX duelistOfRating ON duelist (rating)",
         "CREATE INDEX offeredDuelist ON duelist (rating, player) WHERE isOffered = 1",
         "CREATE TABLE endedSeason (player INTEGER PRIMARY KEY, season INTEGER NOT NULL, rating INTEGER NOT "
         "NULL, medals INTEGER NOT NULL)",
         "ALTER TABLE duelist ADD COLUMN correction INTEGER NOT NULL DEFAULT -10",
         "ALTER TABLE opponent ADD COLUMN worth INTEGER NOT NULL DEFAULT 100"},
    .members = {{"duels", WriteDuels}, {"showArenaHint", WriteHint}},
    .document = {{"duels", WriteLeagues}},
    .info = {{"duels", WriteRating}},
    .commands = {{"DuelBegin", DuelBegin},
                 {"DuelComplete", DuelComplete},
                 {"DuelsReset", DuelsReset},
                 {"DuelsOpenChest", DuelsOpenChest}},
    .modes = {{GameType::arena, PrepareDuel}},
    .presents = {{"rating AMOUNT", GiveAmount<GiveRating>}},
    .tick = Tick,
    .count = Count,
};

}  // namespace server
