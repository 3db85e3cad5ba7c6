/*
 * Joins the families into one server: it finds their commands, modes, orders and presents, brings
 * their tables up to date, and writes the account as JSON from their member lists. Nearly
 * everything walks World::families in order and takes what each family lists, so a new entry needs
 * no change here. CheckNames() belongs before the lookups, which stop at the first match, and
 * PrepareTables() before any callback that uses a table.
 */
#include "server/Family.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/json/JsonDocument.h"
#include "base/text/ParseNumber.h"
#include "server/commands/Families.h"
#include "server/commands/Supplies.h"

namespace server {
namespace {

// Where a world is built from this list, its order is also that of the schema steps and of
// callbacks such as start and tick.
constexpr const Family* families[] = {
    &account,       &settings, &keyValues,   &campaign,   &heroes,         &tasks,     &gifts,
    &chests,        &supplies, &battles,     &replays,    &bonuses,        &survival,  &duels,
    &clanBoss,      &boosters, &news,        &identities, &administration, &adventure, &ads,
    &residents,     &search,   &duelsPass,   &medals,     &clans,          &clanTasks, &clanTournament,
    &clanResidents, &chat,     &tournaments, &eventShops, &store,          &piggyBank, &rankings,
    &talents,       &cups,     &veterans,    &serverClock};

// Writes the members that fulfil the condition. "list" is the list to search in each family, such as "card".
template <class Condition>
void WriteEach(Call& call, base::JsonWriter& writer, std::vector<Family::Member> Family::*list,
               const Condition& condition) {
    // The writer has to be inside an open object. The condition is tested first, so exists() isn't
    // called for members that nobody asked for.
    for (const Family* family : call.world.families) {
        for (const Family::Member& member : family->*list) {
            if (!condition(member) || (member.exists && !member.exists(call))) continue;
            writer.Name(member.name);
            member.write(call, writer);
        }
    }
}

bool All(const Family::Member&) { return true; }

// Returns the name of an order or a present, which is the first word of "form".
std::string_view NameOf(const auto& entry) { return entry.form.substr(0, entry.form.find(' ')); }

// Searches a list of each family, such as "commands". Returns null if no entry fulfils the condition.
template <auto List, class Condition>
auto Find(const World& world, const Condition& condition)
    -> decltype((std::declval<const Family&>().*List).data()) {
    // The result points into the family's own vector, so it stays valid only while that vector is
    // unchanged.
    for (const Family* family : world.families) {
        for (const auto& entry : family->*List)
            if (condition(entry)) return &entry;
    }
    return nullptr;
}

// Members from "document" lists stand beside the "profile" object, those from "members" lists
// inside it.
void WriteDocument(Call& call, base::JsonWriter& writer) {
    // Store refilled supplies now, otherwise GameServer::Refresh() would push the account again for them.
    BookReturned(call);
    WriteProperty(writer, "serverTime", call.ServerTime());
    WriteEach(call, writer, &Family::document, All);
    WriteObject(writer, "profile", [&] { WriteEach(call, writer, &Family::members, All); });
}

// Runs for each whole account and not once a day, so the callbacks have to find out by themselves
// whether the day is new.
void BeginDay(Call& call) {
    for (const Family* family : call.world.families)
        if (family->beginDay) family->beginDay(call);
}

// Throws if the database has a family or a schema step that only a newer server knows.
void RefuseNewer(const World& world) {
    // "steps" is the number of schema steps already done. With 4 steps in the code, a stored 5 is
    // refused, while a stored 3 is fine and PrepareTables() runs the missing one.
    world.db.Each("SELECT name, steps FROM family ORDER BY name LIMIT 1000", [&](const Row& row) {
        const auto family = std::ranges::find(world.families, row.Text(0), &Family::name);
        if (family == world.families.end() || row.Number(1) > std::ssize((*family)->schema))
            throw std::runtime_error(
                "A newer server has written this database: start that one, or restore a backup");
    });
}

}  // namespace

std::span<const Family* const> Families() { return families; }

const Family::Command* FindCommand(const World& world, std::string_view name) {
    return Find<&Family::commands>(world, [&](const auto& command) { return command.name == name; });
}

const Family::Mode* FindMode(const World& world, battle::GameType type) {
    return Find<&Family::modes>(world, [&](const auto& mode) { return mode.type == type; });
}

// Compares only the first word of the form, so "role" finds "role PLAYER 0|1|2". A form without a
// space is a name as a whole.
const Family::Order* FindOrder(const World& world, std::string_view name) {
    return Find<&Family::orders>(world, [&](const auto& order) { return NameOf(order) == name; });
}

const Family::Present* FindPresent(const World& world, std::string_view name) {
    return Find<&Family::presents>(world, [&](const auto& present) { return NameOf(present) == name; });
}

bool HasMember(const World& world, std::string_view name) {
    return Find<&Family::members>(world, [&](const auto& member) { return member.name == name; });
}

// Presents are gathered separately in the same pass, so that they follow the orders of all
// families. Forms are padded to 28 characters to align the meanings.
std::string DescribeOrders(std::span<const Family* const> all) {
    std::string text;
    std::string presents;
    for (const Family* family : all) {
        for (const auto& order : family->orders)
            text += fmt::format("  {:<28} {}\n", order.form, order.meaning);
        for (const auto& present : family->presents) presents += fmt::format("    {}\n", present.form);
    }
    return fmt::format("{}  A THING is one of\n{}", text, presents);
}

// Refuse() leaves by throwing, so the number is only read if it was parsed and is in range. With a
// "most" of 2, "2" is accepted, while "3", "-1" and "x" are refused.
int32_t ToNumber(std::string_view word, int32_t most) {
    const auto number = base::ParseNumber<int32_t>(word);
    if (!number || *number < 0 || *number > most)
        Call::Refuse(fmt::format("'{}' is no number from 0 to {}", word, most));
    return *number;
}

int64_t ToId(std::string_view text) {
    const int64_t id = base::ParseNumber<int64_t>(text).value_or(0);
    // Writing the number back accepts only its plain spelling: "7" gives 7, but "007" gives 0,
    // because it differs from "7".
    return std::to_string(id) == text ? id : 0;
}

// The kind is part of the key, so a command and an order may share a name, and so may a card and
// an info member, which WriteFullProfile() relies on. Two equal entries within one family are
// refused as well.
void CheckNames(std::span<const Family* const> families) {
    std::map<std::string, std::string_view> owners;
    for (const Family* family : families) {
        const auto claim = [&](std::string_view kind, std::string_view name) {
            // If the key is taken, emplace() changes nothing and returns the first owner's entry,
            // which the message then names.
            const auto [other, isNew] = owners.emplace(fmt::format("{} {}", kind, name), family->name);
            if (!isNew)
                throw std::runtime_error(fmt::format("Two families have the {}: {} and {}", other->first,
                                                     other->second, family->name));
        };
        claim("name", family->name);
        for (const auto& member : family->members) claim("member", member.name);
        for (const auto& member : family->document) claim("member of the document", member.name);
        for (const auto& member : family->card) claim("member of the card", member.name);
        for (const auto& member : family->info) claim("member of the full profile", member.name);
        for (const auto& command : family->commands) claim("command", command.name);
        for (const auto& mode : family->modes) claim("mode", base::EnumName(mode.type));
        for (const auto& order : family->orders) claim("order", NameOf(order));
        for (const auto& present : family->presents) claim("present", NameOf(present));
    }
}

// Everything happens in one transaction: if a step fails, the steps before it are undone too, and
// the stored counts still match the tables.
void PrepareTables(const World& world) {
    Database& database = world.db;
    Database::Transaction transaction(database);
    database.Run("CREATE TABLE IF NOT EXISTS family (name TEXT PRIMARY KEY, steps INTEGER NOT NULL)");
    RefuseNewer(world);
    for (const Family* family : world.families) {
        // A family without a row is new and starts at step 0. With 2 steps stored and 5 in the
        // schema, the loop runs those at index 2, 3 and 4. Each step must be a single SQL
        // statement, because Run() compiles only the first.
        const auto done = database.Find("SELECT steps FROM family WHERE name = ?1", family->name).value_or(0);
        for (size_t i = static_cast<size_t>(done); i < family->schema.size(); i++)
            database.Run(family->schema[i]);
        database.Run("INSERT OR REPLACE INTO family (name, steps) VALUES (?1, ?2)", family->name,
                     std::ssize(family->schema));
    }
    transaction.Commit();
}

// The reply's object has to be open. BeginDay() comes first, since its payments change what is
// written below. If the account isn't wanted whole and nothing has changed, nothing is added.
void WriteAccount(Call& call) {
    if (call.IsWhole()) BeginDay(call);
    if (call.isDocument) {
        WriteDocument(call, call.reply);
    } else if (call.HasChanges()) {
        WriteObject(call.reply, "profile", [&] { WriteChanges(call, call.reply); });
    }
}

// The name must belong to a profile member, because the result isn't checked for null; HasMember()
// tells beforehand. Only the value is written, without its name and without asking exists().
void WriteMember(Call& call, base::JsonWriter& writer, std::string_view name) {
    Find<&Family::members>(call.world, [&](const auto& member) {
        return member.name == name;
    })->write(call, writer);
}

// A changed member whose exists() returns false is left out, not written as null.
void WriteChanges(Call& call, base::JsonWriter& writer) {
    WriteEach(call, writer, &Family::members,
              [&](const Family::Member& member) { return call.HasChanged(member.name); });
}

void WriteCard(Call& call, int64_t player, base::JsonWriter& writer) {
    // The callbacks get a call of the other player, while the output still goes to the caller's
    // writer.
    Call theirs(call.world, player);
    WriteEach(theirs, writer, &Family::card, All);
}

// Skips card members that "info" also has, so that no name appears twice in the object. With
// "name" and "level" on the card and "level" in the info, "name" comes from the card and "level"
// from the info. The check looks at names only: if the info member doesn't exist for this player,
// the card's isn't written instead.
void WriteFullProfile(Call& call, int64_t player, base::JsonWriter& writer) {
    const auto isReplaced = [&](const Family::Member& member) {
        return Find<&Family::info>(call.world, [&](const auto& info) { return info.name == member.name; });
    };
    Call theirs(call.world, player);
    WriteEach(theirs, writer, &Family::card, [&](const auto& member) { return !isReplaced(member); });
    WriteEach(theirs, writer, &Family::info, All);
}

// Unlike WriteMember(), this writes the name too, respects exists(), and writes nothing for an
// unknown name.
void WriteInfo(Call& call, std::string_view name, base::JsonWriter& writer) {
    WriteEach(call, writer, &Family::info, [&](const auto& member) { return member.name == name; });
}

// Names aren't compared with those already in the open object, so the caller has to avoid
// duplicates.
void WriteMembers(base::JsonWriter& writer, std::string_view object) {
    const base::JsonDocument document(object);
    for (const auto [name, value] : document.Root().Members()) {
        writer.Name(name);
        CopyValue(writer, value);
    }
}

}  // namespace server
