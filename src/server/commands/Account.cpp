/*
 * Keeps a player as a row of the SQLite table "player" and handles the requests that create, log
 * in, rename, pay, charge or delete that player. The Family object at the end ties the code
 * together: it holds the schema, the writers that turn columns into JSON, the commands, and the
 * functions for start, leave and tick. A command typically changes the row first and then marks
 * the affected members with Changed(). Money comes in through Pay() or Grant(), which also raise
 * the level, and goes out through Charge(). Deletion takes two steps: a command only stores a
 * time, and a later log-in or tick removes the rows.
 */
#include <fmt/format.h>
#include <unicode/uchar.h>

#include <algorithm>
#include <array>

#include "base/text/Utf.h"
#include "server/Secrets.h"
#include "server/commands/Accounts.h"
#include "server/commands/Bonuses.h"
#include "server/commands/Chests.h"
#include "server/commands/Clans.h"
#include "server/commands/Families.h"
#include "server/commands/ServerClock.h"
#include "server/commands/Talents.h"

// The player's account: log-in, name, money, level and progress in the tutorial.

namespace server {

using base::JsonWriter;

namespace {

// In milliseconds, because it is added to Call::Now().
constexpr int64_t deletionDelay = 14 * Call::millisecondsADay;
// Counted in code points after decoding, while the two limits below are compared with sizes in
// bytes.
constexpr size_t maxNameLength = 15;
constexpr size_t maxVersionLength = 32;
constexpr size_t maxTextLength = 10'000;

// Describe() and WriteMoney() share these names and their order, so the log and the JSON always
// agree. The names are also members of the player, so renaming one here changes what clients
// receive.
std::array<std::pair<const char*, int32_t>, 4> AmountsOf(const Money& money) {
    return {{{"gold", money.gold}, {"gems", money.gems}, {"stars", money.stars}, {"exp", money.exp}}};
}

// The row is first inserted with an empty name, because the default name contains the id, which is
// only known afterwards: id 1001 becomes "Player1001". StorePlayerName() then also fills in the
// folded name.
int64_t CreatePlayer(Call& call) {
    const Money& start = call.tables.start;
    call.db.Run("INSERT INTO player (name, gold, gems, stars, tooltips, seen) VALUES ('', ?1, ?2, ?3, 0, ?4)",
                start.gold, start.gems, start.stars, call.ServerTime());
    // Must be read before any other insert, which would replace the last row's id.
    const int64_t player = call.db.LastRow();
    StorePlayerName(call, player, "Player" + std::to_string(player));
    return player;
}

// Logs a player in. An unknown name creates an account.
void LogIn(Call& call, const std::string& name, const std::string& password) {
    std::optional<int64_t> player;
    std::string hash;
    call.db.Each(
        "SELECT player, hash FROM login WHERE name = ?1",
        [&](const Row& row) {
            player = row.Number(0);
            hash = row.Text(1);
        },
        name);
    // A known name either passes the password check or ends here with a refusal, so a wrong
    // password never reaches the code that creates an account.
    if (player) {
        if (!IsPassword(password, hash)) Call::Refuse("The password is wrong", 2);
        return call.Become(*player);
    }
    // Everything below works on call.player, so the call must become the new player first.
    call.Become(CreatePlayer(call));
    LogReward(call, Describe(call.tables.start), "a new account");
    call.db.Run("INSERT INTO login (name, hash, player) VALUES (?1, ?2, ?3)", name, HashPassword(password),
                call.player);
    // The families join last, when the player's row and log-in both exist.
    for (const Family* family : call.world.families) {
        if (family->join) family->join(call);
    }
}

// The limit counts bytes. Auth() and ChangeLocale() both store through here, so it holds for
// either way in.
void StoreLocale(Call& call, std::string_view locale) {
    if (locale.size() > 20) Call::Refuse("This is no language");
    call.db.Run("UPDATE player SET locale = ?2 WHERE id = ?1", call.player, locale);
}

// Stores how far the device's local time is ahead of UTC, which the client sends in seconds.
void StoreTimeZone(Call& call) {
    constexpr double most = 14 * 60 * 60;
    double seconds = 0;
    GetDouble(call.request, "gmt", seconds);
    // Clamping comes before the cast, because a double beyond the range of int64_t can't be
    // converted. The column is in milliseconds: 7200.5 seconds are stored as 7,200,000, and
    // anything above 14 hours as 50,400,000.
    call.db.Run("UPDATE player SET utcOffset = ?2 WHERE id = ?1", call.player,
                static_cast<int64_t>(std::clamp(seconds, -most, most)) * 1000);
}

void ChangeLocale(Call& call) {
    StoreLocale(call, call.Text("locale"));
    call.Changed("newsChannel");
}

// The version is checked before anything else, so an outdated client is refused with its own code,
// 1, and neither finds nor creates an account. Wrong or missing credentials give code 2. All later
// steps need the player that LogIn() sets.
void Auth(Call& call) {
    const std::string version = call.Text("version");
    if (IsOlder(version, call.tables.leastVersion)) throw Refusal("The client is too old", 1);
    const std::string name = call.Text("name");
    const std::string password = call.Text("pass");
    if (name.empty() || password.empty() || name.size() > 100 || password.size() > 100 ||
        version.size() > maxVersionLength)
        Call::Refuse("The name, the password or the version is missing or too long", 2);
    LogIn(call, name, password);
    // 0 stands for a player who hasn't asked for deletion. The tick deletes accounts one at a
    // time, so a player can log in when the deletion is due but not done yet.
    const int64_t deleteTime =
        call.db.Find("SELECT deleteTime FROM player WHERE id = ?1", call.player).value_or(0);
    if (deleteTime > 0 && deleteTime <= call.Now() && IsClockTrusted(call)) {
        // After the deletion, the same log-in creates a new player.
        DeletePlayer(call, call.player);
        // The table "login" has a column "player", so DeletePlayer() has removed the log-in too,
        // and this call takes the path for an unknown name.
        LogIn(call, name, password);
    }
    // Because of coalesce, giftedVersion is only set at the first log-in. A new account therefore
    // counts as rewarded for the version it starts with, while later log-ins raise "version" alone
    // and leave the gap that HasVersionReward() looks for.
    call.db.Run(
        "UPDATE player SET version = ?2, giftedVersion = coalesce(giftedVersion, ?2), seen = ?3 "
        "WHERE id = ?1",
        call.player, version, call.ServerTime());
    StoreTimeZone(call);
    GetStringValue(call.request, "locale", [&](std::string_view locale) { StoreLocale(call, locale); });
    // Raises the level if the player's experience suffices by now, because levels may have been added.
    Pay(call, {});
    ClosePaidBonuses(call);
    EndTalents(call);
    // The member "tooltips" is only written while isLogIn is set.
    call.isLogIn = call.isDocument = true;
}

void SetName(Call& call) {
    const std::string name = call.Text("name");
    if (!IsName(name)) Call::Refuse("A name has 1 to 15 letters", 4);
    StorePlayerName(call, call.player, name);
    TellNameInClan(call);
    call.Changed("name");
}

void SetPushEnabled(Call& call) {
    call.db.Run("UPDATE player SET pushEnabled = ?2 WHERE id = ?1", call.player, call.Flag("value"));
    call.Changed("pushEnabled");
}

// Steps that aren't above the stored one have no effect, so a late or repeated request can't set
// the tutorial back.
void UpdateTooltipState(Call& call) {
    StoreTutorialStep(call, static_cast<TutorialStep>(call.Number("state")));
}

// Needs at least one argument. Finish is not among the steps that StoreTutorialStep() ties to
// chests, so it is stored unless the player is already there.
void GiveTutorial(Call& call, std::span<const std::string> arguments) {
    if (arguments[0] != "done") Call::Refuse("The only form is: tutorial done");
    StoreTutorialStep(call, TutorialStep::Finish);
}

// Only sets the date, 14 days ahead by the player's clock. The rows stay until Auth() or
// DeleteWhoWantedIt() finds the date passed. Calling this again starts the 14 days anew.
void DeleteAccount(Call& call) {
    call.LogCommand();
    call.db.Run("UPDATE player SET deleteTime = ?2 WHERE id = ?1", call.player, call.Now() + deletionDelay);
    call.Changed("deleteTime");
}

// NULL also takes the row out of the partial index that DeleteWhoWantedIt() searches.
void CancelDelete(Call& call) {
    call.LogCommand();
    call.db.Run("UPDATE player SET deleteTime = NULL WHERE id = ?1", call.player);
    call.Changed("deleteTime");
}

void SendReview(Call& call) {
    const std::string message = call.Text("message");
    if (message.size() > maxTextLength) Call::Refuse("The message is too long");
    call.db.Run("INSERT INTO review (player, message, rate, time) VALUES (?1, ?2, ?3, ?4)", call.player,
                message, call.Number("rate"), call.ServerTime());
    // Only keep the player's newest reviews.
    constexpr int32_t most = 10;
    // The subquery skips the ten newest rows and yields the eleventh, which is deleted with all
    // older ones. With rows 1 to 11 it yields 1, so 2 to 11 remain. With ten rows or fewer it
    // yields NULL, the comparison is never true, and nothing is deleted.
    call.db.Run(
        "DELETE FROM review WHERE player = ?1 AND rowid <= "
        "(SELECT rowid FROM review WHERE player = ?1 ORDER BY rowid DESC LIMIT 1 OFFSET ?2)",
        call.player, most);
}

void GetFullProfile(Call& call) {
    const auto player = FindPlayer(call, call.Text("id"));
    if (!player) Call::Refuse("There is no such player");
    WriteObject(call.reply, "info", [&] { WriteFullProfile(call, *player, call.reply); });
}

// Storing the newest version makes HasVersionReward() false, so a second request is refused.
void GetVersionReward(Call& call) {
    if (!HasVersionReward(call)) Call::Refuse("There is no reward for this version");
    call.db.Run("UPDATE player SET giftedVersion = ?2 WHERE id = ?1", call.player, call.tables.newestVersion);
    Pay(call, {.gems = call.tables.newVersionGems});
}

// These two write a column of the player's row as the value of a member.
template <const char* Sql>
void WriteNumber(Call& call, JsonWriter& writer) {
    // A missing row is written as 0.
    writer.Value(call.db.Find(Sql, call.player).value_or(0));
}
template <const char* Sql>
void WriteFlag(Call& call, JsonWriter& writer) {
    writer.Value(call.db.Find(Sql, call.player).value_or(0) != 0);
}

// A string literal can't be a template argument, so each query needs a named array with static
// storage. COLUMN(level) declares levelColumn with "SELECT level FROM player WHERE id = ?1".
// Functions below also pass these arrays directly to Find().
#define COLUMN(name) constexpr char name##Column[] = "SELECT " #name " FROM player WHERE id = ?1"
COLUMN(level);
COLUMN(exp);
COLUMN(gold);
COLUMN(gems);
COLUMN(stars);
COLUMN(tooltips);
COLUMN(role);
COLUMN(pushEnabled);
COLUMN(adsFree);
#undef COLUMN

// Levels count from 0, so the player's level is also the index of the row for the next one: a
// player at level 0 needs levels[0].exp. At the highest level there is no further row, and the
// client gets -1.
void WriteNextLevelExp(Call& call, JsonWriter& writer) {
    const auto level = static_cast<size_t>(call.db.Find(levelColumn, call.player).value_or(0));
    writer.Value(level < call.tables.levels.size() ? call.tables.levels[level].exp : -1);
}

// The stored time follows the player's clock. Subtracting the difference between Now() and
// ServerTime() turns it into server time: if the player's clock is a day ahead, the client gets a
// time one day before the stored one.
void WriteDeleteTime(Call& call, JsonWriter& writer) {
    const auto time = call.db.Find("SELECT deleteTime FROM player WHERE id = ?1", call.player);
    if (!time) return writer.Null();
    writer.Value(*time - (call.Now() - call.ServerTime()));
}

void WriteActivities(Call& call, JsonWriter& writer) {
    WriteObject(writer, [&] {
        for (const auto& [name, level] : call.tables.activities) WriteProperty(writer, name, level);
    });
}

void WriteId(Call& call, JsonWriter& writer) { writer.Value(std::to_string(call.player)); }
void WriteName(Call& call, JsonWriter& writer) { writer.Value(PlayerName(call, call.player)); }
void WriteColor(Call&, JsonWriter& writer) { writer.Value(0); }
void WriteAvatar(Call& call, JsonWriter& writer) {
    writer.Value(
        call.db.Find<std::string>("SELECT avatar FROM player WHERE id = ?1", call.player).value_or(""));
}

// The set keeps a player who is known to several families from appearing twice. The player's own
// id is removed, since a family may report it too.
void WriteOthers(Call& call, JsonWriter& writer) {
    std::set<int64_t> players;
    for (const Family* family : call.world.families)
        if (family->knows) family->knows(call, players);
    players.erase(call.player);
    writer.StartArray();
    for (const int64_t player : players) WriteObject(writer, [&] { WriteCard(call, player, writer); });
    writer.EndArray();
}

// Stores when the player was last online, for lists that show it.
void Leave(Call& call) {
    call.db.Run("UPDATE player SET seen = ?2 WHERE id = ?1", call.player, call.ServerTime());
}

// Deletes one account that is due. The others wait for the next second, because each deletion takes a while.
void DeleteWhoWantedIt(Call& call) {
    // Subtracting clockOffset turns the stored time into server time. The condition and the
    // expression match those of the index playerWhoLeaves. SQLite can only use that index while
    // they do, and this query runs at every tick.
    const auto player = call.db.Find(
        "SELECT id FROM player WHERE deleteTime IS NOT NULL AND deleteTime - clockOffset <= ?1 LIMIT 1",
        call.ServerTime());
    if (player && IsClockTrusted(call)) DeletePlayer(call, *player);
}

// Fills in the case-folded names, which older databases lack.
void FoldNames(Call& call) {
    // The ids are collected before any update, because SQLite leaves it open what a running SELECT
    // sees of rows that change meanwhile. Once filled in, a row no longer matches, so a repeated
    // start does no work for it.
    std::vector<int64_t> players;
    call.db.Each("SELECT id FROM player WHERE folded IS NULL",
                 [&](const Row& row) { players.push_back(row.Number(0)); });
    for (const int64_t player : players) StorePlayerName(call, player, PlayerName(call, player));
}

}  // namespace

// An empty name is refused too, because IsReadable() demands at least one visible letter.
bool IsName(std::string_view name) { return base::ToUtf32(name).size() <= maxNameLength && IsReadable(name); }

// Removes a player for good. ForgetInClans() runs first, while the player's rows still exist.
void DeletePlayer(Call& call, int64_t player) {
    ForgetInClans(call, player);
    std::vector<std::string> tables;
    // Asks the schema for all tables with a column "player", so tables of other families are
    // covered without a list here. A new table must use exactly this column name, or its rows
    // survive the deletion.
    call.db.Each(
        "SELECT m.name FROM sqlite_master m JOIN pragma_table_info(m.name) c ON c.name = 'player' "
        "WHERE m.type = 'table'",
        [&](const Row& row) { tables.push_back(row.Text(0)); });
    for (const std::string& table : tables)
        call.db.Run("DELETE FROM \"" + table + "\" WHERE player = ?1", player);
    // The table "player" has its key in "id", so the search above doesn't find it.
    call.db.Run("DELETE FROM player WHERE id = ?1", player);
    call.Log(fmt::format("{} is deleted", player));
    call.deletedPlayer = player;
}

// Gives the id back only if such a player exists, and nothing otherwise, so callers can use the
// result without a further check.
std::optional<int64_t> FindPlayer(Call& call, std::string_view id) {
    return call.db.Find("SELECT id FROM player WHERE id = ?1", ToId(id));
}

std::string PlayerName(Call& call, int64_t player) {
    return call.db.Find<std::string>("SELECT name FROM player WHERE id = ?1", player).value_or("");
}

std::string PlayerLocale(Call& call, int64_t player) {
    return call.db.Find<std::string>("SELECT locale FROM player WHERE id = ?1", player).value_or("");
}

// Both columns change in one statement, so that the folded name always belongs to the name. Use
// this for every change of a name.
void StorePlayerName(Call& call, int64_t player, std::string_view name) {
    call.db.Run("UPDATE player SET name = ?2, folded = ?3 WHERE id = ?1", player, name, FoldName(name));
}

void StoreAvatar(Call& call, std::string_view avatar) {
    call.db.Run("UPDATE player SET avatar = ?2 WHERE id = ?1", call.player, avatar);
    call.Changed("avatar");
}

// Folds each code point by itself, so the number of letters stays the same: "ÄRA" becomes "ära",
// but "ß" doesn't become "ss". Text to be compared with the column "folded" must go through the
// same function.
std::string FoldName(std::string_view name) {
    std::u32string letters = base::ToUtf32(name);
    for (char32_t& letter : letters)
        letter = static_cast<char32_t>(u_foldCase(static_cast<UChar32>(letter), U_FOLD_CASE_DEFAULT));
    return base::ToUtf8(letters);
}

// Accepts a text if it has no hidden characters and at least one visible one. An empty text fails,
// because it has no visible letter.
bool IsReadable(std::string_view text) {
    std::u32string letters = base::ToUtf32(text);
    // Some emoji, such as the pirate flag, are several emoji with joiners between them.
    const auto isEmojiPart = [](char32_t letter) {
        // The selector and the skin tones can stand between an emoji and the joiner, so they count
        // as parts of an emoji here.
        constexpr char32_t emojiSelector = 0xFE0F;
        const auto point = static_cast<UChar32>(letter);
        return letter == emojiSelector || u_hasBinaryProperty(point, UCHAR_EXTENDED_PICTOGRAPHIC) ||
               u_hasBinaryProperty(point, UCHAR_EMOJI_MODIFIER);
    };
    // The joiner is a format character and would make the text unreadable below, so joiners
    // between emoji are taken out of this copy. After an erasure the next emoji moves to position
    // i, and the loop goes on behind it: in A-joiner-B-joiner-C, both joiners go. Joiners at
    // either end or between ordinary letters stay and lead to a refusal.
    constexpr char32_t joiner = 0x200D;
    for (size_t i = 1; i + 1 < letters.size(); ++i)
        if (letters[i] == joiner && isEmojiPart(letters[i - 1]) && isEmojiPart(letters[i + 1]))
            letters.erase(i, 1);
    const auto isFormat = [](char32_t letter) {
        // Control and format characters, surrogates, unassigned code points, and line and
        // paragraph separators. Ordinary spaces are not among them. Flags built from tag
        // characters, like that of Scotland, are refused, since tags are format characters.
        constexpr uint32_t hidden =
            U_GC_CC_MASK | U_GC_CF_MASK | U_GC_CS_MASK | U_GC_CN_MASK | U_GC_ZL_MASK | U_GC_ZP_MASK;
        return (U_GET_GC_MASK(static_cast<UChar32>(letter)) & hidden) != 0;
    };
    // Spaces and fillers have no visible shape, so a text of only these would look empty.
    const auto isVisible = [](char32_t letter) {
        // Unicode classes the empty Braille pattern as a symbol, so it must be named. Fillers such
        // as the Hangul one count as letters, and only the test for ignorable code points below
        // catches them.
        constexpr char32_t emptyBraille = 0x2800;
        const auto point = static_cast<UChar32>(letter);
        constexpr uint32_t notByItself = U_GC_Z_MASK | U_GC_M_MASK;
        return (U_GET_GC_MASK(point) & notByItself) == 0 && letter != emptyBraille &&
               !u_hasBinaryProperty(point, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
    };
    return std::ranges::none_of(letters, isFormat) && std::ranges::any_of(letters, isVisible);
}

// More lenient than IsReadable(): an empty text passes, and so do format characters such as
// joiners. Tabs and carriage returns are refused, so line breaks must be sent as single line
// feeds.
std::string ReadWritten(Call& call, std::string_view key) {
    constexpr size_t maxLetters = 500;
    constexpr ptrdiff_t maxLineBreaks = 10;
    std::string text = call.Text(key);
    const std::u32string letters = base::ToUtf32(text);
    if (letters.size() > maxLetters) Call::Refuse("The text is too long");
    const auto isControl = [](char32_t letter) {
        constexpr uint32_t controls = U_GC_CC_MASK | U_GC_ZL_MASK | U_GC_ZP_MASK;
        return letter != U'\n' && (U_GET_GC_MASK(static_cast<UChar32>(letter)) & controls) != 0;
    };
    if (std::ranges::any_of(letters, isControl) || std::ranges::count(letters, U'\n') > maxLineBreaks)
        Call::Refuse("A text has at most ten line breaks, and no other control characters");
    return text;
}

// In milliseconds, positive if the player's local time is ahead of UTC, as StoreTimeZone() stores
// it.
int64_t UtcOffset(Call& call) {
    return call.db.Find("SELECT utcOffset FROM player WHERE id = ?1", call.player).value_or(0);
}

int64_t LastActionTime(Call& call, int64_t player) {
    return call.db.Find("SELECT seen FROM player WHERE id = ?1", player).value_or(0);
}

// Clients could report any version, so only an update to the newest one is rewarded, and only once.
bool HasVersionReward(Call& call) {
    // With 1.10 as the newest version and a gift for 1.8, a client with 1.9 gets nothing yet, and
    // one with 1.10 does. After the reward the first condition fails, because both versions are
    // then equal.
    const std::string& newest = call.tables.newestVersion;
    bool isNew = false;
    call.db.Each(
        "SELECT giftedVersion, version FROM player WHERE id = ?1",
        [&](const Row& row) { isNew = IsOlder(row.Text(0), newest) && !IsOlder(row.Text(1), newest); },
        call.player);
    return isNew;
}

// The level counts the rows of the table that are used up, so with 50 rows the highest level is
// 50.
bool HasHighestLevel(Call& call) {
    return call.db.Find(levelColumn, call.player).value_or(0) >= std::ssize(call.tables.levels);
}

// Does nothing below the highest level. Grant() calls it after a rise, so these members are marked
// when a player arrives at the top.
void ChangedUseForExp(Call& call) {
    if (!HasHighestLevel(call)) return;
    for (const char* member : {"store", "adsBonuses"}) call.Changed(member);
}

// The level in the table is enough by itself: with 5 in the table, level 4 is locked and level 5
// is open. A name that the table lacks counts as open, so a misspelt name locks nothing.
bool IsActivityOpen(Call& call, std::string_view name) {
    const int64_t level = call.db.Find(levelColumn, call.player).value_or(0);
    return std::ranges::none_of(call.tables.activities, [&](const auto& activity) {
        return activity.first == name && level < activity.second;
    });
}

void CheckActivity(Call& call, std::string_view name) {
    if (!IsActivityOpen(call, name)) Call::Refuse("This opens at a higher level");
}

// The stored step only ever rises. The two chest steps also need one or two star chests. A step
// that isn't earned or isn't new is ignored without a refusal, so the rest of the request goes on.
void StoreTutorialStep(Call& call, TutorialStep step) {
    const bool isEarned = step == TutorialStep::Chest    ? CountStarChests(call) > 0
                          : step == TutorialStep::Chest2 ? CountStarChests(call) > 1
                                                         : true;
    const auto number = static_cast<int32_t>(step);
    if (!isEarned || number <= call.db.Find(tooltipsColumn, call.player)) return;
    call.db.Run("UPDATE player SET tooltips = ?2 WHERE id = ?1", call.player, number);
    call.Log(fmt::format("{} Tutorial {}", call.player, number));
}

void TakeTutorialStep(Call& call) {
    GetIntValue(call.request, "tooltips",
                [&](int32_t step) { StoreTutorialStep(call, static_cast<TutorialStep>(step)); });
}

// Without a row the optional is empty and compares as less than any number, so the result is
// false.
bool HasFinishedTutorial(Call& call) {
    return call.db.Find(tooltipsColumn, call.player) >= static_cast<int64_t>(TutorialStep::Finish);
}

// Adds a log-in beside those that the player already has. Only the hash of the password is stored,
// so the returned pair is the one chance to pass the password on.
LogInPair MakeLogIn(Call& call, int64_t player) {
    const LogInPair pair{MakeSecret(), MakeSecret()};
    call.db.Run("INSERT INTO login (name, hash, player) VALUES (?1, ?2, ?3)", pair.login,
                HashPassword(pair.password), player);
    return pair;
}

// Adds the reward and raises the level as far as the experience allows. Returns the rise with the
// gold and gems of all levels gained, or nothing if the level stays. It doesn't tell the client
// about the rise: use Pay() for that, or pass the result on.
std::optional<LevelUp> Grant(Call& call, const Money& reward, std::string_view reason) {
    const int64_t before = call.db.Find(levelColumn, call.player).value_or(0);
    // The column holds the experience since the last rise, not the total. Example: if the first
    // two levels need 100 and 250, a player at level 0 with 80 who wins 300 has 380. Level 1
    // leaves 280 and level 2 leaves 30. At the highest level the loop stops, and experience just
    // accumulates.
    int64_t exp = call.db.Find(expColumn, call.player).value_or(0) + reward.exp;
    LevelUp up{.level = static_cast<int32_t>(before)};
    const auto& levels = call.tables.levels;
    for (; static_cast<size_t>(up.level) < levels.size() && exp >= levels[static_cast<size_t>(up.level)].exp;
         up.level++) {
        const PlayerLevel& level = levels[static_cast<size_t>(up.level)];
        exp -= level.exp;
        up.gold += level.gold;
        up.gems += level.gems;
    }
    // Money is added within the statement, but experience and level are written as computed above.
    // The sums are widened to 64 bits first, because two amounts of 32 bits could overflow.
    call.db.Run(
        "UPDATE player SET gold = gold + ?2, gems = gems + ?3, stars = stars + ?4, exp = ?5, level = ?6 "
        "WHERE id = ?1",
        call.player, int64_t{reward.gold} + up.gold, int64_t{reward.gems} + up.gems, reward.stars, exp,
        up.level);
    for (const char* member : {"gold", "gems", "stars", "exp", "level", "nextLevelExp"}) call.Changed(member);
    if (up.level != before) ChangedUseForExp(call);
    // May be empty, for example after a chest with only cards.
    const std::string logged = Describe(reason.empty() ? Money{.gems = reward.gems} : reward);
    // Without a reason only gems are logged, with the current task as the reason, so plain gold or
    // experience leaves no line in the log.
    if (!logged.empty()) LogReward(call, logged, reason.empty() ? call.world.task : reason);
    call.Did(Deed::ExpWon, reward.exp);
    if (up.level == before) return std::nullopt;
    // Logged separately, because the line above covers only the reward itself.
    if (up.gold > 0 || up.gems > 0)
        LogReward(call, Describe({.gold = up.gold, .gems = up.gems}), fmt::format("level {}", up.level));
    return up;
}

// The level is the new one, while gold and gems are the sums over all levels gained at once.
void LevelUp::Write(JsonWriter& writer) const {
    WriteProperty(writer, "level", level);
    WriteProperty(writer, "gold", gold);
    WriteProperty(writer, "gems", gems);
}

// An empty reward is useful too: Auth() pays one to trigger the check for a new level.
void Pay(Call& call, const Money& reward, std::string_view reason) {
    if (const auto up = Grant(call, reward, reason))
        call.Tell(call.player, "NewLevel", [&](Call& theirs) { up->Write(theirs.reply); });
}

void LogReward(Call& call, std::string_view reward, std::string_view reason) {
    call.Log(fmt::format("{} gets {}: {}", call.player, reward, reason));
}

// Leaves out amounts of 0: 50 gold and 5 gems give "50 gold, 5 gems". Without any amount the text
// is empty, which Grant() takes as nothing to log.
std::string Describe(const Money& money) {
    std::vector<std::string> parts;
    for (const auto& [name, amount] : AmountsOf(money))
        if (amount != 0) parts.push_back(fmt::format("{} {}", amount, name));
    return fmt::format("{}", fmt::join(parts, ", "));
}

// The check and the deduction are one statement, so the balance can't fall below 0. If the player
// has 20 gems and the price is 30, no row matches, RETURNING yields nothing, and the command is
// refused with the balance unchanged. A price of 0 passes.
void Charge(Call& call, const Price& price, std::string_view reason) {
    constexpr const char* takes[] = {
        "UPDATE player SET gold = gold - ?2 WHERE id = ?1 AND gold >= ?2 RETURNING id",
        "UPDATE player SET gems = gems - ?2 WHERE id = ?1 AND gems >= ?2 RETURNING id",
        "UPDATE player SET stars = stars - ?2 WHERE id = ?1 AND stars >= ?2 RETURNING id"};
    // Must stay in the same order as the statements above, because the currency's number is the
    // index for both.
    constexpr const char* members[] = {"gold", "gems", "stars"};
    // A negative currency turns into a huge index here, so the one comparison below refuses it as
    // well. A negative value must be refused because subtracting it would add money.
    const auto currency = static_cast<size_t>(price.currency);
    if (currency >= std::size(takes) || price.value < 0)
        Call::Refuse("The price is negative or in an unknown currency");
    if (!call.db.Find(takes[currency], call.player, price.value)) Call::Refuse("The player has too little");
    call.Changed(members[currency]);
    if (price.value > 0 && members[currency] == std::string_view("gems"))
        call.Log(fmt::format("{} pays {} gems: {}", call.player, price.value,
                             reason.empty() ? call.world.task : reason));
}

// Writes into an object that the caller has already opened. Amounts of 0 are left out.
void WriteMoney(JsonWriter& writer, const Money& money) {
    for (const auto& [name, amount] : AmountsOf(money))
        if (amount != 0) WriteProperty(writer, name, amount);
}

void WritePrice(JsonWriter& writer, std::string_view key, const Price& price) {
    writer.Name(key);
    WritePrice(writer, price);
}

void WritePrice(JsonWriter& writer, const Price& price) {
    WriteObject(writer, [&] {
        WriteProperty(writer, "t", price.currency);
        WriteProperty(writer, "v", price.value);
    });
}

// Order matters in the schema: the tables come before the statements that alter or index them, and
// the column "folded" before the indexes that use it. AUTOINCREMENT keeps the id of a deleted
// player from being given out again. "members" has what players see of themselves, and "card" the
// smaller part that others see, without money or experience. Auth is the only command here that is
// open to anybody, as the player isn't known before it.
const Family account{
    .name = "account",
    .schema =
        {"CREATE TABLE player (id INTEGER PRIMARY KEY AUTOINCREMENT, name TEXT NOT NULL, "
         "level INTEGER NOT NULL DEFAULT 0, exp INTEGER NOT NULL DEFAULT 0, gold INTEGER NOT NULL, "
         "gems INTEGER NOT NULL, stars INTEGER NOT NULL, tooltips INTEGER NOT NULL, "
         "role INTEGER NOT NULL DEFAULT 0, pushEnabled INTEGER NOT NULL DEFAULT 1, locale TEXT, "
         "version TEXT, giftedVersion TEXT, deleteTime INTEGER, clockOffset INTEGER NOT NULL DEFAULT 0, "
         "seen INTEGER NOT NULL)",
         // Ids begin with 1001.
         "INSERT INTO sqlite_sequence (name, seq) VALUES ('player', 1000)",
         "CREATE TABLE login (name TEXT PRIMARY KEY, hash TEXT NOT NULL, player INTEGER NOT NULL)",
         "CREATE TABLE review (player INTEGER NOT NULL, message TEXT NOT NULL, rate INTEGER NOT NULL, "
         "time INTEGER NOT NULL)",
         "ALTER TABLE player ADD COLUMN adsFree INTEGER NOT NULL DEFAULT 0",
         "ALTER TABLE player ADD COLUMN avatar TEXT NOT NULL DEFAULT ''",
         // Written by the family "clans".
         "ALTER TABLE player ADD COLUMN clan INTEGER", "CREATE INDEX reviewOfPlayer ON review (player)",
         "CREATE INDEX loginOfPlayer ON login (player)",
         "CREATE INDEX playerWhoLeaves ON player (deleteTime - clockOffset) WHERE deleteTime IS NOT NULL",
         "ALTER TABLE player ADD COLUMN folded TEXT", "CREATE INDEX playerByName ON player (folded, seen)",
         // A covering index for the search for players.
         "CREATE INDEX playerBySeen ON player (seen, folded, level, clan)",
         "CREATE INDEX playerOfClan ON player (clan)",
         "ALTER TABLE player ADD COLUMN utcOffset INTEGER NOT NULL DEFAULT 0"},
    .members = {{"id", WriteId},
                {"name", WriteName},
                {"level", WriteNumber<levelColumn>},
                {"exp", WriteNumber<expColumn>},
                {"nextLevelExp", WriteNextLevelExp},
                {"color", WriteColor},
                {"avatar", WriteAvatar},
                {"roles", WriteNumber<roleColumn>},
                {"gold", WriteNumber<goldColumn>},
                {"gems", WriteNumber<gemsColumn>},
                {"stars", WriteNumber<starsColumn>},
                // Only sent at log-in, because during a session the client is ahead of the server.
                {"tooltips", WriteNumber<tooltipsColumn>, [](Call& call) { return call.isLogIn; }},
                {"pushEnabled", WriteFlag<pushEnabledColumn>},
                {"adsFree", WriteFlag<adsFreeColumn>},
                {"deleteTime", WriteDeleteTime},
                {"activities", WriteActivities}},
    .document = {{"maxLevel",
                  [](Call& call, JsonWriter& writer) { writer.Value(std::ssize(call.tables.levels)); }},
                 {"gemsToGold", [](Call& call, JsonWriter& writer) { writer.Value(call.tables.gemsToGold); }},
                 {"newVersionGems",
                  [](Call& call, JsonWriter& writer) {
                      // Null tells the client that there is nothing to claim. The condition is the
                      // same as in GetVersionReward(), so an offer that is shown can also be
                      // claimed.
                      HasVersionReward(call) ? writer.Value(call.tables.newVersionGems) : writer.Null();
                  }},
                 {"arenaEnergyX3Price",
                  [](Call& call, JsonWriter& writer) { WritePrice(writer, call.tables.energyX3); }},
                 {"otherProfiles", WriteOthers}},
    .card = {{"id", WriteId},
             {"name", WriteName},
             {"level", WriteNumber<levelColumn>},
             {"color", WriteColor},
             {"avatar", WriteAvatar},
             {"roles", WriteNumber<roleColumn>},
             {"online",
              [](Call& call, JsonWriter& writer) { writer.Value(call.world.isOnline(call.player)); }},
             {"lastActionTime",
              [](Call& call, JsonWriter& writer) { writer.Value(LastActionTime(call, call.player)); }}},
    .commands = {{"Auth", Auth, Role::Anybody},
                 {"SetName", SetName},
                 {"ChangeLocale", ChangeLocale},
                 {"SetPushEnabled", SetPushEnabled},
                 {"UpdateTooltipState", UpdateTooltipState},
                 {"DeleteAccount", DeleteAccount},
                 {"CancelDelete", CancelDelete},
                 {"SendReview", SendReview},
                 {"GetFullProfile", GetFullProfile},
                 {"GetVersionReward", GetVersionReward}},
    .presents = {{"tutorial done", GiveTutorial}},
    .start = FoldNames,
    .leave = Leave,
    .tick = DeleteWhoWantedIt,
};

}  // namespace server
