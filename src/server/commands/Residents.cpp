#include "battle/characters/EntityConfig.h"
#include "server/commands/Accounts.h"
#include "server/commands/Families.h"

// Players whom the server brings along, so that nobody is alone. They stand among all players, below the ids
// of those who log in.

namespace server {
namespace {

void Add(Call& call, const Resident& resident) {
    // The stronger have been there later.
    const int64_t seen = call.ServerTime() - (10 - resident.level) * 3'600'000 - call.player * 60'000;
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

// What others see of him follows the table.
void Equip(Call& call, const Resident& resident) {
    StoreAvatar(call, resident.avatar);
    call.db.Run("DELETE FROM hero WHERE player = ?1", call.player);
    for (const auto& hero : resident.squad)
        call.db.Run("INSERT INTO hero (player, id, level, abilityPower) VALUES (?1, ?2, ?3, ?4)", call.player,
                    hero->GetName(), hero->level, hero->AbilityPower);
}

// A database may be older than some of them.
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
