#include <algorithm>

#include "server/commands/Families.h"

// Settings that all clients share. The table has the defaults, which a console order can override.

namespace server {

using base::JsonWriter;

namespace {

void WriteShared(Call& call, JsonWriter& writer) {
    WriteObject(writer, [&] {
        for (const auto& [key, value] : call.tables.shared) {
            const auto typed = call.db.Find<std::string>("SELECT value FROM shared WHERE key = ?1", key);
            WriteProperty(writer, key, typed.value_or(value));
        }
    });
}

std::string SetShared(Call& call, std::span<const std::string> arguments) {
    const std::string& key = arguments[0];
    if (std::ranges::none_of(call.tables.shared, [&](const auto& entry) { return entry.first == key; }))
        Call::Refuse("There is no setting " + key);
    call.db.Run("INSERT OR REPLACE INTO shared (key, value) VALUES (?1, ?2)", key, arguments[1]);
    for (const int64_t player : call.world.online()) {
        call.Tell(player, "UpdateAccount", [](Call& theirs) {
            WriteProperty(theirs.reply, "serverTime", theirs.ServerTime());
            theirs.reply.Name("shared");
            WriteShared(theirs, theirs.reply);
        });
    }
    return key + " is set";
}

}  // namespace

const Family settings{
    .name = "settings",
    .schema = {"CREATE TABLE shared (key TEXT PRIMARY KEY, value TEXT NOT NULL)"},
    // The client only collects statistics if this member exists. It is empty, because no key is needed.
    .document = {{"devtodev", [](Call&, JsonWriter& writer) { WriteObject(writer, [] {}); }},
                 {"shared", WriteShared}},
    // Ignored, because the server sends no notifications to phones.
    .commands = {{"LinkPushToken", [](Call&) {}}},
    .orders = {{"shared KEY TEXT",
                "change a setting of all clients; write \\\" for quotes within a quoted TEXT", SetShared}},
};

}  // namespace server
