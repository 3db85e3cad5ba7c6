/*
 * Carries out client commands, console orders and the tasks of each second in one pattern: a Call
 * collects the effects, a transaction covers the changes, and pushes go out only after the commit.
 * Requests go through Handle() and Answer(), everything else through Act(). The seats map online
 * players to their clients, "entering" covers a player whose log-in is still running, and "task"
 * names the current work for the logs. This state is shared without a lock here, so calls have to
 * come one at a time.
 */
#include "server/GameServer.h"

#include <fmt/format.h>
#include <sodium.h>

#include <algorithm>
#include <chrono>
#include <iomanip>
#include <sstream>

#include "base/diagnostics/Log.h"
#include "base/json/JsonDocument.h"
#include "server/LogText.h"
#include "server/commands/Accounts.h"
#include "server/commands/Supplies.h"

namespace server {

using base::JsonValue;
using base::JsonWriter;

namespace {

// The code is written twice, inside "error" and beside it: code 3 gives
// {"error":{"code":3,"message":"..."},"code":3}. The address is added only for code 1, and only if
// one is set.
std::string WriteRefusal(const std::string& reason, int32_t code, const Tables& tables) {
    JsonWriter writer;
    WriteObject(writer, [&] {
        WriteObject(writer, "error", [&] {
            WriteProperty(writer, "code", code);
            WriteProperty(writer, "message", reason);
            if (code == 1 && !tables.updateAddress.empty())
                WriteProperty(writer, "URL_Android", tables.updateAddress);
        });
        WriteProperty(writer, "code", code);
    });
    return writer.ToString();
}

void CheckRole(Call& call, const IClient& client, Role needed) {
    if (needed == Role::Anybody) return;
    if (client.player == 0) Call::Refuse("Log in first");
    if (needed == Role::Player) return;
    // Role 1 passes every check and role 2 only that for moderators. The role is read for each
    // command, so a change takes effect at once. A player without a row is refused.
    const auto role = call.db.Find("SELECT role FROM player WHERE id = ?1", client.player);
    const bool isModerator = role == 2 && needed == Role::Moderator;
    if (role != 1 && !isModerator) Call::Refuse("The player's role doesn't allow it");
}

// Makes text from a client safe for the log: short, and without control characters.
std::string ForLog(std::string text) {
    constexpr size_t most = 100;
    if (text.size() > most) text.resize(most);
    // Without the cast, the bytes of non-ASCII characters would be negative where char is signed,
    // and would be replaced as well.
    std::ranges::replace_if(
        text, [](char c) { return static_cast<unsigned char>(c) < ' ' || c == 0x7F; }, '?');
    return text;
}

// Splits a line at spaces, except inside quotes. A backslash stands before a literal quote.
std::vector<std::string> SplitWords(std::string_view line) {
    // The line say "good day" 3 gives three words: say, good day and 3.
    std::istringstream in{std::string(line)};
    std::vector<std::string> words;
    for (std::string word; in >> std::quoted(word);) words.push_back(word);
    return words;
}

// Whether a query plan's step scans a table. Index scans with a LIMIT are fine, and so is sqlite_master.
bool IsWholeTable(std::string_view step, std::string_view sql) {
    const auto has = [](std::string_view text, std::string_view part) {
        return text.find(part) != text.npos;
    };
    const bool endsSoon = has(step, " INDEX ") && has(sql, " LIMIT ");
    // "SCAN player" counts as a whole table and "SEARCH player USING INDEX ..." doesn't. The
    // exceptions are steps that read constant rows or the result of a subquery.
    return step.starts_with("SCAN ") && !endsSoon && !has(step, "CONSTANT ROW") &&
           !has(step, "VALUES CLAUSE") && !step.starts_with("SCAN (") && !has(sql, "sqlite_master");
}

// Whether the statement belongs to a family's schema. Schemas run only once, so they may scan whole tables.
bool MakesTables(std::string_view sql, std::span<const Family* const> families) {
    // Although the schema holds char pointers, comparing them with a string_view compares the
    // text.
    return std::ranges::any_of(
        families, [&](const Family* family) { return std::ranges::count(family->schema, sql) > 0; });
}

}  // namespace

// Milliseconds since 1970. This is the system's clock, so the value can jump when that clock is
// set.
int64_t ReadClock() {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}

// The callbacks in "world" capture this server's address, so the object must stay where it was
// built.
GameServer::GameServer(const std::filesystem::path& data, Tables rules,
                       std::span<const Family* const> families, std::function<int64_t()> now)
    : clock(std::move(now)),
      random(randombytes_random),
      database(data),
      tables(std::move(rules)),
      world{database,
            tables,
            families,
            [this] { return clock(); },
            [this] { return random(); },
            [this](int64_t player) { return player == entering || seats.contains(player); },
            [this] { return Online(); },
            task,
            failures} {
    // Duplicate names are found before the tables are touched, and the tables exist before a
    // family starts. Start callbacks use Act() and not TryToAct(), so an error in one leaves the
    // constructor and the server doesn't start.
    CheckNames(families);
    PrepareTables(world);
    for (const Family* family : families)
        if (family->start) Act(fmt::format("start of {}", family->name), 0, family->start);
}

void GameServer::Handle(IClient& client, std::string_view request) {
    std::vector<Push> pushes;
    const std::string reply = Answer(client, request, pushes);
    // Cleared after failed log-ins too, otherwise the player would still count as online.
    entering = 0;
    // The client gets its reply before any push that its own command caused.
    client.Reply(reply);
    Send(pushes);
}

std::string GameServer::Answer(IClient& client, std::string_view request, std::vector<Push>& pushes) {
    std::string name;
    try {
        const base::JsonDocument document(request);
        Call call(world, client.player, document.Root());
        // Kept outside the try block so that the handlers can log it. It is still empty if the
        // request can't be parsed.
        name = call.Text("cmd");
        const Family::Command* const command = FindCommand(world, name);
        if (!command) Call::Refuse("There is no such command");
        // Commands before the log-in are logged without their arguments, which are secret.
        task = command->role == Role::Anybody ? name : DescribeCommand(call.request);
        // A refusal or error from here on rolls back everything the command did. The reply is
        // complete before the commit, so a failure while writing it undoes the command as well.
        Database::Transaction transaction(database);
        CheckRole(call, client, command->role);
        if (command->role > Role::Player) call.LogCommand();
        command->run(call);
        if (call.isLogIn) Enter(call);
        WriteAccount(call);
        call.reply.EndObject();
        std::string reply = call.reply.ToString();
        transaction.Commit();

        // Pushes and seats change only after the commit, so a command that was rolled back has
        // told nobody anything. TakeSeat() may also run leave callbacks, which need transactions
        // of their own.
        pushes = std::move(call.pushes);
        if (call.isLogIn) TakeSeat(client, call);
        EndDeleted(call);
        return reply;
    } catch (const Refusal& refusal) {
        base::LogInfo(
            fmt::format("{} {} is refused: {}", client.player, LogWord(name), ForLog(refusal.what())));
        return WriteRefusal(refusal.what(), refusal.code, tables);
    } catch (const std::exception& error) {
        base::LogWarning(
            fmt::format("{} {} is refused: {}", client.player, LogWord(name), ForLog(error.what())));
        // A refusal's text is meant for the player, but that of any other error goes only to the
        // log.
        return WriteRefusal("The command can't be carried out", 3, tables);
    }
}

void GameServer::Enter(Call& call) {
    // Set before the callbacks run, so that they already see the player as online although there
    // is no seat yet.
    entering = call.player;
    // A player with a seat is only switching devices.
    if (seats.contains(call.player)) return;
    for (const Family* family : world.families)
        if (family->enter) family->enter(call);
}

void GameServer::TakeSeat(IClient& client, Call& call) {
    // The client was logged in as somebody else, or as nobody. In the latter case its player is 0,
    // which has no seat, and Leave() does nothing more.
    if (client.player != call.player) Leave(client);
    Seat& seat = seats[call.player];
    IClient* const before = std::exchange(seat.client, &client);
    if (before && before != &client) {
        // The old client forgets its player first. Otherwise a later Leave() for it would remove
        // the seat that now belongs to the new client.
        before->player = 0;
        before->EndForAnother();
    }
    seat.day = call.Today();
    client.player = call.player;
}

void GameServer::Leave(IClient& client) {
    const int64_t player = std::exchange(client.player, 0);
    // The seat goes before the callbacks run, so they see the player as offline. A client without
    // a seat ends here. TryToAct() lets the remaining families act even if one fails.
    if (seats.erase(player) == 0) return;
    for (const Family* family : world.families)
        if (family->leave) TryToAct(fmt::format("log-out of {}", family->name), player, family->leave);
}

// Called after the commit, so a client is only sent away if the deletion has been stored.
void GameServer::EndDeleted(const Call& call) {
    if (const auto seat = seats.find(call.deletedPlayer); seat != seats.end()) End(*seat->second.client);
}

void GameServer::End(IClient& client) {
    Leave(client);
    client.EndForAnother();
}

std::vector<int64_t> GameServer::Online() const {
    std::vector<int64_t> players;
    for (const auto& [player, seat] : seats) players.push_back(player);
    // A player who logs in has no seat yet, but one who switches devices does and mustn't be
    // listed twice.
    if (entering != 0 && !seats.contains(entering)) players.push_back(entering);
    return players;
}

void GameServer::Send(const std::vector<Push>& pushes) {
    for (const Push& push : pushes) {
        // Players who are offline get their new state at log-in instead.
        if (const auto seat = seats.find(push.player); seat != seats.end())
            seat->second.client->Push(push.text);
    }
}

// If "act" throws, the changes are rolled back, no push is sent, and the exception goes to the
// caller. Must not be called inside an open transaction, because the pushes would go out before
// the outer commit.
void GameServer::Act(std::string name, int64_t player, base::FunctionRef<void(Call&)> act) {
    task = std::move(name);
    Call call(world, player);
    Database::Transaction transaction(database);
    act(call);
    transaction.Commit();
    Send(call.pushes);
    EndDeleted(call);
}

void GameServer::TryToAct(const std::string& name, int64_t player, base::FunctionRef<void(Call&)> act) {
    // This text is also the key in "failures". It includes the player, so the same task failing
    // for two players is reported for each of them.
    const std::string what =
        fmt::format("The task \"{}\"{}", name, player == 0 ? "" : fmt::format(" of player {}", player));
    try {
        Act(name, player, act);
        if (failures.End(what)) base::LogInfo(what + " works again");
    } catch (const std::exception& error) {
        if (failures.Begin(what, error.what()))
            base::LogError(fmt::format("{} fails: {}", what, error.what()));
    }
}

// Each family gets its own transaction, so a failing one neither undoes nor stops the others.
void GameServer::Tick() {
    for (const Family* family : world.families)
        if (family->tick) TryToAct(std::string(family->name), 0, family->tick);
    RefreshSome();
}

// Refreshes only some players each second. Refreshing all of them at midnight would keep everybody waiting.
void GameServer::RefreshSome() {
    constexpr size_t most = 50;
    // The minimum keeps anybody from getting two turns in one call. With 120 players online, three
    // calls reach everybody, and the third wraps around to the first 30.
    for (size_t left = std::min(most, seats.size()); left > 0; left--) {
        // The position is kept as a player's id, not as an iterator, so it still works after that
        // player has left. It advances before the refresh, so a failing player doesn't hold up the
        // rest.
        auto next = seats.upper_bound(lastRefreshed);
        if (next == seats.end()) next = seats.begin();
        lastRefreshed = next->first;
        TryToAct("refresh", next->first, [&](Call& call) { Refresh(call, next->second); });
    }
}

// Pushes the account to a player whose day has changed, or whose supplies have refilled.
void GameServer::Refresh(Call& call, Seat& seat) {
    const int64_t today = call.Today();
    const bool isNewDay = seat.day != today;
    // BookReturned() stands first because it has to run on a new day too; behind the other test it
    // would be skipped then.
    if (!BookReturned(call) && !isNewDay) return;
    call.Tell(call.player, isNewDay ? "TasksReset" : "UpdateAccount",
              [](Call& theirs) { theirs.isDocument = true; });
    // If the commit fails, for example on a full disk, the next refresh tells the player about the new day.
    call.db.AfterCommit([&seat, today] { seat.day = today; });
}

std::string GameServer::Order(std::string_view line) {
    try {
        return Obey(line);
    } catch (const std::exception& error) {
        // Log only the first line, because the list of all orders may follow.
        const std::string_view reason = error.what();
        base::LogInfo(fmt::format("console: {} is refused: {}", line, reason.substr(0, reason.find('\n'))));
        // The caller still gets the whole text, including the list of orders.
        throw;
    }
}

std::string GameServer::Obey(std::string_view line) {
    const std::vector<std::string> words = SplitWords(line);
    if (words.empty()) return {};
    const Family::Order* const order = FindOrder(world, words[0]);
    if (!order)
        throw std::runtime_error("There is no such order, only these:\n" + DescribeOrders(world.families));
    const std::vector<std::string> form = SplitWords(order->form);
    const bool takesMore = form.back().ends_with("...");
    // The form "role PLAYER 0|1|2" has three words, so exactly three must be typed. If the last
    // one ends with "...", three or more are accepted. The error text is the form itself, as a
    // hint.
    if (takesMore ? words.size() < form.size() : words.size() != form.size())
        throw std::runtime_error(std::string(order->form));

    const std::span arguments = std::span(words).subspan(1);
    std::string answer;
    Act(fmt::format("console: {}", line), 0, [&](Call& call) {
        call.Log(task);
        if (form.size() < 2 || form[1] != "PLAYER") {
            answer = order->run(call, arguments);
            return;
        }
        const auto player = FindPlayer(call, arguments[0]);
        if (!player) Call::Refuse("There is no player " + arguments[0]);
        // For "role 7 2" the order gets only "2", since the 7 has been used to find the player.
        // With isDocument set, the player is pushed the whole account.
        call.Tell(*player, "UpdateAccount", [&](Call& theirs) {
            answer = order->run(theirs, arguments.subspan(1));
            theirs.isDocument = true;
        });
    });
    return answer;
}

std::vector<std::string> GameServer::FindSlowQueries() {
    std::vector<std::string> slow;
    // Covers only SQL that has been run so far. GetQueries() returns a copy, which matters because
    // each EXPLAIN below is itself added to the cached statements during the loop.
    for (const std::string& sql : database.GetQueries()) {
        if (sql.starts_with("CREATE ") || sql.starts_with("EXPLAIN ") || MakesTables(sql, world.families))
            continue;
        // Column 3 of a query plan holds the step's description, such as "SCAN player". Parameters
        // can stay unbound, because the query itself isn't run.
        database.Each("EXPLAIN QUERY PLAN " + sql, [&](const Row& row) {
            if (IsWholeTable(row.Text(3), sql)) slow.push_back(row.Text(3) + ": " + sql);
        });
    }
    return slow;
}

}  // namespace server
