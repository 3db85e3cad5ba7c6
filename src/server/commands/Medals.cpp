/*
 * Keeps each player's medals of one contest in one row with two counters. GiveMedals raises
 * waiting, and the TournamentGetMedals command moves that amount into total, which the profile
 * shows under the kind's second name. A player without a row has no medals, so the readers fall
 * back to zero. Each write also reports the profile members it affects through Call::Changed.
 */
#include "server/commands/Medals.h"

#include <algorithm>

#include "server/commands/Families.h"

// Medals, which players win by their place at the end of a season.

namespace server {

using base::JsonWriter;

namespace {

struct Kind {
    // The name of the contest, and of the profile's member with the unclaimed medals.
    std::string_view name;
    std::string_view total;
};
// The order must match the enumerators of Contest, because KindOf uses the contest's value as an
// index. The first names are also stored in medal.kind, so renaming one would cut players off from
// their rows.
constexpr Kind kinds[] = {{"duels", "duelsMedal"}, {"survival", "survivalMedal"}};

const Kind& KindOf(Contest contest) { return kinds[static_cast<size_t>(contest)]; }

void TournamentGetMedals(Call& call) {
    const auto kind = std::ranges::find(kinds, call.Text("type"), &Kind::name);
    if (kind == std::end(kinds)) Call::Refuse("There are no such medals");
    // A single statement moves and resets the medals, so none can be counted twice: total 10 and
    // waiting 3 become 13 and 0. A second claim matches no row and is refused.
    if (!call.db.Find("UPDATE medal SET total = total + waiting, waiting = 0 WHERE player = ?1 AND kind = ?2 "
                      "AND waiting > 0 RETURNING total",
                      call.player, kind->name))
        Call::Refuse("There are no medals to claim");
    call.Changed(kind->name);
    call.Changed(kind->total);
}

template <Contest contest>
void WriteTotal(Call& call, JsonWriter& writer) {
    writer.Value(call.db
                     .Find("SELECT total FROM medal WHERE player = ?1 AND kind = ?2", call.player,
                           KindOf(contest).name)
                     .value_or(0));
}

void WriteRows(JsonWriter& writer, const std::vector<MedalRow>& rows) {
    WriteArray(writer, "medalRewards", [&] {
        for (const MedalRow& row : rows) {
            WriteObject(writer, [&] {
                WriteProperty(writer, "from", row.from);
                WriteProperty(writer, "to", row.to);
                WriteProperty(writer, "medals", row.medals);
            });
        }
    });
}

// Writes how many medals each place brings.
void WriteRewards(Call& call, JsonWriter& writer) {
    WriteObject(writer, [&] {
        WriteObject(writer, "duels", [&] { WriteRows(writer, call.tables.duels.medals); });
        WriteObject(writer, "survival", [&] { WriteRows(writer, call.tables.survivalTournament.medals); });
    });
}

}  // namespace

// Both ends of a row's range are included, and the first matching row wins. A place outside all
// rows brings 0, which GiveMedals ignores.
int32_t MedalsFor(const std::vector<MedalRow>& rows, int64_t place) {
    const auto row = std::ranges::find_if(
        rows, [&](const MedalRow& medals) { return place >= medals.from && place <= medals.to; });
    return row == rows.end() ? 0 : row->medals;
}

void GiveMedals(Call& call, Contest contest, int32_t count) {
    if (count <= 0) return;
    // Gifts add up until they are claimed: 3 medals and then 2 leave 5 waiting. The insert leaves
    // out total, so it relies on the column's default of 0.
    call.db.Run(
        "INSERT INTO medal (player, kind, waiting) VALUES (?1, ?2, ?3) "
        "ON CONFLICT (player, kind) DO UPDATE SET waiting = waiting + ?3",
        call.player, KindOf(contest).name, count);
    call.Changed(KindOf(contest).name);
}

int64_t WaitingMedals(Call& call, Contest contest) {
    return call.db
        .Find("SELECT waiting FROM medal WHERE player = ?1 AND kind = ?2", call.player, KindOf(contest).name)
        .value_or(0);
}

const Family medals{
    .name = "medals",
    .schema = {"CREATE TABLE medal (player INTEGER NOT NULL, kind TEXT NOT NULL, waiting INTEGER NOT NULL, "
               "total INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (player, kind))"},
    .members = {{"duelsMedal", WriteTotal<Contest::Duels>}, {"survivalMedal", WriteTotal<Contest::Survival>}},
    .document = {{"tournaments", WriteRewards}},
    .info = {{"duelsMedal", WriteTotal<Contest::Duels>}, {"survivalMedal", WriteTotal<Contest::Survival>}},
    .commands = {{"TournamentGetMedals", TournamentGetMedals}},
};

}  // namespace server
