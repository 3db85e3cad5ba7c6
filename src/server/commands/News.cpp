#include "server/commands/Families.h"

namespace server {

using base::JsonWriter;

namespace {

void WriteItem(Call& call, JsonWriter& writer, const Row& row) {
    WriteProperty(writer, "id", std::to_string(row.Number(0)));
    WriteProperty(writer, "title", row.Text(1));
    WriteProperty(writer, "text", row.Text(2));
    call.WriteTime(writer, "date", row.Number(3));
    WriteProperty(writer, "read", row.Number(4) != 0);
}

constexpr const char* latest =
    "SELECT id, title, text, time, id <= coalesce((SELECT upTo FROM newsRead WHERE player = ?1), 0) "
    "FROM newsItem ORDER BY id DESC LIMIT 10";

void WriteNews(Call& call, JsonWriter& writer) {
    WriteObject(writer, [&] {
        WriteArray(writer, "list", [&] {
            call.db.Each(
                latest, [&](const Row& row) { WriteObject(writer, [&] { WriteItem(call, writer, row); }); },
                call.player);
        });
    });
}

// Marks an item and all older ones as read.
void MarkNewsAsRead(Call& call) {
    const std::string id = call.Text("id");
    const auto item = call.db.Find("SELECT id FROM newsItem WHERE id = ?1", ToId(id));
    if (!item) Call::Refuse("There is no such news");
    call.db.Run(
        "INSERT INTO newsRead (player, upTo) VALUES (?1, ?2) ON CONFLICT (player) DO UPDATE SET "
        "upTo = max(upTo, ?2)",
        call.player, *item);
    WriteProperty(call.reply, "id", id);
    WriteProperty(call.reply, "read", true);
}

std::string Publish(Call& call, std::span<const std::string> arguments) {
    call.db.Run("INSERT INTO newsItem (title, text, time) VALUES (?1, ?2, ?3)", arguments[0], arguments[1],
                call.ServerTime());
    for (const int64_t player : call.world.online()) call.TellChanges(player, {"newsChannel"});
    return "The news has been published";
}

}  // namespace

const Family news{
    .name = "news",
    .schema = {"CREATE TABLE newsItem (id INTEGER PRIMARY KEY AUTOINCREMENT, title TEXT NOT NULL, "
               "text TEXT NOT NULL, time INTEGER NOT NULL)",
               "CREATE TABLE newsRead (player INTEGER PRIMARY KEY, upTo INTEGER NOT NULL)"},
    .members = {{"newsChannel", WriteNews}},
    .commands = {{"MarkNewsAsRead", MarkNewsAsRead}},
    .orders = {{"news \"Title\" \"Text\"", "publish news for all players", Publish}},
};

}  // namespace server
