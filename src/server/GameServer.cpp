#include "server/GameServer.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <chrono>

#include "base/diagnostics/Log.h"
#include "base/json/JsonDocument.h"
#include "server/Family.h"
#include "server/Secrets.h"
#include "server/commands/Battles.h"
#include "server/commands/Supplies.h"

namespace server {

using base::JsonValue;
using base::JsonWriter;

namespace {

int64_t ReadClock() {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}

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

void CheckRole(Call& call, const IClient& client, const Family::Command& command) {
    if (command.role == Role::Anybody) return;
    if (client.player == 0) Call::Refuse("Log in first");
    if (command.role == Role::Player) return;
    const auto role = call.db.Find("SELECT role FROM player WHERE id = ?1", client.player);
    if (role != 1) Call::Refuse("Only administrators may");
}

// What a client sent, for the log: in one line, and not too much of it.
std::string ForLog(std::string text) {
    constexpr size_t most = 100;
    if (text.size() > most) text.resize(most);
    std::ranges::replace_if(
        text, [](char c) { return static_cast<unsigned char>(c) < ' ' || c == 0x7F; }, '?');
    return text;
}

// The words of a line; those in quotes belong together.
std::vector<std::string> SplitWords(std::string_view line) {
    std::vector<std::string> words;
    bool isQuoted = false;
    bool isOpen = false;
    for (const char c : line) {
        if (c == '"') {
            isQuoted = !isQuoted;
            if (isQuoted) words.emplace_back();
            isOpen = isQuoted;
        } else if (!isQuoted && (c == ' ' || c == '\t' || c == '\r')) {
            isOpen = false;
        } else {
            if (!isOpen) words.emplace_back();
            isOpen = true;
            words.back() += c;
        }
    }
    return words;
}

int64_t ToNumber(std::string_view word) {
    int64_t number = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    if (error != std::errc() || end != word.data() + word.size())
        throw std::runtime_error(fmt::format("'{}' is no number", word));
    return number;
}

}  // namespace

GameServer::GameServer(const std::filesystem::path& data, Tables rules)
    : clock(ReadClock),
      database(data),
      tables(std::move(rules)),
      world{database, tables, [this] { return clock(); },
            [this](int64_t player) { return online.contains(player); }} {
    PrepareTables(database);
}

void GameServer::Handle(IClient& client, std::string_view request) {
    std::vector<Push> pushes;
    const std::string reply = Answer(client, request, pushes);
    client.Reply(reply);
    Send(pushes);
}

std::string GameServer::Answer(IClient& client, std::string_view request, std::vector<Push>& pushes) {
    std::string name;
    try {
        const base::JsonDocument document(request);
        Call call(world, client.player, document.Root());
        name = call.Text("cmd");
        const Family::Command* const command = FindCommand(name);
        if (!command) Call::Refuse("The server doesn't know " + name);
        Database::Transaction transaction(database);
        CheckRole(call, client, *command);
        command->run(call);
        if (call.isDocument) {
            BookReturned(call);
            WriteDocument(call, call.reply);
        } else if (call.HasChanges()) {
            WriteObject(call.reply, "profile", [&] { WriteChanges(call, call.reply); });
        }
        call.reply.EndObject();
        std::string reply = call.reply.ToString();
        transaction.Commit();

        pushes = std::move(call.pushes);
        if (call.isLogIn) {
            Leave(client);
            for (const int64_t player : {call.player, call.deletedPlayer}) {
                const auto other = online.find(player);
                if (other == online.end()) continue;
                IClient& before = *other->second;
                Leave(before);
                before.EndForAnother();
            }
            client.player = call.player;
            online[call.player] = &client;
            days[call.player] = call.Today();
        }
        return reply;
    } catch (const Refusal& refusal) {
        base::LogInfo(
            fmt::format("{} {} is refused: {}", client.player, ForLog(name), ForLog(refusal.what())));
        return WriteRefusal(refusal.what(), refusal.code, tables);
    } catch (const std::exception& error) {
        base::LogWarning(
            fmt::format("{} {} is refused: {}", client.player, ForLog(name), ForLog(error.what())));
        return WriteRefusal("The command can't be carried out", 3, tables);
    }
}

void GameServer::Leave(IClient& client) {
    const auto found = online.find(client.player);
    if (found != online.end() && found->second == &client) {
        online.erase(found);
        days.erase(client.player);
    }
    client.player = 0;
}

void GameServer::Send(const std::vector<Push>& pushes) {
    for (const Push& push : pushes) {
        // Who isn't there finds the new state at his log-in.
        if (const auto client = online.find(push.player); client != online.end())
            client->second->Push(push.text);
    }
}

void GameServer::Update(int64_t player, std::string_view event) {
    if (!online.contains(player)) return;
    Call call(world, player);
    call.Tell(player, event, [&](JsonWriter& writer) { WriteDocument(call, writer); });
    Send(call.pushes);
}

void GameServer::Tick() {
    const int64_t today = clock() / Call::millisecondsADay;
    if (std::exchange(cleanedOn, today) != today) RemoveAbandonedBattles(database, clock());
    for (auto& [player, day] : days) {
        Call call(world, player);
        if (std::exchange(day, call.Today()) != call.Today()) {
            Update(player, "TasksReset");
        } else if (BookReturned(call)) {
            Update(player, "UpdateAccount");
        }
    }
}

std::string GameServer::Give(int64_t player, std::string_view what, int64_t amount) {
    constexpr int64_t most = 1'000'000'000;
    Money money;
    const std::pair<const char*, int32_t*> kinds[] = {
        {"gold", &money.gold}, {"gems", &money.gems}, {"stars", &money.stars}, {"exp", &money.exp}};
    const auto kind = std::ranges::find(kinds, what, [](const auto& entry) { return entry.first; });
    Call call(world, player);
    Database::Transaction transaction(database);
    if (kind != std::end(kinds) && amount >= 0 && amount <= most) {
        *kind->second = static_cast<int32_t>(amount);
        Pay(call, money);
    } else if (what == "adsFree" && (amount == 0 || amount == 1)) {
        database.Run("UPDATE player SET adsFree = ?2 WHERE id = ?1", player, amount);
    } else if (what == "level" && amount >= 0 && amount <= std::ssize(tables.levels)) {
        // From 0, like everywhere.
        database.Run("UPDATE player SET level = ?2, exp = 0 WHERE id = ?1", player, amount);
    } else {
        throw std::runtime_error("give PLAYER gold|gems|stars|exp AMOUNT | adsFree 0|1 | level LEVEL");
    }
    transaction.Commit();
    Update(player, "UpdateAccount");
    Send(call.pushes);
    return fmt::format("{} has got {} {}", player, amount, what);
}

std::string GameServer::Order(std::string_view line) {
    const std::vector<std::string> words = SplitWords(line);
    if (words.empty()) return {};
    const std::string& order = words[0];
    const auto player = [&] {
        const int64_t id = ToNumber(words[1]);
        if (!database.Find("SELECT id FROM player WHERE id = ?1", id))
            throw std::runtime_error(fmt::format("There is no player {}", id));
        return id;
    };
    if (order == "give" && words.size() == 4) return Give(player(), words[2], ToNumber(words[3]));
    if (order == "role" && words.size() == 3) {
        const int64_t id = player();
        database.Run("UPDATE player SET role = ?2 WHERE id = ?1", id, ToNumber(words[2]));
        Update(id, "UpdateAccount");
        return fmt::format("{} has the role {}", id, words[2]);
    }
    if (order == "news" && words.size() == 3) {
        database.Run("INSERT INTO newsItem (title, text, time) VALUES (?1, ?2, ?3)", words[1], words[2],
                     clock());
        for (const auto& [id, client] : online) Update(id, "UpdateAccount");
        return "The news is out";
    }
    if (order == "identity" && words.size() == 2) {
        const std::string token = MakeSecret();
        database.Run("INSERT INTO identity (token, name) VALUES (?1, ?2)", HashToken(token), words[1]);
        return token;
    }
    throw std::runtime_error(
        R"(give PLAYER gold AMOUNT | role PLAYER 0|1 | news "Title" "Text" | identity NAME | maintenance | quit)");
}

}  // namespace server
