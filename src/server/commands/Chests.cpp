#include "server/commands/Families.h"
#include "server/commands/Supplies.h"

namespace server {

using base::JsonWriter;

namespace {

// Bought ones may go beyond what comes back by itself, up to here.
constexpr int64_t maxKeys = 1000;

void BuyChestKeys(Call& call) {
    const int64_t count = call.Number("count");
    const Supply& supply = call.tables.keys.supply;
    Stock keys = ReadStock(call, Good::keys);
    if (count < 1 || count > maxKeys - keys.count) Call::Refuse("So many keys can't be had");
    Charge(call, {supply.price.currency, static_cast<int32_t>(supply.price.value * count)});
    keys.count += count;
    StoreStock(call, Good::keys, keys);
    call.Changed("chestKeys");
}

void WriteKeys(Call& call, JsonWriter& writer) {
    const Keys& rules = call.tables.keys;
    const Stock keys = ReadStock(call, Good::keys);
    WriteObject(writer, [&] {
        WriteProperty(writer, "keys", keys.count);
        WriteProperty(writer, "maxKeys", rules.supply.most);
        WriteProperty(writer, "recommendedKeys", rules.recommended);
        WritePrice(writer, "keysPrice", rules.supply.price);
        // One that is used now comes back then.
        const int64_t period = rules.supply.returnSeconds * 1000;
        call.WriteTime(writer, "nextKeyReturnTime",
                       keys.count < rules.supply.most ? keys.nextReturn : call.Now() + period);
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
