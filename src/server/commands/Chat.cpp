/*
 * Carries out the chat commands of the client and writes what happens in other families into the
 * chat. A command finds its Room by the id in the request, changes it with functions such as Say
 * and Unsay, and then informs the others with TellReaders, while the player's own news usually
 * goes into the reply. Conversations also have a row for each of the two players in chatTalk, so
 * that one can hide or read them without changing the other's list. Hear takes in announcements,
 * and puts them into a conversation or the room of a clan.
 */
#include <unicode/uchar.h>

#include <algorithm>

#include "base/json/JsonDocument.h"
#include "base/text/Utf.h"
#include "server/commands/Accounts.h"
#include "server/commands/ChatRooms.h"
#include "server/commands/Chatter.h"
#include "server/commands/Families.h"

// The chat: a channel for all players, one for each clan, and conversations of two players.

namespace server {

using base::JsonWriter;

namespace {

constexpr int64_t maxBlocked = 100;

// Any role other than 0 counts as staff. An unknown player has none.
bool IsStaff(Call& call, int64_t player) {
    return call.db.Find("SELECT role FROM player WHERE id = ?1", player).value_or(0) != 0;
}

// Refuses the player's own id too, so nobody can block or ban themselves or open a conversation
// with themselves.
int64_t FindOther(Call& call, std::string_view key) {
    const auto player = FindPlayer(call, call.Text(key));
    if (!player || *player == call.player) Call::Refuse("There is no such other player");
    return *player;
}

// Whether the text has no visible letters.
bool IsBlank(std::string_view text) {
    // An empty text counts as blank as well, since all_of is true for no letters.
    return std::ranges::all_of(base::ToUtf32(text), [](char32_t letter) {
        const auto code = static_cast<UChar32>(letter);
        // Zero-width characters such as U+200B aren't white space, so they need the second test.
        // Otherwise a message could look empty and still be sent.
        return u_isUWhiteSpace(code) || u_hasBinaryProperty(code, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
    });
}

// The player who blocks is "by", which is the column "player" in the table. Swapping the two asks
// the opposite question.
bool IsBlocked(Call& call, int64_t player, int64_t by) {
    return call.db.Find("SELECT blocked FROM chatBlock WHERE player = ?1 AND blocked = ?2", by, player)
        .has_value();
}

// The end of the ban by the clock of ServerTime(), or 0 without one. Rows of old bans may stay, so
// callers have to compare the time.
int64_t BanTime(Call& call) {
    return call.db.Find("SELECT until FROM chatBan WHERE player = ?1", call.player).value_or(0);
}

// Checks a message, stores it and informs the readers. A ban only concerns the main channel, so a
// banned player can still write to the clan and in conversations.
void Send(Call& call, const Room& room) {
    const std::string text = ReadWritten(call, "message");
    if (IsBlank(text)) Call::Refuse("The message is blank");
    if (room.IsMain() && BanTime(call) > call.ServerTime())
        Call::Refuse("The player is banned from the chat");
    // Only a block by the partner matters here. Players can still write to someone they have
    // blocked themselves.
    if (room.IsPrivate() && IsBlocked(call, call.player, room.partner))
        Call::Refuse("The other player has blocked this one");
    CheckPace(call);
    // The message is stored as a JSON object, with the language setting of its author beside the
    // text.
    JsonWriter members;
    WriteObject(members, [&] {
        WriteProperty(members, "text", text);
        WriteProperty(members, "loc", PlayerLocale(call, call.player));
    });
    Say(call, room, {.author = call.player, .members = members.ToString()});
    // The player isn't told here, because the profile written below already brings the change in
    // the reply. It has to follow Say to include the new message.
    TellReaders(call, room, false);
    WriteRoomProfile(call, room);
}

// Authors can remove their messages only in conversations. In the other rooms it takes staff, even
// for a message of one's own.
void Remove(Call& call, const Room& room) {
    const int64_t message = call.Number("messageId");
    // The channel is part of the condition, so that the id of a message in another room finds
    // nothing.
    const auto author =
        call.db.Find("SELECT player FROM chatMessage WHERE id = ?1 AND channel = ?2", message, room.id);
    const bool isOwn = room.IsPrivate() && author == call.player;
    if (!author || (!isOwn && !IsStaff(call, call.player))) Call::Refuse("The player can't remove this");
    // Removing something as staff is logged, unlike removing an own message from a conversation.
    if (!isOwn) call.LogCommand();
    Unsay(call, room, message);
    // Unlike in Send, the player is told too, since nothing about the room is written into this
    // reply.
    TellReaders(call, room, true);
}

void ActInChannel(Call& call) {
    const Room room = FindRoom(call, call.Text("id"));
    // Each known action returns, so only an unknown one gets to the refusal at the end.
    const std::string action = call.Text("action");
    if (action == "LoadMore") return WritePage(call, room, call.Number("messageId"));
    if (action == "Send") return Send(call, room);
    if (action == "Remove") return Remove(call, room);
    Call::Refuse("There is no such action");
}

void ChannelMarkAsRead(Call& call) {
    const Room room = FindRoom(call, call.Text("id"));
    const bool isNew = MarkAsRead(call, room, call.Number("lastRead"));
    // The partner is shown whether messages were read, but needs no push if the mark didn't move.
    if (isNew && room.IsPrivate()) TellReaders(call, room, false);
    WriteRoomProfile(call, room);
}

// Writes serverTime and otherProfiles, which the client expects in these replies as in an account.
void WriteConversations(Call& call, std::span<const int64_t> partners) {
    WriteProperty(call.reply, "serverTime", call.ServerTime());
    WriteCards(call, partners);
}

void ChannelOpen(Call& call) {
    const int64_t partner = FindOther(call, "uid");
    const Room room = OpenConversation(call, partner);
    // Brings back a conversation that was hidden by ChannelUnsubscribe. OpenConversation has to
    // come first, because the update needs an existing row.
    call.db.Run("UPDATE chatTalk SET isListed = 1 WHERE player = ?1 AND partner = ?2", call.player, partner);
    // Opening a conversation counts as receiving its messages, so this comes before the unread
    // count and the conversation are written.
    Deliver(call, partner);
    WriteConversations(call, {{partner}});
    WriteObject(call.reply, "profile", [&] {
        call.reply.Name("unreadPrivateChannels");
        WriteUnreadConversations(call, call.reply);
    });
    call.reply.Name("channel");
    WriteConversation(call, partner, call.reply);
}

// For commands that only make sense with a partner. The main channel and clan rooms are refused,
// as their rooms have no row in chatTalk to change.
Room FindConversation(Call& call) {
    Room room = FindRoom(call, call.Text("id"));
    if (!room.IsPrivate()) Call::Refuse("This is no conversation");
    return room;
}

void ChannelClear(Call& call) {
    const Room room = FindConversation(call);
    ForgetMessages(call, room);
    WriteRoomProfile(call, room);
}

// Hides a conversation until its next message.
void ChannelUnsubscribe(Call& call) {
    const Room room = FindConversation(call);
    // Changes only the player's own row, so the partner's list still shows the conversation.
    call.db.Run("UPDATE chatTalk SET isListed = 0 WHERE player = ?1 AND partner = ?2", call.player,
                room.partner);
    // The client ignores the reply, so push the unread count. It is only shown together with privateChannels.
    call.Tell(call.player, "UpdateAccount", [](Call& theirs) {
        WriteProperty(theirs.reply, "serverTime", theirs.ServerTime());
        WriteObject(theirs.reply, "profile", [&] {
            theirs.reply.Name("unreadPrivateChannels");
            WriteUnreadConversations(theirs, theirs.reply);
            WriteArray(theirs.reply, "privateChannels", [] {});
        });
    });
}

// Marks the messages as delivered, and pushes the new check marks to the partner.
void DeliverAndTell(Call& call, int64_t partner) {
    // Deliver has to come first in the condition, because the messages must be marked even if the
    // partner is offline. The partner then sees the marks later without a push.
    if (!Deliver(call, partner) || !call.world.isOnline(partner)) return;
    call.Tell(partner, "UpdateAccount", [&](Call& theirs) {
        WriteProperty(theirs.reply, "serverTime", theirs.ServerTime());
        // Opened from the partner's side, so that the profile is the one the partner should see.
        WriteRoomProfile(theirs, OpenConversation(theirs, call.player));
    });
}

// Writing a conversation counts as delivering its messages, so reading the account also changes
// rows and may push to the partners.
void WriteConversationList(Call& call, JsonWriter& writer, std::span<const int64_t> partners) {
    writer.StartArray();
    for (const int64_t partner : partners) {
        DeliverAndTell(call, partner);
        WriteConversation(call, partner, writer);
    }
    writer.EndArray();
}

// Asks for the conversations that are left over after those already written, so the result depends
// on when it is called.
void WriteHasMore(Call& call, JsonWriter& writer) { writer.Value(!FindConversations(call, true).empty()); }

void LoadMorePrivateChannels(Call& call) {
    // Found once and kept, because the conversations no longer count as "more" when they have been
    // written. WriteHasMore below asks again, and so learns whether still others are left.
    const std::vector<int64_t> partners = FindConversations(call, true);
    WriteConversations(call, partners);
    WriteObject(call.reply, "profile", [&] {
        call.reply.Name("privateChannels");
        WriteConversationList(call, call.reply, partners);
        call.reply.Name("hasMorePrivateChannels");
        WriteHasMore(call, call.reply);
    });
}

// At log-in the client knows no conversations yet, so mark them all as untold.
void WritePrivateChannels(Call& call, JsonWriter& writer) {
    if (call.isLogIn) call.db.Run("UPDATE chatTalk SET isTold = 0 WHERE player = ?1 AND isTold", call.player);
    WriteConversationList(call, writer, FindConversations(call));
}

// Returns the players in the order in which they were blocked.
std::vector<int64_t> Blocked(Call& call) {
    std::vector<int64_t> players;
    call.db.Each(
        "SELECT blocked FROM chatBlock WHERE player = ?1 ORDER BY rowid",
        [&](const Row& row) { players.push_back(row.Number(0)); }, call.player);
    return players;
}

void BanlistAdd(Call& call) {
    const int64_t other = FindOther(call, "profile");
    // With 100 players on the list, the next one is refused.
    if (std::ssize(Blocked(call)) >= maxBlocked) Call::Refuse("The player blocks too many already");
    // Blocking a player twice leaves the first row as it is.
    call.db.Run("INSERT OR IGNORE INTO chatBlock (player, blocked) VALUES (?1, ?2)", call.player, other);
    // If the players only met in the main channel, the client doesn't have the blocked player's card yet.
    WriteCards(call, {{other}});
    call.Changed("banlist");
}

void BanlistRemove(Call& call) {
    // A player who isn't on the list is no error. The command then just sends the same list again.
    call.db.Run("DELETE FROM chatBlock WHERE player = ?1 AND blocked = ?2", call.player,
                FindOther(call, "profile"));
    call.Changed("banlist");
}

void WriteBanlist(Call& call, JsonWriter& writer) {
    writer.StartArray();
    for (const int64_t player : Blocked(call)) writer.Value(std::to_string(player));
    writer.EndArray();
}

// Removes the message, bans its author and announces the ban. All checks come before the first
// change, and the message serves as proof that the right player is banned.
void BanUserChat(Call& call) {
    // The length of a ban, by its reason: spam, fraud, insults, illegal content.
    constexpr int64_t hour = 3'600'000;
    // In milliseconds. The client counts reasons from 1, so type 2 is the second entry, a ban of
    // 24 hours.
    constexpr int64_t spans[] = {hour, 24 * hour, 72 * hour, 720 * hour};
    const int64_t reason = call.Number("type");
    if (reason < 1 || reason > std::ssize(spans)) Call::Refuse("There is no such reason");
    const int64_t banned = FindOther(call, "idProfile");
    if (IsStaff(call, banned)) Call::Refuse("Staff can't be banned");
    std::optional<int64_t> message;
    std::string channel;
    // The message must be by the player who is to be banned. The request doesn't name its channel,
    // so that is read here too. The id comes as text, and one that is no number is cast to 0,
    // which no message has.
    call.db.Each(
        "SELECT id, channel FROM chatMessage WHERE id = CAST(?1 AS INTEGER) AND player = ?2",
        [&](const Row& row) {
            message = row.Number(0);
            channel = row.Text(1);
        },
        call.Text("idMessage"), banned);
    if (!message) Call::Refuse("The player hasn't written this");
    const Room room = FindRoom(call, channel);
    Unsay(call, room, *message);
    TellReaders(call, room, true);

    const int64_t until = call.ServerTime() + spans[reason - 1];
    // Keep an earlier ban if it lasts longer.
    call.db.Run(
        "INSERT INTO chatBan (player, until) VALUES (?1, ?2) "
        "ON CONFLICT (player) DO UPDATE SET until = max(until, excluded.until)",
        banned, until);
    // Lets the client of the banned player know the end of the ban.
    call.TellChanges(banned, {"banTime"});
    JsonWriter members;
    WriteObject(members, [&] { WriteProperty(members, "banTime", until); });
    // Always goes to the main channel, wherever the message was, because that is where the ban
    // holds. The author of the event is the banned player, not the moderator.
    Say(call, FindRoom(call, "m"), {.type = "BanUser", .author = banned, .members = members.ToString()});
}

// Lists only the shared channels. Conversations reach the client as privateChannels.
void WriteChannels(Call& call, JsonWriter& writer) {
    writer.StartArray();
    writer.Value("m");
    if (const auto clan = call.db.Find("SELECT clan FROM player WHERE id = ?1", call.player))
        writer.Value(ClanRoom(*clan).id);
    writer.EndArray();
}

// For the player of this call, the change is noted with Changed. Others need a push, and only if
// they are online.
void TellChannels(Call& call, int64_t player) {
    if (player == call.player) return call.Changed("channels");
    if (call.world.isOnline(player)) call.TellChanges(player, {"channels"});
}

// Updates the channels of players who join or leave a clan. For new members, older messages count as read.
void FollowMember(Call& call, const Announcement& announcement, int64_t member) {
    if (announcement.type == "CJoin") {
        // A returning member may have an old mark, which is replaced. In a channel without
        // messages the mark is 0.
        call.db.Run(
            "INSERT OR REPLACE INTO chatMark (player, channel, lastRead) "
            "SELECT ?1, ?2, coalesce(max(id), 0) FROM chatMessage WHERE channel = ?2",
            member, ClanRoom(announcement.clan).id);
        TellChannels(call, member);
    } else if (announcement.type == "CLeave") {
        TellChannels(call, member);
    }
}

// Writes the announcement of another family into the chat.
void Hear(Call& call, const Announcement& announcement) {
    const base::JsonDocument document(announcement.members);
    Said said{.type = announcement.type, .author = call.player};
    JsonWriter members;
    WriteObject(members, [&] {
        for (const auto [name, value] : document.Root().Members()) {
            // This id becomes the author of the message below, so it isn't repeated among the
            // members.
            if (name == "profileId") continue;
            members.Name(name);
            CopyValue(members, value);
        }
    });
    said.members = members.ToString();
    // Without a profileId, the player of this call stays the author. An id that belongs to nobody
    // gives 0.
    GetStringValueAnyway(document.Root(), "profileId",
                         [&](std::string_view id) { said.author = FindPlayer(call, id).value_or(0); });

    // An announcement with a receiver goes only into the conversation with that player, even if it
    // also names a clan.
    if (announcement.receiver != 0) {
        // Returns instead of refusing, so that the command behind the announcement still succeeds
        // when the receiver has blocked the player.
        if (announcement.receiver == call.player || IsBlocked(call, call.player, announcement.receiver))
            return;
        const Room room = OpenConversation(call, announcement.receiver);
        Say(call, room, said);
        return TellReaders(call, room, true);
    }
    // With neither a receiver nor a clan, there is no room to write to.
    if (announcement.clan == 0) return;
    // Must come before Say: the mark of a new member is set to the newest message so far, and the
    // message about joining should come after it.
    FollowMember(call, announcement, said.author);
    // The announcement may concern a second player, who gets a new list of channels whatever its
    // type is.
    GetStringValue(document.Root(), "targetProfileId", [&](std::string_view id) {
        if (const auto target = FindPlayer(call, id)) TellChannels(call, *target);
    });
    const Room room = ClanRoom(announcement.clan);
    Say(call, room, said);
    // The player who leaves isn't told: they have no clan any more when the message arrives.
    TellReaders(call, room, announcement.type != "CLeave");
}

// Adds the players who appear in the block list and the listed conversations, because the client
// gets only their ids there and needs their cards as well.
void Know(Call& call, std::set<int64_t>& players) {
    for (const auto& some : {Blocked(call), FindConversations(call)})
        players.insert(some.begin(), some.end());
}

}  // namespace

// In chatTalk, newest and unread repeat what could be counted in chatMessage. Code that adds,
// removes or hides messages has to keep them in step, by the rules of the last statement in the
// schema: only messages after "cleared" count, and as unread only those of the partner after
// "lastRead".
const Family chat{
    .name = "chat",
    .schema =
        {// "player" is the author, or the player whom an event is about.
         "CREATE TABLE chatMessage (id INTEGER PRIMARY KEY AUTOINCREMENT, channel TEXT NOT NULL, "
         "player INTEGER NOT NULL, time INTEGER NOT NULL, type TEXT NOT NULL, members TEXT NOT NULL)",
         "CREATE INDEX chatMessageOfChannel ON chatMessage (channel)",
         "CREATE INDEX chatMessageOfPlayer ON chatMessage (player)",
         // Two rows for each conversation: one per player, from whom messages up to "cleared" are hidden.
         "CREATE TABLE chatTalk (player INTEGER NOT NULL, partner INTEGER NOT NULL, channel TEXT NOT NULL, "
         "time INTEGER NOT NULL, newest INTEGER NOT NULL DEFAULT 0, lastRead INTEGER NOT NULL DEFAULT 0, "
         "delivered INTEGER NOT NULL DEFAULT 0, cleared INTEGER NOT NULL DEFAULT 0, "
         "unread INTEGER NOT NULL DEFAULT 0, isListed INTEGER NOT NULL DEFAULT 0, "
         "isTold INTEGER NOT NULL DEFAULT 0, PRIMARY KEY (player, partner))",
         "CREATE UNIQUE INDEX chatTalkOfChannel ON chatTalk (channel, player)",
         "CREATE INDEX chatTalkOfPartner ON chatTalk (partner)",
         "CREATE TABLE chatMark (player INTEGER NOT NULL, channel TEXT NOT NULL, lastRead INTEGER NOT NULL, "
         "PRIMARY KEY (player, channel))",
         "CREATE TABLE chatBlock (player INTEGER NOT NULL, blocked INTEGER NOT NULL, "
         "PRIMARY KEY (player, blocked))",
         "CREATE INDEX chatBlockOfBlocked ON chatBlock (blocked)",
         "CREATE TABLE chatBan (player INTEGER PRIMARY KEY, until INTEGER NOT NULL)",
         // Deleting an account deletes its conversations for both players.
         "CREATE TRIGGER chatForget AFTER DELETE ON player BEGIN "
         "DELETE FROM chatMessage WHERE channel IN (SELECT channel FROM chatTalk WHERE partner = old.id); "
         "DELETE FROM chatTalk WHERE partner = old.id; "
         "DELETE FROM chatBlock WHERE blocked = old.id; END",
         // When players have written recently, for CheckPace().
         "CREATE TABLE chatPace (player INTEGER NOT NULL, time INTEGER NOT NULL)",
         "CREATE INDEX chatPaceOfPlayer ON chatPace (player)",
         // Older versions didn't count invitations as unread, so players never saw them.
         "UPDATE chatTalk SET newest = (SELECT coalesce(max(id), 0) FROM chatMessage m "
         "WHERE m.channel = chatTalk.channel AND id > cleared), "
         "unread = (SELECT count(*) FROM chatMessage m WHERE m.channel = chatTalk.channel "
         "AND id > max(lastRead, cleared) AND m.player != chatTalk.player) "
         "WHERE channel IN (SELECT channel FROM chatMessage WHERE type = 'CInvite')"},
    .members = {{"channels", WriteChannels},
                {"banlist", WriteBanlist},
                {"banTime", [](Call& call, JsonWriter& writer) { writer.Value(BanTime(call)); }},
                {"unreadPrivateChannels", WriteUnreadConversations},
                {"privateChannels", WritePrivateChannels},
                // Must follow privateChannels: conversations written there no longer count as "more".
                {"hasMorePrivateChannels", WriteHasMore}},
    .commands = {{"Channel", ActInChannel},
                 {"ChannelMarkAsRead", ChannelMarkAsRead},
                 {"ChannelOpen", ChannelOpen},
                 {"ChannelClear", ChannelClear},
                 {"ChannelUnsubscribe", ChannelUnsubscribe},
                 {"LoadMorePrivateChannels", LoadMorePrivateChannels},
                 {"BanlistAdd", BanlistAdd},
                 {"BanlistRemove", BanlistRemove},
                 {"BanUserChat", BanUserChat, Role::Moderator}},
    .orders = {{"chatter CHANNEL COUNT",
                "write messages of the server's own players to the channel m or c_CLAN", Chatter}},
    .hear = Hear,
    .knows = Know,
};

}  // namespace server
