#pragma once

#include <cstdint>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace server {

// A row of a query's result. Only valid until the next row is read.
class Row {
public:
    explicit Row(sqlite3_stmt* statement) : statement(statement) {}

    int64_t Number(int column) const;
    std::string Text(int column) const;
    bool IsNull(int column) const;
    template <class T>
    void Take(int column, T& variable) const {
        if constexpr (std::is_same_v<T, std::string>) {
            variable = Text(column);
        } else {
            variable = static_cast<T>(Number(column));
        }
    }

private:
    sqlite3_stmt* statement;
};

// An SQLite database. Committed changes survive a killed process. Values are always bound, never written into
// the SQL. Errors throw.
class Database {
public:
    // Alone: nobody else may open the file. Writer: others may read it. Reader: this object only reads it.
    enum class Access { Alone, Writer, Reader };

    explicit Database(const std::filesystem::path& file, Access access = Access::Alone);
    ~Database();
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    // db.Run("UPDATE player SET gold = ?2 WHERE id = ?1", id, gold);
    template <class... Values>
    void Run(std::string_view sql, const Values&... values) {
        Each(
            sql, [](const Row&) {}, values...);
    }
    template <class Take, class... Values>
    void Each(std::string_view sql, const Take& take, const Values&... values) {
        Statement statement = Prepare(sql);
        int index = 0;
        (Bind(*statement, ++index, values), ...);
        while (Step(*statement)) take(Row(statement.get()));
    }
    // Returns the first row's first column, or nullopt if there is no row or the value is NULL.
    template <class T = int64_t, class... Values>
    std::optional<T> Find(std::string_view sql, const Values&... values) {
        std::optional<T> found;
        Each(
            sql,
            [&](const Row& row) {
                if (!found && !row.IsNull(0)) row.Take(0, found.emplace());
            },
            values...);
        return found;
    }
    // Copies the first row's columns into the variables. If there is no row, they stay as they are.
    //     db.Load(std::tie(task.progress, task.isRewarded), "SELECT progress, rewarded FROM task WHERE ...",
    //     id);
    template <class... Variables, class... Values>
    void Load(std::tuple<Variables&...> variables, std::string_view sql, const Values&... values) {
        bool isFound = false;
        Each(
            sql,
            [&](const Row& row) {
                int column = 0;
                if (!std::exchange(isFound, true))
                    std::apply([&](auto&... variable) { (row.Take(column++, variable), ...); }, variables);
            },
            values...);
    }
    // The id of the last inserted row.
    int64_t LastRow() const;
    // The SQL of all statements used so far.
    std::vector<std::string> GetQueries() const;

    // Whether a transaction is open. After some errors, such as a full disk, SQLite rolls it back by itself.
    bool IsInTransaction() const;

    // Calls "action" when the current transaction is committed, and never if it is rolled back.
    void AfterCommit(std::function<void()> action) { afterCommit.push_back(std::move(action)); }

    // A transaction. The destructor rolls it back unless it was committed. Within another transaction it is a
    // savepoint: rolling it back keeps the earlier changes, and committing it leaves the decision to the
    // outer one.
    class Transaction {
    public:
        explicit Transaction(Database& database);
        ~Transaction();
        Transaction(const Transaction&) = delete;
        Transaction& operator=(const Transaction&) = delete;
        void Commit();

    private:
        Database& database;
        const bool isNested;
        // The number of actions in "afterCommit" that belong to the outer transaction.
        const size_t before;
        bool isOpen = true;
    };

private:
    struct Closer {
        void operator()(sqlite3* database) const;
        void operator()(sqlite3_stmt* statement) const;
    };
    // Resets a statement for its next use, instead of destroying it.
    struct Resetter {
        void operator()(sqlite3_stmt* statement) const;
    };
    using Statement = std::unique_ptr<sqlite3_stmt, Resetter>;

    Statement Prepare(std::string_view sql);
    static bool Step(sqlite3_stmt& statement);
    static void Bind(sqlite3_stmt& statement, int index, int64_t value);
    static void Bind(sqlite3_stmt& statement, int index, std::string_view value);
    static void Bind(sqlite3_stmt& statement, int index, const std::string& value) {
        Bind(statement, index, std::string_view(value));
    }
    static void Bind(sqlite3_stmt& statement, int index, const char* value) {
        Bind(statement, index, std::string_view(value));
    }
    template <class T>
    requires std::is_arithmetic_v<T>
    static void Bind(sqlite3_stmt& statement, int index, T value) { Bind(statement, index, int64_t{value}); }

    std::unique_ptr<sqlite3, Closer> database;
    std::vector<std::function<void()>> afterCommit;
    // Prepared statements by their SQL. A query has several if it is run again while its rows are being read.
    std::multimap<std::string, std::unique_ptr<sqlite3_stmt, Closer>, std::less<>> statements;
};

}  // namespace server
