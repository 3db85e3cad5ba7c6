/*
 * Keeps each player's slots as table rows that are created on demand from the stock of bonuses.
 * Reading goes through FillSlots, which adds a row for each unit of the stock that has none yet. A
 * won level is paid by CompleteBonus, which marks the slot, and closed later by CompleteBonusQuest
 * or ClosePaidBonuses; a chest is closed as it is opened. Closing removes the row and one unit of
 * the stock together, so the two counts stay in step.
 */
#include "server/commands/Bonuses.h"

#include <algorithm>

#include "server/commands/Campaign.h"
#include "server/commands/Chests.h"
#include "server/commands/Families.h"
#include "server/commands/Supplies.h"

// Balloons over the map: slots with a level full of gold, or with a chest. Slots refill a while after a win.

namespace server {

using base::JsonWriter;

namespace {

constexpr std::string_view prefix = "bonus";

// The level points into the tables of the call, so a slot must not outlive them.
struct Slot {
    int64_t id = 0;
    bool isPaid = false;
    // Null for a chest.
    const BonusLevel* level = nullptr;

    // Slot 12 has the quest "bonus12". FindSlot compares this text, and IsBonus tests for the same
    // prefix.
    std::string Quest() const { return std::string(prefix) + std::to_string(id); }
};

// Returns the level of the biome in which the player fights.
const BonusLevel& LevelForBiome(Call& call) {
    const std::vector<BonusLevel>& levels = call.tables.bonuses.levels;
    const auto biome = static_cast<size_t>(CountWonTowers(call) / towersInBiome);
    // Players beyond the last biome stay at its level: with three levels, biome 5 uses index 2.
    // The list must not be empty, because its size minus one would wrap around.
    return levels[std::min(biome, levels.size() - 1)];
}

std::vector<Slot> ReadSlots(Call& call) {
    const int32_t chestPeriod = call.tables.bonuses.chestPeriod;
    const BonusLevel& level = LevelForBiome(call);
    std::vector<Slot> slots;
    call.db.Each(
        "SELECT id, isPaid FROM bonus WHERE player = ?1 ORDER BY id",
        [&](const Row& row) {
            const int64_t id = row.Number(0);
            // The id decides the kind, so a slot stays a chest or a level each time it is read.
            // With a period of 5, slot 10 is a chest and slot 11 a level. A period of 0 means no
            // chests, and the first test also avoids dividing by it.
            const bool isChest = chestPeriod > 0 && id % chestPeriod == 0;
            slots.push_back({id, row.Number(1) != 0, isChest ? nullptr : &level});
        },
        call.player);
    return slots;
}

// Adds the slots that have refilled, and returns all.
std::vector<Slot> FillSlots(Call& call) {
    const Stock stock = ReadStock(call, Good::bonuses);
    // With a stock of 3 and one row, two rows are added. The slots are then read again, because
    // the ids of the new ones determine what they contain.
    for (auto count = std::ssize(ReadSlots(call)); count < stock.count; count++)
        call.db.Run("INSERT INTO bonus (player) VALUES (?1)", call.player);
    return ReadSlots(call);
}

// Skips chests, so callers may use the level of a slot they get without testing it for null.
std::optional<Slot> FindSlot(Call& call, std::string_view quest) {
    for (const Slot& slot : FillSlots(call))
        if (slot.level && slot.Quest() == quest) return slot;
    return std::nullopt;
}

Setup PrepareBonus(Call& call, const std::string& quest) {
    const auto slot = FindSlot(call, quest);
    if (!slot) Call::Refuse("There is no such bonus level");
    return {.level = slot->level->level};
}

void WriteSlot(JsonWriter& writer, const Slot& slot, int32_t chest) {
    if (!slot.level) {
        WriteProperty(writer, "chest", chest);
        return;
    }
    WriteProperty(writer, "difficulty", slot.level->difficulty);
    WriteProperty(writer, "id", slot.id);
    WriteProperty(writer, "gold", slot.level->gold);
    WriteObject(writer, "quest", [&] {
        WriteProperty(writer, "id", slot.Quest());
        WriteProperty(writer, "name", std::to_string(slot.id));
        WriteProperty(writer, "type", 2);
        WriteProperty(writer, "state", slot.isPaid ? "COMPLETE" : "OPEN");
    });
}

void WriteSlots(Call& call, JsonWriter& writer) {
    const std::vector<Slot> slots = FillSlots(call);
    WriteArray(writer, "list", [&] {
        for (const Slot& slot : slots)
            WriteObject(writer, [&] { WriteSlot(writer, slot, call.tables.bonuses.chest); });
    });
    // A full set of slots has no next time, so the member is left out.
    if (std::ssize(slots) < call.tables.bonuses.slots.most)
        call.WriteTime(writer, "nextSlotTime", ReadStock(call, Good::bonuses).nextReturn);
}

// Both steps are needed: if the stock weren't reduced, the next FillSlots would add a new slot at
// once.
void Close(Call& call, const Slot& slot) {
    call.db.Run("DELETE FROM bonus WHERE id = ?1", slot.id);
    TakeOne(call, Good::bonuses);
}

void CompleteBonusQuest(Call& call) {
    const auto slot = FindSlot(call, call.Text("questID"));
    if (!slot || !slot->isPaid) Call::Refuse("This bonus level wasn't won");
    Close(call, *slot);
    WriteSlots(call, call.reply);
}

void BonusOpenChest(Call& call) {
    const std::vector<Slot> slots = FillSlots(call);
    // Slots are ordered by id, so this looks at the oldest one. A chest behind an open level has
    // to wait until that level is closed.
    if (slots.empty() || slots[0].level) Call::Refuse("There is no chest");
    Close(call, slots[0]);
    OpenChest(call, call.tables.bonuses.chest, "Bonus");
    call.Changed("bonuses");
}

}  // namespace

bool IsBonus(std::string_view quest) { return quest.starts_with(prefix); }

void CompleteBonus(Call& call, const Battle& battle, const Result& result) {
    const auto slot = FindSlot(call, battle.quest);
    Money reward;
    // A slot that is gone or already paid brings no reward, but the battle is still ended below.
    if (slot && !slot->isPaid && result.stars > 0) {
        // Multiplies before dividing, so that the share isn't rounded down to zero: 33 percent of
        // 250 gold gives 8250 / 100 = 82.
        reward.gold = slot->level->gold * result.gold / 100;
        call.db.Run("UPDATE bonus SET isPaid = 1 WHERE id = ?1", slot->id);
        call.Changed("bonuses");
    }
    EndBattle(call, battle, result, {.gold = reward.gold, .level = slot ? slot->level->difficulty : 0});
    WriteObject(call.reply, "reward", [&] { WriteMoney(call.reply, reward); });
    Pay(call, reward);
}

void ClosePaidBonuses(Call& call) {
    // The loop runs over a copy of the rows, so closing slots doesn't disturb it.
    for (const Slot& slot : FillSlots(call))
        if (slot.isPaid) Close(call, slot);
}

const Family bonuses{
    .name = "bonuses",
    .schema = {"CREATE TABLE bonus (id INTEGER PRIMARY KEY AUTOINCREMENT, player INTEGER NOT NULL, "
               "isPaid INTEGER NOT NULL DEFAULT 0)",
               "CREATE INDEX bonusOfPlayer ON bonus (player)"},
    .members = {{"bonuses",
                 [](Call& call, JsonWriter& writer) {
                     WriteObject(writer, [&] { WriteSlots(call, writer); });
                 }}},
    .commands = {{"CompleteBonusQuest", CompleteBonusQuest}, {"BonusOpenChest", BonusOpenChest}},
    .modes = {{battle::GameType::bonus, PrepareBonus}},
};

}  // namespace server
