#include "server/Family.h"

#include "base/json/JsonDocument.h"
#include "server/commands/Families.h"

namespace server {
namespace {

constexpr const Family* families[] = {
    &account, &keyValues, &campaign, &heroes, &tasks,    &gifts,    &chests, &supplies,   &battles,
    &replays, &bonuses,   &survival, &duels,  &clanBoss, &boosters, &news,   &identities, &administration};

void WriteMember(Call& call, base::JsonWriter& writer, const Family::Member& member) {
    if (member.exists && !member.exists(call)) return;
    writer.Name(member.name);
    member.write(call, writer);
}

template <class Condition>
void WriteProfile(Call& call, base::JsonWriter& writer, const Condition& condition) {
    for (const Family* family : families) {
        for (const Family::Member& member : family->members)
            if (condition(member)) WriteMember(call, writer, member);
    }
}

}  // namespace

std::span<const Family* const> Families() { return families; }

const Family::Command* FindCommand(std::string_view name) {
    for (const Family* family : families) {
        for (const Family::Command& command : family->commands)
            if (command.name == name) return &command;
    }
    return nullptr;
}

const Family::Mode* FindMode(battle::GameType type) {
    for (const Family* family : families) {
        for (const Family::Mode& mode : family->modes)
            if (mode.type == type) return &mode;
    }
    return nullptr;
}

void PrepareTables(Database& database) {
    Database::Transaction transaction(database);
    database.Run("CREATE TABLE IF NOT EXISTS family (name TEXT PRIMARY KEY, steps INTEGER NOT NULL)");
    for (const Family* family : families) {
        const auto done = database.Find("SELECT steps FROM family WHERE name = ?1", family->name).value_or(0);
        for (size_t i = static_cast<size_t>(done); i < family->schema.size(); i++)
            database.Run(family->schema[i]);
        database.Run("INSERT OR REPLACE INTO family (name, steps) VALUES (?1, ?2)", family->name,
                     std::max(done, std::ssize(family->schema)));
    }
    transaction.Commit();
}

void WriteDocument(Call& call, base::JsonWriter& writer) {
    WriteProperty(writer, "serverTime", call.ServerTime());
    for (const Family* family : families) {
        for (const Family::Member& member : family->document) WriteMember(call, writer, member);
    }
    WriteObject(writer, "profile",
                [&] { WriteProfile(call, writer, [](const Family::Member&) { return true; }); });
}

void WriteChanges(Call& call, base::JsonWriter& writer) {
    WriteProfile(call, writer, [&](const Family::Member& member) { return call.HasChanged(member.name); });
}

void WriteMembers(base::JsonWriter& writer, std::string_view object) {
    const base::JsonDocument document(object);
    for (const auto [name, value] : document.Root().Members()) {
        writer.Name(name);
        CopyValue(writer, value);
    }
}

}  // namespace server
