/*
 * Keeps payments in one table, where unique indexes rather than checks in advance decide whether a
 * payment may be made. Payments of the store 'legal' start unconfirmed and wait for Confirm(),
 * while those of 'ukassa' belong to an order and are confirmed from the start. An insert that
 * conflicts with an index adds nothing and returns no row, which callers get as an empty result.
 */
#include "Journal.h"

using server::Row;

Journal::Journal(const std::string& file) : database(file, server::Database::Access::Writer) {
    // AUTOINCREMENT never gives a number twice within one database. A UNIQUE column may hold many
    // NULLs, so payments without a web order don't conflict with each other.
    database.Run(
        "CREATE TABLE IF NOT EXISTS payment (number INTEGER PRIMARY KEY AUTOINCREMENT, "
        "account TEXT NOT NULL, product TEXT NOT NULL, cents INTEGER NOT NULL, currency TEXT NOT NULL, "
        "store TEXT NOT NULL, webOrder TEXT UNIQUE, isConfirmed INTEGER NOT NULL DEFAULT 0)");
    // Names stay unique if the journal is lost and its numbers start again. Older payments have none.
    if (!database.Find("SELECT 1 FROM pragma_table_info('payment') WHERE name = 'name'"))
        database.Run("ALTER TABLE payment ADD COLUMN name TEXT");
    // Prevents an account from paying again for a product that hasn't arrived yet.
    database.Run(
        "CREATE UNIQUE INDEX IF NOT EXISTS pending ON payment (account, product) "
        "WHERE store = 'legal' AND NOT isConfirmed");
    database.Run("CREATE TABLE IF NOT EXISTS shop (address TEXT NOT NULL)");
}

void Journal::SetAddress(std::string_view address) {
    // With both statements in one transaction another reader of the database never finds the table
    // empty between them, and the table keeps a single row.
    server::Database::Transaction transaction(database);
    database.Run("DELETE FROM shop");
    database.Run("INSERT INTO shop (address) VALUES (?1)", address);
    transaction.Commit();
}

std::optional<Journal::Entry> Journal::Pay(const Entry& entry) {
    Entry paid = entry;
    // RETURNING yields a row only if the insert took place. The index pending refuses a second
    // open payment for the same account and product. Once Confirm() has changed the row, it leaves
    // the index, and the product can be bought again.
    const auto number = database.Find(
        "INSERT INTO payment (account, product, cents, currency, store, name) "
        "VALUES (?1, ?2, ?3, ?4, 'legal', hex(randomblob(16))) ON CONFLICT DO NOTHING RETURNING number",
        entry.account, entry.product, entry.cents, entry.currency);
    if (!number) return std::nullopt;
    paid.number = *number;
    return paid;
}

std::optional<Journal::Entry> Journal::PayOrder(const Entry& entry, std::string_view order) {
    Entry paid = entry;
    // The row is confirmed at once and so stays out of the index pending: an account can pay for
    // one product with several orders, and only a repeated order is refused.
    const auto number = database.Find(
        "INSERT INTO payment (account, product, cents, currency, store, webOrder, isConfirmed, name) "
        "VALUES (?1, ?2, ?3, ?4, 'ukassa', ?5, 1, hex(randomblob(16))) "
        "ON CONFLICT DO NOTHING RETURNING number",
        entry.account, entry.product, entry.cents, entry.currency, order);
    if (!number) return std::nullopt;
    paid.number = *number;
    return paid;
}

bool Journal::IsOrderPaid(std::string_view order) {
    return database.Find("SELECT number FROM payment WHERE webOrder = ?1", order).has_value();
}

std::vector<int64_t> Journal::Confirm(std::string_view account, std::string_view product) {
    std::vector<int64_t> numbers;
    // A repeated call finds no open row, changes nothing and returns an empty vector. Because of
    // the index pending at most one row can match.
    database.Each(
        "UPDATE payment SET isConfirmed = 1 WHERE account = ?1 AND product = ?2 AND store = 'legal' "
        "AND NOT isConfirmed RETURNING number",
        [&](const Row& row) { numbers.push_back(row.Number(0)); }, account, product);
    return numbers;
}

std::vector<Journal::Entry> Journal::Unconfirmed(std::string_view account) {
    return Read("account = ?1 AND store = 'legal' AND NOT isConfirmed", account);
}

std::vector<Journal::Entry> Journal::All() { return Read("TRUE"); }

// The condition becomes part of the SQL text, so it must be a constant from this code. Values that
// come from requests belong in the parameters ?1 and so on.
template <class... Values>
std::vector<Journal::Entry> Journal::Read(std::string_view condition, const Values&... values) {
    std::vector<Entry> entries;
    database.Each(
        "SELECT number, account, product, cents, currency, isConfirmed FROM payment WHERE " +
            std::string(condition) + " ORDER BY number",
        [&](const Row& row) {
            // The indexes follow the order of the columns in the SELECT above, so both have to
            // change together.
            entries.push_back({row.Number(0), row.Text(1), row.Text(2), static_cast<int32_t>(row.Number(3)),
                               row.Text(4), row.Number(5) != 0});
        },
        values...);
    return entries;
}
