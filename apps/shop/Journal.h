#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "server/Database.h"

// The database of all payments, in the order in which they were made. The game's server reads it, too.
class Journal {
public:
    struct Entry {
        int64_t number = 0;
        std::string account, product;
        int32_t cents = 0;
        std::string currency{};
        bool isConfirmed = false;
    };

    explicit Journal(const std::string& file);

    void SetAddress(std::string_view address);
    // Pays through the phone's store. Returns nothing if a payment for the product is still unconfirmed.
    std::optional<Entry> Pay(const Entry& entry);
    // Pays on the web. Returns nothing if the order has already been paid.
    std::optional<Entry> PayOrder(const Entry& entry, std::string_view order);
    bool IsOrderPaid(std::string_view order);
    // Confirms the payments for a product. Returns the numbers of those that weren't confirmed before.
    std::vector<int64_t> Confirm(std::string_view account, std::string_view product);
    std::vector<Entry> Unconfirmed(std::string_view account);
    std::vector<Entry> All();

private:
    template <class... Values>
    std::vector<Entry> Read(std::string_view condition, const Values&... values);

    server::Database database;
};
