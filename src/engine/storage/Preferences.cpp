#include "engine/storage/Preferences.h"

#include <fmt/format.h>
#include <sqlite3.h>

#include <chrono>
#include <iterator>
#include <system_error>
#include <thread>
#include <utility>

#include "engine/core/Log.h"

namespace engine {

namespace {

using namespace std::chrono_literals;
constexpr auto lockTimeout = 1000ms;  // another process may be writing

// With a write-ahead log, a change survives a crash without waiting for the disk. Only Flush() waits.
constexpr const char* prepareFile =
    "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;"
    "CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY NOT NULL, value);";

constexpr const char* commands[] = {
    "SELECT value FROM preferences WHERE key = ?1",
    "INSERT INTO preferences (key, value) VALUES (?1, ?2) ON CONFLICT (key) DO UPDATE SET value = ?2",
    "DELETE FROM preferences WHERE key = ?1",
    "DELETE FROM preferences",
};

constexpr auto nothing = [](sqlite3_stmt*) {};

bool IsDamage(int result) { return result == SQLITE_CORRUPT || result == SQLITE_NOTADB; }

// Whether to go on with the next value after this result. A full disk may only lack room for a large one.
bool MayStoreMore(int result) {
    return result == SQLITE_DONE || result == SQLITE_FULL || result == SQLITE_IOERR;
}

void BindText(sqlite3_stmt* statement, int index, std::string_view text) {
    // An empty string_view may hold a null pointer, which SQLite would store as NULL.
    const char* data = text.data() ? text.data() : "";
    sqlite3_bind_text64(statement, index, data, text.size(), SQLITE_STATIC, SQLITE_UTF8);
}

void BindValue(sqlite3_stmt* statement, int index, int value) { sqlite3_bind_int(statement, index, value); }
void BindValue(sqlite3_stmt* statement, int index, float value) {
    sqlite3_bind_double(statement, index, value);
}
void BindValue(sqlite3_stmt* statement, int index, const std::string& value) {
    BindText(statement, index, value);
}

// Retries while the file is locked. The busy timeout doesn't cover creating a file or switching it to WAL.
template <class Call>
int WaitForOthers(Call call) {
    const auto end = std::chrono::steady_clock::now() + lockTimeout;
    int result = call();
    while (result == SQLITE_BUSY && std::chrono::steady_clock::now() < end) {
        std::this_thread::sleep_for(5ms);
        result = call();
    }
    return result;
}

// Returns a URI that declares the file immutable. Otherwise SQLite has to create a log beside it to read it.
std::string MakeFixedUri(const std::filesystem::path& path) {
    std::string uri = "file://";
    for (const char letter : std::filesystem::absolute(path).string()) {
        if (letter == '%' || letter == '?' || letter == '#')
            uri += fmt::format("%{:02X}", letter);
        else
            uri += letter;
    }
    return uri + "?immutable=1";
}

int CheckContent(sqlite3* database) {
    sqlite3_stmt* check = nullptr;
    int result = sqlite3_prepare_v2(database, "PRAGMA integrity_check(1)", -1, &check, nullptr);
    if (result == SQLITE_OK) result = sqlite3_step(check);
    if (result == SQLITE_ROW) {
        const auto* answer = reinterpret_cast<const char*>(sqlite3_column_text(check, 0));
        result = answer != nullptr && std::string_view(answer) == "ok" ? SQLITE_OK : SQLITE_CORRUPT;
    }
    sqlite3_finalize(check);
    return result;
}

}  // namespace

void Preferences::Closer::operator()(sqlite3* database) const { sqlite3_close(database); }
void Preferences::Closer::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }

Preferences::Preferences(std::filesystem::path path) : path(std::move(path)) { Open(); }

Preferences::~Preferences() {
    if (!unsaved.empty() || isEmptied) Save();
    Close();
}

void Preferences::Open() {
    std::error_code ignored;  // without the folder, opening the file fails, which is logged
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path(), ignored);

    int result = TryOpen(Access::Full);
    // An SQL error means that the file is another kind of database. It is replaced like a damaged one.
    if (IsDamage(result) || result == SQLITE_ERROR) {
        SetAside();
        result = TryOpen(Access::Full);
    }
    if (result == SQLITE_OK) return;
    // On a full disk the file can't be opened for writing, but its content can still be read.
    const bool isReadable = TryOpen(Access::ReadOnly) == SQLITE_OK || TryOpen(Access::AsItIs) == SQLITE_OK;
    if (!isReadable) Close();
    if (!std::exchange(isFailing, true))
        Warn(fmt::format("{}: {}", isReadable ? "can only be read" : "can't be opened",
                         sqlite3_errstr(result)));
}

int Preferences::TryOpen(Access wanted) {
    Close();
    access = wanted;
    sqlite3* opened = nullptr;
    const int flags = SQLITE_OPEN_READWRITE | (wanted == Access::Full ? SQLITE_OPEN_CREATE : 0);
    int result = wanted == Access::AsItIs ? sqlite3_open_v2(MakeFixedUri(path).c_str(), &opened,
                                                            SQLITE_OPEN_READONLY | SQLITE_OPEN_URI, nullptr)
                                          : sqlite3_open_v2(path.string().c_str(), &opened, flags, nullptr);
    database.reset(opened);
    if (result != SQLITE_OK) return result;
    sqlite3_busy_timeout(opened, static_cast<int>(lockTimeout.count()));
    // With an exclusive lock, a reader needs no shared memory file, for which a full disk has no room.
    const char* const prepare =
        wanted == Access::Full ? prepareFile : "PRAGMA locking_mode = EXCLUSIVE; SELECT * FROM preferences;";
    result = WaitForOthers([&] { return sqlite3_exec(opened, prepare, nullptr, nullptr, nullptr); });
    if (result == SQLITE_OK) result = WaitForOthers([&] { return CheckContent(opened); });
    for (size_t i = 0; i < std::size(commands) && result == SQLITE_OK; ++i) {
        sqlite3_stmt* statement = nullptr;
        result = sqlite3_prepare_v3(opened, commands[i], -1, SQLITE_PREPARE_PERSISTENT, &statement, nullptr);
        statements[i].reset(statement);
    }
    return result;
}

void Preferences::Close() {
    for (Statement& statement : statements) statement.reset();
    database.reset();
}

// Renames a damaged file and its log, so that they can be examined. Only the last one is kept.
void Preferences::SetAside() {
    Close();
    Warn("are damaged; the file is set aside, and a new one created");
    for (const char* part : {"", "-wal", "-shm"}) {
        std::error_code error;
        const std::filesystem::path from = path.string() + part;
        std::filesystem::rename(from, path.string() + ".damaged" + part, error);
        if (error) std::filesystem::remove(from, error);
    }
}

template <class Bind, class Row>
int Preferences::Run(Command command, Bind bind, Row row) {
    int result = SQLITE_CANTOPEN;
    for (int attempt = 0; attempt < 2; ++attempt) {
        sqlite3_stmt* const statement = statements[static_cast<int>(command)].get();
        if (statement == nullptr) break;
        bind(statement);
        result = sqlite3_step(statement);
        if (result == SQLITE_ROW) row(statement);
        sqlite3_reset(statement);
        sqlite3_clear_bindings(statement);
        if (!IsDamage(result)) break;
        SetAside();
        Open();
    }
    return result;
}

std::optional<Preferences::Value> Preferences::Read(std::string_view key) {
    if (const auto found = unsaved.find(key); found != unsaved.end()) return found->second;
    std::optional<Value> value;
    if (isEmptied || !database) return value;
    const int result = Run(
        Command::Get, [key](auto* statement) { BindText(statement, 1, key); },
        [&value](auto* row) {
            const int type = sqlite3_column_type(row, 0);
            if (type == SQLITE_INTEGER) {
                value = sqlite3_column_int(row, 0);
            } else if (type == SQLITE_FLOAT) {
                value = static_cast<float>(sqlite3_column_double(row, 0));
            } else {
                const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row, 0));
                value = std::string(text ? text : "", static_cast<size_t>(sqlite3_column_bytes(row, 0)));
            }
        });
    if (result != SQLITE_ROW && result != SQLITE_DONE)
        Warn(fmt::format("can't be read: {}", sqlite3_errstr(result)));
    return value;
}

void Preferences::Set(std::string_view key, std::optional<Value> value) {
    unsaved.insert_or_assign(std::string(key), std::move(value));
    Save();
}

void Preferences::DeleteAll() {
    unsaved.clear();
    isEmptied = true;
    Save();
}

bool Preferences::Save() {
    if (!database || access != Access::Full) Open();
    int result = SQLITE_DONE;
    if (isEmptied) {
        result = Run(Command::DeleteAll, nothing, nothing);
        if (result == SQLITE_DONE) isEmptied = false;
    }
    for (auto next = unsaved.begin(); next != unsaved.end() && !isEmptied && MayStoreMore(result);) {
        const auto& [key, value] = *next;
        const auto bind = [&key = key, &value = value](sqlite3_stmt* statement) {
            BindText(statement, 1, key);
            if (value) std::visit([&](const auto& kind) { BindValue(statement, 2, kind); }, *value);
        };
        const int stored = Run(value ? Command::Set : Command::Delete, bind, nothing);
        if (stored != SQLITE_DONE) result = stored;
        next = stored == SQLITE_DONE ? unsaved.erase(next) : std::next(next);
    }
    const bool isSaved = result == SQLITE_DONE;
    if (!isSaved && !std::exchange(isFailing, true))
        LogError(fmt::format("The preferences in {} can't be written yet: {}", path.string(),
                             sqlite3_errstr(result)));
    if (isSaved) isFailing = false;
    return isSaved;
}

bool Preferences::Flush() {
    if (!Save()) return false;
    const int result =
        sqlite3_wal_checkpoint_v2(database.get(), nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
    if (result != SQLITE_OK) Warn(fmt::format("can't be flushed to disk: {}", sqlite3_errstr(result)));
    return result == SQLITE_OK;
}

void Preferences::Warn(std::string_view what) const {
    LogWarning(fmt::format("The preferences in {} {}", path.string(), what));
}

}  // namespace engine
