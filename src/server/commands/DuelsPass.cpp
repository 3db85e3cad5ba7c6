/*
 * Lets players claim the steps of the duels pass, each of which needs a rating and brings a chest,
 * an ability or money. Steps come from the tables and claims are rows in duelsPassDone, linked by
 * the id from IdOf. Once all steps are claimed, IsPassDone opens the master reward in the duels.
 */
#include "server/commands/DuelsPass.h"

#include <fmt/format.h>

#include <algorithm>

#include "server/commands/Chests.h"
#include "server/commands/Duels.h"
#include "server/commands/Families.h"

// The duels pass: rewards for reaching ratings. Each is claimed once.

namespace server {

using base::JsonWriter;

namespace {

// Ids follow the position, so the first step is "p1". Claims are stored under them, so inserting a
// step in the middle would shift the claims onto other steps.
std::string IdOf(size_t step) { return fmt::format("p{}", step + 1); }

bool IsDone(Call& call, std::string_view id) {
    return call.db.Find("SELECT player FROM duelsPassDone WHERE player = ?1 AND id = ?2", call.player, id)
        .has_value();
}

// Opens a chest that only contains an ability card. The chest looks like that of the step's league.
void OpenAbility(Call& call, const PassStep& step) {
    OpenChest(call, LeagueOf(call.tables, step.rating).chest, "DuelsPass",
              {.abilities = {{.power = step.abilityPower}}});
}

// Checks everything first, then stores the claim, then pays.
void DuelsPassGetReward(Call& call) {
    const std::string id = call.Text("id");
    const auto& steps = call.tables.duels.pass;
    size_t index = 0;
    while (index < steps.size() && IdOf(index) != id) index++;
    if (index == steps.size()) Call::Refuse("The pass has no such step");
    const PassStep& step = steps[index];
    const int32_t rating = ReadDuelist(call).rating;
    if (rating < step.rating) Call::Refuse("The rating is too low");
    if (IsDone(call, id)) Call::Refuse("The step is claimed");
    call.db.Run("INSERT INTO duelsPassDone (player, id) VALUES (?1, ?2)", call.player, id);
    call.Changed("duelsPassDone");
    // The last claim makes WriteDuels add the master reward, so the client needs the duels again.
    if (IsPassDone(call)) call.Changed("duels");

    const std::string reason = fmt::format("pass step {}, rating {} of {}", id, rating, step.rating);
    // The returns inside only leave the lambda. A chest takes precedence over an ability, and
    // money is merely written here and granted below.
    WriteObject(call.reply, "reward", [&] {
        if (step.chest) {
            LogReward(call, fmt::format("chest {}", *step.chest), reason);
            return OpenChest(call, *step.chest, "DuelsPass");
        }
        if (step.abilityPower > 0) {
            LogReward(call, "an ability", reason);
            return OpenAbility(call, step);
        }
        WriteMoney(call.reply, step.money);
    });
    // Chests and abilities have been handed out above, so only money is left to grant.
    if (step.chest || step.abilityPower > 0) return;
    // The client expects the player's level-up in this reply, not in an event.
    if (const auto up = Grant(call, step.money, reason))
        WriteObject(call.reply, "NewLevel", [&] { up->Write(call.reply); });
}

void WriteSteps(Call& call, JsonWriter& writer) {
    writer.StartArray();
    const auto& steps = call.tables.duels.pass;
    for (size_t i = 0; i < steps.size(); i++) {
        WriteObject(writer, [&] {
            WriteProperty(writer, "id", IdOf(i));
            WriteMembers(writer, steps[i].shown);
        });
    }
    writer.EndArray();
}

void WriteDone(Call& call, JsonWriter& writer) {
    writer.StartArray();
    call.db.Each(
        "SELECT id FROM duelsPassDone WHERE player = ?1", [&](const Row& row) { writer.Value(row.Text(0)); },
        call.player);
    writer.EndArray();
}

}  // namespace

// Compares counts, not ids, so a pass without steps counts as done at once.
bool IsPassDone(Call& call) {
    return call.db.Find("SELECT count(*) FROM duelsPassDone WHERE player = ?1", call.player) >=
           std::ssize(call.tables.duels.pass);
}

const Family duelsPass{
    .name = "duelsPass",
    .schema = {"CREATE TABLE duelsPassDone (player INTEGER NOT NULL, id TEXT NOT NULL, "
               "PRIMARY KEY (player, id))"},
    .members = {{"duelsPassDone", WriteDone}},
    .document = {{"duelsPass", WriteSteps}},
    .commands = {{"DuelsPassGetReward", DuelsPassGetReward}},
};

}  // namespace server
