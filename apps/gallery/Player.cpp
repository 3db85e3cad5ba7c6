/*
 * Logs a player in through the client's own connection code, with a local server in place of the
 * network. The account's files are merged into one document, which sets the clocks and becomes the
 * reply to the login. The link factory has to be swapped before the connection is created, and is
 * swapped back at the end. Afterwards CheckNames() compares a change with the merged document, and
 * Change() applies one to the live account.
 */
#include "Player.h"

#include <Paths.h>
#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <utility>

#include "base/files/Files.h"
#include "base/json/JsonDocument.h"
#include "base/json/JsonExtensions.h"
#include "engine/Engine.h"
#include "net/account/Account.h"
#include "net/link/TCPConnection.h"
#include "net/store/CampaignHeroOffer.h"

using base::JsonValue;
using net::TCPConnection;

namespace {

// Merges JSON objects, including nested ones. For other values of the same name the last one wins.
void WriteTogether(base::JsonWriter& writer, const std::vector<JsonValue>& parts) {
    // The last part decides the kind of the result. A plain value or an array replaces everything
    // before it, and isn't merged.
    if (parts.back().Type() != base::JsonType::Object) return CopyValue(writer, parts.back());
    std::vector<std::pair<std::string_view, std::vector<JsonValue>>> members;
    for (const JsonValue& part : parts) {
        for (const auto [name, value] : part.Members()) {
            auto known = std::ranges::find(members, name, [](const auto& member) { return member.first; });
            // A new name goes to the end, so members keep the order in which they first appear.
            // From {"a":1,"b":{"c":2}} and {"b":{"d":3}} comes {"a":1,"b":{"c":2,"d":3}}.
            if (known == members.end()) known = members.insert(known, {name, {}});
            known->second.push_back(value);
        }
    }
    WriteObject(writer, [&] {
        for (const auto& [name, values] : members) {
            writer.Name(name);
            WriteTogether(writer, values);
        }
    });
}

std::string ReadAccount() {
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(paths::Scenes("/account")))
        files.push_back(entry.path());
    // The iterator gives files in no particular order, but later files win over earlier ones, so
    // sorting makes the result repeatable.
    std::ranges::sort(files);
    // The documents are kept until the merged text is written, because the parts are read from
    // them.
    std::vector<base::JsonDocument> documents;
    std::vector<JsonValue> parts;
    for (const auto& file : files) {
        documents.emplace_back(base::ReadFile(file), base::JsonSyntax::Relaxed);
        parts.push_back(std::as_const(documents.back()).Root());
    }
    base::JsonWriter writer;
    WriteTogether(writer, parts);
    return writer.ToString();
}

void SetClocks(const JsonValue& account) {
    constexpr int64_t ticksTo1970 = 621'355'968'000'000'000;
    constexpr int64_t ticksPerMillisecond = engine::ticksPerSecond / 1000;
    engine::Time& time = engine::Engine::Get().time;
    // The account has its time in milliseconds since 1970, while the engine counts ticks from an
    // earlier origin.
    const int64_t start = ticksTo1970 + account["serverTime"].AsLong() * ticksPerMillisecond;
    // The clock starts from the account's time and moves with realSeconds: after 2 seconds it is 2
    // * ticksPerSecond further. The computer's own date plays no part.
    time.utcClock = [&time, start] {
        return start + static_cast<int64_t>(time.realSeconds * engine::ticksPerSecond);
    };
    // Local time equals UTC, so texts with times don't depend on the time zone of the computer.
    time.utcOffset = [](int64_t) { return 0; };
}

}  // namespace

Player::Player() : account(ReadAccount()) {
    const base::JsonDocument document(account);
    SetClocks(document.Root());
    // Called without an account, this forgets the offers that an earlier player has seen.
    net::CampaignHeroOffer::IsShownOnceStarterPack();
    // From here on makeLink holds the previous factory, which the destructor needs to restore.
    std::swap(TCPConnection::makeLink, makeLink);
    TCPConnection::Create();
    TCPConnection& link = *TCPConnection::Instance;
    const base::JsonDocument replies(R"({"GetStore":{},"Auth":)" + account + "}");
    // The replies have to be in place before Auth(), since the frames below already deliver them.
    server->AddReplies(replies.Root());
    link.Auth();
    // The link connects in the first frame, and receives its reply in the next.
    for (int frame = 0; frame < 2; frame++) engine::Engine::Get().Step(0);
    if (!link.IsAuthenticated()) throw std::runtime_error("The account can't be read");
}

Player::~Player() {
    // Screens have to be destroyed before the account that they show.
    TCPConnection::Instance->Disconnect();
    // The connection is released while the factory is still swapped; the previous factory returns
    // last.
    TCPConnection::Instance->UnloadScene();
    std::swap(TCPConnection::makeLink, makeLink);
}

// Compares only names, at the top level and directly in the profile. A change that isn't an object
// passes.
void Player::CheckNames(const JsonValue& change) const {
    const base::JsonDocument document(account);
    const JsonValue known = document.Root();
    if (change.Type() != base::JsonType::Object) return;
    for (const auto [name, value] : change.Members()) {
        if (!known.Find(name))
            throw std::runtime_error(
                fmt::format("The account has no \"{}\": it may belong into its \"profile\", or into "
                            "assets/gallery/account",
                            name));
    }
    const auto profile = change.Find("profile");
    if (!profile) return;
    for (const auto [name, value] : profile->Members()) {
        // A name that exists only at the top level is misplaced in the profile. One that exists in
        // both places, or in neither, passes here.
        if (known.Find(name) && !known["profile"].Find(name))
            throw std::runtime_error(fmt::format("\"{}\" belongs beside the \"profile\"", name));
    }
}

void Player::Change(const JsonValue& account) { net::Account::Instance->UpdateData(account); }
