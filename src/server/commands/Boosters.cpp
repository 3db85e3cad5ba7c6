/*
 * Sells and tracks energy x3, with one row for each activation from its start until a battle uses
 * it. The activating commands first refuse if one is active, then take the price if there is one,
 * and then insert the row. BeginBattle and Judge ask for it by HasEnergyX3, and UseEnergyX3
 * deletes it after the simulation has shown its use.
 */
#include "server/commands/Boosters.h"

#include <fmt/format.h>

#include "battle/combat/abilities/GlobalAbilityEnum.h"
#include "server/commands/Battles.h"
#include "server/commands/Duels.h"
#include "server/commands/Families.h"
#include "server/commands/Supplies.h"

namespace server {

using base::JsonWriter;
using battle::GameType;
using battle::GlobalAbilityEnum;

namespace {

// The member of the profile that tells whether energy x3 is active in a mode.
std::string_view MemberOf(GameType mode) {
    switch (mode) {
        case GameType::arena:
            return "duels";
        case GameType::survival:
            return "survival";
        case GameType::clanBoss:
            return "clanBossEvent";
        default:
            return "boosters";
    }
}

// Returns the quest for which energy x3 is active. Players may have several activations from older versions.
std::optional<std::string> FindActive(Call& call, GameType mode) {
    // The fixed order makes repeated calls pick the same row, so UseEnergyX3 deletes the
    // activation that was reported before.
    return call.db.Find<std::string>(
        "SELECT quest FROM energyX3 WHERE player = ?1 AND mode = ?2 ORDER BY quest LIMIT 1", call.player,
        base::EnumName(mode));
}

void CheckInactive(Call& call, GameType mode) {
    if (HasEnergyX3(call, mode)) Call::Refuse("The booster is active already");
}

void Activate(Call& call, GameType mode, std::string_view quest = {}) {
    call.db.Run("INSERT INTO energyX3 (player, mode, quest) VALUES (?1, ?2, ?3)", call.player,
                base::EnumName(mode), quest);
    call.Changed(MemberOf(mode));
}

void ActivateCampaignBooster(Call& call) {
    const std::string tower = call.Text("tower");
    // Called only for its checks: the setup is dropped, but a tower that the mode refuses ends the
    // command before anything is paid.
    FindMode(call.world, GameType::campaign)->prepare(call, tower);
    // Comes before TakeOne, so a second attempt doesn't cost a booster.
    CheckInactive(call, GameType::campaign);
    TakeOne(call, Good::energyX3);
    Activate(call, GameType::campaign, tower);
}

void ActivateDuelBooster(Call& call) {
    // The duel is looked up before the charge, because its quest is stored with the activation.
    const std::string duel = FindDuelWith(call, call.Text("opponentID"));
    CheckInactive(call, GameType::arena);
    Charge(call, call.tables.energyX3);
    Activate(call, GameType::arena, duel);
}

// The mode is a template argument, so that each instance fits the table of commands as a plain
// handler. The quest stays empty.
template <GameType Mode>
void ActivateForAd(Call& call) {
    CheckInactive(call, Mode);
    Activate(call, Mode);
}

// Only logs the use. Judge() finds out from the battle's log whether energy x3 was used. Some modes send
// energy x3 without a battle's id.
void UseBooster(Call& call) {
    const std::string name = call.Text("booster");
    const auto booster = base::EnumFromName<GlobalAbilityEnum>(name);
    if (!booster) Call::Refuse("There is no such booster");
    const std::string id = call.Text("gameID");
    // For the other boosters, FindBattle also checks the id: it refuses if the player has no such
    // unfinished survival battle.
    const std::string quest =
        booster == GlobalAbilityEnum::EnergyX3 ? "" : FindBattle(call, GameType::survival, id).quest;
    call.Log(fmt::format("{} UseBooster {}: {}", call.player, quest, name));
    call.Changed("boosters");
}

void WriteBoosters(Call& call, JsonWriter& writer) {
    const Boosters& rules = call.tables.boosters;
    WriteObject(writer, [&] {
        // An empty text tells the client that no tower has the booster.
        WriteProperty(writer, "FreeEnergyX3", FindActive(call, GameType::campaign).value_or(""));
        WriteProperty(writer, "availableEnergyX3", ReadStock(call, Good::energyX3).count);
        WritePrice(writer, "energyX3Price", rules.energyX3.price);
        WriteMembers(writer, rules.survival);
    });
}

}  // namespace

bool HasEnergyX3(Call& call, GameType mode) { return FindActive(call, mode).has_value(); }

void UseEnergyX3(Call& call, GameType mode) {
    // Deletes a single activation, so further ones remain for later battles. If there is none, the
    // empty quest matches no row and nothing is deleted.
    call.db.Run("DELETE FROM energyX3 WHERE player = ?1 AND mode = ?2 AND quest = ?3", call.player,
                base::EnumName(mode), FindActive(call, mode).value_or(""));
    call.Changed(MemberOf(mode));
}

const Family boosters{
    .name = "boosters",
    .schema = {"CREATE TABLE energyX3 (player INTEGER NOT NULL, mode TEXT NOT NULL, quest TEXT NOT NULL, "
               "UNIQUE (player, mode, quest))"},
    .members = {{"boosters", WriteBoosters}},
    .commands = {{"ActivateCampaignBooster", ActivateCampaignBooster},
                 {"ActivateDuelBooster", ActivateDuelBooster},
                 {"AdActivateSurvivalBooster", ActivateForAd<GameType::survival>},
                 {"AdActivateClanBossBooster", ActivateForAd<GameType::clanBoss>},
                 {"UseBooster", UseBooster}},
};

}  // namespace server
