/*
 * Answers questions about payments from the shop's SQLite journal. Each query opens the file anew
 * through Open() and keeps nothing for the next one. Read() holds the common SELECT, so the
 * methods that list payments supply just a condition and get rows ordered by number. A missing
 * file or table gives an empty result, not an error.
 */
#include "server/Payments.h"

#include <fmt/format.h>

#include <memory>

#include "server/Database.h"

namespace server {
namespace {

// Opens the journal for a single query, because a backup may replace it. Returns null if it lacks the table.
std::unique_ptr<Database> Open(const std::filesystem::path& file, std::string_view table) {
    if (!exists(file)) return nullptr;
    auto journal = std::make_unique<Database>(file, Database::Access::Reader);
    const bool isWritten = journal->Find("SELECT 1 FROM sqlite_master WHERE name = ?1", table).has_value();
    return isWritten ? std::move(journal) : nullptr;
}

// "condition" becomes part of the SQL itself, so it must be fixed text. Variable data belongs in
// "values", for ?1 and ?2.
template <class... Values>
std::vector<Payment> Read(const std::filesystem::path& file, std::string_view condition,
                          const Values&... values) {
    std::vector<Payment> payments;
    const auto journal = Open(file, "payment");
    if (!journal) return payments;
    // Journals of older shops lack the column "name".
    const bool hasNames =
        journal->Find("SELECT 1 FROM pragma_table_info('payment') WHERE name = 'name'").has_value();
    journal->Each(
        fmt::format("SELECT number, {}, account, product, store FROM payment WHERE {} ORDER BY number",
                    hasNames ? "name" : "NULL", condition),
        [&](const Row& row) {
            payments.push_back({row.Number(0), row.Text(1), row.Text(2), row.Text(3), row.Text(4)});
        },
        values...);
    return payments;
}

}  // namespace

std::vector<Payment> Payments::After(const Payment& last) const {
    // Reads the last payment too, to check that its number still has the same name. If the last is
    // 7, rows 7, 8 and 9 give 8 and 9. If 7 now has another name, all rows are returned, even
    // those below 7.
    std::vector<Payment> payments = Read(file, "number >= ?1", last.number);
    const bool isKnown =
        !payments.empty() && payments.front().number == last.number && payments.front().name == last.name;
    if (!isKnown) return Read(file, "TRUE");
    payments.erase(payments.begin());
    return payments;
}

std::vector<Payment> Payments::Find(std::span<const int64_t> numbers) const {
    if (numbers.empty()) return {};
    // The count of numbers varies, so they go into one parameter as a JSON array, such as [3,5]. A
    // repeated number still yields its payment once.
    return Read(file, "number IN (SELECT value FROM json_each(?1))",
                fmt::format("[{}]", fmt::join(numbers, ",")));
}

std::vector<Payment> Payments::For(std::string_view account, std::string_view product) const {
    return Read(file, "account = ?1 AND product = ?2", account, product);
}

std::vector<Payment> Payments::Unconfirmed(std::string_view account) const {
    return Read(file, "account = ?1 AND store = 'legal' AND NOT isConfirmed", account);
}

std::string Payments::ShopAddress() const {
    const auto journal = Open(file, "shop");
    return journal ? journal->Find<std::string>("SELECT address FROM shop").value_or("") : "";
}

}  // namespace server
