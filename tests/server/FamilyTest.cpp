/*
 * Adds a family of commands named "rooms" to the server's own families and checks what the server
 * does with each part of it: commands, orders, presents, profile members, cards, announcements,
 * ticks and the database schema. Two players on an in-memory server send JSON requests, and what
 * the server pushes to them is collected and compared as text. The clock stands still at a time
 * that the tests move, so times in the replies are exact. Other tests cover the log, roles,
 * chests, mistakes in a family's definition and the turn of the day.
 */
#include "server/Family.h"

#include <set>

#include "base/diagnostics/Log.h"
#include "server/Player.h"
#include "server/commands/Accounts.h"
#include "server/commands/Chests.h"

namespace server {
namespace {

using base::JsonWriter;

// A family of commands that uses everything a family can: rooms whose members are told about each other.

std::optional<std::string> RoomOf(Call& call) {
    // The player is the table's primary key, so there is at most one room. Without a row the
    // result is empty.
    return call.db.Find<std::string>("SELECT name FROM room WHERE player = ?1", call.player);
}

// Calls tell with the id of each player in the same room except the caller, in the order of the
// ids, which keeps the expected texts of the tests stable. The room is looked up at the time of
// the call, so a command that changes the room has to do so first.
template <class Tell>
void ForOthers(Call& call, const Tell& tell) {
    call.db.Each(
        "SELECT player FROM room WHERE name = ?1 AND player != ?2 ORDER BY player",
        [&](const Row& row) { tell(row.Number(0)); }, RoomOf(call).value_or(""), call.player);
}

// The room lists its members, so the others receive it again.
void RoomEnter(Call& call) {
    // Replacing the row moves a player who is already in a room, and entering the same room again
    // renews its 60 seconds.
    call.db.Run("INSERT OR REPLACE INTO room (player, name, until) VALUES (?1, ?2, ?3)", call.player,
                call.Text("room"), call.Now() + 60'000);
    call.Changed("room");
    // The row is already written here, so the others found are those of the new room.
    ForOthers(call, [&](int64_t member) { call.TellChanges(member, {"room"}); });
}

// Each payment runs in the receiving member's own call, so the gold and experience go to that
// member and not to the one who shares.
void RoomShare(Call& call) {
    ForOthers(call, [&](int64_t member) {
        call.Tell(member, "Shared", [](Call& theirs) { Pay(theirs, {.gold = 7, .exp = 20}); });
    });
}

// Sends a chest, and makes announcements about it and about a clan.
void RoomChest(Call& call) {
    SendChest(call, 10, "Room");
    call.Announce({.type = "CChest", .members = R"({"kind":10})"});
    // The clan is set just for the announcement without a clan of its own, which then carries the
    // player's clan 7. The first announcement is made without a clan and carries 0, and the last
    // one names clan 8, which wins over the player's 7.
    call.db.Run("UPDATE player SET clan = 7 WHERE id = ?1", call.player);
    call.Announce({.type = "CJoin"});
    call.Announce({.type = "CLeave", .clan = 8});
    call.db.Run("UPDATE player SET clan = NULL WHERE id = ?1", call.player);
}

// Sends a chest that has to wait, and another one that is opened immediately.
void RoomGifts(Call& call) {
    const auto type = static_cast<int32_t>(call.Number("type"));
    // The second ability is weaker than the first one for the same hero, so it is worth only gold
    // once the first is applied.
    SendChest(call, type, "Room", {.abilities = {{"Knight", 150}, {"Knight", 120}}});
    WriteObject(call.reply, "reward", [&] {
        OpenChest(call, 14, "Room", {.heroes = {{"Archer", 40}}, .abilities = {{"Archer", 110}}, .gems = 3});
    });
}

// Passes an announcement on to the other members of the announcer's room, under its own type as
// the name of the event. The extra members are JSON text that is written into the event's object
// as it is.
void Hear(Call& call, const Announcement& announcement) {
    ForOthers(call, [&](int64_t member) {
        call.Tell(member, announcement.type, [&](Call& theirs) {
            WriteProperty(theirs.reply, "clan", announcement.clan);
            WriteMembers(theirs.reply, announcement.members);
        });
    });
}

// Adds to a set that is handed in, so a player who is already in it isn't listed twice.
void Know(Call& call, std::set<int64_t>& players) {
    ForOthers(call, [&](int64_t member) { players.insert(member); });
}

void RoomClear(Call& call) { call.db.Run("DELETE FROM room WHERE name = ?1", call.Text("room")); }

// The name comes from the outer call, so the members read who came or went and not their own name.
// The reply written to is that of the member's call.
template <const char* Event>
void TellPresence(Call& call) {
    ForOthers(call, [&](int64_t member) {
        call.Tell(member, Event, [&](Call& theirs) {
            WriteProperty(theirs.reply, "name", PlayerName(call, call.player));
            WriteProperty(theirs.reply, "online", std::ssize(call.world.online()));
        });
    });
}
// Pays before it refuses.
void RoomRefuse(Call& call) {
    Pay(call, {.gems = 5}, "nothing");
    Charge(call, {1, 5});
    Call::Refuse("There is no room");
}

// A string literal can't be a template argument, but a constant array with static storage can, so
// the events' names are declared here for TellPresence.
constexpr char came[] = "Came";
constexpr char gone[] = "Gone";

// Fails in the room "cursed", like Close(). In "full" it rolls the changes back, like SQLite on a full disk.
void BeginDay(Call& call) {
    // A player without a room has an empty optional, which equals neither name, so the day begins
    // normally for them.
    const auto room = RoomOf(call);
    if (room == "cursed") call.Text("nothing");
    if (room == "full") call.db.Run("ROLLBACK");
}

void Close(Call& call) {
    // The expired rooms are deleted before the check, so a failure has to undo this deletion too.
    // A room that ends exactly now is already expired.
    call.db.Run("DELETE FROM room WHERE until <= ?1", call.Now());
    if (call.db.Find("SELECT count(*) FROM room WHERE name = 'cursed'") != 0) call.Text("nothing");
}

// The player named in the order is the call's player, so the arguments begin with the room. The
// returned text is the order's answer.
std::string Rename(Call& call, std::span<const std::string> arguments) {
    call.db.Run("UPDATE room SET name = ?2 WHERE player = ?1", call.player, arguments[0]);
    return "renamed";
}

void GiveTime(Call& call, int32_t seconds) {
    // Widened before the multiplication, since in 32 bits anything above 2,147,483 seconds would
    // overflow. An amount of 5 adds 5000 milliseconds.
    call.db.Run("UPDATE room SET until = until + ?2 WHERE player = ?1", call.player, int64_t{seconds} * 1000);
}

// Writes the object even for a player without a room, with an empty name and an end of 0, so the
// client can see that the room is gone.
void WriteRoom(Call& call, JsonWriter& writer) {
    WriteObject(writer, [&] {
        WriteProperty(writer, "name", RoomOf(call).value_or(""));
        WriteArray(writer, "others",
                   [&] { ForOthers(call, [&](int64_t member) { writer.Value(PlayerName(call, member)); }); });
        call.WriteTime(writer, "until",
                       call.db.Find("SELECT until FROM room WHERE player = ?1", call.player).value_or(0));
    });
}

// The schema is a list of steps in a fixed order, and a later version appends to it, as the test
// with the newer server does. RoomWrong reports a change of "rom", which isn't among the members,
// to see that this slip is noticed when the command runs.
const Family rooms{
    .name = "rooms",
    .schema = {"CREATE TABLE room (player INTEGER PRIMARY KEY, name TEXT NOT NULL, until INTEGER NOT NULL)",
               "CREATE INDEX roomByName ON room (name)", "CREATE INDEX roomByEnd ON room (until)"},
    .members = {{"room", WriteRoom}},
    .card = {{"hasRoom", [](Call& call, JsonWriter& writer) { writer.Value(RoomOf(call).has_value()); }},
             {"speaks",
              [](Call& call, JsonWriter& writer) { writer.Value(PlayerLocale(call, call.player)); }}},
    .commands = {{"RoomEnter", RoomEnter},
                 {"RoomShare", RoomShare},
                 {"RoomChest", RoomChest},
                 {"RoomGifts", RoomGifts},
                 {"RoomClear", RoomClear, Role::Moderator},
                 {"RoomRefuse", RoomRefuse},
                 {"RoomWrong", [](Call& call) { call.Changed("rom"); }}},
    .orders = {{"rename PLAYER ROOM", "another name for the room", Rename}},
    .presents = {{"roomTime AMOUNT", GiveAmount<GiveTime>}},
    .beginDay = BeginDay,
    .enter = TellPresence<came>,
    .leave = TellPresence<gone>,
    .tick = Close,
    .hear = Hear,
    .knows = Know,
};

// The list holds pointers, so the given family has to live as long as the list is used.
std::vector<const Family*> With(const Family& family) {
    std::vector<const Family*> all(Families().begin(), Families().end());
    all.push_back(&family);
    return all;
}

// Collects the lines of the log that begin with a given text.
class Lines {
public:
    // The sink keeps a view of the prefix and a pointer to this object. The prefix therefore has
    // to outlive it, as a literal does, and the object must stay in its place.
    explicit Lines(std::string_view begin = "") {
        before = base::SetLogSink([this, begin](base::LogLevel, std::string_view text) {
            if (text.starts_with(begin)) (lines += text) += '\n';
        });
    }
    // Puts the former sink back before the text that the current one writes to is destroyed.
    ~Lines() { base::SetLogSink(before); }
    std::string Take() { return std::exchange(lines, {}); }

private:
    std::string lines;
    base::LogSink before;
};

// Two players in one game. The order of the log-ins gives them the ids 1001 and 1002, which the
// tests use in orders and expected texts.
struct FamilyTest : testing::Test {
    FamilyTest() {
        // Replaced before the log-ins, so that their times already come from the test's clock.
        game.clock = [this] { return now; };
        one.LogIn("one");
        two.LogIn("two");
    }
    // Joins the pushes received since the last call and empties the list. Tests also call it just
    // to drop what earlier steps have sent.
    static std::string Take(Player& player) {
        std::string text;
        for (const std::string& push : std::exchange(player.pushes, {})) text += push;
        return text;
    }
    // The request names the account "one", so this reads that player's room whichever connection
    // is given. It is also a log-in, which brings back a player who has left.
    std::string NameOfRoom(Player& player) {
        const std::string request = R"({"cmd":"Auth","version":"1.0","name":"one","pass":"secret"})";
        return std::string(player.Ask(request)["profile"]["room"]["name"].AsString());
    }

    // 20,000 days of 86,400,000 milliseconds are 1,728,000,000,000, the server time in the
    // expected texts. It is the first moment of a day.
    int64_t now = 20'000 * Call::millisecondsADay;
    // The members are initialized in this order: the game needs the families, and the players need
    // the game.
    const std::vector<const Family*> families = With(rooms);
    GameServer game{":memory:", ReadRules(), families};
    Player one{game}, two{game};
};

const std::string enter = R"({"cmd":"RoomEnter","room":"hall"})";

TEST_F(FamilyTest, TellsOthersAboutThemselves) {
    game.Order("role 1001 1");
    one.Ask(R"({"cmd":"GoToTheFuture","type":-1,"time":1000})");
    one.Ask(enter);
    Take(one);
    EXPECT_EQ(two.Ask(enter)["profile"]["room"]["others"][0].AsString(), "Player1001");
    // This player's clock is a second ahead, but the times are the server's.
    EXPECT_EQ(Take(one), R"({"UpdateAccount":{"serverTime":1728000000000,"profile":{"room":)"
                         R"({"name":"hall","others":["Player1002"],"until":1728000060000}}}})");
    two.Ask(R"({"cmd":"RoomShare"})");
    // The event also contains the cups, which aren't part of this test.
    std::string told = Take(one);
    const size_t cups = told.find(R"(,"cups":[)");
    ASSERT_NE(cups, told.npos);
    // Cuts from the comma before the cups up to the braces that close the first event, which are
    // kept. The marker includes the brace that opens the next event, so the end of the cups is
    // found.
    told.erase(cups, told.find("}}}{") - cups);
    // The 1057 gold are the 1000 from before, the 7 that were shared and the 50 for the new level,
    // which the 20 experience have brought.
    EXPECT_EQ(told, R"({"Shared":{"profile":{"level":1,"exp":0,"nextLevelExp":40,"gold":1057,"gems":100,)"
                    R"("stars":0}}}{"NewLevel":{"level":1,"gold":50,"gems":0}})");
    EXPECT_EQ(Take(two), "");
}

TEST_F(FamilyTest, HearsWhoComesAndGoes) {
    one.Ask(enter);
    two.Ask(enter);
    Take(one);
    // A second connection logs in to the same account, which ends the first one. When the ended
    // connection leaves, the player is still there, so nobody is told until the second one leaves
    // too.
    Player again(game);
    again.LogIn("two");
    EXPECT_TRUE(two.isEnded);
    game.Leave(two);
    EXPECT_EQ(Take(one), "") << "a player who changes the device doesn't leave";
    game.Leave(again);
    EXPECT_EQ(Take(one), R"({"Gone":{"name":"Player1002","online":1}})");
    // A wrong password must not count as coming.
    EXPECT_EQ(two.CodeOf(R"({"cmd":"Auth","version":"1.0","name":"two","pass":"guess"})"), 2);
    EXPECT_EQ(Take(one), "");
    two.LogIn("two");
    EXPECT_EQ(Take(one), R"({"Came":{"name":"Player1002","online":2}})");
    // The same connection logs in as another player.
    two.LogIn("three");
    EXPECT_EQ(Take(one), R"({"Gone":{"name":"Player1002","online":2}})");
}

TEST_F(FamilyTest, SendsAChestAndTellsOfIt) {
    one.Ask(enter);
    two.Ask(enter);
    Take(one);
    const std::string id(
        two.Ask(R"({"cmd":"RoomChest"})")["profile"]["storage"]["opened_chest"]["id"].AsString());
    EXPECT_EQ(Take(one), R"({"CChest":{"clan":0,"kind":10}}{"CJoin":{"clan":7}}{"CLeave":{"clan":8}})");
    EXPECT_EQ(two.CodeOf(R"({"cmd":"CompleteChest","id":")" + id + "\"}"), 0);
}

TEST_F(FamilyTest, GivesCertainThingsInChestsThatWaitForEachOther) {
    // There are 15 kinds of chests, and 14 is the last number.
    EXPECT_EQ(one.CodeOf(R"({"cmd":"RoomGifts","type":15})"), 3) << "there is no such kind";
    // Returns the id of the chest that the client should open next, or an empty text if none
    // waits.
    const auto waiting = [](const base::JsonValue& reply) {
        const auto chest = reply["profile"]["storage"].Find("opened_chest");
        return chest ? std::string((*chest)["id"].AsString()) : "";
    };
    // Completes a chest and returns the id of the next one, so calls can be chained until nothing
    // is left.
    const auto complete = [&](const std::string& id) {
        return waiting(one.Ask(R"({"cmd":"CompleteChest","id":")" + id + "\"}"));
    };
    const base::JsonValue reply = one.Ask(R"({"cmd":"RoomGifts","type":4})");
    const base::JsonValue opened = reply["reward"]["chest"],
                          sent = reply["profile"]["storage"]["opened_chest"];
    const std::string first(opened["id"].AsString()), second(sent["id"].AsString());
    EXPECT_TRUE(opened["heroes"][0]["unlock"].AsBool());
    EXPECT_GT(opened["heroAbilityPowers"][0]["deltaPower"].AsInt(), 0)
        << "the hero joins before the ability is applied";
    EXPECT_EQ(sent["type"].AsInt(), 4);
    EXPECT_EQ(sent["gold"].AsInt(), 0);
    EXPECT_EQ(sent["heroAbilityPowers"][0]["gold"].AsInt(), 0);
    EXPECT_EQ(sent["heroAbilityPowers"][1]["gold"].AsInt(), 50)
        << "the ability before is better, so this one becomes gold";

    // RoomGifts sends one chest before it opens the other, yet the opened one is completed first
    // and the sent one follows.
    EXPECT_EQ(complete(first), second);
    const std::string third = waiting(one.Ask(R"({"cmd":"RoomChest"})"));
    EXPECT_EQ(complete(third), second);
    // The second chest is still waiting, and this request adds an opened one and a sent one, which
    // makes three.
    one.Ask(R"({"cmd":"RoomGifts","type":4})");
    // After another log-in the client doesn't know any of the three chests.
    const base::JsonValue account = one.Ask(R"({"cmd":"Auth","version":"1.0","name":"one","pass":"secret"})");
    // Read before the loop, so the sum below covers only what is added while the three chests are
    // completed.
    const int32_t gold = account["profile"]["gold"].AsInt();
    std::string next = waiting(account);
    int32_t count = 0;
    for (; !next.empty(); count++) next = complete(next);
    EXPECT_EQ(count, 3);
    const base::JsonValue profile =
        one.Ask(R"({"cmd":"Auth","version":"1.0","name":"one","pass":"secret"})")["profile"];
    // Both RoomGifts requests opened a chest with 3 gems, on top of the 100 the player began with.
    EXPECT_EQ(profile["gems"].AsInt(), 106);
    EXPECT_EQ(profile["gold"].AsInt(), gold + 50 + 50 + 200 + 50) << "useless cards become gold";
    GetArray(profile["heroes"], [](base::JsonValue hero) {
        if (hero["agent"].AsString() != "Archer") return;
        EXPECT_EQ(hero["level"].AsInt(), 0);
        // Five of the 80 cards unlock the hero. The third chest may contain more of them.
        EXPECT_GE(hero["exp"].AsInt(), 75);
        EXPECT_GE(hero["abilityPower"].AsInt(), 110);
    });
}

// Compares prices with a fixed rate: one for each hero card, one for each full hundred of an
// ability's chance, one for 20 gold and one for 5 experience, the last two from the middle of
// their ranges. For example, 100 to 300 gold count as 200 / 20 = 10.
TEST(ChestsTest, CostWhatTheyHold) {
    const Tables rules = ReadRealRules();
    EXPECT_EQ(rules.chests.size(), 15u);
    for (const ChestKind& chest : rules.chests) {
        // The arena's chests aren't for sale.
        if (chest.price.currency != 1 || chest.price.value == 0) continue;
        int32_t abilities = 0;
        // Rounded down for each ability alone, so two chances of 150 count as 2 and not 3.
        for (const ChestKind::Ability& ability : chest.abilities) abilities += ability.chance / 100;
        const int32_t gold = (chest.gold.min + chest.gold.max) / 2, exp = (chest.exp.min + chest.exp.max) / 2;
        EXPECT_EQ(chest.price.value, chest.heroes + abilities + gold / 20 + exp / 5) << chest.type;
    }
}

TEST_F(FamilyTest, SendsTheCardsOfWhomAPlayerKnows) {
    one.Ask(enter);
    two.Ask(R"({"cmd":"Auth","version":"1.0","name":"two","pass":"secret","locale":"ru"})");
    two.Ask(enter);
    // Leaves before the other one logs in, so the card has to describe a player who is offline.
    // The clock hasn't moved, so the last action is at the current time.
    game.Leave(two);
    one.LogIn("one");
    const base::JsonDocument account(one.reply);
    const base::JsonValue others = account.Root()["otherProfiles"];
    ASSERT_EQ(others.Count(), 1);
    EXPECT_EQ(others[0]["name"].AsString(), "Player1002");
    EXPECT_TRUE(others[0]["hasRoom"].AsBool());
    EXPECT_EQ(others[0]["speaks"].AsString(), "ru");
    EXPECT_FALSE(others[0]["online"].AsBool());
    EXPECT_EQ(others[0]["lastActionTime"].AsLong(), now);
    // A card is shorter than a profile, and the heroes aren't part of it.
    EXPECT_FALSE(others[0].Find("heroes"));
}

TEST_F(FamilyTest, GoesOnWhileNobodyIsThere) {
    one.Ask(enter);
    two.Ask(R"({"cmd":"RoomEnter","room":"cursed"})");
    game.Leave(one);
    game.Leave(two);
    // Both rooms would end exactly now, but the present keeps "cursed" for 5 more seconds. The
    // tick deletes the hall, then finds "cursed" and fails, so the hall has to come back.
    now += 60'000;
    game.Order("give 1002 roomTime 5");
    Lines lines("The task");
    // Three failures in a row must leave a single line in the log, and so must the later
    // successes.
    for (int i = 0; i < 3; i++) game.Tick();
    EXPECT_EQ(NameOfRoom(one), "hall") << "a tick that fails changes nothing";
    now += 5'000;
    for (int i = 0; i < 3; i++) game.Tick();
    EXPECT_EQ(NameOfRoom(one), "");
    EXPECT_EQ(lines.Take(),
              "The task \"rooms\" fails: The command lacks the text nothing\n"
              "The task \"rooms\" works again\n");
}

TEST_F(FamilyTest, TellsANewDayAgainIfThatFailed) {
    // Drops older pushes first, so only an event from this very tick counts.
    const auto hasNewDay = [&] {
        Take(one);
        game.Tick();
        return Take(one).find("TasksReset") != std::string::npos;
    };
    // The clock moves just once, so all the ticks below are about the same new day. It is tried
    // again after each failure, told once when it succeeds and not repeated.
    now += Call::millisecondsADay;
    for (const std::string room : {"cursed", "full"}) {
        one.Ask(R"({"cmd":"RoomEnter","room":")" + room + "\"}");
        EXPECT_FALSE(hasNewDay()) << room;
    }
    one.Ask(enter);
    EXPECT_TRUE(hasNewDay());
    EXPECT_FALSE(hasNewDay());
}

TEST_F(FamilyTest, LogsWhoHasChangedWhat) {
    // Without a prefix every line is collected. The log-ins of the fixture came earlier and aren't
    // among them.
    Lines lines;
    game.Order("role 1001 1");
    game.Order("give 1001 gems 50");
    EXPECT_THROW(game.Order("give 1001 gems many"), std::runtime_error);
    EXPECT_THROW(game.Order("dance"), std::runtime_error);
    one.Ask(R"({"cmd":"PLZGiveMeTheMoney","gold":0,"gems":1000,"stars":0})");
    // Kept to make sure that a password given in a reply doesn't show up in the log.
    const std::string password(one.Ask(R"({"cmd":"GetAuthData","id":1002})")["password"].AsString());
    // The token has to be masked, and the members that the command doesn't know have to be left
    // out, since their text could look like a line about another player.
    one.Ask(R"({"cmd":"ExchangeCurrency","gold":1000,"idToken":"secret","x\n":1,"y":"1002 gets gems"})");
    two.Ask(R"({"cmd":"DeleteAccount"})");
    // These requests are refused.
    two.Ask(R"({"cmd":"GetAuthData","id":1001})");
    // Gems are paid before this refusal, but the log must not mention them, only the refusal.
    two.Ask(R"({"cmd":"RoomRefuse"})");
    // Spaces, colons and line breaks in names from a request become question marks, so a request
    // can't form a line of its own. The same holds for the hero's name in the next refusal.
    two.Ask(R"({"cmd":"gets 5 gems:\ninfo: 1001"})");
    two.Ask(R"({"cmd":"UpgradeHero","id":"Knight gets 5 gems"})");
    const std::string log = lines.Take();
    EXPECT_EQ(log.find(password), log.npos);
    EXPECT_EQ(log, R"(console: role 1001 1
console: give 1001 gems 50
1001 gets 50 gems: console: give 1001 gems 50
console: give 1001 gems many is refused: 'many' is no number from 0 to 1000000000
console: dance is refused: There is no such order, only these:
1001 PLZGiveMeTheMoney {"gold":0,"gems":1000,"stars":0}
1001 gets 1000 gems: PLZGiveMeTheMoney {"gold":0,"gems":1000,"stars":0}
1001 GetAuthData {"id":1002}
1001 pays 50 gems: ExchangeCurrency {"gold":1000,"idToken":"***"}
1002 DeleteAccount
1002 GetAuthData is refused: The player's role doesn't allow it
1002 RoomRefuse is refused: There is no room
1002 gets?5?gems??info??1001 is refused: There is no such command
1002 UpgradeHero is refused: The player has no hero Knight?gets?5?gems
)");
}

TEST_F(FamilyTest, TakesOrdersOfItsOwn) {
    one.Ask(enter);
    Take(one);
    // Quotes keep an argument with spaces together, and a backslash puts a quote into it.
    EXPECT_EQ(game.Order(R"(rename 1001 "the \"blue\" room")"), "renamed");
    // Rename doesn't report a change itself, yet the player has to receive the new name.
    EXPECT_NE(Take(one).find(R"("room":{"name":"the \"blue\" room")"), std::string::npos);
    EXPECT_NE(DescribeOrders(families).find("roomTime"), std::string::npos);
    // In turn: an argument is missing, the player is unknown, there is one argument too many, no
    // such present exists, and no such order exists.
    for (const char* order : {"rename 1001", "rename 1000 a", "rename 1001 a b", "give 1001 room 1", "dance"})
        EXPECT_THROW(game.Order(order), std::runtime_error) << order;
}

TEST_F(FamilyTest, ObeysModeratorsWhereTheyMay) {
    const std::string clear = R"({"cmd":"RoomClear","room":"hall"})";
    // The expected codes for a moderator's command and an administrator's one. Role 2 may only do
    // the former, role 1 may do both, and 3 is the code of a refusal.
    const struct {
        const char* role;
        int32_t clearing, administering;
    } cases[] = {{"0", 3, 3}, {"2", 0, 3}, {"1", 0, 0}};
    for (const auto& [role, clearing, administering] : cases) {
        game.Order(std::string("role 1001 ") + role);
        EXPECT_EQ(one.CodeOf(clear), clearing) << role;
        EXPECT_EQ(one.CodeOf(R"({"cmd":"ResetAllTasks"})"), administering) << role;
    }
    EXPECT_THROW(game.Order("role 1001 3"), std::runtime_error);
}

TEST_F(FamilyTest, TellsSlipsInNames) {
    EXPECT_EQ(one.CodeOf(R"({"cmd":"RoomWrong"})"), 3);
    // Unlike the slip in RoomWrong, these have to be noticed when the server is constructed,
    // before any player connects. The message of a failed check gives the index of the entry.
    const Family slips[] = {
        {.name = "news"},
        {.name = "x", .members = {{"gold", WriteRoom}}},
        {.name = "x", .document = {{"shared", WriteRoom}}},
        {.name = "x", .info = {{"heroes", WriteRoom}}},
        {.name = "x", .commands = {{"SetName", RoomClear}}},
        {.name = "x", .modes = {{battle::GameType::arena}}},
        {.name = "x", .orders = {{"role NOTHING", "", Rename}}},
        {.name = "x", .presents = {{"gems AMOUNT", GiveAmount<GiveTime>}}},
    };
    for (const Family& slip : slips)
        EXPECT_THROW(GameServer(":memory:", ReadRules(), With(slip)), std::runtime_error) << &slip - slips;
}

TEST_F(FamilyTest, RefusesTheDatabaseOfANewerServer) {
    // A file is needed here, since the database has to survive from one server to the next.
    const std::string file = testing::TempDir() + "zelvan-newer.db";
    std::remove(file.c_str());
    Family newer = rooms;
    newer.schema.push_back("ALTER TABLE room ADD COLUMN size INTEGER");
    // The server is a temporary that ends with this statement, so the next one opens the file
    // after it.
    GameServer(file, ReadRules(), With(newer));
    EXPECT_THROW(GameServer(file, ReadRules(), families), std::runtime_error) << "a step is missing";
    EXPECT_THROW(GameServer(file, ReadRules()), std::runtime_error) << "the rooms are missing";
    // The two refused starts must leave the file usable for the server that knows all its steps.
    GameServer(file, ReadRules(), With(newer));
    std::remove(file.c_str());
}

// The new day isn't told to everybody in one tick, but to at most 50 of these players. 120 of them
// need at least three ticks, and the six made here have to suffice.
TEST_F(FamilyTest, SpreadsTheTurnOfTheDay) {
    std::vector<std::unique_ptr<Player>> crowd;
    while (crowd.size() < 120) {
        crowd.push_back(std::make_unique<Player>(game));
        crowd.back()->LogIn("crowd" + std::to_string(crowd.size()));
    }
    now += Call::millisecondsADay;
    // The pushes are never taken out, so this counts everyone who has been told so far and not
    // just in the last tick.
    const auto told = [&] {
        return std::ranges::count_if(crowd, [](const auto& player) { return !player->pushes.empty(); });
    };
    game.Tick();
    EXPECT_GT(told(), 0);
    EXPECT_LE(told(), 50);
    for (int second = 0; second < 5; second++) game.Tick();
    EXPECT_EQ(told(), 120);
    // Exactly one push each shows that later ticks don't tell the same player again.
    for (const auto& player : crowd) EXPECT_EQ(player->pushes.size(), 1u);
}

}  // namespace
}  // namespace server
