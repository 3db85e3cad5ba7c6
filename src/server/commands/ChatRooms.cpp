/*
 * Stores the chat in database tables and tells readers about changes, for the channel of all
 * players, clans' channels and conversations of two players. The messages share chatMessage. A
 * conversation also has two rows in chatTalk, one from each player's side, with counts that
 * Recount derives from the messages, while read marks in clans are kept in chatMark. Say and Unsay
 * change the messages, refresh the counts and queue a push. TellReaders then gives each online
 * reader a personal view of counts and marks, so it has to run after the changes it reports.
 */
#include "server/commands/ChatRooms.h"

#include <fmt/format.h>

#include <algorithm>
#include <limits>

#include "base/json/JsonDocument.h"
#include "server/commands/Accounts.h"

namespace server {

using base::JsonWriter;

namespace {

constexpr int32_t pageSize = 30;
constexpr int32_t conversationsAtOnce = 20;

// A player's view of a conversation. newest, lastRead and cleared are ids of messages.
struct Talk {
    std::string channel;
    int64_t time = 0;
    // 0 if no message is later than cleared.
    int64_t newest = 0;
    int64_t lastRead = 0;
    // Messages up to this id are hidden from this player, while the partner still sees them.
    int64_t cleared = 0;
    // Counts only the partner's messages and events by others, and stops at 999; see Recount.
    int64_t unread = 0;
};

// Without a row for this pair, the result has an empty channel and zeros, which match no messages
// in later queries.
Talk ReadTalk(Call& call, int64_t partner) {
    Talk talk;
    call.db.Each(
        "SELECT channel, time, newest, lastRead, cleared, unread FROM chatTalk "
        "WHERE player = ?1 AND partner = ?2",
        [&](const Row& row) {
            talk = {row.Text(0), row.Number(1), row.Number(2), row.Number(3), row.Number(4), row.Number(5)};
        },
        call.player, partner);
    return talk;
}

// Writes a message and, outside conversations, the profile cards of author and target: readers may lack them.
void WriteMessage(Call& call, const Room& room, const Row& row, JsonWriter& writer) {
    // The column numbers rely on the order in messageById and messagesBefore, so change all three
    // together.
    const int64_t author = row.Number(1);
    const std::string type = row.Text(3);
    WriteProperty(writer, "id", std::to_string(row.Number(0)));
    WriteProperty(writer, "type", type);
    // Author 0 stands for an event without a player, which gets neither an id nor a card.
    if (author != 0) WriteProperty(writer, "profileId", std::to_string(author));
    // In server time, because the same JSON goes to all readers, whose clocks may differ.
    WriteProperty(writer, "ct", row.Number(2));
    const std::string members = row.Text(4);
    WriteMembers(writer, members);
    if (room.IsPrivate()) return;
    const auto writeCard = [&](const char* key, int64_t player) {
        WriteObject(writer, key, [&] { WriteCard(call, player, writer); });
    };
    if (author != 0) writeCard(type == "Msg" ? "profile" : "actor", author);
    const base::JsonDocument document(members);
    // Only messages whose members name a target get this card. It is left out if FindPlayer finds
    // nobody by that id.
    GetStringValue(document.Root(), "targetProfileId", [&](std::string_view id) {
        if (const auto target = FindPlayer(call, id)) writeCard("target", *target);
    });
}

constexpr const char* messageById =
    "SELECT id, player, time, type, members FROM chatMessage WHERE channel = ?1 AND id = ?2";
constexpr const char* messagesBefore =
    "SELECT id, player, time, type, members FROM chatMessage WHERE channel = ?1 AND id < ?2 AND id > ?3 "
    "ORDER BY id DESC LIMIT ?4";

// Both bounds are exclusive: with messages 4 and 9, the bounds 4 and 9 give false, but 3 and 9
// give true.
bool HasMessages(Call& call, const std::string& channel, int64_t after, int64_t before) {
    return call.db
        .Find("SELECT id FROM chatMessage WHERE channel = ?1 AND id > ?2 AND id < ?3 LIMIT 1", channel, after,
              before)
        .has_value();
}

// Returns the online players who read the room.
std::vector<int64_t> Readers(Call& call, const Room& room) {
    if (room.IsMain()) return call.world.online();
    std::vector<int64_t> readers;
    if (room.IsPrivate()) {
        readers = {call.player, room.partner};
    } else {
        call.db.Each(
            "SELECT id FROM player WHERE clan = ?1",
            [&](const Row& row) { readers.push_back(row.Number(0)); }, room.clan);
    }
    // Offline players get no pushes. The database keeps their counts and marks until they ask for
    // them.
    std::erase_if(readers, [&](int64_t reader) { return !call.world.isOnline(reader); });
    return readers;
}

// Pushes an event to the room's readers. It is written only once for all of them.
void PushToReaders(Call& call, const Room& room, std::string_view event,
                   base::FunctionRef<void(JsonWriter&)> write) {
    JsonWriter writer;
    WriteObject(writer, [&] {
        WriteObject(writer, event, [&] {
            WriteProperty(writer, "channel", room.id);
            write(writer);
        });
    });
    const std::string text = writer.ToString();
    // The events are only queued in the call here, each with its own copy of the text.
    for (const int64_t reader : Readers(call, room)) call.pushes.push_back({reader, text});
}

// Updates both players' counts. Call it after any change of a conversation's messages or read marks.
void Recount(Call& call, const Room& room) {
    if (!room.IsPrivate()) return;
    // Counts from the messages instead of adjusting the old numbers, so repeating it does no harm.
    // The channel alone selects the rows, which updates both sides. For example, partner's
    // messages 5, 6 and 7 with lastRead 5 and cleared 0 give newest 7 and unread 2.
    call.db.Run(
        "UPDATE chatTalk SET newest = coalesce((SELECT max(m.id) FROM chatMessage m "
        "WHERE m.channel = chatTalk.channel AND m.id > chatTalk.cleared), 0), "
        "unread = (SELECT count(*) FROM (SELECT 1 FROM chatMessage m WHERE m.channel = chatTalk.channel "
        "AND m.id > max(chatTalk.lastRead, chatTalk.cleared) AND m.player != chatTalk.player LIMIT 999)) "
        "WHERE channel = ?1",
        room.id);
}

// Returns the id up to which the player has read, or 0 without a stored mark. In a conversation,
// cleared messages count as read even if lastRead is lower.
int64_t ReadMark(Call& call, const Room& room) {
    const char* const sql =
        room.IsPrivate() ? "SELECT max(lastRead, cleared) FROM chatTalk WHERE player = ?1 AND channel = ?2"
                         : "SELECT lastRead FROM chatMark WHERE player = ?1 AND channel = ?2";
    return call.db.Find(sql, call.player, room.id).value_or(0);
}

// Overwrites the mark without comparing, so callers must make sure that it doesn't move backwards.
// Conversations are only updated, because OpenConversation has created their rows; a clan's mark
// is inserted when first needed. The main channel keeps no marks.
void StoreMark(Call& call, const Room& room, int64_t message) {
    if (room.IsMain()) return;
    call.db.Run(room.IsPrivate()
                    ? "UPDATE chatTalk SET lastRead = ?3 WHERE player = ?1 AND channel = ?2"
                    : "INSERT OR REPLACE INTO chatMark (player, channel, lastRead) VALUES (?1, ?2, ?3)",
                call.player, room.id, message);
}

// Whether the player has unread messages from others before this one.
bool HasUnreadBefore(Call& call, const Room& room, int64_t message) {
    return call.db
        .Find(
            "SELECT id FROM chatMessage WHERE channel = ?1 AND id > ?2 AND id < ?3 AND player != ?4 LIMIT 1",
            room.id, ReadMark(call, room), message, call.player)
        .has_value();
}

}  // namespace

Room ClanRoom(int64_t clan) { return {.id = fmt::format("c_{}", clan), .clan = clan}; }

// Tries the main channel, then the player's own clan, then the player's conversations. Another
// clan's id fits none of these and is refused at the end.
Room FindRoom(Call& call, std::string_view id) {
    if (id == "m") return {.id = "m"};
    if (const auto clan = call.db.Find("SELECT clan FROM player WHERE id = ?1", call.player)) {
        if (Room room = ClanRoom(*clan); room.id == id) return room;
    }
    // Searching by player as well as channel makes this the check of access: only the two
    // participants have a row. It also yields the partner from this player's side.
    const auto partner =
        call.db.Find("SELECT partner FROM chatTalk WHERE channel = ?1 AND player = ?2", id, call.player);
    if (!partner) Call::Refuse("The player doesn't read this channel");
    return {.id = std::string(id), .partner = *partner};
}

Room OpenConversation(Call& call, int64_t partner) {
    // Sorting the ids gives both players the same channel: 9 writing to 4 and 4 writing to 9 both
    // get "p_4_9".
    const auto [first, second] = std::minmax(call.player, partner);
    Room room{.id = fmt::format("p_{}_{}", first, second), .partner = partner};
    // Inserts the two mirrored rows. Existing ones are ignored and keep their marks, times and
    // counts, so this can be called before every message.
    call.db.Run(
        "INSERT OR IGNORE INTO chatTalk (player, partner, channel, time) VALUES (?1, ?2, ?3, ?4), "
        "(?2, ?1, ?3, ?4)",
        call.player, partner, room.id, call.ServerTime());
    return room;
}

// Say doesn't call this itself, so it also works for messages that the server writes in bulk.
void CheckPace(Call& call) {
    constexpr int64_t span = 10'000;
    constexpr int64_t most = 10;
    const int64_t now = call.ServerTime();
    // Keeps the times within the last ten seconds: at 50000, those from 40001 to 50000. Times
    // after now are dropped too, or they would count for too long if the clock was set back.
    call.db.Run("DELETE FROM chatPace WHERE player = ?1 AND time NOT BETWEEN ?2 AND ?3", call.player,
                now - span + 1, now);
    // Counts before inserting, so the tenth message finds nine entries and passes, while the
    // eleventh finds ten. A refused attempt adds no entry.
    if (call.db.Find("SELECT count(*) FROM chatPace WHERE player = ?1", call.player) >= most)
        Call::Refuse("The player writes too much at once");
    call.db.Run("INSERT INTO chatPace (player, time) VALUES (?1, ?2)", call.player, now);
}

void Say(Call& call, const Room& room, const Said& said) {
    const int64_t time = said.time.value_or(call.ServerTime());
    call.db.Run("INSERT INTO chatMessage (channel, player, time, type, members) VALUES (?1, ?2, ?3, ?4, ?5)",
                room.id, said.author, time, said.type, said.members);
    // The id is needed for the mark and the push below, and has to be taken before StoreMark may
    // insert a row of its own.
    const int64_t message = call.db.LastRow();
    // Lists the conversation for both players, since the channel selects both rows, and moves it
    // up in the order of FindConversations.
    if (room.IsPrivate())
        call.db.Run("UPDATE chatTalk SET isListed = 1, time = ?2 WHERE channel = ?1", room.id, time);
    // Players who write have read all messages. Events only count as read if nothing before them is unread.
    if (said.author == call.player && (said.type == "Msg" || !HasUnreadBefore(call, room, message)))
        StoreMark(call, room, message);
    // Has to follow StoreMark, because the unread count depends on the new lastRead.
    Recount(call, room);
    PushToReaders(call, room, "NewMessage", [&](JsonWriter& writer) {
        // Reads the stored row back, so that pushed messages and those in WritePage are written by
        // the same code.
        call.db.Each(
            messageById, [&](const Row& row) { WriteMessage(call, room, row, writer); }, room.id, message);
    });
}

void Unsay(Call& call, const Room& room, int64_t message) {
    // Requiring the channel too keeps an id from another room from deleting a message there.
    call.db.Run("DELETE FROM chatMessage WHERE id = ?1 AND channel = ?2", message, room.id);
    // If the newest message was removed, newest falls back to the one before it: with 5 and 8,
    // removing 8 leaves 5.
    Recount(call, room);
    PushToReaders(call, room, "RemoveMessage",
                  [&](JsonWriter& writer) { WriteProperty(writer, "id", std::to_string(message)); });
}

void WritePage(Call& call, const Room& room, int64_t before) {
    const int64_t cleared = room.IsPrivate() ? ReadTalk(call, room.partner).cleared : 0;
    // The query looks for ids below this bound, so the largest number stands for no bound.
    int64_t last = before > 0 ? before : std::numeric_limits<int64_t>::max();
    WriteArray(call.reply, "list", [&] {
        call.db.Each(
            messagesBefore,
            [&](const Row& row) {
                // Rows come in descending order, so after the loop this is the oldest id written.
                last = row.Number(0);
                WriteObject(call.reply, [&] { WriteMessage(call, room, row, call.reply); });
            },
            room.id, last, cleared, pageSize);
    });
    // Looks for anything older than the page that the player hasn't cleared. If the page is empty,
    // last is still the original bound and the answer is false.
    WriteProperty(call.reply, "hasMore", HasMessages(call, room.id, cleared, last));
    WriteProperty(call.reply, "lastRead", std::to_string(ReadMark(call, room)));
}

bool MarkAsRead(Call& call, const Room& room, int64_t message) {
    const int64_t newest =
        call.db.Find("SELECT max(id) FROM chatMessage WHERE channel = ?1", room.id).value_or(0);
    // The client may send an id that doesn't exist yet. Without this limit, a mark of 9000 in a
    // channel that ends at 50 would make the next messages count as read. An empty channel gives
    // 0, which changes nothing.
    message = std::min(message, newest);
    if (message <= ReadMark(call, room)) return false;
    // The comparison above is what keeps the mark from moving backwards, as StoreMark doesn't
    // check.
    StoreMark(call, room, message);
    Recount(call, room);
    return true;
}

void ForgetMessages(Call& call, const Room& room) {
    // Deletes no messages, because the partner still reads them. newest is 0 if everything was
    // cleared before, so max() keeps the old bound instead of showing old messages again. Recount
    // then sets newest and unread to 0 for this player.
    call.db.Run("UPDATE chatTalk SET cleared = max(newest, cleared) WHERE player = ?1 AND channel = ?2",
                call.player, room.id);
    Recount(call, room);
}

std::vector<int64_t> FindConversations(Call& call, bool onlyUntold) {
    std::vector<int64_t> partners;
    // The negated flag is the upper limit for isTold: 0 admits only untold conversations, 1 admits
    // both. The partner's id settles equal times, so the order is stable.
    call.db.Each(
        "SELECT partner FROM chatTalk WHERE player = ?1 AND isListed AND isTold <= ?2 "
        "ORDER BY unread > 0 DESC, time DESC, partner LIMIT ?3",
        [&](const Row& row) { partners.push_back(row.Number(0)); }, call.player, !onlyUntold,
        conversationsAtOnce);
    return partners;
}

bool Deliver(Call& call, int64_t partner) {
    call.db.Run("UPDATE chatTalk SET isTold = 1 WHERE player = ?1 AND partner = ?2", call.player, partner);
    // The condition and RETURNING make one statement both update and report: a row comes back only
    // if delivered was behind newest. A second call without new messages returns false.
    return call.db
        .Find(
            "UPDATE chatTalk SET delivered = newest WHERE player = ?1 AND partner = ?2 "
            "AND delivered < newest RETURNING partner",
            call.player, partner)
        .has_value();
}

void WriteConversation(Call& call, int64_t partner, JsonWriter& writer) {
    const Talk talk = ReadTalk(call, partner);
    const Room room{.id = talk.channel, .partner = partner};
    WriteObject(writer, [&] {
        WriteProperty(writer, "id", talk.channel);
        WriteProperty(writer, "t", talk.time);
        // newest itself is written below, so this only asks for messages between it and the
        // cleared ones.
        WriteProperty(writer, "hasMore", HasMessages(call, talk.channel, talk.cleared, talk.newest));
        WriteProperty(writer, "lastRead", std::to_string(talk.lastRead));
        WriteProperty(writer, "unreadCount", talk.unread);
        WriteObject(writer, "opponent", [&] {
            WriteProperty(writer, "id", std::to_string(partner));
            // The arguments are swapped to read the partner's row, which tells how far the partner
            // has read and received.
            call.db.Each(
                "SELECT lastRead, delivered FROM chatTalk WHERE player = ?1 AND partner = ?2",
                [&](const Row& row) {
                    WriteProperty(writer, "lastRead", std::to_string(row.Number(0)));
                    WriteProperty(writer, "lastDelivered", std::to_string(row.Number(1)));
                },
                partner, call.player);
        });
        // If newest is 0, no message matches and the array stays empty.
        WriteArray(writer, "messages", [&] {
            call.db.Each(
                messageById,
                [&](const Row& row) { WriteObject(writer, [&] { WriteMessage(call, room, row, writer); }); },
                talk.channel, talk.newest);
        });
    });
}

void WriteUnreadConversations(Call& call, JsonWriter& writer) {
    writer.Value(
        call.db
            .Find("SELECT count(*) FROM chatTalk WHERE player = ?1 AND isListed AND unread > 0", call.player)
            .value_or(0));
}

NewestInClan::NewestInClan(Call& call, const Room& room) {
    // Bounds the memory and the count in busy clans. The players' own messages take up places too.
    constexpr int32_t most = 999;
    call.db.Each(
        "SELECT id, player, time FROM chatMessage WHERE channel = ?1 ORDER BY id DESC LIMIT ?2",
        [&](const Row& row) {
            if (messages.empty()) time = row.Number(2);
            messages.push_back({row.Number(0), row.Number(1)});
        },
        room.id, most);
}

int64_t NewestInClan::CountUnread(Call& call, const Room& room) const {
    const int64_t mark = ReadMark(call, room);
    // The ids descend, hence greater(): this finds the first id that isn't above the mark. With 9,
    // 7, 5, 3 and mark 5 it stops at 5, and only 9 and 7 are counted, without the player's own.
    const auto firstRead = std::ranges::lower_bound(messages, mark, std::ranges::greater(), &Message::id);
    return std::count_if(messages.begin(), firstRead,
                         [&](const Message& message) { return message.author != call.player; });
}

void WriteRoomProfile(Call& call, const Room& room) {
    // Only clans need the messages. Callers with several readers should read them once and use the
    // other overload, as TellReaders does.
    WriteRoomProfile(call, room, room.clan == 0 ? NewestInClan() : NewestInClan(call, room));
}

// The call must be that of the reader, because counts and marks are looked up for its player.
// newest is only used for clans.
void WriteRoomProfile(Call& call, const Room& room, const NewestInClan& newest) {
    JsonWriter& writer = call.reply;
    WriteObject(writer, "profile", [&] {
        if (room.IsPrivate()) {
            writer.Name("unreadPrivateChannels");
            WriteUnreadConversations(call, writer);
            WriteArray(writer, "privateChannels", [&] { WriteConversation(call, room.partner, writer); });
        } else if (!room.IsMain()) {
            WriteObject(writer, "clan",
                        [&] { WriteProperty(writer, "unreadCount", newest.CountUnread(call, room)); });
            WriteObject(writer, "updateChannels", [&] {
                WriteProperty(writer, "id", room.id);
                WriteObject(writer, "messages", [&] {
                    // An empty channel has no newest time, so the current time is sent.
                    WriteProperty(writer, "t", newest.time.value_or(call.ServerTime()));
                    WriteProperty(writer, "lastRead", std::to_string(ReadMark(call, room)));
                });
            });
        }
    });
}

void WriteCards(Call& call, std::span<const int64_t> players) {
    WriteArray(call.reply, "otherProfiles", [&] {
        for (const int64_t player : players)
            WriteObject(call.reply, [&] { WriteCard(call, player, call.reply); });
    });
}

void TellReaders(Call& call, const Room& room, bool withPlayer) {
    if (room.IsMain()) return;
    const std::vector<int64_t> readers = Readers(call, room);
    // Turns the room around for the partner, whose own partner is the call's player. Without this,
    // the partner would be shown a conversation with themselves.
    const auto seenBy = [&](int64_t reader) {
        Room theirs = room;
        if (reader == room.partner) theirs.partner = call.player;
        return theirs;
    };
    // Update all marks before anybody is told about them.
    for (const int64_t reader : readers) {
        if (!room.IsPrivate()) break;
        // Deliver works on the call's player, so each reader needs a call of their own.
        Call theirs(call.world, reader);
        Deliver(theirs, seenBy(reader).partner);
    }
    // Read once and shared by all readers; only their marks and own messages differ.
    const NewestInClan newest = room.clan == 0 ? NewestInClan() : NewestInClan(call, room);
    for (const int64_t reader : readers) {
        if (reader == call.player && !withPlayer) continue;
        call.Tell(reader, "UpdateAccount", [&](Call& theirs) {
            WriteProperty(theirs.reply, "serverTime", theirs.ServerTime());
            const Room same = seenBy(reader);
            if (same.IsPrivate()) WriteCards(theirs, {{same.partner}});
            WriteRoomProfile(theirs, same, newest);
        });
    }
}

}  // namespace server
