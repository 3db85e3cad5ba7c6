#pragma once

#include <set>
#include <span>
#include <string_view>
#include <vector>

#include "battle/levels/GameType.h"
#include "server/Call.h"

namespace server {

struct Setup;

// Moderators may remove chat messages and ban players from the chat. Administrators may do everything.
enum class Role { Anybody, Player, Moderator, Administrator };

// A family of commands, with its tables, its members of the account, and its callbacks. README.md tells how
// to add one.
struct Family {
    struct Member {
        std::string_view name;
        // Writes the value of the named member.
        void (*write)(Call& call, base::JsonWriter& writer);
        // Whether the member is written; null for always.
        bool (*exists)(Call& call) = nullptr;
    };
    struct Command {
        std::string_view name;
        void (*run)(Call& call);
        Role role = Role::Player;
    };
    struct Mode {
        battle::GameType type{};
        // Returns the data for battles of the quest. Refuses a quest that the player may not fight.
        Setup (*prepare)(Call& call, const std::string& quest) = nullptr;
    };

    // A line that the server's owner types into its console.
    struct Order {
        // Name and arguments: "role PLAYER 0|1|2". If PLAYER comes first, run() gets a call of that player,
        // and their new state is pushed to them. If the last argument ends with "...", more may follow.
        std::string_view form;
        std::string_view meaning;
        // Gets the arguments without PLAYER, and returns the text to print.
        std::string (*run)(Call& call, std::span<const std::string> arguments);
    };
    // Something that the console order "give" can give.
    struct Present {
        // Name and arguments: "hero NAME LEVEL".
        std::string_view form;
        void (*give)(Call& call, std::span<const std::string> arguments);
    };

    std::string_view name;
    // SQL steps that create and migrate the tables. Never change an existing step; add another one.
    std::vector<const char*> schema{};
    // Members of the player's profile, and of the account document around it.
    std::vector<Member> members{};
    std::vector<Member> document{};
    // Members that other players see: "card" in lists, and both in the full profile. "info" overrides "card".
    std::vector<Member> card{};
    std::vector<Member> info{};
    std::vector<Command> commands{};
    std::vector<Mode> modes{};
    std::vector<Order> orders{};
    std::vector<Present> presents{};
    // Called once, when the server starts.
    void (*start)(Call& call) = nullptr;
    // Called for a new player.
    void (*join)(Call& call) = nullptr;
    // Called before a player's whole profile is written. On a new day it pays unclaimed rewards, so that the
    // money in the profile includes them.
    void (*beginDay)(Call& call) = nullptr;
    // Called when a player comes online or goes offline, but not when they only switch devices.
    void (*enter)(Call& call) = nullptr;
    void (*leave)(Call& call) = nullptr;
    // Called once a second, even while nobody is online. The call has no player.
    void (*tick)(Call& call) = nullptr;
    void (*count)(Call& call, Deed deed, int64_t count) = nullptr;
    void (*hear)(Call& call, const Announcement& announcement) = nullptr;
    // Adds players to whom the profile refers by id. Their "card" members are sent along at log-in.
    void (*knows)(Call& call, std::set<int64_t>& players) = nullptr;
};

// All families, in the order in which they write the profile and hear of deeds.
std::span<const Family* const> Families();

const Family::Command* FindCommand(const World& world, std::string_view name);
const Family::Mode* FindMode(const World& world, battle::GameType type);
const Family::Order* FindOrder(const World& world, std::string_view name);
const Family::Present* FindPresent(const World& world, std::string_view name);
bool HasMember(const World& world, std::string_view name);
// Returns the help text for all console orders.
std::string DescribeOrders(std::span<const Family* const> families = Families());
// Parses a whole number from 0 to "most", and refuses anything else.
int32_t ToNumber(std::string_view word, int32_t most);
// Parses a row's id, which clients send as text. Returns 0 for anything else.
int64_t ToId(std::string_view text);
// Implements Family::Present::give for forms like "gold AMOUNT".
template <void (*Give)(Call& call, int32_t amount)>
void GiveAmount(Call& call, std::span<const std::string> arguments) {
    constexpr int32_t most = 1'000'000'000;
    Give(call, ToNumber(arguments[0], most));
}
// Throws if two families give a command, member or order the same name: only the first would be found.
void CheckNames(std::span<const Family* const> families);
// Runs the schema steps that the database lacks.
void PrepareTables(const World& world);

// Writes the whole account into the reply if isDocument is set, otherwise the changed members of the profile.
void WriteAccount(Call& call);
// Writes the value of one member of the profile.
void WriteMember(Call& call, base::JsonWriter& writer, std::string_view name);
// Writes the changed members of the profile into an open object.
void WriteChanges(Call& call, base::JsonWriter& writer);

// These two write what others see of a player into an open object. Rankings, searches and lists use the card,
// which has no heroes.
void WriteCard(Call& call, int64_t player, base::JsonWriter& writer);
void WriteFullProfile(Call& call, int64_t player, base::JsonWriter& writer);
// Writes one member of the full profile of the call's player.
void WriteInfo(Call& call, std::string_view member, base::JsonWriter& writer);

// ---- Helpers shared by several families.

struct LevelUp {
    int32_t level = 0;
    int32_t gold = 0;
    int32_t gems = 0;

    void Write(base::JsonWriter& writer) const;
};
// Gives money, experience and the rewards of new levels. The caller has to report the returned level-up. With
// a reason, the whole reward is logged. Without one, only gems are logged, with World::task as the reason.
std::optional<LevelUp> Grant(Call& call, const Money& reward, std::string_view reason = {});
// Like Grant(), but pushes NewLevel by itself.
void Pay(Call& call, const Money& reward, std::string_view reason = {});
void LogReward(Call& call, std::string_view reward, std::string_view reason);
// Returns text like "30 gold, 4 gems".
std::string Describe(const Money& money);
// Takes the price, or refuses if the player can't pay. Logs gems with the reason, by default World::task.
void Charge(Call& call, const Price& price, std::string_view reason = {});
void WriteMoney(base::JsonWriter& writer, const Money& money);
void WritePrice(base::JsonWriter& writer, std::string_view key, const Price& price);
void WritePrice(base::JsonWriter& writer, const Price& price);
// Copies the members of a JSON object, given as text, into an open object.
void WriteMembers(base::JsonWriter& writer, std::string_view object);

}  // namespace server
