/*
 * Connects accounts with identities at other log-in services. MakeIdentity() stores a name under
 * the hash of a new token; a client later sends the token, IdentityOf() turns it back into the
 * name, and the table link tells whose account it is. Link() makes this connection for the player
 * who calls, and GetAccount() follows it for somebody who isn't logged in yet. The services share
 * this code and are passed as template arguments, so that each command has its own function.
 */
#include "server/Secrets.h"
#include "server/commands/Accounts.h"
#include "server/commands/Families.h"

// Log-in through other services: their tokens lead players back to their accounts from other devices.

namespace server {

using base::JsonWriter;

namespace {

struct Service {
    // Both the key in the table link and the name of the profile member, which Link() reports as
    // changed. The list of members below must use the same text.
    const char* name;
    // The field of the request in which the client sends the token.
    const char* tokenKey;
};

constexpr Service fb{"facebookId", "token"};
constexpr Service googleId{"googleId", "idToken"};
constexpr Service googlePlay{"googlePlayId", "idToken"};
constexpr Service apple{"appleId", "token"};

// Looks the token up by its hash, the only form in which the table holds it. The service decides
// just which field of the request is read.
std::string IdentityOf(Call& call, const Service& service) {
    const auto identity = call.db.Find<std::string>("SELECT name FROM identity WHERE token = ?1",
                                                    HashToken(call.Text(service.tokenKey)));
    if (!identity) Call::Refuse("The token is unknown");
    return *identity;
}

// The pair of service and identity is unique in the table, so there is at most one owner. Empty if
// nobody has linked it.
std::optional<int64_t> OwnerOf(Call& call, const Service& service, const std::string& identity) {
    return call.db.Find("SELECT player FROM link WHERE service = ?1 AND identity = ?2", service.name,
                        identity);
}

void WriteLogIn(Call& call, int64_t player) {
    const LogInPair pair = MakeLogIn(call, player);
    WriteProperty(call.reply, "login", pair.login);
    WriteProperty(call.reply, "pass", pair.password);
}

// The account follows from the token and not from call.player, because the caller may not have one
// yet. An unknown token is refused, but a known one without an account leaves the reply without a
// profile, so the client can tell the two apart.
template <const Service& Of>
void GetAccount(Call& call) {
    const auto player = OwnerOf(call, Of, IdentityOf(call, Of));
    if (!player) return;
    WriteObject(call.reply, "profile", [&] {
        WriteFullProfile(call, *player, call.reply);
        WriteLogIn(call, *player);
    });
}

// Result 0 means that the identity now belongs to this player, also if it did before. Result 1
// means that it belongs to another: nothing is changed, and the reply holds that player's profile
// and log-in.
template <const Service& Of>
void Link(Call& call) {
    const std::string identity = IdentityOf(call, Of);
    const auto owner = OwnerOf(call, Of, identity);
    if (owner && *owner != call.player) {
        WriteProperty(call.reply, "result", 1);
        WriteObject(call.reply, "profile", [&] {
            WriteFullProfile(call, *owner, call.reply);
            WriteLogIn(call, *owner);
        });
        return;
    }
    // A player has one identity for each service, so a new one replaces the old. REPLACE would
    // also delete another player's row with the same identity, which is why the owner has to be
    // checked first.
    call.db.Run("INSERT OR REPLACE INTO link (player, service, identity) VALUES (?1, ?2, ?3)", call.player,
                Of.name, identity);
    WriteProperty(call.reply, "result", 0);
    // Push the change, because the client only reads a profile in this reply if it is that of another player.
    call.TellChanges(call.player, {Of.name});
}

template <const Service& Of>
void WriteIdentity(Call& call, JsonWriter& writer) {
    writer.Value(call.db
                     .Find<std::string>("SELECT identity FROM link WHERE player = ?1 AND service = ?2",
                                        call.player, Of.name)
                     .value_or(""));
}

void GetFriends(Call& call) {
    constexpr int maxFriends = 100;
    const auto list = call.request.Find("list", base::JsonType::Array);
    // The limit bounds the work of a single request, as each identity found takes several
    // look-ups.
    if (!list || list->Count() > maxFriends) Call::Refuse("The list of friends is missing or too long");
    WriteArray(call.reply, "profiles", [&] {
        GetArray(*list, [&](base::JsonValue id) {
            // Entries that aren't text or have no account are skipped. The reply can thus be
            // shorter than the list, and "fb" tells which entry a profile belongs to.
            if (id.Type() != base::JsonType::String) return;
            const std::string identity(id.AsString());
            const auto player = OwnerOf(call, fb, identity);
            if (!player) return;
            WriteObject(call.reply, [&] {
                WriteProperty(call.reply, "id", std::to_string(*player));
                WriteProperty(call.reply, "name", PlayerName(call, *player));
                WriteProperty(call.reply, "fb", identity);
                WriteProperty(call.reply, "online", call.world.isOnline(*player) ? "True" : "False");
                WriteProperty(call.reply, "lastActionTime", LastActionTime(call, *player));
            });
        });
    });
}

// The token can be read only from this order's output, since the table keeps just its hash. The
// hash is the key and the name isn't, so a second order with the same name adds another token for
// the same identity.
std::string MakeIdentity(Call& call, std::span<const std::string> arguments) {
    const std::string token = MakeSecret();
    call.db.Run("INSERT INTO identity (token, name) VALUES (?1, ?2)", HashToken(token), arguments[0]);
    return token;
}

}  // namespace

// The commands that fetch an account are open to anybody, as they serve to log in. Those that link
// one work on call.player and keep the default role.
const Family identities{
    .name = "identities",
    .schema = {"CREATE TABLE identity (token TEXT PRIMARY KEY, name TEXT NOT NULL)",
               "CREATE TABLE link (player INTEGER NOT NULL, service TEXT NOT NULL, identity TEXT NOT NULL, "
               "PRIMARY KEY (player, service), UNIQUE (service, identity))"},
    .members = {{"facebookId", WriteIdentity<fb>},
                {"googleId", WriteIdentity<googleId>},
                {"googlePlayId", WriteIdentity<googlePlay>},
                {"appleId", WriteIdentity<apple>}},
    .commands = {{"GetAccountByFB", GetAccount<fb>, Role::Anybody},
                 {"GetAccountByGoogleID", GetAccount<googleId>, Role::Anybody},
                 {"GetAccountByGP", GetAccount<googlePlay>, Role::Anybody},
                 {"GetAccountByAppleId", GetAccount<apple>, Role::Anybody},
                 {"LinkFB", Link<fb>},
                 {"LinkGoogleID", Link<googleId>},
                 {"LinkGooglePlay", Link<googlePlay>},
                 {"LinkAppleId", Link<apple>},
                 {"FBGetFriends", GetFriends}},
    .orders = {{"identity NAME", "create an identity at the other log-in services, and print its token",
                MakeIdentity}},
};

}  // namespace server
