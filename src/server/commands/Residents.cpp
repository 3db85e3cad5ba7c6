#include "battle/characters/EntityConfig.h"
#include "server/commands/Accounts.h"
#include "server/commands/Families.h"

// Residents are players created by the server, so that nobody is alone. They are stored like all other
// players, with lower ids.

namespace server {
namespace {

void Add(Call& call, const Resident& resident) {
    // Stronger residents, who come later in the table, were online more recently.
    constexpr int64_t pause = 300'000;
    const int64_t seen = call.ServerTime() - (std::ssize(call.tables.residents) - call.player + 10) * pause;
    call.db.Run(
        "INSERT INTO player (id, name, locale, level, gold, gems, stars, tooltips, seen) "
        "VALUES (?1, ?2, ?3, ?4, 0, 0, 0, 0, ?5)",
        call.player, resident.name, resident.locale, resident.level, seen);
    StorePlayerName(call, call.player, resident.name);
    call.db.Run("INSERT INTO duelist (player, rating, chestProgress, nextReset) VALUES (?1, ?2, 0, 0)",
                call.player, resident.rating);
    call.db.Run(
        "INSERT INTO survival (player, uuid, battleSeed, checkpoint, distance, record, run, isPaid, "
        "ticketTime, reached, continues) VALUES (?1, '', 0, 0, ?2, ?2, 0, 0, 0, 0, 0)",
        call.player, resident.survivalRecord);
}

// Updates what others see of a resident to match the table.
void Equip(Call& call, const Resident& resident) {
    StoreAvatar(call, resident.avatar);
    call.db.Run("UPDATE player SET level = ?2 WHERE id = ?1", call.player, resident.level);
    call.db.Run("DELETE FROM hero WHERE player = ?1", call.player);
    for (const auto& hero : resident.squad)
        call.db.Run("INSERT INTO hero (player, id, level, abilityPower) VALUES (?1, ?2, ?3, ?4)", call.player,
                    hero->GetName(), hero->level, hero->AbilityPower);
}

// Adds the residents that the database lacks, and updates all of them.
void MoveIn(Call& call) {
    int64_t id = 0;
    for (const Resident& resident : call.tables.residents) {
        Call theirs(call.world, ++id);
        if (!call.db.Find("SELECT id FROM player WHERE id = ?1", id)) Add(theirs, resident);
        Equip(theirs, resident);
    }
}

}  // namespace

bool IsResident(const Call& call, int64_t player) { return player <= std::ssize(call.tables.residents); }

const Family residents{.name = "residents", .start = MoveIn};

}  // namespace server
