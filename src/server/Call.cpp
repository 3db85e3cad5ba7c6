/*
 * Carries one command of a player: reads its arguments, gathers the reply and the names of changed
 * profile members, and collects pushes for other players. Its times start from one reading of the
 * clock, to which Now adds the player's offset, cached until the player or the offset changes.
 * Tell opens a second Call for the receiver, so that their clock and their members are used.
 */
#include "server/Call.h"

#include <fmt/format.h>

#include <algorithm>

#include "base/diagnostics/Log.h"
#include "server/Family.h"

namespace server {

Call::Call(const World& world, int64_t player, base::JsonValue request)
    : world(world), db(world.db), tables(world.tables), player(player), request(request), now(world.clock()) {
    reply.StartObject();
}

std::string Call::Text(std::string_view key) const {
    const auto value = request.Find(key, base::JsonType::String);
    if (!value) Refuse("The command lacks the text " + std::string(key));
    return std::string(value->AsString());
}

int64_t Call::Number(std::string_view key) const {
    // A number may be stored as either of two JSON types, so both are tried.
    std::optional<int64_t> number;
    if (const auto value = request.Find(key, base::JsonType::Int)) number = value->AsLong();
    if (const auto value = request.Find(key, base::JsonType::Long)) number = value->AsLong();
    if (!number) Refuse("The command lacks the number " + std::string(key));
    return *number;
}

bool Call::Flag(std::string_view key) const {
    const auto value = request.Find(key, base::JsonType::Boolean);
    if (!value) Refuse("The command lacks the flag " + std::string(key));
    return value->AsBool();
}

void Call::Refuse(const std::string& reason, int32_t code) { throw Refusal(reason, code); }

void Call::Become(int64_t other) {
    player = other;
    // The cached offset belongs to the previous player.
    offset.reset();
}

int64_t Call::Now() {
    if (!offset) offset = db.Find("SELECT clockOffset FROM player WHERE id = ?1", player).value_or(0);
    return now + *offset;
}

void Call::SendAhead(int64_t milliseconds) {
    db.Run("UPDATE player SET clockOffset = clockOffset + ?2 WHERE id = ?1", player, milliseconds);
    offset.reset();
}

// Scales 32 random bits to the range. Draw(1, 6) has a count of 6; random bits of 2147483648 give
// 6 * 2147483648 >> 32 = 3, so the result is 4. The end must not be below the start, and a count
// above 2^32 could overflow the product.
int64_t Call::Draw(int64_t from, int64_t to) {
    const auto count = static_cast<uint64_t>(to - from) + 1;
    return from + static_cast<int64_t>(count * world.random() >> 32);
}

void Call::WriteTime(base::JsonWriter& writer, std::string_view key, int64_t time) {
    // Called only to fill the offset that is used below. With an offset of 2000, a time of 5000 is
    // written as 3000.
    Now();
    WriteProperty(writer, key, std::max<int64_t>(time - *offset, 0));
}

void Call::Changed(std::string_view member) {
    // A wrong name is a mistake in the code and not in the command, so this isn't a Refusal.
    if (!HasMember(world, member)) throw std::logic_error("No family has the member " + std::string(member));
    if (!HasChanged(member)) changed.emplace_back(member);
}

bool Call::IsNamed(std::string_view member) const { return std::ranges::count(changed, member) > 0; }

void Call::Tell(int64_t receiver, std::string_view event, base::FunctionRef<void(Call&)> write) {
    Call theirs(world, receiver);
    WriteObject(theirs.reply, event, [&] {
        write(theirs);
        // Players who are offline get their new state at log-in instead.
        if (receiver == player || world.isOnline(receiver)) WriteAccount(theirs);
    });
    theirs.reply.EndObject();
    pushes.push_back({receiver, theirs.reply.ToString()});
    // Pushes that were caused while writing this one follow it.
    std::ranges::move(theirs.pushes, std::back_inserter(pushes));
}

void Call::TellChanges(int64_t receiver, std::initializer_list<std::string_view> members) {
    Tell(receiver, "UpdateAccount", [&](Call& theirs) {
        // The client synchronises its clock with each UpdateAccount, so write the time.
        WriteProperty(theirs.reply, "serverTime", theirs.ServerTime());
        for (const std::string_view member : members) theirs.Changed(member);
    });
}

void Call::Did(Deed deed, int64_t count) {
    if (count <= 0) return;
    for (const Family* family : world.families) {
        if (family->count) family->count(*this, deed, count);
    }
}

void Call::Announce(Announcement announcement) {
    if (announcement.clan == 0)
        announcement.clan = db.Find("SELECT clan FROM player WHERE id = ?1", player).value_or(0);
    for (const Family* family : world.families) {
        if (family->hear) family->hear(*this, announcement);
    }
}

void Call::Log(std::string line) {
    // The callback owns the line, because it may run after this method has returned.
    db.AfterCommit([line = std::move(line)] { base::LogInfo(line); });
}

void Call::LogCommand() { Log(fmt::format("{} {}", player, world.task)); }

}  // namespace server
