#pragma once

#include <set>
#include <span>
#include <string_view>
#include <vector>

#include "battle/levels/GameType.h"
#include "server/Call.h"

namespace server {

struct Setup;

// Moderators keep the chat clean. Administrators may do all that they may.
enum class Role { Anybody, Player, Moderator, Administrator };

// A family of commands, with all that belongs to it. A new one is a file in commands/ and a line in
// Families().
struct Family {
    struct Member {
        std::string_view name;
        // Writes the value of the named member.
        void (*write)(Call& call, base::JsonWriter& writer);
        // Where there may be none.
        bool (*exists)(Call& call) = nullptr;
    };
    struct Command {
        std::string_view name;
        void (*run)(Call& call);
        Role role = Role::Player;
    };
    struct Mode {
        battle::GameType type{};
        // What the battles for a quest are built from. Refuses what the player may not fight.
        Setup (*prepare)(Call& call, const std::string& quest) = nullptr;
    };

    // What the server's owner types.
    struct Order {
        // With its arguments: "role PLAYER 0|1|2". A PLAYER that comes first is who the call is about; he is
        // told his new state. Behind "..." there may be more.
        std::string_view form;
        std::string_view meaning;
        // Gets the other arguments, and returns what is to be printed.
        std::string (*run)(Call& call, std::span<const std::string> arguments);
    };
    // What the order "give" can give.
    struct Present {
        // With its arguments: "hero NAME LEVEL".
        std::string_view form;
        void (*give)(Call& call, std::span<const std::string> arguments);
    };

    std::string_view name;
    // Steps that make its tables. They stay as they are: a later one alters.
    std::vector<const char*> schema{};
    // Of the player's profile, and of the document around it.
    std::vector<Member> members{};
    std::vector<Member> document{};
    // What others see of a player: on his card, and besides or in its place in his full profile.
    std::vector<Member> card{};
    std::vector<Member> info{};
    std::vector<Command> commands{};
    std::vector<Mode> modes{};
    std::vector<Order> orders{};
    std::vector<Present> presents{};
    // Once, when the server has started.
    void (*start)(Call& call) = nullptr;
    // A new player has come.
    void (*join)(Call& call) = nullptr;
    // Before a player is told all that he has. If his day has turned since, what he earned and didn't take is
    // paid now: his money is written first.
    void (*beginDay)(Call& call) = nullptr;
    // A player comes online, or has gone. Who only changes his device does neither.
    void (*enter)(Call& call) = nullptr;
    void (*leave)(Call& call) = nullptr;
    // Once a second, for nobody in particular, also while nobody is online.
    void (*tick)(Call& call) = nullptr;
    void (*count)(Call& call, Deed deed, int64_t count) = nullptr;
    void (*hear)(Call& call, const Announcement& announcement) = nullptr;
    // Adds players whom the player's client meets by their ids alone: it gets their cards at the log-in.
    void (*knows)(Call& call, std::set<int64_t>& players) = nullptr;
};

// In the order in which profiles are written and deeds told.
std::span<const Family* const> Families();

const Family::Command* FindCommand(const World& world, std::string_view name);
const Family::Mode* FindMode(const World& world, battle::GameType type);
const Family::Order* FindOrder(const World& world, std::string_view name);
const Family::Present* FindPresent(const World& world, std::string_view name);
bool HasMember(const World& world, std::string_view name);
// A line for each order, for people.
std::string DescribeOrders(std::span<const Family* const> families = Families());
// Refuses what is no whole number from 0 to the most.
int32_t ToNumber(std::string_view word, int32_t most);
// The number of a row, as the client writes it in texts; 0 for what is none.
int64_t ToId(std::string_view text);
// A present that is a "gold AMOUNT".
template <void (*Give)(Call& call, int32_t amount)>
void GiveAmount(Call& call, std::span<const std::string> arguments) {
    constexpr int32_t most = 1'000'000'000;
    Give(call, ToNumber(arguments[0], most));
}
// Throws when two families claim the same name: one of them would never be asked.
void CheckNames(std::span<const Family* const> families);
// Makes what the database lacks yet.
void PrepareTables(const World& world);

// Writes the whole account into the call's reply, or what has changed of the profile.
void WriteAccount(Call& call);
// Writes the value of one member of the profile.
void WriteMember(Call& call, base::JsonWriter& writer, std::string_view name);
// Writes the members of the profile that have changed into an object that is open.
void WriteChanges(Call& call, base::JsonWriter& writer);

// Writes what others see of a player into an object that is open: in rankings, searches and lists the card,
// which has no heroes.
void WriteCard(Call& call, int64_t player, base::JsonWriter& writer);
void WriteFullProfile(Call& call, int64_t player, base::JsonWriter& writer);
// One member of the full profile of the call's player.
void WriteInfo(Call& call, std::string_view member, base::JsonWriter& writer);

// What several families use.

struct LevelUp {
    int32_t level = 0;
    int32_t gold = 0;
    int32_t gems = 0;

    void Write(base::JsonWriter& writer) const;
};
// Gives money and experience, and what new levels bring. Whoever answers with the level tells it himself.
std::optional<LevelUp> Grant(Call& call, const Money& reward);
// The same, and a new level is pushed.
void Pay(Call& call, const Money& reward);
// And the log tells why.
void Pay(Call& call, const Money& reward, std::string_view reason);
void LogReward(const Call& call, std::string_view reward, std::string_view reason);
// "30 gold, 4 gems"
std::string Describe(const Money& money);
// Refuses when the player can't pay.
void Charge(Call& call, const Price& price);
void WriteMoney(base::JsonWriter& writer, const Money& money);
void WritePrice(base::JsonWriter& writer, std::string_view key, const Price& price);
void WritePrice(base::JsonWriter& writer, const Price& price);
// Writes the members of an object, given as text, into one that is open.
void WriteMembers(base::JsonWriter& writer, std::string_view object);

}  // namespace server
