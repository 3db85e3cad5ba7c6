/*
 * Runs SQL on one SQLite connection, with cached statements and nested transactions. A query
 * passes through Prepare(), Bind() and Step(), and each Row reads straight from the statement that
 * stands on it. Errors in opening, preparing, binding or stepping become exceptions through
 * Fail(). Actions queued with AfterCommit() wait in one list that nested transactions share, and
 * run once the outermost one has committed.
 */
#include "server/Database.h"

#include <fmt/format.h>
#include <sqlite3.h>

#include <stdexcept>

#include "base/diagnostics/Log.h"

namespace server {
namespace {

[[noreturn]] void Fail(sqlite3* database, std::string_view file) {
    throw std::runtime_error(fmt::format("{} ({})", sqlite3_errmsg(database), file));
}

// The message names the file, because the server also reads the shop's database.
[[noreturn]] void Fail(sqlite3* database) {
    // SQLite may return null for an in-memory or temporary database, and a string_view can't be
    // built from null.
    const char* const file = sqlite3_db_filename(database, "main");
    Fail(database, file ? file : "");
}

}  // namespace

int64_t Row::Number(int column) const { return sqlite3_column_int64(statement, column); }

// Takes the length from SQLite, so text with zero bytes inside stays whole. The pointer is fetched
// before the length, because fetching may convert the value. NULL becomes an empty string; use
// IsNull() to tell them apart.
std::string Row::Text(int column) const {
    const auto* text = static_cast<const char*>(sqlite3_column_blob(statement, column));
    return text ? std::string(text, static_cast<size_t>(sqlite3_column_bytes(statement, column)))
                : std::string();
}

bool Row::IsNull(int column) const { return sqlite3_column_type(statement, column) == SQLITE_NULL; }

void Database::Closer::operator()(sqlite3* opened) const { sqlite3_close_v2(opened); }
void Database::Closer::operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }
void Database::Resetter::operator()(sqlite3_stmt* statement) const {
    // Resetting ends the read, so Prepare() can hand the statement out again. SQLite keeps
    // bindings across a reset, so without the next line old values would fill parameters that the
    // next user leaves unbound.
    sqlite3_reset(statement);
    sqlite3_clear_bindings(statement);
}

Database::Database(const std::filesystem::path& file, Access access) {
    sqlite3* opened = nullptr;
    const int flags =
        access == Access::Reader ? SQLITE_OPEN_READONLY : SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE;
    const int result = sqlite3_open_v2(file.string().c_str(), &opened, flags, nullptr);
    // SQLite usually hands back a connection even if opening failed. Owning it before the check
    // closes it when Fail() throws.
    database.reset(opened);
    if (result != SQLITE_OK) Fail(opened, file.string());
    // Waits up to 1000 ms for another connection's lock before a statement fails as busy.
    sqlite3_busy_timeout(opened, 1000);
    if (access == Access::Reader) return;
    // With a write-ahead log, commits survive a killed process without waiting for the disk each time.
    std::string settings = "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;";
    // Otherwise "INSERT OR REPLACE" wouldn't fire the delete triggers of replaced rows.
    settings += "PRAGMA recursive_triggers = ON;";
    if (access == Access::Alone) settings += "PRAGMA locking_mode = EXCLUSIVE;";
    if (sqlite3_exec(opened, settings.c_str(), nullptr, nullptr, nullptr) != SQLITE_OK) Fail(opened);
    if (Find("SELECT count(*) FROM sqlite_master") == 0)
        base::LogInfo(fmt::format("New database: {}", absolute(file).string()));
}

Database::~Database() { statements.clear(); }

// Lends out a cached statement, which the map still owns. Busy ones are skipped: if a callback of
// Each() runs the same SQL again, the outer statement still has rows to read, so a second one is
// prepared. Only the first statement in "sql" is compiled; any text after it is ignored.
Database::Statement Database::Prepare(std::string_view sql) {
    auto [found, end] = statements.equal_range(sql);
    while (found != end && sqlite3_stmt_busy(found->second.get())) ++found;
    if (found == end) {
        sqlite3_stmt* statement = nullptr;
        if (sqlite3_prepare_v3(database.get(), sql.data(), static_cast<int>(sql.size()),
                               SQLITE_PREPARE_PERSISTENT, &statement, nullptr) != SQLITE_OK)
            Fail(database.get());
        found = statements.emplace(sql, statement);
    }
    return Statement(found->second.get());
}

bool Database::Step(sqlite3_stmt& statement) {
    const int result = sqlite3_step(&statement);
    if (result != SQLITE_ROW && result != SQLITE_DONE) Fail(sqlite3_db_handle(&statement));
    return result == SQLITE_ROW;
}

void Database::Bind(sqlite3_stmt& statement, int index, int64_t value) {
    if (sqlite3_bind_int64(&statement, index, value) != SQLITE_OK) Fail(sqlite3_db_handle(&statement));
}

void Database::Bind(sqlite3_stmt& statement, int index, std::string_view value) {
    // SQLite would bind a null pointer as NULL, so an empty view without data is bound as empty
    // text. SQLITE_TRANSIENT makes SQLite copy the text, which may be gone before the statement
    // runs.
    const char* text = value.data() ? value.data() : "";
    if (sqlite3_bind_text64(&statement, index, text, value.size(), SQLITE_TRANSIENT, SQLITE_UTF8) !=
        SQLITE_OK)
        Fail(sqlite3_db_handle(&statement));
}

// The same SQL appears several times if it was prepared again for nested use.
std::vector<std::string> Database::GetQueries() const {
    std::vector<std::string> queries;
    for (const auto& [sql, statement] : statements) queries.push_back(sql);
    return queries;
}

int64_t Database::LastRow() const { return sqlite3_last_insert_rowid(database.get()); }

bool Database::IsInTransaction() const { return sqlite3_get_autocommit(database.get()) == 0; }

Database::Transaction::Transaction(Database& database)
    : database(database), isNested(database.IsInTransaction()), before(database.afterCommit.size()) {
    // BEGIN IMMEDIATE takes the write lock now, so a locked file fails here and not halfway
    // through the changes. Savepoints may share one name, because SQLite picks the innermost.
    database.Run(isNested ? "SAVEPOINT nested" : "BEGIN IMMEDIATE");
}

Database::Transaction::~Transaction() {
    if (!isOpen) return;
    // Drops only the actions queued since this transaction began. If the outer one had queued 2
    // and this one 3, the list shrinks from 5 to 2.
    database.afterCommit.resize(before);
    try {
        database.Run(isNested ? "ROLLBACK TO nested" : "ROLLBACK");
        // ROLLBACK TO undoes the changes but leaves the savepoint open, so it still has to be
        // released.
        if (isNested) database.Run("RELEASE nested");
    } catch (const std::exception&) {
        // Ignore this error: after some failures, such as a full disk, SQLite has rolled back by itself.
    }
}

void Database::Transaction::Commit() {
    // If this throws, isOpen stays true and the destructor rolls back.
    database.Run(isNested ? "RELEASE nested" : "COMMIT");
    isOpen = false;
    if (isNested) return;
    // The list is emptied before the actions run, so an action may open a transaction or queue
    // further actions without disturbing this loop.
    for (const auto& action : std::exchange(database.afterCommit, {})) action();
}

}  // namespace server
