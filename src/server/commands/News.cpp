/*
 * Stores news once for everybody, with optional translations, and remembers for each player only
 * the highest id they have read. Every item up to that id counts as read, so the ids must grow
 * with each new item. Publish adds items and tells the players who are online, WriteNews lists the
 * latest ten, and MarkNewsAsRead moves the player's mark forward.
 */
#include "server/commands/Accounts.h"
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

// WriteItem reads these columns by position. The left join keeps items without a translation, for
// which coalesce falls back to the first title and text. With upTo 7, item 7 is read and item 8 is
// not; without a row in newsRead, the mark is 0.
constexpr const char* latest =
    "SELECT id, coalesce(own.title, newsItem.title), coalesce(own.text, newsItem.text), time, "
    "id <= coalesce((SELECT upTo FROM newsRead WHERE player = ?1), 0) FROM newsItem "
    "LEFT JOIN newsTranslation AS own ON own.item = id AND own.locale = lower(?2) ORDER BY id DESC LIMIT 10";

void WriteNews(Call& call, JsonWriter& writer) {
    WriteObject(writer, [&] {
        WriteArray(writer, "list", [&] {
            call.db.Each(
                latest, [&](const Row& row) { WriteObject(writer, [&] { WriteItem(call, writer, row); }); },
                call.player, PlayerLocale(call, call.player));
        });
    });
}

// Marks an item and all older ones as read.
void MarkNewsAsRead(Call& call) {
    const std::string id = call.Text("id");
    // An id beyond the newest item must be refused, or it would mark future news as read.
    const auto item = call.db.Find("SELECT id FROM newsItem WHERE id = ?1", ToId(id));
    if (!item) Call::Refuse("There is no such news");
    // The maximum keeps the mark from moving back: after item 9, marking item 5 leaves it at 9.
    call.db.Run(
        "INSERT INTO newsRead (player, upTo) VALUES (?1, ?2) ON CONFLICT (player) DO UPDATE SET "
        "upTo = max(upTo, ?2)",
        call.player, *item);
    WriteProperty(call.reply, "id", id);
    WriteProperty(call.reply, "read", true);
}

// The first title and text are shown to everybody for whose language no others follow.
std::string Publish(Call& call, std::span<const std::string> arguments) {
    // Two arguments for the first texts and three for each translation give 2, 5, 8 and so on,
    // which all leave a remainder of 2. This also keeps the indexes below in range.
    if (arguments.size() % 3 != 2) Call::Refuse("Each further language needs its code, a title and a text");
    const auto item =
        call.db.Find("INSERT INTO newsItem (title, text, time) VALUES (?1, ?2, ?3) RETURNING id",
                     arguments[0], arguments[1], call.ServerTime());
    for (size_t i = 2; i < arguments.size(); i += 3)
        call.db.Run("INSERT INTO newsTranslation (item, locale, title, text) VALUES (?1, lower(?2), ?3, ?4)",
                    *item, arguments[i], arguments[i + 1], arguments[i + 2]);
    for (const int64_t player : call.world.online()) call.TellChanges(player, {"newsChannel"});
    return "The news has been published";
}

// Marks all news as read for a new player, for whom none of it is new.
void SkipOldNews(Call& call) {
    // Without any news, max(id) is null, which the column forbids, so the mark starts at 0.
    call.db.Run("INSERT INTO newsRead (player, upTo) SELECT ?1, coalesce(max(id), 0) FROM newsItem",
                call.player);
}

}  // namespace

// AUTOINCREMENT never reuses the id of a deleted item, so a new item can't fall below a player's
// mark.
const Family news{
    .name = "news",
    .schema = {"CREATE TABLE newsItem (id INTEGER PRIMARY KEY AUTOINCREMENT, title TEXT NOT NULL, "
               "text TEXT NOT NULL, time INTEGER NOT NULL)",
               "CREATE TABLE newsRead (player INTEGER PRIMARY KEY, upTo INTEGER NOT NULL)",
               "CREATE TABLE newsTranslation (item INTEGER NOT NULL, locale TEXT NOT NULL, "
               "title TEXT NOT NULL, text TEXT NOT NULL, PRIMARY KEY (item, locale))"},
    .members = {{"newsChannel", WriteNews}},
    .commands = {{"MarkNewsAsRead", MarkNewsAsRead}},
    .orders = {{"news \"Title\" \"Text...\"",
                "publish news for all players; other languages follow as: ru \"Title\" \"Text\"", Publish}},
    .join = SkipOldNews,
};

}  // namespace server
