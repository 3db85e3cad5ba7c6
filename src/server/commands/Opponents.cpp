#include "server/commands/Opponents.h"

#include <fmt/format.h>

#include <algorithm>
#include <functional>
#include <set>

#include "base/json/JsonDocument.h"
#include "battle/characters/EntityConfig.h"
#include "battle/levels/ReplayInfo.h"
#include "server/commands/Accounts.h"
#include "server/commands/Battles.h"
#include "server/commands/Events.h"
#include "server/commands/Heroes.h"

namespace server {

using base::JsonDocument;
using base::JsonValue;
using base::JsonWriter;
using battle::Configs;
using battle::LeagueType;

namespace {

constexpr std::string_view duelPrefix = "duel";
constexpr std::string_view firstOfSquad = "rival";

std::vector<Place> ReadPlaces(const JsonValue& heroes, std::string_view idKey) {
    std::vector<Place> places;
    GetArray(heroes, [&](JsonValue hero) {
        places.push_back(
            {std::string(hero[idKey].AsString()),
             {battle::FP::FromRaw(hero["x"].AsLong()), battle::FP::FromRaw(hero["y"].AsLong())}});
    });
    return places;
}

// Returns the player's heroes at these positions. Throws if they can't stand there.
Configs MakeSquad(Call& theirs, const std::vector<Place>& places) {
    Start start;
    start.mode = battle::GameType::arena;
    start.heroes = ReadHeroes(theirs);
    start.places = places;
    CheckPlaces(start);
    Configs squad;
    for (const Place& place : places) {
        const auto hero =
            std::ranges::find(start.heroes, place.id, [](const auto& h) { return h->GetGuid(); });
        // A separate id, because the ids of the player's own heroes are their names.
        auto config = std::make_shared<battle::EntityConfig>((*hero)->GetName(), (*hero)->level,
                                                             fmt::format("{}{}", firstOfSquad, squad.Count()),
                                                             (*hero)->AbilityPower);
        config->position = place.position;
        squad.Add(std::move(config));
    }
    return squad;
}

// Returns the formation that the player has saved for others, or else that of their last duel, or nothing.
Configs SquadOf(Call& theirs) {
    const auto take = [&](const std::optional<std::string>& stored, const auto& read) -> Configs {
        if (!stored) return {};
        try {
            const JsonDocument document(*stored);
            return MakeSquad(theirs, read(document.Root()));
        } catch (const std::exception&) {
            // Clients can store anything, so the formation may be invalid.
            return {};
        }
    };
    const Configs saved =
        take(theirs.db.Find<std::string>("SELECT value FROM keyValue WHERE player = ?1 AND key = ?2",
                                         theirs.player, formationKey),
             [](const JsonValue& text) {
                 const JsonDocument formation(text.AsString());
                 return ReadPlaces(formation.Root()["heroes"], "guid");
             });
    if (saved.Count() > 0) return saved;
    return take(
        theirs.db.Find<std::string>("SELECT places FROM lastSquad WHERE player = ?1 AND mode = 'arena' "
                                    "AND quest = ''",
                                    theirs.player),
        [](const JsonValue& places) { return ReadPlaces(places, "id"); });
}

// Returns the league whose squads are a match for the player's heroes.
int32_t LeagueForHeroes(Call& call) {
    // Players also have talents, which make up for one level of their heroes at level 4, and for two at 12.
    const int32_t own = LevelOfNewcomer(call), level = own + (own + 4) / 8;
    const auto isStronger = [&](const League& league) { return league.squads[0][0]->level > level; };
    const auto& leagues = call.tables.duels.leagues;
    const auto stronger = std::ranges::find_if(leagues, isStronger);
    return std::max(static_cast<int32_t>(stronger - leagues.begin()) - 1, 0);
}

// Returns the league from whose neighbourhood new opponents come: that for the player's heroes, corrected by
// the results against the last opponents. Five victories raise it, and each defeat lowers it. So players win
// about four of five duels, whatever their heroes, and however well they play.
int32_t LeagueForDuels(Call& call, Duelist& duelist) {
    constexpr int32_t victories = 5;
    const int32_t fitting = LeagueForHeroes(call) * victories;
    const auto change = call.db.Find<int32_t>(
        "SELECT sum(iif(stars > 0, 1, -?2)) FROM opponent WHERE player = ?1 AND isFought = 1", call.player,
        victories);
    const int32_t most = static_cast<int32_t>(LeagueType::MASTER_I) * victories;
    const int32_t strength = std::clamp(fitting + duelist.correction + change.value_or(0), 0, most);
    duelist.correction = strength - fitting;
    return strength / victories;
}

// Returns how much of the usual rating a victory brings, in percent: less if the opponent's rating is far
// below the player's. Otherwise the rating would tell who plays most, not who is strong.
int32_t WorthOf(int32_t opponent, int32_t own) { return std::clamp(100 - (own - opponent) / 10, 0, 100); }

struct Choice {
    int64_t player = 0;
    int32_t rating = 0;
    Configs squad;
};

class Chooser {
public:
    // Chooses opponents from this league and those beside it.
    Chooser(Call& call, int32_t own) : call(call), leagues(call.tables.duels.leagues) {
        const int32_t middle = std::clamp(own, 1, static_cast<int32_t>(std::ssize(leagues)) - 2);
        lowest = leagues[static_cast<size_t>(middle - 1)].minRating;
        highest = leagues[static_cast<size_t>(middle + 1)].maxRating - 1;
        most = static_cast<size_t>(leagues[static_cast<size_t>(own)].battles);
        // Beginners don't meet anybody stronger, and others nobody who is far stronger. The rating doesn't
        // tell, because late players' heroes grow faster.
        const int32_t power = PowerOfPlayer(call);
        mostPower = own <= static_cast<int32_t>(LeagueType::GRAY_I) ? power : power * 3 / 2;
    }

    std::vector<Choice> Choose() {
        call.db.Each(
            "SELECT rival FROM opponent WHERE player = ?1",
            [&](const Row& row) { known.insert(row.Number(0)); }, call.player);
        AddPeople();
        AddResidents();
        // Opponents in the previous list only return if there are too few others.
        known.clear();
        AddPeople();
        AddResidents();
        std::ranges::stable_sort(choices, {}, &Choice::rating);
        return std::move(choices);
    }

private:
    bool IsNew(int64_t player) const {
        return player != call.player && !known.contains(player) &&
               std::ranges::find(choices, player, &Choice::player) == choices.end();
    }

    // Searches from a random rating for each opponent. This avoids reading all players, and varies the
    // strength.
    void AddPeople() {
        const auto newest = call.db.Find("SELECT max(id) FROM player").value_or(0);
        // The last league has no upper limit, so end at the best rating.
        const auto best =
            call.db.Find<int32_t>("SELECT max(rating) FROM duelist WHERE isOffered = 1").value_or(0);
        const int32_t end = std::clamp(best, lowest, highest);
        for (size_t i = choices.size(); i < most; i++)
            if (!AddPerson(call.Draw(lowest, end), call.Draw(0, newest))) AddPerson(lowest, 0);
    }

    // Adds the first suitable player from this rating and id on. Returns false if there is none.
    bool AddPerson(int64_t fromRating, int64_t fromPlayer) {
        std::vector<std::pair<int64_t, int32_t>> found;
        constexpr int32_t mostLooks = 10;
        call.db.Each(
            "SELECT player, rating FROM duelist WHERE isOffered = 1 AND rating <= ?3 AND (rating, player) >= "
            "((SELECT min(rating) FROM duelist WHERE isOffered = 1 AND rating >= ?1), ?2) "
            "ORDER BY rating, player LIMIT ?4",
            [&](const Row& row) { found.emplace_back(row.Number(0), static_cast<int32_t>(row.Number(1))); },
            fromRating, fromPlayer, highest, mostLooks);
        return std::ranges::any_of(found, [&](const auto& person) {
            const auto& [player, rating] = person;
            Call theirs(call.world, player);
            if (!IsNew(player) || PowerOfPlayer(theirs) > mostPower) return false;
            Configs squad = SquadOf(theirs);
            if (squad.Count() == 0) return false;
            choices.push_back({player, rating, std::move(squad)});
            return true;
        });
    }

    void AddResidents() {
        const auto& residents = call.tables.residents;
        std::vector<size_t> fitting;
        for (size_t i = 0; i < residents.size(); i++)
            if (residents[i].rating >= lowest && residents[i].rating <= highest &&
                IsNew(static_cast<int64_t>(i) + 1))
                fitting.push_back(i);
        while (choices.size() < most && !fitting.empty()) {
            const auto drawn = fitting.begin() + call.Draw(0, std::ssize(fitting) - 1);
            const Resident& resident = residents[*drawn];
            choices.push_back({static_cast<int64_t>(*drawn) + 1, resident.rating, resident.squad});
            fitting.erase(drawn);
        }
    }

    Call& call;
    const std::vector<League>& leagues;
    std::vector<Choice> choices;
    // Players who mustn't be chosen again.
    std::set<int64_t> known;
    int32_t lowest = 0;
    int32_t highest = 0;
    size_t most = 0;
    int32_t mostPower = 0;
};

// Returns a player's talents for a battle, from gameData, which only the player's own profile contains.
std::string TalentsOf(Call& call, int64_t player) {
    Call theirs(call.world, player);
    theirs.Changed("gameData");
    JsonWriter profile;
    WriteObject(profile, [&] { WriteChanges(theirs, profile); });
    const JsonDocument document(profile.ToString());
    JsonWriter talents;
    CopyValue(talents, document.Root()["gameData"]);
    return talents.ToString();
}

// Returns a copy of a hero. Dark mages wear the look of their people, with which their spells look dark, too.
std::shared_ptr<battle::EntityConfig> Dress(const battle::EntityConfig& hero) {
    auto dressed = hero.Clone();
    const bool isMage = battle::HeroUtils::IsFireMage(hero) || battle::HeroUtils::IsFrostMage(hero);
    if (isMage && hero.GetName().starts_with("Dark")) dressed->SetSkinName(hero.GetName() + "_0");
    return dressed;
}

std::string WriteSquad(const Configs& squad) {
    Configs dressed;
    for (const auto& hero : squad) dressed.Add(Dress(*hero));
    JsonWriter writer;
    battle::ReplayInfo::SerializeHeroes(writer, "type", dressed);
    return writer.ToString();
}

}  // namespace

std::string Opponent::Duel() const { return fmt::format("{}{}", duelPrefix, id); }

int32_t Opponent::Weigh(int32_t change) const {
    return change > 0 ? std::max(change * worth / 100, 1) : change;
}

void DrawOpponents(Call& call, Duelist& duelist) {
    const std::vector<Choice> choices = Chooser(call, LeagueForDuels(call, duelist)).Choose();
    call.db.Run("DELETE FROM opponent WHERE player = ?1", call.player);
    for (const Choice& choice : choices) {
        // The strongest opponent can only be fought after an advertisement.
        const bool hasAd = &choice == &choices.back();
        call.db.Run(
            "INSERT INTO opponent (player, rival, league, rating, heroes, talents, hasAd, worth) "
            "VALUES (?1, ?2, ?3, ?4, ?5, ?6, ?7, ?8)",
            call.player, choice.player, static_cast<int32_t>(LeagueOf(call.tables, choice.rating).type),
            choice.rating, WriteSquad(choice.squad), TalentsOf(call, choice.player), hasAd,
            WorthOf(choice.rating, duelist.rating));
        if (&choice == &choices.front()) DressOpponent(call, call.db.LastRow());
    }
}

std::vector<Opponent> ReadOpponents(Call& call) {
    std::vector<Opponent> opponents;
    // The join leaves out opponents who have deleted their accounts.
    call.db.Each(
        "SELECT o.id, rival, league, rating, heroes, talents, hasAd, o.stars, isFought, worth "
        "FROM opponent o JOIN player p ON p.id = rival WHERE player = ?1 ORDER BY o.id",
        [&](const Row& row) {
            opponents.push_back({.id = row.Number(0),
                                 .player = row.Number(1),
                                 .league = static_cast<LeagueType>(row.Number(2)),
                                 .rating = static_cast<int32_t>(row.Number(3)),
                                 .squad = row.Text(4),
                                 .talents = row.Text(5),
                                 .hasAd = row.Number(6) != 0,
                                 .stars = static_cast<int32_t>(row.Number(7)),
                                 .isFought = row.Number(8) != 0,
                                 .worth = static_cast<int32_t>(row.Number(9))});
        },
        call.player);
    return opponents;
}

Opponent FindOpponent(Call& call, std::string_view duel) {
    for (Opponent& opponent : ReadOpponents(call))
        if (opponent.Duel() == duel) return std::move(opponent);
    Call::Refuse("There is no such opponent");
}

void StoreFight(Call& call, const Opponent& opponent, int32_t stars) {
    call.db.Run("UPDATE opponent SET isFought = 1, stars = max(stars, ?2) WHERE id = ?1", opponent.id, stars);
}

battle::PvpPlayer BannerOf(Call& call, int64_t player) {
    Call theirs(call.world, player);
    battle::PvpPlayer banner(player == call.player ? 0 : 1);
    banner.serverID = std::to_string(player);
    banner.name = PlayerName(theirs, player);
    banner.avatar = call.db.Find<std::string>("SELECT avatar FROM player WHERE id = ?1", player).value_or("");
    banner.power = PowerOfPlayer(theirs);
    return banner;
}

}  // namespace server
