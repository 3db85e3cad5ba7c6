#include "server/commands/Families.h"

namespace server {

using base::JsonWriter;

namespace {

// Bought ones may go beyond what comes back by itself, up to here.
constexpr int64_t maxKeys = 1000;

struct KeyRing {
    int64_t count = 0;
    int64_t nextReturn = 0;
};

// With those that came back since.
KeyRing ReadKeys(Call& call) {
    const Keys& rules = call.tables.keys;
    const int64_t period = rules.returnSeconds * 1000;
    KeyRing keys{rules.most, call.Now() + period};
    call.db.Each(
        "SELECT count, nextReturn FROM chestKey WHERE player = ?1",
        [&](const Row& row) {
            keys = {row.Number(0), row.Number(1)};
        },
        call.player);
    if (keys.count >= rules.most) {
        keys.nextReturn = call.Now() + period;
    } else if (call.Now() >= keys.nextReturn) {
        const int64_t returned = 1 + (call.Now() - keys.nextReturn) / period;
        keys.nextReturn += returned * period;
        keys.count = std::min<int64_t>(keys.count + returned, rules.most);
    }
    return keys;
}

void BuyChestKeys(Call& call) {
    const int64_t count = call.Number("count");
    KeyRing keys = ReadKeys(call);
    if (count < 1 || count > maxKeys - keys.count) Call::Refuse("So many keys can't be had");
    const Price& price = call.tables.keys.price;
    Charge(call, {price.currency, static_cast<int32_t>(price.value * count)});
    call.db.Run("INSERT OR REPLACE INTO chestKey (player, count, nextReturn) VALUES (?1, ?2, ?3)",
                call.player, keys.count + count, keys.nextReturn);
    call.Changed("chestKeys");
}

void WriteKeys(Call& call, JsonWriter& writer) {
    const KeyRing keys = ReadKeys(call);
    WriteObject(writer, [&] {
        WriteProperty(writer, "keys", keys.count);
        WriteProperty(writer, "maxKeys", call.tables.keys.most);
        WriteProperty(writer, "recommendedKeys", call.tables.keys.recommended);
        WritePrice(writer, "keysPrice", call.tables.keys.price);
        call.WriteTime(writer, "nextKeyReturnTime", keys.nextReturn);
    });
}

void WriteCatalogue(Call& call, JsonWriter& writer) {
    writer.StartArray();
    for (const ChestKind& chest : call.tables.chests) {
        WriteObject(writer, [&] {
            WriteProperty(writer, "type", chest.type);
            WriteProperty(writer, "heroes", chest.heroes);
            WritePrice(writer, "price", chest.price);
        });
    }
    writer.EndArray();
}

}  // namespace

const Family chests{
    .name = "chests",
    .schema = {"CREATE TABLE chestKey (player INTEGER PRIMARY KEY, count INTEGER NOT NULL, "
               "nextReturn INTEGER NOT NULL)"},
    .members = {{"storage", [](Call&, JsonWriter& writer) { WriteObject(writer, [] {}); }},
                {"nextStarsChest",
                 [](Call& call, JsonWriter& writer) { writer.Value(call.tables.nextStarsChest); }},
                {"chestKeys", WriteKeys}},
    .document = {{"chests", WriteCatalogue}},
    .commands = {{"BuyChestKeys", BuyChestKeys}},
};

}  // namespace server
