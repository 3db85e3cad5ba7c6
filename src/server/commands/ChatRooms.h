#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "server/Family.h"

// What is said in the chat, who reads it, and what each of them has read.

namespace server {

// Where players write: all of them in "m", a clan in "c_" with its id, and two of them in a conversation.
struct Room {
    std::string id;
    int64_t clan = 0;
    // Of a conversation, as the call's player sees it.
    int64_t partner = 0;

    bool IsMain() const { return clan == 0 && partner == 0; }
    bool IsPrivate() const { return partner != 0; }
};
// Refuses a room that the player doesn't read.
Room FindRoom(Call& call, std::string_view id);
Room ClanRoom(int64_t clan);
// Makes the conversation for both when there is none. The partner sees it with its first message.
Room OpenConversation(Call& call, int64_t partner);

// Before others read of a player what he can repeat at will: ten messages in ten seconds, and the next is
// refused. Who removes one has said it all the same.
void CheckPace(Call& call);

struct Said {
    // The client's name for it.
    std::string_view type = "Msg";
    // Whom it is about; nobody for 0.
    int64_t author = 0;
    // The members that belong to the type, as an object.
    std::string members = "{}";
    // Now, if none is named.
    std::optional<int64_t> time = std::nullopt;
};
// These two push to all who read the room. Their counts and marks have changed then, too: TellReaders.
void Say(Call& call, const Room& room, const Said& said);
void Unsay(Call& call, const Room& room, int64_t message);
// The player may find his own in the reply.
void TellReaders(Call& call, const Room& room, bool withPlayer);

// The end of a clan's talk: read once, it tells each member how much of it he hasn't seen.
class NewestInClan {
public:
    NewestInClan() = default;
    NewestInClan(Call& call, const Room& room);

    int64_t CountUnread(Call& call, const Room& room) const;

    // Of the last one.
    std::optional<int64_t> time;

private:
    struct Message {
        int64_t id, author;
    };
    std::vector<Message> messages;  // the newest first
};

// The profile with what changes in a room for the player. Nothing else of it may have changed.
void WriteRoomProfile(Call& call, const Room& room);
void WriteRoomProfile(Call& call, const Room& room, const NewestInClan& newest);

// Into the reply: the 30 messages before one, or the newest for 0.
void WritePage(Call& call, const Room& room, int64_t before);
// Never backwards. Whether it changed anything.
bool MarkAsRead(Call& call, const Room& room, int64_t message);
// Empties the player's own copy of a conversation.
void ForgetMessages(Call& call, const Room& room);

// The partners of the first 20 conversations: those with unread messages first, then the newest.
std::vector<int64_t> FindConversations(Call& call, bool onlyUntold = false);
// With its newest message alone: else the accounts of those who write much would be too long to send.
void WriteConversation(Call& call, int64_t partner, base::JsonWriter& writer);
void WriteUnreadConversations(Call& call, base::JsonWriter& writer);
// The client knows the conversation from now on. Whether a message in it was new to him.
bool Deliver(Call& call, int64_t partner);
void WriteCards(Call& call, std::span<const int64_t> players);

}  // namespace server
