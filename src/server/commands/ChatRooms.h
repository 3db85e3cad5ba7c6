#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "server/Family.h"

// The chat's channels, their messages, and what each reader has seen of them.

namespace server {

// A channel of the chat: "m" for all players, "c_" and an id for a clan, or a conversation of two players.
struct Room {
    std::string id;
    int64_t clan = 0;
    // In a conversation, the player whom the call's player talks to; otherwise 0.
    int64_t partner = 0;

    bool IsMain() const { return clan == 0 && partner == 0; }
    bool IsPrivate() const { return partner != 0; }
};
// Finds a room by its id. Refuses one that the player can't read.
Room FindRoom(Call& call, std::string_view id);
Room ClanRoom(int64_t clan);
// Creates the conversation for both players if there is none. The partner sees it from the first message on.
Room OpenConversation(Call& call, int64_t partner);

// Refuses more than ten messages in ten seconds, including removed ones. Call it in all commands by which a
// player could flood others with messages.
void CheckPace(Call& call);

struct Said {
    // The client's name for the type of message.
    std::string_view type = "Msg";
    // The author, or the player whom an event is about; 0 for none.
    int64_t author = 0;
    // Further members, depending on the type, as a JSON object.
    std::string members = "{}";
    // The current time by default.
    std::optional<int64_t> time = std::nullopt;
};
// These two add and remove a message, and push that to the room's readers. Call TellReaders() for new counts.
void Say(Call& call, const Room& room, const Said& said);
void Unsay(Call& call, const Room& room, int64_t message);
// Pushes unread counts and read marks to the room's readers. withPlayer includes the call's player.
void TellReaders(Call& call, const Room& room, bool withPlayer);

// The newest messages of a clan's channel, read once to count the unread ones for every member.
class NewestInClan {
public:
    NewestInClan() = default;
    NewestInClan(Call& call, const Room& room);

    int64_t CountUnread(Call& call, const Room& room) const;

    // The time of the newest message.
    std::optional<int64_t> time;

private:
    struct Message {
        int64_t id, author;
    };
    std::vector<Message> messages;  // the newest first
};

// Writes the unread count and read mark of a room as the reply's "profile", which may occur only once.
void WriteRoomProfile(Call& call, const Room& room);
void WriteRoomProfile(Call& call, const Room& room, const NewestInClan& newest);

// Writes the 30 messages before this one into the reply, or the newest 30 if "before" is 0.
void WritePage(Call& call, const Room& room, int64_t before);
// Moves the player's read mark, but never backwards. Returns whether it has changed.
bool MarkAsRead(Call& call, const Room& room, int64_t message);
// Empties the player's own copy of a conversation.
void ForgetMessages(Call& call, const Room& room);

// The partners of the first 20 conversations: those with unread messages first, then the newest.
std::vector<int64_t> FindConversations(Call& call, bool onlyUntold = false);
// Writes a conversation with only its newest message. With all of them, some accounts would be too long.
void WriteConversation(Call& call, int64_t partner, base::JsonWriter& writer);
void WriteUnreadConversations(Call& call, base::JsonWriter& writer);
// Marks the conversation as known to the client. Returns whether it had undelivered messages.
bool Deliver(Call& call, int64_t partner);
void WriteCards(Call& call, std::span<const int64_t> players);

}  // namespace server
