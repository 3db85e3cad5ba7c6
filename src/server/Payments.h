#pragma once

#include <cstdint>
#include <filesystem>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace server {

struct Payment {
    // Consecutive. If the journal is lost or restored from a backup, the shop uses some numbers again.
    int64_t number = 0;
    // A random name, to tell apart payments with the same number. The oldest have none.
    std::string name;
    // The player's id, as it was passed to the shop.
    std::string account;
    std::string product;
    // "legal" for the phone's store, where the client has to confirm the purchase; "ukassa" for the web.
    std::string store;
};

// The journal of payments, which only the shop writes. Empty until the shop has created it.
class Payments {
public:
    explicit Payments(std::filesystem::path file) : file(std::move(file)) {}

    // Returns the payments after this one, or all of them if the journal doesn't contain it.
    std::vector<Payment> After(const Payment& last) const;
    // Returns the payments with these numbers.
    std::vector<Payment> Find(std::span<const int64_t> numbers) const;
    // Returns an account's payments for a product.
    std::vector<Payment> For(std::string_view account, std::string_view product) const;
    // Returns this account's payments in the phone's store that the client hasn't confirmed yet.
    std::vector<Payment> Unconfirmed(std::string_view account) const;
    // The address of the shop's server, like "http://127.0.0.1:9183"; empty without a shop.
    std::string ShopAddress() const;

private:
    std::filesystem::path file;
};

}  // namespace server
