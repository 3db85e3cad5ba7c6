#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "server/Database.h"

// What was paid, in the order in which it was. The game's server reads it, too.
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
    // Through the phone's store. Nothing while the account has an unconfirmed payment for the product.
    std::optional<Entry> Pay(const Entry& entry);
    // On the web: each order once.
    std::optional<Entry> PayOrder(const Entry& entry, std::string_view order);
    bool IsOrderPaid(std::string_view order);
    // Gives the numbers of those that weren't confirmed yet.
    std::vector<int64_t> Confirm(std::string_view account, std::string_view product);
    std::vector<Entry> Unconfirmed(std::string_view account);
    std::vector<Entry> All();

private:
    template <class... Values>
    std::vector<Entry> Read(std::string_view condition, const Values&... values);

    server::Database database;
};
