#include "engine/storage/Preferences.h"

#include <fmt/format.h>
#include <sqlite3.h>

#include <iterator>
#include <system_error>
#include <utility>

#include "engine/core/Log.h"

namespace engine {

namespace {

constexpr int lockTimeout = 1000;  // ms; another run of the program may be writing

// The log of changes outlives the program without waiting for the disk at each change; Flush waits.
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

void BindText(sqlite3_stmt* statement, int index, std::string_view text) {
    // Without an address it would become NULL.
    const char* data = text.data() ? text.data() : "";
    sqlite3_bind_text64(statement, index, data, text.size(), SQLITE_STATIC, SQLITE_UTF8);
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

Preferences::~Preferences() { Close(); }

void Preferences::Open() {
    std::error_code ignored;  // opening will fail, too
    if (path.has_parent_path()) std::filesystem::create_directories(path.parent_path(), ignored);

    int result = TryOpen(path.string());
    // An SQL error means a database of something else.
    if (IsDamage(result) || result == SQLITE_ERROR) {
        SetAside();
        result = TryOpen(path.string());
    }
    isStored = result == SQLITE_OK;
    if (isStored) return;
    Warn(fmt::format("can't be opened and will be forgotten at the end: {}", sqlite3_errstr(result)));
    TryOpen(":memory:");
}

int Preferences::TryOpen(const std::string& file) {
    Close();
    sqlite3* opened = nullptr;
    int result = sqlite3_open_v2(file.c_str(), &opened, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr);
    database.reset(opened);
    if (result != SQLITE_OK) return result;
    sqlite3_busy_timeout(opened, lockTimeout);
    result = sqlite3_exec(opened, prepareFile, nullptr, nullptr, nullptr);
    if (result == SQLITE_OK) result = CheckContent(opened);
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

// Keeps the last damaged file, with its log of changes, for whoever wants to look into it.
void Preferences::SetAside() {
    Close();
    Warn("are damaged; the file is set aside and a new one begun");
    for (const char* part : {"", "-wal", "-shm"}) {
        std::error_code error;
        const std::filesystem::path from = path.string() + part;
        std::filesystem::rename(from, path.string() + ".damaged" + part, error);
        if (error) std::filesystem::remove(from, error);
    }
}

template <class Bind, class Read>
void Preferences::Run(Command command, std::string_view key, Bind bindValue, Read read) {
    int result = SQLITE_OK;
    for (int attempt = 0; attempt < 2; ++attempt) {
        sqlite3_stmt* statement = statements[static_cast<int>(command)].get();
        if (statement == nullptr) break;
        if (command != Command::DeleteAll) BindText(statement, 1, key);
        bindValue(statement);
        result = sqlite3_step(statement);
        if (result == SQLITE_ROW) read(statement);
        sqlite3_reset(statement);
        sqlite3_clear_bindings(statement);
        if (result == SQLITE_ROW || result == SQLITE_DONE) return;
        if (!IsDamage(result)) break;
        SetAside();
        Open();
    }
    if (command != Command::Get) hasFailed = true;
    Warn(fmt::format("can't be read or written: {}", sqlite3_errstr(result)));
}

template <class Read>
void Preferences::Load(std::string_view key, Read read) {
    Run(Command::Get, key, nothing, read);
}

template <class Bind>
void Preferences::Store(std::string_view key, Bind bindValue) {
    Run(Command::Set, key, bindValue, nothing);
}

int Preferences::GetInt(std::string_view key, int absent) {
    int value = absent;
    Load(key, [&value](auto* row) {
        if (sqlite3_column_type(row, 0) == SQLITE_INTEGER) value = sqlite3_column_int(row, 0);
    });
    return value;
}

float Preferences::GetFloat(std::string_view key, float absent) {
    float value = absent;
    Load(key, [&value](auto* row) {
        if (sqlite3_column_type(row, 0) == SQLITE_FLOAT)
            value = static_cast<float>(sqlite3_column_double(row, 0));
    });
    return value;
}

std::string Preferences::GetString(std::string_view key, std::string_view absent) {
    std::string value(absent);
    Load(key, [&value](auto* row) {
        if (sqlite3_column_type(row, 0) != SQLITE_TEXT) return;
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(row, 0));
        value.assign(text, static_cast<size_t>(sqlite3_column_bytes(row, 0)));
    });
    return value;
}

bool Preferences::Has(std::string_view key) {
    bool isFound = false;
    Load(key, [&isFound](auto*) { isFound = true; });
    return isFound;
}

void Preferences::SetInt(std::string_view key, int value) {
    Store(key, [value](auto* statement) { sqlite3_bind_int(statement, 2, value); });
}
void Preferences::SetFloat(std::string_view key, float value) {
    Store(key, [value](auto* statement) { sqlite3_bind_double(statement, 2, value); });
}
void Preferences::SetString(std::string_view key, std::string_view value) {
    Store(key, [value](auto* statement) { BindText(statement, 2, value); });
}

void Preferences::Delete(std::string_view key) { Run(Command::Delete, key, nothing, nothing); }
void Preferences::DeleteAll() { Run(Command::DeleteAll, {}, nothing, nothing); }

bool Preferences::Flush() {
    const int result =
        sqlite3_wal_checkpoint_v2(database.get(), nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
    if (result != SQLITE_OK) Warn(fmt::format("can't be brought to disk: {}", sqlite3_errstr(result)));
    return !std::exchange(hasFailed, false) && isStored && result == SQLITE_OK;
}

void Preferences::Warn(std::string_view what) const {
    LogWarning(fmt::format("The preferences in {} {}", path.string(), what));
}

}  // namespace engine
